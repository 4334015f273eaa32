namespace Vellicor.Game;

/// <summary>The window in which the player prepares a run through the material dungeon, where guild members fight side by side.</summary>
public sealed class WorldMapMaterialDungeon : DailyDungeonWindow, iWindowListener
{
    /// <summary>The number of floors by which a party is expected to exceed its best run.</summary>
    const int ExpectedProgress = 3;

    /// <summary>The value that a new save contains for the player's best run. It is only an estimate, because he hasn't been in this dungeon yet.</summary>
    static readonly int estimateForNewPlayer = new UserSaveDataOrgClass().mostMaterialFloors;

    const string RuleOfPotions = "버프 물약은 내 영웅에만 적용됩니다.";

    static readonly string[] rules = [RuleOfPotions, "아군의 수가 줄어들수록 아군의 공격력 및 방어력이 감소됩니다.(최대 {0}% 감소)"];

    protected override eWorldMapDungeonType DungeonType => eWorldMapDungeonType.MaterialDungeon;

    /// <summary>
    /// The number of boxes in the player's best run, and a few more because the party has become stronger since then. These additional boxes are only expected
    /// if the storage is large enough for them. Otherwise the player would be warned each day, even with an empty storage.
    /// </summary>
    protected override int ExpectedBoxes
    {
        get
        {
            UserData user = DataManager.Instance.userData;
            int floorsOfBestRun = user.userSaveData.mostMaterialFloors;
            if (floorsOfBestRun <= estimateForNewPlayer)
                return estimateForNewPlayer;
            int storageCapacity = user.GetMaterialStorageMaxRowCount();
            int roomForAdditionalBoxes = Math.Max(0, storageCapacity - floorsOfBestRun);
            return floorsOfBestRun + Math.Min(ExpectedProgress, roomForAdditionalBoxes);
        }
    }

    [Window(eWindowType.WorldMapMaterialDungeon)]
    public static SceneObject Build() => Build<WorldMapMaterialDungeon>("월드맵 재료 던전",
        "던전 클리어마다 재료 아이템 보상이 누적되며,\r\n패배하거나 던전 전투 종료를 하면 누적된 재료 아이템 보상을\r\n임시 재료 창고에서 받을 수 있습니다.", conditionCount: 3,
        (window, body) => body.TitleButton("question", window.OnClick_Help));

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    protected override bool FulfilsConditions => Guild.IsJoinedGuild();

    /// <summary>
    /// Says that potions only help the player's own heroes, and shows his rank in the guild's research. The rank decides by how many percent the heroes of other
    /// guild members are weakened while they fight for the player.
    /// </summary>
    protected override void ShowConditions()
    {
        int researchRank = Guild.GetOwnResearchRank();
        SetConditionLine(0, Locale.Text(RuleOfPotions));
        SetConditionLine(1, Phrase.NameAndValue(Locale.Text("현재 나의 길드 내 연구 순위"), Phrase.Rank(researchRank)));
        SetConditionLine(2, AllyPenaltyText);
    }

    /// <summary>Says by how many percent all stats of the allies are reduced.</summary>
    internal static string AllyPenaltyText
    {
        get
        {
            string percent = Phrase.Percent(Guild.GetAllyStatPenalty());
            return Phrase.NameAndValue(Locale.Text("나를 제외한 아군 패널티"), $"{Locale.Text("모든 능력치")} -{percent}");
        }
    }

    /// <summary>Opens the window in which the player chooses the guild members for the battle.</summary>
    protected override void PrepareStart() =>
        WindowManager.Instance.Show(this, eWindowType.GuildBattleSearch, eGuildBattleSearchType.MaterialDungeon);

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.GuildBattleSearch && result == eWindowResult.Confirm)
            EnterDungeon(GameManager.Instance.StartMaterialDungeon);
    }

    void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        IEnumerable<string> ruleLines = rules.Select(rule => $"- {Locale.Text(rule, CommonDefinition.MATERIAL_DUNGEON_ALLY_COUNT_MAX_PENALTY)}");
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, string.Join("\r\n", ruleLines));
    }
}
