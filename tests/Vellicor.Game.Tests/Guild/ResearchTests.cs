using static Vellicor.Game.eMasterResearchType;

namespace Vellicor.Game.Tests;

/// <summary>How members and master research in the guild's home, together with the built-in server, and what the researches say about themselves.</summary>
public class ResearchTests
{
    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    static MemberResearchInfo MemberResearch => Guild.memberResearchList[0];

    static MasterResearchInfo MasterResearch => Guild.masterResearchList[0];

    [Fact]
    public void A_research_of_five_hours_brings_experience_although_the_game_is_closed()
    {
        Headless play = OwnGuild.StartWithMembers();
        EnterResearchTab();
        int experienceAtFirst = MemberResearch.exp;
        StartOrStopMemberResearch();
        bool isResearching = MemberResearch.IsPlayerResearching();

        using Headless laterPlay = OwnGuild.Restart(play, hoursLater: 5.1f);
        Wait(seconds: 2f);

        Assert.True(isResearching);
        Assert.False(MemberResearch.IsPlayerResearching());
        Assert.InRange(MemberResearch.exp, experienceAtFirst + 20, int.MaxValue);    // 20 for each member who has finished
        Assert.True(FinishedResearchNotice.Instance.IsShown());
    }

    /// <summary>The levels cost 200, 300 and 400 guild points, and bring 3 percent each.</summary>
    [Fact]
    public void What_the_master_researches_with_guild_points_is_kept_when_the_game_is_closed()
    {
        Headless play = OwnGuild.StartWithMembers(days: 10);
        EnterResearchTab();
        int points = Guild.guildInfo.guildPoint;

        RaiseMasterResearch(levels: 3);
        int pointsLeft = Guild.guildInfo.guildPoint;
        using Headless laterPlay = OwnGuild.Restart(play, hoursLater: 0f);

        Assert.Equal(points - 900, pointsLeft);
        Assert.Equal(3, MasterResearch.level);
        Assert.Equal(0.09f, Guild.GetMasterResearchBonus(StoreFreeGoldAmountIncrease), tolerance: 0.0001f);
    }

    [Fact]
    public void The_end_of_a_research_is_announced_only_to_the_account_that_has_started_it()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        MissionManager.Instance.SkipAllMissions();
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        FinishResearchAMinuteAgo();

        player.no++;    // another account on the same machine
        FinishedResearchNotice.Instance.Show();
        bool isToldToOtherAccount = FinishedResearchNotice.Instance.IsShown();
        player.no--;
        FinishedResearchNotice.Instance.Show();

        Assert.False(isToldToOtherAccount);
        Assert.True(FinishedResearchNotice.Instance.IsShown());
    }

    [Fact]
    public void A_look_at_another_account_without_a_guild_doesnt_end_the_announcement_of_a_finished_research()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        MissionManager.Instance.SkipAllMissions();
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        FinishResearchAMinuteAgo();

        player.no++;    // another account on the same machine
        Guild.UpdateGuildInfo(new UserGuildInfo());    // It is in no guild.
        player.no--;
        FinishedResearchNotice.Instance.Show();

        Assert.True(FinishedResearchNotice.Instance.IsShown());
    }

    /// <summary>The server must not take the second start for a repetition of the first one.</summary>
    [Fact]
    public void A_stopped_research_can_be_started_again_even_if_the_answer_to_its_first_start_was_lost()
    {
        using Headless play = OwnGuild.StartWithMembers();
        EnterResearchTab();
        StartMemberResearchWithoutReadableAnswer(play);
        WaitUntil(MemberResearch.IsPlayerResearching, seconds: 130f);    // The next news of the guild say so.

        StartOrStopMemberResearch();
        Touch(Captions.OK);
        Wait(seconds: 1f);
        bool isStopped = !MemberResearch.IsPlayerResearching();
        StartOrStopMemberResearch();
        Wait(seconds: 130f);    // so that there are news from after the second start

        Assert.True(isStopped);
        Assert.True(MemberResearch.IsPlayerResearching());
    }

    /// <summary>A guild must have researched tickets for dungeons before it can research tickets for matches.</summary>
    [Theory]
    //          level of dungeon tickets  is named
    [InlineData(0,                        true)]
    [InlineData(1,                        false)]
    public void A_research_names_the_one_that_must_come_first_until_the_guild_has_it(int levelOfDungeonTickets, bool isNamed)
    {
        using var play = new ShellPlay();
        MasterResearchInfo dungeonTickets = Guild.masterResearchList[(int)DungeonTicketMaxHoldIncrease];
        MasterResearchInfo matchTickets = Guild.masterResearchList[(int)PvPTicketMaxHoldIncrease];

        dungeonTickets.level = levelOfDungeonTickets;
        string description = matchTickets.Describe(previewsNextLevel: true);

        Assert.Equal(isNamed, description.Contains(dungeonTickets.title, StringComparison.Ordinal));
        Assert.Contains("+1", description, StringComparison.Ordinal);    // one more ticket on the first level
    }

    [Theory]
    //          level  bonus
    [InlineData(1,     "1 → 1.2%")]
    [InlineData(100,   "20.8%")]    // the highest level
    public void A_research_says_what_its_next_level_brings(int level, string bonus)
    {
        using var play = new ShellPlay();
        MasterResearchInfo stageGold = Guild.masterResearchList[(int)StageGoldIncrease];

        stageGold.level = level;

        Assert.Contains($" {bonus} ", stageGold.Describe(previewsNextLevel: true), StringComparison.Ordinal);
    }

    /// <summary>Lets the game remember for the present account that its research is over.</summary>
    static void FinishResearchAMinuteAgo() => FinishedResearchNotice.FinishTime = Util.GetAddTime(-60);

    static void EnterResearchTab()
    {
        Guild.RequestGuildInfo(needToForceUpdate: true);    // By now, the server has paid the rewards of the seasons.
        Wait(seconds: 1f);
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        Assert.True(WorldMapGuild.Instance.IsShown());
    }

    /// <summary>Touches the button of the members' research that is possible from the beginning. It starts or stops the player's contribution.</summary>
    static void StartOrStopMemberResearch()
    {
        WorldMapGuild.Instance.Touch(Captions.MemberResearch);
        WorldMapGuild.Instance.Object.Find<MemberResearchRow>(MemberResearch.title).StartOrStopResearch();
        Wait(seconds: 1f);
    }

    /// <summary>Lets the server start the research. Its answer is replaced by a web page, as some networks do it.</summary>
    static void StartMemberResearchWithoutReadableAnswer(Headless play)
    {
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.SetFault(eServerAPIType.RequestGuildResearchLevelUp, eAnswerFault.WebPage);
        StartOrStopMemberResearch();
        Assert.Equal(1, server.RequestCount);
        Assert.False(MemberResearch.IsPlayerResearching());    // as far as the game knows
        server.SetFault(mode: null, fault: null);
    }

    static void RaiseMasterResearch(int levels)
    {
        WorldMapGuild.Instance.Touch(Captions.MasterResearch);
        for (int level = 1; level <= levels; level++)
        {
            WorldMapGuild.Instance.Object.Find<MasterResearchRow>(MasterResearch.title).TryRaiseLevel();
            Wait(seconds: 1f);
        }
    }
}
