using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>
/// A player who comes each evening just before midnight, from the 5th of January on. He takes the gifts, buys packages, and visits the special market, which
/// stays open until the next day has begun.
/// </summary>
public sealed class StoreMonthTests : IDisposable
{
    /// <summary>
    /// What is expected on each evening: the jewels of the attendance reward (0 if the player doesn't come), the offers of the market, and the number of mails
    /// after the purchase of a pack of jewels (0 if none is bought).
    /// </summary>
    static readonly (int AttendanceJewels, int[] Offers, int PackMails)[] evenings =
    [
        // January
        (30,  [0, 6, 11, 16],   0),
        (50,  [19, 25, 30, 4],  0),
        (70,  [3, 8, 13, 18],   0),
        (90,  [16, 22, 27, 32], 0),
        (120, [0, 5, 10, 15],   0),
        (150, [14, 19, 24, 29], 0),
        (180, [33, 2, 7, 12],   0),
        (210, [11, 16, 21, 26], 0),
        (250, [30, 4, 9, 14],   1),    // the 13th
        (300, [8, 13, 18, 23],  2),
        (300, [27, 32, 1, 6],   1),    // the 15th, on which the number of purchases is reset
        (300, [5, 10, 15, 20],  2),
        (300, [24, 29, 3, 8],   1),
        (0,   [2, 7, 12, 17],   0),    // The player doesn't come.
        (30,  [21, 26, 31, 0],  0),
        (50,  [4, 9, 14, 19],   0),
        (70,  [18, 23, 28, 33], 0),
        (90,  [1, 6, 11, 16],   0),
        (120, [15, 20, 25, 30], 0),
        (150, [3, 8, 13, 18],   0),
        (180, [12, 17, 22, 27], 0),
        (210, [31, 0, 5, 10],   0),
        (250, [9, 14, 19, 24],  0),
        (300, [28, 33, 2, 7],   0),
        (300, [6, 11, 16, 21],  0),
        (300, [25, 30, 4, 9],   0),
        (300, [3, 8, 13, 18],   2),
        // February
        (300, [22, 27, 33, 2],  1),
        (300, [0, 5, 11, 16],   2),
        (300, [19, 25, 30, 4],  0),
        (300, [3, 8, 13, 18],   0),
        (300, [16, 22, 27, 32], 0),
        (300, [0, 5, 10, 15],   0),
    ];

    Headless play = Headless.NewGame(seed: 5);

    static WindowManager Windows => WindowManager.Instance;
    static UserData User => DataManager.Instance.userData;
    static List<MailInfo> Mails => User.mailData.mailList;
    static IEnumerable<int> MarketOffers => User.specialMarketData.GetTodaysOffers().Select(offer => (int)offer.marketItemID);

    public void Dispose() => play.Dispose();

    [Fact, Trait("Length", "Long")]
    public void Rewards_gifts_packages_and_the_market_follow_the_calendar_for_a_month()
    {
        const int daysOfPackage = 30, dailyJewels = 400;
        long jewelsOfDailyPackage = 0;
        play.TouchToStart();
        for (int day = 0; day < evenings.Length; day++)
        {
            var (attendanceJewels, offers, packMails) = evenings[day];
            if (attendanceJewels == 0)
                continue;
            StartEvening(day);
            jewelsOfDailyPackage += RemoveMailsOfDailyPackage();
            TakeGifts(attendanceJewels);
            BuyPackages(day);
            if (packMails > 0)
                Assert.Equal((day, packMails), (day, Buy(eStoreItemID.CashToJewel1)));
            VisitMarket(day, offers);
        }
        Assert.Equal(daysOfPackage * dailyJewels, jewelsOfDailyPackage);
    }

    /// <summary>Starts the game again on the evening of a day, and waits until the server has sent its news and the first hourly gift is ready.</summary>
    void StartEvening(int day)
    {
        DateTime evening = new DateTime(2026, 1, 5, 23, 56, 0).AddDays(day);
        play.CloseWindow();
        play = play.StartAgain((float)(evening - Util.GetNowDateTime()).TotalHours);
        play.TouchToStart();
        FullPurse.Give(play);
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        play.PlayUntil(() => Windows.IsTopWindow(eWindowType.AutoBattleResult), seconds: 10f);
        Windows.CloseWindow(eWindowResult.Close);
        play.Step(70f);
    }

