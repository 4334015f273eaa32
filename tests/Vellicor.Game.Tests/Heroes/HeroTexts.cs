namespace Vellicor.Game.Tests;

/// <summary>Captions and messages about heroes. Like all of the game's texts, they are written in Korean and translated for the player.</summary>
static class HeroTexts
{
    public const string AutomaticCastingIsOn = "스킬 자동 시전이 활성화되었습니다.";
    public const string AutomaticLevelUpHasBegun = "자동 레벨업이 활성화되었습니다.";
    public const string BuyCompared = "구매";
    public const string HeroIsInIslandTeam = "자원섬에 배치 중입니다.";
    public const string HeroIsInParty = "일반에 배치 중입니다.";
    public const string HeroesWithoutPosition = "더 배치할 수 있는 영웅: {0}명";
    public const string IslandTeamIsFixedDuringSeason = "현재 자원섬 시즌에 참가 중이므로 변경할 수 없습니다.\r\n변경하려면 자원섬 시즌 참가를 취소하세요.";
    public const string MoreLevels = "+{0} 레벨업";
    public const string NoBetterGear = "인벤토리에 더 좋은 장비가 없습니다.";
    public const string PartyGoesOnAtStage = "{0} 스테이지부터 전투를 계속합니다.";
    public const string QuitGame = "게임을 종료할까요?";
    public const string TakeOffItemsFirst = "먼저 {0}번 장비 슬롯에 장착한 장비를 모두 장착 해제해주세요.";
    public const string TeamIsEmpty = "한 명 이상 배치를 해야 합니다.";
    public const string TeamIsSaved = "팀 편성이 적용되었습니다.";
    public const string TitleOfEquipment = "캐릭터 정보";

    // What heroes fight with
    public const string AttackStat = "공격력";
    public const string BattlePower = "전투력";
    public const string SpellPower = "주문력";

    // Headings in the descriptions of skills
    public const string BuffsOfSkill = "버프 효과";
    public const string EffectsOfSkill = "스킬 효과";
    public const string FurtherEffectsOfSkill = "추가 효과";
    public const string GrowthOfSkill = "레벨업 시";
}
