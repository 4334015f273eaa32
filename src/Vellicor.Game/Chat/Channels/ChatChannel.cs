namespace Vellicor.Game;

/// <summary>
/// A chat channel with those of its messages that the game has received. Each channel gets the answers to its own requests, so that no message gets into
/// another channel.
/// </summary>
/// <param name="onAnswered">Called after each request for messages, with this channel and whether the server has answered.</param>
public sealed class ChatChannel(Action<ChatChannel, bool> onAnswered) : iWWWResult
{
    /// <summary>The number of messages that are kept. Older messages are removed.</summary>
    const int MaxMessages = 200;

    /// <summary>The number of the newest message that the server has sent. It may be from a blocked player, whose messages aren't kept.</summary>
    public int NewestChatNo { get; private set; }

    /// <summary>The messages from the oldest to the newest.</summary>
    public List<ChatInfo> Messages { get; } = [];

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (data is ChatListClass { chatList: { } answeredMessages })
            AddNewMessages(answeredMessages);
        onAnswered(this, result == eServerResult.OK);
    }

    public void RemoveBlockedMessages() => Messages.RemoveAll(message => BlockListManager.Instance.IsBlocked(message.userNo));

    /// <summary>Adds those messages that the chat channel doesn't contain yet. Two requests that run at the same time bring the same messages.</summary>
    void AddNewMessages(ChatInfo?[] answeredMessages)
    {
        foreach (ChatInfo? message in answeredMessages)
        {
            if (message is null || message.chatNo <= NewestChatNo)
                continue;
            Messages.Add(message);
            NewestChatNo = message.chatNo;
        }

        RemoveBlockedMessages();
        int surplus = Math.Max(0, Messages.Count - MaxMessages);
        Messages.RemoveRange(0, surplus);
    }
}
