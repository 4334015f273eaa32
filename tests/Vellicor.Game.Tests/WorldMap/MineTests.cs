namespace Vellicor.Game.Tests;

/// <summary>The miners of the forest and the gold that they find, and the saves of the mines in the other regions.</summary>
public class MineTests
{
    static UserData User => DataManager.Instance.userData;
    static WorldMapMinerData MinerData => User.worldMapMinerData;
    static IceKingdomMineData MineData => User.iceKingdomMineData;

    /// <param name="gold">The gold of each find.</param>
    /// <param name="price">The gold that the next level costs.</param>
    [Theory]
    [InlineData(eMinerType.ProbationaryMiner, 1, 8, 1082)]
    [InlineData(eMinerType.ProbationaryMiner, 2, 11, 1684)]
    [InlineData(eMinerType.ExpertMiner, 1, 13, 2154)]
    public void Better_miners_find_more(eMinerType type, int level, int gold, int price)
    {
        using var play = Headless.NewPlayer(seed: 1);
        WorldMapMinerInfo miner = MinerData.minerList[(int)type];
        miner.level = level;
        Assert.Equal(gold, miner.GetGoldPerFind());
        Assert.Equal(price, miner.GetLevelUpPrice());
    }

    /// <summary>The computer was asleep for three hours, and the player already has the gold for one of them. A miner has 12 finds an hour with 8 gold each.</summary>
    [Fact]
    public void Miners_pay_for_each_hour_of_sleep_once()
    {
        using var play = Headless.NewPlayer(seed: 1);
        MinerData.minerList[0].Hire();
        long goldBefore = CountOwned(eAssetType.Gold);
        MinerData.PayAbsence(seconds: 3 * 3600, paid: 3600);
        Assert.Equal(goldBefore + 2 * 12 * 8, CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void The_first_levels_of_later_mines_need_more_experience() =>
        Assert.Equal([15, 30, 60, 90, 120, 150], Enumerable.Range(1, 6).Select(mine => Util.GetNeedExpForIceKingdomMineLevelUp(level: 1, mine)));

    /// <summary>On the first main server, there are crystals in the ice kingdom, too, and not only in hellfire.</summary>
    /// <param name="mine">The number of the mine. The ice kingdom has the first three.</param>
    [Theory]
    [InlineData(1, 1, eItemID.IceCrystal)]
    [InlineData(1, 4, eItemID.IceCrystal)]
    [InlineData(20, 1, eItemID.Fabric)]
    [InlineData(20, 4, eItemID.IceCrystal)]
    public void Some_mines_have_crystals(int mainServer, int mine, eItemID firstItem)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        Assert.Equal(firstItem, MineData.GetMine(mine).Items[0].asset.itemID);
    }

    [Fact]
    public void A_mine_keeps_the_started_item_when_it_is_emptied()
    {
        using var play = Headless.NewPlayer(seed: 1);
        MineData.LoadSave("[]");
        IceKingdomMineInfo mine = MineData.GetMine(1);
        mine.AddMiner();

        // In 125 minutes, each of the two miners finds two items, and works for 5 minutes on the next one.
        SkipTime(minutes: 125);
        Assert.Equal(4, IceKingdomMineData.Collect([mine]).Sum(item => item.amount));
        Assert.Equal(4, mine.exp);
        Assert.Equal("2026-01-05 11:00:00", mine.lastGetDate);
        Assert.Equal(4, User.mailData.mailList.Sum(mail => mail.assetList.Sum(item => item.amount)));

        // A full mine stands still, so no item is started.
        SkipTime(days: 5);
        Assert.Equal(96, mine.GetCollectableItemCount());
        Assert.Equal(0, mine.GetPercentageOfNextItems());
        mine.EmptyAndGainExperience();
        Assert.Equal(100, mine.exp);
        Assert.Equal(Util.Now(), mine.lastGetDate);
        Assert.Empty(IceKingdomMineData.Collect([mine]));
    }

    /// <param name="saved">The mines in the save, of which some are damaged or missing.</param>
    /// <param name="openMines">The numbers of the open mines, with a dash for each closed one.</param>
    [Theory]
    [InlineData(null, "1--4--")]
    [InlineData("[]", "1--4--")]
    [InlineData("""[{"isOpen":true,"exp":300,"lastGetDate":"2026-01-05 08:00:00","allocatedMiner":[{"allocated":true}]},{},{}]""", "12-4--")]
    [InlineData("""[null,{"isOpen":true,"lastGetDate":"?"},null,null,null,null,{"isOpen":true}]""", "12-4--")]
    public void The_first_mine_of_each_region_is_open_after_every_load(string? saved, string openMines)
    {
        using var play = Headless.NewPlayer(seed: 1);
        MineData.LoadSave(saved);
        Assert.Equal(openMines, string.Concat(MineData.mines.Select(mine => mine.IsOpenMine() ? mine.mineLevel.ToString() : "-")));
        SkipTime(hours: 2);
        Assert.All(MineData.mines, mine => Assert.Equal(mine.IsOpenMine(), mine.GetCollectableItemCount() > 0));
    }

    /// <summary>The gold of a night lies in the basket. However the game ends afterwards, the player gets this gold, and only once.</summary>
    /// <param name="endings">What happens before each restart. When the game is killed, it can't save any more.</param>
    [Theory]
    [InlineData("closed")]
    [InlineData("killed")]
    [InlineData("saved and killed")]
    [InlineData("emptied and killed")]
    [InlineData("saved and killed, saved and killed, emptied and killed")]
    public void Gold_in_the_basket_comes_once(string endings)
    {
        // In nine hours, a miner has 12 finds an hour with 8 gold each.
        const long goldOfNight = 9 * 12 * 8;

        // The miner goes on working between the restarts.
        const long maxNewGold = 100;

        Headless play = Headless.NewGame(seed: 3);
        try
        {
            play.TouchToStart();
            MinerData.minerList[0].Hire();
            play.CloseWindow();
            play = play.StartAgain(hoursLater: 9f);
            play.TouchToStart();
            Assert.Equal(goldOfNight, MinerData.GetGoldInBasket());

            GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
            long goldBefore = CountOwned(eAssetType.Gold);
            foreach (string ending in endings.Split(", "))
            {
                EndGame(play, ending);
                play = play.StartAgain(hoursLater: 0f);
                play.TouchToStart();
            }
            long goldAfter = CountOwned(eAssetType.Gold) + MinerData.GetGoldInBasket();
            Assert.InRange(goldAfter - goldBefore, goldOfNight, goldOfNight + maxNewGold);
        }
        finally
        {
            play.Dispose();
        }

        static void EndGame(Headless play, string ending)
        {
            if (ending == "closed")
            {
                play.CloseWindow();
                return;
            }
            if (ending == "saved and killed")
                DataManager.Instance.SaveNow();
            else if (ending == "emptied and killed")
                TouchBasket();
            play.Step(1f);
        }
    }

    /// <summary>Opens the mine, empties the basket, and returns to the map.</summary>
    static void TouchBasket()
    {
        User.SetHighestStageEver(eStageMode.Forest, 500);
        CloseWindows();
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.OnClick_ForestMine();
        Assert.Equal((true, false), (WorldMap.Instance.IsMineShown(), WorldMap.Instance.IsShown()));
        SceneObject basket = WorldMapMine.Instance.Object.Children.Single(child => child.Name == "basket");
        long gold = MinerData.GetGoldInBasket();
        basket.GetComponentsInChildren<Button>().Single().Click();
        Assert.False(basket.IsActive);
        Assert.Equal(Phrase.Gained(eAssetType.Gold, gold), ShownMessage);
        Captions.FindIconButton(WorldMapMine.Instance.Object, "map").Button.Click();
        Assert.Equal((false, true), (WorldMap.Instance.IsMineShown(), WorldMap.Instance.IsShown()));
    }

    [Fact]
    public void A_miner_is_hired_with_jewels_and_levelled_with_gold()
    {
        const long hiringPrice = 100, levelPrice = 1082;
        using var play = new ShellPlay();
        WorldMap.Instance.Init();
        User.SetHighestStageEver(eStageMode.Forest, 500);
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.OnClick_ForestMine();
        play.Step(0.2f);

        MinerRow row = WorldMapMine.Instance.Object.GetComponentsInChildren<MinerRow>().First();
        SceneObject button = row.Object.GetComponentsInChildren<PriceButton>().Single().Object;
        WorldMapMinerInfo miner = MinerData.minerList[0];
        Own(eAssetType.Jewel, hiringPrice);
        Own(eAssetType.Gold, levelPrice);
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);

        Assert.Contains("5분당 / 8 골드 생산", row.Object.GetVisibleTexts());

        PriceButton priceButton = button.GetRequiredComponent<PriceButton>();
        Assert.Equal((eAssetType.Jewel, hiringPrice), (priceButton.Asset, priceButton.Price));
        TouchAndCheck(expectedLevel: 1, expectedGold: levelPrice, nextPrice: levelPrice);
        Assert.Single(WorldMapMine.Instance.Object.GetComponentsInChildren<MapFigure>());
        Assert.Contains("5분당 / 8 → 11 골드 생산", row.Object.GetVisibleTexts());    // now and after the next level
        TouchAndCheck(expectedLevel: 2, expectedGold: 0, nextPrice: 1684);
        TouchAndCheck(expectedLevel: 2, expectedGold: 0, nextPrice: 1684);
        Assert.Equal(eWindowType.NotEnoughAssetConfirm, ShownWindow);
        CloseWindows();
        play.Touch(Captions.FindIconButton(WorldMapMine.Instance.Object, "question").Object);
        Assert.Equal(eWindowType.SimpleOK, ShownWindow);

        void TouchAndCheck(int expectedLevel, long expectedGold, long nextPrice)
        {
            CloseWindows();
            play.Touch(button);
            Assert.True(miner.purchased);
            Assert.Equal(expectedLevel, miner.level);
            string[] texts = [.. row.Object.GetComponentsInChildren<Label>().Select(label => label.Text)];
            Assert.Contains($"수습 광부 Lv.{expectedLevel}", texts);
            Assert.Contains(Captions.LevelUp, texts);
            Assert.Equal(0, CountOwned(eAssetType.Jewel));
            Assert.Equal(expectedGold, CountOwned(eAssetType.Gold));
            Assert.Equal((eAssetType.Gold, nextPrice), (priceButton.Asset, priceButton.Price));
        }
    }

