using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game.Tests;

/// <summary>Tests what the windows about players show: profiles and the logs of battles. The tests answer for the server.</summary>
public sealed class PeopleWindowTests : IDisposable
{
    const int StrangerNo = 5;

    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;

    static SceneObject Window => ShellPlay.Windows.GetTopWindow()!;

    static IEnumerable<string> Texts => GetTexts(Window);

    public void Dispose() => play.Dispose();

    /// <summary>The rank of each kind of match is 10 more than its number, and the rating 1000 more.</summary>
    /// <param name="highestStage">The highest stage, which decides in which daily league the player fights.</param>
    [Theory]
    [InlineData(999, BeginnerDaily)]
    [InlineData(4000, IntermediateDaily)]
    [InlineData(100_000, ProDaily)]
    public void A_profile_shows_four_ranks_and_the_highest_stage_of_each_ladder(int highestStage, ePvPType dailyLeague)
    {
        UserData stranger = CreateStranger();
        int[] highestStages = [highestStage, 320, 21];
        for (int ladder = 0; ladder < highestStages.Length; ladder++)
            stranger.SetHighestStageEver((eStageMode)ladder, highestStages[ladder]);
        for (int type = 0; type < stranger.userSaveData.myPvPInfo.ranking.Length; type++)
            (stranger.userSaveData.myPvPInfo.ranking[type], stranger.userSaveData.myPvPInfo.rating[type]) = (10 + type, 1000 + type);
        ShowProfile(stranger);

        ePvPType[] leagues = [Max, Season, Normal, dailyLeague];
        IEnumerable<string> expectedStandings = leagues.Select(type => $"{(type == Max ? "1,008" : 1000 + (int)type)} {Phrase.Rank(10 + (int)type)}");
        Assert.Equal(expectedStandings, Window.GetComponentsInChildren<PvPStanding>().Select(standing => string.Join(' ', GetTexts(standing.Object).Skip(1))));

        LadderButton[] ladderButtons = [.. Window.GetComponentsInChildren<LadderButton>()];
        foreach (int ladder in (ReadOnlySpan<int>)[2, 0, 1])
        {
            play.Touch(ladderButtons[ladder].Object);
            CheckLadder(ladder);
            Assert.Contains(Util.GetLadderTitle((eStageMode)ladder), GetTexts(ToolTip.Instance.Object));
        }

        // The next profile begins with the ladder that was chosen last.
        ShowProfile(stranger);
        CheckLadder(1);

        void CheckLadder(int ladder)
        {
            Assert.Equal(ladderButtons.Select((_, i) => i == ladder), ladderButtons.Select(button => button.IsSelected()));
            Assert.Contains(Phrase.NameAndValue(Locale.Text("최고 클리어 스테이지"), highestStages[ladder].ToNumberFormat()), Texts);
        }
    }

    /// <summary>Only the leader of the season can be shown respect. On the first main server, the skills of other players are secret.</summary>
    [Theory]
    //          server  isOwn  rank  buttons                                                                                         showsSkills
    [InlineData(20,     true,  1,    new[] { "유저 아이콘 변경", Captions.SetNickname, "경외심 표현 로그" },                            true)]
    [InlineData(20,     false, 1,    new[] { Captions.Block, Captions.StartTestMatch, Captions.ShowRespect },                        true)]
    [InlineData(1,      false, 2,    new[] { Captions.Block, Captions.StartTestMatch },                                              false)]
    [InlineData(1,      true,  2,    new[] { "유저 아이콘 변경", Captions.SetNickname, "경외심 표현 로그" },                            true)]
    public void The_buttons_of_a_profile_depend_on_whose_it_is(int mainServer, bool isOwn, int rankInSeason, string[] buttons, bool showsSkills)
    {
        play.World.Settings.SetInt("MainServer", mainServer);
        DataManager.SetMainServer();
        UserData user = isOwn ? Player : CreateStranger();
        user.userSaveData.myPvPInfo.ranking[(int)Season] = rankInSeason;
        ShowProfile(user);
        string[] possibleButtons = ["유저 아이콘 변경", Captions.SetNickname, "경외심 표현 로그", Captions.Block, Captions.StartTestMatch, Captions.ShowRespect];
        Assert.Equal(buttons.Order(), possibleButtons.Where(IsShown).Order());

        if (!isOwn)
        {
            play.Touch(Window.GetComponentsInChildren<KitButton>().Single(button => button.HasCaption(Captions.Block)).Object);
            Assert.True(IsShown(Captions.Unblock));
        }

        Window.GetRequiredComponent<PlayerProfile>().ShowHeroPage(user.GetHeadHero());
        Assert.DoesNotContain(Window.GetComponentsInChildren<PvPStanding>(), standing => standing.Object.IsActive);
        Assert.Equal(showsSkills, Window.GetComponentsInChildren<ProfileSkillRow>().Any(skill => skill.Object.IsActive));

        static bool IsShown(string caption) => Window.GetComponentsInChildren<KitButton>().Any(button => button.Object.IsActive && button.HasCaption(caption));
    }

