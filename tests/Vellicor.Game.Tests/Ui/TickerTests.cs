namespace Vellicor.Game.Tests;

/// <summary>Tests the line of text between the battle and the tabs. It shows tips to beginners, and messages of the chat to all others.</summary>
public class TickerTests
{
    [Fact]
    public void The_tips_can_be_turned_like_pages()
    {
        using var play = new ShellPlay();
        int count = TipTexts.GetCount(eTipType.Normal);
        ShellPlay.Windows.Show(play, eWindowType.TipDetailInfo, 1, eTipType.Normal);
        SceneObject window = Window;
        CheckPage(2);
        window.GetComponentsInChildren<Pager>().Single().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        CheckPage(3);

        void CheckPage(int number)
        {
            string[] texts = [.. window.GetComponentsInChildren<Label>().Select(label => label.Text)];
            Assert.Contains(TipTexts.GetText(eTipType.Normal, number - 1), texts);
            Assert.Contains($"{number}/{count}", texts.Select(text => text.Replace(" ", "", StringComparison.Ordinal)));
        }
    }

    /// <summary>The last tip was about to disappear when the message arrived. The message must not disappear with it.</summary>
    [Fact]
    public void A_message_of_the_chat_stays_for_three_minutes()
    {
        using var play = new ShellPlay();
        TipMessageManager ticker = TipMessageManager.Instance;
        Label text = ticker.Object.GetComponentsInChildren<Label>().Single();
        ticker.ShowNextTipOrHideBar();
        play.Step(5f);
        ticker.ShowChatMessage(eChatType.Normal, "Mirael", "too early");
        Assert.DoesNotContain("too early", text.Text, StringComparison.Ordinal);

        // From stage 50 on, the player is no beginner any more.
        DataManager.Instance.userData.userSaveData.realMaxStageLevel = 50;
        ticker.ShowChatMessage(eChatType.Normal, "Mirael", "two [b]shields[/b]<br>and \r\npatience");
        play.Step(170f);
        Assert.Equal(("Mirael: two [b]shields[/b] and patience", 0f), (text.Text, text.Object.X));
        Assert.True(text.Object.IsActive);
        play.Step(20f);
        Assert.False(text.Object.IsActive);
    }
}
