namespace Vellicor.Game.Tests;

/// <summary>Gifts that the server grants and the game hands out. Each of them must arrive exactly once, even if the game ends right after it.</summary>
public class GiftTests
{
    static WindowManager Windows => WindowManager.Instance;
    static List<MailInfo> Mails => DataManager.Instance.userData.mailData.mailList;

    [Fact]
    public void The_attendance_reward_grows_with_each_day_and_comes_once_a_day()
    {
        int[] jewelsOfDay = [30, 50, 70, 90, 120, 150, 180, 210, 250, 300, 300];
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            for (int day = 0; day < jewelsOfDay.Length; day++)
            {
                play.TouchToStart();
                play.PlayUntil(() => CloseUntil(eWindowType.AttendanceReward), seconds: 60f);
                int mailsBefore = Mails.Count;
                // On every other day, the player's guild adds gold.
                DataManager.Instance.userData.userGuildData.guildInfo.guildExperience = day % 2 == 0 ? 0 : 127_573;
                AttendanceWindow window = Window.GetRequiredComponent<AttendanceWindow>();
                window.Show();
                RewardCell[] cells = [.. window.Object.GetComponentsInChildren<RewardCell>().Where(cell => cell.Object.IsActive)];
                Assert.All(cells.Zip(cells.Skip(1)), pair => Assert.InRange(pair.Second.Object.X - pair.First.Object.X, 60f, 200f));    // side by side
                var shownRewards = cells.Select(cell => (cell.GetAsset().assetType, cell.GetAsset().amount)).ToList();
                window.OnClick_Get();
                play.StepUntil(() => Mails.Count > mailsBefore && !AttendanceReward.Instance.CanGet, seconds: 5f);
                Assert.Equal((day, jewelsOfDay[day]), (day, (int)Mails[^1].assetList[0].amount));
                Assert.Equal(1 + day % 2, shownRewards.Count);
                Assert.Equal(Mails[^1].assetList.Select(asset => (asset.assetType, asset.amount)), shownRewards);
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
    public void After_the_attendance_window_was_closed_a_notice_leads_back_to_it()
    {
        using Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        play.PlayUntil(() => CloseUntil(eWindowType.AttendanceReward), seconds: 60f);
        Assert.False(TopAssetUI.Instance.IsShown());
        Windows.CloseWindow(eWindowResult.Close);
        play.Step(2f);
        Assert.True(AttendanceNotice.Instance.IsShown());
        AttendanceNotice.Instance.OnClick_Notice();
        play.Step(2f);
        Window.GetRequiredComponent<AttendanceWindow>().OnClick_Get();
        play.Step(2f);
        Assert.Equal((false, false), (Windows.IsAnyWindowOpen(), AttendanceNotice.Instance.IsShown()));
    }

    /// <summary>The player closes the window with the reward on both days, and never touches the card that leads back to it.</summary>
    [Fact]
    public void An_attendance_reward_that_was_not_taken_comes_by_mail_on_the_next_day()
    {
        Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        play.PlayUntil(() => CloseUntil(eWindowType.AttendanceReward), seconds: 60f);
        Windows.CloseWindow(eWindowResult.Close);
        play.StepUntil(() => DataManager.Instance.lastSaveResult == eServerResult.OK, seconds: 5f);

        using Headless nextDay = play.StartAgain(hoursLater: 24f);
        nextDay.TouchToStart();
        nextDay.PlayUntil(() => CloseUntil(eWindowType.AttendanceReward), seconds: 60f);
        nextDay.Step(2f);

        Assert.Single(Mails, mail => mail.title == "출석 1회 보상");
        Assert.Contains("연속 출석 2회 보상", Window.GetVisibleTexts());
    }

    /// <summary>The player closes the game while it still shows the reward for the time away.</summary>
    [Fact]
    public void Whoever_only_looks_in_has_the_day_in_his_row()
    {
        Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        play.Step(10f);
        play = play.StartAgain(hoursLater: 24f);
        play.TouchToStart();
        play.PlayUntil(() => Windows.IsTopWindow(eWindowType.AutoBattleResult), seconds: 60f);
        play.Step(1f);

        using Headless thirdDay = play.StartAgain(hoursLater: 24f);
        thirdDay.TouchToStart();
        thirdDay.PlayUntil(() => CloseUntil(eWindowType.AttendanceReward), seconds: 60f);

        Assert.Contains("연속 출석 3회 보상", Window.GetVisibleTexts());
    }

    [Fact]
    public void The_event_gift_comes_once_in_three_hours()
    {
        const int rewardsInGift = 3;
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            play.Step(1f);
            for (int visit = 0; visit < 2; visit++)
            {
                int mailsBefore = Mails.Count;
                EventGift.Instance.OnClick_Gift();
                Assert.True(LoadingManager.Instance.Object.ActiveSelf);
                EventGift.Instance.OnClick_Gift();
                play.StepUntil(() => Windows.IsTopWindow(eWindowType.GetEventGift), seconds: 5f);
                Assert.Equal((mailsBefore + 1, rewardsInGift), (Mails.Count, Mails[^1].assetList.Count));
                EventGift.Instance.OnClick_Gift();

                play.StepUntil(() => DataManager.Instance.lastSaveResult == eServerResult.OK, seconds: 5f);
                play = play.StartAgain(hoursLater: 3f);
                play.TouchToStart();
                play.Step(1f);
                Assert.Contains(Mails, mail => mail.assetList.Count == rewardsInGift);
            }
        }
        finally
        {
            play.Dispose();
        }
    }

    /// <summary>The server grants the gift, but its answer is lost and the player closes the game.</summary>
    [Theory]
    [InlineData(eServerAPIType.SetGetAttendanceReward)]
    [InlineData(eServerAPIType.RequestCheckCanGetGift)]
    [InlineData(eServerAPIType.UpdateADLastRequestDate)]
    public void A_gift_whose_answer_was_lost_arrives_after_the_next_start(eServerAPIType lostClaim)
    {
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            play.PlayUntil(() => CloseUntil(eWindowType.AttendanceReward), seconds: 60f);
            play.Step(61f);    // until the first hourly gift is ready
            var server = new FaultyServer(play.World.GetService<IWeb>());
            play.World.SetService<IWeb>(server);
            server.SetFault(lostClaim, eAnswerFault.WebPage);
            int mailsBefore = Mails.Count;
            AttendanceReward.Instance.Claim(_ => { });
            EventGift.Instance.OnClick_Gift();
            HourlyGift.Instance.OnClick_Gift();
            play.Step(5f);
            Assert.Equal((mailsBefore + 2, 1), (Mails.Count, server.RequestCount));

            // After the second start, there must still be only three gifts.
            for (int start = 0; start < 2; start++)
            {
                play.CloseWindow();
                play = play.StartAgain(hoursLater: 30f);
                play.TouchToStart();
                play.Step(5f);
                Assert.Equal((start, 3), (start, Mails.Count(IsGift)));
            }
        }
        finally
        {
            play.Dispose();
        }
    }

