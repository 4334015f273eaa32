/*
 * Plays the research tab against server answers that the tests give by hand. A test joins or leads
 * a guild, opens the tab, touches a button in a row and then answers or loses the request that the
 * touch has sent; the asserts compare the guild's data with what the rows show. Time passes only
 * when a test waits or skips it, so a wait stands between a change of the data and a look at
 * marks, bars or the card. The tests of the card start from a research that ends in an hour, with
 * the heroes open instead of the map.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.GuildTexts;

namespace Vellicor.Game.Tests;

/// <summary>The research tab of the guild's home, and the card that announces the end of a research.</summary>
public sealed class ResearchTabTests : GuildWindowPlay
{
    /// <summary>Guild points for the first level of the master's first research.</summary>
    const int Price = 200;

    /// <summary>
    /// Read from the guild's list at each use, so after a new guild or an answer it gives what the
    /// list holds then, not an object kept from the start of the test.
    /// </summary>
    static MasterResearchInfo MasterResearch => Guild.masterResearchList[0];
    static MemberResearchInfo MemberResearch => Guild.memberResearchList[0];

    /// <summary>A research that opens when <see cref="MemberResearch"/> has reached level 3.</summary>
    static MemberResearchInfo NextMemberResearch => Guild.memberResearchList[1];

    /// <summary>
    /// Tells only the present state of the card. A test that needs the state before a touch must
    /// keep it in a variable first.
    /// </summary>
    static bool IsEndAnnounced => FinishedResearchNotice.Instance.IsShown();

    [Fact]
    public void The_master_buys_the_next_level_of_a_research_with_guild_points()
    {
        // 500 points pay the first level for 200 and leave 300, which is just the price of the
        // second level. That is why the level-up button must still be clickable at the end.
        OpenMasterResearch(points: 500);

        FindRow(MasterResearch).Touch(Captions.Open);
        Answer(RequestGuildResearchLevelUp, new GuildResearchLevelUpResultClass { remainGuildPoint = 300 });

        Assert.Equal(1, MasterResearch.level);
        Assert.Equal(300, Guild.guildInfo.guildPoint);
        Assert.Contains("Lv.1", FindRow(MasterResearch).GetVisibleTexts());
        Assert.True(FindRow(MasterResearch).FindButton(Captions.LevelUp).CanClick);
    }

    [Fact]
    public void A_double_touch_doesnt_buy_two_levels_of_a_research()
    {
        OpenMasterResearch(points: 500);

        FindRow(MasterResearch).Touch(Captions.Open);
        // The second touch comes while the first request is still without an answer. Answering in
        // between would make it a regular purchase of the next level.
        FindRow(MasterResearch).Touch(Captions.Open);

        Assert.Equal(1, CountRequests(RequestGuildResearchLevelUp));
    }

    [Fact]
    public void When_somebody_else_has_spent_the_guild_points_the_research_stays_closed_and_the_master_sees_what_is_left()
    {
        OpenMasterResearch(points: 500);

        FindRow(MasterResearch).Touch(Captions.Open);
        // The answer contradicts the 500 points that the game knew. The game must take over the
        // 100 from the refusal, although nothing was bought.
        Answer(RequestGuildResearchLevelUp, new GuildResearchLevelUpResultClass { result = eResultLevelUpResult.NotEnoughGuildPoint, remainGuildPoint = 100 });

        Assert.True(WaitForMessage(Messages.NotEnough));
        Assert.Equal(0, MasterResearch.level);
        Assert.Equal(100, Guild.guildInfo.guildPoint);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_research_whose_next_level_couldnt_be_bought_stays_as_it_is_and_can_be_tried_again(bool hasServerAnswered)
    {
        OpenMasterResearch(points: 500);

        FindRow(MasterResearch).Touch(Captions.Open);
        // The purchase can fail in two ways: the server answers with an error, or no answer
        // arrives. Both must end in the same state. The error answer sets no remaining points, so
        // the 500 also show that the game doesn't take the points from it.
        if (hasServerAnswered)
            Answer(RequestGuildResearchLevelUp, new GuildResearchLevelUpResultClass { result = eResultLevelUpResult.Error });
        else
            LoseAnswer(RequestGuildResearchLevelUp);

        Assert.True(WaitForMessage(Messages.Error));
        Assert.Equal(0, MasterResearch.level);
        Assert.Equal(500, Guild.guildInfo.guildPoint);
        Assert.True(FindRow(MasterResearch).FindButton(Captions.Open).CanClick);
    }

    /// <summary>
    /// Each case has a single obstacle: the master has 199 points, one too few, and the simple
    /// member has the full 200 but not the right.
    /// </summary>
    [Theory]
    //          is master  points     message
    [InlineData(true,      Price - 1, Messages.NotEnough)]
    [InlineData(false,     Price,     OnlyForMaster)]
    public void Who_cant_buy_the_next_level_of_a_research_is_told_why(bool isMaster, int points, string message)
    {
        // OpenMasterResearch would make the player the master, so the guild is joined here with
        // the role of the case, and the master's list is chosen by a touch.
        JoinGuild(memberCount: 5, isMaster, points);
        EnterHome(eGuildMenu.Research);
        Home.Touch(Captions.MasterResearch);

        FindRow(MasterResearch).Touch(Captions.Open);

        Assert.True(WaitForMessage(message));
        // The game refuses by itself, without asking the server.
        Assert.False(HasSent(RequestGuildResearchLevelUp));
    }

    [Fact]
    public void Red_dots_lead_the_master_to_a_research_that_the_guild_can_pay()
    {
        // Exactly the price, so the dot must already appear when nothing would be left after the
        // purchase.
        LeadGuildWithoutOtherRedDots(points: Price);

        EnterHome(eGuildMenu.Main);
        Wait(seconds: 0.5f);
        // Kept before the tab changes, because the mark is searched in whatever the home shows at
        // that moment.
        bool isTabMarked = Home.ShowsMark();
        EnterHome(eGuildMenu.Research);
        Wait(seconds: 0.5f);

        Assert.True(isTabMarked);
        Assert.True(FindRow(MasterResearch).ShowsMark());
    }

    [Fact]
    public void When_the_guild_points_are_spent_no_red_dot_leads_to_the_masters_research()
    {
        // The last assert looks for a mark anywhere in the home, so a reminder to research himself
        // would make it fail. This helper rules that one out.
        LeadGuildWithoutOtherRedDots(points: Price);
        EnterHome(eGuildMenu.Research);

        FindRow(MasterResearch).Touch(Captions.Open);
        Answer(RequestGuildResearchLevelUp, new GuildResearchLevelUpResultClass { remainGuildPoint = 0 });
        Wait(seconds: 0.5f);

        Assert.False(Home.ShowsMark());
    }

    [Fact]
    public void A_member_researches_as_soon_as_the_server_has_agreed()
    {
        OpenMemberResearch();

        FindRow(MemberResearch).Touch(StartResearch);
        Answer(JustCheckConnect, "OK");    // the first step of a research
        // A member's research uses the same request as the master's purchase, but it is sent only
        // after the connection check has been answered. The answers must therefore be given in
        // this order.
        Answer(RequestGuildResearchLevelUp, new GuildResearchLevelUpResultClass { startResearchTime = Util.Now() });

        Assert.True(MemberResearch.IsPlayerResearching());
        Assert.True(FindRow(MemberResearch).FindButton(StopResearch).CanClick);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_research_that_couldnt_be_started_can_be_tried_again(bool isConnected)
    {
        OpenMemberResearch();

        FindRow(MemberResearch).Touch(StartResearch);
        // The start has two steps, and each case breaks another one: the server refuses the
        // second, or the first gets no answer and the second is never reached.
        if (isConnected)
        {
            Answer(JustCheckConnect, "OK");
            Answer(RequestGuildResearchLevelUp, new GuildResearchLevelUpResultClass { result = eResultLevelUpResult.Error });
        }
        else
        {
            LoseAnswer(JustCheckConnect);
        }

        Assert.True(WaitForMessage(Messages.Error));
        Assert.False(MemberResearch.IsPlayerResearching());
        Assert.True(FindRow(MemberResearch).FindButton(StartResearch).CanClick);
    }

    [Fact]
    public void A_running_research_says_how_long_it_still_takes()
    {
        const string fourHoursAnd59Minutes = "4시간 59분";
        OpenMemberResearch();

        MemberResearch.AddPlayerToResearchers(Util.Now());
        // After two seconds, 4:59:58 of the five hours are left, and cut to whole minutes that
        // reads as 4 hours and 59 minutes.
        Wait(seconds: 2f);

        string text = FindRow(MemberResearch).Read().Replace('\u00A0', ' ');    // Some spaces keep a line together.
        Assert.Contains(fourHoursAnd59Minutes, text, StringComparison.Ordinal);    // It takes five hours.
    }

    [Fact]
    public void A_member_who_already_researches_cant_start_a_second_research()
    {
        OpenMemberResearch();
        // Opens the next research. Otherwise its lock, and not the running research, would be what
        // keeps the player from starting it.
        ReachLevel3(MemberResearch);
        MemberResearch.AddPlayerToResearchers(Util.Now());

        FindRow(NextMemberResearch).Touch(StartResearch);

        Assert.True(WaitForMessage(IsAlreadyResearching));
        Assert.False(HasSent(JustCheckConnect));    // the first step of a research
    }

    [Fact]
    public void When_a_research_is_finished_the_next_one_can_start_and_the_new_experience_is_requested()
    {
        OpenMemberResearch();
        ReachLevel3(MemberResearch);
        MemberResearch.AddPlayerToResearchers(Util.Now());
        // Opening the tab may already have requested this, so only the requests from here on
        // count.
        int earlierRequests = CountRequests(RequestGuildResearchInfo);

        // Longer than the five hours of a research. The wait afterwards gives the game time to
        // notice the end.
        SkipTime(hours: 6);
        Wait(seconds: 2f);
        FindRow(NextMemberResearch).Touch(StartResearch);

        // Exactly one more: the end must cause a request, but not a new one at each update.
        Assert.Equal(earlierRequests + 1, CountRequests(RequestGuildResearchInfo));
        Assert.True(HasSent(JustCheckConnect));    // the first step of a research
    }

    [Fact]
    public void A_research_opens_when_the_one_before_it_has_reached_level_3()
    {
        OpenMemberResearch();
        // Read before the level rises, to prove that the lock was there and has gone.
        bool isLockedAtFirst = FindRow(NextMemberResearch).GetVisibleTexts().Contains(ResearchIsLocked);

        ReachLevel3(MemberResearch);

        Assert.True(isLockedAtFirst);
        Assert.Contains("Lv.3", FindRow(MemberResearch).GetVisibleTexts());
        Assert.True(FindRow(NextMemberResearch).FindButton(StartResearch).CanClick);
    }

    [Fact]
    public void Only_an_open_research_has_a_button_that_names_those_who_take_part()
    {
        const string buttonWithNames = "team";
        OpenMemberResearch();
        bool hasButtonAtFirst = FindRow(NextMemberResearch).ShowsSprite(buttonWithNames);

        ReachLevel3(MemberResearch);    // opens the next one

        Assert.False(hasButtonAtFirst);
        Assert.True(FindRow(NextMemberResearch).ShowsSprite(buttonWithNames));
    }

    /// <summary>News of the guild may already contain the player when the answer to his request arrives.</summary>
    [Fact]
    public void A_player_whose_research_is_reported_twice_takes_part_once()
    {
        OpenMemberResearch();

        MemberResearch.AddPlayerToResearchers(Util.Now());
        MemberResearch.AddPlayerToResearchers(Util.Now());

        Assert.Equal(1, MemberResearch.GetResearcherCount());
    }

    [Fact]
    public void The_end_of_the_players_research_is_announced_until_he_has_touched_the_card()
    {
        StartResearchOfAnHour();

        SkipAnHour();
        // Kept before the touch, which removes the card.
        bool isAnnounced = IsEndAnnounced;
        FinishedResearchNotice.Instance.OnClick_Notice();

        Assert.True(isAnnounced);
        Assert.False(IsEndAnnounced);
        Assert.False(MemberResearch.IsPlayerResearching());
    }

    [Fact]
    public void The_card_about_a_finished_research_leads_to_the_guilds_home_also_from_the_islands()
    {
        StartResearchOfAnHour();
        SkipAnHour();
        // The map now shows another region, so the card has to lead back to the guild and not
        // merely open the map.
        WorldMap.Instance.ShowRegion(eMapRegion.Island);

        FinishedResearchNotice.Instance.OnClick_Notice();

        Assert.True(WorldMapGuild.Instance.IsShown());
        // The row is active only if the card has also chosen the tab and the list with the
        // members' research.
        Assert.True(FindRow(MemberResearch).IsActive);
    }

    /// <summary>The first level needs 110 points of experience, and a member's research brings 20.</summary>
    [Fact]
    public void A_research_says_which_part_of_the_level_it_brings()
    {
        JoinGuild(memberCount: 5, isMaster: false);
        // Answered before the tab opens, with a list in which nobody researches.
        Answer(RequestGuildResearchInfo, new UserGuildResearchInfoClass());

        EnterHome(eGuildMenu.Research);

        // 20 of 110 points are 18.18 percent, shown with one decimal.
        Assert.Contains("+18.2%", FindRow(MemberResearch).Read(), StringComparison.Ordinal);
    }

    [Fact]
    public void A_player_can_research_again_when_his_research_is_over()
    {
        StartResearchOfAnHour();
        // Kept while the research still runs; after the skip the same property must have changed.
        bool canStartAtFirst = Guild.CanStartResearch;

        SkipAnHour();

        Assert.False(canStartAtFirst);
        Assert.True(Guild.CanStartResearch);
    }

    [Fact]
    public void The_announcement_of_a_finished_research_disappears_when_the_player_starts_the_next_one()
    {
        StartResearchOfAnHour();
        SkipAnHour();
        MemberResearch.RemoveOwnLog();    // The game forgets a finished research.

        // The heroes are open, so the row can't be touched and its method is called directly. No
        // request is answered afterwards: the card must vanish without waiting for the server.
        FindHiddenRow(MemberResearch).StartOrStopResearch();

        Assert.False(IsEndAnnounced);
    }

    [Fact]
    public void The_end_of_a_research_that_the_player_has_stopped_isnt_announced()
    {
        StartResearchOfAnHour();

        // The research is running, so this call stops it. The game first asks for a confirmation
        // and sends the request to abort only after the OK.
        FindHiddenRow(MemberResearch).StartOrStopResearch();
        Touch(Captions.OK);
        Answer(RequestGuildResearchAbort, "OK");
        // Passes the time at which the research would have ended, since only then could a wrong
        // announcement appear.
        SkipAnHour();

        Assert.False(IsEndAnnounced);
    }

    [Fact]
    public void The_announcement_of_a_finished_research_disappears_when_the_player_is_no_longer_in_the_guild()
    {
        var noGuild = new UserGuildInfo();
        StartResearchOfAnHour();
        SkipAnHour();

        // News with an empty guild info mean that the player is in no guild.
        ReceiveNews(noGuild);

        Assert.False(IsEndAnnounced);
    }

    [Fact]
    public void In_another_guild_the_tab_shows_its_research()
    {
        // 777 is easy to recognise: if it is still in the home later, the tab shows texts of the
        // first guild.
        LeadGuild(points: 777);
        EnterHome(eGuildMenu.Research);

        LeadGuild();
        // Gives the second guild its own number before the tab is opened again. The level is also
        // set after the change, so that it belongs to the new guild's research.
        Guild.guildInfo.guildNo = 8;
        MasterResearch.level = 4;
        EnterHome(eGuildMenu.Research);

        Assert.DoesNotContain("777", HomeTexts);
        Assert.Contains("Lv.4", FindRow(MasterResearch).GetVisibleTexts());
    }

    [Fact]
    public void A_red_dot_reminds_a_member_to_research()
    {
        JoinGuild(memberCount: 5, isMaster: false);
        Answer(RequestGuildResearchInfo, new UserGuildResearchInfoClass());
        EnterHome(eGuildMenu.Research);

        ScrollTo(FindRow(MemberResearch));
        Wait(seconds: 0.5f);

        // Looks at the button itself, because a mark elsewhere in the row wouldn't lead to the
        // start.
        Assert.True(FindRow(MemberResearch).FindButton(StartResearch).Object.ShowsMark());
    }

    [Fact]
    public void Half_of_the_experience_for_the_next_level_fills_half_of_the_bar()
    {
        OpenMemberResearch();

        // 55 / 110 = 0.5, which a float holds exactly, so the bar can be compared without a
        // tolerance. The wait gives the bar time to follow the experience.
        MemberResearch.exp = 55;    // of 110
        Wait(seconds: 2f);

        ProgressBar bar = FindRow(MemberResearch).GetComponentsInChildren<ProgressBar>().Single();
        Assert.Equal(0.5f, bar.Value);
        Assert.Equal("50%", bar.Text);
    }

    [Fact]
    public void A_button_says_how_many_members_take_part_in_a_research()
    {
        OpenMemberResearch();

        LetTwoMembersResearch(hoursOfMirael: 2, hoursOfOlgan: 0);

        // Olgan has already finished and still counts, so the button says 2 and not 1.
        Assert.Equal("2", FindRow(MemberResearch).FindButton("team").Caption!.Text);
    }

    [Fact]
    public void A_button_names_those_who_take_part_in_a_research_and_says_who_has_finished()
    {
        OpenMemberResearch();
        LetTwoMembersResearch(hoursOfMirael: 2, hoursOfOlgan: 0);

        FindRow(MemberResearch).Touch("team");

        Assert.DoesNotContain(HasFinished, Window.Find<PersonRow>("Mirael").Object.GetVisibleTexts());
        Assert.Contains(HasFinished, Window.Find<PersonRow>("Olgan").Object.GetVisibleTexts());
        CheckThatNoRowCoversAnother();
    }

    [Fact]
    public void The_list_of_those_who_take_part_in_a_research_says_at_once_when_somebody_finishes()
    {
        OpenMemberResearch();
        LetTwoMembersResearch(hoursOfMirael: 2, hoursOfOlgan: 0);
        FindRow(MemberResearch).Touch("team");

        // Mirael's two hours began before the list was opened, so they are over now. The list
        // stays open, and its row has to change without being built anew by a touch.
        SkipTime(hours: 2);
        Wait(seconds: 2f);

        Assert.Contains(HasFinished, Window.Find<PersonRow>("Mirael").Object.GetVisibleTexts());
    }

    [Fact]
    public void The_ranking_begins_with_the_member_who_has_researched_longest()
    {
        LeadGuild(memberCount: 3);
        // The member with less time is named first here, so the ranking can't come out right
        // merely by keeping this order.
        Guild.GetGuildMember(Mirael)!.totalResearchTime = 5;
        Guild.GetGuildMember(Olgan)!.totalResearchTime = 40;

        OpenWindow(eWindowType.GuildResearchRanking);

        string[] rows = [.. Window.GetComponentsInChildren<PersonRow>().Select(row => row.Read())];
        // A row reads as its place, the name and the rest, each on a line of its own. The line
        // break after the name makes sure that the whole name is compared.
        Assert.StartsWith("1\nOlgan\n", rows[0], StringComparison.Ordinal);
        Assert.Contains("40", rows[0], StringComparison.Ordinal);
        Assert.StartsWith("2\nMirael\n", rows[1], StringComparison.Ordinal);
    }

    /// <summary>
    /// The type of the research decides between this method and the next, and with it which kind of
    /// row is searched. Rows are found by the title of the research, and anew at each call.
    /// </summary>
    static SceneObject FindRow(MasterResearchInfo research) => Home.Find<MasterResearchRow>(research.title).Object;

    static SceneObject FindRow(MemberResearchInfo research) => Home.Find<MemberResearchRow>(research.title).Object;

    /// <summary>Opens the research of the master, who is the player.</summary>
    static void OpenMasterResearch(int points)
    {
        LeadGuild(points: points);
        EnterHome(eGuildMenu.Research);
    }

    /// <summary>Makes the player the master of a guild. No red dot reminds him to research himself, because he already does.</summary>
    void LeadGuildWithoutOtherRedDots(int points)
    {
        LeadGuild(points: points);
        // The answer without researchers comes before the player is added, so that it can't arrive
        // later and take his entry away.
        Answer(RequestGuildResearchInfo, new UserGuildResearchInfoClass());
        MemberResearch.AddPlayerToResearchers(Util.Now());
    }

    /// <summary>Opens the members' research as a simple member of the guild.</summary>
    static void OpenMemberResearch()
    {
        JoinGuild(memberCount: 5, isMaster: false);
        EnterHome(eGuildMenu.Research);
    }

    static void ReachLevel3(MemberResearchInfo research)
    {
        // Only the experience is set. The game has to derive the level from it during the wait, as
        // it would after real research.
        research.exp = 384;
        Wait(seconds: 2f);
    }

    static void LetTwoMembersResearch(int hoursOfMirael, int hoursOfOlgan)
    {
        // Replaces the whole list, so nobody else takes part, not even the player. With 0 hours a
        // research ends now, and the wait below puts its end into the past.
        MemberResearch.logList =
        [
            new() { userNo = Mirael, nickname = nameof(Mirael), finishResearchTime = Util.GetAddTime(hoursOfMirael * Util.HourSeconds) },
            new() { userNo = Olgan, nickname = nameof(Olgan), finishResearchTime = Util.GetAddTime(hoursOfOlgan * Util.HourSeconds) },
        ];
        Wait(seconds: 2f);
    }

    /// <summary>Lets the player research for the guild, and opens the heroes. The map, which contains the guild's home, hides all announcements.</summary>
    static void StartResearchOfAnHour()
    {
        MissionManager.Instance.SkipAllMissions();
        OpenMemberResearch();
        OpenTab(eMainMenu.Hero);
        // The entry carries the player's own number, which makes it his research, and ends after
        // one hour instead of the usual five.
        var research = new UserGuildResearchUserInfoClass { logList = [new() { userNo = DataManager.GetUserNo(), finishResearchTime = Util.GetAddTime(Util.HourSeconds) }] };
        // Hands the result straight to the guild's data, so it doesn't matter whether a request is
        // waiting for an answer.
        Guild.OnResult(RequestGuildResearchInfo, eServerResult.OK, new UserGuildResearchInfoClass { userResearchList = [research] });
        Wait(seconds: 2f);
        // Makes sure that a card seen later comes from the time that the test skips, and not from
        // this preparation.
        Assert.False(IsEndAnnounced);
    }

    static void SkipAnHour()
    {
        // One minute more than the hour, so that the end has surely passed.
        SkipTime(minutes: 61);
        Wait(seconds: 2f);
    }

    /// <summary>Finds the row of a research while the player looks at another tab.</summary>
    static MemberResearchRow FindHiddenRow(MemberResearchInfo research) =>
        Home.GetComponentsInChildren<MemberResearchRow>().Single(row => row.Object.GetComponentsInChildren<Label>().Any(label => label.Text == research.title));
}
