/*
 * Answers the game's questions about chat, the event feed and whether beginners' missions may be
 * skipped. Nothing is kept here: chat lines of communities lie in ChatLog, under a channel made
 * from the language, while guild lines go through GuildModes. A game that asks again with the
 * number of its last line gets just the later ones.
 */
namespace Vellicor.LocalServer;

/// <summary>Chat, the event feed and beginners' missions.</summary>
static class CommunityModes
{
    const int ExperiencedStage = 100;

    public static ChatListClass RequestChatList(RequestContext context, RequestChatListClass request)
    {
        string language = request.communityLang ?? "";
        return new() { lang = language, chatList = ToChatList(ChatLog.GetLinesAfter(context, ChatChannel.ForCommunity(context, language), request.lastChatNo)) };
    }

    public static SendChatMessageResultInfoClass SendChatMessage(RequestContext context, SendChatMessageInfoClass line)
    {
        string text = line.message ?? "";
        // The language matters for community chat alone; a guild line ignores it. A missing
        // language or message counts as empty text.
        return new() { no = line.chatType == eChatType.Guild ? GuildModes.SendChatLine(context, text) : ChatLog.AddPlayerLine(context, ChatChannel.ForCommunity(context, line.language ?? ""), text) };
    }

    public static EventDataClass GetEventList(RequestContext context) => new() { eventInfoList = CitizenEvents.GetRecentEvents(context) };

    /// <summary>Whoever has another account with some experience needs no lessons.</summary>
    public static CheckQuestPassableInfoClass CheckPassableQuest(RequestContext context) => new()
    {
        canQuestPass = Account.GetAll(context.Database, context.MainServer)
            .Exists(other => other != context.Account && Saves.GetPlayer(context, other).realMaxStageLevel >= ExperiencedStage),
    };

    /// <summary>No new lines are no list.</summary>
    public static ChatInfo[]? ToChatList(List<ChatInfo> lines) => lines.Count > 0 ? [.. lines] : null;
}
