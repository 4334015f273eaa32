/*
 * Buys daily packages on a test server, moves the server game's clock forward and checks which
 * shares arrive by mail. BuyPackage goes through billing and then saves the player with the
 * package's end time; only after that do the tests read the mailbox. GetSharesInNewMails turns
 * mails into numbers of shares, and GetSharesOfNextDays calls it once a day. Both rely on
 * knownMails to leave out mails seen earlier in the test. xUnit creates a new instance of the
 * class for each test case, so that set starts empty each time.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>Daily packages: for thirty days, the player gets a share of jewels and honour points by mail each day.</summary>
public class PackageTests
{
    const int SharesOfPackage = 30;
    /// <summary>
    /// Divisor that turns the honour points of a mail into a number of shares. Honour serves for
    /// this because the jewels of a share depend on main server and language.
    /// </summary>
    const int HonourInShare = 20;
    const int HonourInSmallShare = 10;

    /// <summary>The mails that the test has seen. As long as no save names them, the server sends them again and again.</summary>
    readonly HashSet<string> knownMails = [];

    [Fact]
    public async Task A_daily_package_pays_a_share_on_each_of_thirty_days()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await BuyPackage(game);

        // Ten days more than the package lasts, so that a payment after its end would show up.
        int[] sharesOfDays = await GetSharesOfNextDays(game, days: 40);

        Assert.Equal(Enumerable.Repeat(1, SharesOfPackage), sharesOfDays[..SharesOfPackage]);
        Assert.All(sharesOfDays[SharesOfPackage..], shares => Assert.Equal(0, shares));
    }

    [Fact]
    public async Task Whoever_looks_into_his_mailbox_again_on_the_same_day_finds_no_second_share()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await BuyPackage(game);
        // Takes the share of the first day, so that its mail is known and can't count as a new one
        // below.
        await GetSharesInNewMails(game);

        game.Clock.Now += TimeSpan.FromHours(2);
        int[] sharesInNewMails = await GetSharesInNewMails(game);

        Assert.Empty(sharesInNewMails);
    }

    [Fact]
    public async Task After_days_away_one_mail_holds_the_shares_of_all_these_days()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await BuyPackage(game);
        await GetSharesInNewMails(game);

        game.Clock.Now += TimeSpan.FromDays(4);
        int[] sharesInNewMails = await GetSharesInNewMails(game);

        // The array has an entry for each mail, so this checks both that there is a single mail
        // and that it holds four shares: 80 honour points / 20 = 4.
        Assert.Equal([4], sharesInNewMails);
    }

    [Fact]
    public async Task Whoever_comes_back_after_the_end_of_his_package_gets_all_remaining_shares()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await BuyPackage(game);
        await GetSharesInNewMails(game);

        game.Clock.Now += TimeSpan.FromDays(50);
        int[] sharesInNewMails = await GetSharesInNewMails(game);

        // One share was already seen on the day of purchase, so 29 remain, although 50 days have
        // passed.
        Assert.Equal([SharesOfPackage - 1], sharesInNewMails);
    }

    [Fact]
    public async Task A_new_package_pays_at_once_even_if_the_old_one_has_paid_on_that_day()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await BuyPackage(game);
        game.Clock.Now += TimeSpan.FromDays(50);
        // Collects what the old package still owes on this day. Otherwise its mail would appear
        // beside the first share of the new package.
        await GetSharesInNewMails(game);

        await BuyPackage(game);
        int[] sharesInNewMails = await GetSharesInNewMails(game);

        Assert.Equal([1], sharesInNewMails);
    }

    /// <summary>The game tells the server when the package ends, by the player's clock.</summary>
    [Fact]
    public async Task A_package_that_was_bought_with_a_clock_ten_days_ahead_also_pays_from_the_first_day_on()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await BuyPackage(game, daysOfClockAhead: 10);

        int[] sharesOfDays = await GetSharesOfNextDays(game, days: SharesOfPackage);

        Assert.All(sharesOfDays, shares => Assert.Equal(1, shares));
    }

    /// <summary>On main servers 1 to 19, Koreans get more jewels than others. On number 20, everybody gets as many as they, and on later ones nobody does.</summary>
    [Theory]
    //          server  language   jewels
    [InlineData(1,      "Korean",  400)]
    [InlineData(1,      "English", 200)]
    [InlineData(20,     "English", 400)]
    [InlineData(21,     "Korean",  200)]
    public async Task A_share_has_as_many_jewels_as_the_store_promises(int mainServer, string language, int jewels)
    {
        await using GameWithServer game = await GameWithServer.StartAsync(mainServer: mainServer);

        await BuyPackage(game, language: language);

        // Fails unless exactly one mail is a share. In such a mail, the first asset is the jewels
        // and the second the honour points.
        MailInfoClass share = Assert.Single(await game.GetMails(), IsShare);
        Assert.Equal(jewels, share.assetList![0].amount);
    }

    [Fact]
    public async Task A_player_who_changes_his_language_still_gets_thirty_shares()
    {
        await using GameWithServer game = await GameWithServer.StartAsync(mainServer: 1);
        UserSaveDataOrgClass player = await BuyPackage(game, language: "English");
        int[] sharesBefore = await GetSharesOfNextDays(game, days: 10);

        player.language = "Korean";    // Its shares have other amounts.
        await game.Save(player);
        int[] sharesAfterwards = await GetSharesOfNextDays(game, days: 30);

        // The second period runs to day 40, so a count that started again after the change would
        // give more than 30 in total.
        Assert.Equal(SharesOfPackage, sharesBefore.Sum() + sharesAfterwards.Sum());
    }

    [Fact]
    public async Task The_small_daily_package_is_paid_beside_the_large_one()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await BuyPackage(game, Global.DAILY_JEWEL_PACKAGE);
        await BuyPackage(game, Global.LITE_DAILY_JEWEL_PACKAGE);

        // Reads the mails directly, since GetSharesInNewMails would count a small share as 10 / 20
        // = 0 in whole numbers.
        MailInfoClass[] shares = [.. (await game.GetMails()).Where(IsShare)];

        // Sorted, so that the order of the two mails doesn't matter.
        Assert.Equal([HonourInSmallShare, HonourInShare], shares.Select(mail => mail.assetList![1].amount).Order());
        Assert.NotEqual(shares[0].assetList![0].amount, shares[1].assetList![0].amount);
    }

    /// <summary>
    /// The title is the same Korean text for both packages and for English players too, so it can't
    /// tell a small share from a large one.
    /// </summary>
    static bool IsShare(MailInfoClass mail) => mail.title == "매일 보석 패키지";

    /// <summary>The shares in the mails that have come since the last call: a number for each mail.</summary>
    async Task<int[]> GetSharesInNewMails(GameWithServer game)
    {
        // Add returns false for a claim already in the set, which drops known mails. The query is
        // lazy and changes the set as it runs, so it must be enumerated only once: a second pass
        // would find nothing new.
        IEnumerable<MailInfoClass> newMails = (await game.GetMails()).Where(mail => IsShare(mail) && knownMails.Add(mail.claim!));
        return [.. newMails.Select(mail => (int)mail.assetList![1].amount / HonourInShare)];
    }

    /// <summary>Looks into the mailbox once a day.</summary>
    async Task<int[]> GetSharesOfNextDays(GameWithServer game, int days)
    {
        int[] shares = new int[days];
        for (int day = 0; day < days; day++)
        {
            // A day without a new mail gives 0, the sum of an empty array.
            shares[day] = (await GetSharesInNewMails(game)).Sum();
            // Moves on after looking, so the first entry belongs to the current day, and a
            // following call continues with the next day without a gap.
            game.Clock.Now += TimeSpan.FromDays(1);
        }
        return shares;
    }

    /// <summary>Buys a daily package, and saves the player with it.</summary>
    static async Task<UserSaveDataOrgClass> BuyPackage(
        GameWithServer game, string product = Global.DAILY_JEWEL_PACKAGE, string language = "English", int daysOfClockAhead = 0)
    {
        UserSaveDataOrgClass player = await game.Load();
        int billingNo = (await game.Get<BillingInfoClass>(Api.RequestBilling, new RequestBillingInfoClass { productID = product })).billingNo;
        await game.Send(Api.VertifyBilling, new RequestBillingClass { billingNo = billingNo, productID = product, transactionID = $"{billingNo}" });

        player.language = language;
        // With a player's clock 10 days ahead, the end lies 30 + 10 = 40 days after the time of
        // the server game's clock.
        string end = game.Clock.Now.DateTime.AddDays(SharesOfPackage + daysOfClockAhead).ToStringTime();
        if (product == Global.DAILY_JEWEL_PACKAGE)
            player.dailyJewelPackageFinishTime = end;
        else
            player.liteDailyJewelPackageFinishTime = end;
        // Names the purchase by the billing number that was requested and verified above, in the
        // same save that carries the end time.
        await game.Forms.Save(player, goods: new() { restorePurchaseList = [new() { billingNo = billingNo, productID = product }] });
        return player;
    }
}
