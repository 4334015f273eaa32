/*
 * The tests run in a fresh shell session, and most of them act on the shared ticker line directly
 * and then read back its text or position. A new player counts as a beginner, so the tests in
 * which a chat message must appear first raise his highest cleared stage. Where a tip has to be
 * running already, it is started before that change.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests the line of text between the battle and the tabs. It shows tips to beginners, and messages of the chat to all others.</summary>
public sealed class TickerTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static TipMessageManager Line => TipMessageManager.Instance;

    [Fact]
    public void The_tips_for_beginners_can_be_turned_like_pages()
    {
        const int secondTip = 1, thirdTip = 2;    // counted from 0
        WindowManager.Instance.Show(caller: null, eWindowType.TipDetailInfo, secondTip, eTipType.Normal);
        string firstPage = WindowText;

        Touch(Captions.NextPage);

        Assert.Contains(TipTexts.GetText(eTipType.Normal, secondTip), firstPage);
        Assert.Contains(TipTexts.GetText(eTipType.Normal, thirdTip), WindowText);
        // The page number counts from 1, so index 2 reads as 3. Spaces are removed so that those
        // around the slash don't matter.
        Assert.Contains($"3/{TipTexts.GetCount(eTipType.Normal)}", WindowText.Replace(" ", ""));
    }

    [Fact]
    public void A_beginner_reads_tips_in_place_of_messages_from_the_chat()
    {
        Line.ShowNextTipOrHideBar();
        string tip = Line.Read();

        Line.ShowChatMessage(eChatType.Normal, "Mirael", "Good evening");

        // Two empty texts would also be equal, so this proves that a tip was there.
        Assert.NotEmpty(tip);
        Assert.Equal(tip, Line.Read());
    }

    /// <summary>The tip was about to disappear when the message arrived. The message must not disappear with it.</summary>
    [Fact]
    public void A_message_from_the_chat_stays_for_three_minutes()
    {
        Line.ShowNextTipOrHideBar();
        Wait(seconds: 5f);
        StopBeingBeginner();

        Line.ShowChatMessage(eChatType.Normal, "Mirael", "Good evening");
        Wait(seconds: 170f);
        string textAfterNearlyThreeMinutes = Line.Read();
        // Together 190 seconds, so the two readings at 170 and 190 enclose the end at 180.
        Wait(seconds: 20f);

        Assert.Equal("Mirael: Good evening", textAfterNearlyThreeMinutes);
        Assert.Empty(Line.Read());
    }

    [Fact]
    public void A_message_from_the_chat_begins_at_the_left_edge_although_a_tip_was_scrolling_away()
    {
        SceneObject text = Line.Object.GetComponentsInChildren<Label>().Single().Object;
        // Read before the tip starts, because scrolling changes X.
        float leftEdge = text.X;
        Line.ShowNextTipOrHideBar();
        Wait(seconds: 5f);
        float edgeOfTip = text.X;

        StopBeingBeginner();
        Line.ShowChatMessage(eChatType.Normal, "Mirael", "Good evening");

        // Without this, the next check would pass even if the tip had never moved.
        Assert.True(edgeOfTip < leftEdge);
        Assert.Equal(leftEdge, text.X);
    }

    [Fact]
    public void The_lines_of_a_message_from_the_chat_are_joined_into_one()
    {
        StopBeingBeginner();

        Line.ShowChatMessage(eChatType.Normal, "Mirael", "two [b]shields[/b]<br>and \r\npatience");

        // The br tag becomes a space, the space and line break after "and" shrink to one space,
        // and the b tags stay.
        Assert.Equal("Mirael: two [b]shields[/b] and patience", Line.Read());
    }

    /// <summary>Whoever has cleared stage 50 gets no more tips.</summary>
    static void StopBeingBeginner() => DataManager.Instance.userData.userSaveData.realMaxStageLevel = 50;
}
