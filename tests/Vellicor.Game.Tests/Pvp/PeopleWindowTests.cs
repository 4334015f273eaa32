using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game.Tests;

/// <summary>What the windows about players show: profiles and the logs of battles. The tests answer for the server.</summary>
public sealed class PeopleWindowTests : IDisposable
{
    const string HighestStage = "최고 클리어 스테이지";
    const string ProfileTitle = "유저 정보";
    const string Islands = "자원섬";
    const string ChangePortrait = "유저 아이콘 변경";
    const string RespectLog = "경외심 표현 로그";
    const string NameWithServerOnly = "[{0} 서버] Mirael";
    const string PowerOfUpgrades = "레벨업 파워";
    const string BestGradeOfSeasons = "시즌 PvP 최고 성적";
    const string HasNoRunes = "장착된 룬이 없습니다.";
    const string RunesDontCountOnIslands = "자원섬에서는 룬이 적용되지 않습니다.";
    const string Level = "레벨";
    const string SuccessOfAttacks = "공격 성공률";
    const string SuccessOfDefence = "방어 성공률";
    const string OnlyOncePerDay = "경외심 표현은 하루에 한 번만 가능합니다.";

    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;

    static LadderButton[] Ladders => [.. Window.GetComponentsInChildren<LadderButton>()];

    public void Dispose() => play.Dispose();

    [Theory]
    //          stage    league
    [InlineData(999,     BeginnerDaily)]
    [InlineData(4000,    IntermediateDaily)]
    [InlineData(100_000, ProDaily)]
    public void A_profile_shows_the_ranks_by_stages_in_the_season_in_normal_matches_and_in_the_league_of_the_players_stage(int highestStage, ePvPType dailyLeague)
    {
        UserData stranger = CreateStranger();
        stranger.SetHighestStageEver(eStageMode.Forest, highestStage);
        SetRank(stranger, Max, rank: 11, rating: 1100);    // the ranking by stages
        SetRank(stranger, Season, rank: 12, rating: 1200);
        SetRank(stranger, Normal, rank: 13, rating: 1300);
        SetRank(stranger, dailyLeague, rank: 14, rating: 1400);

        ShowProfile(stranger);

        string[] shownRanks = [.. Window.GetComponentsInChildren<PvPStanding>().Select(standing => string.Join(' ', standing.Object.GetVisibleTexts().Skip(1)))];
        Assert.Equal([$"1,100 {Phrase.Rank(11)}", $"1200 {Phrase.Rank(12)}", $"1300 {Phrase.Rank(13)}", $"1400 {Phrase.Rank(14)}"], shownRanks);
    }

    [Theory]
    //          ladder                 stage
    [InlineData(eStageMode.Forest,     "999")]
    [InlineData((eStageMode)1,         "320")]    // the ice kingdom
    [InlineData((eStageMode)2,         "21")]     // hell
    public void In_a_profile_a_button_for_each_ladder_shows_the_highest_stage_there(eStageMode ladder, string highestStage)
    {
        ShowProfile(CreateStrangerWithStages(999, 320, 21));

        Touch(Ladders[(int)ladder]);

        Assert.Contains(Phrase.NameAndValue(Locale.Text(HighestStage), highestStage), WindowText);
        Assert.Equal([Ladders[(int)ladder]], Ladders.Where(button => button.IsSelected()));
    }

    [Fact]
    public void A_touch_on_the_button_of_a_ladder_names_it()
    {
        ShowProfile(CreateStrangerWithStages(999, 320, 21));

        Touch(Ladders[2]);

        Assert.Contains(Util.GetLadderTitle((eStageMode)2), ToolTip.Instance.Read());
    }

    [Fact]
    public void The_next_profile_begins_with_the_ladder_that_was_chosen_last()
    {
        ShowProfile(CreateStrangerWithStages(999, 320, 21));
        Touch(Ladders[1]);
        CloseWindows();

        ShowProfile(CreateStrangerWithStages(999, 320, 21));

        Assert.True(Ladders[1].IsSelected());
        Assert.Contains(Phrase.NameAndValue(Locale.Text(HighestStage), "320"), WindowText);
    }

