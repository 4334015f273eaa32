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
        const long honour = 20;
        await using GameWithServer game = await GameWithServer.StartAsync(mainServer: mainServer);
        UserSaveDataOrgClass player = await game.Load();
        player.language = firstLanguage;
        player.dailyJewelPackageFinishTime = "2026-04-03 12:00:00";
        await BuyDailyPackage(game, player);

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
        IEnumerable<(long, long)> shares = mails.Where(mail => mail.title == "매일 보석 패키지").DistinctBy(mail => mail.claim)
            .Select(mail => (mail.assetList![0].amount, mail.assetList[1].amount));
        Assert.Equal([.. Enumerable.Repeat((firstJewels, honour), dayOfNewLanguage), .. Enumerable.Repeat((secondJewels, honour), 30 - dayOfNewLanguage)], shares);
    }

    static async Task BuyDailyPackage(GameWithServer game, UserSaveDataOrgClass player)
    {
        const string product = Global.DAILY_JEWEL_PACKAGE;
        int billingNo = (await game.Get<BillingInfoClass>(Api.RequestBilling, new RequestBillingInfoClass { productID = product })).billingNo;
        await game.Send(Api.VertifyBilling, new RequestBillingClass { billingNo = billingNo, productID = product, transactionID = "t" });
        await game.Forms.Save(player, goods: new() { restorePurchaseList = [new() { billingNo = billingNo, productID = product }] });
    }
}
