namespace Vellicor.Game;

/// <summary>
/// What the game knows of one channel. Each channel hears the answers to its own questions, so that no line gets into another one.
/// </summary>
/// <param name="answered">Told after each answer, and whether it was one.</param>
public sealed class RequestChatListInfo(Action<RequestChatListInfo, bool> answered) : iWWWResult
{
    const int MaxLines = 200;

    /// <summary>The highest number that the server has told; lines of blocked players count too.</summary>
    public int lastChatNo { get; private set; }

    /// <summary>From the oldest line to the newest.</summary>
    public List<ChatInfo> chatList { get; } = [];

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (data is ChatListClass { chatList: { } lines })
            AddLines(lines);
        answered(this, result == eServerResult.OK);
    }

    /// <summary>Two questions under way bring the same lines.</summary>
    void AddLines(ChatInfo?[] lines)
    {
        foreach (ChatInfo line in lines.OfType<ChatInfo>().Where(line => line.chatNo > lastChatNo))
        {
            chatList.Add(line);
            lastChatNo = line.chatNo;
        }
        RemoveBlocked();
        chatList.RemoveRange(0, Math.Max(0, chatList.Count - MaxLines));
    }

    public void RemoveBlocked() => chatList.RemoveAll(line => BlockListManager.Instance.IsInBlockList(line.userNo));
}