    [Theory]
    //          guild      shown name
    [InlineData("IvyGate", "[{0}_IvyGate] Mirael")]    // server and guild
    [InlineData("",        NameWithServerOnly)]
    public void A_profile_shows_a_players_name_with_his_server_and_the_name_and_emblem_of_his_guild(string guild, string shownName)
    {
        const int emblem = 7;
        UserData stranger = CreateStranger();
        stranger.userSaveData.guildName = guild;
        stranger.userSaveData.guildMark = emblem;

        ShowProfile(stranger);

        Assert.Contains(string.Format(shownName, Util.GetMainServerName(stranger.userSaveData.server)), WindowText);
        Assert.Equal(guild.Length > 0, Window.ShowsSprite(Util.GetGuildIcon(emblem)));
    }

    [Theory]
    //          server  values  one of them
    [InlineData(20,     5,      PowerOfUpgrades)]
    [InlineData(21,     4,      BestGradeOfSeasons)]
    public void On_main_servers_11_to_20_a_profile_has_values_about_upgrades_in_place_of_those_about_the_season(int mainServer, int valueCount, string value)
    {
        SetMainServer(mainServer);

        ShowProfile(CreateStranger());

        Assert.Equal(valueCount, FindValues().Length);
        Assert.Contains(Locale.Text(value), WindowText);
    }

    [Fact]
    public void A_touch_on_a_value_in_a_profile_explains_it()
    {
        ShowProfile(CreateStranger());

        Touch(FindValues()[^1]);

        Assert.Equal(eWindowType.SimpleOK, ShownWindow);
    }

    /// <summary>Also when the player looks at it for the second time.</summary>
    [Theory]
    //          team                   formation         note about runes
    [InlineData(eUserInfoType.Normal,  Formation.InUse,  HasNoRunes)]
    [InlineData(eUserInfoType.Island,  Formation.Island, RunesDontCountOnIslands)]
    public void A_profile_shows_the_heroes_who_fight_where_the_player_met_him(eUserInfoType team, int formation, string noteAboutRunes)
    {
        UserData stranger = CreateStranger();

        for (int look = 0; look < 2; look++)
        {
            WindowManager.Instance.Show(null, eWindowType.PlayerProfile, stranger.GetUserNo(), stranger.userSaveData.server, team);
            Window.GetRequiredComponent<PlayerProfile>().Show(stranger);
        }

        Assert.Equal(stranger.heroData.GetAllocatedHeroList(formation).Count, CountShownHeroes());
        Assert.Contains(Locale.Text(noteAboutRunes), WindowText);
        string title = Locale.Text(ProfileTitle);
        Assert.Contains(team == eUserInfoType.Island ? Phrase.WithNote(title, Locale.Text(Islands)) : title, Window.GetVisibleTexts());
    }

    [Fact]
    public void The_players_own_profile_shows_his_victories_and_his_best_grade_as_soon_as_the_server_has_sent_them()
    {
        SetMainServer(21);    // shows grades
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, Player.GetUserNo());
        string textBefore = WindowText;

        var record = new MyPvPInfoClass { totalBattleWin = 12, totalBattleLose = 3 };
        record.grade[(int)Season] = eRankGrade.Challenger;
        play.Server.Answer(eServerAPIType.GetMyPvPInfo, record);

