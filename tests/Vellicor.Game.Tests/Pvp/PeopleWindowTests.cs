/*
 * Opens profiles, battle logs and the block list for made-up players, and checks texts, buttons
 * and requests. CreateStranger and its relatives build a player in memory; ShowProfile opens the
 * window and hands him straight to PlayerProfile, so no answer is needed. Tests about requests
 * open the window through WindowManager instead, then reply with play.Server.Answer or count what
 * was asked. Settings and players live in singletons such as DataManager, so they must be arranged
 * before the window opens. Helpers such as ReadRanks and ReadResults read the top window
 * afterwards.
 */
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

    /// <summary>Where the records keep the ranking by stages, behind those of the matches.</summary>
    const ePvPType RankingByStages = Max;

    /// <summary>
    /// Searched anew at each use, so the buttons belong to the window that is open now.
    /// </summary>
    static LadderButton[] Ladders => [.. Window.GetComponentsInChildren<LadderButton>()];

    /// <summary>
    /// Uses the value of the enum as an index, so the buttons must stand in the order of
    /// eStageMode.
    /// </summary>
    static LadderButton FindLadder(eStageMode ladder) => Ladders[(int)ladder];

    /// <summary>
    /// Rows that are switched off don't count, so rows kept for later use can't be mistaken for
    /// skills.
    /// </summary>
    static IEnumerable<ProfileSkillRow> ShownSkills => Window.GetComponentsInChildren<ProfileSkillRow>().Where(skill => skill.Object.IsActive);

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_profile_shows_the_ranks_by_stages_in_the_season_and_in_normal_matches()
    {
        UserData stranger = CreateStranger();
        // The three ratings differ, so that a mix-up of the rankings shows. The one by stages is
        // written with a separator, as 1,100, the others without one, as 1200.
        SetRank(stranger, RankingByStages, rank: 11, rating: 1100);
        SetRank(stranger, Season, rank: 12, rating: 1200);
        SetRank(stranger, Normal, rank: 13, rating: 1300);

        ShowProfile(stranger);

        // Only the first three; the last one belongs to the daily league and has its own test.
        Assert.Equal([$"1,100 {Phrase.Rank(11)}", $"1200 {Phrase.Rank(12)}", $"1300 {Phrase.Rank(13)}"], ReadRanks()[..3]);
    }

    [Theory]
    //          stage    daily league
    [InlineData(999,     BeginnerDaily)]
    [InlineData(4000,    IntermediateDaily)]
    [InlineData(100_000, ProDaily)]
    public void The_last_rank_of_a_profile_is_that_in_the_daily_league_for_the_players_highest_stage(int highestStage, ePvPType dailyLeague)
    {
        UserData stranger = CreateStranger();
        stranger.SetHighestStageEver(eStageMode.Forest, highestStage);
        // Only the expected league gets a rank. If the profile chose another one for this stage,
        // 1400 and rank 14 would be missing.
        SetRank(stranger, dailyLeague, rank: 14, rating: 1400);

        ShowProfile(stranger);

        Assert.Equal($"1400 {Phrase.Rank(14)}", ReadRanks()[^1]);
    }

    /// <summary>A ladder is a row of stages: the forest, the ice kingdom or hellfire.</summary>
    [Theory]
    //          ladder                 stage
    [InlineData(eStageMode.Forest,     "999")]
    [InlineData(eStageMode.IceKingdom, "320")]
    [InlineData(eStageMode.Hellfire,   "21")]
    public void In_a_profile_a_button_for_each_ladder_shows_the_highest_stage_there(eStageMode ladder, string highestStage)
    {
        // Each ladder has another highest stage, so the number in the window tells which ladder is
        // shown.
        ShowProfile(CreateStrangerWithStages(forest: 999, iceKingdom: 320, hellfire: 21));

        Touch(FindLadder(ladder));

        Assert.Contains(Phrase.NameAndValue(Locale.Text(HighestStage), highestStage), WindowText);
        // Compares the whole list of selected buttons, so the one selected before must have been
        // released.
        Assert.Equal([FindLadder(ladder)], Ladders.Where(button => button.IsSelected()));
    }

    /// <summary>A ladder is a row of stages, such as those of hellfire.</summary>
    [Fact]
    public void A_touch_on_the_button_of_a_ladder_names_it()
    {
        ShowProfile(CreateStranger());

        Touch(FindLadder(eStageMode.Hellfire));

        Assert.Contains(Util.GetLadderTitle(eStageMode.Hellfire), ToolTip.Instance.Read());
    }

    /// <summary>A ladder is a row of stages, such as those of the ice kingdom.</summary>
    [Fact]
    public void The_next_profile_begins_with_the_ladder_that_was_chosen_last()
    {
        ShowProfile(CreateStranger());
        // The choice is made in the first profile, which is then closed. Nothing is touched in the
        // second one, so its selection can come only from there.
        Touch(FindLadder(eStageMode.IceKingdom));
        CloseWindows();

        ShowProfile(CreateStrangerWithStages(forest: 999, iceKingdom: 320, hellfire: 21));

        Assert.True(FindLadder(eStageMode.IceKingdom).IsSelected());
        // 320 is the second stranger's stage in the ice kingdom: the choice is kept, but the
        // values are those of the new profile.
        Assert.Contains(Phrase.NameAndValue(Locale.Text(HighestStage), "320"), WindowText);
    }

    [Fact]
    public void A_profile_shows_the_players_server_and_the_name_and_emblem_of_his_guild()
    {
        const int emblem = 7;
        UserData stranger = CreateStranger();
        stranger.userSaveData.guildName = "IvyGate";
        stranger.userSaveData.guildMark = emblem;

        ShowProfile(stranger);

        string server = Util.GetMainServerName(stranger.userSaveData.server);
        // Server and guild share the brackets, joined by an underscore; without a guild, only the
        // server stands there.
        Assert.Contains($"[{server}_IvyGate] Mirael", WindowText);
        Assert.True(Window.ShowsSprite(Util.GetGuildIcon(emblem)));
    }

    [Fact]
    public void The_profile_of_a_player_without_a_guild_shows_only_his_server()
    {
        const int emblemOfOldGuild = 7;
        UserData stranger = CreateStranger();
        stranger.userSaveData.guildName = "";
        // The emblem remains set although the name is empty. The profile must go by the name, or
        // it would show the emblem of a guild the player has left.
        stranger.userSaveData.guildMark = emblemOfOldGuild;

        ShowProfile(stranger);

        string server = Util.GetMainServerName(stranger.userSaveData.server);
        Assert.Contains(string.Format(NameWithServerOnly, server), WindowText);
        Assert.False(Window.ShowsSprite(Util.GetGuildIcon(emblemOfOldGuild)));
    }

    [Theory]
    //          server  lines  one of them
    [InlineData(20,     5,     PowerOfUpgrades)]
    [InlineData(21,     4,     BestGradeOfSeasons)]
    public void On_main_server_20_a_profile_tells_about_the_players_upgrades_and_on_later_ones_about_his_best_season(int mainServer, int lineCount, string line)
    {
        // Must come before the profile opens, because the lines it shows depend on the main
        // server.
        SetMainServer(mainServer);

        ShowProfile(CreateStranger());

        // Server 20 has one line more than server 21, so the count also notices a line that is
        // shown in addition to the right one.
        Assert.Equal(lineCount, FindValues().Length);
        Assert.Contains(Locale.Text(line), WindowText);
    }

    [Fact]
    public void A_touch_on_a_value_in_a_profile_explains_it()
    {
        ShowProfile(CreateStranger());

        Touch(FindValues()[^1]);

        Assert.Equal(eWindowType.SimpleOK, ShownWindow);
    }

    /// <summary>Everybody has a team for the stages and another one for the islands. The player meets him in one of these places.</summary>
    [Theory]
    //          place                  its formation
    [InlineData(eUserInfoType.Normal,  Formation.InUse)]
    [InlineData(eUserInfoType.Island,  Formation.Island)]
    public void A_profile_shows_the_heroes_who_fight_where_the_player_met_him(eUserInfoType place, int formation)
    {
        UserData stranger = CreateStranger();

        // Opened twice on purpose: heroes left over from the first time would raise the count
        // below.
        ShowProfileOfTeam(stranger, place);
        ShowProfileOfTeam(stranger, place);    // A second look shows no hero twice.

        // The expected number comes from the stranger's own formation for this place, so the test
        // doesn't depend on how many heroes a new player has.
        Assert.Equal(stranger.heroData.GetAllocatedHeroList(formation).Count, CountShownHeroes());
    }

    [Fact]
    public void The_profile_of_somebody_whom_the_player_met_on_the_islands_says_so_and_that_runes_dont_count_there()
    {
        ShowProfileOfTeam(CreateStranger(), eUserInfoType.Island);

        // Looks for a whole text among the visible ones, so title and note must stand together in
        // one label.
        Assert.Contains(Phrase.WithNote(Locale.Text(ProfileTitle), Locale.Text(Islands)), Window.GetVisibleTexts());
        Assert.Contains(Locale.Text(RunesDontCountOnIslands), WindowText);
    }

    [Fact]
    public void A_usual_profile_has_a_plain_title_and_says_if_there_are_no_runes()
    {
        ShowProfileOfTeam(CreateStranger(), eUserInfoType.Normal);

        // Must equal a whole text. A title with the note about the islands wouldn't match, though
        // it contains the same words.
        Assert.Contains(Locale.Text(ProfileTitle), Window.GetVisibleTexts());
        Assert.Contains(Locale.Text(HasNoRunes), WindowText);
    }

    [Fact]
    public void The_players_own_profile_shows_his_victories_and_his_best_grade_as_soon_as_the_server_has_sent_them()
    {
        SetMainServer(21);    // shows grades
        // ShowProfile isn't used here, because it would fill the window at once. The test needs
        // the time before the answer.
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, Player.GetUserNo());
        string textBefore = WindowText;

        var record = new MyPvPInfoClass { totalBattleWin = 12, totalBattleLose = 3 };
        // The array of grades is indexed by the league, like those of ranks and ratings.
        record.grade[(int)Season] = eRankGrade.Challenger;
        play.Server.Answer(eServerAPIType.GetMyPvPInfo, record);

        // Worked out after the answer, since the text comes from the player's record, which the
        // answer has just changed. The text from before is then searched for the same words.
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
        // Leader and other player differ only in this rank, 1 or 2, so the button for respect must
        // depend on it.
        SetRank(shownPlayer, Season, rank: whose == "leader of the season" ? 1 : 2);

        ShowProfile(shownPlayer);

        string[] possibleButtons = [ChangePortrait, Captions.SetNickname, RespectLog, Captions.Block, Captions.StartTestMatch, Captions.ShowRespect];
        // Compared as sets: the order doesn't matter, but a button too many fails the test just
        // like a missing one.
        Assert.Equal(buttons.ToHashSet(), possibleButtons.Where(IsButtonShown).ToHashSet());
    }

    [Fact]
    public void After_a_player_was_blocked_his_profile_offers_to_unblock_him()
    {
        ShowProfile(CreateStranger());

        Touch(Captions.Block);

        // Checks both captions, so that a second button beside the old one wouldn't pass.
        Assert.True(IsButtonShown(Captions.Unblock));
        Assert.False(IsButtonShown(Captions.Block));
    }

    [Theory]
    //          server  whose    showsSkills
    [InlineData(20,     "own",   true)]
    [InlineData(20,     "other", true)]
    [InlineData(1,      "own",   true)]
    [InlineData(1,      "other", false)]
    public void Only_on_the_first_main_server_the_skills_of_other_players_heroes_are_secret(int mainServer, string whose, bool showsSkills)
    {
        SetMainServer(mainServer);

        // The player's own heroes are the counter-check: on server 1 they still show their skills,
        // so an empty page for everybody would fail.
        ShowPageOfHero(whose == "own" ? Player : CreateStranger());

        Assert.Equal(showsSkills, ShownSkills.Any());
    }

    [Fact]
    public void A_heros_page_in_a_profile_lists_each_of_his_skills_once_with_its_level()
    {
        UserData stranger = CreateStranger();

        ShowPageOfHero(stranger);
        // The second call finds the profile open and only shows the page again. Rows that were
        // added instead of replaced would double the count.
        ShowPageOfHero(stranger);

        string firstLevel = Phrase.NameAndValue(Locale.Text(Level), "1");
        Assert.Equal(stranger.GetHeadHero().GetSkillList().Count, ShownSkills.Count());
        // The level is the last visible text of a row. A new player's skills are expected at level
        // 1.
        Assert.All(ShownSkills, skill => Assert.Equal(firstLevel, skill.Object.GetVisibleTexts().Last()));
    }

    [Fact]
    public void A_heros_page_takes_the_place_of_the_players_ranks()
    {
        ShowPageOfHero(CreateStranger());

        // Switched off is enough; the ranks may still exist in the window.
        Assert.DoesNotContain(Window.GetComponentsInChildren<PvPStanding>(), rank => rank.Object.IsActive);
    }

    [Theory]
    //          stage  price in jewels
    [InlineData(99,    1)]
    [InlineData(100,   5)]
    [InlineData(500,   10)]
    public void The_further_the_player_has_come_the_more_a_test_match_costs(int highestStage, long price)
    {
        // The price follows the highest stage of the player who looks, not the stranger's. It
        // rises at the limits themselves: 99 still costs 1 jewel, 100 already costs 5.
        Player.SetHighestStageEver(eStageMode.Forest, highestStage);

        ShowProfile(CreateStranger());

        Assert.Equal(price, Window.GetComponentsInChildren<PriceButton>().Single().Price);
    }

    [Fact]
    public void A_day_after_the_last_time_the_player_can_show_respect_again_while_he_looks_at_the_leaders_profile()
    {
        const int secondsPerDay = 86_400;
        // 3 - 86,400 = -86,397 seconds from now. ShowProfile waits 0.6 seconds, so the button is
        // read while more than two seconds are missing.
        Player.userSaveData.respectTime = Util.GetAddTime(3 - secondsPerDay);    // In three seconds, it is a day ago.
        ShowProfile(CreateLeader());
        bool isEnabledTooEarly = Window.FindButton(Captions.ShowRespect).IsEnabled;

        // Longer than the seconds that are missing, and the profile isn't opened again: the window
        // must enable the button by itself.
        Wait(seconds: 7f);

        Assert.False(isEnabledTooEarly);
        Assert.True(Window.FindButton(Captions.ShowRespect).IsEnabled);
    }

    [Fact]
    public void A_player_who_shows_respect_to_the_leader_gains_honour()
    {
        // Starts from 0, so that the amount owned at the end is exactly the gain.
        Own(eAssetType.HonorPoint, 0);
        ShowProfile(CreateLeader());

        Touch(Captions.ShowRespect);
        // The reply is sent only now, so the touch alone has not yet brought any honour.
        play.Server.Answer(eServerAPIType.DoRespect, "OK");

        Assert.Equal(Phrase.Gained(eAssetType.HonorPoint, 10), ShownMessage);
        Assert.Equal(10, CountOwned(eAssetType.HonorPoint));
    }

    [Fact]
    public void A_player_who_has_just_shown_respect_reads_that_he_can_do_so_only_once_a_day()
    {
        ShowProfile(CreateLeader());
        Touch(Captions.ShowRespect);
        play.Server.Answer(eServerAPIType.DoRespect, "OK");

        // The button is disabled by now, but a touch on it must still be answered with the reason.
        Touch(Captions.ShowRespect);

        Assert.True(WaitForMessage(OnlyOncePerDay));
        Assert.False(Window.FindButton(Captions.ShowRespect).IsEnabled);
        // The bar has already begun to fill, so its value is only close to 0.
        Assert.Equal(0f, FindBarOfRespect().Value, tolerance: 0.001f);    // It fills until he can show respect again.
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
        // Sends the error together with the usual "OK". The error must prevail, or honour would be
        // credited for a refused request.
        play.Server.Answer(eServerAPIType.DoRespect, "OK", error);

        Assert.Equal(Locale.Text(message), ShownMessage);
        Assert.Equal(0, CountOwned(eAssetType.HonorPoint));
        Assert.True(Window.FindButton(Captions.ShowRespect).IsEnabled);
        // A full bar means that respect can be shown, so the failed try must not have started the
        // day's wait.
        Assert.Equal(1f, FindBarOfRespect().Value);
    }

    /// <summary>The opponent's name is Mirael. The game knows the team that fights.</summary>
    [Fact]
    public void During_a_battle_the_opponents_profile_opens_without_a_request_to_the_server()
    {
        // Makes the stranger known to the game as otherUserData, from which the profile can be
        // filled without the server.
        UserData opponent = MeetInBattle(CreateStranger());

        ShowProfileDuringBattle(opponent.GetUserNo(), showsFightingTeam: true);

        // Nothing was answered in this test either, so the name below can come only from the
        // battle.
        Assert.Equal(0, play.Server.CountRequests(eServerAPIType.GetUserInfo));
        Assert.Contains("Mirael", WindowText);
    }

    [Theory]
    [InlineData("present team of the opponent")]
    [InlineData("team of somebody else")]
    public void During_a_battle_all_other_teams_must_be_requested_from_the_server(string team)
    {
        UserData opponent = MeetInBattle(CreateStranger());
        // Any number but the opponent's will do; here it is 5 + 1 = 6.
        int somebodyElse = opponent.GetUserNo() + 1;

        if (team == "team of somebody else")
            ShowProfileDuringBattle(somebodyElse, showsFightingTeam: true);
        else
            ShowProfileDuringBattle(opponent.GetUserNo(), showsFightingTeam: false);

        // Exactly one request, which stays without an answer. The opponent's name must therefore
        // not appear, even though the game knows him.
        Assert.Equal(1, play.Server.CountRequests(eServerAPIType.GetUserInfo));
        Assert.DoesNotContain("Mirael", WindowText);
    }

    /// <summary>The opponent's name is Mirael, and his profile needs no request.</summary>
    [Fact]
    public void If_the_player_opens_another_profile_before_the_first_has_come_the_first_isnt_shown_any_more()
    {
        const int olgan = 9;
        UserData opponent = MeetInBattle(CreateStranger());
        // Sends the first request and leaves it open, so that its answer can come too late.
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, olgan);
        UserData lateProfile = CreateStranger();
        lateProfile.userSaveData.nickName = "Olgan";

        ShowProfileDuringBattle(opponent.GetUserNo(), showsFightingTeam: true);
        // This profile travels as zipped JSON of the save data, unlike the records and logs, which
        // are handed to Answer as objects.
        play.Server.Answer(eServerAPIType.GetUserInfo, lateProfile.GetSaveData().ToJson().ToZip());

        // With the bracket that closes the server's name, this matches the heading of the profile.
        Assert.Contains("] Mirael", WindowText);
        Assert.DoesNotContain("Olgan", WindowText);
    }

    /// <summary>If somebody else has attacked the player, his rating stays as it is.</summary>
    [Theory]
    //          log                     after a victory  after a defeat
    [InlineData(eBattleLogType.Attack,  "+5",            "-3")]
    [InlineData(eBattleLogType.Defence, "0",             "0")]
    public void The_log_of_matches_shows_how_each_result_has_changed_the_players_rating(eBattleLogType log, string afterVictory, string afterDefeat)
    {
        // The tab must be open before the log is sent, because opening it makes the request that
        // SendLog answers.
        OpenLogOfMatches(log);

        SendLog(eBattleResult.Win, eBattleResult.Lose);

        // Each row is read as result and change, in the order in which the log was sent.
        Assert.Equal([$"{Locale.Text(Messages.Victory)} {afterVictory}", $"{Locale.Text(Messages.Defeat)} {afterDefeat}"], ReadResults());
    }

    [Theory]
    [InlineData(eBattleLogType.Attack,  SuccessOfAttacks)]
    [InlineData(eBattleLogType.Defence, SuccessOfDefence)]
    public void After_two_victories_and_a_defeat_the_log_of_matches_shows_a_success_rate_of_66_percent(eBattleLogType log, string nameOfRate)
    {
        OpenLogOfMatches(log);

        SendLog(eBattleResult.Win, eBattleResult.Win, eBattleResult.Lose);

        // 2 of 3 is 66.67 percent. The rate is cut off, not rounded to 67.
        Assert.Contains(Phrase.NameAndValue(Locale.Text(nameOfRate), Phrase.Percent(66)), WindowText);
    }

    [Theory]
    [InlineData(eBattleLogType.Attack)]
    [InlineData(eBattleLogType.Defence)]
    public void Each_tab_of_the_log_of_matches_requests_its_own_log(eBattleLogType log)
    {
        OpenLogOfMatches(log);

        // The last one counts, because the window may have requested the log of another tab when
        // it opened.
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

        // The last button of the row is the one that unblocks. The row is found by name, so the
        // order of the list doesn't matter.
        Touch(Window.Find<PersonRow>("Olgan").Object.GetComponentsInChildren<KitButton>().Last());
        // Read before the list is loaded again, so that it shows what the touch alone has changed
        // in the window.
        string remainingPlayers = WindowText;
        BlockListManager.Instance.Init();    // reads the stored list, as the game does when it starts

        Assert.Contains("Mirael", remainingPlayers);
        Assert.DoesNotContain("Olgan", remainingPlayers);
        // Shows that the touch has changed the stored list too, and not just the rows in the
        // window.
        Assert.Equal(["Mirael"], BlockListManager.Instance.GetBlockedPlayers().Select(player => player.nickname));
    }

    void SetMainServer(int mainServer)
    {
        play.World.Settings.SetInt("MainServer", mainServer);
        // Writing the setting isn't enough: DataManager takes it over only with this call.
        DataManager.SetMainServer();
    }

    static UserData CreateStranger()
    {
        // Number, server and name are fixed because tests rely on them, above all on the name
        // Mirael. The rest stays as in a new player, without runes, for instance.
        var stranger = new UserData();
        stranger.userSaveData.no = 5;
        stranger.userSaveData.server = 3;
        stranger.userSaveData.nickName = "Mirael";
        return stranger;
    }

    static UserData CreateLeader()
    {
        UserData leader = CreateStranger();
        // Rank 1 in the season is what makes a player the leader, and gives his profile the button
        // for respect.
        SetRank(leader, Season, rank: 1);
        return leader;
    }

    static UserData CreateStrangerWithStages(int forest, int iceKingdom, int hellfire)
    {
        UserData stranger = CreateStranger();
        stranger.SetHighestStageEver(eStageMode.Forest, forest);
        stranger.SetHighestStageEver(eStageMode.IceKingdom, iceKingdom);
        stranger.SetHighestStageEver(eStageMode.Hellfire, hellfire);
        return stranger;
    }

    /// <summary>Makes somebody the player's opponent in the present battle.</summary>
    static UserData MeetInBattle(UserData opponent)
    {
        // There is one place for an opponent, so a second call replaces the first one. The same
        // object is returned for the caller to use.
        DataManager.Instance.otherUserData = opponent;
        return opponent;
    }

    /// <param name="showsFightingTeam">Whether the profile is opened beside the battle, and shall show the team that fights there.</param>
    static void ShowProfileDuringBattle(int userNo, bool showsFightingTeam) =>
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, userNo, CreateStranger().userSaveData.server, eUserInfoType.Normal, showsFightingTeam);

    /// <summary>Opens the profile of somebody whom the player has met on the stages or on the islands.</summary>
    static void ShowProfileOfTeam(UserData player, eUserInfoType place)
    {
        // The place must be given when the window opens, since it decides about team and title;
        // the data follow in the next call.
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, player.GetUserNo(), player.userSaveData.server, place);
        Window.GetRequiredComponent<PlayerProfile>().Show(player);
    }

    /// <summary>Opens the page of the hero who represents a player, in the player's profile.</summary>
    static void ShowPageOfHero(UserData player)
    {
        // Keeps a profile that is already open, so that a test can show the page twice in the same
        // window. The player must then be the same.
        if (ShownWindow != eWindowType.PlayerProfile)
            ShowProfile(player);
        Window.GetRequiredComponent<PlayerProfile>().ShowHeroPage(player.GetHeadHero());
    }

    /// <summary>Rating and rank in each ranking of the open profile.</summary>
    static string[] ReadRanks() =>
        [.. Window.GetComponentsInChildren<PvPStanding>().Select(standing => string.Join(' ', standing.Object.GetVisibleTexts().Skip(1)))];

    static void OpenLogOfMatches(eBattleLogType log)
    {
        OpenWindow(eWindowType.BattleLog);
        // The value of the log type serves as the index of the tab, so the tabs must stand in the
        // order of eBattleLogType.
        Window.GetComponentsInChildren<TabControl>().Single().OpenTab((int)log);
    }

    /// <summary>The result of each match in the open log, and the change of the player's rating.</summary>
    static IEnumerable<string> ReadResults() => Window.GetComponentsInChildren<PersonRow>().Select(row => string.Join(' ', row.Object.GetVisibleTexts().TakeLast(2)));

    static void SetRank(UserData player, ePvPType ranking, int rank, int rating = 0)
    {
        // Both arrays are indexed by the ranking. Without a rating, 0 is written over the earlier
        // one.
        player.userSaveData.myPvPInfo.ranking[(int)ranking] = rank;
        player.userSaveData.myPvPInfo.rating[(int)ranking] = rating;
    }

    /// <summary>Opens a profile as if the server had just sent it.</summary>
    static void ShowProfile(UserData player)
    {
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, player.GetUserNo());
        // Takes the place of the server's answer, so the window must have been opened before.
        Window.GetRequiredComponent<PlayerProfile>().Show(player);
        // Lets the window finish opening, so that the touches that follow meet the buttons where
        // they stay.
        Wait(seconds: 0.6f);
    }

    /// <summary>
    /// The lines are recognised by the name "fact" of their objects. If that name changes, this
    /// returns an empty array and the tests that count or touch lines fail.
    /// </summary>
    static Panel[] FindValues() => [.. Window.GetComponentsInChildren<Panel>().Where(panel => panel.Object.Name == "fact" && panel.Object.IsActive)];

    /// <summary>Heroes who lie over each other count once.</summary>
    static int CountShownHeroes() =>
        Window.GetComponentsInChildren<HeroIcon>().Where(hero => hero.Object.IsActive).DistinctBy(hero => hero.Object.GetCanvasBounds()).Count();

    /// <summary>
    /// Answers false for a button that exists but is switched off.
    /// </summary>
    static bool IsButtonShown(string caption) => Window.GetComponentsInChildren<KitButton>().Any(button => button.Object.IsActive && button.HasCaption(caption));

    /// <summary>
    /// The bar belongs to the button itself, so it can be found only while that button is in the
    /// profile.
    /// </summary>
    static ProgressBar FindBarOfRespect() => Window.FindButton(Captions.ShowRespect).Object.GetComponentsInChildren<ProgressBar>().Single();

    void SendLog(params eBattleResult[] results)
    {
        // The battles stand in the order of the results given, so tests can expect the rows in the
        // same order. Opponent and time play no part.
        BattleLogInfoClass[] battles = [.. results.Select(result => new BattleLogInfoClass { userNo = 5, nickname = "Mirael", result = result, date = Util.Now() })];
        // Answers a request for the log, so OpenLogOfMatches must have been called first.
        play.Server.Answer(eServerAPIType.BattleLogList, new BattleLogDataClass { battleLogList = battles });
    }
}
