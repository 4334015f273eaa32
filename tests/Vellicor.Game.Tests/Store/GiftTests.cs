namespace Vellicor.Game.Tests;

/// <summary>Gifts that the server grants and the game hands out. Each of them must arrive exactly once, even if the game ends right after it.</summary>
public sealed class GiftTests : IDisposable
{
    const string HourlyGiftTitle = "선물", EventGiftTitle = "이벤트 선물";

    Headless play = Headless.NewGame(seed: 5);

    static List<MailInfo> Mails => DataManager.Instance.userData.mailData.mailList;

    public void Dispose() => play.Dispose();

    [Fact]
    public void However_often_the_gifts_are_touched_each_comes_once()
    {
        play.TouchToStart();
        SleepUntilFirstHourlyGift();

        EventGift.Instance.OnClick_Gift();
        TakeAllGifts();    // The server hasn't answered the first touch yet.
        CloseWindows();
        TakeAllGifts();

        Assert.Equal(3, CountGifts());    // the attendance reward, the event gift and the hourly gift
    }

    [Theory]
    //          hours between  gifts
    [InlineData(2.9f,          1)]
    [InlineData(3f,            2)]
    public void The_next_event_gift_comes_after_three_hours(float hours, int gifts)
    {
        play.TouchToStart();
        TakeAllGifts();
        WaitUntil(() => DataManager.Instance.lastSaveResult == eServerResult.OK, seconds: 5f);

        play = play.StartAgain(hours);
        play.TouchToStart();
        TakeAllGifts();

        Assert.Equal(gifts, Mails.Count(mail => mail.title == EventGiftTitle));
    }

    /// <summary>The server gives the gift, but its answer is lost and the player closes the game.</summary>
    [Theory]
    //          gift                 request whose answer is lost
    [InlineData("attendance reward", eServerAPIType.SetGetAttendanceReward)]
    [InlineData("event gift",        eServerAPIType.RequestCheckCanGetGift)]
    [InlineData("hourly gift",       eServerAPIType.UpdateADLastRequestDate)]
    public void A_gift_whose_answer_was_lost_comes_once_after_the_next_start(string gift, eServerAPIType claim)
    {
        play.TouchToStart();
        SleepUntilFirstHourlyGift();
        var server = FaultyServer.LoseAnswersTo(claim);

        TakeAllGifts();
        int giftsWithoutAnswer = CountGifts();
        StartOnNextDay();
        int giftsAfterStart = CountGifts();
        StartOnNextDay();

        Assert.True(server.RequestCount == 1, $"The {gift} was claimed {server.RequestCount} times.");
        Assert.Equal(2, giftsWithoutAnswer);    // the other two
        Assert.Equal(3, giftsAfterStart);
        Assert.Equal(3, CountGifts());
    }

    /// <summary>The player has just taken a gift. After the next start, the server doesn't say when that was.</summary>
    [Fact]
    public void The_hourly_gift_is_not_ready_before_the_server_has_told_when_the_last_one_was_given()
    {
        play.TouchToStart();
        SleepUntilFirstHourlyGift();
        TakeAllGifts();

        play = play.StartAgain(hoursLater: 0f);
        var server = FaultyServer.LoseAnswersTo(eServerAPIType.GetADLastRequestDate);
        play.TouchToStart();
        Wait(seconds: 70f);

        Assert.False(HourlyGift.Instance.IsGiftReady());
        Assert.InRange(server.RequestCount, 2, 4);    // It asks again every 30 seconds.
    }

    /// <summary>The player opens his first mail. The game then ends without a chance to save: before, during or after the save that follows.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(60)]
    public void The_jewels_of_an_opened_mail_are_neither_lost_nor_doubled_whenever_the_game_ends(int framesUntilEnd)
    {
        const long jewelsInMail = 300;
        play.TouchToStart();
        WaitUntil(() => Mails.Count > 0, seconds: 20f);

        DataManager.Instance.userData.ClaimMails([DataManager.Instance.userData.GetMailList()[0]]);
        Wait(framesUntilEnd * play.World.FixedStepTime);
        play = play.StartAgain(hoursLater: 0.1f);
        play.TouchToStart();
        Wait(seconds: 20f);

        long jewelsStillInMails = Mails.SelectMany(mail => mail.assetList).Where(asset => asset.assetType == eAssetType.Jewel).Sum(asset => asset.amount);
        Assert.Equal(jewelsInMail, CountOwned(eAssetType.Jewel) + jewelsStillInMails);
    }

    /// <summary>The computer sleeps until the first hourly gift is ready.</summary>
    void SleepUntilFirstHourlyGift()
    {
        play.World.Step(60f);
        Wait(seconds: 1f);
    }

    /// <summary>Claims the attendance reward, the event gift and the hourly gift, as far as they are ready.</summary>
    static void TakeAllGifts()
    {
        AttendanceReward.Instance.Claim(_ => { });
        EventGift.Instance.OnClick_Gift();
        HourlyGift.Instance.OnClick_Gift();
        Wait(seconds: 5f);
    }

    void StartOnNextDay()
    {
        play.CloseWindow();
        play = play.StartAgain(hoursLater: 30f);
        play.TouchToStart();
        Wait(seconds: 5f);
    }

    /// <summary>The number of mails with an attendance reward, an event gift or an hourly gift.</summary>
    static int CountGifts() => Mails.Count(mail => mail.title is EventGiftTitle or StoreTexts.RewardOfFirstDay || IsHourlyGift(mail));

    /// <summary>The 300 jewels for new players have the same title.</summary>
    static bool IsHourlyGift(MailInfo mail) => mail is { title: HourlyGiftTitle, assetList: not [{ assetType: eAssetType.Jewel, amount: 300 }] };
}
