namespace Vellicor.Game.Tests;

/// <summary>The bar between battle and tabs: tips for beginners, later what is said in the chat.</summary>
public class TickerTests
{
    [Fact]
    public void A_line_of_the_chat_stays_for_three_minutes_though_the_last_tip_was_on_its_way()
    {
        using var play = new ShellPlay();
        TipMassageManager ticker = TipMassageManager.Instance;
        Label text = ticker.Object.GetComponentsInChildren<Label>().Single();
        ticker.Init();
        play.Step(5f);
        ticker.ShowChatMessage(eChatType.Normal, "Mirael", "too early");
        Assert.DoesNotContain("too early", text.Text, StringComparison.Ordinal);
        DataManager.Instance.userData.userSaveData.realMaxStageLevel = 50;
        ticker.ShowChatMessage(eChatType.Normal, "Mirael", "two [b]shields[/b]<br>and \r\npatience");
        play.Step(170f);
        Assert.Equal(("Mirael: two [b]shields[/b] and patience", 0f), (text.Text, text.Object.X));
        Assert.True(text.Object.IsActive);
        play.Step(20f);
        Assert.False(text.Object.IsActive);
    }
}
