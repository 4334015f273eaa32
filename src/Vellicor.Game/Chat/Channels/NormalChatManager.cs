namespace Vellicor.Game;

/// <summary>The community's channels, one for each language.</summary>
public sealed class NormalChatManager : Singleton<NormalChatManager>
{
    readonly Dictionary<string, RequestChatListInfo> dictRequestChatList = new(StringComparer.Ordinal);

    /// <summary>Asks for the new lines of the channel that is chosen now.</summary>
    public void UpdateChatList()
    {
        string language = ChatManager.Instance.GetActiveLanguage(justCheckInList: false);
        RequestChatListInfo channel = GetChannel(language);
        WWWManager.Instance.CallServerAPI(channel, eServerAPIType.RequestChatList,
            new RequestChatListClass { userID = DataManager.GetUserID(), communityLang = language, lastChatNo = channel.lastChatNo }.ToJson());
    }

    public RequestChatListInfo GetChannel(string language)
    {
        if (!dictRequestChatList.TryGetValue(language, out RequestChatListInfo? channel))
            dictRequestChatList[language] = channel = new RequestChatListInfo(ChatManager.Instance.AddChatList);
        return channel;
    }
}
