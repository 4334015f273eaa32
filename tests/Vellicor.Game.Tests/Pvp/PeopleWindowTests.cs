using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game.Tests;

/// <summary>Tests what the windows about players show: profiles and the logs of battles. The tests answer for the server.</summary>
public sealed class PeopleWindowTests : IDisposable
{
    const int StrangerNo = 5;

    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;

    static IEnumerable<string> Texts => Window.GetVisibleTexts();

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
        Assert.Equal(expectedStandings, Window.GetComponentsInChildren<PvPStanding>().Select(standing => string.Join(' ', standing.Object.GetVisibleTexts().Skip(1))));

        LadderButton[] ladderButtons = [.. Window.GetComponentsInChildren<LadderButton>()];
        CheckLadder(0);
        foreach (int ladder in (ReadOnlySpan<int>)[2, 0, 1])
        {
            play.Touch(ladderButtons[ladder].Object);
            CheckLadder(ladder);
            Assert.Contains(Util.GetLadderTitle((eStageMode)ladder), ToolTip.Instance.Object.GetVisibleTexts());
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

    /// <summary>The player looks at the same profile twice. On main servers 11 to 20, it has values about upgrades in place of those about the season.</summary>
    [Theory]
    [InlineData(20, "IvyGate", eUserInfoType.Normal, "레벨업 파워", "장착된 룬이 없습니다.")]
    [InlineData(21, "", eUserInfoType.Normal, "시즌 PvP 최고 성적", "장착된 룬이 없습니다.")]
    [InlineData(21, "", eUserInfoType.Island, "시즌 PvP 최고 성적", "자원섬에서는 룬이 적용되지 않습니다.")]
    public void A_profile_shows_who_the_player_is_and_who_fights(int mainServer, string guild, eUserInfoType team, string value, string noteAboutRunes)
    {
        const int guildMark = 7;
        SetMainServer(mainServer);
        UserData stranger = CreateStranger();
        (stranger.userSaveData.guildName, stranger.userSaveData.guildMark) = (guild, guildMark);
        for (int look = 0; look < 2; look++)
        {
            ShellPlay.Windows.Show(null, eWindowType.PlayerProfile, StrangerNo, stranger.userSaveData.server, team);
            Window.GetRequiredComponent<PlayerProfile>().Show(stranger);
        }
        string server = Util.GetMainServerName(stranger.userSaveData.server);
        string name = guild.Length > 0 ? $"[{server}_{guild}] Mirael" : $"[{Locale.Text("{0} 서버", server)}] Mirael";
        string title = Locale.Text("유저 정보");
        string[] expectedTexts =
        [
            team == eUserInfoType.Island ? Phrase.WithNote(title, Locale.Text("자원섬")) : title, name, Locale.Text(value), Locale.Text(noteAboutRunes),
        ];
        Assert.Empty(expectedTexts.Except(Texts));
        Assert.Equal(guild.Length > 0, Window.GetComponentsInChildren<KitButton>()
            .Any(button => button.Object.IsActive && button.Icon?.SpriteName == Util.GetGuildIcon(guildMark)));

        int formation = team == eUserInfoType.Island ? Formation.Island : Formation.InUse;
        Assert.Equal(stranger.heroData.GetAllocatedHeroList(formation).Count,
            Window.GetComponentsInChildren<HeroIcon>().Where(hero => hero.Object.IsActive).DistinctBy(hero => hero.Object.GetCanvasBounds()).Count());

        // A touch on a value explains it.
        Panel[] values = [.. Window.GetComponentsInChildren<Panel>().Where(panel => panel.Object.Name == "fact" && panel.Object.IsActive)];
        Assert.Equal(mainServer == 20 ? 5 : 4, values.Length);
        play.Touch(values[^1].Object);
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.SimpleOK));
    }

    /// <summary>Victories and defeats, and the best grade of all seasons.</summary>
    [Fact]
    public void The_players_own_profile_is_updated_by_the_server()
    {
        const int mainServerThatShowsGrades = 21;
        SetMainServer(mainServerThatShowsGrades);
        ShellPlay.Windows.Show(null, eWindowType.PlayerProfile, Player.GetUserNo());
        string[] textsBefore = [.. Texts];
        var standing = new MyPvPInfoClass { totalBattleWin = 12, totalBattleLose = 3 };
        standing.grade[(int)Season] = eRankGrade.Challenger;
        play.Server.Answer(eServerAPIType.GetMyPvPInfo, Json.Write(standing).ToZip());
        string[] newTexts = [Player.GetTotalBattleRecord(), Util.GetRankName(eRankGrade.Challenger)];
        Assert.Empty(newTexts.Intersect(textsBefore));
        Assert.Empty(newTexts.Except(Texts));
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
        SetMainServer(mainServer);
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

        Hero hero = user.GetHeadHero();
        for (int look = 0; look < 2; look++)
            Window.GetRequiredComponent<PlayerProfile>().ShowHeroPage(hero);
        Assert.DoesNotContain(Window.GetComponentsInChildren<PvPStanding>(), standing => standing.Object.IsActive);
        ProfileSkillRow[] skills = [.. Window.GetComponentsInChildren<ProfileSkillRow>().Where(skill => skill.Object.IsActive)];
        Assert.Equal(showsSkills ? hero.GetSkillList().Count : 0, skills.Length);
        Assert.All(skills, skill => Assert.Equal(Phrase.NameAndValue(Locale.Text("레벨"), "1"), skill.Object.GetVisibleTexts().Last()));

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

    /// <param name="error">The error with which the server answers, or null if it accepts the respect.</param>
    [Theory]
    [InlineData(null, 10)]
    [InlineData("409", 0)]
    [InlineData("gone", 0)]
    public void The_player_is_told_what_has_become_of_the_respect(string? error, int honour)
    {
        const string onlyOncePerDay = "경외심 표현은 하루에 한 번만 가능합니다.";
        long previousHonour = CountOwned(eAssetType.HonorPoint);
        UserData leader = CreateStranger();
        leader.userSaveData.myPvPInfo.ranking[(int)Season] = 1;
        ShowProfile(leader);
        KitButton respectButton = Window.GetComponentsInChildren<KitButton>().Single(button => button.HasCaption(Captions.ShowRespect));
        play.Touch(respectButton.Object);
        play.Server.Answer(eServerAPIType.DoRespect, "OK", error);
        string expectedToast = error switch
        {
            null => Phrase.Gained(eAssetType.HonorPoint, honour),
            "409" => Locale.Text(onlyOncePerDay),
            _ => Toast.GetMessage(eToastMessage.OccurError),
        };
        Assert.Equal(expectedToast, Toast.Instance.Object.GetVisibleTexts().First());
        Assert.Equal((previousHonour + honour, error is not null), (CountOwned(eAssetType.HonorPoint), respectButton.IsEnabled));

        // The bar fills until the player can show respect again.
        Assert.Equal(error is null ? 0f : 1f, respectButton.Object.GetComponentsInChildren<ProgressBar>().Single().Value);
        if (error is null)
        {
            play.Touch(respectButton.Object);
            Assert.True(WaitForMessage(onlyOncePerDay));
        }
    }

    /// <summary>During a battle, the opponent's profile shows the team that fights there. All other profiles show the present team, which the server knows.</summary>
    [Theory]
    [InlineData(StrangerNo, true, false)]
    [InlineData(StrangerNo, false, true)]
    [InlineData(StrangerNo + 1, true, true)]
    public void Only_the_profile_of_the_opponent_in_a_battle_needs_no_request(int userNo, bool showsTeamOfLastBattle, bool isRequested)
    {
        const int otherPlayerNo = 9;
        UserData opponent = CreateStranger();
        DataManager.Instance.otherUserData = opponent;
        ShowProfile(opponent);
        ShellPlay.Windows.Show(null, eWindowType.PlayerProfile, otherPlayerNo);
        int requestOfOtherPlayer = play.Server.Requests.Count - 1;
        ShellPlay.Windows.Show(null, eWindowType.PlayerProfile, userNo, opponent.userSaveData.server, eUserInfoType.Normal, showsTeamOfLastBattle);
        Assert.Equal(isRequested ? 3 : 2, play.Server.CountRequests(eServerAPIType.GetUserInfo));

        // The answer to the first request comes too late.
        UserData otherPlayer = CreateStranger();
        otherPlayer.userSaveData.nickName = "Olgan";
        play.Server.Answer(otherPlayer.GetSaveData().ToJson().ToZip(), request: requestOfOtherPlayer);
        string[] possibleNames = ["Mirael", "Olgan"];
        Assert.Equal(isRequested ? [] : ["Mirael"], possibleNames.Where(name => Texts.Any(text => text.EndsWith($"] {name}", StringComparison.Ordinal))));
    }

    /// <summary>A victory adds 5 points to the rating, a defeat costs 3. Attacks of others change nothing.</summary>
    [Fact]
    public void The_log_of_matches_shows_results_ratings_and_the_success_rate()
    {
        OpenWindow(eWindowType.BattleLog);
        CheckTab(eBattleLogType.Attack, "공격 성공률", ["+5", "+5", "-3"]);
        Window.GetComponentsInChildren<TabControl>().Single().OpenTab((int)eBattleLogType.Defence);
        CheckTab(eBattleLogType.Defence, "방어 성공률", ["0", "0", "0"]);

        void CheckTab(eBattleLogType type, string rateName, string[] ratingChanges)
        {
            ServerPlay.SentRequest request = play.Server.Requests.Last(request => request.IsFor(eServerAPIType.BattleLogList));
            Assert.Equal(type, Json.Read<RequestBattleLogClass>(request.Data).logType);
            eBattleResult[] results = [eBattleResult.Win, eBattleResult.Win, eBattleResult.Lose];
            BattleLogInfoClass[] battles = [.. results.Select(result => new BattleLogInfoClass { userNo = StrangerNo, nickname = "Mirael", result = result, date = Util.Now() })];
            play.Server.Answer(eServerAPIType.BattleLogList, Json.Write(new BattleLogDataClass { battleLogList = battles }).ToZip());
            Assert.Contains(Phrase.NameAndValue(Locale.Text(rateName), Phrase.Percent(66)), Texts);

            string[] shownResults = [.. Window.GetComponentsInChildren<PersonRow>().Select(row => string.Join(' ', row.Object.GetVisibleTexts().TakeLast(2)))];
            string won = Locale.Text(Messages.Victory), lost = Locale.Text(Messages.Defeat);
            Assert.Equal([$"{won} {ratingChanges[0]}", $"{won} {ratingChanges[1]}", $"{lost} {ratingChanges[2]}"], shownResults);
        }
    }

    [Fact]
    public void Blocked_players_can_be_unblocked_in_their_list()
    {
        int[] blockedPlayers = [7, 8, 9];
        foreach (int userNo in blockedPlayers)
            BlockListManager.Instance.Block(userNo, $"Player{userNo}", portrait: 1);
        OpenWindow(eWindowType.ChatBlockList);
        Window.GetComponentsInChildren<PersonRow>().ElementAt(1).Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        Assert.DoesNotContain("Player8", Texts);
        Assert.Contains("Player9", Texts);

        BlockListManager.Instance.Init();    // reads the stored list, as the game does when it starts
        Assert.Equal([7, 9], BlockListManager.Instance.GetBlockedPlayers().Select(player => player.userNo));
    }

    void SetMainServer(int mainServer)
    {
        play.World.Settings.SetInt("MainServer", mainServer);
        DataManager.SetMainServer();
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
}
