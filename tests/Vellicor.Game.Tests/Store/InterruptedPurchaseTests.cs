namespace Vellicor.Game.Tests;

/// <summary>Purchases for coins in a whole game that ends at the wrong moment, and packages that pay for a month.</summary>
public sealed class InterruptedPurchaseTests : PurchasePlay, IDisposable
{
    /// <summary>What the daily package pays on each day.</summary>
    const int DailyJewels = 400, DailyHonour = 20;

    Headless play = Headless.NewGame(seed: 5);

    public void Dispose() => play.Dispose();

    /// <summary>The game ends before the payment is verified, and then another account is used on the same machine.</summary>
    [Fact]
    public void An_open_payment_of_one_account_takes_no_coins_from_another()
    {
        play.TouchToStart();
        FaultyServer.LoseAnswersTo(eServerAPIType.VertifyBilling);
        Buy(Pack);
        Wait(seconds: 1f);
        int payingPlayer = DataManager.GetUserNo();

        StartAgain(server: 1);

        Assert.NotEqual(payingPlayer, DataManager.GetUserNo());
        Assert.Contains($" {CountCoinsOnServer()} ", ReadCoins());    // None is missing.
    }

    [Fact]
    public void An_open_payment_is_delivered_when_the_player_comes_back_to_the_account_that_has_paid()
    {
        play.TouchToStart();
        FaultyServer.LoseAnswersTo(eServerAPIType.VertifyBilling);
        Buy(Pack);
        Wait(seconds: 1f);

        StartAgain(server: 1);
        long jewelsOfOtherAccount = MailedJewels;
        StartAgain(server: 0);

        Assert.Equal(Jewels, MailedJewels - jewelsOfOtherAccount);
        Assert.Equal(1, Pack.totalPurchaseCount);
    }

    /// <summary>Each time, the game ends a frame later: during the registration, the payment, the verification, the delivery or the save.</summary>
    [Fact]
    public void Whenever_the_game_ends_during_a_purchase_paid_goods_are_delivered_once()
    {
        const int paidPurchases = 10;
        StartAndSave();
        long coinsAtFirst = CountCoinsOnServer();

        int framesUntilEnd = 0;
        for (; Pack.totalPurchaseCount < paidPurchases; framesUntilEnd++)
        {
            FullPurse.Give(play);
            Buy(Pack);
            EndGameAfter(framesUntilEnd);

            long payments = (coinsAtFirst - CountCoinsOnServer()) / Price;
            AssertGoodsCameOnce(payments, $"The game ended {framesUntilEnd} frames after the last purchase.");
        }

        Assert.True(framesUntilEnd > paidPurchases);    // At first, the game ends before the payment.
    }

    [Theory]
    //          frames after the payment
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(300)]
    public void The_first_reward_of_a_daily_package_comes_once_whenever_the_game_ends(int framesUntilEnd)
    {
        play.TouchToStart();
        FullPurse.Give(play);

        Buy(FindOffer(eStoreItemID.DailyJewelPackage));
        WaitUntil(() => IAPManager.Instance.Service.OpenReceipts.Count > 0, seconds: 5f);
        EndGameAfter(framesUntilEnd);
        play.PlayUntil(() => CountDailyRewards() > 0, seconds: 30f);
        Wait(seconds: 100f);

        Assert.Equal(1, CountDailyRewards());
        Assert.True(User.userSaveData.IsSubscriptionDailyJewel());
    }

    /// <summary>The player comes every twenty days, and then gets the rewards of the days before.</summary>
    [Theory]
    //          day of the second purchase
    [InlineData(20)]    // The second package extends the first one.
    [InlineData(40)]    // The first one has ended.
    public void Two_daily_packages_pay_on_sixty_days_also_for_who_comes_seldom(int dayOfSecondPurchase)
    {
        List<long> paidDaysOfVisits = [];
        for (int day = 0; day <= 80; day += 20)
        {
            play.TouchToStart();
            if (day == 0 || day == dayOfSecondPurchase)
                BuyDailyPackage();
            paidDaysOfVisits.Add(ReceiveDailyRewards());
            play.CloseWindow();
            play = play.StartAgain(hoursLater: 20 * 24f);
        }

        Assert.Equal(2 * 30, paidDaysOfVisits.Sum());
        Assert.InRange(paidDaysOfVisits.Max(), 1, 20);
    }

    [Fact]
    public void A_daily_package_pays_on_thirty_days_even_if_the_game_ends_right_after_the_payment()
    {
        play.TouchToStart();
        BuyDailyPackage();
        WaitUntil(() => IAPManager.Instance.Service.OpenReceipts.Count > 0, seconds: 5f);

        long paidDays = 0;
        for (int visit = 0; visit < 4; visit++)
        {
            play = play.StartAgain(hoursLater: 20 * 24f);
            play.TouchToStart();
            paidDays += ReceiveDailyRewards();
            play.CloseWindow();
        }

        Assert.Equal(30, paidDays);
    }

    void StartAndSave()
    {
        play.TouchToStart();
        DataManager.Instance.SaveNow();
        WaitUntil(() => DataManager.Instance.lastSaveResult == eServerResult.OK, seconds: 5f);
    }

    long CountCoinsOnServer() => FullPurse.CountReal(play);

    /// <summary>Checks that the player has got a pack of jewels for each payment. Every second pack contains twice as many.</summary>
    static void AssertGoodsCameOnce(long payments, string situation)
    {
        long bonusPacks = payments / 2;
        Assert.True(Pack.totalPurchaseCount == payments, $"{situation} The player has paid {payments} packs and got {Pack.totalPurchaseCount}.");
        Assert.True(MailedJewels == (payments + bonusPacks) * Jewels, $"{situation} The player has paid {payments} packs and got {MailedJewels} jewels.");
    }

    void BuyDailyPackage()
    {
        FullPurse.Give(play);
        Buy(FindOffer(eStoreItemID.DailyJewelPackage));
    }

    /// <summary>Waits until the mails with the rewards have come, and removes them.</summary>
    /// <returns>The number of days for which they pay.</returns>
    static long ReceiveDailyRewards()
    {
        const string titleOfMail = "매일 보석 패키지";
        Wait(seconds: 20f);
        long jewels = User.mailData.mailList.Where(mail => mail.title == titleOfMail).Sum(mail => mail.assetList[0].amount);
        User.mailData.mailList.Clear();
        return jewels / DailyJewels;
    }

    static int CountDailyRewards() => User.mailData.mailList.Count(mail =>
        mail.assetList is [{ assetType: eAssetType.Jewel, amount: DailyJewels }, { assetType: eAssetType.HonorPoint, amount: DailyHonour }]);

    /// <summary>Ends the game without a chance to save, and starts it again.</summary>
    void EndGameAfter(int frames)
    {
        for (int i = 0; i < frames; i++)
            play.World.Step(play.World.FixedStepTime);
        play = play.StartAgain(hoursLater: 0f);
        play.TouchToStart();
        Wait(seconds: 2f);
    }

    /// <summary>Ends the game without a chance to save, and starts it again with the player's account on one of the servers.</summary>
    void StartAgain(int server)
    {
        play = play.StartAgain(hoursLater: 0f);
        play.ChooseAccount(server);
        play.TouchToStart();
        Wait(seconds: 2f);
    }
}
