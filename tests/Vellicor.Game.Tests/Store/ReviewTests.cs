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

    [Fact]
    public void A_sale_is_announced_only_once()
    {
        using var play = new ShellPlay();
        SystemPopupManager.Instance.Init();
        for (int i = 0; i < 2; i++)
        {
            var answer = new CheckConnectClass { doSaleEvent = true, finishSaleEventDate = "2026-03-03 12:00:00" };
            SystemPopupManager.Instance.OnResult(eServerAPIType.CheckConnect, eServerResult.OK, answer);
            play.Step(0.2f);
            Assert.Equal(i == 0, ShellPlay.Windows.IsTopWindow(eWindowType.Banner));
            ShellPlay.Windows.CloseAll();
        }
    }
}
