using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The chat screen. The test itself answers the requests to the server, in any order.</summary>
public sealed class ChatTests : IDisposable
{
    readonly ShellPlay play = new();

    static ChatManager Chat => ChatManager.Instance;
    static InputField TextField => MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<InputField>().First();
    static ScrollPanel Scroll => MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<ScrollPanel>().First();
    static IEnumerable<ChatRow> ShownItems => MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<ChatRow>().Where(row => !row.Object.IsDestroyed);
    static IEnumerable<int> ShownNumbers => ShownItems.Select(row => row.Chat.chatNo);

    static IEnumerable<string> VisibleTexts => MainMenu.Instance.ParentOfCoveringScreens.GetVisibleTexts();

    /// <summary>The number of the newest message in the community's chat that the player has seen.</summary>
    int LastReadNo => play.World.Settings.GetInt("20LastQuickMessageNo");

    /// <summary>The index of the last request.</summary>
    int LastRequest => play.Server.Requests.Count - 1;

    public void Dispose() => play.Dispose();

    [Fact]
    public void Late_and_repeated_answers_bring_each_message_once_and_only_into_its_channel()
    {
        Chat.Init();
        Chat.ShowOrHide(show: true, -1);
        Chat.ChangeLanguage("KR");
        int firstKoreanRequest = LastRequest;
        int requestCount = play.Server.CountRequests(eServerAPIType.RequestChatList);
        play.Step(10.1f);
        int secondKoreanRequest = LastRequest;
        Assert.Equal(requestCount + 1, play.Server.CountRequests(eServerAPIType.RequestChatList));
        Chat.ChangeLanguage("EN");
        int englishRequest = LastRequest;

        AnswerMessages(secondKoreanRequest, 1, 2);
        Assert.Empty(ShownNumbers);
        AnswerMessages(englishRequest, 7);
        Assert.Equal([7], ShownNumbers);

        Chat.ChangeLanguage("KR");
        AnswerMessages(firstKoreanRequest, 1, 2, 3);
        Assert.Equal([1, 2, 3], ShownNumbers);
        Assert.Contains("\"lastChatNo\":2", GetData(LastRequest), StringComparison.Ordinal);
    }

