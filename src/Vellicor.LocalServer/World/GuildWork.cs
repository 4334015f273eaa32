namespace Vellicor.LocalServer;

/// <summary>The research of a guild's members. Each of them ends one on every day on which they are here, and the master spends the points.</summary>
static class GuildWork
{
    /// <summary>After waking: so they have begun it when they were awake.</summary>
    const int FirstEnd = 12, LastEnd = 15;

    const int LongestHours = 12, Experience = 20;

    /// <summary>What the others are busy with.</summary>
    public static IEnumerable<UserGuildResearchUserLogInfoClass> Running(Call call, Guild guild)
    {
        DateTime now = call.Realm.Clock.Now;
        return
            from citizen in guild.members.Select(call.People.Find).OfType<Citizen>()
            from hours in Enumerable.Range(0, LongestHours + 1)
            let hour = now.Date.AddHours(now.Hour + hours)
            where FinishesResearchIn(citizen, hour)
            let end = citizen.MomentIn(hour)
            let work = GetResearch(call, guild, citizen, hour)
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

    public static bool FinishesResearchIn(Citizen citizen, DateTime hour) =>
        citizen.IsHereOn(hour) && (hour.Hour - citizen.WakingHour + 24) % 24 == FirstEnd + citizen.Draw(Subject.GuildWork, -1).Below(LastEnd - FirstEnd + 1);

    /// <summary>The research that somebody ends in this hour, and how long it takes.</summary>
    public static (int Index, int Hours) GetResearch(Call call, Guild guild, Citizen citizen, DateTime hour)
    {
        var open = GuildResearchModes.ResearchOf(call, guild).userResearchList.Index()
            .Where(entry => entry.Item.CanResearch() && entry.Item.baseResearchHour <= LongestHours);
        var (index, chosen) = open.MaxBy(entry => citizen.Draw(Subject.GuildWork, -hour.Ticks - entry.Index).Bits);
        return (index, chosen.baseResearchHour);
    }

    /// <summary>A master who is no player buys the cheapest research for as long as the points last.</summary>
    public static void SpendPoints(Call call, Guild guild)
    {
        var research = GuildResearchModes.ResearchOf(call, guild).masterResearchList;
        while (research.Where(entry => entry.CanOpen()).MinBy(entry => entry.GetAmountForLevelUp()) is { } next && next.GetAmountForLevelUp() <= guild.points)
        {
            guild.points -= next.GetAmountForLevelUp();
            guild.masterResearch[(int)next.researchType] = ++next.level;
        }
    }

    /// <summary>What players have begun ends by its time.</summary>
    public static void FinishResearch(Call call, Guild guild, DateTime now)
    {
        foreach (UserGuildResearchUserLogInfoClass done in guild.running.FindAll(run => run.finishResearchTime!.ToDateTime() <= now))
        {
            guild.running.Remove(done);
            DateTime end = done.finishResearchTime!.ToDateTime();
            FinishResearch(call, guild, (done.researchIndex, (int)(end - done.startResearchTime!.ToDateTime()).TotalHours), done.userNo, done.nickname!, end);
        }
    }

    public static void FinishResearch(Call call, Guild guild, (int Index, int Hours) work, int userNo, string nickname, DateTime time)
    {
        guild.userResearch[work.Index] += Experience;
        if (guild.hours.Find(member => member.userNo == userNo) is not { } spent)
            guild.hours.Add(spent = new() { userNo = userNo });
        spent.hours += work.Hours;
        GuildLife.Earn(call, guild, eGuildExperienceLogType.ResearchCompleted, userNo, nickname, time);
    }
}
