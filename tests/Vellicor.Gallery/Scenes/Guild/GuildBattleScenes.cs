namespace Vellicor.Gallery;

/// <summary>Battles of guilds, from the tab to the result.</summary>
static class GuildBattleScenes
{
    static DataManager Data => DataManager.Instance;

    [Scene("guild home, battles")]
    static void Tab(SceneObject canvas)
    {
        Gather(members: 20);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Battle);
    }

    [Scene("battle menu, guild battles")]
    static void Menu(SceneObject canvas)
    {
        Gather(members: 20);
        Data.userData.userGuildData.guildInfo.battleTicketCount = 2;
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
    }

    [Scene("guild battle search")]
    static void Search(SceneObject canvas) => OpenSearch();

    [Scene("guild battle search, no ticket")]
    static void Refused(SceneObject canvas) => OpenSearch().OnResult(eServerAPIType.CheckDoGuildBattle, eServerResult.ERROR, new Refused(""));

    [Scene("guild battle rewards")]
    static void Rewards(SceneObject canvas)
    {
        GuildInfoScenes.StartWithRewards();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildBattleReward);
    }

    [Scene("guild battle help")]
    static void Help(SceneObject canvas)
    {
        GuildScenes.StartWithGuild(members: 12);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildBattleHelp);
    }

    [Scene("battle of guilds, twenty against twenty")]
    static void Representatives(SceneObject canvas) => StartBattle(eGuildBattleType.RepresentativeHero, fighters: 20, seconds: 4f);

    [Scene("battle of guilds, elite")]
    static void Elite(SceneObject canvas) => StartBattle(eGuildBattleType.Elite, fighters: 4, seconds: 4f);

    /// <summary>Both sides are alike.</summary>
    internal static void StartBattle(eGuildBattleType battleType, int fighters, float seconds)
    {
        Gather(fighters);
        SaveDataClass[] teams = Data.userData.userGuildData.army.allyArmyData!.ally!;
        GameManager.Instance.StartGuildBattle(new GuildMatch(battleType, new SearchGuildBattleResultClass
        {
            pvpNo = 1, guildNo = 20_103, guildMark = 5, guildName = "StormyAnvils", ally = teams, opponent = [.. teams, teams[0]],
        }, eWhereFromBattleData.PvPMenu));
        Fight.Run(seconds);
    }

    static void Gather(int members)
    {
        FormationScenes.StartWithArmy(members);
        Data.userData.userGuildData.army.OnResult(eServerAPIType.RequestGuildCurrentBattleInfo, eServerResult.OK, new GuildCurrentBattleInfoClass
        {
            totalWin = 48, totalLose = 31, rankGrade = [eRankGrade.Gold1, eRankGrade.Silver1, eRankGrade.Bronze2, eRankGrade.Platinum],
            rankRating = [2050, 1120, 1000, 460], rankRanking = [61, 24, 9999, 12],
        });
        DateTime now = Util.GetNowDateTime();
        Data.commonData.guildBattleInfo.seasonFinishDate =
            [now.AddHours(51.5).ToStringTime(), now.AddHours(14.6).ToStringTime(), now.AddHours(99.2).ToStringTime()];
    }

    static SearchGuildBattleProgress OpenSearch()
    {
        GuildScenes.StartWithGuild(members: 12);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.SearchGuildBattleProgress,
            eGuildBattleType.RepresentativeHero, eWhereFromBattleData.GuildBattleMenu);
        return MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<SearchGuildBattleProgress>();
    }
}
