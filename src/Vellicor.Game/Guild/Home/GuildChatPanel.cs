namespace Vellicor.Game;

/// <summary>The guild's chat below the yard, with a text field. New messages are requested every ten seconds while the panel is visible.</summary>
public sealed class GuildChatPanel : Component, iWWWResult
{
    /// <summary>Seconds between two requests for new messages.</summary>
    const float RequestInterval = 10f;

    /// <summary>Seconds after the player has scrolled during which new messages don't move the list.</summary>
    const float ReadingTime = 10f;

    /// <summary>Value of <see cref="shownChatNo"/> while the list has no messages.</summary>
    const int NoMessage = -1;

    /// <summary>Seconds after each typed letter during which the player counts as active, so that the power saving mode doesn't start.</summary>
    const float AwakeTime = 30f;

    LongList list = null!;    // assigned by Build
    InputField input = null!;
    KitButton sendButton = null!;

    /// <summary>The channel whose messages the list shows. Each guild has its own channel.</summary>
    ChatChannel? shownChannel;

    /// <summary>The number of the newest message in the list.</summary>
    int shownChatNo;

    /// <summary>The message that was sent last. When it has arrived, it is removed from the text field.</summary>
    string sentText = "";

    /// <summary>Seconds since the last request for new messages.</summary>
    float timeSinceRequest;

    /// <summary>Seconds since the list was scrolled.</summary>
    float timeSinceScrolled;

    /// <summary>The list's scroll position in the previous fixed step. If the position is another one now, the player has scrolled.</summary>
    float lastOffset;

    static GuildChatManager Chat => GuildChatManager.Instance;

    public static GuildChatPanel Build(SceneObject parent, Rect box)
    {
        const float inputHeight = 56f, gap = 8f, rowMargins = 24f;

        SceneObject root = Kit.Container(parent, "chat", box);
        GuildChatPanel panel = root.AddComponent<GuildChatPanel>();
        var listBox = new Rect(0f, 0f, box.Width, box.Height - inputHeight - gap);
        float rowWidth = box.Width - rowMargins;
        panel.list = Kit.LongList(root, listBox, GuildChatRow.Height, row => BuildRow(row, rowWidth));
        panel.BuildInput(new Rect(0f, box.Height - inputHeight, box.Width, inputHeight), gap);
        Chat.Answered += panel.OnNewMessages;
        return panel;
    }

    /// <summary>Builds one of the list's rows. The list reuses its few rows for all messages when it is scrolled.</summary>
    /// <returns>An action that fills the row with a message. It takes the message's index.</returns>
    static Action<int> BuildRow(SceneObject row, float width)
    {
        GuildChatRow chatRow = GuildChatRow.Build(row, width);
        return messageIndex => chatRow.Init(Chat.GetMessages()[messageIndex]);
    }

    void BuildInput(Rect row, float gap)
    {
        const float sendWidth = 64f;

        input = Kit.Input(Object, row with { Width = row.Width - sendWidth - gap }, "메시지를 입력하세요.");
        input.Submitted = SendAndFocus;
        input.ChangedByPlayer = _ => PreventInterruptionWhileTyping();
        sendButton = Kit.SquareButton(Object, row with { X = row.Width - sendWidth, Width = sendWidth }, "chat", SendAndFocus, "button price");
    }

    static void PreventInterruptionWhileTyping() => UIManager.Instance.CountPlayerAsActive(AwakeTime);

    /// <summary>Shows the newest messages that the game already knows.</summary>
    public void Show()
    {
        timeSinceRequest = 0f;
        AllowScrollingToNewMessages();
        shownChatNo = NoMessage;

        if (shownChannel != Chat.GetChannel())
        {
            shownChannel = Chat.GetChannel();
            list.EmptyNote = "";
            list.IsLoading = shownChannel.Messages.Count == 0;
        }
        UpdateMessages();
    }

    /// <summary>Updates the list and scrolls to new messages, unless the player is reading older ones.</summary>
    public void UpdateMessages()
    {
        int newestChatNo = Chat.GetChannel().NewestChatNo;
        bool isAtEnd = list.Scroll.Offset >= list.Scroll.MaxOffset - 1f;
        bool isReadingOlderMessages = !isAtEnd && timeSinceScrolled < ReadingTime;
        bool shouldScroll = newestChatNo != shownChatNo && !isReadingOlderMessages;

        shownChatNo = newestChatNo;
        list.Show(Chat.GetMessages().Count);
        if (WorldMapGuild.Instance.IsMainTabShown())
            ChatManager.MarkAsRead(eChatType.Guild, newestChatNo);

        if (shouldScroll)
        {
            list.Scroll.JumpTo(list.Scroll.MaxOffset);
            lastOffset = list.Scroll.Offset;
        }
    }

    public void OnClick_SendChat()
    {
        SoundManager.PlayButtonClick();
        if (sendButton.IsLocked)
            return;
        if (string.IsNullOrWhiteSpace(input.Text))
        {
            input.Focus();
            return;
        }

        sentText = input.Text;
        sendButton.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildChatSend, new RequestGuildChatSendClass
        {
            userID = DataManager.GetUserID(),
            guildNo = DataManager.Instance.userData.userGuildData.guildInfo.guildNo,
            message = sentText,
        }.ToJson());
    }

    /// <summary>
    /// Called when the request to send the message has ended. Removes a sent text from the field, but not what the player has typed meanwhile.
    /// </summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        sendButton.IsLocked = false;
        if (result != eServerResult.OK)
        {
            if (ServerAddress.IsReachable(DataManager.URL))
                Toast.Show("메시지를 보내지 못했습니다.");
            return;
        }

        if (input.Text.StartsWith(sentText, StringComparison.Ordinal))
        {
            string textTypedMeanwhile = input.Text[sentText.Length..];
            input.Text = textTypedMeanwhile;
        }
        timeSinceRequest = 0f;
        AllowScrollingToNewMessages();
        Chat.RequestNewMessages();
    }

    /// <summary>Lets the next new messages scroll the list to its end, even if the player has just scrolled it.</summary>
    void AllowScrollingToNewMessages() => timeSinceScrolled = ReadingTime;

    protected override void OnFixedStep()
    {
        bool wasScrolled = list.Scroll.Offset != lastOffset;
        timeSinceScrolled = wasScrolled ? 0f : timeSinceScrolled + World.DeltaTime;
        lastOffset = list.Scroll.Offset;

        timeSinceRequest += World.DeltaTime;
        if (timeSinceRequest < RequestInterval)
            return;
        timeSinceRequest = 0f;
        Chat.RequestNewMessages();
    }

    /// <summary>Called after each request for new messages. Shows them, or says in an empty list why there are none.</summary>
    /// <param name="isOk">Whether the server has answered.</param>
    void OnNewMessages(bool isOk)
    {
        list.IsLoading = false;
        list.EmptyNote = ChatManager.GetEmptyNote(isOk);
        UpdateMessages();
    }

    /// <summary>Sends the message and leaves the cursor in the field, so that the player can go on typing.</summary>
    void SendAndFocus()
    {
        OnClick_SendChat();
        input.Focus();
    }
}
