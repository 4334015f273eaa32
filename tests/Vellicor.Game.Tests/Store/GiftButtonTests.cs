/*
 * Tests the buttons of the hourly and the event gift from the wait through the claim to the window
 * with the contents. ReceiveLastGifts sets the start of both waits by handing server results
 * directly to the two buttons. A touch on a ready button then sends a claim, which the test
 * answers or refuses through play.Server, and only a granted claim brings the mail and the window.
 * Tests of the window alone skip the claim and open it with OpenEventGift, which lets them choose
 * the offer. The theories name a gift by its claim request, and FindButton turns that into the
 * button.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.StoreTexts;

namespace Vellicor.Game.Tests;

/// <summary>The buttons for the hourly gift and for the event gift, which comes every three hours, and the windows that they open.</summary>
public sealed class GiftButtonTests : IDisposable
{
    /// <summary>The requests by which the game claims the gifts.</summary>
    const eServerAPIType HourlyGiftClaim = UpdateADLastRequestDate, EventGiftClaim = RequestCheckCanGetGift;

    readonly ShellPlay play = new();

    static List<MailInfo> Mails => DataManager.Instance.userData.mailData.mailList;

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_touch_on_a_gift_that_isnt_ready_tells_how_long_it_takes()
    {
        // With the last gifts received just now, the full waits of one and three hours are still
        // ahead.
        ReceiveLastGifts(minutesAgo: 0);

        Touch(HourlyGift.Instance);
        // Both buttons use the same tooltip, so its text is read before the next touch replaces
        // it.
        string aboutHourlyGift = ToolTip.Instance.Object.Read();
        Touch(EventGift.Instance);
        string aboutEventGift = ToolTip.Instance.Object.Read();

        bool isWaitingForServer = LoadingManager.Instance.Object.ActiveSelf;
        Assert.EndsWith(Phrase.TimeLeft(Locale.Text(Hours, 1)), aboutHourlyGift);
        Assert.EndsWith(Phrase.TimeLeft(Locale.Text(Hours, 3)), aboutEventGift);
        Assert.False(isWaitingForServer);    // No gift has been claimed.
    }

    [Theory]
    //          minutes since the last gift  is ready
    [InlineData(59,                          false)]
    [InlineData(60,                          true)]
    public void An_hour_after_the_last_hourly_gift_the_next_one_is_ready_and_has_a_red_dot(int minutes, bool isReady)
    {
        ReceiveLastGifts(minutes);

        // The cases lie on both sides of the limit: at 59 minutes the gift isn't ready, at exactly
        // 60 it is.
        Assert.Equal(isReady, HourlyGift.Instance.IsGiftReady());
        Assert.Equal(isReady, HourlyGift.Instance.Object.ShowsMark());
    }

    [Theory]
    //          minutes since the last gift  is ready
    [InlineData(179,                         false)]
    [InlineData(180,                         true)]
    public void Three_hours_after_the_last_event_gift_the_next_one_has_a_red_dot(int minutes, bool isReady)
    {
        ReceiveLastGifts(minutes);

        Assert.Equal(isReady, EventGift.Instance.Object.ShowsMark());
    }

    [Theory]
    //          minutes since the last gift  shown time
    [InlineData(30,                          2,  Hours)]
    [InlineData(90,                          1,  Hours)]
    [InlineData(150,                         30, Minutes)]
    public void The_button_of_the_event_gift_shows_the_time_until_the_next_one_in_its_largest_unit(int minutes, int shownNumber, string unit)
    {
        ReceiveLastGifts(minutes);

        // The rest is rounded down: 30 of 180 minutes leave two and a half hours, shown as 2
        // hours. After 150 minutes less than an hour is left, so the unit changes to 30 minutes.
        Assert.Equal(Locale.Text(unit, shownNumber), EventGift.Instance.Read());
    }

    [Fact]
    public void In_the_last_minute_before_a_gift_the_button_counts_the_seconds()
    {
        // 179.5 of 180 minutes leave 30 seconds, so the wait of 5 seconds below still ends before
        // the gift is ready.
        ReceiveLastGifts(minutesAgo: 179.5);
        string timeAtFirst = EventGift.Instance.Read();

        Wait(seconds: 5f);

        // Only the unit is compared, so the test doesn't depend on which second the button shows.
        string seconds = Locale.Text(Seconds, "");
        Assert.EndsWith(seconds, timeAtFirst);
        Assert.EndsWith(seconds, EventGift.Instance.Read());
        Assert.NotEqual(timeAtFirst, EventGift.Instance.Read());
    }

    /// <summary>The shade over a button shrinks until the gift is ready, and the time is that of the game's clock.</summary>
    [Theory]
    //          gift             hours between two of them
    [InlineData(HourlyGiftClaim, 1)]
    [InlineData(EventGiftClaim,  3)]
    public void While_the_player_waits_the_button_of_a_gift_becomes_lighter(eServerAPIType claim, int hoursOfWait)
    {
        ReceiveLastGifts(minutesAgo: 0);
        float shadeAtFirst = GetShade(FindButton(claim));

        // Dividing by 2.0 keeps the fraction. An integer division would turn half of one hour into
        // 0 and half of three into 1.
        SkipTime(hours: hoursOfWait / 2.0);
        Wait(seconds: 2f);
        float shadeAfterHalfTheWait = GetShade(FindButton(claim));
        SkipTime(hours: hoursOfWait / 2.0);
        Wait(seconds: 2f);

        Assert.Equal(1f, shadeAtFirst, tolerance: 0.01f);
        // The 2 seconds of waiting are less than a thousandth of even the shorter wait, so the
        // tolerance covers them.
        Assert.Equal(0.5f, shadeAfterHalfTheWait, tolerance: 0.01f);
        // Needs no tolerance: the two skips make up the whole wait and the seconds between them go
        // beyond it, so the shade has to stop at 0.
        Assert.Equal(0f, GetShade(FindButton(claim)));
    }

    [Theory]
    //          claimed gift     window
    [InlineData(HourlyGiftClaim, eWindowType.HourlyGift)]
    [InlineData(EventGiftClaim,  eWindowType.GetEventGift)]
    public void A_gift_comes_by_mail_and_opens_when_the_server_has_given_it(eServerAPIType claim, eWindowType window)
    {
        // 180 minutes are enough for both gifts, so the same start serves either case.
        ReceiveLastGifts(minutesAgo: 180);

        Touch(FindButton(claim));
        // Has to be read between the touch and the answer, because the sign for loading disappears
        // with the answer.
        bool isWaitingForServer = LoadingManager.Instance.Object.ActiveSelf;
        play.Server.Answer(claim, new RandomADInfoClass { date = Util.Now() });
        Wait(seconds: 0.1f);

        Assert.True(isWaitingForServer);
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
        Assert.Equal(window, ShownWindow);
        Assert.Single(Mails);
        // The answer carries the present time as the date of the gift, so the next wait has begun
        // and the red dot is gone.
        Assert.False(FindButton(claim).Object.ShowsMark());
    }

    [Theory]
    [InlineData(HourlyGiftClaim)]
    [InlineData(EventGiftClaim)]
    public void A_gift_that_the_server_refuses_doesnt_open_but_can_be_claimed_again(eServerAPIType claim)
    {
        ReceiveLastGifts(minutesAgo: 180);

        Touch(FindButton(claim));
        play.Server.Answer(claim, "No.", error: "409");
        // The second touch shows that the refusal has neither started a new wait nor left the
        // button blocked. This request stays unanswered, so the message and the empty mailbox
        // result from the first.
        Touch(FindButton(claim));

        Assert.Equal(Messages.Error, ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Empty(Mails);
        Assert.Equal(2, play.Server.CountRequests(claim));
    }

    [Fact]
    public void The_window_of_an_event_gift_shows_the_three_rewards_that_have_come_by_mail()
    {
        ReceiveLastGifts(minutesAgo: 180);

        Touch(EventGift.Instance);
        play.Server.Answer(EventGiftClaim, new RandomADInfoClass { date = Util.Now() });

        IEnumerable<AssetInfoClass> shownRewards = Window.GetComponentsInChildren<RewardCell>().Select(cell => cell.GetAsset());
        Assert.Equal(3, shownRewards.Count());
        // Describe turns the rewards into tuples, which are compared by value, so the cells and
        // the mail needn't share the same objects. The order counts too.
        Assert.Equal(Describe(Assert.Single(Mails).assetList), Describe(shownRewards));
    }

    [Fact]
    public void An_event_gift_without_an_offer_has_no_button_for_the_store()
    {
        OpenEventGift(offer: null);

        Assert.DoesNotContain(Locale.Text(StoreTexts.Store), Window.GetVisibleTexts());
    }

    [Fact]
    public void An_event_gift_with_an_offer_shows_the_pack_of_jewels_and_its_price()
    {
        StoreInfo pack = FindPackOfJewels();

        OpenEventGift(pack);

        Assert.Contains(pack.GetTitle(), Window.GetVisibleTexts());
        Assert.Contains(pack.GetPriceText(), Window.GetVisibleTexts());
    }

    [Fact]
    public void The_offer_of_an_event_gift_stands_below_the_rewards()
    {
        StoreInfo pack = FindPackOfJewels();

        OpenEventGift(pack);

        // The pack is recognized by its picture. Single fails if no cell or more than one shows
        // it.
        Rect pictureOfPack = Window.GetComponentsInChildren<ItemCell>().Single(cell => cell.Icon.SpriteName == pack.GetSprite()).Object.GetCanvasBounds();
        // Y grows downwards, so a reward stands above the pack if its bottom edge is at most the
        // top edge of the picture.
        Assert.All(Window.GetComponentsInChildren<RewardCell>(), reward => Assert.True(reward.Object.GetCanvasBounds().Bottom <= pictureOfPack.Y));
    }

    [Theory]
    //          touched button        leads to the store
    [InlineData(StoreTexts.Store,     true)]
    [InlineData(Captions.ClaimByMail, false)]
    public void From_an_event_gift_with_an_offer_a_button_leads_to_the_packs_of_jewels(string button, bool leadsToStore)
    {
        OpenEventGift(FindPackOfJewels());

        Touch(button);

        Assert.Equal(eWindowType.None, ShownWindow);
        // Both buttons close the window, so only the rows with offers for money tell whether the
        // store has opened at the packs.
        Assert.Equal(leadsToStore, StoreUI.Instance.Object.GetComponentsInChildren<MoneyOfferRow>().Any());
    }

    /// <summary>Lets the server tell when the player got his last gifts, and waits until the buttons show it.</summary>
    static void ReceiveLastGifts(double minutesAgo)
    {
        // A double allows parts of a minute, such as 179.5. Both gifts get the same time, though
        // their waits differ in length.
        string time = Util.GetNowDateTime().AddMinutes(-minutesAgo).ToStringTime();
        HourlyGift.Instance.OnResult(GetADLastRequestDate, eServerResult.OK, new RandomADInfoClass { date = time });
        EventGift.Instance.OnResult(RequestLastGetGiftDate, eServerResult.OK, new LastGetGiftDate { lastGetDate = time });
        Wait(seconds: 0.1f);
    }

    /// <summary>
    /// Any request but the hourly claim leads to the button of the event gift.
    /// </summary>
    static Component FindButton(eServerAPIType claim) => claim == HourlyGiftClaim ? HourlyGift.Instance : EventGift.Instance;

    /// <summary>Opens the window of a random event gift.</summary>
    static void OpenEventGift(StoreInfo? offer)
    {
        EventGiftContents gift = EventGiftContents.CreateRandomAndActivateOffer();
        // The rewards stay random, but the offer is replaced, by null too, so the outcome doesn't
        // depend on whether the draw contained one.
        OpenWindow(eWindowType.GetEventGift, gift with { Offer = offer });
    }

    static StoreInfo FindPackOfJewels() => DataManager.Instance.userData.storeData.FindOffer(eStoreItemID.CashToJewel4)!;

    static IEnumerable<(eAssetType, eItemID, long)> Describe(IEnumerable<AssetInfoClass> rewards) =>
        rewards.Select(reward => (reward.assetType, reward.itemID, (long)reward.amount));

    /// <summary>How much of a button the shade covers. 1 is all of it.</summary>
    static float GetShade(Component button) => button.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == "white").FillAmount;
}
