namespace Vellicor.LocalServer;

/// <summary>Start, saving and the player's accounts.</summary>
static class StartModes
{
    const int SecondsBetweenPings = 30;

    /// <summary>Before the game runs, the time and the versions are all that it needs.</summary>
    public static CheckConnectClass CheckConnect(Call call, RequestCheckConnectClass request)
    {
        var news = new CheckConnectClass
        {
            serverTime = call.ServerTimeText,
            serverMinVersion = Global.CLIENT_VERSION,
            serverVersion = Global.CLIENT_VERSION,
            ServerCheckTime = SecondsBetweenPings,
        };
        if (request.userNo == 0 || call.Account == Account.None)
            return news;
        Islands islands = Islands.Of(call);
        (news.islandSeason, news.participateIsland, news.myIslandLostLogNo) =
            (islands.Season.Number, islands.Part.participates, IslandModes.NewestLoss(call, islands));
        (news.islandTicket, news.islandParticipantTicket) = (islands.Part.freeBattles, islands.Part.freeCancels);
        TellNewestLine(call, request, news);
        if (request.requestMailList)
        {
            Postman.Write(call);
            news.mailList = Mails.HandOut(call);
        }
        return news;
    }

    /// <summary>The guild's newest line if the game doesn't know it, else the community's.</summary>
    static void TellNewestLine(Call call, RequestCheckConnectClass request, CheckConnectClass news)
    {
        ChatInfo? community = Talk.LinesAfter(call, Channel.OfCommunity(call, request.communityLang), request.lastChatNo).LastOrDefault();
        ChatInfo? guild = GuildModes.Own(call) is { } own ? Talk.LinesAfter(call, Channel.OfGuild(call, own), request.lastGuildChatNo).LastOrDefault() : null;
        (news.lastChatNo, news.lastGuildChatNo) = (community?.chatNo ?? request.lastChatNo, guild?.chatNo ?? request.lastGuildChatNo);
        if ((guild ?? community) is { } line)
            (news.chatNickname, news.chatMessage) = (line.userNickname, line.message);
    }

    public static ServerAccountListClass GetServerAccountList(Call call) => new()
    {
        list = [.. Account.GetAll(call.Database, call.MainServer).Select(account => new ServerAccountListInfoClass
        {
            server = account.Server,
            slot = account.Slot,
            nickname = account.Nickname,
            createTime = account.Created,
        })],
    };

    public static string GetServerTime(Call call) => $$"""{"ServerTime":"{{call.ServerTimeText.ToZip()}}"}""";

    public static string DeleteAccount(Call call)
    {
        call.Account.Delete(call.Database, call.ServerTimeText);
        return "OK";
    }
}
