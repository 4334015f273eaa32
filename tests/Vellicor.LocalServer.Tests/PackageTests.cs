namespace Vellicor.LocalServer.Tests;

public class PackageTests
{
    /// <summary>What the store promises there. Whoever changes the language meanwhile still gets thirty shares.</summary>
    [Theory]
    [InlineData(20, "English", "English", 400, 400)]
    [InlineData(1, "Korean", "English", 400, 200)]
    [InlineData(1, "English", "Korean", 200, 400)]
    [InlineData(21, "Korean", "Korean", 200, 200)]
    public async Task A_daily_package_pays_thirty_shares(int main, string language, string later, long jewels, long laterJewels)
    {
        await using AtHome home = await AtHome.StartAsync(main: main);
        UserSaveDataOrgClass player = await home.Load();
        (player.language, player.dailyJewelPackageFinishTime) = (language, "2026-04-03 12:00:00");
        int billing = ((BillingInfoClass)await home.Get(eServerAPIType.RequestBilling, new RequestBillingInfoClass { productID = Global.DAILY_JEWEL_PACKAGE }.ToJson())).billingNo;
        await home.Get(eServerAPIType.VertifyBilling, new RequestBillingClass { billingNo = billing, productID = Global.DAILY_JEWEL_PACKAGE, transactionID = "t" }.ToJson());
        await home.Forms.Save(player, goods: new() { restorePurchaseList = [new() { billingNo = billing, productID = Global.DAILY_JEWEL_PACKAGE }] });
        List<MailInfoClass> mails = [];    // each comes until a save names it
        for (int day = 0; day < 40; day++, home.Time.Now += TimeSpan.FromDays(1))
        {
            if (day == 10)
            {
                player.language = later;
                await home.Forms.Save(player);
            }
            mails.AddRange(await home.Mails());
        }
        IEnumerable<(long, long)> shares = mails.Where(mail => mail.title == "매일 보석 패키지").DistinctBy(mail => mail.claim)
            .Select(mail => (mail.assetList![0].amount, mail.assetList[1].amount));
        Assert.Equal([.. Enumerable.Repeat((jewels, 20L), 10), .. Enumerable.Repeat((laterJewels, 20L), 20)], shares);
    }
}
