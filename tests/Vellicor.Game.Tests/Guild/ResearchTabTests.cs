using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>The research tab of the guild's home. The test itself answers for the server.</summary>
public sealed class ResearchTabTests : GuildWindowPlay
{
    static MasterResearchInfo MasterResearch => Guild.masterResearchList[0];
    static MemberResearchInfo MemberResearch => Guild.memberResearchList[0];

    /// <summary>The first level costs 200 points. The guild has 500.</summary>
    /// <param name="result">The server's answer; null if the request fails.</param>
    /// <param name="pointsLeft">The points that the server's answer contains. Another member's news can have come first.</param>
    [Theory]
    [InlineData(eResultLevelUpResult.Ok, 300, 1, 300, null)]
    [InlineData(eResultLevelUpResult.NotEnoughGuildPoint, 100, 0, 100, Messages.NotEnough)]
    [InlineData(eResultLevelUpResult.Error, 0, 0, 500, Messages.Error)]
    [InlineData(null, 0, 0, 500, Messages.Error)]
    public void The_master_raises_a_research_only_if_the_server_agrees(
        eResultLevelUpResult? result, int pointsLeft, int expectedLevel, int expectedPoints, string? refusal)
    {
        JoinGuild(memberCount: 5, points: 500);
        EnterHome(eGuildMenu.Research);
        KitButton button = FindRow(MasterResearch).GetComponentsInChildren<PriceButton>().Single().KitButton;
        button.Button.Click();
        button.Button.Click();
        Assert.Equal(1, CountRequests(RequestGuildResearchLevelUp));
        if (result is null)
            Fail(RequestGuildResearchLevelUp);
        else
            Answer(RequestGuildResearchLevelUp, new GuildResearchLevelUpResultClass { result = result.Value, remainGuildPoint = pointsLeft });

        Assert.Equal((expectedLevel, expectedPoints, false), (MasterResearch.level, Guild.guildInfo.guildPoint, button.IsLocked));
        Assert.True(button.HasCaption(expectedLevel == 0 ? Captions.Open : Captions.LevelUp));
        Assert.Equal(expectedLevel == 1, HomeTexts.Contains("Lv.1"));
        if (refusal is not null)
            Assert.True(WaitForMessage(refusal));
    }

    /// <summary>The points are just enough for the first level of the first research.</summary>
    [Fact]
    public void Marks_lead_the_master_to_a_research_until_the_points_are_spent()
    {
        JoinGuild(memberCount: 5, points: 200);
        Answer(RequestGuildResearchInfo, new UserGuildResearchInfoClass());
        MemberResearch.AddPlayerToResearchers(Util.Now());
        EnterHome(eGuildMenu.Main);
        play.Step(0.5f);
        Assert.True(WorldMapGuild.Instance.Object.ShowsMark());

        EnterHome(eGuildMenu.Research);
        play.Step(0.5f);
        Assert.True(FindRow(MasterResearch).ShowsMark());

        FindRow(MasterResearch).GetComponentsInChildren<PriceButton>().Single().KitButton.Button.Click();
        Answer(RequestGuildResearchLevelUp, new GuildResearchLevelUpResultClass { remainGuildPoint = 0 });
        play.Step(0.5f);
        Assert.False(WorldMapGuild.Instance.Object.ShowsMark());
    }

    [Theory]
    [InlineData(true, 199, Messages.NotEnough)]
    [InlineData(false, 200, "길드 마스터만 적용이 가능합니다.")]
    public void A_level_that_the_player_cant_pay_isnt_requested(bool isMaster, int points, string refusal)
    {
        JoinGuild(memberCount: 5, isMaster, points);
        EnterHome(eGuildMenu.Research);
        WorldMapGuild.Instance.Touch(Captions.MasterResearch);
        FindRow(MasterResearch).GetComponentsInChildren<PriceButton>().Single().KitButton.Button.Click();
        Assert.Equal(0, CountRequests(RequestGuildResearchLevelUp));
        Assert.True(WaitForMessage(refusal));
    }

