namespace Vellicor.LocalServer;

/// <summary>Chat, the event feed and beginners' missions.</summary>
static class CommunityModes
{
    const int ExperiencedStage = 100;

    public static ChatListClass RequestChatList(Call call, RequestChatListClass request)
    {
        string language = request.communityLang ?? "";
        return new() { lang = language, chatList = ListOf(Talk.LinesAfter(call, Channel.OfCommunity(call, language), request.lastChatNo)) };
    }

    public static SendChatMessageResultInfoClass SendChatMessage(Call call, SendChatMessageInfoClass line)
    {
        string text = line.message ?? "";
        return new() { no = line.chatType == eChatType.Guild ? GuildModes.Say(call, text) : Talk.Say(call, Channel.OfCommunity(call, line.language ?? ""), text) };
    }

    public static EventDataClass GetEventList(Call call) => new() { eventInfoList = Deeds.OfLastMinutes(call) };

    /// <summary>Whoever has another account with some experience needs no lessons.</summary>
    public static CheckQuestPassableInfoClass CheckPassableQuest(Call call) => new()
    {
        canQuestPass = Account.GetAll(call.Database, call.MainServer)
            .Exists(other => other != call.Account && Saves.PlayerOf(call, other).realMaxStageLevel >= ExperiencedStage),
    };

    /// <summary>No new lines are no list.</summary>
    public static ChatInfo[]? ListOf(List<ChatInfo> lines) => lines.Count > 0 ? [.. lines] : null;
}
