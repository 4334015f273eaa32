/*
 * Plays through the chat screen as a player would, and checks what it shows, what it requests and
 * what it marks as seen or new. Many tests open the chat with the helpers of ChatPlay, let the
 * headless world run for a while and answer requests by hand, so that the test decides when and in
 * which order the answers arrive. Texts stand for messages: GetNumber numbers them in the order in
 * which a test first mentions them, and GetSender derives the user number from that. Tests that
 * need a long list use ReceiveMany, which hands messages straight to the open channel, and
 * ScrollUp, which leaves the end of the list.
 */
using System.Numerics;
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.GuildTexts;

namespace Vellicor.Game.Tests;

/// <summary>The messages of the chat: how they arrive, are read, written and sent.</summary>
public sealed class ChatTests : ChatPlay
{
    /// <summary>
    /// The places in the first text take the letters to send and the limit, such as 501 and 500.
    /// </summary>
    const string MessageIsTooLong = "메시지가 너무 깁니다({0}/{1}).", TextIsCopied = "텍스트가 복사되었습니다.";

    static readonly Vector2 middleOfList = new(360f, 700f);

    static ScrollPanel Scroll => Screen.GetComponentsInChildren<ScrollPanel>().First();

    /// <summary>
    /// CanScroll is part of the condition because in a list too short to scroll, both offsets could
    /// be equal without any scrolling.
    /// </summary>
    static bool ShowsNewestMessage => Scroll.CanScroll && Scroll.Offset == Scroll.MaxOffset;

    /// <summary>The number of the newest message in the community's chat that the player has seen.</summary>
    int LastSeenNumber => play.World.Settings.GetInt("20LastQuickMessageNo");

    [Fact]
    public void A_message_that_two_answers_contain_appears_once()
    {
        OpenChat();
        // The index is kept because AnswerMessages without one would answer the latest request,
        // and this test has to answer the earlier one too.
        int firstRequest = FindLastRequest(RequestChatList);
        Wait(seconds: 10.1f);    // until the game asks again
        int secondRequest = FindLastRequest(RequestChatList);

        // The later request is answered first. Both answers give "Hello!" number 1 and "How are
        // you?" number 2, so only "Fine." with number 3 is new in the second answer.
        AnswerMessages(secondRequest, "Hello!", "How are you?");
        AnswerMessages(firstRequest, "Hello!", "How are you?", "Fine.");

        // If the game hadn't asked again, both answers would belong to the same request, and the
        // test wouldn't show what it is meant to.
        Assert.NotEqual(firstRequest, secondRequest);
        Assert.Equal(["Hello!", "How are you?", "Fine."], ShownMessages);
    }

    [Fact]
    public void Every_ten_seconds_the_game_asks_for_messages_that_it_doesnt_know_yet()
    {
        OpenChat();
        AnswerMessages("Hello!", "How are you?");
        // Counted after the answer, so that requests made while the chat opened don't matter.
        int earlierRequests = CountRequests(RequestChatList);

        Wait(seconds: 10.1f);

        Assert.Equal(earlierRequests + 1, CountRequests(RequestChatList));
        // The request names the highest number that the game knows, here 2, and the server can
        // leave out everything up to it.
        Assert.Equal(GetNumber("How are you?"), ReadLastRequest<RequestChatListClass>(RequestChatList).lastChatNo);
    }

    [Fact]
    public void The_messages_of_a_blocked_player_disappear()
    {
        OpenChat();
        AnswerMessages("Hello!", "Buy my gold!");

        // Each text has a sender of its own, here 1002 for the second text, so the block hits a
        // single message.
        BlockListManager.Instance.Block(GetSender("Buy my gold!"), "", portrait: 1);

        Assert.Equal(["Hello!"], ShownMessages);
    }

