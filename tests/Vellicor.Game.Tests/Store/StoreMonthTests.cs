namespace Vellicor.Game.Tests;

/// <summary>Offers of the store that depend on the day of an earlier purchase, in a whole game that the player starts again on other days.</summary>
public sealed class StoreMonthTests : PurchasePlay, IDisposable
{
    /// <summary>When each new game begins.</summary>
    static readonly DateTime firstDay = new(2026, 1, 5);

    Headless play = Headless.NewGame(seed: 5);

    public StoreMonthTests()
    {
        play.TouchToStart();
        WaitUntil(() => User.mailData.mailList.Count > 0, seconds: 20f);    // jewels for new players
    }

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_monthly_package_can_be_bought_again_after_four_weeks_and_then_contains_another_jewel()
    {
        StoreInfo Package() => FindOffer(eStoreItemID.MonthlyPackage);
        ComeOn(firstDay);
        BuyWithCoins(eStoreItemID.MonthlyPackage);
        eItemID firstJewel = Package().GetPackageContents()[0].itemID;
        bool isBuyableAtOnce = Package().IsBuyableNow();

        ComeOn(firstDay.AddDays(27));
        bool isBuyableAfter27Days = Package().IsBuyableNow();
        ComeOn(firstDay.AddDays(29));

        Assert.False(isBuyableAtOnce);
        Assert.False(isBuyableAfter27Days);
        Assert.True(Package().IsBuyableNow());
        Assert.NotEqual(firstJewel, Package().GetPackageContents()[0].itemID);
    }

    /// <summary>On the 1st and the 15th of each month, the purchases are counted anew.</summary>
    [Fact]
    public void Every_second_pack_of_jewels_in_half_a_month_gives_twice_as_many()
    {
        List<long> jewels = [];
        foreach (int day in (int[])[12, 13, 14, 15, 16])
        {
            ComeOn(new DateTime(2026, 1, day));
            jewels.Add(BuyWithCoins(eStoreItemID.CashToJewel1));
        }

        Assert.Equal([Jewels, 2 * Jewels, Jewels, Jewels, 2 * Jewels], jewels);
    }

    /// <summary>Closes the game, and starts it again on the evening of a day.</summary>
    void ComeOn(DateTime day)
    {
        play.CloseWindow();
        play = play.StartAgain((float)(day.AddHours(21) - Util.GetNowDateTime()).TotalHours);
        play.TouchToStart();
        Wait(seconds: 5f);
        CloseWindows();
    }

    /// <returns>The jewels that the purchase has brought by mail.</returns>
    long BuyWithCoins(eStoreItemID offer)
    {
        FullPurse.Give(play);
        long jewelsBefore = MailedJewels;
        Purchase purchase = Buy(FindOffer(offer));
        WaitUntil(() => purchase.Results.Count > 0, seconds: 5f);
        return MailedJewels - jewelsBefore;
    }
}
