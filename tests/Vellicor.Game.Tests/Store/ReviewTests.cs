/*
 * Checks when the question for a review comes back after missions, answers and days, and when news
 * of a sale opens its banner. xUnit makes a new instance for each test case, so the constructor
 * and Dispose give each one its own ShellPlay with a web page for reviews. The tests then let time
 * pass, answer by touching a label, and read which window or web page is open.
 */
namespace Vellicor.Game.Tests;

/// <summary>The question for a review and the announcement of a sale, which appear by themselves.</summary>
public sealed class ReviewTests : IDisposable
{
    const string PageForReviews = "https://store.test/game";
    /// <summary>
    /// These have to stay constants, because InlineData takes them as arguments of an attribute.
    /// </summary>
    const string WriteReview = "평점 남기기", NotNow = "다음에..";
    const string Store = "상점", HideToday = "오늘 그만 보기", TimeLeft = "남은 시간";

    readonly ShellPlay play = new();

    public ReviewTests() => play.World.Settings.SetText("StorePage", PageForReviews);

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_player_is_asked_for_a_review_when_he_has_played_five_minutes_since_the_last_mission()
    {
        // These seconds must not count: 20 + 290 = 310 is already more than five minutes, yet the
        // question may not appear before 290 + 20 seconds since the missions.
        Wait(seconds: 20f);
        MissionManager.Instance.SkipAllMissions();

        Wait(seconds: 290f);
        bool isAskedTooEarly = ReviewNotice.Instance.IsShown();
        Wait(seconds: 20f);

        Assert.False(isAskedTooEarly);
        Assert.True(ReviewNotice.Instance.IsShown());
    }

    [Fact]
    public void Nobody_is_asked_for_a_review_if_there_is_no_web_page_for_it()
    {
        // Replaces the page from the constructor. The 310 seconds below are enough for the
        // question in the other tests, so only the page can hold it back.
        play.World.Settings.SetText("StorePage", "");
        MissionManager.Instance.SkipAllMissions();

        Wait(seconds: 310f);

        Assert.False(ReviewNotice.Instance.IsShown());
    }

    [Theory]
    //          answer       days later  is asked again
    [InlineData(WriteReview, 4,          false)]
    [InlineData(WriteReview, 5,          true)]
    [InlineData(NotNow,      2,          false)]
    [InlineData(NotNow,      3,          true)]
    public void Who_has_written_a_review_is_left_alone_for_longer_than_who_has_refused(string answer, int daysLater, bool isAskedAgain)
    {
        MissionManager.Instance.SkipAllMissions();
        OpenQuestionForReview();
        Touch(answer);

        // Each answer is tried on both sides of its limit, five days after a review and three
        // after a refusal. The 310 seconds follow so that a lack of played time can't be what
        // keeps the question away.
        SkipTime(days: daysLater);
        Wait(seconds: 310f);

        Assert.Equal(isAskedAgain, ReviewNotice.Instance.IsShown());
    }

    [Fact]
    public void Who_wants_to_write_a_review_gets_to_the_web_page_for_it()
    {
        OpenQuestionForReview();

        Touch(WriteReview);

        Assert.Equal(PageForReviews, OpenedWebPage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void Who_refuses_to_write_a_review_gets_to_no_web_page()
    {
        OpenQuestionForReview();

        Touch(NotNow);

        Assert.Null(OpenedWebPage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void A_sale_is_announced_only_once()
    {
        ReceiveNewsOfSale();
        eWindowType firstWindow = ShownWindow;
        // Without this the banner of the first news would still be open at the end, and None could
        // not prove that the second news was ignored.
        CloseWindows();

        ReceiveNewsOfSale();

        Assert.Equal(eWindowType.Banner, firstWindow);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Theory]
    [InlineData(9,  true)]
    [InlineData(10, false)]
    public void Only_a_sale_of_less_than_ten_days_says_how_long_it_takes(int days, bool showsTime)
    {
        ReceiveNewsOfSale(days);

        string timeLeft = Phrase.NameAndValue(Locale.Text(TimeLeft), Locale.Text("{0}일", days));
        Assert.Equal(eWindowType.Banner, ShownWindow);
        Assert.Equal(showsTime, Window.GetVisibleTexts().Contains(timeLeft));
    }

    [Fact]
    public void Who_doesnt_want_to_see_the_sale_again_today_sees_it_tomorrow()
    {
        // Opened directly and not by news, because a sale is announced only once. So the news
        // below is the first, and only the touch on HideToday can suppress it.
        OpenWindow(eWindowType.Banner);
        Touch(HideToday);

        ReceiveNewsOfSale();
        eWindowType windowOfToday = ShownWindow;
        SkipTime(days: 1);
        ReceiveNewsOfSale();

        Assert.Equal(eWindowType.None, windowOfToday);
        Assert.Equal(eWindowType.Banner, ShownWindow);
    }

    [Fact]
    public void The_announcement_of_a_sale_leads_to_the_offers_for_money()
    {
        StoreUI.Open(eStoreType.GoldShop);
        OpenWindow(eWindowType.Banner);

        Touch(Store);

        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.NotEmpty(StoreUI.Instance.Object.GetComponentsInChildren<MoneyOfferRow>());
    }

    /// <summary>
    /// Null as long as no page was opened. The cast relies on HeadlessDesktop being the registered
    /// browser, since it remembers the last page.
    /// </summary>
    string? OpenedWebPage => ((HeadlessDesktop)play.World.GetService<IBrowser>()).LastOpenedPage?.ToString();

    static void OpenQuestionForReview()
    {
        ReviewNotice.Instance.Show();
        ReviewNotice.Instance.OnClick_Notice();
        Assert.Equal(eWindowType.Review, ShownWindow);
        // The notice has to be gone here, so that a later IsShown can only mean that the player is
        // asked again.
        Assert.False(ReviewNotice.Instance.IsShown());
    }

    /// <summary>Lets the server tell of a sale, which it does again and again.</summary>
    static void ReceiveNewsOfSale(int days = 9)
    {
        var news = new CheckConnectClass { doSaleEvent = true, finishSaleEventDate = Util.GetAddTime(days * (long)Util.DaySeconds) };
        // Hands the result over as if the server had just answered, then waits a moment for the
        // banner to open.
        SystemPopupManager.Instance.OnResult(eServerAPIType.CheckConnect, eServerResult.OK, news);
        Wait(seconds: 0.2f);
    }
}
