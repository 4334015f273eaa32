namespace Vellicor.Game.Tests;

/// <summary>
/// A month of a player who only looks after the forest: the world map is open for an hour each day, and the game is closed for the other 23. The month is
/// played once, and each test looks at a part of what has happened.
/// </summary>
[Collection(nameof(RunsAlone))]
public class ForestMonthTests
{
    const int DaysOfMonth = 30, HoursAway = 23;

    /// <summary>What the three miners find in an hour: 8 gold every 5 minutes, 11 gold every 4 minutes, and 13 gold every 3 minutes.</summary>
    const int GoldPerHour = 12 * 8 + 15 * 11 + 20 * 13;

    static readonly Lazy<List<Day>> month = new(PlayMonth);

    /// <summary>What the player has found on a day.</summary>
    /// <param name="GoldInBasket">What the miners have found while the game was closed.</param>
    /// <param name="Gold">What the miners have found in the hour in which the map was open. Like wood, flowers and ore, it is only counted on some days.</param>
    /// <param name="MineLevel">The level of the first mine of the ice kingdom.</param>
    /// <param name="MailedMaterials">How many mails have brought wood, flowers or ore, which the storage has room for.</param>
    /// <param name="GiftedGold">What other players have left on the map.</param>
    sealed record Day(int Number, long GoldInBasket, long Gold, int Wood, int Flowers, int Ore, int MineLevel, int MailedMaterials, long GiftedGold, long UsedMemory);

    static UserData Player => DataManager.Instance.userData;

    static IEnumerable<Day> CountedDays => month.Value.Where(day => IsCounted(day.Number));

    [Fact, Trait("Length", "Long")]
    public void In_the_whole_month_the_three_miners_find_as_much_gold_as_their_rows_promise()
    {
        const int goldOfLatestFinds = 8 + 11 + 13;    // Each miner may have begun one of his finds before the hour.

        Assert.All(CountedDays, day => Assert.Equal(HoursAway * GoldPerHour, day.GoldInBasket));
        Assert.All(CountedDays, day => Assert.InRange(day.Gold, GoldPerHour - goldOfLatestFinds, GoldPerHour));
    }

    /// <summary>The last find of each place may still wait for the one who carries it home.</summary>
    [Fact, Trait("Length", "Long")]
    public void In_the_whole_month_an_hour_brings_8_pieces_of_wood_10_flowers_and_30_pieces_of_ore()
    {
        Assert.All(CountedDays, day => Assert.InRange(day.Wood, 7, 8));
        Assert.All(CountedDays, day => Assert.InRange(day.Flowers, 9, 10));
        Assert.All(CountedDays, day => Assert.InRange(day.Ore, 28, 30));
    }

    [Fact, Trait("Length", "Long")]
    public void What_the_workers_find_comes_by_mail_on_no_day_because_the_storage_has_room_for_it() =>
        Assert.All(month.Value, day => Assert.Equal(0, day.MailedMaterials));

    /// <summary>Its level rises after 15, 40, 78, 127, 187 and 257 found items.</summary>
    [Theory, Trait("Length", "Long")]
    //          day  level
    [InlineData(2,   2)]
    [InlineData(13,  5)]
    [InlineData(30,  7)]
    public void The_first_mine_of_the_ice_kingdom_rises_to_level_7_in_a_month(int day, int level) =>
        Assert.Equal(level, month.Value.Single(playedDay => playedDay.Number == day).MineLevel);

    [Fact, Trait("Length", "Long")]
    public void The_twenty_other_players_on_the_map_leave_some_hundred_gold_a_day()
    {
        double giftedGoldPerDay = month.Value.Average(day => day.GiftedGold);

        Assert.InRange(giftedGoldPerDay, 100.0, 2000.0);
    }

    [Fact, Trait("Length", "Long")]
    public void In_a_month_on_the_map_the_game_needs_hardly_more_memory_than_in_the_first_days()
    {
        const long fourMegabytes = 4 << 20;

        Assert.InRange(month.Value[^1].UsedMemory, 0, month.Value[4].UsedMemory + fourMegabytes);
    }

    static bool IsCounted(int day) => day is 2 or 13 or 30;

    static List<Day> PlayMonth()
    {
        List<Day> days = [];
        Headless game = Headless.NewGame(seed: 9);
        try
        {
            game.TouchToStart();
            foreach (WorldMapMinerInfo miner in Player.worldMapMinerData.minerList)
                miner.Hire();
            for (int number = 1; number <= DaysOfMonth; number++)
            {
                Day day = Visit(game, number);
                game.CloseWindow();
                game = game.StartAgain(HoursAway);
                game.TouchToStart();

                IceKingdomMineInfo mine = Player.iceKingdomMineData.mines[0];
                mine.EmptyAndGainExperience();
                days.Add(day with { MineLevel = mine.GetLevel(), UsedMemory = GC.GetTotalMemory(forceFullCollection: true) });
            }
            return days;
        }
        finally
        {
            game.Dispose();
        }
    }

    /// <summary>Spends an hour on the world map, and collects what the others have left there.</summary>
    static Day Visit(Headless game, int number)
    {
        CloseWindows();
        foreach (ItemInfo item in StorageManager.Instance.GetItems().ToList())
            StorageManager.Instance.RemoveItem(item);
        OpenTab(eMainMenu.WorldMap);

        if (IsCounted(number))
            GameManager.Instance.SetPause(ePauseReason.Player, pause: true);    // No victory may bring gold.
        long goldInBasket = Player.worldMapMinerData.GetGoldInBasket();
        long goldBefore = CountOwned(eAssetType.Gold);
        WaitAnHour(game);
        long gold = CountOwned(eAssetType.Gold) - goldBefore;
        GameManager.Instance.SetPause(ePauseReason.Player, pause: false);

        int mailedMaterials = Player.mailData.mailList.SelectMany(mail => mail.assetList).Count(asset => IsFoundInForest(asset.itemID));
        long giftedGold = WorldMap.Instance.GetGoldOfAllGifts();
        var day = new Day(
            number, goldInBasket, gold,
            Wood: CountStoredItems(item => item.IsLumber()), Flowers: CountStoredItems(item => item.IsFlower()), Ore: CountStoredItems(item => item.IsOre()),
            MineLevel: 0, mailedMaterials, giftedGold, UsedMemory: 0);
        WorldMap.Instance.CollectAllGifts();
        return day;
    }

    static bool IsFoundInForest(eItemID item) => item
        is >= eItemID.Flower1 and <= eItemID.Flower5
        or >= eItemID.Lumber1 and <= eItemID.Lumber3
        or >= eItemID.Ore1 and <= eItemID.Ore5;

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