    /// <summary>At first, the player looks at another tab. In the mine, a bar shows how near the next find is, and the gold of the find rises above the miner.</summary>
    [Fact]
    public void A_miner_finds_gold_every_five_minutes()
    {
        const int goldPerFind = 8, highFrameRate = 2;    // With a lower one, no amounts fly up.
        using var play = new ShellPlay();
        GameOption.SetOptionValue(eOptionType.GameFPS, highFrameRate);
        WorldMap.Instance.Init();
        User.SetHighestStageEver(eStageMode.Forest, 500);
        MinerData.minerList[0].Hire();
        MinerData.FillBasketAndStartMining();
        long goldBefore = CountOwned(eAssetType.Gold);
        LetMinersWork(seconds: 299f);
        Assert.Equal(goldBefore, CountOwned(eAssetType.Gold));
        LetMinersWork(seconds: 2f);
        Assert.Equal(goldBefore + goldPerFind, CountOwned(eAssetType.Gold));

        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.OnClick_ForestMine();
        LetMinersWork(seconds: 150f);
        play.Step(0.7f);
        Assert.Equal(0.5f, WorldMapMine.Instance.Object.GetComponentsInChildren<ProgressBar>().First().Value, tolerance: 0.02f);
        LetMinersWork(seconds: 150f);
        Assert.Contains($"+{goldPerFind}", WorldMapMine.Instance.Object.GetVisibleTexts());

        static void LetMinersWork(float seconds)
        {
            for (float elapsed = 0f; elapsed < seconds; elapsed += World.Current.DeltaTime)
                MinerData.Update();
        }
    }
}
