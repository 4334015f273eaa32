namespace Vellicor.LocalServer;

/// <summary>Answers the game's heartbeat, and requests about accounts and the time.</summary>
static class StartRequests
{
    const int SecondsBetweenServerTests = 30;

    /// <summary>
    /// Answers a heartbeat with everything that is new for the player. Before the game has loaded an account, it only gets the time and the versions.
    /// </summary>
    public static CheckConnectClass CheckConnect(RequestContext context, RequestCheckConnectClass request)
    {
        var answer = new CheckConnectClass
        {
            serverTime = context.NowText,
            serverMinVersion = Global.CLIENT_VERSION,
            serverVersion = Global.CLIENT_VERSION,
            ServerCheckTime = SecondsBetweenServerTests,
        };
        bool hasGameLoadedAccount = request.userNo != 0 && context.Account != Account.None;
        if (!hasGameLoadedAccount)
            return answer;

        AddIslandNews(context, answer);
        AddNewChatLine(context, request, answer);
        if (request.requestMailList)
        {
            RewardMails.SendAllDue(context);
            PvpRequests.RecordSeasonLead(context);
            answer.mailList = Mails.Deliver(context);
        }
        return answer;
    }

    static void AddIslandNews(RequestContext context, CheckConnectClass answer)
    {
        Islands islands = Islands.LoadAndUpdate(context);
        answer.islandSeason = islands.Season.Number;
        answer.participateIsland = islands.PlayerPart.participates;
        answer.myIslandLostLogNo = IslandRequests.GetNumberOfNewestLoss(context, islands);
        answer.islandTicket = islands.PlayerPart.FreeTicketsForBattles;
        answer.islandParticipantTicket = islands.PlayerPart.FreeTicketsForLeaving;
    }

    /// <summary>Adds the newest chat line that the game doesn't know yet. Lines of the guild are preferred.</summary>
    static void AddNewChatLine(RequestContext context, RequestCheckConnectClass request, CheckConnectClass answer)
    {
        ChatChannel communityChannel = ChatChannel.ForCommunity(context, request.communityLang);
        ChatInfo? communityLine = ChatLog.GetLinesAfter(context, communityChannel, request.lastChatNo).LastOrDefault();
        ChatInfo? guildLine = null;
        if (GuildRequests.UpdateOwnGuild(context) is { } guild)
            guildLine = ChatLog.GetLinesAfter(context, ChatChannel.ForGuild(context, guild), request.lastGuildChatNo).LastOrDefault();

        answer.lastChatNo = communityLine?.chatNo ?? request.lastChatNo;
        answer.lastGuildChatNo = guildLine?.chatNo ?? request.lastGuildChatNo;
        ChatInfo? shownLine = guildLine ?? communityLine;
        if (shownLine is not null)
        {
            answer.chatNickname = shownLine.userNickname;
            answer.chatMessage = shownLine.message;
        }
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

    /// <summary>
    /// Answers with the present time in a JSON record. Other answers are packed as a whole. In this one, only the text of the time is packed, because the game
    /// unpacks nothing else.
    /// </summary>
    public static string GetServerTime(RequestContext context)
    {
        string packedTime = context.NowText.ToZip();
        return $$"""{"ServerTime":"{{packedTime}}"}""";
    }

    public static string DeleteAccount(RequestContext context)
    {
        context.Account.Delete(context.Database, context.NowText);
        return "OK";
    }
}
