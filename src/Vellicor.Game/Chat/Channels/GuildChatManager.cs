namespace Vellicor.Game;

/// <summary>The chat channel of the player's guild. When the player changes the guild, the channel of the new one begins empty.</summary>
public sealed class GuildChatManager : Singleton<GuildChatManager>
{
    ChatChannel? channel;

    /// <summary>The guild to which the chat channel belongs.</summary>
    int guildNo;

    /// <summary>Raised after each request for new messages. The parameter says whether the server has answered.</summary>
    public event Action<bool>? Answered;

    /// <summary>Requests the new messages. Does nothing if the player has no guild.</summary>
    public void RequestNewMessages()
    {
        if (!DataManager.Instance.userData.userGuildData.IsJoinedGuild())
            return;
        ChatChannel currentChannel = GetChannel();
        var request = new RequestGuildChatListClass { userID = DataManager.GetUserID(), guildNo = guildNo, lastChatNo = currentChannel.NewestChatNo };
        WWWManager.Instance.CallServerAPI(currentChannel, eServerAPIType.RequestGuildChatList, request.ToJson());
    }

    public List<ChatInfo> GetMessages() => GetChannel().Messages;

    public ChatChannel GetChannel()
    {
        int currentGuildNo = DataManager.Instance.userData.userGuildData.guildInfo.guildNo;
        if (channel is null || guildNo != currentGuildNo)
        {
            channel = new ChatChannel(onAnswered: PassOnAnswer);
            guildNo = currentGuildNo;
        }
        return channel;
    }

    /// <summary>Passes an answer on to the screens that show the chat channel. Answers about a guild that the player has left are ignored.</summary>
    void PassOnAnswer(ChatChannel answeredChannel, bool isOk)
    {
        if (answeredChannel != GetChannel())
            return;
        ChatManager.Instance.OnChannelAnswered(answeredChannel, isOk);
        Answered?.Invoke(isOk);
    }
}
