using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>The chat in the guild's home.</summary>
public sealed class GuildChatPanelTests : GuildWindowPlay
{
    readonly GuildChatPanel chat;

    public GuildChatPanelTests()
    {
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7 });
        chat = GuildChatPanel.Build(World.Current.Root, new Rect(0f, 0f, 700f, 170f));
    }

    [Fact]
    public void The_list_scrolls_to_new_messages_but_not_after_an_empty_answer()
    {
        ScrollPanel scroll = chat.Object.GetComponentsInChildren<ScrollPanel>().First();
        chat.Show();
        AnswerMessages(firstNo: 1, count: 30);
        Assert.Equal(scroll.MaxOffset, scroll.Offset);

        const float olderMessages = 100f;
        scroll.JumpTo(olderMessages);
        play.Step(15f);
        AnswerMessages(firstNo: 31, count: 0);
        Assert.Equal(olderMessages, scroll.Offset);

        AnswerMessages(firstNo: 31, count: 1);
        Assert.Equal(scroll.MaxOffset, scroll.Offset);

        // While the player reads older messages, new ones don't move the list.
        ReadOlderMessages();
        AnswerMessages(firstNo: 32, count: 1);
        Assert.Equal(olderMessages, scroll.Offset);
        scroll.JumpTo(scroll.MaxOffset);
        play.Step(1f);
        AnswerMessages(firstNo: 33, count: 1);
        Assert.Equal(scroll.MaxOffset, scroll.Offset);

        // When he opens the tab again or writes a message himself, he sees the newest ones.
        ReadOlderMessages();
        chat.Show();
        Assert.Equal(scroll.MaxOffset, scroll.Offset);
        ReadOlderMessages();
        chat.OnResult(RequestGuildChatSend, eServerResult.OK, "");
        AnswerMessages(firstNo: 34, count: 1);
        Assert.Equal(scroll.MaxOffset, scroll.Offset);

        void ReadOlderMessages()
        {
            scroll.JumpTo(olderMessages);
            play.Step(1f);
        }
    }

    [Fact]
    public void New_messages_are_requested_every_ten_seconds_and_after_each_message_of_the_player()
    {
        chat.Show();
        play.Step(9f);
        Assert.Equal(0, CountRequests(RequestGuildChatList));
        chat.OnResult(RequestGuildChatSend, eServerResult.OK, "");
        Assert.Equal(1, CountRequests(RequestGuildChatList));
        play.Step(9f);
        Assert.Equal(1, CountRequests(RequestGuildChatList));
        play.Step(2f);
        Assert.Equal(2, CountRequests(RequestGuildChatList));
    }

    /// <param name="note">The text in place of the messages after the answer. Before it, dots show that the game is waiting.</param>
    [Theory]
    [InlineData(false, 0, "아직 메시지가 없습니다.")]
    [InlineData(true, 0, Messages.Error)]
    [InlineData(false, 1, "")]
    public void An_empty_list_says_why_it_is_empty(bool hasFailed, int messageCount, string note)
    {
        SceneObject list = chat.Object.GetComponentsInChildren<ListPanel>().Single().Object;
        Label shownNote = list.GetComponentsInChildren<Label>().First(label => label.Object.Parent == list);
        chat.Show();
        Assert.Matches(@"^\.+$", shownNote.Text);

        if (hasFailed)
        {
            GuildChatManager.Instance.RequestNewMessages();
            Fail(RequestGuildChatList);
        }
        else
        {
            AnswerMessages(firstNo: 1, messageCount);
        }
        Assert.Equal(note, shownNote.Text);
    }

    [Theory]
    [InlineData(eServerResult.OK, " and more")]
    [InlineData(eServerResult.ERROR, "hello and more")]
    public void A_sent_message_leaves_the_text_field_and_later_text_stays(eServerResult result, string remaining)
    {
        InputField input = chat.Object.GetComponentsInChildren<InputField>().Single();
        input.Text = "hello";
        input.Press(EditKey.Enter);
        Assert.True(input.IsFocused);
        input.Text += " and more";
        chat.OnResult(RequestGuildChatSend, result, "");
        Assert.Equal(remaining, input.Text);
        if (result != eServerResult.OK)
            Assert.True(WaitForMessage("메시지를 보내지 못했습니다."));
    }

    [Fact]
    public void A_touch_on_a_message_opens_the_senders_profile()
    {
        chat.Show();
        AnswerMessages(firstNo: 1, count: 1);
        chat.Object.GetComponentsInChildren<GuildChatRow>().First().Object.GetRequiredComponent<Button>().Click();
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.PlayerProfile));
    }

    /// <summary>Lets the game request new messages, and answers the request.</summary>
    void AnswerMessages(int firstNo, int count)
    {
        GuildChatManager.Instance.RequestNewMessages();
        ChatInfo[] messages = [.. Enumerable.Range(firstNo, count)
            .Select(no => new ChatInfo { chatNo = no, userNo = 78, userNickname = "Mirael", message = "Hello!" })];
        Answer(RequestGuildChatList, new ChatListClass { lang = "", chatList = messages });
    }
}