    /// <summary>Claims the attendance reward, the event gift and the hourly gift twice. Each of them must come once.</summary>
    void TakeGifts(int attendanceJewels)
    {
        int mailsBefore = Mails.Count;
        for (int i = 0; i < 2; i++)
        {
            AttendanceReward.Instance.Claim(_ => { });
            EventGift.Instance.OnClick_Gift();
            HourlyGift.Instance.OnClick_Gift();
            play.Step(2f);
            CloseWindows();
        }
        Assert.Equal([1, 1, 3], Mails.Skip(mailsBefore).Select(mail => mail.assetList.Count).Order());
        Assert.Contains(Mails.Skip(mailsBefore), mail => mail.assetList is [{ assetType: Jewel } jewels] && jewels.amount == attendanceJewels);
    }

    /// <summary>Buys the daily package on the first day, and the monthly package twice. It can be bought again after four weeks, with another socket jewel.</summary>
    void BuyPackages(int day)
    {
        const int dailyPackageDay = 0, monthlyPackageDay = 4, nextMonthlyPackageDay = 32;
        if (day == nextMonthlyPackageDay)
            play.Step(5f);    // The four weeks began some seconds later in the evening.
        StoreInfo monthlyPackage = User.storeData.FindOffer(eStoreItemID.MonthlyPackage)!;
        bool isBuyable = day is <= monthlyPackageDay or >= nextMonthlyPackageDay;
        Assert.Equal((day, isBuyable), (day, monthlyPackage.IsBuyableNow()));

        if (day is monthlyPackageDay or nextMonthlyPackageDay)
        {
            int mailsBefore = Mails.Count;
            Assert.Equal(2, Buy(eStoreItemID.MonthlyPackage));
            IEnumerable<AssetInfoClass> goods = Mails.Skip(mailsBefore).SelectMany(mail => mail.assetList);
            Assert.Equal([(Item, 1L), (Jewel, 80_000L), (HonorPoint, 2000L), (GoldBuff, 72L), (Speed3X, 120L)],
                goods.Select(asset => (asset.assetType, (long)asset.amount)));
            Assert.Equal(day == monthlyPackageDay ? eItemID.LegendJewel6 : eItemID.LegendJewel98, Mails[mailsBefore].assetList[0].itemID);
        }
        if (day == dailyPackageDay)
            Assert.Equal(0, Buy(eStoreItemID.DailyJewelPackage));
    }

    /// <returns>The number of mails that the purchase has brought.</returns>
    int Buy(eStoreItemID offer)
    {
        int mailsBefore = Mails.Count;
        Windows.Show(null, eWindowType.PurchaseConfirm, User.storeData.FindOffer(offer)!);
        Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        play.StepUntil(() => !Windows.IsAnyWindowOpen(), seconds: 5f);
        return Mails.Count - mailsBefore;
    }

    /// <summary>Removes all mails.</summary>
    /// <returns>The jewels that the daily package has brought since the last evening, also for days on which the player didn't come.</returns>
    static long RemoveMailsOfDailyPackage()
    {
        long jewels = Mails.Where(mail => mail.title == "매일 보석 패키지").Sum(mail => mail.assetList[0].amount);
        Mails.Clear();
        return jewels;
    }

    /// <summary>Buys one of the offers. Then midnight passes, and the open window must show the four offers of the next day.</summary>
    void VisitMarket(int day, int[] offers)
    {
        OpenWindow(eWindowType.SpecialMarket);
        Assert.Equal(offers, MarketOffers);
        int boughtIndex = day % offers.Length;
        SpecialMarketInfo offer = User.specialMarketData.GetTodaysOffers()[boughtIndex];
        if (offer.GetPriceAsset() < Max)
        {
            DataManager.Instance.UpdateAsset(offer.GetPriceAsset(), (long)offer.GetPriceAmount());
            Window.GetComponentsInChildren<SpecialMarketRow>().ElementAt(boughtIndex).OnClick_Purchase();
            Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
            play.StepUntil(() => Windows.IsTopWindow(eWindowType.SpecialMarket), seconds: 5f);
            AssetInfoClass goods = Mails[^1].assetList[0];
            Assert.Equal((offer.GetSoldAsset(), offer.GetSoldAmount()), (goods.assetType, goods.amount));
            Assert.Equal(offers.Where(id => id != (int)offer.marketItemID), MarketOffers);
        }

        int today = Util.GetNowDay();
        play.StepUntil(() => Util.GetNowDay() != today, seconds: 240f);
        play.Step(2f);
        if (day + 1 < evenings.Length)
            Assert.Equal(evenings[day + 1].Offers, MarketOffers);
        Assert.Equal(4, Window.GetComponentsInChildren<SpecialMarketRow>().Count());
        CloseWindows();
    }
}
