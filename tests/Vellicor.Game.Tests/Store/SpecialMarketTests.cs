/*
 * Checks which offers SpecialMarketData has on a day, how date, main server and purchases change
 * them, and that a purchase survives saving. Each test makes its own player and disposes of it at
 * the end. Time is moved by SkipTime, BeginNextDay or the server time, and StartNewDayIfDue has to
 * follow before the offers of the new day are read.
 */
using static Vellicor.Game.eSpecialMarketItemID;

namespace Vellicor.Game.Tests;

public class SpecialMarketTests
{
    /// <summary>
    /// Looked up again at each use, so it belongs to the player made last and is of use only after
    /// Headless.NewPlayer.
    /// </summary>
    static SpecialMarketData Market => DataManager.Instance.userData.specialMarketData;

    /// <summary>
    /// Reduces offers to their ids, so that those of two separate markets can be compared. Bought
    /// offers are missing from the list.
    /// </summary>
    static List<eSpecialMarketItemID> GetTodaysOffers(SpecialMarketData market) => [.. market.GetTodaysOffers().Select(offer => offer.marketItemID)];

    [Fact]
    public void A_bought_offer_is_still_sold_out_when_the_game_is_started_again()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Market.StartNewDayIfDue();
        SpecialMarketInfo boughtOffer = Market.GetTodaysOffers()[1];
        // The ids are copied into a list here, before the purchase; only the filter runs later. So
        // three of the four are expected.
        IEnumerable<eSpecialMarketItemID> otherOffers = GetTodaysOffers(Market).Where(offer => offer != boughtOffer.marketItemID);

        Delivery.Create(boughtOffer).Grant();
        var marketAfterStart = new SpecialMarketData();
        // StartNewDayIfDue isn't called on the new market, so the offers and the purchase must
        // both come from the save.
        marketAfterStart.LoadSave(Market.ToJson());

        Assert.Equal(otherOffers, GetTodaysOffers(marketAfterStart));
    }

    [Theory]
    [InlineData("the next day")]
    [InlineData("the same day of the next month")]
    public void On_another_day_the_market_has_four_offers_again_whatever_was_bought(string day)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Market.StartNewDayIfDue();
        Delivery.Create(Market.GetTodaysOffers()[1]).Grant();

        // The 31 days give the same day number if the month has 31 days, as from 5 January to 5
        // February. A market that compared only day numbers would keep the old offers.
        SkipTime(days: day == "the next day" ? 1 : 31);
        Market.StartNewDayIfDue();

        Assert.Equal(4, GetTodaysOffers(Market).Distinct().Count());
    }

    /// <summary>He buys everything on each day. The same offers come back on later days.</summary>
    [Fact]
    public void On_each_day_of_a_year_the_market_has_four_different_offers_whatever_the_player_has_bought_before()
    {
        using var play = Headless.NewPlayer(seed: 1);

        for (int day = 0; day < 365; day++)
        {
            Market.StartNewDayIfDue();

            Assert.Equal(4, GetTodaysOffers(Market).Distinct().Count());
            // Marks the offers without delivering them. ToList makes a copy first, so the loop
            // doesn't depend on the market's own list.
            Market.GetTodaysOffers().ToList().ForEach(offer => offer.MarkAsBought());
            BeginNextDay();
        }
    }

    [Theory]
    //          player  date          offers of the day
    [InlineData(1,      "2026-01-05", new[] { Sword1, BlessingJewel10, WorldMapResetTicket5, Potion10A5 })]
    [InlineData(2,      "2026-01-05", new[] { Sword1, BlessingJewel10, WorldMapResetTicket5, Potion10A5 })]
    [InlineData(1,      "2026-01-13", new[] { Staff2, Honor200, Potion10A3, ReinforcedJewelPiece })]
    [InlineData(1,      "2026-02-01", new[] { Bow1, DragonHeart20, ReinforcedFabric, SoulDust })]
    public void All_players_find_the_same_offers_because_only_the_date_decides(int player, string date, eSpecialMarketItemID[] offers)
    {
        using var play = Headless.NewPlayer(seed: (ulong)player);

        // The date must be set before the day is started, because the offers are chosen then.
        TimeManager.serverTime = $"{date} 12:00:00".ToDateTime();
        Market.StartNewDayIfDue();

        // Sorted by enum value, so the ids in the table above must be written in that order too
        // and not in the order of the window.
        Assert.Equal(offers, GetTodaysOffers(Market).Order());
    }

    /// <summary>The window of the market can stay open over midnight.</summary>
    [Fact]
    public void An_offer_of_yesterday_cant_be_bought_any_more()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Market.StartNewDayIfDue();
        SpecialMarketInfo offer = Market.GetTodaysOffers()[0];
        bool wasOffered = offer.IsOffered();

        BeginNextDay();

        // The offer object is kept over midnight without starting the new day in the market, so
        // IsOffered has to notice the change of day itself.
        Assert.True(wasOffered);
        Assert.False(offer.IsOffered());
    }

    /// <summary>The first main servers have the regions for which the materials are made. The newest ones sell nothing for coins.</summary>
    [Theory]
    //          main server  magic stones  crystals  offers for coins
    [InlineData(1,           true,         true,     true)]
    [InlineData(2,           false,        true,     true)]
    [InlineData(20,          false,        false,    true)]
    [InlineData(21,          false,        false,    false)]
    public void The_newer_a_main_server_is_the_fewer_kinds_of_offers_come_within_a_year(int mainServer, bool hasMagicStones, bool hasCrystals, bool hasOffersForCoins)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);

        // Gathers the offers of 365 days, so a false below means that such an offer came on none
        // of them. Servers 20 and 21 lie on both sides of the limit for coins, 1 and 2 on both
        // sides of that for magic stones.
        HashSet<SpecialMarketInfo> offers = [];
        for (int day = 0; day < 365; day++)
        {
            Market.StartNewDayIfDue();
            offers.UnionWith(Market.GetTodaysOffers());
            BeginNextDay();
        }

        Assert.Equal(hasMagicStones, offers.Any(offer => offer.GetGoods().itemID == eItemID.MagicStone));
        Assert.Equal(hasCrystals, offers.Any(offer => offer.GetGoods().itemID == eItemID.PurifiedCrystal));
        Assert.Equal(hasOffersForCoins, offers.Any(offer => offer.GetPriceAsset() == eAssetType.Cash));
    }
}
