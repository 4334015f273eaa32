namespace Vellicor.Game;

/// <summary>Before the dungeon in which the guild's members fight side by side. They line up first.</summary>
public sealed class WorldMapMaterialDungeon : DailyDungeonWindow, iMessageBox
{
    /// <summary>Floors by which a party may outdo its best run.</summary>
    const int Growth = 3;

    /// <summary>The best run that is written into every new save, before the player has been in this dungeon.</summary>
    static readonly int firstRecord = new UserSaveDataOrgClass().mostMaterialFloors;

    static readonly string[] rules = ["버프 물약은 내 영웅에만 적용됩니다.", "아군의 수가 줄어들수록 아군의 공격력 및 방어력이 감소됩니다.(최대 {0}% 감소)"];

    protected override eWorldMapDungeonType DungeonType => eWorldMapDungeonType.MaterialDungeon;

    /// <summary>
    /// The boxes of the best run, and a few more, because the party grows. They are never more than an empty storage holds: the player would be
    /// warned every day. Until a party has beaten the record with which every save starts, that record is a generous estimate by itself.
    /// </summary>
    protected override int ExpectedBoxes
    {
        get
        {
            UserData user = DataManager.Instance.userData;
            int record = user.userSaveData.mostMaterialFloors;
            if (record <= firstRecord)
                return firstRecord;
            int expected = Math.Min(record + Growth, user.GetMaterialStorageMaxRowCount());
            return Math.Max(record, expected);
        }
    }

    [Window(eMessageBoxType.WorldMapMaterialDungeon)]
    public static SceneObject Build() => Build<WorldMapMaterialDungeon>("월드맵 재료 던전",
        "던전 클리어 마다 재료 아이템 보상이 누적되며,\r\n패배하거나 던전 전투 종료를 하면 누적된 재료 아이템 보상을\r\n임시 재료 창고에서 받을 수 있습니다.", lines: 2,
        (window, body) => body.TitleButton("question", window.OnClick_Help));

    /// <summary>Tells what the guild makes of the player's research; whoever is in the guild may enter.</summary>
    protected override bool ShowConditions()
    {
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        int rank = guild.GetMyResarchRanking();
        SetConditionLine(0, Phrase.NameAndValue(Locale.Text("현재 나의 길드내 연구 순위"), Phrase.Rank(rank)));
        SetConditionLine(1, AllyPenalty);
        return guild.IsJoinedGuild();
    }

    internal static string AllyPenalty => Phrase.NameAndValue(Locale.Text("나를 제외한 아군 패널티"),
        $"{Locale.Text("모든 능력치")} -{Phrase.Percent(DataManager.Instance.userData.userGuildData.GetMyAllyPenalty())}");

    protected override void PrepareStart() => MessageBoxManager.Instance.Show(this, eMessageBoxType.GuildBattleSearch, eGuildBattleSearchType.MaterialDungeon);

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.GuildBattleSearch && result == eMessageBoxResult.Confirm)
            EnterDungeon(GameManager.Instance.StartMaterialDungeon);
    }

    void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.SimpleOK, string.Join("\r\n", rules.Select(rule => $"- {Locale.Text(rule, CommonDefinition.MATERIAL_DUNGEON_ALLY_COUNT_MAX_PENALTY)}")));
    }
}
