/*
 * Plays the dungeons of the world map in a headless game and checks tickets, rewards, companions,
 * warnings and what the window shows. Most tests start a game through a helper that fills play,
 * open a dungeon with OpenDungeon, touch the window or call its handlers, and then let game time
 * pass until a fight, a result or a message appears. Tests of rewards skip the window:
 * StartBattleWithoutServer begins a battle directly, and the test ends it itself with queued
 * random numbers. The game's state is reached through singletons, so a game has to be started
 * before Player, Dungeons or Window is read.
 */
using System.Numerics;
using static Vellicor.Game.Tests.DungeonScenes;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>The dungeons on the map, in which three other players fight beside the player.</summary>
public sealed class MapDungeonTests : IDisposable
{
    /// <summary>
    /// The {0} here and in OnlyThreeCompanions is filled with 3 by Locale.Text when the shown
    /// message is compared.
    /// </summary>
    const string ChooseThreeCompanions = "전투를 함께할 플레이어 {0}명을 선택해 주세요.";
    const string TooWeak = "이 던전을 클리어하기에는 아직 팀이 약할 수 있습니다.";
    const string OnlyThreeCompanions = "{0}명만 선택 가능합니다.";
    const string TitleOfEleventhDungeon = "월드맵 던전 Lv.11";
    /// <summary>
    /// Filled with string.Format, then compared with the whole text of a label, so a different
    /// space or sign in a row makes it count as missing.
    /// </summary>
    const string ChanceAndAmount = "드롭 확률: {0}, 드롭량: {1}개";
    const string Reset = "던전 리셋";

    /// <summary>
    /// Null until a test starts a game. xUnit creates a new instance of the class for each case, so
    /// no game is handed on to the next one through this field.
    /// </summary>
    Headless? play;

    static GameManager Game => GameManager.Instance;
    static UserData Player => DataManager.Instance.userData;
    static List<WorldMapDungeonInfo> Dungeons => Player.worldMapDungeonData.dungeonList;
    static WorldMapDungeonInfo FirstDungeon => Dungeons[0];
    /// <summary>
    /// Evaluated anew at each use, so it follows the rows that the open window has at that moment.
    /// Whoever needs an earlier state has to count or copy it first.
    /// </summary>
    static IEnumerable<CompanionRow> Companions => Window.GetComponentsInChildren<CompanionRow>();

    public void Dispose() => play?.Dispose();

    /// <summary>The player is just strong enough for his stage, and three others who have come as far accompany him.</summary>
    [Theory]
    //          stage   strength  wins up to dungeon  loses from dungeon
    [InlineData(230,    40,       0,                  1)]
    [InlineData(1700,   1900,     3,                  6)]
    [InlineData(7000,   14_000,   6,                  10)]
    [InlineData(25_000, 150_000,  13,                 14)]    // There are thirteen.
    public void The_further_a_player_has_come_the_more_dungeons_of_the_map_he_can_win(int stage, int strength, int lastWon, int firstLost)
    {
        StartAmongOthersWhoHaveComeAsFar(stage, strength);
        // The levels are copied into an array, so the two checks below don't read the list of
        // dungeons again while battles change the game.
        int[] levels = [.. Dungeons.Select(dungeon => dungeon.level)];

        // Levels between the two limits are left open: at stage 1700, dungeons 1 to 3 must be won
        // and those from 6 on lost, but 4 and 5 aren't played. The battles follow each other in
        // the same game. With lastWon 0 this selection is empty, and Assert.All passes.
        Assert.All(levels.Where(level => level <= lastWon), level => Assert.True(WinsDungeon(level)));
        Assert.All(levels.Where(level => level >= firstLost), level => Assert.False(WinsDungeon(level)));
    }

    /// <summary>The player is just strong enough for his stage.</summary>
    [Theory]
    //          stage   strength  dungeon  warns
    [InlineData(60,     5,        1,       true)]
    [InlineData(600,    300,      1,       false)]
    [InlineData(1700,   1900,     3,       false)]
    [InlineData(1700,   1900,     5,       true)]
    [InlineData(7000,   14_000,   6,       false)]
    [InlineData(7000,   14_000,   10,      true)]
    public void The_window_of_a_dungeon_warns_a_player_who_would_lose_his_ticket(int stage, int strength, int level, bool warns)
    {
        StartAmongOthersWhoHaveComeAsFar(stage, strength);
        WorldMapDungeonInfo dungeon = Dungeons.Single(dungeon => dungeon.level == level);

        // The warning is read and the window closed before the battle, because WinsDungeon opens
        // the window again for itself. The battle then proves the warning right or wrong.
        OpenDungeon(dungeon);
        bool isWarned = WindowText.Contains(TooWeak);
        CloseWindows();

        Assert.Equal(warns, isWarned);
        Assert.Equal(warns, !WinsDungeon(level));
    }