    [Fact]
    public void Messages_of_blocked_players_disappear_and_arent_requested_again()
    {
        Chat.ShowOrHide(show: true, -1);
        AnswerMessages(LastRequest, 1, 2);
        BlockListManager.Instance.Block(GetSenderNo(2), "", portrait: 1);
        Assert.Equal([1], ShownNumbers);
        BlockListManager.Instance.Block(GetSenderNo(1), "", portrait: 1);
        Assert.Empty(ShownNumbers);

        // What they write later doesn't appear either.
        BlockListManager.Instance.Block(GetSenderNo(3), "", portrait: 1);
        AnswerMessages(LastRequest, 3);
        Assert.Empty(ShownNumbers);
        play.Step(10.1f);
        Assert.Contains("\"lastChatNo\":3", GetData(LastRequest), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("EN", true)]
    [InlineData("kr", true)]
    [InlineData("US", true)]
    [InlineData("419", false)]    // Latin America
    public void English_and_all_countries_have_channels(string code, bool exists) => Assert.Equal(exists, SelectLanguage.HasChannel(code));

    [Fact]
    public void A_message_leaves_the_text_field_when_the_server_has_accepted_it()
    {
        Chat.ShowOrHide(show: true, -1);
        TextField.Text = "two <b>shields</b>\nand patience";
        TextField.Press(EditKey.Enter);
        Assert.Contains("\"message\":\"two shields<br>and patience\"", GetData(LastRequest), StringComparison.Ordinal);
        Assert.True(TextField.IsFocused);

        // Until there is an answer, nothing else is sent.
        int requestCount = play.Server.Requests.Count;
        TextField.Press(EditKey.Enter);
        Assert.Equal(requestCount, play.Server.Requests.Count);

        play.Server.Answer("", error: "500");
        Assert.True(WaitForMessage("메시지를 보내지 못했습니다."));
        Assert.StartsWith("two", TextField.Text, StringComparison.Ordinal);

        // The toast would cover the text, so it disappears when the player goes on typing.
        play.Step(1.3f);
        TextField.Type(".");
        play.Step(0.1f);
        Assert.False(Toast.Instance.Object.GetComponentsInChildren<Label>().First().Object.IsActive);

        // What is typed before the answer stays in the field.
        TextField.Press(EditKey.Enter);
        TextField.Type("!");
        play.Server.Answer("""{"no":12}""".ToZip());
        Assert.Equal("!", TextField.Text);
    }

    /// <summary>The text field accepts 500 letters, but a line break is sent as four.</summary>
    [Fact]
    public void A_message_that_its_line_breaks_make_too_long_isnt_sent()
    {
        Chat.ShowOrHide(show: true, -1);
        TextField.Text = string.Join('\n', Enumerable.Repeat('a', 101));
        TextField.Press(EditKey.Enter);
        Assert.Equal(0, play.Server.CountRequests(eServerAPIType.SendChatMessage));
        Assert.True(WaitForMessage("메시지가 너무 깁니다({0}/{1}).", 501, 500));
    }

    [Fact]
    public void Without_a_connection_the_empty_chat_says_so()
    {
        play.Server.Machine.IsOnline = false;
        Chat.ShowOrHide(show: true, -1);
        string note = Locale.Text(Messages.CheckConnection);
        Assert.Contains(note, MainMenu.Instance.ParentOfCoveringScreens.GetVisibleTexts());
    }

    [Fact]
    public void New_messages_scroll_the_list_unless_the_player_has_just_scrolled()
    {
        var listCentre = new Vector2(360f, 700f);
        Chat.ShowOrHide(show: true, -1);
        play.Touch(listCentre);    // a touch of the empty list doesn't count as scrolling
        ReceiveMessages([.. Enumerable.Range(1, 100)]);
        play.Step(1f);
        CheckThatNewestMessageIsShown();

        play.World.Pointer.Move(listCentre);
        play.World.Pointer.TurnWheel(10f);
        play.Step(2f);

        // Two messages are added, and the two oldest ones are removed. Those that the player is reading don't move.
        ChatRow readItem = ShownItems.First(row => row.Chat.chatNo == 80);
        float readY = readItem.Object.GetCanvasBounds().Y;
        ReceiveMessages(101, 102);
        play.Step(1f);
        Assert.Equal(readY, readItem.Object.GetCanvasBounds().Y);
        Assert.Equal(100, ShownNumbers.Count());

        play.Step(3f);
        ReceiveMessages(103);
        play.Step(1f);
        CheckThatNewestMessageIsShown();

        // Another channel and a message of the player's own begin at the end of the list.
        ScrollUp();
        Chat.ChangeLanguage("EN");
        ReceiveMessages([.. Enumerable.Range(1, 100)]);
        play.Step(1f);
        CheckThatNewestMessageIsShown();
        ScrollUp();
        TextField.Text = "Hello!";
        TextField.Press(EditKey.Enter);
        ReceiveMessages(101);
        play.Step(1f);
        CheckThatNewestMessageIsShown();

        // Without a limit, the messages of some weeks would fill the memory.
        ReceiveMessages([.. Enumerable.Range(102, 300)]);
        Assert.Equal(200, NormalChatManager.Instance.GetChannel("EN").Messages.Count);

        void ScrollUp()
        {
            play.World.Pointer.TurnWheel(10f);
            play.Step(0.5f);
            Assert.NotEqual(Scroll.MaxOffset, Scroll.Offset);
        }

        static void CheckThatNewestMessageIsShown()
        {
            Assert.NotEqual(0f, Scroll.Offset);
            Assert.Equal(Scroll.MaxOffset, Scroll.Offset);
        }
    }

    /// <param name="userNo">The sender. The player has the number 77, and plays on the main server 20.</param>
    /// <param name="header">The expected text, with the name of the sender's main server in place of {0}.</param>
    [Theory]
    [InlineData(5, 20, 0, "Mirael 2025-12-31 23:00:00", "2025-12-31 23:00:00")]
    [InlineData(5, 20, 2, "(2nd) Mirael 02-28 11:00:00", "2026-02-28 11:00:00")]
    [InlineData(5, 20, 11, "(11th) Mirael 02-28 11:00:00", "2026-02-28 11:00:00")]
    [InlineData(5, 3, 1, "[{0} - 1st] Mirael 02-28 11:00:00", "2026-02-28 11:00:00")]
    [InlineData(5, 3, 0, "[{0}] Mirael 02-28 11:00:00", "2026-02-28 11:00:00")]
    [InlineData(77, 3, 1, "(1st) Mirael 02-28 11:00:00", "2026-02-28 11:00:00")]
    public void A_message_names_its_sender_with_server_and_rank_and_the_time(int userNo, int mainServer, int ranking, string header, string date)
    {
        play.World.SetService<IMachine>(new HeadlessDesktop { Language = "en" });
        var message = new ChatInfo { userNo = userNo, userNickname = "Mirael", mainServer = mainServer, ranking = ranking, date = date };
        string expected = string.Format(header, Util.GetMainServerName(mainServer));
        Assert.Equal(expected, ChatRow.GetHeader(message, isOwn: userNo == DataManager.GetUserNo()));
    }

    /// <param name="language">The language of the game.</param>
    /// <param name="location">The player's country.</param>
    /// <param name="savedChoice">The channel that the player has chosen for the free slot.</param>
    /// <param name="bar">The languages of the bar, and "+" for an empty slot.</param>
    /// <param name="active">The channel that is open at first.</param>
    [Theory]
    [InlineData("ko", "", "", "KR EN +", "KR")]
    [InlineData("ko", "us", "US", "KR EN US +", "KR")]
    [InlineData("de", "at", "US", "EN DE US", "DE")]
    [InlineData("it", "xx", "xx", "EN +", "EN")]
    [InlineData("id", "id", "", "EN ID +", "ID")]
    public void The_bar_offers_languages_that_the_player_probably_speaks(string language, string location, string savedChoice, string bar, string active)
    {
        play.World.SetService<IMachine>(new HeadlessDesktop { Language = language });
        DataManager.Instance.userData.userSaveData.location = location;
        play.World.Settings.SetText("20OtherLang1", savedChoice);
        Chat.Init();
        Chat.ShowOrHide(show: true, -1);

        LanguageButton[] buttons = GetLanguageButtons();
        Assert.Equal(bar, string.Join(' ', buttons.Select(GetLanguageOrPlus)));
        Assert.Distinct(buttons.Select(button => button.Object.LocalPosition));
        Assert.Equal(active, buttons.Single(button => button.IsActive()).GetLanguage());

        static string GetLanguageOrPlus(LanguageButton button)
        {
            bool hasPlus = button.Object.ShowsSprite("plus");
            return button.GetLanguage() + (hasPlus ? "+" : "");
        }
    }

    [Fact]
    public void The_free_slot_of_the_bar_gets_the_channel_that_the_player_chooses_among_the_others()
    {
        Chat.Init();
        Chat.ShowOrHide(show: true, -1);
        GetLanguageButtons().First(button => !button.IsActive()).OnClick_Language();
        Assert.Equal("EN", Chat.GetChosenLanguage());

        GetLanguageButtons()[^1].OnClick_Language();
        SelectLanguage window = ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<SelectLanguage>();
        FlagButton[] flags = [.. window.Object.GetComponentsInChildren<FlagButton>()];
        Assert.DoesNotContain(flags, flag => flag.GetChannel() == "KR");
        Assert.Distinct(flags.Select(flag => flag.Object.LocalPosition));
        int channelCount = flags.Length;
        flags.Single(flag => flag.GetChannel() == "FR").Object.GetRequiredComponent<Button>().Click();
        Assert.Equal(["FR"], flags.Where(flag => flag.Object.GetRequiredComponent<KitButton>().IsChosen).Select(flag => flag.GetChannel()));
        window.OnClick_Apply();
        Assert.Equal(("FR", "FR"), (Chat.GetChosenLanguage(), ChatManager.GetSavedLanguage()));
        Assert.Contains("\"communityLang\":\"FR\"", GetData(LastRequest), StringComparison.Ordinal);

        // The chosen channel can be replaced by another touch.
        GetLanguageButtons()[^1].OnClick_Language();
        play.Step(0.1f);
        Assert.Equal(channelCount - 1, ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<FlagButton>().Count());
    }

    [Fact]
    public void Only_members_of_a_guild_can_open_its_channel()
    {
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        guild.UpdateGuildInfo(new UserGuildInfo());
        Chat.ShowOrHide(show: true, (int)eChatType.Guild);
        Assert.Equal(eChatType.Normal, Chat.GetOpenChatType());
        TabControl tabs = MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<TabControl>().First();
        Button guildTab = tabs.GetTabObject((int)eChatType.Guild).GetRequiredComponent<Button>();
        guildTab.Click();
        Assert.Equal(eChatType.Normal, Chat.GetOpenChatType());
        Assert.True(WaitForMessage("길드에 먼저 가입하세요."));

        guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7 });
        guildTab.Click();
        Assert.Equal(eChatType.Guild, Chat.GetOpenChatType());
        Chat.OnClick_GuildInfo();
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.GuildDetailInfo));
    }

    [Fact]
    public void The_guilds_chat_follows_the_player_into_another_guild_and_closes_without_one()
    {
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildName = "LanternOak" });
        Chat.Init();
        Chat.ShowOrHide(show: true, (int)eChatType.Normal);
        Assert.DoesNotContain("LanternOak", VisibleTexts);
        Chat.ShowOrHide(show: true, (int)eChatType.Guild);

        // The next time, the chat opens with the same tab.
        Chat.ShowOrHide(show: false, -1);
        Chat.ShowOrHide(show: true, -1);
        Assert.Equal(eChatType.Guild, Chat.GetOpenChatType());
        AnswerMessages(LastRequest, 3);
        Assert.Equal([3], ShownNumbers);
        Assert.Contains("LanternOak", VisibleTexts);
        Assert.DoesNotContain(GetLanguageButtons(), button => button.Object.IsActive);

        TextField.Text = "Hello!";
        TextField.Press(EditKey.Enter);
        Assert.Contains("\"guildNo\":7", GetData(LastRequest), StringComparison.Ordinal);

        guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 8, guildName = "MorningStar" });
        play.Step(10.1f);
        Assert.Empty(ShownNumbers);
        Assert.Contains("MorningStar", VisibleTexts);
        guild.Leave();
        play.Step(10.1f);
        Assert.Equal(eChatType.Normal, Chat.GetOpenChatType());
        Assert.DoesNotContain("MorningStar", VisibleTexts);
    }

    [Fact]
    public void Only_messages_that_the_player_hasnt_read_or_written_are_marked()
    {
        Chat.ShowOrHide(show: true, (int)eChatType.Normal);
        AnswerMessages(LastRequest, 5);
        Assert.Equal(5, LastReadNo);
        UIManager.Instance.CountNewMessage(eChatType.Normal);
        Assert.Equal(0, CountMarks(MainMenu.Instance.ParentOfCoveringScreens));
        UIManager.Instance.CountNewMessage(eChatType.Guild);
        Assert.Equal(1, CountMarks(MainMenu.Instance.ParentOfCoveringScreens));

        // The player's own message is requested at once, together with those of others.
        TextField.Text = "Hello!";
        TextField.Press(EditKey.Enter);
        play.Server.Answer("""{"no":12}""".ToZip());
        Assert.Equal(12, LastReadNo);
        Assert.True(play.Server.Requests[^1].IsFor(eServerAPIType.RequestChatList));

        // The button of the chat is marked at the next message, which may be an answer.
        Chat.OnClick_Close();
        SceneObject chatButton = Captions.FindIconButton(UIManager.Instance.Object, "chat").Object;
        Assert.Equal(0, CountMarks(chatButton));
        UIManager.Instance.CountNewMessage(eChatType.Normal);
        Assert.Equal(1, CountMarks(chatButton));

        int CountMarks(SceneObject parent)
        {
            play.Step(0.5f);
            return parent.GetComponentsInChildren<Badge>().Count(mark => mark.Object.IsActive);
        }
    }

    [Fact]
    public void The_page_of_an_item_and_the_ticker_disappear_when_the_chat_opens()
    {
        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, 50);    // Beginners see tips in place of the ticker.
        SceneObject ticker = TipMessageManager.Instance.Object.FindChild("bar")!;
        InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Bow)!);
        ItemDetails.Instance.Show(InventoryManager.Instance.GetItems()[0]);
        TipMessageManager.Instance.ShowChatMessage(eChatType.Normal, "Mirael", "Hello!");
        play.Step(1.2f);
        Assert.Equal((true, true), (ItemDetails.Instance.IsShown(), ticker.IsActive));
        Chat.ShowOrHide(show: true, -1);
        play.Step(1.2f);
        Assert.Equal((false, false), (ItemDetails.Instance.IsShown(), ticker.IsActive));
    }

    [Fact]
    public void A_message_can_be_copied_and_its_portrait_opens_the_senders_profile()
    {
        Chat.ShowOrHide(show: true, -1);
        AnswerMessages(LastRequest, 1);
        ChatRow row = ShownItems.Single();
        Button[] buttons = [.. row.Object.GetComponentsInChildren<Button>()];
        buttons[0].Click();
        Assert.Equal("[1] ?", play.World.GetService<IClipboard>().Text);
        Assert.True(WaitForMessage("텍스트가 복사되었습니다."));
        buttons[1].Click();
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.PlayerProfile));

        // The player can see whose messages are blocked.
        Captions.FindIconButton(MainMenu.Instance.ParentOfCoveringScreens, "friends").Button.Click();
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.ChatBlockList));
    }

    [Theory]
    [InlineData("two <b>shields</b>\nand patience", "two shields\r\nand patience")]
    [InlineData("a\r\nb\rc", "a\r\nb\r\nc")]
    public void A_text_loses_its_markup_but_keeps_its_line_breaks(string text, string plainText) => Assert.Equal(plainText, ChatManager.TextToPlain(text));

    [Fact]
    public void Each_change_of_the_language_requests_its_messages_once()
    {
        Chat.ShowOrHide(show: true, -1);
        Chat.ChangeLanguage("KR");
        int requestCount = play.Server.Requests.Count;
        foreach (string language in (string[])["KR", "EN", "EN", "JP"])
            Chat.ShowChannelIfChanged(language);
        Assert.Equal(requestCount + 2, play.Server.Requests.Count);
    }

    static LanguageButton[] GetLanguageButtons() =>
        [.. MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<LanguageButton>().Where(button => !button.Object.IsDestroyed)];

    /// <summary>The data that a request contains, as JSON.</summary>
    string GetData(int request) => play.Server.Requests[request].Data;

    void AnswerMessages(int request, params int[] numbers) => play.Server.Answer(Json.Write(CreateMessages(numbers)).ToZip(), request: request);

    /// <summary>Passes messages to the open channel, without a request.</summary>
    static void ReceiveMessages(params int[] numbers)
    {
        ChatChannel channel = NormalChatManager.Instance.GetChannel(Chat.GetChosenLanguage());
        channel.OnResult(eServerAPIType.RequestChatList, eServerResult.OK, CreateMessages(numbers));
    }

    /// <summary>The sender of a message. Each message has its own.</summary>
    static int GetSenderNo(int chatNo) => 1000 + chatNo;

    static ChatListClass CreateMessages(int[] numbers) => new()
    {
        chatList = [.. numbers.Select(no => new ChatInfo { chatNo = no, userNo = GetSenderNo(no), userNickname = $"{no}", message = "?", date = "2026-03-01 11:00:00" })],
    };
}