    /// <summary>The game has told the player that the claim failed, and he leaves the window open.</summary>
    [Fact]
    public void The_button_for_the_attendance_reward_is_disabled_when_a_lost_reward_has_arrived()
    {
        using Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        play.PlayUntil(() => CloseUntil(eWindowType.AttendanceReward), seconds: 60f);
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.SetFault(eServerAPIType.SetGetAttendanceReward, eAnswerFault.WebPage);
        SceneObject window = Window;
        KitButton claimButton = window.GetComponentsInChildren<KitButton>().Single(button => button.Caption?.Text == Captions.ClaimByMail);
        claimButton.Button.Click();
        play.Step(1f);
        Assert.True(claimButton.IsEnabled);
        server.SetFault(mode: null, fault: null);
        play.Step(31f);
        Assert.False(claimButton.IsEnabled);
    }

    /// <summary>The window stays open over midnight. The reward that it showed is claimed too late, and the server refuses.</summary>
    [Fact]
    public void The_open_window_for_the_attendance_reward_follows_the_server()
    {
        using var play = new ShellPlay();
        SetAttendance(days: 1);
        play.Step(1f);
        SetAttendance(days: 2);
        Assert.Contains("연속 출석 2회 보상", Window.GetVisibleTexts());

        Captions.FindButton(Window, Captions.ClaimByMail).Button.Click();
        int requestsBefore = play.Server.CountRequests(eServerAPIType.CheckAttendance);
        play.Server.Answer(eServerAPIType.SetGetAttendanceReward, "No.", error: "409");
        Assert.Equal(requestsBefore + 1, play.Server.CountRequests(eServerAPIType.CheckAttendance));
        Assert.Equal(Messages.Error, ShownMessage);

        // After midnight, the game asks for the new day by itself.
        SetAttendance(days: 2);
        play.Step(11f);
        Assert.Equal(requestsBefore + 1, play.Server.CountRequests(eServerAPIType.CheckAttendance));
        SkipTime(days: 1);
        play.Step(11f);
        Assert.Equal(requestsBefore + 2, play.Server.CountRequests(eServerAPIType.CheckAttendance));

        static void SetAttendance(int days)
        {
            var answer = new CheckAttendanceResult { attendanceCount = days, canGetReward = true, checkAttendanceDate = Util.GetStartOfDay(0) };
            AttendanceReward.Instance.OnResult(eServerAPIType.CheckAttendance, eServerResult.OK, answer);
        }
    }