    /// <summary>
    /// Both results start from two tickets and must leave one, so a defeat costs as much as a
    /// victory. Only the defeated player may enter the same dungeon again.
    /// </summary>
    [Theory]
    //          result     rewardMails
    [InlineData("victory", 1)]
    [InlineData("defeat",  0)]
    public void A_battle_in_a_dungeon_of_the_map_costs_a_ticket_and_only_a_victory_is_rewarded_and_closes_it(string result, int rewardMails)
    {
        StartGame();
        OpenDungeon(FirstDungeon, tickets: 2);
        Touch(Captions.StartBattle);
        WaitForFight(eGameType.WorldMapDungeon);

        if (result == "victory")
            DefeatAllEnemies();
        else
            GiveUp();
        WaitForResult(seconds: 3f);

        Assert.Equal(1, CountOwned(DungeonTicket));
        Assert.Equal(rewardMails, RewardMails);
        Assert.Equal(result == "defeat", FirstDungeon.CanEnter());
        // No unit may be left on the field once the result is shown, neither after a victory nor
        // after giving up.
        Assert.Empty(UnitManager.Instance.GetUnitList());
    }

    /// <summary>
    /// Each of the dungeon's own items has a chance of 5.6 %. Respect from other players adds 3 percentage points at most. The random number decides which of the
    /// three comes, if any.
    /// </summary>
    [Theory]
    //          respect random number  item
    [InlineData(0,      0.055f,        eItemID.Excalibur)]            // below 5.6 %: the first item
    [InlineData(0,      0.167f,        eItemID.DungeonChainGlove)]    // below 3 × 5.6 %, which is 16.8 %: the last item
    [InlineData(0,      0.169f,        eItemID.None)]                 // above all three
    [InlineData(3000,   0.197f,        eItemID.DungeonChainGlove)]    // below 3 × (5.6 % + 1 %), which is 19.8 %
    [InlineData(90_000, 0.257f,        eItemID.DungeonChainGlove)]    // below 3 × (5.6 % + 3 %), which is 25.8 %
    [InlineData(90_000, 0.259f,        eItemID.None)]
    public void With_luck_a_victory_gives_one_of_the_three_items_of_a_dungeon(int respect, float randomNumber, eItemID item)
    {
        StartBattleWithoutServer(level: 11);
        Player.userSaveData.respectCount = respect;

        // Has to be queued after the battle has begun and right before it ends, so that the draw
        // for the item takes it. The three items share the range in equal parts: without respect,
        // the third one's part goes from 0.112 to 0.168, which is why 0.167 still gives the glove.
        play!.World.Random.QueueValues(randomNumber);
        Game.FinishBattle(eBattleResult.Win);

        // Jewels and souls come with each victory and are taken out. Except also drops duplicates,
        // so this compares which items came, not how often.
        eItemID[] equipment = [.. MailedRewards.Select(reward => reward.itemID).Except([eItemID.BlessingJewel, eItemID.DustOfSoul])];
        Assert.Equal(item == eItemID.None ? [] : [item], equipment);
    }

    /// <summary>
    /// Three random numbers are used in this order: the item, then the two amounts. 0.9 lies far
    /// above the 0.168 up to which an item comes, and 0.999 picks the upper end of both ranges, 1~2
    /// and 55~110.
    /// </summary>
    [Fact]
    public void Each_victory_in_the_eleventh_dungeon_gives_up_to_two_jewels_and_110_souls()
    {
        StartBattleWithoutServer(level: 11);
        const float noItem = 0.9f, highestAmount = 0.999f;

        play!.World.Random.QueueValues(noItem, highestAmount, highestAmount);
        Game.FinishBattle(eBattleResult.Win);

        Assert.Equal([(eItemID.BlessingJewel, 2), (eItemID.DustOfSoul, 110)], MailedRewards.Select(reward => (reward.itemID, reward.amount)));
    }

