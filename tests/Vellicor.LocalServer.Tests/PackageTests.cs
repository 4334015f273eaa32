namespace Vellicor.LocalServer.Tests;

public class PackageTests
{
    /// <summary>
    /// The jewels of a share are those that the store promises on this main server in the player's language. A player who changes the language still gets thirty
    /// shares in all.
    /// </summary>
    [Theory]
    [InlineData(20, "English", "English", 400, 400)]
    [InlineData(1, "Korean", "English", 400, 200)]
    [InlineData(1, "English", "Korean", 200, 400)]
    [InlineData(21, "Korean", "Korean", 200, 200)]
    public async Task A_daily_package_pays_thirty_shares(int mainServer, string firstLanguage, string secondLanguage, long firstJewels, long secondJewels)
    {
        const int days = 40, dayOfNewLanguage = 10;
        const long honour = 20, honourOfSmallPackage = 10;
        await using GameWithServer game = await GameWithServer.StartAsync(mainServer: mainServer);
        UserSaveDataOrgClass player = await game.Load();
        player.language = firstLanguage;
        player.dailyJewelPackageFinishTime = player.liteDailyJewelPackageFinishTime = "2026-04-03 12:00:00";
        await BuyPackages(game, player, Global.DAILY_JEWEL_PACKAGE, Global.LITE_DAILY_JEWEL_PACKAGE);

        List<MailInfoClass> mails = [];
        for (int day = 0; day < days; day++)
        {
            if (day == dayOfNewLanguage)
            {
                player.language = secondLanguage;
                await game.Forms.Save(player);
            }
            mails.AddRange(await game.GetMails());
            game.Clock.Now += TimeSpan.FromDays(1);
        }

        // No save names the mails, so each of them comes again and again.
        ILookup<long, long> jewelsByHonour = mails.Where(mail => mail.title == "매일 보석 패키지").DistinctBy(mail => mail.claim)
            .ToLookup(mail => mail.assetList![1].amount, mail => mail.assetList![0].amount);
        Assert.Equal(RepeatShares(firstJewels, secondJewels), jewelsByHonour[honour]);
        Assert.Equal(RepeatShares(GetJewelsOfSmallPackage(firstJewels), GetJewelsOfSmallPackage(secondJewels)), jewelsByHonour[honourOfSmallPackage]);

        static IEnumerable<long> RepeatShares(long firstJewels, long secondJewels) =>
            [.. Enumerable.Repeat(firstJewels, dayOfNewLanguage), .. Enumerable.Repeat(secondJewels, 30 - dayOfNewLanguage)];

        static long GetJewelsOfSmallPackage(long jewels) => jewels == 400 ? 200 : 50;
    }

    /// <summary>
    /// A mail holds the shares of all days since the last one. The first package ends while the player is away. So the next package, which the player buys when
    /// he is back, begins on a day that has already brought a mail. When he buys the last one, his clock is ten days ahead.
    /// </summary>
    [Fact]
    public async Task Shares_of_days_away_come_in_one_mail()
    {
        const long honourOfShare = 20;
        (double DaysLater, int DaysOfNewPackage, int[] SharesInNewMails)[] steps =
        [
            (  0, 30, [1]),
            (0.1,  0, []),
            (0.9,  0, [1]),
            (  4,  0, [4]),
            ( 35,  0, [24]),
            (0.1, 30, [1]),
            (0.1,  0, []),
            (0.8,  0, [1]),
            ( 40,  0, [28]),
            (  1,  0, []),
            (  1, 40, [1]),
            (  1,  0, [1]),
        ];
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserSaveDataOrgClass player = await game.Load();
        HashSet<string> oldMails = [];
        foreach (var (daysLater, daysOfNewPackage, sharesInNewMails) in steps)
        {
            game.Clock.Now += TimeSpan.FromDays(daysLater);
            if (daysOfNewPackage > 0)
            {
                player.dailyJewelPackageFinishTime = game.Clock.Now.DateTime.AddDays(daysOfNewPackage).ToStringTime();
                await BuyPackages(game, player, Global.DAILY_JEWEL_PACKAGE);
            }
            MailInfoClass[] newMails = [.. (await game.GetMails()).Where(mail => oldMails.Add(mail.claim!))];
            IEnumerable<long> honour = newMails.Where(mail => mail.title == "매일 보석 패키지").Select(mail => mail.assetList![1].amount);
            Assert.Equal(sharesInNewMails.Select(shares => shares * honourOfShare), honour);
        }
    }

    /// <summary>A purchase is only confirmed for its own product, and a receipt only for one purchase. If an answer gets lost, the game sends the receipt again.</summary>
    [Fact]
    public async Task Each_purchase_is_paid_once()
    {
        const string product = Global.JEWEL1;    // costs 45 coins
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserSaveDataOrgClass player = await game.Load();
        await game.ExpectRefusal(Api.RequestBilling, new RequestBillingInfoClass { productID = "nothing" });
        int billingNo = await StartPurchase(), otherBillingNo = await StartPurchase();
        Assert.Equal("50", await game.GetCoins());

        (int BillingNo, string Product, string Receipt, ePurchaseResult Result)[] reports =
        [
            (billingNo,      product,                "",  ePurchaseResult.Cancelled),
            (billingNo,      Global.MONTHLY_PACKAGE, "a", ePurchaseResult.Cancelled),
            (billingNo,      product,                "a", ePurchaseResult.Purchased),
            (billingNo,      product,                "a", ePurchaseResult.Purchased),
            (0,              product,                "a", ePurchaseResult.Purchased),
            (otherBillingNo, product,                "a", ePurchaseResult.Cancelled),
        ];
        foreach (var (reportedNo, reportedProduct, receipt, result) in reports)
        {
            var report = new RequestBillingClass { billingNo = reportedNo, productID = reportedProduct, transactionID = receipt };
            Assert.Equal(result, (await game.Get<RequestBillingClass>(Api.VertifyBilling, report)).purchasedResult);
        }
        Assert.Equal("5", await game.GetCoins());

        // The game delivers the goods until a save contains them.
        RestorePurchaseInfo purchase = Assert.Single((await game.Get<RestorePurchaseClass>(Api.RequestRestorePurchase)).restorePurchaseList!);
        Assert.Equal((billingNo, product), (purchase.billingNo, purchase.productID));
        await game.Forms.Save(player, goods: new() { restorePurchaseList = [purchase] });
        Assert.Empty((await game.Get<RestorePurchaseClass>(Api.RequestRestorePurchase)).restorePurchaseList!);
        game.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal("35", await game.GetCoins());

        async Task<int> StartPurchase() =>
            (await game.Get<BillingInfoClass>(Api.RequestBilling, new RequestBillingInfoClass { productID = product })).billingNo;
    }

    /// <summary>Buys packages, and saves the player with them.</summary>
    static async Task BuyPackages(GameWithServer game, UserSaveDataOrgClass player, params string[] products)
    {
        List<RestorePurchaseInfo> purchases = [];
        foreach (string product in products)
        {
            int billingNo = (await game.Get<BillingInfoClass>(Api.RequestBilling, new RequestBillingInfoClass { productID = product })).billingNo;
            await game.Send(Api.VertifyBilling, new RequestBillingClass { billingNo = billingNo, productID = product, transactionID = $"{billingNo}" });
            purchases.Add(new() { billingNo = billingNo, productID = product });
        }
        await game.Forms.Save(player, goods: new() { restorePurchaseList = [.. purchases] });
    }
}
