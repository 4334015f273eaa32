namespace Vellicor.Game;

/// <summary>The messages of the open chat channel, the newest at the bottom.</summary>
public sealed partial class ChatManager
{
    /// <summary>The number of messages that the list shows. Without a limit, a game that runs for weeks would fill the memory.</summary>
    const int MaxRows = 100;

    /// <summary>Seconds after the player has scrolled during which new messages don't move the list.</summary>
    const float ReadingTime = 5f;

    /// <summary>The rows of the list, each of which shows a message. The newest is the last one.</summary>
    readonly List<ChatRow> rows = [];

    /// <summary>The chat channel whose messages are in the list.</summary>
    ChatChannel? shownChannel;

    /// <summary>Seconds until new messages move the list to its bottom again.</summary>
    float remainingReadingTime;

    /// <summary>Whether the player has scrolled in the last few seconds, so that new messages must not move the list.</summary>
    bool IsPlayerReading => remainingReadingTime > 0f;

    /// <summary>The chat channel that the player has chosen by the tab and the language.</summary>
    ChatChannel ChosenChannel => GetOpenChatType() == eChatType.Guild
        ? GuildChatManager.Instance.GetChannel()
        : NormalChatManager.Instance.GetChannel(GetChosenLanguage());

    /// <summary>Those messages of the chosen chat channel that the game has received.</summary>
    public List<ChatInfo> GetMessages() => ChosenChannel.Messages;

    /// <summary>Shows the chat channel that the player has chosen, and requests its new messages.</summary>
    public void ShowChosenChannel()
    {
        FollowNewMessages();
        rows.Clear();
        messageList.Clear();

        shownChannel = ChosenChannel;
        shownChannel.RemoveBlockedMessages();
        messageList.IsLoading = shownChannel.Messages.Count == 0;
        messageList.EmptyNote = "";
        AddRowsForNewMessages();
        messageList.Scroll.JumpTo(messageList.Scroll.MaxOffset);
        RequestNewMessages();
    }

    /// <summary>Called when the player has scrolled: keeps new messages from moving the list for a few seconds.</summary>
    void StopFollowingNewMessages() => remainingReadingTime = messageList.Scroll.CanScroll ? ReadingTime : 0f;

    /// <summary>From now on the list scrolls to each new message.</summary>
    void FollowNewMessages() => remainingReadingTime = 0f;

    void CountDownReadingTime() => remainingReadingTime -= FrameTime;

    /// <summary>Called when the player has blocked another player, or has ended a block.</summary>
    public void HideMessagesOfBlockedPlayers()
    {
        if (IsShown() && rows.Exists(row => BlockListManager.Instance.IsBlocked(row.Chat.userNo)))
            ShowChosenChannel();
    }

    /// <summary>Called after each request for the messages of a chat channel. Shows the new messages if the channel is open.</summary>
    /// <param name="isOk">Whether the server has answered.</param>
    internal void OnChannelAnswered(ChatChannel channel, bool isOk)
    {
        if (!IsShown() || channel != shownChannel)
            return;
        messageList.IsLoading = false;
        messageList.EmptyNote = GetEmptyNote(isOk);
        AddRowsForNewMessages();
    }

    /// <summary>The text that is shown in place of the messages when there are none.</summary>
    /// <param name="isOk">Whether the server has answered the request for messages.</param>
    internal static string GetEmptyNote(bool isOk)
    {
        if (isOk)
            return Locale.Text("아직 메시지가 없습니다.");
        bool isOnline = ServerAddress.IsReachable(DataManager.URL);
        return Toast.GetMessage(isOnline ? eToastMessage.OccurError : eToastMessage.NeedToConnect);
    }

    /// <summary>Requests the new messages of the open chat channel. If the player has changed the guild, opens the channel of the new guild first.</summary>
    void UpdateOpenChannel()
    {
        bool hasPlayerChangedGuild = shownChannel != ChosenChannel;
        if (hasPlayerChangedGuild)
            ReopenTab();
        else
            RequestNewMessages();
    }

    void ReopenTab() => OpenTab(GetOpenChatType());

    void RequestNewMessages()
    {
        secondsSinceRequest = 0f;
        if (!ServerAddress.IsReachable(DataManager.URL))
            ShowThatServerIsUnreachable();
        else if (GetOpenChatType() == eChatType.Guild)
            GuildChatManager.Instance.RequestNewMessages();
        else
            NormalChatManager.Instance.RequestNewMessages();
    }

    void ShowThatServerIsUnreachable() => OnChannelAnswered(shownChannel!, isOk: false);

    /// <summary>Adds the messages of the open chat channel that aren't in the list yet.</summary>
    void AddRowsForNewMessages()
    {
        int newestShownNo = rows.Count > 0 ? rows[^1].Chat.chatNo : 0;
        ChatInfo[] newMessages = [.. shownChannel!.Messages.Where(message => message.chatNo > newestShownNo).TakeLast(MaxRows)];
        if (newMessages.Length == 0)
            return;

        foreach (ChatInfo message in newMessages)
            rows.Add(ChatRow.Build(messageList.Content, message));
        RemoveSurplusRows();
        messageList.Reposition();
        if (!IsPlayerReading)
            messageList.Scroll.GlideTo(messageList.Scroll.MaxOffset);
        MarkAsRead(GetOpenChatType(), newMessages[^1].chatNo);
    }

    /// <summary>Removes the oldest messages when there are too many, and scrolls by their height, so that the other messages don't move.</summary>
    void RemoveSurplusRows()
    {
        float removedHeight = 0f;
        while (rows.Count > MaxRows)
        {
            ChatRow oldestRow = rows[0];
            removedHeight += oldestRow.Height + MessageGap;
            RemoveRow(oldestRow);
        }
        if (removedHeight > 0f)
            messageList.Scroll.JumpTo(messageList.Scroll.Offset - removedHeight);
    }

    void RemoveRow(ChatRow row)
    {
        rows.Remove(row);
        row.Object.Destroy();
    }

    /// <summary>Remembers the number of the newest message that the player has seen. Only later messages count as new.</summary>
    internal static void MarkAsRead(eChatType chatType, int chatNo)
    {
        string key = GetLastReadKey(chatType);
        if (World.Current.Settings.GetInt(key) < chatNo)
            World.Current.Settings.SetInt(key, chatNo);
    }

    static string GetLastReadKey(eChatType chatType)
    {
        string name = chatType == eChatType.Guild ? "LastGuildMessageNo" : "LastQuickMessageNo";
        return DataManager.GetMainServer() + name;
    }
}