    [Fact]
    public void Other_players_read_about_a_victory_in_a_dungeon_of_the_map()
    {
        StartBattleWithoutServer(level: 1);
        // Wraps the missing server to count the requests that send news of an event. It must be in
        // place before the battle ends, as the victory triggers the request.
        var server = new FailingWeb(new NoServer(), _ => false, eServerAPIType.SendEventInfo);
        play!.World.SetService<IWeb>(server);

        Game.FinishBattle(eBattleResult.Win);
        Wait(seconds: 0.1f);

        Assert.Equal(1, server.RequestCount);
    }

    /// <summary>Some windows open by themselves, even while the server is answering a start.</summary>
    [Theory]
    [InlineData(eWindowType.SyncToServer)]
    [InlineData(eWindowType.AttendanceReward)]
    public void A_window_that_opens_during_a_start_does_not_prevent_the_battle(eWindowType openingWindow)
    {
        StartGame();
        // Calls the handler directly instead of touching the button, so no waiting lies between
        // the start and the window that opens in the next step.
        OpenDungeon(FirstDungeon, tickets: 2).OnClick_BattleStart();

        OpenWindow(openingWindow);
        WaitForFight(eGameType.WorldMapDungeon);

        // The window that came in between must be gone as well, and the ticket is paid once in
        // spite of it.
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(1, CountOwned(DungeonTicket));
    }

    [Fact]
    public void In_a_dungeon_of_the_map_the_player_sees_more_of_the_field_because_four_parties_fight()
    {
        StartGame();
        // Measured before the start, while the camera still shows the usual field; after the fight
        // has begun there would be nothing to compare with.
        float usualWidth = UIManager.Instance.GetMainCamera().OrthographicSize;
        OpenDungeon(FirstDungeon);

        Touch(Captions.StartBattle);
        WaitForFight(eGameType.WorldMapDungeon);

        Assert.True(UIManager.Instance.GetMainCamera().OrthographicSize > usualWidth);
        Assert.Equal(Locale.Text("WORLDMAP DUNGEON"), UIManager.Instance.StageLabel.Text);
    }

    [Theory]
    //          part       x    y from the dungeon's place on the map
    [InlineData("monster", 0,   -30)]
    [InlineData("cave",    -45, -40)]
    [InlineData("icon",    0,   -118)]
    public void A_touch_on_any_part_of_a_dungeon_on_the_map_opens_its_window(string part, int x, int y)
    {
        StartGame();
        OpenTab(eMainMenu.WorldMap);
        // The second dungeon is scrolled into view first, and its place on the canvas is worked
        // out only afterwards, so that the touch lands where it is now shown.
        WorldMap.Instance.ScrollForestTo(Dungeons[1].pos);
        Wait(seconds: 0.1f);

        Touch(WorldMap.Instance.ToCanvas(Dungeons[1].pos) + new Vector2(x, y));

        Assert.True(ShownWindow == eWindowType.WorldMapDungeon, $"A touch on the {part} opens {ShownWindow}.");
    }

    [Theory]
    //          isPaused  opened window
    [InlineData(true,     eWindowType.None)]
    [InlineData(false,    eWindowType.WorldMapDungeon)]
    public void The_dungeons_of_the_map_cannot_be_opened_during_a_pause(bool isPaused, eWindowType openedWindow)
    {
        StartGame();
        OpenTab(eMainMenu.WorldMap);
        // Clicked directly further down, without a position on the screen, so the result depends
        // on the pause alone and not on where the map is scrolled. The case without a pause proves
        // that this button does open the window.
        Button monster = WorldMap.Instance.TabContent.GetComponentsInChildren<DungeonOnMap>().First().Object.GetComponentsInChildren<Button>().First();

        UIManager.Instance.SetPause(isPaused);
        monster.Click();

        Assert.Equal(openedWindow, ShownWindow);
    }

