namespace Vellicor.Game.Tests;

/// <summary>Notices and windows of the store that appear by themselves.</summary>
public class ReviewTests
{
    /// <summary>The test runs on the 1st of March 2026 at noon. The notice comes back a day after the stored date.</summary>
    [Theory]
    //          web page                   stored date            isAsked
    [InlineData("https://store.test/game", "",                    true)]
    [InlineData("https://store.test/game", "2026-03-02 12:00:00", false)]
    [InlineData("https://store.test/game", "2026-02-27 12:00:00", true)]
    [InlineData("",                        "",                    false)]
    public void The_player_is_asked_for_a_review_five_minutes_after_the_missions_if_there_is_a_page_for_it(string page, string storedDate, bool isAsked)
    {
        using var play = new ShellPlay();
        play.World.Settings.SetText("StorePage", page);
        play.World.Settings.SetText("ReviewDate", storedDate);
        play.Step(20f);
        MissionManager.Instance.SkipAllMissions();
        play.Step(290f);
        Assert.False(ReviewNotice.Instance.IsShown());
        play.Step(20f);
        Assert.Equal(isAsked, ReviewNotice.Instance.IsShown());
    }

    [Theory]
    //          answer       opened page                 next question from
    [InlineData("평점 남기기", "https://store.test/game", "2026-03-05")]
    [InlineData("다음에..",   null,                      "2026-03-03")]
    public void Who_has_written_a_review_is_left_alone_for_longer_than_who_has_refused(string answer, string? openedPage, string nextDate)
    {
        using var play = new ShellPlay();
        play.World.Settings.SetText("StorePage", "https://store.test/game");
        ReviewNotice.Instance.Show();
        ReviewNotice.Instance.OnClick_Notice();
        Assert.False(ReviewNotice.Instance.IsShown());
        Captions.FindButton(Window, answer).Button.Click();
        Assert.Equal(openedPage, ((HeadlessDesktop)play.World.GetService<IBrowser>()).LastOpenedPage?.ToString());
        Assert.StartsWith(nextDate, play.World.Settings.GetText("ReviewDate"), StringComparison.Ordinal);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
    }

    [Fact]
    public void A_sale_is_announced_only_once()
    {
        using var play = new ShellPlay();
        Assert.True(IsSaleAnnounced(play));
        CloseWindows();
        Assert.False(IsSaleAnnounced(play));
    }

    /// <summary>The server's clock says noon of the 1st of March.</summary>
    [Theory]
    [InlineData("2026-03-10 12:00:00", "남은 시간: 9일")]
    [InlineData("2026-03-11 12:00:00", "")]
    public void Only_a_sale_of_less_than_ten_days_says_how_long_it_takes(string end, string time)
    {
        using var play = new ShellPlay();
        Assert.True(IsSaleAnnounced(play, end));
        IEnumerable<string> texts = Window.GetComponentsInChildren<Label>().Select(label => label.Text);
        Assert.Equal(time, string.Concat(texts.Where(text => text.StartsWith("남은 시간", StringComparison.Ordinal))));
    }

    [Fact]
    public void The_announcement_of_a_sale_can_be_turned_off_for_a_day_and_leads_to_the_store()
    {
        using var play = new ShellPlay();
        TouchButtonOfAnnouncement("오늘 그만 보기");
        Assert.False(IsSaleAnnounced(play));
        SkipTime(days: 1);
        Assert.True(IsSaleAnnounced(play));

        StoreUI.Open(eStoreType.GoldShop);
        TouchButtonOfAnnouncement("상점");
        Assert.NotEmpty(StoreUI.Instance.Object.GetComponentsInChildren<MoneyOfferRow>());

        static void TouchButtonOfAnnouncement(string caption)
        {
            CloseWindows();
            OpenWindow(eWindowType.Banner);
            Captions.FindButton(Window, caption).Button.Click();
            Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        }
    }

    /// <summary>Lets the server tell of a sale.</summary>
    /// <returns>Whether a window has opened that announces it.</returns>
    static bool IsSaleAnnounced(ShellPlay play, string end = "2026-03-10 12:00:00")
    {
        var answer = new CheckConnectClass { doSaleEvent = true, finishSaleEventDate = end };
        SystemPopupManager.Instance.OnResult(eServerAPIType.CheckConnect, eServerResult.OK, answer);
        play.Step(0.2f);
        return ShellPlay.Windows.IsTopWindow(eWindowType.Banner);
    }
}
