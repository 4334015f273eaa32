namespace Vellicor.LocalServer;

/// <summary>What a guild researches: its master for points, each member for hours.</summary>
static class GuildResearchModes
{
    public static UserGuildResearchInfoClass RequestGuildResearchInfo(Call call)
    {
        Guild guild = GuildModes.Needed(call);
        return new() { masterResearchList = OfMaster(guild), userResearchList = OfMembers(call, guild) };
    }

    public static GuildResearchLevelUpResultClass RequestGuildResearchLevelUp(Call call, RequestGuildResearchLevelUpClass request) =>
        request.researchType == eResearchType.Master ? Raise(call, request) : Begin(call, request);

    public static string RequestGuildResearchAbort(Call call)
    {
        Guild guild = GuildModes.Needed(call);
        guild.running.RemoveAll(run => run.userNo == call.Account.UserNo);
        Guilds.Keep(call, guild);
        return "OK";
    }

    public static UserGuildResearchMasterInfoClass[] OfMaster(Guild guild) =>
        [.. guild.masterResearch.Select((level, index) => new UserGuildResearchMasterInfoClass { index = index, level = level })];

    public static UserGuildResearchUserInfoClass[] OfMembers(Call call, Guild guild)
    {
        UserGuildResearchUserLogInfoClass[] running = [.. guild.running, .. GuildWork.Running(call, guild)];
        return [.. guild.userResearch.Select((exp, index) => new UserGuildResearchUserInfoClass { index = index, exp = exp, logList = [.. running.Where(run => run.researchIndex == index)] })];
    }

    /// <summary>The guild's research by the game's own tables, which know prices, hours and what must come first.</summary>
    public static UserGuildData ResearchOf(Call call, Guild guild)
    {
        Rules.Enter(call.MainServer);
        var research = new UserGuildData();
        foreach (var (entry, level) in research.masterResearchList.Zip(guild.masterResearch))
            entry.level = level;
        foreach (var (entry, exp) in research.userResearchList.Zip(guild.userResearch))
            entry.exp = exp;
        return research;
    }

    /// <summary>The master pays for a level at once.</summary>
    static GuildResearchLevelUpResultClass Raise(Call call, RequestGuildResearchLevelUpClass request)
    {
        Guild guild = GuildModes.Led(call);
        int price = request.needGuildPointAmount;
        if (ResearchOf(call, guild).masterResearchList.ElementAtOrDefault(request.researchIndex) is not { } next
            || !next.CanOpen() || next.GetAmountForLevelUp() != price)
            throw new Refusal("This research can't be done, or not for this price.");
        if (guild.points < price)
            return new() { result = eResultLevelUpResult.NotEnoughGuildPoint, remainGuildPoint = guild.points };
        guild.points -= price;
        guild.masterResearch[request.researchIndex]++;
        Guilds.Keep(call, guild);
        return new() { remainGuildPoint = guild.points };
    }

    /// <summary>A member begins a research that takes some hours, one at a time.</summary>
    static GuildResearchLevelUpResultClass Begin(Call call, RequestGuildResearchLevelUpClass request)
    {
        Guild guild = GuildModes.Needed(call);
        bool isBusy = guild.running.Exists(run => run.userNo == call.Account.UserNo);
        if (isBusy || ResearchOf(call, guild).userResearchList.ElementAtOrDefault(request.researchIndex) is not { } next
            || !next.CanResearch() || next.baseResearchHour != request.needResearchHour)
            return new() { result = eResultLevelUpResult.Error, remainGuildPoint = guild.points };
        guild.running.Add(new()
        {
            userNo = call.Account.UserNo,
            nickname = call.Player.nickName,
            portraitIndex = call.Player.portraitIndex,
            researchIndex = request.researchIndex,
            startResearchTime = call.ServerTimeText,
            finishResearchTime = call.Realm.Clock.Now.AddHours(request.needResearchHour).ToStringTime(),
        });
        Guilds.Keep(call, guild);
        return new() { remainGuildPoint = guild.points, startResearchTime = call.ServerTimeText };
    }
}