    [Fact]
    public void While_a_dungeon_of_the_map_is_closed_its_window_shows_how_long_and_offers_to_open_it_at_once()
    {
        StartGame();
        Dungeons[4].lastClearedTime = Util.GetAddTime(-6 * 3600);    // six hours ago, so three quarters of a day are left

        OpenDungeon(Dungeons[4]);

        // A closed dungeon opens after 24 hours: 18 of them are left, and 18 / 24 = 0.75. The
        // tolerance of 0.01 is about a quarter of an hour of game time.
        Assert.Equal(0.75f, FindRemainingTime().Value, tolerance: 0.01f);
        Assert.True(FindRemainingTime().Object.IsActive);
        // Single throws unless exactly one price button is active, so this also checks that the
        // button for starting a battle is hidden.
        PriceButton onlyOffer = Window.GetComponentsInChildren<PriceButton>().Single(button => button.Object.IsActive);
        Assert.Equal(Locale.Text(Reset), onlyOffer.KitButton.Caption!.Text);
        Assert.Equal(2, onlyOffer.Price);
    }

    [Fact]
    public void Two_reset_tickets_open_a_closed_dungeon_of_the_map_at_once()
    {
        StartGame();
        Own(ResetTicket, 50);
        Dungeons[4].CountVictory();    // closes it for a day
        OpenDungeon(Dungeons[4]);

        Touch(Reset);
        // The window refreshes its buttons only once a second, so two seconds are enough for the
        // progress bar to go and the start button to come back.
        Wait(seconds: 2f);

        Assert.True(Dungeons[4].CanEnter());
        Assert.Equal(50 - 2, CountOwned(ResetTicket));
        Assert.False(FindRemainingTime().Object.IsActive);
        Assert.True(Window.FindButton(Captions.StartBattle).Object.IsActive);
    }

    /// <summary>The button is updated once a second only.</summary>
    [Fact]
    public void A_dungeon_of_the_map_that_has_just_opened_by_itself_takes_no_reset_tickets()
    {
        StartGame();
        Own(ResetTicket, 50);
        Dungeons[4].CountVictory();
        WorldMapDungeon window = OpenDungeon(Dungeons[4]);

        Dungeons[4].lastClearedTime = "";    // It opens.
        // No time may pass between the change above and this call. After a wait, the window would
        // have been refreshed, and the case of an outdated button wouldn't be tested.
        window.OnClick_DungeonReset();

        Assert.Equal(50, CountOwned(ResetTicket));
    }

    [Fact]
    public void Without_a_ticket_the_price_of_a_dungeon_of_the_map_is_marked_as_too_high()
    {
        StartGame();
        OpenDungeon(FirstDungeon, tickets: 1);
        PriceButton startButton = Window.GetComponentsInChildren<PriceButton>().Single(button => button.Object.IsActive);
        // Read before the ticket is taken away, because the button is the same object in both
        // states. One ticket is just enough to pay.
        bool wasPayable = startButton.IsPayable;

        Own(DungeonTicket, 0);

        Assert.True(wasPayable);
        Assert.False(startButton.IsPayable);
    }

    /// <summary>Before the start, the game checks the connection, and then it requests the heroes of the companions.</summary>
    [Theory]
    //          failing request                                   message
    [InlineData(eServerAPIType.JustCheckConnect,                  Messages.CheckConnection)]
    [InlineData(eServerAPIType.RequestWorldMapBattleFriendList,   Messages.Error)]
    public void If_the_server_doesnt_answer_a_start_costs_nothing_and_can_be_tried_again(eServerAPIType failingRequest, string message)
    {
        StartGame();
        // Kept so that the second start can be answered by the same server that worked before.
        IWeb server = play!.World.GetService<IWeb>();
        WorldMapDungeon window = OpenDungeon(FirstDungeon, tickets: 2);

        // Replaced only after the window is open, since OpenDungeon itself waits for the list of
        // other players. With a predicate that returns true, the chosen request fails each time.
        play.World.SetService<IWeb>(new FailingWeb(server, _ => true, failingRequest));
        Touch(Captions.StartBattle);
        WaitUntil(() => !window.IsBusy, seconds: 40f);
        // Message and tickets are noted before the second start, which would change both: it takes
        // a ticket when it succeeds.
        string shownMessage = ShownMessage;
        long ticketsAfterFailure = CountOwned(DungeonTicket);
        play.World.SetService(server);
        Touch(Captions.StartBattle);

        Assert.Equal(Locale.Text(message), shownMessage);
        Assert.Equal(2, ticketsAfterFailure);
        // This wait covers the second half of the test's name: the battle has to begin after the
        // failed start.
        WaitForFight(eGameType.WorldMapDungeon);
    }

