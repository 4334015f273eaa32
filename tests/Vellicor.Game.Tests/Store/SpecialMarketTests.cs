namespace Vellicor.Game.Tests;

public class SpecialMarketTests
{
    static List<eSpecialMarketItemID> GetOffers(SpecialMarketData market) => [.. market.GetTodaysOffers().Select(offer => offer.marketItemID)];

    [Theory]
    [InlineData(1)]
    [InlineData(31)]    // the same day of the next month
    public void A_bought_offer_stays_sold_out_until_another_day(int daysLater)
    {
        using var play = Headless.NewPlayer(seed: 1);
        var market = new SpecialMarketData();
        market.StartNewDayIfDue();
        List<eSpecialMarketItemID> offers = GetOffers(market);
        Assert.Equal(4, offers.Distinct().Count());
        market.GetTodaysOffers()[1].MarkAsBought();

        var loadedMarket = new SpecialMarketData();
        loadedMarket.LoadSave(market.ToJson());
        Assert.Equal([offers[0], offers[2], offers[3]], GetOffers(loadedMarket));

        SpecialMarketInfo offerOfToday = loadedMarket.GetTodaysOffers()[0];
        Assert.True(offerOfToday.IsOffered());
        TimeManager.serverTime = TimeManager.serverTime.AddDays(daysLater);
        Assert.False(offerOfToday.IsOffered());
        Assert.Equal((4, 0), (GetOffers(loadedMarket).Count, loadedMarket.purchasedItemList.Count));
    }

    /// <summary>
    /// The newer a main server is, the fewer offers it has, and the newest ones have none for money. Materials that only the magic cube of the first main
    /// server can use aren't sold elsewhere.
    /// </summary>
    [Theory]
    //          server  highestOfferID
    [InlineData(1,      40)]
    [InlineData(2,      38)]
    [InlineData(20,     33)]
    [InlineData(21,     25)]
    public void Each_group_of_main_servers_has_its_own_offers(int mainServer, int highestOfferID)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        var market = new SpecialMarketData();
        HashSet<eSpecialMarketItemID> offersOfYear = [];
        for (int day = 0; day < 365; day++)
        {
            SkipTime(days: 1);
            market.StartNewDayIfDue();
            offersOfYear.UnionWith(GetOffers(market));
        }
        Assert.Equal(highestOfferID, (int)offersOfYear.Max());
        Assert.Equal(mainServer == 1, offersOfYear.Contains(eSpecialMarketItemID.MagicStone));
        if (mainServer > 20)
            Assert.DoesNotContain(offersOfYear, id => market.FindOffer(id)!.GetPriceAsset() == eAssetType.Cash);
    }
}
