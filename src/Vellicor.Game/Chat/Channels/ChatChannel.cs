namespace Vellicor.Game;

/// <summary>
/// The messages of a chat channel that the game knows. Each channel gets the answers to its own requests, so that no message gets into another channel.
/// </summary>
/// <param name="answered">Called after each request, with this channel and whether the server has answered.</param>
public sealed class ChatChannel(Action<ChatChannel, bool> answered) : iWWWResult
{
    /// <summary>How many messages are kept. Older ones are removed.</summary>
    const int MaxLines = 200;

    /// <summary>The number of the newest message that the server has sent. It may be from a blocked player, whose messages aren't kept.</summary>
    public int lastChatNo { get; private set; }

    /// <summary>The messages from the oldest to the newest.</summary>
    public List<ChatInfo> chatList { get; } = [];

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (data is ChatListClass { chatList: { } lines })
            AddLines(lines);
        answered(this, result == eServerResult.OK);
    }

    public void RemoveBlocked() => chatList.RemoveAll(line => BlockListManager.Instance.IsInBlockList(line.userNo));

    /// <summary>Adds those messages that aren't known yet. Two requests that run at the same time bring the same ones.</summary>
    void AddLines(ChatInfo?[] lines)
    {
        foreach (ChatInfo? line in lines)
        {
            if (line is null || line.chatNo <= lastChatNo)
                continue;
            chatList.Add(line);
            lastChatNo = line.chatNo;
        }

        RemoveBlocked();
        int surplus = Math.Max(0, chatList.Count - MaxLines);
        chatList.RemoveRange(0, surplus);
    }
}