    [Fact]
    public void While_the_server_answers_a_start_the_player_sees_that_the_game_is_busy()
    {
        StartGame();
        WorldMapDungeon window = OpenDungeon(FirstDungeon);

        window.OnClick_BattleStart();
        // Read right after the handler returns, before game time goes on, so the indicator must
        // appear at once and not with a later update.
        bool isIndicatorShown = LoadingManager.Instance.Object.IsActive;
        WaitForFight(eGameType.WorldMapDungeon);

        Assert.True(isIndicatorShown);
        Assert.False(LoadingManager.Instance.Object.IsActive);
    }

    [Fact]
    public void The_companions_of_an_earlier_battle_dont_come_along()
    {
        StartGame();
        OpenDungeon(FirstDungeon);
        // Puts a leftover companion into the dungeon's list. If a start only added the chosen
        // three, the list would hold four afterwards.
        Game.GetWorldMapDungeon()!.Companions.Add(new UserData());

        Touch(Captions.StartBattle);
        WaitForFight(eGameType.WorldMapDungeon);

        Assert.Equal(3, Game.GetWorldMapDungeon()!.Companions.Count);
    }

    [Fact]
    public void If_the_connection_is_lost_while_the_screen_gets_dark_the_player_keeps_ticket_and_potion()
    {
        StartGame();
        OwnPotions(2);
        OpenDungeon(FirstDungeon, tickets: 2);
        Touch(Captions.SelectAutomatically);
        Touch(Captions.StartBattle);
        // The game type changes before the fight begins, so the connection is cut in between: the
        // start has been accepted, but nobody fights yet.
        WaitUntil(() => Game.GetCurrentGameType() == eGameType.WorldMapDungeon, seconds: 2f);

        CutNetwork();
        WaitUntil(() => ShownMessage == Locale.Text(Messages.CheckConnection), seconds: 5f);
        WaitForStageLadder();

        // Compares only the final amounts on the stage ladder. Two tickets and two potions must be
        // there, whether they were never taken or given back.
        Assert.Equal(2, CountOwned(DungeonTicket));
        Assert.Equal(2, CountPotions());
    }

    /// <summary>The strongest three are chosen at first.</summary>
    [Theory]
    //          touched  message
    [InlineData(4,       OnlyThreeCompanions)]      // chosen in addition
    [InlineData(1,       ChooseThreeCompanions)]    // no longer chosen
    public void A_battle_doesnt_begin_with_more_or_fewer_than_three_companions(int touchedCompanion, string message)
    {
        StartGame();
        WorldMapDungeon window = OpenDungeon(FirstDungeon);

        // Rows 1 to 3 are chosen at first. Touching row 4 makes four, touching row 1 leaves two,
        // and the start is refused in both cases without the window becoming busy.
        SwitchCompanion(touchedCompanion);
        Touch(Captions.StartBattle);

        Assert.False(window.IsBusy);
        Assert.Equal(Locale.Text(message, 3), ShownMessage);
    }

    [Fact]
    public void A_companion_can_be_replaced_by_another()
    {
        StartGame();
        OpenDungeon(FirstDungeon);
        // ElementAt counts from 0 and SwitchCompanion from 1, so this is the player whom
        // SwitchCompanion(4) chooses below. The name is read now because the window is gone during
        // the fight.
        string? newCompanion = Companions.ElementAt(3).User.nickname;

        // The first switch leaves two companions and the second makes them three again; with any
        // other number the battle wouldn't begin.
        SwitchCompanion(1);
        SwitchCompanion(4);
        Touch(Captions.StartBattle);
        WaitForFight(eGameType.WorldMapDungeon);

        Assert.Contains(newCompanion, Game.GetWorldMapDungeon()!.Companions.Select(companion => companion.GetNickName()));
    }

