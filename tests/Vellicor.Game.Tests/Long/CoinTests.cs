namespace Vellicor.Game.Tests;

/// <summary>
/// The game gives its players coins, which buy what other games sell for money. They must bring about as much as playing does: then it is a real choice
/// what to buy.
/// </summary>
public class CoinTests
{
    [Fact, Trait("Length", "Long")]
    public void A_months_coins_buy_about_what_a_month_of_playing_earns()
    {
        const int days = 30;
        const float minutesPerDay = 15f;
        var skilledPlayer = new SkilledPlayer();
        Dictionary<eAssetType, long> earnedAmounts = [];
        List<long> coinAmounts = [];
        using var player = new DailyPlayer(seed: 3)
        {
            UseFeatures = game =>
            {
                IncomeCounter.StartCounting(game.World, earnedAmounts);
                skilledPlayer.UseAllFeatures(game);
                coinAmounts.Add(FullPurse.CountReal(game));
            },
        };
        for (int day = 0; day <= days; day++)
        {
            player.Play(minutesPerDay);
            player.CloseAndReturn(hours: 24f - minutesPerDay / 60f);
        }

        long coinsOfFirstDay = coinAmounts[0];
        long coinsOfMonth = coinAmounts[^1] - coinsOfFirstDay;
        long earnedJewels = earnedAmounts[eAssetType.Jewel];
        float boughtJewels = GetJewelsForCoins(coinsOfMonth);
        int lowestPrice = Global.Products.Min(product => product.Coins);
        TestContext.Current.TestOutputHelper?.WriteLine(
            $"A month earns {string.Join(", ", earnedAmounts.Select(asset => $"{asset.Value} {asset.Key}"))}; its {coinsOfMonth} coins buy {boughtJewels:0} jewels, "
            + $"the first day's {coinsOfFirstDay} a pack for {lowestPrice}.");
        Assert.InRange(boughtJewels, earnedJewels * 0.7f, earnedJewels * 1.5f);
        // The coins of the first day buy exactly one of the cheapest products.
        Assert.Equal(1, coinsOfFirstDay / lowestPrice);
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
