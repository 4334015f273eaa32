using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

public class ReviewTests
{
    /// <summary>Without a page for reviews nobody is ever asked for one.</summary>
    [Theory]
    [InlineData("https://store.test/game", "", true)]
    [InlineData("https://store.test/game", "2026-03-02 12:00:00", false)]
    [InlineData("https://store.test/game", "2026-02-27 12:00:00", true)]
    [InlineData("", "", false)]
    public void A_review_is_asked_for_five_minutes_after_the_beginners_missions(string page, string restUntil, bool isAsked)
    {
        using var play = new ShellPlay();
        play.World.Settings.SetText("StorePage", page);
        play.World.Settings.SetText("ReviewDate", restUntil);
        play.Step(20f);
        MissionManager.Instance.PassAllMission();
        play.Step(290f);
        Assert.False(ReviewUI.Instance.IsShow());
        play.Step(20f);
        Assert.Equal(isAsked, ReviewUI.Instance.IsShow());
    }

    [Fact]
    public void A_sale_is_announced_once()
    {
        using var play = new ShellPlay();
        SystemPopupManager.Instance.Init();
        for (int i = 0; i < 2; i++)
        {
            SystemPopupManager.Instance.OnResult(eServerAPIType.CheckConnect, eServerResult.OK,
                new CheckConnectClass { doSaleEvent = true, finishSaleEventDate = "2026-03-03 12:00:00" });
            play.Step(0.2f);
            Assert.Equal(i == 0, ShellPlay.Windows.IsShowMessageBox(Kind.Banner));
            ShellPlay.Windows.CloseAll();
        }
    }
}