    [Fact]
    public void What_a_blocked_player_writes_later_doesnt_appear_and_isnt_requested_again()
    {
        OpenChat();
        // GetSender already gives the text its number 1 here, before the message arrives. The
        // later answer uses the same number, and so comes from the blocked user 1001.
        BlockListManager.Instance.Block(GetSender("Buy my gold!"), "", portrait: 1);

        AnswerMessages("Buy my gold!");
        Wait(seconds: 10.1f);

        Assert.Empty(ShownMessages);
        // A hidden message still moves the last known number forward. Otherwise the game would
        // fetch it again every ten seconds.
        Assert.Equal(GetNumber("Buy my gold!"), ReadLastRequest<RequestChatListClass>(RequestChatList).lastChatNo);
    }

    [Fact]
    public void A_message_is_sent_with_its_line_breaks_but_without_markup()
    {
        OpenChat();

        SendMessage("two <b>shields</b>\nand patience");

        // The tags are dropped, but the line break becomes a tag itself, which is why it counts as
        // four letters towards the limit.
        Assert.Equal("two shields<br>and patience", ReadLastRequest<SendChatMessageInfoClass>(SendChatMessage).message);
        Assert.True(TextField.IsFocused);    // The player can go on typing.
    }

    /// <summary>
    /// Each kind of line break becomes \r\n. In the second case, the \r\n that is already there has
    /// to count as one break and not as two.
    /// </summary>
    [Theory]
    [InlineData("two <b>shields</b>\nand patience", "two shields\r\nand patience")]
    [InlineData("a\r\nb\rc",                        "a\r\nb\r\nc")]
    public void A_text_loses_its_markup_but_keeps_its_line_breaks(string text, string plainText) => Assert.Equal(plainText, ChatManager.TextToPlain(text));

    [Fact]
    public void A_message_isnt_sent_a_second_time_before_the_server_has_answered()
    {
        OpenChat();
        SendMessage("Hello!");

        // SendMessage has pressed Enter once already, and its request is still unanswered. The
        // text is still in the field, so an empty field isn't what prevents a second request.
        TextField.Press(EditKey.Enter);

        Assert.Equal(1, CountRequests(SendChatMessage));
    }

    [Fact]
    public void A_sent_message_leaves_the_text_field_but_not_what_the_player_has_typed_meanwhile()
    {
        OpenChat();
        SendMessage("Hello!");
        // The field now holds "Hello! Is anybody there?". The answer removes only the part that
        // was sent, so the rest keeps its leading space.
        TextField.Type(" Is anybody there?");

        Answer(SendChatMessage, new SendChatMessageResultInfoClass { no = 12 });

        Assert.Equal(" Is anybody there?", TextField.Text);
    }

    [Fact]
    public void A_message_that_couldnt_be_sent_stays_in_the_text_field()
    {
        OpenChat();
        SendMessage("Hello!");

        LoseAnswer(SendChatMessage);

        Assert.True(WaitForMessage(MessageIsNotSent));
        Assert.Equal("Hello!", TextField.Text);
    }

    /// <summary>A message of the game would cover the text field.</summary>
    [Fact]
    public void A_short_message_of_the_game_disappears_when_the_player_types()
    {
        OpenChat();
        SendMessage("Hello!");
        LoseAnswer(SendChatMessage);
        // Makes sure that the message was there. Without this, the last check would also pass if
        // none had ever appeared.
        Assert.True(WaitForMessage(MessageIsNotSent));

        Wait(seconds: 1.3f);
        TextField.Type(".");
        Wait(seconds: 0.1f);

        Assert.Equal("", ShownMessage);
    }

    /// <summary>The text field accepts 500 letters, but a line break is sent as four.</summary>
    [Fact]
    public void A_message_that_its_line_breaks_make_too_long_isnt_sent()
    {
        // The player types 101 letters and 100 line breaks, 201 characters in all, which the field
        // accepts. To send them takes 101 + 4 * 100 = 501 letters, one more than allowed.
        const int lines = 101, lineBreaks = 100, lettersToSend = lines + 4 * lineBreaks;
        OpenChat();

        SendMessage(string.Join('\n', Enumerable.Repeat('a', lines)));

        Assert.False(HasSent(SendChatMessage));
        Assert.True(WaitForMessage(MessageIsTooLong, lettersToSend, 500));
    }

