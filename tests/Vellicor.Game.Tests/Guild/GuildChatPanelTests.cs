/*
 * Plays the guild's chat panel against a server whose answers each test decides, and checks where
 * the list stands, when messages are requested and what becomes of typed text. The constructor
 * puts the player into guild 7 and shows one panel. The tests then let messages arrive with
 * ReceiveMessages, which makes a request before it answers it, move the list with
 * ScrollToOlderMessages and let time pass with Wait. The position of the list is judged by its
 * distance from the end, where the newest message stands.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.GuildTexts;

namespace Vellicor.Game.Tests;

/// <summary>The chat in the guild's home.</summary>
public sealed class GuildChatPanelTests : GuildWindowPlay
{
    readonly GuildChatPanel chat;
    /// <summary>
    /// The number of the latest message handed out. After ReceiveMessages(30) it is 30, so the next
    /// message gets number 31 and not 1 again.
    /// </summary>
    int messageCount;

    /// <summary>
    /// xUnit creates a new instance for each test, so each one begins with a panel of its own and a
    /// messageCount of 0.
    /// </summary>
    public GuildChatPanelTests()
    {
        ReceiveNews(guildNo: 7);
        chat = GuildChatPanel.Build(CanvasLayer.Get(eCanvasLayer.Hints), new Rect(0f, 0f, 700f, 170f));
        chat.Show();
    }

    ScrollPanel Scroll => chat.Object.GetComponentsInChildren<ScrollPanel>().First();

    /// <summary>
    /// Compares without a tolerance. The tests that use it load 30 messages first, because a list
    /// with nothing to scroll could stand nowhere else.
    /// </summary>
    bool ShowsNewestMessage => Scroll.Offset == Scroll.MaxOffset;

    InputField TextField => chat.Object.GetComponentsInChildren<InputField>().Single();

    [Fact]
    public void The_chat_begins_with_the_newest_messages()
    {
        ReceiveMessages(30);

        // If all 30 messages fitted into the panel, the next check would prove nothing.
        Assert.True(Scroll.CanScroll);
        Assert.True(ShowsNewestMessage);
    }

    [Fact]
    public void A_new_message_doesnt_move_the_list_while_the_player_reads_older_ones()
    {
        ReceiveMessages(30);
        ScrollToOlderMessages();
        float position = Scroll.Offset;

        ReceiveMessages(1);

        Assert.Equal(position, Scroll.Offset);
    }

    [Fact]
    public void When_the_player_hasnt_scrolled_for_a_while_the_list_moves_to_a_new_message()
    {
        ReceiveMessages(30);
        ScrollToOlderMessages();

        // Fifteen seconds without scrolling let the list follow new messages again. The single
        // second in ScrollToOlderMessages doesn't, as the test before this one shows.
        Wait(seconds: 15f);
        ReceiveMessages(1);

        Assert.True(ShowsNewestMessage);
    }

    [Fact]
    public void Without_a_new_message_the_list_stays_where_the_player_has_scrolled_it()
    {
        ReceiveMessages(30);
        ScrollToOlderMessages();
        float position = Scroll.Offset;

        Wait(seconds: 15f);
        // An answer with an empty list: the time that has passed isn't enough to move the list
        // without a message.
        ReceiveMessages(0);

        Assert.Equal(position, Scroll.Offset);
    }

    [Fact]
    public void A_player_who_has_scrolled_back_to_the_end_sees_the_next_message_at_once()
    {
        ReceiveMessages(30);
        ScrollToOlderMessages();

        Scroll.JumpTo(Scroll.MaxOffset);
        // One second is too short for the list to follow by itself, so it can only be the position
        // at the end that makes it follow.
        Wait(seconds: 1f);
        ReceiveMessages(1);

        Assert.True(ShowsNewestMessage);
    }

    [Fact]
    public void A_player_who_opens_the_chat_again_sees_the_newest_message()
    {
        ReceiveMessages(30);
        ScrollToOlderMessages();

        chat.Show();

        Assert.True(ShowsNewestMessage);
    }

    [Fact]
    public void A_player_who_writes_a_message_sees_it_even_if_he_has_just_read_older_ones()
    {
        ReceiveMessages(30);
        ScrollToOlderMessages();

        // Without this step the list would stay where it is, as it does for a player who only
        // reads. The message that arrives next is even one of Mirael's.
        SendMessage("Hello!");
        ReceiveMessages(1);

        Assert.True(ShowsNewestMessage);
    }

    [Fact]
    public void New_messages_are_requested_every_ten_seconds()
    {
        // The waits add up to 9 and 11 seconds, one on each side of the ten. The zero also shows
        // that opening the panel requests nothing by itself.
        Wait(seconds: 9f);
        int requestsAfterNineSeconds = CountRequests(RequestGuildChatList);
        Wait(seconds: 2f);
        int requestsAfterElevenSeconds = CountRequests(RequestGuildChatList);

        Assert.Equal(0, requestsAfterNineSeconds);
        Assert.Equal(1, requestsAfterElevenSeconds);
    }

    [Fact]
    public void After_a_message_of_the_player_new_ones_are_requested_at_once_and_the_ten_seconds_begin_anew()
    {
        Wait(seconds: 9f);

        SendMessage("Hello!");
        int requestsAtOnce = CountRequests(RequestGuildChatList);
        // The old interval would have ended one second into this wait and led to a second request.
        // That the count stays at 1 shows that the ten seconds have begun anew.
        Wait(seconds: 9f);
        int requestsAfterNineSeconds = CountRequests(RequestGuildChatList);

        Assert.Equal(1, requestsAtOnce);
        Assert.Equal(1, requestsAfterNineSeconds);
    }

    [Fact]
    public void Until_the_first_messages_have_arrived_dots_say_that_the_game_is_waiting()
    {
        bool hasDotsAtFirst = IsLoading();
        ReceiveMessages(0);

        Assert.True(hasDotsAtFirst);
        Assert.False(IsLoading());

        // A text of nothing but dots has length 0 once Trim has taken them from its ends.
        bool IsLoading() => chat.Object.GetVisibleTexts().Any(text => text.Trim('.').Length == 0);
    }

    [Fact]
    public void A_chat_without_messages_says_that_there_are_none()
    {
        ReceiveMessages(0);

        Assert.Contains(NoMessagesYet, chat.Read(), StringComparison.Ordinal);
    }

    [Fact]
    public void A_chat_that_couldnt_be_loaded_says_so()
    {
        GuildChatManager.Instance.RequestNewMessages();
        LoseAnswer(RequestGuildChatList);

        Assert.Contains(Messages.Error, chat.Read(), StringComparison.Ordinal);
    }

    [Fact]
    public void A_sent_message_leaves_the_text_field_but_not_what_the_player_has_typed_meanwhile()
    {
        TextField.Text = "hello";
        TextField.Press(EditKey.Enter);
        // Typed while the request is still unanswered. The server's OK then removes only the
        // "hello" that was sent, so the space at the beginning stays, too.
        TextField.Type(" and more");

        Answer(RequestGuildChatSend, "OK");

        Assert.Equal(" and more", TextField.Text);
        Assert.True(TextField.IsFocused);    // The player can go on typing.
    }

    [Fact]
    public void A_message_that_couldnt_be_sent_stays_in_the_text_field()
    {
        TextField.Text = "hello";
        TextField.Press(EditKey.Enter);

        LoseAnswer(RequestGuildChatSend);

        Assert.Equal("hello", TextField.Text);
        Assert.True(WaitForMessage(MessageIsNotSent));
    }

    [Fact]
    public void A_touch_on_a_message_opens_the_senders_profile()
    {
        ReceiveMessages(1);

        Touch(chat.Object.Find<GuildChatRow>("Hello!"));

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
    }

    /// <summary>Lets the game request new messages, and answers the request with some of Mirael.</summary>
    void ReceiveMessages(int count)
    {
        GuildChatManager.Instance.RequestNewMessages();
        ChatInfo[] messages = [.. Enumerable.Range(messageCount + 1, count)
            .Select(no => new ChatInfo { chatNo = no, userNo = Mirael, userNickname = nameof(Mirael), message = "Hello!" })];
        // Raised only after the numbers are given: with a count of 30, one more message gets 31,
        // and the count becomes 31.
        messageCount += count;
        Answer(RequestGuildChatList, new ChatListClass { lang = "", chatList = messages });
    }

    void SendMessage(string text)
    {
        TextField.Text = text;
        TextField.Press(EditKey.Enter);
        Answer(RequestGuildChatSend, "OK");
    }

    void ScrollToOlderMessages()
    {
        Scroll.JumpTo(100f);
        Wait(seconds: 1f);
        // Makes sure that offset 100 isn't the end of the list and that the list hasn't moved back
        // during the wait. Otherwise the tests that follow a scroll would pass for the wrong
        // reason.
        Assert.False(ShowsNewestMessage);
    }
}
