/*
 * Plays the mines through the real map and windows: a test moves the clock, touches a button,
 * takes the server's part, and then compares the mines' data, the player's mail and the window on
 * screen. Claiming has two steps: the touch sends a JustCheckConnect request, and items go from
 * the mine to the mail only after Answer has replied "OK". LetMinersWork skips time and also waits
 * for the screen to follow, while SkipTime moves just the clock, which is enough when a window is
 * opened afterwards. Mines, mails and windows are reached through static singletons of the running
 * game.
 */
namespace Vellicor.Game.Tests;

/// <summary>The mines of the ice kingdom and hellfire, played by touches on the map and in their windows.</summary>
public sealed class IceMineTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so the game is up when the body
    /// reaches for the mines and the map. xUnit creates a new instance of the class per test, so
    /// each test plays a game of its own.
    /// </summary>
    readonly ShellPlay play = new();

    /// <summary>
    /// Looked up anew at each access, so no reference to the data of an earlier test's game is
    /// kept.
    /// </summary>
    static IceKingdomMineData MineData => DataManager.Instance.userData.iceKingdomMineData;

    /// <summary>The first mine of the ice kingdom, and the one that opens when it has risen.</summary>
    static IceKingdomMineInfo FirstMine => MineData.GetMine(1);
    static IceKingdomMineInfo SecondMine => MineData.GetMine(2);

    /// <summary>
    /// Mines are numbered on through the regions: 1 to 3 lie in the ice kingdom, 4 to 6 in
    /// hellfire.
    /// </summary>
    static IceKingdomMineInfo FirstMineOfHellfire => MineData.GetMine(4);

    static SceneObject Map => WorldMap.Instance.TabContent;
    static KitButton ClaimAllButton => Map.FindButton(Captions.ClaimAll);

    /// <summary>
    /// The mines are opened in the data before the map is set up. The ice kingdom is chosen last as
    /// the common starting point; tests for hellfire switch the region themselves.
    /// </summary>
    public IceMineTests()
    {
        MineData.OpenReachableMines();
        WorldMap.Instance.Init();
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.ShowRegion(eMapRegion.IceKingdom);
    }

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_button_on_the_map_empties_the_mines_when_the_server_has_answered()
    {
        // One miner at one item per hour makes 10 items, the number that is expected in the mail
        // below.
        LetMinersWork(hours: 10);

        Map.Touch(Captions.ClaimAll);
        // Counted before the answer, because afterwards the mail would hold 10 items whether or
        // not the game had waited for the server.
        int mailedBeforeAnswer = CountMailed();
        Answer("OK");

        Assert.Equal(0, mailedBeforeAnswer);
        Assert.Equal(10, CountMailed());
        Assert.Equal(0, FirstMine.GetCollectableItemCount());
        Assert.Equal(eWindowType.GetIceKingdomMine, ShownWindow);    // shows the items
    }

    [Fact]
    public void A_second_touch_before_the_servers_answer_brings_nothing_twice()
    {
        LetMinersWork(hours: 10);

        Map.Touch(Captions.ClaimAll);
        Map.Touch(Captions.ClaimAll);
        Answer("OK");

        // Requests that have been answered are counted too, so a repeated question would show up
        // here as 2.
        Assert.Equal(1, play.Server.CountRequests(eServerAPIType.JustCheckConnect));    // the first step of claiming
        Assert.Equal(10, CountMailed());
    }

    [Theory]
    [InlineData("no")]
    [InlineData(null)]
    public void The_items_stay_in_the_mines_while_the_server_refuses_or_is_silent(string? answer)
    {
        LetMinersWork(hours: 10);

        Map.Touch(Captions.ClaimAll);
        // Null plays the silent server: no answer is given at all. "no" is an answer that differs
        // from "OK".
        if (answer is not null)
            Answer(answer);
        // Six seconds leave time for a wrong or late hand-out to show itself before the mines are
        // checked.
        Wait(seconds: 6f);

        Assert.Equal(10, FirstMine.GetCollectableItemCount());
        Assert.Equal(0, CountMailed());
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void The_items_stay_in_the_mines_when_the_player_has_left_the_map_before_the_servers_answer()
    {
        LetMinersWork(hours: 10);

        Map.Touch(Captions.ClaimAll);
        // The answer below is a good one, so leaving the tab is the only thing that can stop the
        // claim.
        OpenTab(eMainMenu.Hero);
        Answer("OK");

        Assert.Equal(10, FirstMine.GetCollectableItemCount());
        Assert.Equal(0, CountMailed());
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void The_button_that_empties_all_mines_is_bright_while_there_is_something_in_them()
    {
        // The button changes as the test goes on, so its state is stored at each stage and
        // compared at the end.
        bool isBrightAtFirst = ClaimAllButton.IsEnabled;
        LetMinersWork(hours: 1);
        bool isBrightAfterAnHour = ClaimAllButton.IsEnabled;

        // Empties the mine directly in the data, without button or server. The button has to find
        // out by itself within the wait that follows.
        IceKingdomMineData.Collect([FirstMine]);
        Wait(seconds: 2.5f);

        Assert.False(isBrightAtFirst);
        Assert.True(isBrightAfterAnHour);
        Assert.False(ClaimAllButton.IsEnabled);
    }

    [Theory]
    //          region                 first mine
    [InlineData(eMapRegion.IceKingdom, 1)]
    [InlineData(eMapRegion.Hellfire,   4)]
    public void Each_region_shows_its_three_mines_of_which_only_the_first_is_open_and_has_a_miner(eMapRegion region, int firstMine)
    {
        WorldMap.Instance.ShowRegion(region);

        Assert.Equal([firstMine, firstMine + 1, firstMine + 2], MinesOnMap.Select(mine => mine.GetMineInfo().mineLevel));
        Assert.Equal([1, 0, 0], MinesOnMap.Select(mine => CountMiners(mine.Object)));
        Assert.Equal([false, true, true], MinesOnMap.Select(mine => mine.Object.ShowsSprite("lock")));
    }

    [Theory]
    //          region                 mine
    [InlineData(eMapRegion.IceKingdom, 1)]
    [InlineData(eMapRegion.Hellfire,   4)]
    public void A_button_with_the_most_frequent_item_appears_above_a_mine_and_empties_only_this_one(eMapRegion region, int mine)
    {
        // The button above a mine has no caption to search for. It carries the sprite of the item
        // with the highest dropPercentage, so the test works out that item first and touches its
        // sprite.
        eItemID mostFrequentItem = MineData.GetMine(mine).Items.MaxBy(item => item.dropPercentage)!.asset.itemID;
        WorldMap.Instance.ShowRegion(region);
        // The first mine of each region has a miner, so both regions have something to claim. A
        // claim that reached too far would add a second number to the emptied mines.
        LetMinersWork(hours: 1);

        Map.Touch(ItemData.Instance.GetItem(mostFrequentItem)!.GetSprite());
        Answer("OK");

        Assert.Equal([mine], FindEmptiedMines());
    }

    [Theory]
    //          region                 mine
    [InlineData(eMapRegion.IceKingdom, 1)]
    [InlineData(eMapRegion.Hellfire,   4)]
    public void The_button_that_empties_all_mines_leaves_those_of_the_other_region_alone(eMapRegion region, int mine)
    {
        WorldMap.Instance.ShowRegion(region);
        LetMinersWork(hours: 1);

        Map.Touch(Captions.ClaimAll);
        Answer("OK");

        Assert.Equal([mine], FindEmptiedMines());
    }

    /// <summary>A miner can work for two days.</summary>
    [Fact]
    public void Red_dots_call_the_player_when_the_miners_cant_work_any_longer()
    {
        LetMinersWork(hours: 1);
        int marksAfterAnHour = CountMarks();

        // Together with the hour before, this makes 49 hours, one more than the 48 that a miner
        // can work.
        LetMinersWork(hours: 48);

        Assert.Equal(0, marksAfterAnHour);
        Assert.True(ClaimAllButton.Object.ShowsMark());
        Assert.True(MinesOnMap[0].Object.ShowsMark());

        // Counts the marks on the mines and the one on the button together, so 0 means that none
        // of them calls the player.
        static int CountMarks() => MinesOnMap.Count(mine => mine.Object.ShowsMark()) + (ClaimAllButton.Object.ShowsMark() ? 1 : 0);
    }

    [Fact]
    public void The_second_miner_of_a_mine_costs_jewels_and_honour()
    {
        // Each price is 500: here both balances end at exactly 0, and in the next test 499 of
        // either one is too little.
        Own(eAssetType.Jewel, 500);
        Own(eAssetType.HonorPoint, 500);
        OpenMine(FirstMine);

        Touch(Captions.Add);    // opens the window with both prices
        // Read before the second touch, because hiring leads back to the window of the mine, where
        // the same caption belongs to another button.
        bool isOffered = Window.FindButton(Captions.Add).IsEnabled;
        Touch(Captions.Add);

        Assert.True(isOffered);
        Assert.Equal(0, CountOwned(eAssetType.Jewel));
        Assert.Equal(0, CountOwned(eAssetType.HonorPoint));
        Assert.Equal(eWindowType.IceKingdomMineWindow, ShownWindow);
        Assert.Equal(2, CountMiners(Window));
    }

    [Theory]
    //          jewels  honour
    [InlineData(500,    499)]
    [InlineData(499,    500)]
    public void A_player_who_can_pay_only_one_of_both_prices_gets_no_second_miner_and_pays_nothing(int jewels, int honor)
    {
        Own(eAssetType.Jewel, jewels);
        Own(eAssetType.HonorPoint, honor);
        OpenMine(FirstMine);

        Touch(Captions.Add);    // opens the window with both prices
        bool isOffered = Window.FindButton(Captions.Add).IsEnabled;
        // The dimmed button still reacts to a touch: it leads to NotEnoughAssetConfirm in place of
        // hiring.
        Touch(Captions.Add);

        Assert.False(isOffered);
        Assert.Equal(eWindowType.NotEnoughAssetConfirm, ShownWindow);
        Assert.Equal(1, FirstMine.GetAllocatedMinerCount());
        // Both balances are compared, since a payment that took the first price before checking
        // the second would lower just one of them.
        Assert.Equal(jewels, CountOwned(eAssetType.Jewel));
        Assert.Equal(honor, CountOwned(eAssetType.HonorPoint));
    }

    [Fact]
    public void The_window_shows_the_miners_of_the_mine_for_which_it_was_opened()
    {
        // Gives the first mine two miners while hellfire's has one, so that the two counts can't
        // be confused.
        FirstMine.AddMiner();
        OpenMine(FirstMine);
        int minersOfFirstMine = CountMiners(Window);
        CloseWindows();

        OpenMine(FirstMineOfHellfire);

        Assert.Equal(2, minersOfFirstMine);
        Assert.Equal(1, CountMiners(Window));
    }

    /// <summary>The window was opened for an open mine before.</summary>
    [Fact]
    public void A_closed_mine_says_in_place_of_its_miners_when_it_opens_and_hires_nobody()
    {
        OpenMine(FirstMine);

        OpenMine(SecondMine);

        Assert.Contains(OpensWhenFirstMineHasLevel5, WindowText);
        // A closed mine has no miners, so "0/2" is what the window would say if it didn't replace
        // the count.
        Assert.DoesNotContain(Miners(0), WindowText);
        Assert.False(Window.FindButton(Captions.Add).IsEnabled);
    }

    /// <summary>The window was opened for a closed mine before.</summary>
    [Fact]
    public void An_open_mine_shows_its_miners_and_offers_another()
    {
        OpenMine(SecondMine);

        OpenMine(FirstMine);

        Assert.Contains(Miners(1), WindowText);
        Assert.DoesNotContain(OpensWhenFirstMineHasLevel5, WindowText);
        Assert.True(Window.FindButton(Captions.Add).IsEnabled);
    }

    [Theory]
    //          level  opens
    [InlineData(4,     false)]
    [InlineData(5,     true)]
    public void The_second_mine_opens_when_the_first_has_reached_level_5(int level, bool opens)
    {
        RaiseFirstMine(level);

        // The test doesn't open the mine itself; it gives the running game time to take notice of
        // the new level.
        Wait(seconds: 2.5f);

        Assert.Equal(opens, SecondMine.IsOpenMine());
    }

    /// <summary>Above the buttons of the screen, the name moves up to the lock. What is drawn last lies over everything else.</summary>
    [Fact]
    public void The_lock_of_a_closed_mine_doesnt_cover_its_name()
    {
        SceneObject closedMine = MinesOnMap[1].Object;

        SceneObject partThatIsDrawnLast = closedMine.Children[^1];

        // Makes sure that there is a lock at all, since without one the check of the name would
        // prove nothing.
        Assert.True(closedMine.ShowsSprite("lock"));
        Assert.Contains(SecondMine.GetMineTitle(), partThatIsDrawnLast.GetVisibleTexts());
    }

    [Fact]
    public void A_touch_of_an_item_in_the_list_of_a_mine_clicks_only_once()
    {
        var ears = new SoundTests.Ears();
        // The recorder is put in place before SoundManager is initialized, so that the manager
        // plays into it.
        play.World.SetService<ISounds>(ears);
        SoundManager.Instance.Init();
        OpenListOfItems(FirstMine);
        // Forgets the sounds of opening the window and its tab, so that just those of the touch
        // are counted.
        ears.Heard.Clear();

        Touch(Window.GetComponentsInChildren<ItemCell>().First(cell => cell.Object.IsActive));

        Assert.Single(ears.Heard);
    }

    [Fact]
    public void The_window_shows_the_name_of_a_mine_its_level_and_its_experience_for_the_next_one()
    {
        // Serves twice: as the expected text, and as the key by which GetProgress finds the row
        // with the bar.
        const string level1With3Of15Experience = "1(3/15)";
        FirstMine.exp = 3;

        OpenMine(FirstMine);

        Assert.Contains(FirstMine.GetMineTitle(), Window.GetVisibleTexts());
        Assert.Contains(level1With3Of15Experience, WindowText);
        Assert.Equal(3f / 15f, GetProgress(level1With3Of15Experience), tolerance: 0.01f);
    }

    /// <summary>A miner needs an hour for an item, and there is room for 48.</summary>
    [Fact]
    public void The_window_shows_how_many_items_are_in_a_mine()
    {
        // 15 hours and 50 minutes give 15 whole items; the started sixteenth isn't counted.
        SkipTime(hours: 15, minutes: 50);

        OpenMine(FirstMine);

        Assert.Contains("15/48", WindowText);
    }

    /// <summary>A miner needs an hour for an item.</summary>
    [Fact]
    public void The_window_shows_how_far_the_miners_have_come_with_the_next_item()
    {
        // 50 of 60 minutes are 83.3 percent, which the text rounds up to 84. The bar keeps the
        // exact fraction, so it is compared with 50/60.
        const string fiftyOfSixtyMinutes = "50/60분(84%)";
        SkipTime(hours: 15, minutes: 50);

        OpenMine(FirstMine);

        Assert.Contains(fiftyOfSixtyMinutes, WindowText);
        Assert.Equal(50f / 60f, GetProgress(fiftyOfSixtyMinutes), tolerance: 0.01f);
    }

    [Fact]
    public void The_window_follows_the_work_of_the_miners_while_it_is_open()
    {
        SkipTime(minutes: 50);
        OpenMine(FirstMine);

        // 50 minutes, plus 6, plus the half minute that LetMinersWork adds, make 56.5, of which
        // the window shows 56 whole minutes.
        LetMinersWork(hours: 0.1f);    // six minutes

        Assert.Contains("56/60", WindowText);
    }

    /// <summary>At a higher level, an item takes a minute less.</summary>
    [Fact]
    public void The_work_on_the_next_item_isnt_lost_when_a_mine_gets_a_level()
    {
        // The 15 finished items lift the mine to level 2 when they are collected, and the 50
        // minutes beyond them must survive this.
        SkipTime(hours: 15, minutes: 50);

        IceKingdomMineData.Collect([FirstMine]);

        Assert.Equal(2, FirstMine.GetLevel());
        Assert.Equal(50, FirstMine.GetMinutesOnNextItems());
    }

    [Fact]
    public void A_button_in_the_window_empties_the_mine_and_shows_what_was_in_it()
    {
        // 49 hours of work meet the limit of 48 items, so 48 are mailed and not 49.
        LetMinersWork(hours: 49);
        OpenMine(FirstMine);

        Touch(Captions.Collect);
        Answer("OK");

        Assert.Equal(eWindowType.GetIceKingdomMine, ShownWindow);
        // The window has one cell per kind of item and not per piece, so its cells are compared
        // with the mail's entries, not with their amounts.
        Assert.Equal(KindsOfMailedItems, Window.GetComponentsInChildren<RewardCell>().Count());
        Assert.Equal(48, CountMailed());
        Assert.Equal(0, FirstMine.GetCollectableItemCount());
    }

    [Fact]
    public void The_window_says_when_a_mine_has_reached_its_highest_level()
    {
        RaiseFirstMine(Util.MaxMineLevel);

        OpenMine(FirstMine);

        // The level is written out as "20", so this text has to change together with
        // Util.MaxMineLevel.
        Assert.Contains(Phrase.WithNote("20", Locale.Text(Captions.Max)), WindowText);
    }

    static string OpensWhenFirstMineHasLevel5 => Locale.Text("광산 {0}의 레벨이 {1} 레벨 이상일 때 이용할 수 있습니다.", 1, 5);

    /// <summary>
    /// Hidden mines are left out. The order is that of the scene, and tests rely on it: index 0 is
    /// the region's first mine and index 1 the closed one after it.
    /// </summary>
    static IceKingdomMine[] MinesOnMap => [.. Map.GetComponentsInChildren<IceKingdomMine>().Where(mine => mine.Object.IsActive)];

    static List<MailInfo> Mails => DataManager.Instance.userData.mailData.mailList;

    static int KindsOfMailedItems => Mails.Sum(mail => mail.assetList.Count);

    /// <summary>
    /// Adds up amounts, so one entry with 10 pieces counts as 10, whereas KindsOfMailedItems counts
    /// it as 1.
    /// </summary>
    static int CountMailed() => (int)Mails.Sum(mail => mail.assetList.Sum(item => item.amount));

    static int CountMiners(SceneObject part) => part.GetComponentsInChildren<MapFigure>().Count(miner => miner.Object.IsActive);

    /// <summary>The text with which the window counts the miners of a mine.</summary>
    static string Miners(int count) => Locale.Text("{0}명", $"{count}/2");

    /// <summary>The numbers of the mines that have been emptied. They are known by their experience, which each collected item gives.</summary>
    static IEnumerable<int> FindEmptiedMines() => MineData.mines.Where(mine => mine.exp > 0).Select(mine => mine.mineLevel);

    static SceneObject OpenMine(IceKingdomMineInfo mine) => OpenWindow(eWindowType.IceKingdomMineWindow, mine);

    static void OpenListOfItems(IceKingdomMineInfo mine)
    {
        // Tab 1 is the second one, as tabs count from 0. Single fails if the window ever gets
        // another TabControl.
        OpenMine(mine).GetComponentsInChildren<TabControl>().Single().OpenTab(1);
        Wait(seconds: 0.3f);
    }

    /// <summary>The progress bar of the row that shows a text, from 0 to 1.</summary>
    static float GetProgress(string text) => Window.Find<StatRow>(text).Object.GetComponentsInChildren<ProgressBar>().Single().Value;

    static void RaiseFirstMine(int level)
    {
        // Adds one point at a time, so the mine stops at the very beginning of the level. The
        // level must be one that the mine can reach, or the loop doesn't end.
        while (FirstMine.GetLevel() < level)
            FirstMine.AddExp(1);
    }

    /// <summary>Lets the clock jump forward, and waits until the map and the windows show it.</summary>
    static void LetMinersWork(float hours)
    {
        // The extra half minute puts the clock safely past the full hour: 10 hours become 600.5
        // minutes, so the tenth item is surely finished.
        SkipTime(hours: hours, minutes: 0.5);
        Wait(seconds: 2.5f);
    }

    /// <summary>Answers the game's question whether the server can be reached. Without a server, the player must get nothing.</summary>
    void Answer(string answer)
    {
        // The first wait lets the touch send its request, since there must be one to answer; the
        // second lets the game act on the reply.
        Wait(seconds: 0.3f);
        play.Server.Answer(eServerAPIType.JustCheckConnect, answer);
        Wait(seconds: 0.3f);
    }
}
