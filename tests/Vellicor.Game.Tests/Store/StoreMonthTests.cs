using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Somebody who comes every evening just before midnight, from the 5th of January on: for the day's rewards, the packages, and the market, which
/// stays open until the next day has begun.
/// </summary>
public sealed class StoreMonthTests : IDisposable
{
    /// <summary>What the evening brings: jewels for coming, the market's offers, and how often a pack of jewels arrives that was bought.</summary>
    static readonly (int Attendance, int[] Offers, int Packs)[] evenings =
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
        (300, [27, 32, 1, 6],   1),    // the 15th: purchases count anew
        (300, [5, 10, 15, 20],  2),
        (300, [24, 29, 3, 8],   1),
        (0,   [2, 7, 12, 17],   0),    // away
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

    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static UserData User => DataManager.Instance.userData;
    static List<MailInfo> Mails => User.mailData.mailList;
    static SceneObject Window => Windows.GetCurrentMessageBoxObject()!;

    public void Dispose() => play.Dispose();

    [Fact, Trait("Length", "Long")]
    public void A_month_of_rewards_gifts_packages_and_market_days_goes_by_its_calendar()
    {
        long shares = 0;
        play.TouchToStart();
        for (int day = 0; day < evenings.Length; day++)
        {
            var (attendance, offers, packs) = evenings[day];
            if (attendance == 0)
                continue;
            // From one evening to the next, also over one that is left out.
            play.CloseWindow();
            play = play.StartAgain((float)(new DateTime(2026, 1, 5, 23, 56, 0).AddDays(day) - Util.GetNowDateTime()).TotalHours);
            play.TouchToStart();
            FullPurse.Give(play);
            GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
            play.PlayUntil(() => Windows.IsShowMessageBox(Kind.AutoBattleResult), seconds: 10f);
            Windows.CloseMessageBox(eMessageBoxResult.Close);    // and with it what the heroes did meanwhile
            play.Step(70f);    // the server's news have come, and the first of the hourly gifts is there
            shares += TakeShares();
            Take(attendance);
            BuyPackages(day);
            for (int pack = 0; pack < Math.Min(packs, 1); pack++)
                Assert.Equal((day, packs), (day, Buy(eStoreItemID.CashToJewel1)));
            VisitMarket(day, offers);
        }
        Assert.Equal(30 * 400, shares);
    }

    /// <summary>The day's reward, the gift of three hours and that of one; none of them twice.</summary>
    void Take(int attendance)
    {
        int before = Mails.Count;
        for (int i = 0; i < 2; i++)
        {
            AttendanceReward.Instance.Claim(_ => { });
            EventGift.Instance.OnClick_Gift();
            RandomADManager.Instance.OnClick_ShowAD();
            play.Step(2f);
            Windows.CloseAll();
        }
        Assert.Equal([1, 1, 3], Mails.Skip(before).Select(mail => mail.assetList.Count).Order());
        Assert.Contains(Mails.Skip(before), mail => mail.assetList is [{ assetType: Jewel } jewels] && jewels.amount == attendance);
    }

    /// <summary>That of the month comes back after four weeks, with another jewel in another month.</summary>
    void BuyPackages(int day)
    {
        const int daily = 0, monthly = 4, again = 32;
        if (day == again)
            play.Step(5f);    // the purchase took some seconds, too
        StoreInfo ofMonth = User.storeData.GetStoreInfo(eStoreItemID.MonthlyPackage)!;
        Assert.Equal((day, day is <= monthly or >= again), (day, ofMonth.IsBuyableNow()));
        if (day is monthly or again)
        {
            int before = Mails.Count;
            Assert.Equal(2, Buy(eStoreItemID.MonthlyPackage));
            Assert.Equal([(Item, 1L), (Jewel, 80_000L), (HonorPoint, 2000L), (GoldBuff, 72L), (Speed3X, 120L)],
                Mails.Skip(before).SelectMany(mail => mail.assetList).Select(asset => (asset.assetType, (long)asset.amount)));
            Assert.Equal(day == monthly ? eItemID.LegendJewel6 : eItemID.LegendJewel98, Mails[before].assetList[0].itemID);
        }
        if (day == daily)
            Assert.Equal(0, Buy(eStoreItemID.DailyJewelPackage));
    }

    int Buy(eStoreItemID offer)
    {
        int before = Mails.Count;
        Windows.Show(null, Kind.PurchaseConfirm, User.storeData.GetStoreInfo(offer)!);
        Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        play.StepUntil(() => !Windows.IsActiveMessageBox(), seconds: 5f);
        return Mails.Count - before;
    }

    /// <summary>What the package for every day has brought since the last evening. No day away is lost.</summary>
    static long TakeShares()
    {
        long jewels = Mails.Where(mail => mail.title == "매일 보석 패키지").Sum(mail => mail.assetList[0].amount);
        Mails.Clear();
        return jewels;
    }

    /// <summary>One offer is bought; then midnight brings four others into the open window.</summary>
    void VisitMarket(int day, int[] offers)
    {
        Windows.Show(null, Kind.SpecialMarket);
        Assert.Equal(offers, Offers);
        SpecialMarketInfo offer = User.specialMarketData.GetMarketItemList()[day % offers.Length];
        if (offer.GetNeedAsset() < Max)
        {
            DataManager.Instance.UpdateAsset(offer.GetNeedAsset(), (long)offer.GetNeedAmount());
            Window.GetComponentsInChildren<SpecialMarketItem>().ElementAt(day % offers.Length).OnClick_Purchase();
            Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
            play.StepUntil(() => Windows.IsShowMessageBox(Kind.SpecialMarket), seconds: 5f);
            Assert.Equal((offer.GetReturnAsset(), offer.GetReturnAmount()), (Mails[^1].assetList[0].assetType, Mails[^1].assetList[0].amount));
            Assert.Equal(offers.Where(id => id != (int)offer.marketItemID), Offers);
        }
        int today = Util.GetNowDay();
        play.StepUntil(() => Util.GetNowDay() != today, seconds: 240f);
        play.Step(2f);
        if (day + 1 < evenings.Length)
            Assert.Equal(evenings[day + 1].Offers, Offers);
        Assert.Equal(4, Window.GetComponentsInChildren<SpecialMarketItem>().Count());
        Windows.CloseAll();
    }

    static IEnumerable<int> Offers => User.specialMarketData.GetMarketItemList().Select(offer => (int)offer.marketItemID);
}