    [Fact]
    public void The_button_of_a_gift_that_is_not_ready_tells_how_long_it_takes()
    {
        using var play = new ShellPlay();
        SetLastGifts(Util.Now());
        foreach (var (touch, expectedText) in ((Action, string)[])[(HourlyGift.Instance.OnClick_Gift, "1시간 남음"), (EventGift.Instance.OnClick_Gift, "3시간 남음")])
        {
            touch();
            Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(), label => label.Text.EndsWith(expectedText, StringComparison.Ordinal));
        }
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
    }

    /// <summary>
    /// The times are those until the next hourly gift and the next event gift. A ready gift has a red dot. The shade over a button shrinks in an hour or in three.
    /// </summary>
    [Fact]
    public void The_buttons_of_the_gifts_count_down()
    {
        using var play = new ShellPlay();
        SetLastGifts(Util.Now());
        foreach (var (elapsedSeconds, times, shadePercentages) in ((int, string[], int[])[])
            [
                (1,      ["59분", "2시간"],      [100, 100]),
                (1_800,  ["29분", "2시간"],      [50, 83]),
                (3_530,  ["1분", "2시간"],       [2, 67]),
                (3_575,  ["seconds", "2시간"],   [1, 67]),
                (3_600,  ["ready", "1시간"],     [0, 67]),
                (10_730, ["ready", "1분"],       [0, 1]),
                (10_800, ["ready", "ready"],     [0, 0]),
            ])
        {
            TimeManager.serverTime = new DateTime(2026, 3, 1, 12, 0, 0).AddSeconds(elapsedSeconds);
            play.Step(2.1f);
            SceneObject[] buttons = [HourlyGift.Instance.Object, EventGift.Instance.Object];
            Assert.Equal(times, buttons.Select(GetShownTime));
            Assert.Equal(shadePercentages, buttons.Select(GetShadePercentage));
        }

        static int GetShadePercentage(SceneObject button)
        {
            Sprite shade = button.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == "white");
            return (int)MathF.Round(100f * shade.FillAmount);
        }

        static string GetShownTime(SceneObject button)
        {
            bool isMarked = button.ShowsMark();
            string time = button.GetComponentsInChildren<Label>().First().Text;
            if (isMarked)
                return "ready";
            return time.EndsWith('초') ? "seconds" : time;
        }
    }

    [Theory]
    [InlineData(eServerAPIType.UpdateADLastRequestDate, null,  eWindowType.HourlyGift)]
    [InlineData(eServerAPIType.UpdateADLastRequestDate, "409", null)]
    [InlineData(eServerAPIType.RequestCheckCanGetGift,  null,  eWindowType.GetEventGift)]
    [InlineData(eServerAPIType.RequestCheckCanGetGift,  "409", null)]
    public void A_gift_opens_only_if_the_server_gives_it(eServerAPIType claim, string? error, eWindowType? openedWindow)
    {
        using var play = new ShellPlay();
        SetLastGifts(Util.GetAddDayTime(-1));
        bool isHourly = claim == eServerAPIType.UpdateADLastRequestDate;
        Action touchGift = isHourly ? HourlyGift.Instance.OnClick_Gift : EventGift.Instance.OnClick_Gift;
        touchGift();
        play.Server.Answer(claim, Json.Write(new RandomADInfoClass { date = Util.Now() }).ToZip(), error);

        bool isGiven = openedWindow is not null;
        Assert.Equal((openedWindow ?? eWindowType.None, isGiven ? 1 : 0), (ShownWindow, Mails.Count));
        Assert.Equal(isGiven ? "" : Messages.Error, ShownMessage);
        if (isHourly)
            Assert.Equal(!isGiven, HourlyGift.Instance.IsGiftReady());
    }

    [Fact]
    public void The_offer_of_an_event_gift_leads_to_the_store()
    {
        using var play = new ShellPlay();
        StoreInfo offer = DataManager.Instance.userData.storeData.FindOffer(eStoreItemID.CashToJewel4)!;
        foreach (string caption in (string[])[Captions.ClaimByMail, "상점"])
        {
            Assert.Empty(StoreUI.Instance.Object.GetComponentsInChildren<MoneyOfferRow>());
            EventGiftContents gift = EventGiftContents.CreateRandomAndActivateOffer();
            Windows.Show(null, eWindowType.GetEventGift, gift with { Offer = null });
            Assert.DoesNotContain("상점", Window.GetVisibleTexts());
            Assert.Equal(gift.Rewards, Window.GetComponentsInChildren<RewardCell>().Select(cell => cell.GetAsset()));

            CloseWindows();
            Windows.Show(null, eWindowType.GetEventGift, gift with { Offer = offer });
            Assert.Equal(["보석 D", "1,350 코인"], Window.GetVisibleTexts().Intersect(["보석 D", "1,350 코인"]));
            ItemCell offeredItem = Window.GetComponentsInChildren<ItemCell>().Single(cell => cell.Icon.SpriteName == offer.GetSprite());
            float offerY = offeredItem.Object.GetCanvasBounds().Y;
            Assert.All(Window.GetComponentsInChildren<RewardCell>(), cell => Assert.InRange(cell.Object.GetCanvasBounds().Bottom, 0f, offerY));
            Captions.FindButton(Window, caption).Button.Click();
            Assert.False(Windows.IsAnyWindowOpen());
        }
        Assert.NotEmpty(StoreUI.Instance.Object.GetComponentsInChildren<MoneyOfferRow>());
    }

    [Fact]
    public void A_gift_is_ready_an_hour_after_the_last_one()
    {
        using var play = Headless.NewPlayer(seed: 1);
        HourlyGift.Instance.OnResult(eServerAPIType.GetADLastRequestDate, eServerResult.OK, new RandomADInfoClass { date = Util.Now() });
        SkipTime(minutes: 59);
        Assert.False(HourlyGift.Instance.IsGiftReady());
        SkipTime(minutes: 1);
        Assert.True(HourlyGift.Instance.IsGiftReady());
    }

    [Fact]
    public void The_hourly_gift_is_not_ready_before_the_server_has_told_when_the_last_one_was_given()
    {
        Headless firstPlay = Headless.NewGame(seed: 5);
        firstPlay.TouchToStart();
        firstPlay.Step(70f);
        HourlyGift.Instance.OnClick_Gift();
        firstPlay.Step(2f);

        using Headless play = firstPlay.StartAgain(hoursLater: 0f);
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.SetFault(eServerAPIType.GetADLastRequestDate, eAnswerFault.WebPage);
        play.TouchToStart();
        play.Step(70f);
        Assert.False(HourlyGift.Instance.IsGiftReady());
        Assert.InRange(server.RequestCount, 2, 4);
    }

    /// <summary>After midnight the server can't be reached, or it still answers with the day before.</summary>
    [Theory]
    [InlineData("The server is away.")]
    [InlineData(null)]
    public void The_new_day_is_requested_at_most_twice_a_minute(string? error)
    {
        const int minutes = 5;
        using var play = new ServerPlay();
        GameManager.HasGameBegun = true;
        AttendanceReward.Instance.CheckAttendance();
        string answerOfYesterday = Json.Write(new CheckAttendanceResult { checkAttendanceDate = Util.GetStartOfDay(-1) }).ToZip();
        play.Answer(answerOfYesterday);
        play.Requests.Clear();
        for (float elapsed = 0f; elapsed < 60f * minutes; elapsed += play.World.FixedStepTime)
        {
            play.World.Step(play.World.FixedStepTime);
            foreach (ServerPlay.SentRequest request in play.Requests)
                request.Call.Complete(error, answerOfYesterday);
        }
        Assert.InRange(play.Requests.Count, minutes, 2 * minutes);
    }

    /// <summary>The player opens the first mail at once. The game then ends without a chance to save: before, during or after the save that follows.</summary>
    [Fact]
    public void A_mail_can_be_opened_only_once_wherever_the_game_ends()
    {
        const long jewelsInMail = 300;
        foreach (int steps in (int[])[0, 1, 2, 3, 60])
        {
            Headless play = Headless.NewGame(seed: 5);
            play.TouchToStart();
            play.StepUntil(() => Mails.Count > 0, seconds: 20f);
            DataManager.Instance.userData.ClaimMails([DataManager.Instance.userData.GetMailList()[0]]);
            play.Step(steps * play.World.FixedStepTime);

            using Headless restartedPlay = play.StartAgain(hoursLater: 1f / 60f);
            restartedPlay.TouchToStart();
            restartedPlay.Step(20f);
            long jewelsInMails = Mails.Sum(mail => mail.assetList.Where(asset => asset.assetType == eAssetType.Jewel).Sum(asset => asset.amount));
            Assert.Equal((steps, jewelsInMail), (steps, jewelsInMails + CountOwned(eAssetType.Jewel)));
        }
    }

    /// <summary>Lets the server tell when the last hourly gift and the last event gift were given.</summary>
    static void SetLastGifts(string time)
    {
        HourlyGift.Instance.OnResult(eServerAPIType.GetADLastRequestDate, eServerResult.OK, new RandomADInfoClass { date = time });
        EventGift.Instance.OnResult(eServerAPIType.RequestLastGetGiftDate, eServerResult.OK, new LastGetGiftDate { lastGetDate = time });
    }

    /// <summary>Whether a mail contains the attendance reward, an event gift or an hourly gift. The 300 jewels for new players have the same title as the latter.</summary>
    static bool IsGift(MailInfo mail) =>
        mail.title is "이벤트 선물" or "출석 1회 보상" || mail is { title: "선물", assetList: not [{ assetType: eAssetType.Jewel, amount: 300 }] };

    /// <summary>Buys the first of today's offers that the player can use, whatever it costs.</summary>
    static void BuyAtMarket(Headless play)
    {
        OpenWindow(eWindowType.SpecialMarket);
        List<SpecialMarketInfo> offers = DataManager.Instance.userData.specialMarketData.GetTodaysOffers();
        SpecialMarketInfo offer = offers.First(offer => offer.GetRequirement() is null);
        SpecialMarketRow row = Window.GetComponentsInChildren<SpecialMarketRow>().ElementAt(offers.IndexOf(offer));
        if (offer.GetPriceAsset() < eAssetType.Max)
            DataManager.Instance.UpdateAsset(offer.GetPriceAsset(), (long)offer.GetPriceAmount());
        FullPurse.Give(play);
        int mailsBefore = Mails.Count;
        row.OnClick_Purchase();
        Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        play.StepUntil(() => Windows.IsTopWindow(eWindowType.SpecialMarket), seconds: 5f);
        Assert.Equal(mailsBefore + 1, Mails.Count);
        Assert.DoesNotContain(offer, DataManager.Instance.userData.specialMarketData.GetTodaysOffers());
    }

    /// <summary>Closes other windows that have opened by themselves.</summary>
    /// <returns>Whether the window is open.</returns>
    static bool CloseUntil(eWindowType window)
    {
        if (Windows.IsAnyWindowOpen() && !Windows.IsTopWindow(window))
            Windows.CloseWindow(eWindowResult.Close);
        return Windows.IsTopWindow(window);
    }
}