    /// <summary>The game offers players who haven't come much further than this one, from the strongest to the weakest.</summary>
    [Theory]
    //          ownStage  stages of the others                                    stages of those who are offered
    [InlineData(1000,     new[] { 1011, 1010, 900, 910, 920, 930, 940 },        new[] { 1010, 940, 930, 920, 910, 900 })]    // all but the one more than ten above
    [InlineData(1000,     new[] { 995, 1005, 1012, 1200, 1300, 2000 },          new[] { 1300, 1200, 1012, 1005, 995 })]      // at least five
    [InlineData(400,      new[] { 5000, 90 },                                   new[] { 5000, 90 })]                         // all, because there aren't five
    [InlineData(150,      new[] { 100, 199, 200, 150, 160, 201, 170 },          new[] { 200, 199, 170, 160, 150, 100 })]     // beginners: all up to stage 200
    public void The_offered_companions_have_come_about_as_far_as_the_player(int ownStage, int[] otherStages, int[] offeredStages)
    {
        List<ArmyUserInfoClass> others = [.. otherStages.Select(stage => new ArmyUserInfoClass { realMaxStage = stage })];

        // Needs no running game, only the stages. For a player at stage 1000 the limit is 1010. In
        // the second case only 995 and 1005 are below it, so the nearest ones above, 1012, 1200
        // and 1300, fill the list up to five, and 2000 is left out.
        List<ArmyUserInfoClass> offeredCompanions = CompanionRow.SelectCandidates(others, ownStage);

        Assert.Equal(offeredStages, offeredCompanions.Select(user => user.realMaxStage));
    }

    /// <summary>A slow server sends the list of other players when the window is open already.</summary>
    [Fact]
    public void Companions_who_are_received_late_are_offered_and_three_of_them_chosen()
    {
        StartGame();
        OpenDungeon(FirstDungeon);
        // Copied before the list is cleared; a mere reference to it would be empty as well. The
        // same list is filled again later, as if the answer had just arrived.
        ArmyUserInfoClass[] receivedLater = [.. WorldMap.Instance.PossibleCompanions];
        WorldMap.Instance.PossibleCompanions.Clear();
        Window.GetRequiredComponent<WorldMapDungeon>().Show(Game.GetWorldMapDungeon()!);
        // Counted at once, since Companions would otherwise be evaluated after the late players
        // have been added.
        int companionsAtFirst = Companions.Count();

        WorldMap.Instance.PossibleCompanions.AddRange(receivedLater);
        // Nothing tells the window about the new players, so it has to notice them by itself
        // within this time.
        Wait(seconds: 2f);

        Assert.Equal(0, companionsAtFirst);
        Assert.Equal(3, Companions.Count(companion => companion.IsChosen));
    }

    [Fact]
    public void When_the_window_of_a_dungeon_opens_again_an_earlier_start_and_its_potions_are_forgotten()
    {
        StartGame();
        OwnPotions(1);
        WorldMapDungeon window = OpenDungeon(FirstDungeon);
        Touch(Captions.SelectAutomatically);
        window.OnClick_BattleStart();

        // Shows the same window object again while its first start is still waiting, so whatever
        // it remembers must be reset by Show and not by a new window.
        window.Show(Game.GetWorldMapDungeon()!);

        Assert.False(window.IsBusy);
        Assert.Empty(window.Object.GetComponentsInChildren<PotionSlots>().Single().GetChosenPotions());
    }

    [Fact]
    public void The_window_of_a_dungeon_shows_its_level_and_its_three_monsters()
    {
        StartGame();

        // Index 10 is the eleventh dungeon, whose level the expected title names.
        OpenDungeon(Dungeons[10]);

        Assert.Contains(TitleOfEleventhDungeon, ReadAllTabs());
        Assert.Equal(3, Window.GetComponentsInChildren<DungeonMonsterRow>().Count());
    }

    /// <summary>Respect from other players adds a percentage point to the chance of equipment.</summary>
    [Theory]
    //          reward             chance          amount    rows
    [InlineData("equipment",       "5.6%(+1.0%)",  "1",      3)]
    [InlineData("blessing jewels", "100%",         "1~2",    1)]
    [InlineData("souls",           "100%",         "55~110", 1)]
    public void The_window_of_a_dungeon_says_how_much_of_each_reward_comes_with_which_chance(string reward, string chance, string amount, int rows)
    {
        StartGame();
        Player.userSaveData.respectCount = 3000;

        OpenDungeon(Dungeons[10]);

        // Looks through the tabs that aren't open, too. Each of the three items has its own row
        // with the same numbers, so equipment is expected three times, jewels and souls once. 3000
        // respect makes the +1.0% in the text.
        int shownRows = ReadAllTabs().Count(text => text == string.Format(ChanceAndAmount, chance, amount));
        Assert.True(rows == shownRows, $"{shownRows} rows show the right numbers of {reward}.");
    }

    void StartGame() => play = Veteran.Start(stage: 1000, strength: 1000);

