namespace Vellicor.Game;

/// <summary>The community's chat channels, one for each language.</summary>
public sealed class NormalChatManager : Singleton<NormalChatManager>
{
    /// <summary>The chat channels by their languages. Each channel is created when the player opens it for the first time.</summary>
    readonly Dictionary<string, ChatChannel> channelsByLanguage = new(StringComparer.Ordinal);

    /// <summary>Requests the new messages of the chat channel that the player has chosen.</summary>
    public void RequestNewMessages()
    {
        string language = ChatManager.Instance.GetChosenLanguage();
        ChatChannel channel = GetChannel(language);
        var request = new RequestChatListClass { userID = DataManager.GetUserID(), communityLang = language, lastChatNo = channel.NewestChatNo };
        WWWManager.Instance.CallServerAPI(channel, eServerAPIType.RequestChatList, request.ToJson());
    }

    public ChatChannel GetChannel(string language)
    {
        if (!channelsByLanguage.TryGetValue(language, out ChatChannel? channel))
        {
            channel = new ChatChannel(onAnswered: ChatManager.Instance.OnChannelAnswered);
            channelsByLanguage[language] = channel;
        }
        return channel;
    }
}
