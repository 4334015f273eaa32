namespace Vellicor.Game;

/// <summary>The lines of the chosen channel, the newest at the foot.</summary>
public sealed partial class ChatManager
{
    /// <summary>Older ones leave: a desktop runs for weeks.</summary>
    const int MaxLines = 100;

    /// <summary>Seconds after a touch during which the list stays where the player reads.</summary>
    const float HoldTime = 5f;

    readonly List<ChatItem> chatItemList = [];
    RequestChatListInfo? shown;
    float reaminTimeForResetToTop;

    /// <summary>The server's numbers of the last lines that the player has seen. The heartbeat tells of newer ones.</summary>
    static string LastNumberKey(eChatType chatType) => $"{DataManager.GetMainServer()}{(chatType == eChatType.Guild ? "LastGuildMessageNo" : "LastQuickMessageNo")}";

    RequestChatListInfo Channel => GetCurrentSelectedChatType() == eChatType.Guild
        ? GuildChatManager.Instance.GetChannel()
        : NormalChatManager.Instance.GetChannel(GetActiveLanguage(justCheckInList: false));

    /// <summary>All that is known of the chosen channel.</summary>
    public List<ChatInfo> GetChatList() => Channel.chatList;

    /// <summary>Shows the chosen channel anew and asks for its news.</summary>
    public void ResetChatList()
    {
        reaminTimeForResetToTop = 0f;
        chatItemList.Clear();
        list.Clear();
        shown = Channel;
        shown.RemoveBlocked();
        list.IsLoading = shown.chatList.Count == 0;
        list.EmptyNote = "";
        AddLines();
        list.Scroll.JumpTo(list.Scroll.MaxOffset);
        UpdateChatList();
    }

    /// <summary>Somebody was blocked, or no longer is.</summary>
    public void CheckNeedToUpdateChatList()
    {
        if (IsShow() && chatItemList.Exists(item => BlockListManager.Instance.IsInBlockList(item.Chat.userNo)))
            ResetChatList();
    }

    /// <summary>A channel has heard from the server. Those that aren't shown keep their lines for later.</summary>
    internal void AddChatList(RequestChatListInfo channel, bool isOk)
    {
        if (!IsShow() || channel != shown)
            return;
        list.IsLoading = false;
        list.EmptyNote = GetEmptyNote(isOk);
        AddLines();
    }

    /// <summary>What a channel without lines says, once the server has been asked.</summary>
    internal static string GetEmptyNote(bool isOk) => isOk
        ? Locale.Text("아직 메시지가 없습니다.")
        : Toast.GetMessage(ServerAddress.IsReachable(DataManager.URL) ? eToastMessage.OccurError : eToastMessage.NeedToConnect);

    void UpdateChatList()
    {
        sumTimeForUpdateChat = 0f;
        if (shown != Channel)
            SetSelected(GetCurrentSelectedChatType());    // in another guild, or in none
        else if (!ServerAddress.IsReachable(DataManager.URL))
            AddChatList(shown, isOk: false);
        else if (GetCurrentSelectedChatType() == eChatType.Guild)
            GuildChatManager.Instance.UpdateChatList();
        else
            NormalChatManager.Instance.UpdateChatList();
    }

    void AddLines()
    {
        int last = chatItemList.Count > 0 ? chatItemList[^1].Chat.chatNo : 0;
        ChatInfo[] added = [.. shown!.chatList.Where(line => line.chatNo > last).TakeLast(MaxLines)];
        if (added.Length == 0)
            return;
        foreach (ChatInfo line in added)
            chatItemList.Add(ChatItem.Build(list.Content, line));
        RemoveItem();
        list.Reposition();
        if (reaminTimeForResetToTop <= 0f)
            list.Scroll.GlideTo(list.Scroll.MaxOffset);
        MarkAsRead(GetCurrentSelectedChatType(), added[^1].chatNo);
    }

    /// <summary>Lets the oldest lines go. Whoever reads further down sees nothing of it.</summary>
    void RemoveItem()
    {
        float gone = 0f;
        for (; chatItemList.Count > MaxLines; chatItemList.RemoveAt(0))
        {
            gone += chatItemList[0].Height + LineGap;
            chatItemList[0].Object.Destroy();
        }
        if (gone > 0f)
            list.Scroll.JumpTo(list.Scroll.Offset - gone);
    }

    internal static void MarkAsRead(eChatType chatType, int chatNo)
    {
        if (World.Current.Settings.GetInt(LastNumberKey(chatType)) < chatNo)
            World.Current.Settings.SetInt(LastNumberKey(chatType), chatNo);
    }
}
