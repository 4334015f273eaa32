namespace Vellicor.Game.Tests;

/// <summary>How members and master research in the guild's home, together with the built-in server.</summary>
public class ResearchTests
{
    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Fact]
    public void The_research_of_a_founded_guild_survives_every_restart()
    {
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            FoundGuild();
            EnterResearchTab();
            FindFirstMemberResearch().StartOrStopResearch();
            play.Step(1f);
            Assert.True(Guild.memberResearchList[0].IsPlayerResearching());
            Assert.Equal(0, Guild.memberResearchList[0].exp);

            // The research takes five hours, and is finished at the next start.
            play = play.StartAgain(hoursLater: 5.1f);
            play.TouchToStart();
            play.StepUntil(() => Guild.memberResearchList[0].exp >= 20, seconds: 5f);
            Assert.False(Guild.IsPlayerResearching());
            CheckCompletionCard(play);

            // After two weeks, the members have earned points that the master can spend.
            play = play.StartAgain(hoursLater: 336f);
            play.TouchToStart();
            EnterResearchTab();
            RaiseFirstMasterResearch(play);

            play = play.StartAgain(hoursLater: 0f);
            play.TouchToStart();
            play.StepUntil(() => Guild.masterResearchList[0].level == 3, seconds: 5f);
            Assert.Equal(0.09f, Guild.GetMasterResearchBonus(eMasterResearchType.StoreFreeGoldAmountIncrease), 0.0001f);
        }
        finally
        {
            play.Dispose();
        }
    }

    [Fact]
    public void The_end_of_a_research_is_announced_to_the_account_that_has_started_it()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        MissionManager.Instance.SkipAllMissions();
        FinishedResearchNotice.FinishTime = Util.GetAddTime(-60);

        // Another account on the same machine isn't in a guild.
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        player.no++;
        FinishedResearchNotice.Instance.Show();
        Assert.False(FinishedResearchNotice.Instance.IsShown());
        Guild.UpdateGuildInfo(new UserGuildInfo());

        player.no--;
        FinishedResearchNotice.Instance.Show();
        Assert.True(FinishedResearchNotice.Instance.IsShown());
    }

    [Fact]
    public void A_stopped_research_can_be_started_again_even_if_the_answer_to_its_first_start_was_lost()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 1000);
        EnterResearchTab();
        MemberResearchInfo research = Guild.memberResearchList[0];
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);

        server.SetFault(eServerAPIType.RequestGuildResearchLevelUp, eAnswerFault.WebPage);
        FindFirstMemberResearch().StartOrStopResearch();
        play.Step(1f);
        Assert.Equal(1, server.RequestCount);
        Assert.False(research.IsPlayerResearching());

        // The next news of the guild say that the research has started after all.
        server.SetFault(mode: null, fault: null);
        play.StepUntil(research.IsPlayerResearching, seconds: 130f);

        FindFirstMemberResearch().StartOrStopResearch();
        WindowManager.Instance.OnClick_Confirm();
        play.Step(1f);
        Assert.False(research.IsPlayerResearching());

        FindFirstMemberResearch().StartOrStopResearch();
        play.Step(130f);    // so that there are news from after the second start
        Assert.True(research.IsPlayerResearching());
    }

    /// <summary>A research that isn't open yet mustn't look like one at level 1, because others require that level.</summary>
    /// <param name="ticketLevel">The level of the research of dungeon tickets, which the research of PvP tickets requires.</param>
    [Theory]
    [InlineData(0, "Lv.1: PvP 티켓 최대 보유량 +1 증가\n선행 연구 필요: 던전 티켓 Lv.1")]
    [InlineData(1, "Lv.1: PvP 티켓 최대 보유량 +1 증가")]
    public void A_closed_research_says_what_it_would_bring_and_what_it_requires(int ticketLevel, string description)
    {
        using var play = new ShellPlay();
        Guild.masterResearchList[(int)eMasterResearchType.DungeonTicketMaxHoldIncrease].level = ticketLevel;
        MasterResearchInfo research = Guild.masterResearchList[(int)eMasterResearchType.PvPTicketMaxHoldIncrease];
        Assert.Equal(description, research.Describe(previewsNextLevel: true));
    }

    [Theory]
    [InlineData(1, "스테이지 골드 획득 1 → 1.2% 증가")]
    [InlineData(100, "스테이지 골드 획득 20.8% 증가")]    // the highest level
    public void A_research_says_what_its_next_level_brings(int level, string description)
    {
        using var play = new ShellPlay();
        MasterResearchInfo research = Guild.masterResearchList[(int)eMasterResearchType.StageGoldIncrease];

        research.level = level;

        Assert.Equal(description, research.Describe(previewsNextLevel: true));
    }

    static void FoundGuild()
    {
        var request = new RequestCreateGuildClass { userID = DataManager.GetUserID(), guildName = "우리길드" };
        WWWManager.Instance.CallServerAPI(Guild, eServerAPIType.CreateGuild, request.ToJson());
    }

    /// <summary>Opens the research tab of the guild's home, as soon as the game knows that the player is in a guild.</summary>
    static void EnterResearchTab()
    {
        Wait(seconds: 1f);
        CloseWindows();    // the rewards for the time away
        Guild.RequestGuildInfo(needToForceUpdate: true);
        WaitUntil(Guild.IsJoinedGuild, seconds: 5f);
        Wait(seconds: 1f);
        CloseWindows();    // the reward for attendance
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        Assert.True(WorldMapGuild.Instance.IsShown());
    }

    /// <summary>Waits for the card that announces the finished research. A touch has to lead to the guild's home, and to remove the card.</summary>
    static void CheckCompletionCard(Headless play)
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList)
            mission.SetDone();
        MissionManager.Instance.UpdateCurrentMission();
        play.StepUntil(FinishedResearchNotice.Instance.IsShown, seconds: 2f);
        CloseWindows();

        WorldMap.Instance.ShowRegion(eMapRegion.Island);
        FinishedResearchNotice.Instance.OnClick_Notice();
        Assert.True(WorldMapGuild.Instance.IsShown());
        play.Step(2f);
        Assert.False(FinishedResearchNotice.Instance.IsShown());
    }

    /// <summary>Raises the first research of the master to level 3, which opens the next one.</summary>
    static void RaiseFirstMasterResearch(Headless play)
    {
        Assert.Contains("3%", FindFirstMasterResearch().Read());    // the bonus of level 1

        int points = Guild.guildInfo.guildPoint;
        foreach (int price in (ReadOnlySpan<int>)[200, 300, 400])
        {
            FindFirstMasterResearch().TryRaiseLevel();
            play.Step(1f);
            points -= price;
            Assert.Equal(points, Guild.guildInfo.guildPoint);
        }
        Assert.True(Guild.masterResearchList[1].IsNextLevelUnlocked());
    }

    /// <summary>Opens the list of researches, and finds the one that is possible from the beginning.</summary>
    static MemberResearchRow FindFirstMemberResearch()
    {
        WorldMapGuild.Instance.Touch(Captions.MemberResearch);
        return WorldMapGuild.Instance.Object.Find<MemberResearchRow>(Guild.memberResearchList[0].title);
    }

    /// <inheritdoc cref="FindFirstMemberResearch"/>
    static MasterResearchRow FindFirstMasterResearch()
    {
        WorldMapGuild.Instance.Touch(Captions.MasterResearch);
        return WorldMapGuild.Instance.Object.Find<MasterResearchRow>(Guild.masterResearchList[0].title);
    }
}
