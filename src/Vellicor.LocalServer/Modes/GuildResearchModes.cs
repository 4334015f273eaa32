/*
 * Handles a guild's two kinds of research: levels the master buys with guild points, and research
 * that members run for hours. RequestGuildResearchLevelUp sends a request to Raise or Begin by its
 * type. Both check it against CreateResearchRules, which fills the game's tables with the guild's
 * levels and experience, then change the guild and store it. The info methods turn the same lists
 * into what the client shows, and GuildModes uses them too.
 */
namespace Vellicor.LocalServer;

/// <summary>What a guild researches: its master for points, each member for hours.</summary>
static class GuildResearchModes
{
    public static UserGuildResearchInfoClass RequestGuildResearchInfo(RequestContext context)
    {
        Guild guild = GuildModes.RequireGuild(context);
        return new() { masterResearchList = GetMasterResearch(guild), userResearchList = GetMemberResearch(context, guild) };
    }

    public static GuildResearchLevelUpResultClass RequestGuildResearchLevelUp(RequestContext context, RequestGuildResearchLevelUpClass request) =>
        request.researchType == eResearchType.Master ? Raise(context, request) : Begin(context, request);

    public static string RequestGuildResearchAbort(RequestContext context)
    {
        // Stopping when nothing runs is no error. Only the player's own entry goes; those of other
        // members stay.
        Guild guild = GuildModes.RequireGuild(context);
        guild.running.RemoveAll(run => run.userNo == context.Account.UserNo);
        Guilds.Store(context, guild);
        return "OK";
    }

    public static UserGuildResearchMasterInfoClass[] GetMasterResearch(Guild guild) =>
        [.. guild.masterResearch.Select((level, index) => new UserGuildResearchMasterInfoClass { index = index, level = level })];

    public static UserGuildResearchUserInfoClass[] GetMemberResearch(RequestContext context, Guild guild)
    {
        // Joins the runs stored in the guild with those that GuildResearch works out for it.
        UserGuildResearchUserLogInfoClass[] running = [.. guild.running, .. GuildResearch.GetRunningResearch(context, guild)];
        return [.. guild.userResearch.Select((exp, index) => new UserGuildResearchUserInfoClass { index = index, exp = exp, logList = [.. running.Where(run => run.researchIndex == index)] })];
    }

    /// <summary>The guild's research by the game's own tables, which know prices, hours and what must come first.</summary>
    public static UserGuildData CreateResearchRules(RequestContext context, Guild guild)
    {
        // The rules must be switched before UserGuildData is made, as its prices and hours come
        // from the game's tables.
        GameRules.SwitchTo(context.MainServer);
        var research = new UserGuildData();
        // Lists are matched by position, and Zip stops at the shorter one. Only numbers are copied
        // into the new object, so changing it leaves the guild as it was.
        foreach (var (entry, level) in research.masterResearchList.Zip(guild.masterResearch))
            entry.level = level;
        foreach (var (entry, exp) in research.userResearchList.Zip(guild.userResearch))
            entry.exp = exp;
        return research;
    }

    /// <summary>The master pays for a level at once.</summary>
    static GuildResearchLevelUpResultClass Raise(RequestContext context, RequestGuildResearchLevelUpClass request)
    {
        Guild guild = GuildModes.RequireLedGuild(context);
        int price = request.needGuildPointAmount;
        // The client's price is only compared with the table's and must match exactly. An index
        // outside the list gives null and is refused likewise.
        if (CreateResearchRules(context, guild).masterResearchList.ElementAtOrDefault(request.researchIndex) is not { } next
            || !next.CanOpen() || next.GetAmountForLevelUp() != price)
            throw new Refusal("This research can't be done, or not for this price.");
        // Too few points is an ordinary answer, not a refusal, and changes nothing.
        if (guild.points < price)
            return new() { result = eResultLevelUpResult.NotEnoughGuildPoint, remainGuildPoint = guild.points };
        // Points and level change together before the one Store. With 500 points and a price of
        // 300, 200 remain and the level goes up by 1.
        guild.points -= price;
        guild.masterResearch[request.researchIndex]++;
        Guilds.Store(context, guild);
        return new() { remainGuildPoint = guild.points };
    }

    /// <summary>A member begins a research that takes some hours, one at a time.</summary>
    static GuildResearchLevelUpResultClass Begin(RequestContext context, RequestGuildResearchLevelUpClass request)
    {
        Guild guild = GuildModes.RequireGuild(context);
        bool isBusy = guild.running.Exists(run => run.userNo == context.Account.UserNo);
        // A busy member, an unknown index, a closed research and hours that differ from the table
        // all get the same Error result.
        if (isBusy || CreateResearchRules(context, guild).userResearchList.ElementAtOrDefault(request.researchIndex) is not { } next
            || !next.CanResearch() || next.baseResearchHour != request.needResearchHour)
            return new() { result = eResultLevelUpResult.Error, remainGuildPoint = guild.points };
        // Adds only the run; the guild's research experience is not touched here. Four hours begun
        // at 10:00 finish at 14:00.
        guild.running.Add(new()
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
}
