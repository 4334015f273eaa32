namespace Vellicor.Game.Tests;

/// <summary>
/// The game gives its players coins, which buy what other games sell for money. They must bring about as much as playing does: then it is a real choice
/// what to buy.
/// </summary>
public class CoinTests
{
    const float MinutesPerDay = 15f;

    /// <summary>What a player has got after a quarter of an hour a day.</summary>
    sealed record Earnings(long Coins, long Jewels);

    /// <summary>Coins pay for packs of jewels. Jewels also come from battles, quests and gifts.</summary>
    [Fact, Trait("Length", "Long")]
    public void The_coins_of_a_month_buy_about_as_many_jewels_as_a_month_of_playing_brings()
    {
        Earnings firstDay = Play(days: 1);
        Earnings month = Play(days: 31);

        float boughtJewels = GetJewelsForCoins(month.Coins - firstDay.Coins);
        TestContext.Current.TestOutputHelper?.WriteLine($"A month earns {month.Jewels} jewels, and its coins buy {boughtJewels:0}.");
        Assert.InRange(boughtJewels, 0.7f * month.Jewels, 1.5f * month.Jewels);
    }

    [Fact]
    public void The_coins_of_the_first_day_buy_one_of_the_cheapest_products_and_not_two()
    {
        int lowestPrice = Global.Products.Min(product => product.Coins);

        Earnings firstDay = Play(days: 1);

        Assert.InRange(firstDay.Coins, lowestPrice, 2 * lowestPrice - 1);
    }

    /// <summary>Plays a new game for a quarter of an hour a day, and uses all features every five minutes.</summary>
    static Earnings Play(int days)
    {
        var skilledPlayer = new SkilledPlayer();
        Dictionary<eAssetType, long> earnedAmounts = [];
        long coins = 0;
        using var player = new DailyPlayer(seed: 3)
        {
            UseFeatures = game =>
            {
                IncomeCounter.StartCounting(game.World, earnedAmounts);
                skilledPlayer.UseAllFeatures(game);
                coins = FullPurse.CountReal(game);
            },
        };
        for (int day = 1; day <= days; day++)
        {
            player.Play(MinutesPerDay);
            if (day < days)
                player.CloseAndReturn(hours: 24f - MinutesPerDay / 60f);
        }
        return new Earnings(coins, earnedAmounts[eAssetType.Jewel]);
    }

    /// <summary>The jewels that the player gets for coins. Every second pack contains twice as many, so a pack counts one and a half times on average.</summary>
    static float GetJewelsForCoins(long coins)
    {
        const float averageFactor = 1.5f;
        const int jewelsPerPack = 5200;
        int packPrice = Global.Products.First(product => product.ID == Global.JEWEL3).Coins;
        return coins * averageFactor * jewelsPerPack / packPrice;
    }
}
