/*
 * Plays the game as a player would and checks what the profile window shows, changes or refuses.
 * Most tests create a PeoplePlay, open a profile through it, touch captions, sprites or rows, and
 * then read the window's text, the message or the data in DataManager. ShowStranger and ShowLeader
 * do the first steps and hand the running play to the test, which disposes of it with using. The
 * game moves on while a test waits, so a wait stands between a touch and the check of anything
 * that takes time. Ranks, grades and guilds to compare with are requested from the server rather
 * than written down here.
 */
namespace Vellicor.Game.Tests;

/// <summary>The profiles of players, and what the player can do there: block somebody, show respect, or start a test match.</summary>
public class ProfileTests
{
    /// <summary>
    /// The two numbers have to differ: the test with two profiles tells by them whether the second
    /// touch has replaced the opponent.
    /// </summary>
    const int Stranger = 20_001_500, OtherStranger = 20_001_501;

    /// <summary>
    /// A property and not a field, so that it reads the data that DataManager holds at that moment,
    /// also after a test has started the game again.
    /// </summary>
    static UserSaveData Player => DataManager.Instance.userData.userSaveData;

    /// <summary>The player against whom the current match is.</summary>
    static UserData Opponent => DataManager.Instance.otherUserData!;

    [Fact]
    public void A_player_stays_blocked_after_a_restart_until_he_is_unblocked()
    {
        using var people = new PeoplePlay();
        people.ShowProfile(Stranger);
        Touch(Captions.Block);

        // The restart lies between blocking and checking, so the entry has to come back from what
        // was stored.
        people.StartAgain();
        // Assert.Single fails for an empty list as well as for a player who was entered twice, and
        // returns the one entry.
        BlockedPlayer blockedPlayer = Assert.Single(BlockListManager.Instance.GetBlockedPlayers());
        people.ShowProfile(Stranger);
        // Read before the touch on the next line, because the assertions run after the player has
        // been unblocked.
        string profile = WindowText;
        Touch(Captions.Unblock);

        Assert.Equal(Stranger, blockedPlayer.userNo);
        // The bracket before the name and the line break after it make the whole name count: "Ann"
        // wouldn't be found in a line that ends with "Anna".
        Assert.Contains($"] {blockedPlayer.nickname}\n", profile);    // The list of blocked players shows his name.
        Assert.Empty(BlockListManager.Instance.GetBlockedPlayers());
    }

    [Fact]
    public void A_look_at_a_profile_doesnt_change_the_opponent_of_the_running_match()
    {
        using var people = new PeoplePlay();
        // A fresh object is enough, because Assert.Same compares references: even an equal copy in
        // its place would fail the test.
        var opponent = new UserData();
        DataManager.Instance.otherUserData = opponent;

        people.ShowProfile(Stranger);

        Assert.Same(opponent, Opponent);
    }

    /// <summary>
    /// The second text breaks off inside a string, so it isn't valid JSON and even the number 7
    /// before the break is given up. The third is valid JSON with an empty entry, which is dropped
    /// while its neighbour stays.
    /// </summary>
    [Theory]
    //          stored list                  readable
    [InlineData("",                          0)]
    [InlineData("[{\"userNo\":7,\"nick",     0)]    // The end is missing.
    [InlineData("[null,{\"userNo\":7}]",     1)]
    public void A_damaged_list_of_blocked_players_loads_without_its_damaged_entries(string storedList, int readableEntries)
    {
        using var play = Headless.NewPlayer(seed: 1);

        // Written straight into the settings under the manager's own key, before this test first
        // asks for the list, as if an earlier run had left it there.
        play.World.Settings.SetText(BlockListManager.GetKey(), storedList);

        Assert.Equal(readableEntries, BlockListManager.Instance.GetBlockedPlayers().Count);
    }

