using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class SpecialMarketTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(31)]    // the same day of the next month
    public void What_was_bought_is_gone_until_another_day(int daysLater)
    {
        using var play = Headless.NewPlayer(seed: 1);
        var market = new SpecialMarketData();
        market.CheckReset();
        List<eSpecialMarketItemID> offers = Offers(market);
        Assert.Equal(4, offers.Distinct().Count());
        market.GetMarketItemList()[1].DoPurchased();

        var loaded = new SpecialMarketData();
        loaded.SetData(market.ToJson());
        Assert.Equal([offers[0], offers[2], offers[3]], Offers(loaded));

        TimeManager.serverTime = TimeManager.serverTime.AddDays(daysLater);
        loaded.CheckReset();
        Assert.Equal((4, 0), (Offers(loaded).Count, loaded.purchasedItemList.Count));
    }

    /// <summary>The later the main server, the fewer offers; the latest have none for money. What only the cube of the first can use isn't sold elsewhere.</summary>
    [Theory]
    [InlineData(1, 40)]
    [InlineData(2, 38)]
    [InlineData(20, 33)]
    [InlineData(21, 25)]
    public void Each_group_of_main_servers_has_its_offers(int mainServer, int last)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        var market = new SpecialMarketData();
        HashSet<eSpecialMarketItemID> seen = [];
        for (int day = 0; day < 365; day++)
        {
            TimeManager.serverTime = TimeManager.serverTime.AddDays(1);
            market.CheckReset();
            seen.UnionWith(Offers(market));
        }
        Assert.Equal(last, (int)seen.Max());
        Assert.Equal(mainServer == 1, seen.Contains(eSpecialMarketItemID.MagicStone));
        if (mainServer > 20)
            Assert.DoesNotContain(seen, id => market.GetMarketInfo(id)!.GetNeedAsset() == eAssetType.Cash);
    }

    static List<eSpecialMarketItemID> Offers(SpecialMarketData market) => [.. market.GetMarketItemList().Select(offer => offer.marketItemID)];
}
