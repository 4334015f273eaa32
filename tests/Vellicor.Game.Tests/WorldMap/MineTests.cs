/*
 * Checks the income, the saves and the windows of the mines in a simulated game: a test starts a
 * player, changes the data or touches a control, lets time pass and compares gold, items or
 * visible texts. The data lies in singletons that the static properties read, so a game must be
 * started before they are used. Time passes in two ways: SkipTime moves the mines on by minutes,
 * hours or days, while LetMinersWork drives the forest's miners directly. The helpers at the end
 * prepare common states, such as a player with gold in the basket or an open mine window.
 */
namespace Vellicor.Game.Tests;

/// <summary>The miners of the forest and the gold that they find, and the mines of the other regions while no window is open.</summary>
public class MineTests
{
    /// <summary>
    /// Looked up anew at each use. After a restart within a test, the properties therefore give the
    /// data of the game that runs now, which a stored reference would not.
    /// </summary>
    static UserData User => DataManager.Instance.userData;
    static WorldMapMinerData MinerData => User.worldMapMinerData;
    static IceKingdomMineData MineData => User.iceKingdomMineData;

    /// <summary>The cheapest miner of the forest, whom each player hires first.</summary>
    static WorldMapMinerInfo FirstMiner => MinerData.minerList[(int)eMinerType.ProbationaryMiner];

    [Theory]
    //          miner                         level  gold of a find  price of the next level
    [InlineData(eMinerType.ProbationaryMiner, 1,     8,              1082)]
    [InlineData(eMinerType.ProbationaryMiner, 2,     11,             1684)]
    [InlineData(eMinerType.ExpertMiner,       1,     13,             2154)]
    public void Better_miners_find_more_gold_and_their_levels_cost_more(eMinerType type, int level, int gold, int price)
    {
        using var play = Headless.NewPlayer(seed: 1);
        WorldMapMinerInfo miner = MinerData.minerList[(int)type];

        // Set directly, without hiring or paying, because both results depend only on the kind of
        // miner and the level.
        miner.level = level;

        Assert.Equal(gold, miner.GetGoldPerFind());
        Assert.Equal(price, miner.GetLevelUpPrice());
    }

    /// <summary>The first miner finds something 12 times an hour.</summary>
    [Fact]
    public void After_the_computer_was_asleep_the_miners_pay_only_for_the_hours_that_werent_paid_yet()
    {
        const int hour = 3600;
        using var play = Headless.NewPlayer(seed: 1);
        FirstMiner.Hire();
        // Emptied after the hiring, so that the amount owned at the end is the payment itself.
        Own(eAssetType.Gold, 0);

        // Both times count from the start of the absence: of three hours one is paid, so two
        // remain. With 12 finds an hour of 8 gold each, that makes 192 gold.
        MinerData.PayAbsence(seconds: 3 * hour, paid: 1 * hour);

        Assert.Equal(2 * 12 * FirstMiner.GetGoldPerFind(), CountOwned(eAssetType.Gold));
    }

    /// <summary>
    /// The numbers run on through both regions: 1 to 3 lie in the ice kingdom, 4 to 6 in hellfire.
    /// Hellfire's first mine thus continues the growth with 6 times the experience and doesn't
    /// begin again at 1.
    /// </summary>
    [Theory]
    //          mine  times
    [InlineData(2,    2)]
    [InlineData(3,    4)]
    [InlineData(4,    6)]
    [InlineData(6,    10)]
    public void A_later_mine_needs_many_times_the_experience_of_the_first_for_a_level(int mine, int times)
    {
        int experienceOfFirstMine = Util.GetNeedExpForIceKingdomMineLevelUp(level: 1, mineNumber: 1);

        int experience = Util.GetNeedExpForIceKingdomMineLevelUp(level: 1, mine);

        Assert.Equal(times * experienceOfFirstMine, experience);
    }

