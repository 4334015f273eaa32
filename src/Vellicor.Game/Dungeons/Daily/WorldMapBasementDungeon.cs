namespace Vellicor.Game;

/// <summary>The window in which the player prepares a run through the basement dungeon, where other players' heroes are the opponents.</summary>
public sealed class WorldMapBasementDungeon : DailyDungeonWindow
{
    const int MinHeroes = CommonDefinition.BASEMENT_DUNGEON_MIN_HERO_COUNT;

    static readonly string[] rules =
    [
        "매 단계마다 스테이지 전투에 배치된 영웅 중 {0}명의 영웅이 랜덤으로 선택됩니다.",
        "매 단계마다 내 최대 클리어 스테이지와 비슷한 적 플레이어가 등장합니다.",
        "단계마다 적 영웅들의 모든 스텟이 감소 혹은 증가합니다.",
        "아래 스킬 사용이 금지됩니다.",
    ];

    static readonly string[] forbiddenSkills = ["축복", "신의 방패", "신성한 방패", "재생"];

    protected override eWorldMapDungeonType DungeonType => eWorldMapDungeonType.BasementDungeon;

    /// <summary>Each cleared floor but the last one gives a box.</summary>
    protected override int ExpectedBoxes => GameManager.FloorsOfBasement - 1;

    [Window(eWindowType.WorldMapBasementDungeon)]
    public static SceneObject Build() => Build<WorldMapBasementDungeon>("월드맵 지하 던전",
        "마지막 단계를 제외하고 클리어마다 재료 아이템 보상이 누적되며,\r\n패배하거나 던전 전투 종료를 하면 누적된 재료 아이템 보상을\r\n임시 재료 창고에서 받을 수 있습니다.", conditionCount: 2,
        (window, body) => body.TitleButton("question", window.OnClick_Help));

    static int HeroCount => DataManager.Instance.userData.GetAllocatedHeroCount();

    protected override bool FulfilsConditions => HeroCount >= MinHeroes;

    protected override void ShowConditions()
    {
        SetConditionLine(0, Phrase.NameAndValue(Locale.Text("현재 배치된 영웅 수"), HeroCount.ToString()));
        SetConditionLine(1, GetStateText());
    }

    /// <summary>Says that the player needs more heroes, or that the run can begin. Empty if today's run is used up.</summary>
    string GetStateText()
    {
        if (!FulfilsConditions)
            return Locale.Text("배치된 영웅 수가 {0}~{1}명일 경우에만 전투가 가능합니다.", MinHeroes, Formation.PositionCount);
        return IsOpen ? Locale.Text("지하 던전 전투가 가능합니다.") : "";
    }

    /// <summary>Requests the first opponent. If there is none, the player keeps the potions and today's run.</summary>
    protected override void PrepareStart()
    {
        SetBusy(true);
        BasementOpponentSearch.Start(floor: 1, opponent =>
        {
            if (!IsBusy || !Object.IsActive)
                return;
            SetBusy(false);
            if (opponent is null)
                Toast.Show(eToastMessage.OccurError);
            else
                EnterDungeon(() => GameManager.Instance.StartBasementDungeon(opponent));
        });
    }

    void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        IEnumerable<string> ruleLines = rules.Select(rule => $"- {Locale.Text(rule, UnitManager.BasementHeroes)}");
        IEnumerable<string> skillLines = forbiddenSkills.Select(skill => $"  - {Locale.Text(skill)}");
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, string.Join("\r\n", ruleLines.Concat(skillLines)));
    }
}
