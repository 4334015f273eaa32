namespace Vellicor.Game.Tests;

/// <summary>Messages about items, and the recipes of the magic cube. Like all of the game's texts, they are written in Korean and translated for the player.</summary>
static class ItemTexts
{
    public const string AttackStat = "공격력";
    public const string ItemIsBought = "아이템을 구매했습니다.";
    public const string ItemIsEquipped = "아이템을 장착했습니다.";
    public const string ItemIsTakenOff = "아이템을 장착 해제했습니다.";
    public const string ItemIsLocked = "잠금이 설정된 아이템입니다.";
    public const string MaterialIsMissing = "재료가 부족합니다.";

    // Recipes of the magic cube
    public const string ExchangeJewels = "S급 소켓 보석 뽑기 A";
    public const string MakeBlessingJewels = "S급 강화된 축복의 보석";
    public const string MakeCrystals = "S급 정화된 수정 변환";
    public const string MakeDust = "영혼의 가루 변환";
    public const string MakeObsidian = "빛나는 흑요석";
    public const string MergeForSameSlot = "레이드 아이템 합성(같은 장비 종류)";
    public const string MergeSameItems = "레이드 아이템 합성(같은 아이템)";
    public const string TransferLevels = "강화 레벨 이전(80%)";
}