    /// <summary>On the day after the first start, the map shows players who have come as far.</summary>
    void StartAmongOthersWhoHaveComeAsFar(int stage, int strength)
    {
        Headless firstDay = Veteran.Start(stage, strength);
        // The first day is saved and given a second to finish, because the next start a day later
        // has to find this player's progress.
        DataManager.Instance.SaveNow();
        Wait(seconds: 1f);
        play = firstDay.StartAgain(hoursLater: 24f);
        play.TouchToStart();
        // Windows open by themselves after the start. The first one is awaited and closed, so that
        // it doesn't cover the map when a test opens a dungeon.
        play.PlayUntil(() => ShownWindow != eWindowType.None, seconds: 5f);
        CloseWindows();
    }

    /// <summary>Starts a battle in which no unit has to fight.</summary>
    void StartBattleWithoutServer(int level)
    {
        // A new player is enough, as the test decides the result itself. The dungeon's place is
        // built on an empty scene object, so neither the map nor the window with its companions is
        // needed.
        play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        WorldMapDungeonInfo dungeon = Dungeons.Single(dungeon => dungeon.level == level);
        Game.StartWorldMapDungeon(DungeonOnMap.Build(new SceneObject("land"), dungeon));
        // FinishBattle is called by the tests right after this, so the battle mode has to be
        // running already.
        WaitUntil(() => Game.IsBattleModeRunning, seconds: 2f);
    }

    /// <summary>
    /// Opens the window as the map does, but without a touch, and returns it ready for touches. It
    /// can be called again and again in one game, provided that no battle is running.
    /// </summary>
    static WorldMapDungeon OpenDungeon(WorldMapDungeonInfo dungeon, int tickets = 2)
    {
        OpenTab(eMainMenu.WorldMap);
        // The window chooses three companions from this list, and a battle doesn't begin with
        // fewer, so the list must have arrived before the window opens.
        WaitUntil(() => WorldMap.Instance.PossibleCompanions.Count > 0, seconds: 10f);
        // Sets the number of tickets rather than adding to it, so each battle of a series starts
        // with the same amount.
        Own(DungeonTicket, tickets);
        DungeonOnMap place = WorldMap.Instance.TabContent.GetComponentsInChildren<DungeonOnMap>().Single(place => place.Dungeon == dungeon);
        WindowManager.Instance.Show(place, eWindowType.WorldMapDungeon, place);
        Wait(seconds: 0.6f);    // until the window has its full size and takes touches
        return Window.GetRequiredComponent<WorldMapDungeon>();
    }

    /// <summary>The texts of the window, also those of the tabs that aren't open.</summary>
    static IEnumerable<string> ReadAllTabs() => Window.GetComponentsInChildren<Label>().Select(label => label.Text);

    /// <summary>
    /// Plays a whole battle with the companions chosen at first and returns to the stage ladder, so
    /// that the next dungeon can be opened. Use it once per dungeon in a game: the result is read
    /// from the count of victories, which stays above 0 after an earlier one.
    /// </summary>
    static bool WinsDungeon(int level)
    {
        WorldMapDungeonInfo dungeon = Dungeons.Single(dungeon => dungeon.level == level);
        OpenDungeon(dungeon);
        Touch(Captions.StartBattle);
        WaitForResult();
        BattleResultBanner.Instance.Close();
        WaitUntil(() => IsOnStageLadder, seconds: 3f);
        return dungeon.clearedCount > 0;
    }

    /// <summary>
    /// Expects exactly one progress bar in the open window and throws otherwise. It is found even
    /// when hidden, which the tests check through IsActive.
    /// </summary>
    static ProgressBar FindRemainingTime() => Window.GetComponentsInChildren<ProgressBar>().Single();

    /// <param name="number">1 for the first companion in the list.</param>
    static void SwitchCompanion(int number) => Touch(Companions.ElementAt(number - 1).Object.GetComponentsInChildren<Toggle>().Single());

    /// <summary>
    /// Needs a started game whose machine is the HeadlessDesktop. The machine goes offline first,
    /// and only then is the server switched, so the game meets the new address without a
    /// connection.
    /// </summary>
    void CutNetwork()
    {
        ((HeadlessDesktop)play!.World.GetService<IMachine>()).IsOnline = false;
        DataManager.SwitchServer("https://game.test", replacesEarlierAddress: false, hasServerFailed: false);
    }
}
