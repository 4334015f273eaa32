namespace Vellicor.LocalServer;

/// <summary>Answers requests about the chat, news of other players and the beginner's missions.</summary>
static class CommunityRequests
{
    /// <summary>Whoever has another account that has cleared this stage may skip the beginner's missions.</summary>
    const int StageOfExperiencedPlayer = 100;

    public static ChatListClass GetChatLines(RequestContext context, RequestChatListClass request)
    {
        string language = request.communityLang ?? "";
        ChatChannel channel = ChatChannel.ForCommunity(context, language);
        return new() { lang = language, chatList = ToChatList(ChatLog.GetLinesAfter(context, channel, request.lastChatNo)) };
    }

    public static SendChatMessageResultInfoClass AddChatMessage(RequestContext context, SendChatMessageInfoClass request)
    {
        string text = request.message ?? "";
        int lineNo = request.chatType == eChatType.Guild
            ? GuildRequests.AddChatLine(context, text)
            : ChatLog.AddPlayerLine(context, ChatChannel.ForCommunity(context, request.language ?? ""), text);
        return new() { no = lineNo };
    }

    public static EventDataClass GetEventList(RequestContext context) => new() { eventInfoList = CitizenEvents.GetNews(context) };

    public static CheckQuestPassableInfoClass CheckCanSkipMissions(RequestContext context) => new()
    {
        canQuestPass = Account.GetAll(context.Database, context.MainServer)
            .Exists(account => account != context.Account && Saves.GetPlayer(context, account).realMaxStageLevel >= StageOfExperiencedPlayer),
    };

    /// <summary>Converts chat lines to an array, or to null if there are none.</summary>
    public static ChatInfo[]? ToChatList(List<ChatInfo> lines) => lines.Count > 0 ? [.. lines] : null;
}