    /// <summary>The player hasn't opened the tab with the matches yet, which also loads the rank.</summary>
    [Fact]
    public void The_players_own_profile_shows_his_present_rank()
    {
        using var people = new PeoplePlay();

        people.ShowProfile(DataManager.GetUserNo());

        // The test asks for the rank itself only once the profile is open, so the opening can't
        // have relied on this request.
        Assert.Contains(Phrase.Rank(RequestOwnRank(people)), WindowText);
    }

    [Fact]
    public void After_a_new_record_the_players_own_profile_shows_his_better_rank()
    {
        using var people = new PeoplePlay();
        int previousRank = RequestOwnRank(people);

        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, 5000);
        // The record is saved and given five seconds before the profile opens, because the rank to
        // compare with comes from the server.
        DataManager.Instance.SaveNow();
        Wait(seconds: 5f);
        people.ShowProfile(DataManager.GetUserNo());

        int newRank = RequestOwnRank(people);
        // A smaller number is a better rank. If both were equal, the next assertion would prove
        // nothing, since a profile with the old rank would pass it too.
        Assert.True(newRank < previousRank);
        Assert.Contains(Phrase.Rank(newRank), WindowText);
    }

    [Fact]
    public void The_lines_of_a_profile_lie_below_each_other_and_in_their_panel()
    {
        const float heightOfLine = 24f;
        using var people = new PeoplePlay();

        people.ShowProfile(DataManager.GetUserNo());

        SceneObject panel = Window.GetComponentsInChildren<ProfileFacts>().Single().Object;
        float[] lines = [.. panel.Children.Where(child => child.Name == "fact" && child.IsActive).Select(line => line.GetCanvasBounds().Centre.Y)];
        // Assert.All accepts an empty collection, so without this check a profile with no lines
        // would pass both checks below.
        Assert.NotEmpty(lines);
        Assert.All(lines, line => Assert.InRange(line, panel.GetCanvasBounds().Y, panel.GetCanvasBounds().Bottom));
        // Zip pairs each line with the next one: centres at 10, 40 and 70 give (10, 40) and (40,
        // 70), and both distances of 30 exceed 24. The difference has a sign, so lines in the
        // wrong order fail as well.
        Assert.All(lines.Zip(lines.Skip(1)), pair => Assert.True(pair.Second - pair.First > heightOfLine));
    }

    /// <summary>The window for guilds is already open below the profile, and shows another guild.</summary>
    [Fact]
    public void The_emblem_in_a_profile_opens_the_players_guild()
    {
        using var people = new PeoplePlay();
        GuildListInfoClass[] guilds = people.Play.Request<GuildListDataClass>(eServerAPIType.RequestGuildList, "").guildList!;
        GuildListInfoClass guild = guilds[0];
        // The second guild is opened first, so its window lies below the profile when the emblem
        // of the first guild is touched.
        OpenWindow(eWindowType.GuildDetailInfo, guilds[1].no);
        people.ShowProfile(guild.guildMasterUserNo);

        Touch(Util.GetGuildIcon(guild.guildMark));
        Wait(seconds: 0.6f);

        Assert.Equal(eWindowType.GuildDetailInfo, ShownWindow);
        // The kind of window alone proves little here: if the profile had merely closed, the other
        // guild's window would have appeared. The name tells them apart.
        Assert.Contains(guild.guildName!, WindowText);
    }

    /// <summary>Computers that are set to the Spanish of Latin America give 419 as their region, for which there is no flag.</summary>
    [Theory]
    [InlineData("de", true)]
    [InlineData("419", false)]
    public void A_profile_shows_a_flag_only_for_countries(string region, bool hasFlag)
    {
        using var people = new PeoplePlay();
        Player.location = region;

        people.ShowProfile(DataManager.GetUserNo());

        // The region itself is the name of the sprite that is looked for, so "de" has to find one
        // and "419" must not.
        Assert.Equal(hasFlag, Window.ShowsSprite(region));
    }

    [Fact]
    public void A_better_grade_in_the_running_season_counts_at_once_as_the_players_best()
    {
        using var people = new PeoplePlay();
        eRankGrade previousBest = Player.badgeLevel;

        WinMatchOfSeason(people);
        people.ShowProfile(DataManager.GetUserNo());

        eRankGrade newGrade = people.Play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo).grade[(int)ePvPType.Season];
        // Makes sure that the victory has changed the grade. Otherwise the last assertion could
        // hold with a best grade that nobody updated.
        Assert.NotEqual(previousBest, newGrade);
        Assert.Equal(newGrade, Player.badgeLevel);
    }

    [Fact]
    public void An_army_on_the_map_leads_to_the_profile_of_its_player()
    {
        using var people = new PeoplePlay();
        OpenTab(eMainMenu.WorldMap);
        // Armies appear some time after the map has opened, so the test waits for the first one
        // instead of a fixed time.
        WaitUntil(() => people.Play.World.Root.GetComponentsInChildren<OtherPlayerMarker>().Any(), seconds: 5f);
        OtherPlayerMarker army = people.Play.World.Root.GetComponentsInChildren<OtherPlayerMarker>().First();

        // Calls the marker's handler directly, so it doesn't matter where on the map the army
        // stands.
        army.OnClick_Marker();
        Wait(seconds: 0.5f);

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
        Assert.Contains($"] {army.OtherPlayer.nickname}\n", WindowText);
    }

    [Fact]
    public void The_underlined_name_in_the_news_leads_to_the_profile_of_that_player()
    {
        using var people = new PeoplePlay();
        SceneObject underlinedName = WaitForNewsAboutPlayer(out string nickname);

        Touch(underlinedName);
        Wait(seconds: 0.5f);

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
        Assert.Contains($"] {nickname}\n", WindowText);
    }

    [Fact]
    public void A_touch_on_the_news_beside_the_name_opens_nothing()
    {
        using var people = new PeoplePlay();
        Rect name = WaitForNewsAboutPlayer(out _).GetCanvasBounds();

        // Keeps the height of the name's centre and goes 20 beyond its right edge: for a name that
        // ends at 180, the touch lies at 200, still level with the line of news.
        Touch(name.Centre with { X = name.Right + 20f });
        Wait(seconds: 0.5f);

        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>Within eight hours, somebody attacks the player.</summary>
    [Fact]
    public void The_log_of_attacks_leads_to_the_profiles_of_the_attackers()
    {
        using var people = new PeoplePlay();
        people.StartAgain(hoursLater: 8f);
        OpenWindow(eWindowType.BattleLog);
        Wait(seconds: 0.6f);
        Touch(Window.GetComponentsInChildren<TabControl>().Single().GetTabObject((int)eBattleLogType.Defence));
        Wait(seconds: 0.6f);
        PersonRow attacker = Window.GetComponentsInChildren<PersonRow>().First();
        // The name is the first text in the row. It is read before the touch, which puts the
        // profile in front of the log.
        string attackersName = attacker.Object.GetVisibleTexts().First();

        Touch(attacker);
        Wait(seconds: 0.5f);

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
        Assert.Contains($"] {attackersName}\n", WindowText);
    }

    [Fact]
    public void The_back_key_leaves_the_skill_and_the_page_of_a_hero_before_it_closes_the_profile()
    {
        using var people = new PeoplePlay();
        people.ShowProfile(Player.no);
        PlayerProfile profile = Window.GetRequiredComponent<PlayerProfile>();
        profile.ShowHeroPage(DataManager.Instance.userData.GetHeadHero());
        Touch(Window.GetComponentsInChildren<ProfileSkillRow>().First());
        Wait(seconds: 0.6f);

        // The place before the first press is entered too, so three presses give four entries: one
        // step back for each press, and the last one closes the profile.
        List<string> places = [DescribePlace(profile)];
        for (int press = 1; press <= 3; press++)
        {
            DeviceManager.Instance.HandleBackKey();
            Wait(seconds: 0.6f);    // The game ignores the key for some time after each use.
            places.Add(DescribePlace(profile));
        }

        Assert.Equal(["skill", "page of the hero", "profile", "no window"], places);
    }

    [Fact]
    public void Without_a_jewel_the_player_gets_no_test_match()
    {
        using PeoplePlay people = ShowStranger(jewels: 0);

        Touch(Captions.StartTestMatch);

        Assert.Equal(Locale.Text(Messages.NotEnough), ShownMessage);
        // The refused touch leaves the profile open, whereas a paid one closes it.
        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
    }

    [Fact]
    public void A_test_match_costs_a_jewel_and_is_against_the_player_of_the_profile()
    {
        using PeoplePlay people = ShowStranger(jewels: 20);

        Touch(Captions.StartTestMatch);
        WaitForTestMatch();

        Assert.Equal(19, CountOwned(eAssetType.Jewel));
        Assert.Equal(Stranger, Opponent.GetUserNo());
        Assert.Equal(eWindowType.None, ShownWindow);    // The profile has made room for the battle.
    }

    [Fact]
    public void While_a_test_match_starts_the_button_in_another_profile_neither_costs_a_jewel_nor_changes_the_opponent()
    {
        using PeoplePlay people = ShowStranger(jewels: 20);

        Touch(Captions.StartTestMatch);
        people.ShowProfile(OtherStranger);
        Touch(Captions.StartTestMatch);
        // The refused touch has left the second profile open, and WaitForTestMatch would run out
        // of time behind it.
        CloseWindows();
        WaitForTestMatch();

        // A second payment would leave 18.
        Assert.Equal(19, CountOwned(eAssetType.Jewel));
        Assert.Equal(Stranger, Opponent.GetUserNo());
    }

    [Fact]
    public void During_a_test_match_a_button_shows_the_opponents_profile_which_offers_no_second_match()
    {
        using PeoplePlay people = ShowStranger(jewels: 20);
        Touch(Captions.StartTestMatch);
        WaitForTestMatch();

        Touch(OpponentInfoUI.Instance.Object.GetComponentsInChildren<KitButton>().First());
        // The button is still there in the opponent's profile, but answers with a message instead
        // of a match.
        Touch(Captions.StartTestMatch);

        Assert.Contains(Opponent.GetNickName(), WindowText);
        Assert.Equal(Locale.Text(Messages.OnlyAfterBattle), ShownMessage);
    }

    [Fact]
    public void After_a_test_match_the_party_goes_on_with_its_stage()
    {
        using PeoplePlay people = ShowStranger(jewels: 20);

        Touch(Captions.StartTestMatch);
        WaitForTestMatch();

        // This wait is the actual check. It is long because the test match has to be fought to its
        // end first.
        WaitUntil(() => GameManager.Instance.GetCurrentGameType() == eGameType.Stage, seconds: 200f);
    }

    [Fact]
    public void Respect_for_the_leader_of_the_season_is_paid_once_a_day()
    {
        using PeoplePlay people = ShowLeader();
        // Starting from zero makes the amount equal to what was paid: a second payment would show
        // as 20.
        Own(eAssetType.HonorPoint, 0);

        Touch(Captions.ShowRespect);
        Wait(seconds: 0.6f);
        long honourAfterFirstTime = CountOwned(eAssetType.HonorPoint);
        Touch(Captions.ShowRespect);
        Wait(seconds: 0.6f);

        Assert.Equal(10, honourAfterFirstTime);
        Assert.Equal(10, CountOwned(eAssetType.HonorPoint));
    }

    [Fact]
    public void Even_if_the_game_has_forgotten_the_days_respect_the_server_pays_it_only_once()
    {
        using PeoplePlay people = ShowLeader();
        Own(eAssetType.HonorPoint, 0);
        Touch(Captions.ShowRespect);
        Wait(seconds: 0.6f);

        Player.respectTime = "";    // The game has forgotten it.
        // With the game's own note of the day gone, this touch isn't stopped in the game, and the
        // refusal has to come from the server.
        Touch(Captions.ShowRespect);
        Wait(seconds: 0.6f);

        Assert.Equal(10, CountOwned(eAssetType.HonorPoint));
        Assert.Empty(Player.respectTime);    // The refused respect doesn't count as one.
    }

    /// <summary>Opens the profile of the leader of the season, the only player to whom respect can be shown.</summary>
    static PeoplePlay ShowLeader()
    {
        var people = new PeoplePlay();
        // The server names the leader, so the tests don't depend on a fixed number for him.
        people.ShowProfile(people.Play.Request<SeasonBestUserClass>(eServerAPIType.RequestSeasonBestUser).userNo);
        return people;
    }

    /// <summary>
    /// The ranks are indexed by ePvPType, and the entry at Max is the one that the profile shows.
    /// The answer therefore has to reach that index.
    /// </summary>
    static int RequestOwnRank(PeoplePlay people) =>
        people.Play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo).ranking[(int)ePvPType.Max];

    static void WinMatchOfSeason(PeoplePlay people)
    {
        string search = new RequestSearchPvPClass { pvpType = ePvPType.Season }.ToJson();
        // The search comes first because the server gives the match its number there, and the
        // report of the victory has to name it. No battle is fought.
        int matchNo = people.Play.Request<SearchPvPResultClass>(eServerAPIType.SearchPvP, search).pvpNo;
        people.Play.Request<string>(eServerAPIType.SendPvPWin, new RequestSendPvPWinClass { pvpNo = matchNo }.ToJson());
    }

    /// <summary>Waits for the line with news above the battle, and returns the underlined name in it.</summary>
    static SceneObject WaitForNewsAboutPlayer(out string nickname)
    {
        WaitUntil(Toast.Instance.IsNewsLineShown, seconds: 90f);
        Wait(seconds: 3.5f);    // The line slides in.
        Label news = CanvasLayer.Get(eCanvasLayer.Hints).FindChild("events")!.GetComponentsInChildren<Label>().Single();
        // "[u]Ann[/u] has won" splits into "", "Ann" and " has won", so the name is at index 1. In
        // news without the marks there would be one piece, and the index would throw.
        nickname = news.Text.Split(["[u]", "[/u]"], StringSplitOptions.None)[1];
        return news.Object.FindChild("name")!;
    }

    /// <summary>How deep the player is in the windows about another player.</summary>
    static string DescribePlace(PlayerProfile profile) => ShownWindow switch
    {
        eWindowType.SkillInfo => "skill",
        eWindowType.PlayerProfile => profile.IsHeroPageShown() ? "page of the hero" : "profile",
        eWindowType.None => "no window",
        var otherWindow => $"{otherWindow}",
    };

    /// <summary>Opens the profile of a player with whom the player can have a test match for a jewel.</summary>
    static PeoplePlay ShowStranger(int jewels)
    {
        var people = new PeoplePlay();
        // The amount is set before the profile opens and replaces what the player owned, so the
        // tests can count on exact numbers.
        Own(eAssetType.Jewel, jewels);
        people.ShowProfile(Stranger);
        return people;
    }

    /// <summary>Waits until the heroes of both players fight. An open window would keep them from it.</summary>
    static void WaitForTestMatch()
    {
        WaitUntil(() => UnitManager.Instance.GetEnemyList().Count > 0 && !GameManager.Instance.IsBattleBeingPrepared, seconds: 5f);
        // The conditions above say nothing about the kind of battle, so the type is checked
        // separately.
        Assert.Equal(eGameType.TestMatch, GameManager.Instance.GetCurrentGameType());
    }
}
