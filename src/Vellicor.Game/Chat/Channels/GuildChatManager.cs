namespace Vellicor.Game;

/// <summary>The channel of the player's guild. In another guild it begins anew.</summary>
public sealed class GuildChatManager : Singleton<GuildChatManager>
{
    RequestChatListInfo? channel;
    int guildNo;

    /// <summary>Told after each question, and whether there was an answer. The guild's home shows the lines too.</summary>
    public event Action<bool>? Answered;

    public void UpdateChatList()
    {
        if (!DataManager.Instance.userData.userGuildData.IsJoinedGuild())
            return;
        RequestChatListInfo asked = GetChannel();
        WWWManager.Instance.CallServerAPI(asked, eServerAPIType.RequestGuildChatList,
            new RequestGuildChatListClass { userID = DataManager.GetUserID(), guildNo = guildNo, lastChatNo = asked.lastChatNo }.ToJson());
    }

    public List<ChatInfo> GetChatList() => GetChannel().chatList;

    public RequestChatListInfo GetChannel()
    {
        int current = DataManager.Instance.userData.userGuildData.guildInfo.guildNo;
        if (channel is null || guildNo != current)
            (channel, guildNo) = (new RequestChatListInfo(TakeAnswer), current);
        return channel;
    }

    /// <summary>An answer about a guild that the player has left is of no use.</summary>
    void TakeAnswer(RequestChatListInfo answered, bool isOk)
    {
        if (answered != GetChannel())
            return;
        ChatManager.Instance.AddChatList(answered, isOk);
        Answered?.Invoke(isOk);
    }
}
