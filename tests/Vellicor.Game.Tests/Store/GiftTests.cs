using Vellicor.Testing;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>Gifts that the server marks as given: each arrives once, also when the game ends right after it.</summary>
public class GiftTests
{
    static MessageBoxManager Windows => MessageBoxManager.Instance;

    static int Mails => DataManager.Instance.userData.mailData.mailList.Count;

    [Fact]
    public void Coming_back_every_day_pays_more_each_time_and_once_a_day()
    {
        int[] rewards = [30, 50, 70, 90, 120, 150, 180, 210, 250, 300, 300];
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            for (int day = 0; day < rewards.Length; day++)
            {
                play.TouchToStart();
                play.PlayUntil(() => CloseUntil(Kind.AttendanceReward), seconds: 60f);
                int before = Mails;
                Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<AttendanceBox>().OnClick_Get();
                play.StepUntil(() => Mails > before && !AttendanceReward.Instance.CanGet, seconds: 5f);
                Assert.Equal((day, rewards[day]), (day, (int)DataManager.Instance.userData.mailData.mailList[^1].assetList[0].amount));
                BuyAtMarket(play);
                play.CloseWindow();
                play = play.StartAgain(hoursLater: 24f);
            }
        }
        finally
        {
            play.Dispose();
        }
    }

    [Fact]
    public void Whoever_closes_the_days_box_finds_the_way_back()
    {
        using Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        play.PlayUntil(() => CloseUntil(Kind.AttendanceReward), seconds: 60f);
        Assert.False(TopAssetUI.Instance.IsShow());
        Windows.CloseMessageBox(eMessageBoxResult.Close);
        play.Step(2f);
        Assert.False(AttendanceUI.Instance.IsShow());    // beginners have enough to read
        MissionManager.Instance.PassAllMission();
        play.Step(2f);
        Assert.True(AttendanceUI.Instance.IsShow());
        AttendanceUI.Instance.OnClick_Item();
        play.Step(2f);
        Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<AttendanceBox>().OnClick_Get();
        play.Step(2f);
        Assert.Equal((false, false), (Windows.IsActiveMessageBox(), AttendanceUI.Instance.IsShow()));
    }

    [Fact]
    public void The_gift_of_three_hours_comes_once_and_then_again_after_them()
    {
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            play.Step(1f);
            for (int visit = 0; visit < 2; visit++)
            {
                int before = Mails;
                EventGift.Instance.OnClick_Gift();
                Assert.True(LoadingManager.Instance.Object.ActiveSelf);
                EventGift.Instance.OnClick_Gift();
                play.StepUntil(() => Windows.IsShowMessageBox(Kind.GetEventGift), seconds: 5f);
                Assert.Equal((before + 1, 3), (Mails, DataManager.Instance.userData.mailData.mailList[^1].assetList.Count));
                EventGift.Instance.OnClick_Gift();
                play.StepUntil(() => DataManager.Instance.savedDataResult == eServerResult.OK, seconds: 5f);
                play = play.StartAgain(hoursLater: 3f);
                play.TouchToStart();
                play.Step(1f);
                Assert.Contains(DataManager.Instance.userData.mailData.mailList, mail => mail.assetList.Count == 3);
            }
        }
        finally
        {
            play.Dispose();
        }
    }

    /// <summary>The server gives, its answer gets lost, and the player leaves. The gift is there after the next start.</summary>
    [Theory]
    [InlineData(eServerAPIType.SetGetAttendanceReward)]
    [InlineData(eServerAPIType.RequestCheckCanGetGift)]
    [InlineData(eServerAPIType.UpdateADLastRequestDate)]
    public void A_gift_whose_answer_was_lost_arrives_after_the_next_start(eServerAPIType claim)
    {
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            play.PlayUntil(() => CloseUntil(Kind.AttendanceReward), seconds: 60f);
            play.Step(61f);
            var server = new BadServer(play.World.GetService<IWeb>());
            play.World.SetService<IWeb>(server);
            server.Answer(claim, Fault.Page);
            int before = Mails;
            AttendanceReward.Instance.Claim(_ => { });
            EventGift.Instance.OnClick_Gift();
            RandomADManager.Instance.OnClick_ShowAD();
            play.Step(5f);
            Assert.Equal((before + 2, 1), (Mails, server.Asked));
            for (int start = 0; start < 2; start++)
            {
                play.CloseWindow();
                play = play.StartAgain(hoursLater: 30f);
                play.TouchToStart();
                play.Step(5f);
                Assert.Equal((start, 3), (start, DataManager.Instance.userData.mailData.mailList.Count(IsGift)));
            }
        }
        finally
        {
            play.Dispose();
        }
    }

    /// <summary>The player was told that it failed, and leaves the box open.</summary>
    [Fact]
    public void The_days_box_gives_nothing_more_once_its_lost_reward_has_come()
    {
        using Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        play.PlayUntil(() => CloseUntil(Kind.AttendanceReward), seconds: 60f);
        var server = new BadServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.Answer(eServerAPIType.SetGetAttendanceReward, Fault.Page);
        SceneObject box = Windows.GetCurrentMessageBoxObject()!;
        KitButton get = box.GetComponentsInChildren<KitButton>().Single(button => button.Caption?.Text == "메일로 받기");
        get.Button.Click();
        play.Step(1f);
        Assert.True(get.IsEnabled);
        server.Answer(mode: null, fault: null);
        play.Step(31f);
        Assert.False(get.IsEnabled);
    }

    /// <summary>Nobody knows when the last one was given.</summary>
    [Fact]
    public void The_hourly_gift_waits_for_the_servers_news()
    {
        Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        play.Step(70f);
        RandomADManager.Instance.OnClick_ShowAD();
        play.Step(2f);
        using Headless again = play.StartAgain(hoursLater: 0f);
        var server = new BadServer(again.World.GetService<IWeb>());
        again.World.SetService<IWeb>(server);
        server.Answer(eServerAPIType.GetADLastRequestDate, Fault.Page);
        again.TouchToStart();
        again.Step(70f);
        Assert.False(RandomADManager.Instance.CanShowAD());
        Assert.InRange(server.Asked, 2, 4);
    }

    /// <summary>Midnight passes while the server is away, or at a server whose day begins later.</summary>
    [Theory]
    [InlineData("The server is away.")]
    [InlineData(null)]
    public void The_next_day_is_asked_for_twice_a_minute(string? error)
    {
        const int minutes = 5;
        using var play = new ServerPlay();
        GameManager.inited = true;
        AttendanceReward.Instance.CheckAttendance();
        string yesterday = Json.Write(new CheckAttendanceResult { checkAttendanceDate = Util.NowOnTime(-1) }).ToZip();
        play.Answer(yesterday);
        play.Requests.Clear();
        for (float waited = 0f; waited < 60f * minutes; waited += play.World.FixedStepTime)
        {
            play.World.Step(play.World.FixedStepTime);
            foreach (ServerPlay.Request asked in play.Requests)
                asked.Call.Complete(error, yesterday);
        }
        Assert.InRange(play.Requests.Count, minutes, 2 * minutes);
    }

    /// <summary>The player opens the welcome as soon as it comes, and the power fails before, during or after the save that follows.</summary>
    [Fact]
    public void A_mail_comes_once_wherever_the_game_ends()
    {
        foreach (int frames in (int[])[0, 1, 2, 3, 60])
        {
            Headless play = Headless.NewGame(seed: 5);
            play.TouchToStart();
            play.StepUntil(() => Mails > 0, seconds: 20f);
            Assert.True(DataManager.Instance.userData.TakeMail(DataManager.Instance.userData.GetMailList()[0]));
            play.Step(frames * play.World.FixedStepTime);
            using Headless again = play.StartAgain(hoursLater: 1f / 60f);
            again.TouchToStart();
            again.Step(20f);
            long waiting = DataManager.Instance.userData.mailData.mailList.Sum(mail =>
                mail.assetList.Where(asset => asset.assetType == eAssetType.Jewel).Sum(asset => asset.amount));
            Assert.Equal((frames, 300), (frames, waiting + DataManager.Instance.GetAssetAmount(eAssetType.Jewel)));
        }
    }

    static bool IsGift(MailInfo mail) => mail.title is "이벤트 선물" or "출석 1회 보상" || mail is { title: "선물", assetList: not [{ assetType: eAssetType.Jewel, amount: 300 }] };

    /// <summary>The day's first offer, whatever it costs.</summary>
    static void BuyAtMarket(Headless play)
    {
        Windows.Show(null, Kind.SpecialMarket);
        SpecialMarketItem row = Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<SpecialMarketItem>().First();
        SpecialMarketInfo offer = DataManager.Instance.userData.specialMarketData.GetMarketItemList()[0];
        if (offer.GetNeedAsset() < eAssetType.Max)
            DataManager.Instance.UpdateAsset(offer.GetNeedAsset(), (long)offer.GetNeedAmount());
        FullPurse.Give(play);
        int before = Mails;
        row.OnClick_Purchase();
        Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        play.StepUntil(() => Windows.IsShowMessageBox(Kind.SpecialMarket), seconds: 5f);
        Assert.Equal(before + 1, Mails);
        Assert.DoesNotContain(offer, DataManager.Instance.userData.specialMarketData.GetMarketItemList());
    }

    /// <summary>Closes what else has opened by itself.</summary>
    static bool CloseUntil(eMessageBoxType window)
    {
        if (Windows.IsActiveMessageBox() && !Windows.IsShowMessageBox(window))
            Windows.CloseMessageBox(eMessageBoxResult.Close);
        return Windows.IsShowMessageBox(window);
    }
}