    /// <summary>The player's highest stage decides what a practice match costs. Respect can be shown again a day after the last time, which is three seconds away.</summary>
    [Theory]
    [InlineData(99, 1)]
    [InlineData(100, 5)]
    [InlineData(500, 10)]
    public void A_leaders_profile_offers_a_match_and_waits_for_the_next_respect(int highestStage, long priceOfMatch)
    {
        const int secondsPerDay = 86_400;
        Player.SetHighestStageEver(eStageMode.Forest, highestStage);
        Player.userSaveData.respectTime = Util.GetAddTime(3 - secondsPerDay);
        UserData leader = CreateStranger();
        leader.userSaveData.myPvPInfo.ranking[(int)Season] = 1;
        ShowProfile(leader);
        Assert.Equal(priceOfMatch, Window.GetComponentsInChildren<PriceButton>().Single().Price);
        KitButton respectButton = Window.GetComponentsInChildren<KitButton>().Single(button => button.HasCaption(Captions.ShowRespect));
        Assert.False(respectButton.IsEnabled);
        play.Step(7f);
        Assert.True(respectButton.IsEnabled);
    }

    /// <summary>A victory adds 5 points to the rating, a defeat costs 3. Attacks of others change nothing.</summary>
    [Fact]
    public void The_log_of_matches_shows_results_ratings_and_the_success_rate()
    {
        ShellPlay.Windows.Show(null, eWindowType.BattleLog);
        CheckTab(eBattleLogType.Attack, "공격 성공률", ["+5", "+5", "-3"]);
        Window.GetComponentsInChildren<TabControl>().Single().OpenTab((int)eBattleLogType.Defence);
        CheckTab(eBattleLogType.Defence, "방어 성공률", ["0", "0", "0"]);

        void CheckTab(eBattleLogType type, string rateName, string[] ratingChanges)
        {
            ServerPlay.SentRequest request = play.Server.Requests.Last(request => request.IsFor(eServerAPIType.BattleLogList));
            Assert.Equal(type, Json.Read<RequestBattleLogClass>(request.Form.First(field => field.Key == "Data").Value.ToUnZip()).logType);
            eBattleResult[] results = [eBattleResult.Win, eBattleResult.Win, eBattleResult.Lose];
            BattleLogInfoClass[] battles = [.. results.Select(result => new BattleLogInfoClass { userNo = StrangerNo, nickname = "Mirael", result = result, date = Util.Now() })];
            play.Server.Answer(eServerAPIType.BattleLogList, Json.Write(new BattleLogDataClass { battleLogList = battles }).ToZip());
            Assert.Contains(Phrase.NameAndValue(Locale.Text(rateName), Phrase.Percent(66)), Texts);

            string[] shownResults = [.. Window.GetComponentsInChildren<PersonRow>().Select(row => string.Join(' ', GetTexts(row.Object).TakeLast(2)))];
            string won = Locale.Text("승리"), lost = Locale.Text("패배");
            Assert.Equal([$"{won} {ratingChanges[0]}", $"{won} {ratingChanges[1]}", $"{lost} {ratingChanges[2]}"], shownResults);
        }
    }

    [Fact]
    public void Blocked_players_can_be_unblocked_in_their_list()
    {
        int[] blockedPlayers = [7, 8, 9];
        foreach (int userNo in blockedPlayers)
            BlockListManager.Instance.Block(userNo, $"Player{userNo}", portrait: 1);
        ShellPlay.Windows.Show(null, eWindowType.ChatBlockList);
        Window.GetComponentsInChildren<PersonRow>().ElementAt(1).Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        Assert.DoesNotContain("Player8", Texts);
        Assert.Contains("Player9", Texts);

        BlockListManager.Instance.Init();    // reads the stored list, as the game does when it starts
        Assert.Equal([7, 9], BlockListManager.Instance.GetBlockedPlayers().Select(player => player.userNo));
    }

    static UserData CreateStranger()
    {
        var stranger = new UserData();
        stranger.userSaveData.no = StrangerNo;
        stranger.userSaveData.server = 3;
        stranger.userSaveData.nickName = "Mirael";
        return stranger;
    }

    static void ShowProfile(UserData user)
    {
        ShellPlay.Windows.Show(null, eWindowType.PlayerProfile, user.GetUserNo());
        Window.GetRequiredComponent<PlayerProfile>().Show(user);
    }

    /// <summary>The visible texts of an object, in the order in which they were built.</summary>
    static IEnumerable<string> GetTexts(SceneObject parent) => parent.GetComponentsInChildren<Label>().Where(label => label.Object.IsActive).Select(label => label.Text);
}
