namespace Vellicor.Game.Tests;

/// <summary>A month of a player who only looks after the forest: the world map is open for an hour each day, and the game is closed for the other 23.</summary>
[Collection(nameof(RunsAlone))]
public class ForestMonthTests
{
    const int HoursAway = 23;

    static UserData Player => DataManager.Instance.userData;
    static long Gold => CountOwned(eAssetType.Gold);

    [Fact, Trait("Length", "Long")]
    public void A_month_in_the_forest_brings_what_its_rules_say()
    {
        const int days = 30;
        const int firstMeasuredDay = 5;
        const long maxMemoryGrowth = 4 << 20;
        long usualMemory = 0;
        long giftedGold = 0;
        Headless game = Headless.NewGame(seed: 9);
        try
        {
            game.TouchToStart();
            foreach (WorldMapMinerInfo miner in Player.worldMapMinerData.minerList)
                miner.Hire();
            for (int day = 1; day <= days; day++)
            {
                bool isCheckedDay = day is 2 or 13 or 30;
                Visit(game, isCheckedDay);
                giftedGold += WorldMap.Instance.GetGoldOfAllGifts();
                WorldMap.Instance.CollectAllGifts();
                game.CloseWindow();
                game = game.StartAgain(HoursAway);
                game.TouchToStart();

                IceKingdomMineInfo mine = Player.iceKingdomMineData.mines[0];
                mine.EmptyAndGainExperience();
                if (isCheckedDay)
                    Assert.Equal(GetExpectedMineLevel(day), mine.GetLevel());
                if (day == firstMeasuredDay)
                    usualMemory = GC.GetTotalMemory(forceFullCollection: true);
            }

            // Some of the twenty other players on the map leave a hundred gold in an hour.
            Assert.InRange(giftedGold, days * 100, days * 2000);
            Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 0, usualMemory + maxMemoryGrowth);
        }
        finally
        {
            game.Dispose();
        }
    }

    /// <summary>The level of the first mine of the ice kingdom. It rises after 15, 40, 78, 127, 187 and 257 found items.</summary>
    static int GetExpectedMineLevel(int day) => day switch
    {
        2 => 2,
        13 => 5,
        _ => 7,
    };

    /// <summary>Spends an hour on the world map. What the workers find must get into the storage, and not into the mails.</summary>
    static void Visit(Headless game, bool isYieldChecked)
    {
        CloseWindows();
        foreach (ItemInfo item in StorageManager.Instance.GetItems().ToList())
            StorageManager.Instance.RemoveItem(item);
        OpenTab(eMainMenu.WorldMap);
        if (isYieldChecked)
            CheckYieldOfHour(game);
        else
            WaitAnHour(game);
        Assert.DoesNotContain(Player.mailData.mailList.SelectMany(mail => mail.assetList), asset => IsFoundInForest(asset.itemID));
    }

    static bool IsFoundInForest(eItemID item) => item
        is >= eItemID.Flower1 and <= eItemID.Flower5
        or >= eItemID.Lumber1 and <= eItemID.Lumber3
        or >= eItemID.Ore1 and <= eItemID.Ore5;

    /// <summary>
    /// Checks what the miners and workers bring in an hour. The three miners bring 8 gold every 5 minutes, 11 gold every 4 minutes, and 13 gold every
    /// 3 minutes. The battles are paused, so that no other gold comes in.
    /// </summary>
    static void CheckYieldOfHour(Headless game)
    {
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        Assert.Equal(HoursAway * (12 * 8 + 15 * 11 + 20 * 13), Player.worldMapMinerData.GetGoldInBasket());
        long goldBefore = Gold;
        WaitAnHour(game);
        // Each miner may have begun one of the periods before the hour.
        const int minGold = 11 * 8 + 14 * 11 + 19 * 13;
        const int maxGold = 12 * 8 + 15 * 11 + 20 * 13;
        Assert.InRange(Gold - goldBefore, minGold, maxGold);

        // The last find of each place may still wait for the worker.
        Assert.InRange(CountStoredItems(item => item.IsLumber()), 7, 8);
        Assert.InRange(CountStoredItems(item => item.IsFlower()), 9, 10);
        Assert.InRange(CountStoredItems(item => item.IsOre()), 28, 30);
        GameManager.Instance.SetPause(ePauseReason.Player, pause: false);
    }

    /// <summary>Lets the game run for an hour. Windows are closed each minute, because the map gets no news of other players behind them.</summary>
    static void WaitAnHour(Headless game)
    {
        for (int minute = 0; minute < 60; minute++)
        {
            CloseWindows();
            game.PlayUntil(() => !GuideManager.Instance.IsShown(), seconds: 10f);
            game.Step(60f);
        }
    }

    static int CountStoredItems(Predicate<ItemInfo> condition) => StorageManager.Instance.GetItems().FindAll(condition).Sum(item => item.count);
}