    [Fact]
    public void Without_a_connection_the_empty_chat_says_so()
    {
        // The connection has to be gone before the chat opens, so that its first request already
        // fails.
        play.Server.Machine.IsOnline = false;

        OpenChat();

        Assert.Contains(Locale.Text(Messages.CheckConnection), Screen.GetVisibleTexts());
    }

    [Fact]
    public void The_chat_scrolls_to_the_newest_message()
    {
        OpenChat();
        Touch(middleOfList);    // A touch of the empty list doesn't count as scrolling.

        ReceiveMany(100);

        Assert.True(ShowsNewestMessage);
    }

    [Fact]
    public void While_the_player_reads_older_messages_new_ones_dont_move_them()
    {
        OpenChat();
        ReceiveMany(100);
        ScrollUp();
        // This row has to outlast the two oldest ones, which are about to be removed, and stand
        // below them, so that their removal would move it if the list didn't adjust its offset.
        ChatRow readMessage = ShownRows.ElementAt(80);
        float position = readMessage.Object.GetCanvasBounds().Y;

        ReceiveMany(2);    // They take the place of the two oldest ones.

        Assert.Equal(100, ShownRows.Count());
        Assert.Equal(position, readMessage.Object.GetCanvasBounds().Y);
    }

    [Fact]
    public void When_the_player_hasnt_scrolled_for_five_seconds_the_chat_scrolls_to_new_messages_again()
    {
        OpenChat();
        ReceiveMany(100);
        ScrollUp();

        // Half a second has already passed in ScrollUp, so the five seconds since the wheel was
        // turned are certainly over.
        Wait(seconds: 5f);
        ReceiveMany(1);

        Assert.True(ShowsNewestMessage);
    }

    [Fact]
    public void Another_channel_begins_with_its_newest_message()
    {
        OpenChat();
        ReceiveMany(100);
        ScrollUp();

        Chat.ChangeLanguage("EN");
        // ReceiveMany asks for the chosen language, so these messages go to the English channel.
        // Only about 1.5 seconds have passed since the scrolling, so the pause of five seconds
        // can't be the reason for the jump to the end.
        ReceiveMany(100);

        Assert.True(ShowsNewestMessage);
    }

    [Fact]
    public void A_player_who_has_scrolled_up_sees_his_own_message_at_once()
    {
        OpenChat();
        ReceiveMany(100);
        ScrollUp();

        SendMessage("Hello!");
        // The message that arrives is another one, "Message 101". It is the sending that makes the
        // list follow new messages again, well before five seconds are over.
        ReceiveMany(1);

        Assert.True(ShowsNewestMessage);
    }

    /// <summary>All messages of some weeks would fill the memory.</summary>
    [Fact]
    public void The_game_remembers_the_last_200_messages_of_a_channel()
    {
        OpenChat();

        ReceiveMany(300);

        // This is what the channel remembers, which is more than the 100 rows that the list shows.
        Assert.Equal(200, Chat.GetMessages().Count);
    }

    /// <summary>
    /// The year is left out if it is the current one. A rank of 0 and the player's own main server
    /// add nothing before the name.
    /// </summary>
    [Theory]
    //          sent                   shown
    [InlineData("2026-02-28 11:00:00", "Mirael 02-28 11:00:00")]
    [InlineData("2025-12-31 23:00:00", "Mirael 2025-12-31 23:00:00")]    // in another year
    public void Over_a_message_stand_its_sender_and_its_time(string date, string header) =>
        Assert.Equal(header, GetHeader(mainServer: OwnServer, rank: 0, date: date));

