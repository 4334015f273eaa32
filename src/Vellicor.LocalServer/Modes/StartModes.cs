namespace Vellicor.LocalServer;

/// <summary>Start, saving and the player's accounts.</summary>
static class StartModes
{
    const int SecondsBetweenPings = 30;

    /// <summary>Before the game runs, the time and the versions are all that it needs.</summary>
    public static CheckConnectClass CheckConnect(RequestContext context, RequestCheckConnectClass request)
    {
        var news = new CheckConnectClass
        {
            serverTime = context.NowText,
            serverMinVersion = Global.CLIENT_VERSION,
            serverVersion = Global.CLIENT_VERSION,
            ServerCheckTime = SecondsBetweenPings,
        };
        if (request.userNo == 0 || context.Account == Account.None)
            return news;
        Islands islands = Islands.GetCurrent(context);
        (news.islandSeason, news.participateIsland, news.myIslandLostLogNo) =
            (islands.Season.Number, islands.PlayerPart.participates, IslandModes.GetNewestLossNo(context, islands));
        (news.islandTicket, news.islandParticipantTicket) = (islands.PlayerPart.freeBattles, islands.PlayerPart.freeCancels);
        TellNewestLine(context, request, news);
        if (request.requestMailList)
        {
            RewardMails.SendAllDue(context);
            news.mailList = Mails.GetUndelivered(context);
        }
        return news;
    }

    /// <summary>The guild's newest line if the game doesn't know it, else the community's.</summary>
    static void TellNewestLine(RequestContext context, RequestCheckConnectClass request, CheckConnectClass news)
    {
        ChatInfo? community = ChatLog.GetLinesAfter(context, ChatChannel.ForCommunity(context, request.communityLang), request.lastChatNo).LastOrDefault();
        ChatInfo? guild = GuildModes.FindOwnGuild(context) is { } own ? ChatLog.GetLinesAfter(context, ChatChannel.ForGuild(context, own), request.lastGuildChatNo).LastOrDefault() : null;
        (news.lastChatNo, news.lastGuildChatNo) = (community?.chatNo ?? request.lastChatNo, guild?.chatNo ?? request.lastGuildChatNo);
        if ((guild ?? community) is { } line)
            (news.chatNickname, news.chatMessage) = (line.userNickname, line.message);
    }

    public static ServerAccountListClass GetServerAccountList(RequestContext context) => new()
    {
        list = [.. Account.GetAll(context.Database, context.MainServer).Select(account => new ServerAccountListInfoClass
        {
            server = account.Server,
            slot = account.Slot,
            nickname = account.Nickname,
            createTime = account.Created,
        })],
    };

    public static string GetServerTime(RequestContext context) => $$"""{"ServerTime":"{{context.NowText.ToZip()}}"}""";

    public static string DeleteAccount(RequestContext context)
    {
        context.Account.Delete(context.Database, context.NowText);
        return "OK";
    }
}
