namespace Vellicor.Game;

/// <summary>The community's chat channels, one for each language.</summary>
public sealed class NormalChatManager : Singleton<NormalChatManager>
{
    /// <summary>The channels by their languages. They are created when the player opens them.</summary>
    readonly Dictionary<string, RequestChatListInfo> dictRequestChatList = new(StringComparer.Ordinal);

    /// <summary>Requests the new messages of the channel that the player has chosen.</summary>
    public void UpdateChatList()
    {
        string language = ChatManager.Instance.GetActiveLanguage(justCheckInList: false);
        RequestChatListInfo channel = GetChannel(language);
        var request = new RequestChatListClass { userID = DataManager.GetUserID(), communityLang = language, lastChatNo = channel.lastChatNo };
        WWWManager.Instance.CallServerAPI(channel, eServerAPIType.RequestChatList, request.ToJson());
    }

    public RequestChatListInfo GetChannel(string language)
    {
        if (!dictRequestChatList.TryGetValue(language, out RequestChatListInfo? channel))
        {
            channel = new RequestChatListInfo(answered: ChatManager.Instance.AddChatList);
            dictRequestChatList[language] = channel;
        }
        return channel;
    }
}
