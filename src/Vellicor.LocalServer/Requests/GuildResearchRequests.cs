namespace Vellicor.LocalServer;

/// <summary>
/// Answers requests about the research of a guild. There are two kinds: the master raises levels with the guild's points, and members do research that takes
/// hours.
/// </summary>
static class GuildResearchRequests
{
    public static UserGuildResearchInfoClass GetResearch(RequestContext context)
    {
        Guild guild = GuildRequests.RequireGuild(context);
        return new() { masterResearchList = GetMasterResearch(guild), userResearchList = GetMemberResearch(context, guild) };
    }

    public static GuildResearchLevelUpResultClass RaiseLevelOrStartResearch(RequestContext context, RequestGuildResearchLevelUpClass request) =>
        request.researchType == eResearchType.Master ? RaiseLevel(context, request) : StartResearch(context, request);

    public static string AbortResearch(RequestContext context)
    {
        Guild guild = GuildRequests.RequireGuild(context);
        guild.running.RemoveAll(entry => entry.userNo == context.Account.UserNo);
        Guilds.Store(context, guild);
        return "OK";
    }

    /// <summary>The levels of all researches for which the master pays.</summary>
    public static UserGuildResearchMasterInfoClass[] GetMasterResearch(Guild guild) =>
        [.. guild.masterResearch.Select((level, index) => new UserGuildResearchMasterInfoClass { index = index, level = level })];

    /// <summary>The experience of all researches that members do, and who is doing them at present.</summary>
    public static UserGuildResearchUserInfoClass[] GetMemberResearch(RequestContext context, Guild guild)
    {
        UserGuildResearchUserLogInfoClass[] runningResearch = [.. guild.running, .. GuildResearch.GetRunningResearch(context, guild)];
        return [.. guild.userResearch.Select((experience, index) => new UserGuildResearchUserInfoClass
        {
            index = index,
            exp = experience,
            logList = [.. runningResearch.Where(entry => entry.researchIndex == index)],
        })];
    }

    /// <summary>
    /// Copies the guild's research into the class with which the game itself calculates. That class knows prices, durations, and which research needs another
    /// one first.
    /// </summary>
    public static UserGuildData CreateGuildData(RequestContext context, Guild guild)
    {
        GameRules.EnsureLoadedFor(context.MainServer);
        var guildData = new UserGuildData();
        foreach (var (research, level) in guildData.masterResearchList.Zip(guild.masterResearch))
            research.level = level;
        foreach (var (research, experience) in guildData.memberResearchList.Zip(guild.userResearch))
            research.exp = experience;
        return guildData;
    }

    /// <summary>Raises a research by one level. The master pays for it with points of the guild.</summary>
    static GuildResearchLevelUpResultClass RaiseLevel(RequestContext context, RequestGuildResearchLevelUpClass request)
    {
        Guild guild = GuildRequests.RequireLedGuild(context);
        int price = request.needGuildPointAmount;
        var research = CreateGuildData(context, guild).masterResearchList.ElementAtOrDefault(request.researchIndex);
        if (research is null || !research.IsNextLevelUnlocked() || research.GetLevelUpPrice() != price)
            throw new Refusal("This research can't be done, or not for this price.");
        if (guild.points < price)
            return new() { result = eResultLevelUpResult.NotEnoughGuildPoint, remainGuildPoint = guild.points };
        guild.points -= price;
        guild.masterResearch[request.researchIndex]++;
        Guilds.Store(context, guild);
        return new() { remainGuildPoint = guild.points };
    }

    /// <summary>Starts a research that takes some hours. A member can only do one at a time.</summary>
    static GuildResearchLevelUpResultClass StartResearch(RequestContext context, RequestGuildResearchLevelUpClass request)
    {
        Guild guild = GuildRequests.RequireGuild(context);
        bool isBusy = guild.running.Exists(entry => entry.userNo == context.Account.UserNo);
        if (isBusy || !CanStartResearch(context, guild, request))
            return new() { result = eResultLevelUpResult.Error, remainGuildPoint = guild.points };

        guild.running.Add(new UserGuildResearchUserLogInfoClass
        {
            userNo = context.Account.UserNo,
            nickname = context.Player.nickName,
            portraitIndex = context.Player.portraitIndex,
            researchIndex = request.researchIndex,
            startResearchTime = context.NowText,
            finishResearchTime = context.Now.AddHours(request.needResearchHour).ToStringTime(),
        });
        Guilds.Store(context, guild);
        return new() { remainGuildPoint = guild.points, startResearchTime = context.NowText };
    }

    static bool CanStartResearch(RequestContext context, Guild guild, RequestGuildResearchLevelUpClass request)
    {
        var research = CreateGuildData(context, guild).memberResearchList.ElementAtOrDefault(request.researchIndex);
        return research is not null && research.CanResearch() && research.baseResearchHour == request.needResearchHour;
    }
}