        string victories = Player.GetTotalBattleRecord(), grade = Util.GetRankName(eRankGrade.Challenger);
        Assert.DoesNotContain(victories, textBefore);
        Assert.DoesNotContain(grade, textBefore);
        Assert.Contains(victories, WindowText);
        Assert.Contains(grade, WindowText);
    }

    [Theory]
    //          whose                   buttons
    [InlineData("own",                  new[] { ChangePortrait, Captions.SetNickname, RespectLog })]
    [InlineData("leader of the season", new[] { Captions.Block, Captions.StartTestMatch, Captions.ShowRespect })]
    [InlineData("other player",         new[] { Captions.Block, Captions.StartTestMatch })]
    public void The_buttons_of_a_profile_depend_on_whose_it_is(string whose, string[] buttons)
    {
        UserData shownPlayer = whose == "own" ? Player : CreateStranger();
        SetRank(shownPlayer, Season, rank: whose == "leader of the season" ? 1 : 2);

        ShowProfile(shownPlayer);

        string[] possibleButtons = [ChangePortrait, Captions.SetNickname, RespectLog, Captions.Block, Captions.StartTestMatch, Captions.ShowRespect];
        Assert.Equal(buttons.ToHashSet(), possibleButtons.Where(IsButtonShown).ToHashSet());
    }

    [Fact]
    public void After_a_player_was_blocked_his_profile_offers_to_unblock_him()
    {
        ShowProfile(CreateStranger());

        Touch(Captions.Block);

        Assert.True(IsButtonShown(Captions.Unblock));
        Assert.False(IsButtonShown(Captions.Block));
    }

    [Theory]
    //          server  whose    showsSkills
    [InlineData(20,     "own",   true)]
    [InlineData(20,     "other", true)]
    [InlineData(1,      "own",   true)]
    [InlineData(1,      "other", false)]
    public void The_page_of_a_hero_lists_his_skills_but_on_the_first_main_server_those_of_others_are_secret(int mainServer, string whose, bool showsSkills)
    {
        SetMainServer(mainServer);
        UserData shownPlayer = whose == "own" ? Player : CreateStranger();
        ShowProfile(shownPlayer);
        Hero hero = shownPlayer.GetHeadHero();

        for (int look = 0; look < 2; look++)
            Window.GetRequiredComponent<PlayerProfile>().ShowHeroPage(hero);

        ProfileSkillRow[] skills = [.. Window.GetComponentsInChildren<ProfileSkillRow>().Where(skill => skill.Object.IsActive)];
        Assert.Equal(showsSkills ? hero.GetSkillList().Count : 0, skills.Length);
        Assert.All(skills, skill => Assert.Equal(Phrase.NameAndValue(Locale.Text(Level), "1"), skill.Object.GetVisibleTexts().Last()));
        Assert.DoesNotContain(Window.GetComponentsInChildren<PvPStanding>(), rank => rank.Object.IsActive);    // The ranks make room for them.
    }

    [Theory]
    //          stage  price in jewels
    [InlineData(99,    1)]
    [InlineData(100,   5)]
    [InlineData(500,   10)]
    public void The_further_the_player_has_come_the_more_a_test_match_costs(int highestStage, long price)
    {
        Player.SetHighestStageEver(eStageMode.Forest, highestStage);

        ShowProfile(CreateStranger());

        Assert.Equal(price, Window.GetComponentsInChildren<PriceButton>().Single().Price);
    }

    [Fact]
    public void A_day_after_the_last_time_the_player_can_show_respect_again_while_he_looks_at_the_leaders_profile()
    {
        const int secondsPerDay = 86_400;
        Player.userSaveData.respectTime = Util.GetAddTime(3 - secondsPerDay);    // In three seconds, it is a day ago.
        ShowProfile(CreateLeader());
        bool isEnabledTooEarly = Window.FindButton(Captions.ShowRespect).IsEnabled;

        Wait(seconds: 7f);

        Assert.False(isEnabledTooEarly);
        Assert.True(Window.FindButton(Captions.ShowRespect).IsEnabled);
    }

    [Fact]
    public void Respect_for_the_leader_brings_honour_and_then_the_player_has_to_wait()
    {
        Own(eAssetType.HonorPoint, 0);
        ShowProfile(CreateLeader());

        Touch(Captions.ShowRespect);
        play.Server.Answer(eServerAPIType.DoRespect, "OK");
        string message = ShownMessage;

        Assert.Equal(Phrase.Gained(eAssetType.HonorPoint, 10), message);
        Assert.Equal(10, CountOwned(eAssetType.HonorPoint));
        Assert.False(Window.FindButton(Captions.ShowRespect).IsEnabled);
        Assert.Equal(0f, FindBarOfRespect().Value);    // It fills until he can show respect again.
        Touch(Captions.ShowRespect);
        Assert.True(WaitForMessage(OnlyOncePerDay));
    }

    [Theory]
    //          error   message
    [InlineData("409",  OnlyOncePerDay)]    // The server refuses.
    [InlineData("gone", Messages.Error)]    // Its answer is lost.
    public void If_respect_wasnt_accepted_a_message_says_why_and_the_player_can_try_again(string error, string message)
    {
        Own(eAssetType.HonorPoint, 0);
        ShowProfile(CreateLeader());

        Touch(Captions.ShowRespect);
        play.Server.Answer(eServerAPIType.DoRespect, "OK", error);

        Assert.Equal(Locale.Text(message), ShownMessage);
        Assert.Equal(0, CountOwned(eAssetType.HonorPoint));
        Assert.True(Window.FindButton(Captions.ShowRespect).IsEnabled);
        Assert.Equal(1f, FindBarOfRespect().Value);
    }

    /// <summary>During a battle, the opponent's profile shows the team that fights there. All others show the present team, which only the server knows.</summary>
    [Theory]
    //          whose               team           isRequested
    [InlineData("opponent",         "of the battle", false)]
    [InlineData("opponent",         "present",       true)]
    [InlineData("somebody else",    "of the battle", true)]
    public void Only_the_profile_of_the_opponent_in_a_battle_needs_no_request(string whose, string team, bool isRequested)
    {
        UserData opponent = CreateStranger();
        DataManager.Instance.otherUserData = opponent;
        int shownPlayer = whose == "opponent" ? opponent.GetUserNo() : opponent.GetUserNo() + 1;

        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, shownPlayer, opponent.userSaveData.server, eUserInfoType.Normal, team == "of the battle");

        Assert.Equal(isRequested ? 1 : 0, play.Server.CountRequests(eServerAPIType.GetUserInfo));
        Assert.Equal(!isRequested, WindowText.Contains("Mirael"));
    }

    [Fact]
    public void If_the_player_opens_another_profile_before_the_first_has_come_the_first_isnt_shown_any_more()
    {
        UserData opponent = CreateStranger();
        DataManager.Instance.otherUserData = opponent;
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, 9);
        UserData lateProfile = CreateStranger();
        lateProfile.userSaveData.nickName = "Olgan";

        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, opponent.GetUserNo(), opponent.userSaveData.server, eUserInfoType.Normal, true);
        play.Server.Answer(eServerAPIType.GetUserInfo, lateProfile.GetSaveData().ToJson().ToZip());

        Assert.Contains("] Mirael", WindowText);
        Assert.DoesNotContain("Olgan", WindowText);
    }

    /// <summary>A victory adds 5 points to the rating, a defeat costs 3. Attacks of others change nothing.</summary>
    [Theory]
    //          log                     success rate      change after a victory and a defeat
    [InlineData(eBattleLogType.Attack,  SuccessOfAttacks, "+5", "-3")]
    [InlineData(eBattleLogType.Defence, SuccessOfDefence, "0",  "0")]
    public void The_log_of_matches_shows_results_ratings_and_the_success_rate(eBattleLogType log, string rateName, string afterVictory, string afterDefeat)
    {
        OpenWindow(eWindowType.BattleLog);
        Window.GetComponentsInChildren<TabControl>().Single().OpenTab((int)log);

        SendLog(eBattleResult.Win, eBattleResult.Win, eBattleResult.Lose);

        string won = $"{Locale.Text(Messages.Victory)} {afterVictory}", lost = $"{Locale.Text(Messages.Defeat)} {afterDefeat}";
        Assert.Equal([won, won, lost], Window.GetComponentsInChildren<PersonRow>().Select(row => string.Join(' ', row.Object.GetVisibleTexts().TakeLast(2))));
        Assert.Contains(Phrase.NameAndValue(Locale.Text(rateName), Phrase.Percent(66)), WindowText);    // two of three
        ServerPlay.SentRequest request = play.Server.Requests.Last(request => request.IsFor(eServerAPIType.BattleLogList));
        Assert.Equal(log, Json.Read<RequestBattleLogClass>(request.Data).logType);
    }

    [Fact]
    public void Blocked_players_can_be_unblocked_in_their_list_and_stay_so_after_a_restart()
    {
        BlockListManager.Instance.Block(userNo: 7, "Mirael", portrait: 1);
        BlockListManager.Instance.Block(userNo: 8, "Olgan", portrait: 1);
        OpenWindow(eWindowType.ChatBlockList);
        Wait(seconds: 0.6f);

        Touch(Window.Find<PersonRow>("Olgan").Object.GetComponentsInChildren<KitButton>().Last());
        string remainingPlayers = WindowText;
        BlockListManager.Instance.Init();    // reads the stored list, as the game does when it starts

        Assert.Contains("Mirael", remainingPlayers);
        Assert.DoesNotContain("Olgan", remainingPlayers);
        Assert.Equal(["Mirael"], BlockListManager.Instance.GetBlockedPlayers().Select(player => player.nickname));
    }

    void SetMainServer(int mainServer)
    {
        play.World.Settings.SetInt("MainServer", mainServer);
        DataManager.SetMainServer();
    }

    static UserData CreateStranger()
    {
        var stranger = new UserData();
        stranger.userSaveData.no = 5;
        stranger.userSaveData.server = 3;
        stranger.userSaveData.nickName = "Mirael";
        return stranger;
    }

    static UserData CreateLeader()
    {
        UserData leader = CreateStranger();
        SetRank(leader, Season, rank: 1);
        return leader;
    }

    static UserData CreateStrangerWithStages(int forest, int iceKingdom, int hell)
    {
        UserData stranger = CreateStranger();
        stranger.SetHighestStageEver((eStageMode)0, forest);
        stranger.SetHighestStageEver((eStageMode)1, iceKingdom);
        stranger.SetHighestStageEver((eStageMode)2, hell);
        return stranger;
    }

    static void SetRank(UserData player, ePvPType ranking, int rank, int rating = 0)
    {
        player.userSaveData.myPvPInfo.ranking[(int)ranking] = rank;
        player.userSaveData.myPvPInfo.rating[(int)ranking] = rating;
    }

    /// <summary>Opens a profile as if the server had just sent it.</summary>
    static void ShowProfile(UserData player)
    {
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, player.GetUserNo());
        Window.GetRequiredComponent<PlayerProfile>().Show(player);
        Wait(seconds: 0.6f);
    }

    static Panel[] FindValues() => [.. Window.GetComponentsInChildren<Panel>().Where(panel => panel.Object.Name == "fact" && panel.Object.IsActive)];

    /// <summary>Heroes who lie over each other count once.</summary>
    static int CountShownHeroes() =>
        Window.GetComponentsInChildren<HeroIcon>().Where(hero => hero.Object.IsActive).DistinctBy(hero => hero.Object.GetCanvasBounds()).Count();

    static bool IsButtonShown(string caption) => Window.GetComponentsInChildren<KitButton>().Any(button => button.Object.IsActive && button.HasCaption(caption));

    static ProgressBar FindBarOfRespect() => Window.FindButton(Captions.ShowRespect).Object.GetComponentsInChildren<ProgressBar>().Single();

    void SendLog(params eBattleResult[] results)
    {
        BattleLogInfoClass[] battles = [.. results.Select(result => new BattleLogInfoClass { userNo = 5, nickname = "Mirael", result = result, date = Util.Now() })];
        play.Server.Answer(eServerAPIType.BattleLogList, new BattleLogDataClass { battleLogList = battles });
    }
}
