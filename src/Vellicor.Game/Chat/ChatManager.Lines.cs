namespace Vellicor.Game;

/// <summary>The messages of the open channel, the newest at the bottom.</summary>
public sealed partial class ChatManager
{
    /// <summary>How many messages the list contains. Without a limit, a game that runs for weeks would fill the memory.</summary>
    const int MaxLines = 100;

    /// <summary>Seconds after the player has scrolled during which new messages don't move the list.</summary>
    const float ReadingTime = 5f;

    readonly List<ChatRow> chatItemList = [];

    /// <summary>The channel whose messages are in the list.</summary>
    ChatChannel? shownChannel;

    /// <summary>Seconds until new messages move the list to its bottom again.</summary>
    float remainTimeForResetToTop;

    /// <summary>Whether the player has scrolled a few seconds ago. New messages then don't move the list.</summary>
    bool IsPlayerReading => remainTimeForResetToTop > 0f;

    /// <summary>The channel that the player has chosen by the tab and the language.</summary>
    ChatChannel ChosenChannel => GetCurrentSelectedChatType() == eChatType.Guild
        ? GuildChatManager.Instance.GetChannel()
        : NormalChatManager.Instance.GetChannel(GetChosenLanguage());

    /// <summary>The messages of the chosen channel that the game knows.</summary>
    public List<ChatInfo> GetChatList() => ChosenChannel.chatList;

    /// <summary>Shows the known messages of the chosen channel, and requests new ones.</summary>
    public void ResetChatList()
    {
        FollowNewLines();
        chatItemList.Clear();
        list.Clear();

        shownChannel = ChosenChannel;
        shownChannel.RemoveBlocked();
        list.IsLoading = shownChannel.chatList.Count == 0;
        list.EmptyNote = "";
        AddLines();
        list.Scroll.JumpTo(list.Scroll.MaxOffset);
        RequestNewLines();
    }

    /// <summary>Called when the player has scrolled: keeps new messages from moving the list for a few seconds.</summary>
    void LetPlayerRead() => remainTimeForResetToTop = list.Scroll.CanScroll ? ReadingTime : 0f;

    /// <summary>From now on the list scrolls to each new message.</summary>
    void FollowNewLines() => remainTimeForResetToTop = 0f;

    void CountDownReadingTime() => remainTimeForResetToTop -= FrameTime;

    /// <summary>Called when the player has blocked somebody, or has ended a block. Hides the messages of blocked players.</summary>
    public void CheckNeedToUpdateChatList()
    {
        if (IsShown() && chatItemList.Exists(row => BlockListManager.Instance.IsInBlockList(row.Chat.userNo)))
            ResetChatList();
    }

    /// <summary>Called after each request for the messages of a channel. Shows them if the channel is open.</summary>
    /// <param name="isOk">Whether the server has answered.</param>
    internal void AddChatList(ChatChannel channel, bool isOk)
    {
        if (!IsShown() || channel != shownChannel)
            return;
        list.IsLoading = false;
        list.EmptyNote = GetEmptyNote(isOk);
        AddLines();
    }

    /// <summary>The text in place of the messages when there are none.</summary>
    /// <param name="isOk">Whether the server has answered the request for them.</param>
    internal static string GetEmptyNote(bool isOk)
    {
        if (isOk)
            return Locale.Text("아직 메시지가 없습니다.");
        bool isOnline = ServerAddress.IsReachable(DataManager.URL);
        return Toast.GetMessage(isOnline ? eToastMessage.OccurError : eToastMessage.NeedToConnect);
    }

    /// <summary>Requests the new messages. When the player has changed the guild, the channel of the new one is opened first.</summary>
    void UpdateChatList()
    {
        bool hasPlayerChangedGuild = shownChannel != ChosenChannel;
        if (hasPlayerChangedGuild)
            ReopenTab();
        else
            RequestNewLines();
    }

    void ReopenTab() => SetSelected(GetCurrentSelectedChatType());

    void RequestNewLines()
    {
        sumTimeForUpdateChat = 0f;
        if (!ServerAddress.IsReachable(DataManager.URL))
            ShowThatServerIsUnreachable();
        else if (GetCurrentSelectedChatType() == eChatType.Guild)
            GuildChatManager.Instance.UpdateChatList();
        else
            NormalChatManager.Instance.UpdateChatList();
    }

    void ShowThatServerIsUnreachable() => AddChatList(shownChannel!, isOk: false);

    /// <summary>Adds the messages of the open channel that aren't in the list yet.</summary>
    void AddLines()
    {
        int newestShownNo = chatItemList.Count > 0 ? chatItemList[^1].Chat.chatNo : 0;
        ChatInfo[] newLines = [.. shownChannel!.chatList.Where(line => line.chatNo > newestShownNo).TakeLast(MaxLines)];
        if (newLines.Length == 0)
            return;

        foreach (ChatInfo line in newLines)
            chatItemList.Add(ChatRow.Build(list.Content, line));
        RemoveOldestLines();
        list.Reposition();
        if (!IsPlayerReading)
            list.Scroll.GlideTo(list.Scroll.MaxOffset);
        MarkAsRead(GetCurrentSelectedChatType(), newLines[^1].chatNo);
    }

    /// <summary>Removes the oldest messages when there are too many, and scrolls by their height, so that the other messages don't move.</summary>
    void RemoveOldestLines()
    {
        float removedHeight = 0f;
        while (chatItemList.Count > MaxLines)
        {
            ChatRow oldestLine = chatItemList[0];
            removedHeight += oldestLine.Height + LineGap;
            RemoveItem(oldestLine);
        }
        if (removedHeight > 0f)
            list.Scroll.JumpTo(list.Scroll.Offset - removedHeight);
    }

    void RemoveItem(ChatRow line)
    {
        chatItemList.Remove(line);
        line.Object.Destroy();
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
