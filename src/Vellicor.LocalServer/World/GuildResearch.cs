namespace Vellicor.LocalServer;

/// <summary>The research of a guild's members. Each of them ends one on every day on which they are here, and the master spends the points.</summary>
static class GuildResearch
{
    /// <summary>After waking: so they have begun it when they were awake.</summary>
    const int FirstEnd = 12, LastEnd = 15;

    const int LongestHours = 12, Experience = 20;

    /// <summary>What the others are busy with.</summary>
    public static IEnumerable<UserGuildResearchUserLogInfoClass> GetRunningResearch(RequestContext context, Guild guild)
    {
        DateTime now = context.Now;
        return
            from citizen in guild.members.Select(context.Citizens.Find).OfType<Citizen>()
            from hours in Enumerable.Range(0, LongestHours + 1)
            let hour = now.Date.AddHours(now.Hour + hours)
            where IsResearchFinishedIn(citizen, hour)
            let end = citizen.GetMomentIn(hour)
            let work = GetResearch(context, guild, citizen, hour)
            let start = end.AddHours(-work.Hours)
            where start <= now && end > now
            select new UserGuildResearchUserLogInfoClass
            {
                userNo = citizen.UserNo,
                nickname = citizen.Nickname,
                portraitIndex = citizen.Portrait,
                researchIndex = work.Index,
                startResearchTime = start.ToStringTime(),
                finishResearchTime = end.ToStringTime(),
            };
    }

    public static bool IsResearchFinishedIn(Citizen citizen, DateTime hour) =>
        citizen.IsOnlineOn(hour) && (hour.Hour - citizen.WakingHour + 24) % 24 == FirstEnd + citizen.GetRandom(RandomSubject.GuildWork, -1).Below(LastEnd - FirstEnd + 1);

    /// <summary>The research that somebody ends in this hour, and how long it takes.</summary>
    public static (int Index, int Hours) GetResearch(RequestContext context, Guild guild, Citizen citizen, DateTime hour)
    {
        var open = GuildResearchModes.CreateResearchRules(context, guild).userResearchList.Index()
            .Where(entry => entry.Item.CanResearch() && entry.Item.baseResearchHour <= LongestHours);
        var (index, chosen) = open.MaxBy(entry => citizen.GetRandom(RandomSubject.GuildWork, -hour.Ticks - entry.Index).Bits);
        return (index, chosen.baseResearchHour);
    }

    /// <summary>A master who is no player buys the cheapest research for as long as the points last.</summary>
    public static void SpendGuildPoints(RequestContext context, Guild guild)
    {
        var research = GuildResearchModes.CreateResearchRules(context, guild).masterResearchList;
        while (research.Where(entry => entry.CanOpen()).MinBy(entry => entry.GetAmountForLevelUp()) is { } next && next.GetAmountForLevelUp() <= guild.points)
        {
            guild.points -= next.GetAmountForLevelUp();
            guild.masterResearch[(int)next.researchType] = ++next.level;
        }
    }

    /// <summary>What players have begun ends by its time.</summary>
    public static void FinishResearch(RequestContext context, Guild guild, DateTime now)
    {
        foreach (UserGuildResearchUserLogInfoClass done in guild.running.FindAll(run => run.finishResearchTime!.ToDateTime() <= now))
        {
            guild.running.Remove(done);
            DateTime end = done.finishResearchTime!.ToDateTime();
            FinishResearch(context, guild, (done.researchIndex, (int)(end - done.startResearchTime!.ToDateTime()).TotalHours), done.userNo, done.nickname!, end);
        }
    }

    public static void FinishResearch(RequestContext context, Guild guild, (int Index, int Hours) work, int userNo, string nickname, DateTime time)
    {
        guild.userResearch[work.Index] += Experience;
        if (guild.hours.Find(member => member.userNo == userNo) is not { } spent)
            guild.hours.Add(spent = new() { userNo = userNo });
        spent.hours += work.Hours;
        GuildLife.AddExperience(context, guild, eGuildExperienceLogType.ResearchCompleted, userNo, nickname, time);
    }
}