    /// <summary>Before a research starts, the game checks the connection.</summary>
    [Theory]
    [InlineData(false, eResultLevelUpResult.Ok, false)]
    [InlineData(true, eResultLevelUpResult.Error, false)]
    [InlineData(true, eResultLevelUpResult.Ok, true)]
    public void A_member_researches_only_if_the_server_agrees(bool isConnected, eResultLevelUpResult result, bool isResearching)
    {
        KitButton button = OpenMemberResearch();
        button.Button.Click();
        if (isConnected)
        {
            Answer(JustCheckConnect, "OK");
            Answer(RequestGuildResearchLevelUp, new GuildResearchLevelUpResultClass { result = result, startResearchTime = Util.Now() });
        }
        else
        {
            Fail(JustCheckConnect);
        }
        Assert.Equal((isResearching, false), (MemberResearch.IsPlayerResearching(), button.IsLocked));
        if (!isResearching)
            Assert.True(WaitForMessage(Messages.Error));
    }

    /// <summary>The first research takes five hours.</summary>
    [Fact]
    public void A_member_has_one_research_at_a_time_and_can_start_the_next_one_when_it_is_finished()
    {
        KitButton firstButton = OpenMemberResearch();
        MemberResearch.exp = 384;    // level 3 opens the second research
        MemberResearch.AddPlayerToResearchers(Util.Now());
        MemberResearch.AddPlayerToResearchers(Util.Now());    // newer data of the guild may already contain the player
        Assert.Equal(1, MemberResearch.GetResearcherCount());
        play.Step(2f);
        Assert.Contains(HomeTexts, text => text.Replace('\u00A0', ' ').Contains("연구 완료 남은 시간: 4시간 59분", StringComparison.Ordinal));
        KitButton secondButton = FindStartButton(Guild.memberResearchList[1]);
        Assert.Equal(["연구 중단", "연구 시작", "연구 대기"], Guild.memberResearchList.Take(3).Select(research => FindStartButton(research).Caption!.Text));
        Assert.Equal(2, FindHomeButtons("team").Length);    // only researches that are open have researchers
        Assert.Contains("Lv.3", HomeTexts);
        secondButton.Button.Click();
        Assert.Equal(0, CountRequests(JustCheckConnect));
        Assert.True(WaitForMessage("이미 연구 중입니다.\r\n연구를 완료하거나 연구 중단 후 다시 시도해주세요."));

        int requestCount = CountRequests(RequestGuildResearchInfo);
        SkipTime(hours: 5);
        play.Step(2f);
        Assert.Equal(requestCount + 1, CountRequests(RequestGuildResearchInfo));    // the finished research has brought experience
        secondButton.Button.Click();
        Assert.Equal(1, CountRequests(JustCheckConnect));
    }

    /// <summary>The player's research ends in an hour. Whoever stops it or starts another one needs no announcement.</summary>
    [Fact]
    public void The_end_of_a_research_is_announced_until_the_player_has_taken_notice()
    {
        MissionManager.Instance.SkipAllMissions();
        KitButton button = OpenMemberResearch();
        StartResearch();
        Assert.False(Guild.CanStartResearch);
        PassAnHour();
        Assert.True(FinishedResearchNotice.Instance.IsShown());
        Assert.True(Guild.CanStartResearch);
        FinishedResearchNotice.Instance.OnClick_Notice();
        Assert.Equal((false, false), (FinishedResearchNotice.Instance.IsShown(), MemberResearch.IsPlayerResearching()));

        StartResearch();
        PassAnHour();
        Assert.True(FinishedResearchNotice.Instance.IsShown());
        MemberResearch.RemoveOwnLog();
        button.Button.Click();
        Assert.False(FinishedResearchNotice.Instance.IsShown());
        Fail(JustCheckConnect);

        StartResearch();
        button.Button.Click();
        ShellPlay.Windows.CloseWindow(eWindowResult.Confirm);
        Answer(RequestGuildResearchAbort, "OK");
        PassAnHour();
        Assert.False(FinishedResearchNotice.Instance.IsShown());

        StartResearch();
        PassAnHour();
        Assert.True(FinishedResearchNotice.Instance.IsShown());
        AnswerGuild(new UserGuildInfo());
        Assert.False(FinishedResearchNotice.Instance.IsShown());

        // The map, which contains the guild's home, hides all announcements.
        static void StartResearch()
        {
            OpenTab(eMainMenu.Hero);
            var research = new UserGuildResearchUserInfoClass { logList = [new() { userNo = 77, finishResearchTime = Util.GetAddTime(Util.HourSeconds) }] };
            Guild.OnResult(RequestGuildResearchInfo, eServerResult.OK, new UserGuildResearchInfoClass { userResearchList = [research] });
        }

        void PassAnHour()
        {
            play.Step(2f);
            Assert.False(FinishedResearchNotice.Instance.IsShown());
            SkipTime(minutes: 61);
            play.Step(2f);
        }
    }

