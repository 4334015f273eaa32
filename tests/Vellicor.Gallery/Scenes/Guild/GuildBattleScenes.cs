namespace Vellicor.Gallery;

/// <summary>Guild battles: the tabs from which they start, the search for an opponent, and the battles themselves.</summary>
static class GuildBattleScenes
{
    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Scene("guild home, battles")]
    static void HomeTab(SceneObject canvas)
    {
        StartWithSeasons(members: 20);
        MainMenu.Instance.ShowMenu(eMainMenu.WorldMap, reload: false);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Battle);
    }

    [Scene("battle menu, guild battles")]
    static void BattleMenuTab(SceneObject canvas)
    {
        StartWithSeasons(members: 20);
        Guild.guildInfo.battleTicketCount = 2;
        MainMenu.Instance.ShowMenu(eMainMenu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
    }

    /// <summary>A new season has begun, and the player has to choose the elite squad. A card over the battle says so, and a red dot leads there.</summary>
    [Scene("battle menu, guild battles, new season")]
    static void NewSeason(SceneObject canvas)
    {
        BattleMenuTab(canvas);
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList)
            mission.SetDone();
        MissionManager.Instance.UpdateCurrentMission();
        Guild.guildInfo.eliteSquad = [];
        DataManager.Instance.commonData.guildBattleInfo.seasonCount = [8, 7, 6];
    }

    [Scene("guild battle search")]
    static void Search(SceneObject canvas) => OpenSearch();

    /// <summary>The server has refused the search, because the guild has no ticket left.</summary>
    [Scene("guild battle search, no ticket")]
    static void RefusedSearch(SceneObject canvas)
    {
        SearchGuildBattleProgress window = OpenSearch();
        window.OnResult(eServerAPIType.CheckDoGuildBattle, eServerResult.ERROR, new Refused(""));
    }

    [Scene("guild battle rewards")]
    static void Rewards(SceneObject canvas)
    {
        GuildInfoScenes.StartWithRewards();
        WindowManager.Instance.Show(null, eWindowType.GuildBattleReward);
    }

    [Scene("guild battle help")]
    static void Help(SceneObject canvas)
    {
        GuildScenes.StartWithGuild(members: 12);
        WindowManager.Instance.Show(null, eWindowType.GuildBattleHelp);
    }

    /// <summary>Each member of both guilds fights with one hero.</summary>
    [Scene("battle of guilds, twenty against twenty")]
    static void RepresentativeBattle(SceneObject canvas) => StartBattle(eGuildBattleType.RepresentativeHero, members: 20, seconds: 4f);

    /// <summary>Four members of each guild fight with all heroes of their parties.</summary>
    [Scene("battle of guilds, elite")]
    static void EliteBattle(SceneObject canvas) => StartBattle(eGuildBattleType.Elite, members: 4, seconds: 4f);

    /// <summary>The result names the points that the guild has lost.</summary>
    [Scene("battle of guilds, defeat")]
    static void Defeat(SceneObject canvas)
    {
        StartBattle(eGuildBattleType.RepresentativeHero, members: 20, seconds: 4f);
        GameManager.Instance.GiveUp();
        Fight.Run(seconds: 1f);
    }

    /// <summary>Starts a battle against a guild whose members have the same heroes as those of the player's guild.</summary>
    /// <param name="seconds">How long the battle has run when the scene is shown.</param>
    static void StartBattle(eGuildBattleType battleType, int members, float seconds)
    {
        StartWithSeasons(members);
        SaveDataClass[] saves = Guild.army.Teams!.ally!;
        var opponent = new SearchGuildBattleResultClass
        {
            pvpNo = 1,
            guildNo = 20_103,
            guildMark = 5,
            guildName = "StormyAnvils",
            ally = saves,
            opponent = [.. saves, saves[0]],
        };
        GameManager.Instance.StartGuildBattle(new GuildMatch(battleType, opponent, eGuildBattleScreen.BattleMenu));
        Fight.Run(seconds);
    }

    /// <summary>The ranks and ratings of a guild that has fought no elite battle in this season.</summary>
    internal static GuildCurrentBattleInfoClass CreateStanding() => new()
    {
        totalWin = 48,
        totalLose = 31,
        rankGrade = [eRankGrade.Gold1, eRankGrade.Silver1, eRankGrade.Bronze2, eRankGrade.Platinum],
        rankRating = [2050, 1120, 1000, 460],
        rankRanking = [61, 24, CommonDefinition.NOT_RANKED, 12],
    };

    /// <summary>Starts the game with a guild that has ranks, while a season of each kind of battle is running.</summary>
    static void StartWithSeasons(int members)
    {
        FormationScenes.StartWithArmy(members);
        Guild.army.OnResult(eServerAPIType.RequestGuildCurrentBattleInfo, eServerResult.OK, CreateStanding());

        double[] remainingHours = [51.5, 14.6, 99.2];
        DateTime now = Util.GetNowDateTime();
        DataManager.Instance.commonData.guildBattleInfo.seasonFinishDate = [.. remainingHours.Select(hours => now.AddHours(hours).ToStringTime())];
    }

    static SearchGuildBattleProgress OpenSearch()
    {
        GuildScenes.StartWithGuild(members: 12);
        WindowManager.Instance.Show(null, eWindowType.SearchGuildBattleProgress,
            eGuildBattleType.RepresentativeHero, eGuildBattleScreen.GuildHome);
        return TopWindow.Get<SearchGuildBattleProgress>();
    }
}