    /// <summary>The mines of hellfire have crystals on all main servers.</summary>
    [Theory]
    //          main server  region                 has crystals
    [InlineData(1,           eMapRegion.IceKingdom, true)]
    [InlineData(1,           eMapRegion.Hellfire,   true)]
    [InlineData(20,          eMapRegion.IceKingdom, false)]    // has fabric in their place
    [InlineData(20,          eMapRegion.Hellfire,   true)]
    public void Only_on_the_first_main_server_there_are_crystals_in_the_mines_of_the_ice_kingdom(int mainServer, eMapRegion region, bool hasCrystals)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);

        int firstMine = region == eMapRegion.IceKingdom ? 1 : 4;
        eItemID[] items = [.. MineData.GetMine(firstMine).Items.Select(found => found.asset.itemID)];

        Assert.Equal(hasCrystals, items.Contains(eItemID.IceCrystal));
        // Crystals and fabric exclude each other: a mine that has one of them must lack the other.
        Assert.Equal(!hasCrystals, items.Contains(eItemID.Fabric));
    }

    /// <summary>In a new mine, a miner needs an hour for an item.</summary>
    [Fact]
    public void The_work_on_the_next_items_still_counts_after_a_mine_was_emptied()
    {
        using var play = Headless.NewPlayer(seed: 1);
        IceKingdomMineInfo mine = OpenMineWithTwoMiners();

        // Each of the two miners finishes two items in 120 minutes and has worked for 5 minutes on
        // the third. These 5 and the next 55 make a full hour, hence one more item each. If
        // collecting dropped the 5 minutes, the second collection would be empty.
        SkipTime(minutes: 125);
        int itemsOfFirstTwoHours = CollectItems(mine);
        SkipTime(minutes: 55);
        int itemsOfThirdHour = CollectItems(mine);

        Assert.Equal(4, itemsOfFirstTwoHours);
        Assert.Equal(2, itemsOfThirdHour);
    }

    [Fact]
    public void When_a_mine_is_emptied_its_items_come_by_mail_and_it_gets_experience_for_each()
    {
        using var play = Headless.NewPlayer(seed: 1);
        IceKingdomMineInfo mine = OpenMineWithTwoMiners();
        SkipTime(hours: 2);

        CollectItems(mine);

        // Adds up the amounts instead of counting mails, so it doesn't matter how the items are
        // spread over them. It relies on a new player having no other items in the mail.
        Assert.Equal(4, User.mailData.mailList.Sum(mail => mail.assetList.Sum(item => item.amount)));
        Assert.Equal(4, mine.exp);
    }

    [Fact]
    public void Miners_stop_at_48_items_each_until_the_mine_is_emptied()
    {
        using var play = Headless.NewPlayer(seed: 1);
        IceKingdomMineInfo mine = OpenMineWithTwoMiners();

        // Without the limit, 120 hours would bring 120 items for each miner.
        SkipTime(days: 5);
        // Must be read before the items are collected, since collecting sets the miners to work
        // again.
        int workOnNextItems = mine.GetPercentageOfNextItems();
        int items = CollectItems(mine);

        Assert.Equal(2 * 48, items);
        Assert.Equal(0, workOnNextItems);
        Assert.Equal(0, mine.GetMinutesOnNextItems());    // They begin again only now.
        Assert.Equal(0, CollectItems(mine));
    }

    /// <summary>Two days are enough for a miner to fill the mine.</summary>
    [Fact]
    public void A_mine_with_one_miner_who_never_waits_reaches_the_highest_level_after_twenty_months()
    {
        using var play = Headless.NewPlayer(seed: 1);
        MineData.OpenReachableMines();
        IceKingdomMineInfo mine = MineData.GetMine(1);

        int days = 0;
        // The limit of days ends the loop if the highest level is never reached. The test then
        // fails, as 1000 days are more than 33 months. The expected range means 600 to 630 days,
        // or 300 to 315 collections.
        while (mine.GetLevel() < Util.MaxMineLevel && days < 1000)
        {
            SkipTime(days: 2);
            days += 2;
            CollectItems(mine);
        }

        Assert.InRange(days / 30f, 20f, 21f);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("[]")]
    public void For_a_save_without_mines_the_first_mine_of_each_region_is_open(string? save)
    {
        using var play = Headless.NewPlayer(seed: 1);

        MineData.LoadSave(save);

        AssertOpenMinesYield(iceKingdom: "open - -", hellfire: "open - -");
    }

    /// <summary>This save is from the time when there were no mines in hellfire.</summary>
    [Fact]
    public void Experience_in_the_first_mine_of_an_old_save_opens_the_second()
    {
        using var play = Headless.NewPlayer(seed: 1);

        // The first entry doesn't say that its mine is open, but the mine has to be. Its
        // experience opens the second mine, which has none itself, so the third stays closed.
        // Hellfire begins as for a new player.
        MineData.LoadSave("""[{"exp":300},{},{}]""");

        AssertOpenMinesYield(iceKingdom: "open open -", hellfire: "open - -");
    }

    /// <summary>The save lacks five of the six mines and a valid time, and contains a seventh mine.</summary>
    [Fact]
    public void A_damaged_save_keeps_the_mines_that_can_be_read()
    {
        using var play = Headless.NewPlayer(seed: 1);

        // The first and the fourth entry are null, yet these mines must be open as the first of
        // their regions. The second mine has to yield items again despite its unreadable time. If
        // the seventh entry were kept, it would show up as a fourth mine of hellfire.
        MineData.LoadSave("""[null,{"isOpen":true,"lastGetDate":"?"},null,null,null,null,{"isOpen":true}]""");

        AssertOpenMinesYield(iceKingdom: "open open -", hellfire: "open - -");
    }

    /// <summary>The gold of a night lies in the basket. A game that is killed can't save any more.</summary>
    [Theory]
    [InlineData("closed")]
    [InlineData("killed")]
    [InlineData("saved and killed")]
    [InlineData("emptied and killed")]
    [InlineData("saved and killed", "saved and killed", "emptied and killed")]
    public void However_the_game_ends_the_player_gets_the_gold_in_the_miners_basket_exactly_once(params string[] endings)
    {
        // Declared without "using" because each restart assigns a new game to the variable. The
        // last one is disposed of at the end.
        Headless play = ReturnAfterNight();
        long goldOfNight = MinerData.GetGoldInBasket();
        long goldBefore = CountOwned(eAssetType.Gold);

        foreach (string ending in endings)
            play = EndGameAndStartAgain(play, ending);

        // Counts owned gold and basket together, since the endings differ in where the gold of the
        // night lies afterwards. That night is worth 108 finds of 8 gold, or 864, so a lost or
        // doubled payment falls far outside the tolerance of 100.
        long newGold = CountOwned(eAssetType.Gold) + MinerData.GetGoldInBasket() - goldBefore;
        Assert.InRange(newGold, goldOfNight, goldOfNight + 100);    // The miner has gone on working.
        play.Dispose();
    }

    [Fact]
    public void A_touch_on_the_basket_in_the_mine_gives_the_gold_of_the_night()
    {
        using Headless play = ReturnAfterNight();
        const int findsOfNight = 9 * 12;    // nine hours with a find every five minutes
        int goldOfNight = findsOfNight * FirstMiner.GetGoldPerFind();
        long goldBefore = CountOwned(eAssetType.Gold);
        OpenMine();

        TouchBasket();

        Assert.Equal(Phrase.Gained(eAssetType.Gold, goldOfNight), ShownMessage);
        Assert.Equal(goldBefore + goldOfNight, CountOwned(eAssetType.Gold));
        Assert.False(IsBasketShown());
    }

    [Fact]
    public void A_button_leads_from_the_mine_back_to_the_map()
    {
        using ShellPlay play = StartInMine();
        bool isMapShownAtFirst = WorldMap.Instance.IsShown();

        WorldMapMine.Instance.Touch("map");

        Assert.False(isMapShownAtFirst);
        Assert.True(WorldMap.Instance.IsShown());
        Assert.False(WorldMap.Instance.IsMineShown());
    }

    [Fact]
    public void A_question_mark_explains_the_mine()
    {
        using ShellPlay play = StartInMine();

        WorldMapMine.Instance.Touch("question");

        Assert.Equal(eWindowType.SimpleOK, ShownWindow);
    }

    [Fact]
    public void For_a_hundred_jewels_the_first_miner_begins_to_work()
    {
        using ShellPlay play = StartInMine();
        Own(eAssetType.Jewel, 100);

        RowOfFirstMiner.Touch(Captions.Hire);

        Assert.True(FirstMiner.purchased);
        Assert.Equal(0, CountOwned(eAssetType.Jewel));
        Assert.Single(WorldMapMine.Instance.Object.GetComponentsInChildren<MapFigure>());    // One is seen at work.
    }

    [Fact]
    public void A_hired_miner_gets_a_level_for_gold()
    {
        using ShellPlay play = StartInMine(hasMiner: true);
        // Exactly the price of level 2, so that nothing may be left after the touch.
        Own(eAssetType.Gold, FirstMiner.GetLevelUpPrice());

        RowOfFirstMiner.Touch(Captions.LevelUp);

        Assert.Equal(2, FirstMiner.level);
        Assert.Equal(0, CountOwned(eAssetType.Gold));
        Assert.Contains(Phrase.ShortLevel(2), RowOfFirstMiner.Read());
        // The miner has level 2 by now, so this call gives the price of level 3: 1684 instead of
        // the 1082 just paid.
        Assert.Equal(FirstMiner.GetLevelUpPrice(), RowOfFirstMiner.GetComponentsInChildren<PriceButton>().Single().Price);    // of the next level
    }

    [Fact]
    public void With_too_little_gold_a_miner_keeps_his_level()
    {
        using ShellPlay play = StartInMine(hasMiner: true);
        Own(eAssetType.Gold, FirstMiner.GetLevelUpPrice() - 1);

        RowOfFirstMiner.Touch(Captions.LevelUp);

        Assert.Equal(eWindowType.NotEnoughAssetConfirm, ShownWindow);
        Assert.Equal(1, FirstMiner.level);
        Assert.Equal(FirstMiner.GetLevelUpPrice() - 1, CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void Before_a_miner_is_hired_his_row_says_how_much_gold_he_finds_every_five_minutes()
    {
        using ShellPlay play = StartInMine();

        string gold = $"{FirstMiner.GetGoldPerFind()}";
        Assert.Contains(WriteGoldEveryFiveMinutes(gold), RowOfFirstMiner.GetVisibleTexts());
    }

    [Fact]
    public void The_row_of_a_hired_miner_also_says_how_much_gold_he_finds_after_the_next_level()
    {
        using ShellPlay play = StartInMine(hasMiner: true);

        // For the first miner at level 1 this reads "8 → 11".
        string goldNowAndAfterwards = $"{FirstMiner.GetGoldPerFind()} → {FirstMiner.GetGoldPerFind(addedLevels: 1)}";
        Assert.Contains(WriteGoldEveryFiveMinutes(goldNowAndAfterwards), RowOfFirstMiner.GetVisibleTexts());
    }

    [Fact]
    public void A_miner_finds_gold_every_five_minutes_while_the_player_looks_at_another_tab()
    {
        using ShellPlay play = StartInMine(hasMiner: true);
        OpenTab(eMainMenu.Hero);
        Own(eAssetType.Gold, 0);

        // A find takes 300 seconds. LetMinersWork can overshoot by less than one frame, and the
        // second of distance on either side of the 300 absorbs that.
        LetMinersWork(seconds: 299f);
        long goldBeforeFiveMinutes = CountOwned(eAssetType.Gold);
        LetMinersWork(seconds: 2f);

        Assert.Equal(0, goldBeforeFiveMinutes);
        Assert.Equal(FirstMiner.GetGoldPerFind(), CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void A_bar_shows_how_near_a_miners_next_find_is()
    {
        using ShellPlay play = StartInMine(hasMiner: true);

        LetMinersWork(seconds: 150f);
        // LetMinersWork doesn't advance the rest of the game, so the bar needs this time to
        // follow. Half of 300 seconds is 0.5, and 0.7 seconds more would change that by only about
        // 0.002.
        Wait(seconds: 0.7f);

        Assert.Equal(0.5f, RowOfFirstMiner.GetComponentsInChildren<ProgressBar>().Single().Value, tolerance: 0.02f);
    }

    [Fact]
    public void Found_gold_rises_above_the_miner()
    {
        using ShellPlay play = StartInMine(hasMiner: true);

        LetMinersWork(seconds: 301f);

        Assert.Contains($"+{FirstMiner.GetGoldPerFind()}", WorldMapMine.Instance.Object.GetVisibleTexts());
    }

    static SceneObject RowOfFirstMiner => WorldMapMine.Instance.Object.Find<MinerRow>(FirstMiner.GetMinerName()).Object;

    /// <summary>
    /// Built from the same translated phrases as the row, "per {0} minutes" and "produces {0}
    /// gold", so the tests don't depend on the language.
    /// </summary>
    static string WriteGoldEveryFiveMinutes(string gold) => $"{Locale.Text("{0}분당", 5)} / {Locale.Text("{0} 골드 생산", gold)}";

    /// <summary>
    /// An open mine already has one miner, so a single added one makes two.
    /// </summary>
    static IceKingdomMineInfo OpenMineWithTwoMiners()
    {
        MineData.OpenReachableMines();
        IceKingdomMineInfo mine = MineData.GetMine(1);
        mine.AddMiner();
        return mine;
    }

    /// <returns>The number of collected items.</returns>
    static int CollectItems(IceKingdomMineInfo mine) => (int)IceKingdomMineData.Collect([mine]).Sum(item => item.amount);

    /// <summary>Checks which of the three mines of each region are open, and that two hours later there is something in these and in no others.</summary>
    static void AssertOpenMinesYield(string iceKingdom, string hellfire)
    {
        // Two hours are enough for an item even in a new mine with one miner. An open mine that is
        // still empty afterwards is thus an error.
        SkipTime(hours: 2);
        Assert.Equal(iceKingdom, DescribeMines(MineData.mines[..3]));
        Assert.Equal(hellfire, DescribeMines(MineData.mines[3..]));
        Assert.All(MineData.mines, mine => Assert.Equal(mine.IsOpenMine(), mine.GetCollectableItemCount() > 0));
    }

    static string DescribeMines(IEnumerable<IceKingdomMineInfo> mines) => string.Join(' ', mines.Select(mine => mine.IsOpenMine() ? "open" : "-"));

    /// <summary>Starts the game for a player whose first miner has worked for nine hours. Nothing but the basket brings gold afterwards.</summary>
    static Headless ReturnAfterNight()
    {
        Headless play = Headless.NewGame(seed: 3);
        play.TouchToStart();
        FirstMiner.Hire();
        // Closing the window saves the game, so the miner must be hired before. The nine hours
        // until the next start then count as his absence and fill the basket.
        play.CloseWindow();
        play = play.StartAgain(hoursLater: 9f);
        play.TouchToStart();
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        Assert.True(MinerData.HasGoldInBasket());
        return play;
    }

    /// <summary>
    /// Only "closed" lets the game save as it ends. Plain "killed" does nothing before the restart,
    /// and "emptied and killed" doesn't ask for a save either, so the game itself must see to it
    /// that the collected gold isn't lost or paid again.
    /// </summary>
    static Headless EndGameAndStartAgain(Headless play, string ending)
    {
        if (ending == "closed")
            play.CloseWindow();
        else
        {
            if (ending == "saved and killed")
                DataManager.Instance.SaveNow();
            else if (ending == "emptied and killed")
                MinerData.CollectBasket();
            Wait(seconds: 1f);
        }
        play = play.StartAgain(hoursLater: 0f);
        play.TouchToStart();
        return play;
    }

    static void OpenMine()
    {
        // The mine is reached through the progress in the forest, so the stage has to be set
        // before the map's button is used. The assertion at the end lets a failed opening show up
        // here and not in the test's own checks.
        User.SetHighestStageEver(eStageMode.Forest, WorldMapMinerData.FirstMineStage);
        CloseWindows();
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.OnClick_ForestMine();
        Wait(seconds: 0.2f);
        Assert.True(WorldMap.Instance.IsMineShown());
    }

    /// <summary>Starts a game that shows the forest's mine. Amounts only fly up at a high frame rate.</summary>
    static ShellPlay StartInMine(bool hasMiner = false)
    {
        const int highFrameRate = 2;
        var play = new ShellPlay();
        GameOption.SetOptionValue(eOptionType.GameFPS, highFrameRate);
        WorldMap.Instance.Init();
        // Hires without taking the jewels that a touch on the row would cost.
        if (hasMiner)
            FirstMiner.Hire();
        MinerData.FillBasketAndStartMining();
        OpenMine();
        // With the game paused, no other income disturbs the exact amounts. The miners go on only
        // when a test calls LetMinersWork.
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        return play;
    }

    /// <summary>
    /// The basket must remain a child of the mine while it is hidden: IsBasketShown looks it up
    /// after it was emptied, and Single throws if it is gone.
    /// </summary>
    static SceneObject Basket => WorldMapMine.Instance.Object.Children.Single(child => child.Name == "basket");

    static void TouchBasket() => Basket.GetComponentsInChildren<Button>().Single().Click();

    static bool IsBasketShown() => Basket.IsActive;

    static void LetMinersWork(float seconds)
    {
        // Calls the miners' update once for each frame's worth of time without stepping the world,
        // so minutes of mining pass while the rest of the game stands still.
        for (float elapsed = 0f; elapsed < seconds; elapsed += World.Current.DeltaTime)
            MinerData.Update();
    }
}