    [Fact]
    public void In_another_guild_the_tab_shows_its_research()
    {
        JoinGuild(memberCount: 5, points: 777);
        EnterHome(eGuildMenu.Research);
        Assert.Contains("777", HomeTexts);
        JoinGuild(memberCount: 5);
        Guild.guildInfo.guildNo = 8;
        MasterResearch.level = 4;
        EnterHome(eGuildMenu.Research);
        Assert.Contains("Lv.4", HomeTexts);
        Assert.Equal(9, WorldMapGuild.Instance.Object.GetComponentsInChildren<MasterResearchRow>().Count());

        // A red dot reminds the player that he can research there, too.
        Guild.RequestGuildResearchInfo();
        Answer(RequestGuildResearchInfo, new UserGuildResearchInfoClass());
        Assert.True(Guild.CanStartResearch);
        WorldMapGuild.Instance.Touch(Captions.MemberResearch);
        ScrollTo(FindRow(MemberResearch));
        play.Step(0.5f);
        Assert.Contains(FindStartButton(MemberResearch).Object.GetComponentsInChildren<Badge>(), dot => dot.Object.IsActive);
    }

    [Fact]
    public void The_players_who_take_part_in_a_research_are_listed_with_their_remaining_times()
    {
        OpenMemberResearch();
        MemberResearch.logList =
        [
            new() { userNo = 101, nickname = "Mirael", finishResearchTime = Util.GetAddTime(2 * Util.HourSeconds) },
            new() { userNo = 102, nickname = "Olgan", finishResearchTime = Util.GetAddTime(-60) },
        ];
        MemberResearch.exp = 55;
        play.Step(2f);
        ProgressBar progress = FindRow(MemberResearch).GetComponentsInChildren<ProgressBar>().Single();
        Assert.Equal((0.5f, "50%"), (progress.Value, progress.Text));
        KitButton researchersButton = FindHomeButtons("team")[0];
        Assert.Equal("2", researchersButton.Caption!.Text);
        researchersButton.Button.Click();
        string finished = Locale.Text("연구 완료(접속 필요)");
        Assert.Contains("Mirael", WindowText, StringComparison.Ordinal);
        CheckThatNoRowCoversAnother();
        Assert.Equal(1, CountFinished());

        SkipTime(hours: 2);
        play.Step(2f);
        Assert.Equal(2, CountFinished());
        CloseWindows();
        researchersButton.Button.Click();
        play.Step(0.1f);
        Assert.Equal(2, CountFinished());

        int CountFinished() => WindowText.Split('\n').Count(line => line == finished);
    }

    [Fact]
    public void The_ranking_begins_with_the_member_who_has_researched_longest()
    {
        JoinGuild(memberCount: 3);
        Guild.guildInfo.guildMemerList![2].totalResearchTime = 40;
        Guild.guildInfo.guildMemerList[0].totalResearchTime = 5;
        ShellPlay.Windows.Show(play, eWindowType.GuildResearchRanking);
        string[] lines = [.. GetWindow<GuildResearchRanking>().Object.GetComponentsInChildren<PersonRow>()
            .Select(row => string.Join(' ', row.Object.GetComponentsInChildren<Label>().Select(label => label.Text)))];
        Assert.Equal(["1  연구 시간: 40시간", "2  연구 시간: 5시간", "3  연구 시간: 0시간"], lines);
    }

    static SceneObject FindRow(MasterResearchInfo research) => WorldMapGuild.Instance.Object.Find<MasterResearchRow>(research.title).Object;

    static SceneObject FindRow(MemberResearchInfo research) => WorldMapGuild.Instance.Object.Find<MemberResearchRow>(research.title).Object;

    /// <summary>The button that starts a member's research.</summary>
    static KitButton FindStartButton(MemberResearchInfo research) => FindRow(research).GetComponentsInChildren<KitButton>().Last();

    /// <summary>Opens the members' research as a simple member of the guild.</summary>
    /// <returns>The button that starts the first research.</returns>
    static KitButton OpenMemberResearch()
    {
        JoinGuild(memberCount: 5, isMaster: false);
        EnterHome(eGuildMenu.Research);
        return FindStartButton(MemberResearch);
    }
}