    /// <summary>
    /// 11 is here because its ending differs from that of 1, which gives "1st".
    /// </summary>
    [Theory]
    //          rank  shown
    [InlineData(2,    "(2nd) Mirael")]
    [InlineData(11,   "(11th) Mirael")]
    public void Over_a_message_stands_the_rank_of_a_sender_who_has_one(int rank, string beginning) =>
        Assert.StartsWith(beginning, GetHeader(mainServer: OwnServer, rank));

    [Theory]
    //          rank  shown
    [InlineData(0,    "[{0}] Mirael")]
    [InlineData(1,    "[{0} - 1st] Mirael")]
    public void Over_a_message_from_another_main_server_stands_its_name(int rank, string beginning)
    {
        string header = GetHeader(OtherServer, rank);

        // The name of the server comes from the game, and the rank stands with it in the same
        // square brackets.
        Assert.StartsWith(string.Format(beginning, Util.GetMainServerName(OtherServer)), header);
    }

    /// <summary>
    /// The rank stays, but in round brackets, as it does for a sender from the player's own server.
    /// </summary>
    [Fact]
    public void Over_the_players_own_messages_no_main_server_is_named() =>
        Assert.StartsWith("(1st) Mirael", GetHeader(OtherServer, rank: 1, isOwn: true));

    [Fact]
    public void A_message_that_appears_in_the_open_chat_counts_as_seen()
    {
        OpenChat();

        AnswerMessages("Hello!");

        Assert.Equal(GetNumber("Hello!"), LastSeenNumber);
    }

    /// <summary>The chat has a tab for all players and one for the guild.</summary>
    [Fact]
    public void A_new_message_marks_its_tab_unless_it_is_open()
    {
        OpenChat();
        AnswerMessages("Hello!");

        // The open tab has to come first. HasMark looks at the whole screen, so a mark on the
        // guild's tab would hide whether this one has been marked.
        UIManager.Instance.CountNewMessage(eChatType.Normal);
        bool isOpenTabMarked = HasMark(Screen);
        UIManager.Instance.CountNewMessage(eChatType.Guild);
        bool isOtherTabMarked = HasMark(Screen);

        Assert.False(isOpenTabMarked);
        Assert.True(isOtherTabMarked);
    }

    [Fact]
    public void The_players_own_message_is_requested_at_once_and_doesnt_count_as_new()
    {
        const int numberOfMessage = 12;
        OpenChat();
        SendMessage("Hello!");
        int earlierRequests = CountRequests(RequestChatList);

        // The answer carries the number that the server has given the message. The chat stores it
        // as seen, and asks for messages without waiting for the next ten seconds to pass.
        Answer(SendChatMessage, new SendChatMessageResultInfoClass { no = numberOfMessage });

        Assert.Equal(numberOfMessage, LastSeenNumber);
        Assert.Equal(earlierRequests + 1, CountRequests(RequestChatList));
    }

    /// <summary>The next message may be an answer. Other players write all day, so that usually a single message marks nothing.</summary>
    [Theory]
    //          has written
    [InlineData(true)]
    [InlineData(false)]
    public void The_button_of_the_chat_is_marked_by_the_next_message_only_if_the_player_has_written_something(bool hasWritten)
    {
        OpenChat();
        if (hasWritten)
        {
            SendMessage("Hello!");
            Answer(SendChatMessage, new SendChatMessageResultInfoClass { no = 12 });
        }
        // The chat has to be closed, because a new message marks nothing while its tab is open.
        Chat.OnClick_Close();

        UIManager.Instance.CountNewMessage(eChatType.Normal);

        Assert.Equal(hasWritten, HasMark(UIManager.Instance.Object.FindButton("chat").Object));
    }

    [Fact]
    public void The_page_of_an_item_disappears_when_the_chat_opens()
    {
        ItemDetails.Instance.Show(Own(eItemID.Bow, eItemQuality.A));
        Wait(seconds: 1.2f);
        // Noted before the chat opens and checked below, since a page that never appeared would
        // also be hidden at the end.
        bool isShownAtFirst = ItemDetails.Instance.IsShown();

        OpenChat();
        Wait(seconds: 1.2f);

        Assert.True(isShownAtFirst);
        Assert.False(ItemDetails.Instance.IsShown());
    }

    /// <summary>Beginners see tips in place of other players' messages.</summary>
    [Fact]
    public void The_line_with_the_latest_message_disappears_when_the_chat_opens()
    {
        // Takes the player beyond the beginners, who would see a tip here and not the message.
        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, 50);
        SceneObject line = TipMessageManager.Instance.Object.FindChild("bar")!;
        TipMessageManager.Instance.ShowChatMessage(eChatType.Normal, "Mirael", "Hello!");
        Wait(seconds: 1.2f);
        bool isShownAtFirst = line.IsActive;

        OpenChat();
        Wait(seconds: 1.2f);

        Assert.True(isShownAtFirst);
        Assert.False(line.IsActive);
    }

    [Fact]
    public void A_touch_on_a_message_copies_it_with_the_name_of_its_sender()
    {
        OpenChat();
        AnswerMessages("Hello!");

        Touch(ShownRows.Single().Object.GetComponentsInChildren<Button>().First());

        Assert.Equal("[Mirael] Hello!", play.World.GetService<IClipboard>().Text);
        Assert.True(WaitForMessage(TextIsCopied));
    }

    [Fact]
    public void A_touch_on_the_portrait_beside_a_message_opens_the_senders_profile()
    {
        OpenChat();
        AnswerMessages("Hello!");

        // The portrait is the only KitButton of the row, while the row's first Button copies the
        // text.
        Touch(ShownRows.Single().Object.GetComponentsInChildren<KitButton>().Single());

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
    }

    [Fact]
    public void A_button_of_the_chat_shows_whose_messages_are_blocked()
    {
        OpenChat();

        Screen.Touch("friends");

        Assert.Equal(eWindowType.ChatBlockList, ShownWindow);
    }

    /// <summary>The main server on which the player is, and another one.</summary>
    const int OwnServer = 20, OtherServer = 3;

    /// <summary>What an English player reads over a message.</summary>
    string GetHeader(int mainServer, int rank, string date = "2026-02-28 11:00:00", bool isOwn = false)
    {
        // The language has to be set before the header is built, because the ordinals such as
        // "2nd" and the form of the date depend on it.
        play.World.SetService<IMachine>(new HeadlessDesktop { Language = "en" });
        return ChatRow.GetHeader(new ChatInfo { userNickname = "Mirael", mainServer = mainServer, ranking = rank, date = date }, isOwn);
    }

    static bool HasMark(SceneObject part)
    {
        Wait(seconds: 0.5f);
        return part.ShowsMark();
    }

    static void ScrollUp()
    {
        // The wheel acts on what is under the pointer, so the pointer has to be over the list
        // first.
        World.Current.Pointer.Move(middleOfList);
        World.Current.Pointer.TurnWheel(10f);
        Wait(seconds: 0.5f);
        // A list that is still at its end would make the tests that call this method meaningless.
        Assert.NotEqual(Scroll.MaxOffset, Scroll.Offset);
    }

    /// <summary>Passes new messages to the open channel, without a request.</summary>
    void ReceiveMany(int count)
    {
        ChatChannel channel = NormalChatManager.Instance.GetChannel(Chat.GetChosenLanguage());
        // The texts continue after the newest number of the channel: after 100 messages comes
        // "Message 101". CreateMessages numbers texts by their first mention, so both numbers
        // agree as long as the test hasn't given a number to any other text.
        string[] texts = [.. Enumerable.Range(channel.NewestChatNo + 1, count).Select(no => $"Message {no}")];
        channel.OnResult(RequestChatList, eServerResult.OK, CreateMessages(texts));
        // The rows and the scrolling need some frames to follow the new messages.
        Wait(seconds: 1f);
    }
}
