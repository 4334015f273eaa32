namespace Vellicor.LocalServer;

/// <summary>A research that a member does for the guild.</summary>
/// <param name="Index">The index of the research in <see cref="Guild.userResearch"/>.</param>
/// <param name="Hours">The hours that the research takes.</param>
readonly record struct ResearchTask(int Index, int Hours);

/// <summary>
/// The research in a guild. Simulated players finish one research each on every day on which they are online. The master pays for other researches with the
/// guild's points.
/// </summary>
static class GuildResearch
{
    /// <summary>
    /// Simulated players finish a research between this many and <see cref="LatestFinish"/> hours after waking up. Their longest research takes 12 hours, so
    /// they start none while they sleep.
    /// </summary>
    const int EarliestFinish = 12;
    const int LatestFinish = 15;

    /// <summary>The longest research that simulated players do, in hours.</summary>
    const int MaxHours = 12;

    /// <summary>Experience that a research gains each time somebody finishes it.</summary>
    const int ExperiencePerResearch = 20;

    /// <summary>The research that the guild's simulated players are doing at present.</summary>
    public static IEnumerable<UserGuildResearchUserLogInfoClass> GetRunningResearch(RequestContext context, Guild guild)
    {
        DateTime now = context.Now;
        foreach (Citizen citizen in guild.members.Select(context.Citizens.Find).OfType<Citizen>())
            for (int hoursUntilEnd = 0; hoursUntilEnd <= MaxHours; hoursUntilEnd++)
            {
                DateTime hourOfEnd = now.Date.AddHours(now.Hour + hoursUntilEnd);
                if (!FinishesResearchIn(citizen, hourOfEnd))
                    continue;

                ResearchTask research = ChooseResearch(context, guild, citizen, hourOfEnd);
                DateTime end = citizen.GetActionTimeIn(hourOfEnd);
                DateTime start = end.AddHours(-research.Hours);
                bool isRunning = start <= now && end > now;
                if (isRunning)
                    yield return CreateLogEntry(citizen, research.Index, start, end);
            }
    }

    /// <summary>Whether a simulated player finishes a research within an hour.</summary>
    public static bool FinishesResearchIn(Citizen citizen, DateTime hour)
    {
        if (!citizen.IsOnlineOn(hour))
            return false;
        const int saltOfFinish = -1;
        int hoursSinceWaking = (hour.Hour - citizen.WakingHour + ServerTimes.HoursPerDay) % ServerTimes.HoursPerDay;
        int hoursUntilFinish = EarliestFinish + citizen.GetRandom(RandomSubject.GuildWork, saltOfFinish).GetInt(LatestFinish - EarliestFinish + 1);
        return hoursSinceWaking == hoursUntilFinish;
    }

    /// <summary>The research that a simulated player finishes within an hour. It is chosen at random among the research that the guild can do.</summary>
    public static ResearchTask ChooseResearch(RequestContext context, Guild guild, Citizen citizen, DateTime hour)
    {
        var possibleResearch = GuildResearchRequests.CreateGuildData(context, guild).memberResearchList.Index()
            .Where(entry => entry.Item.CanResearch() && entry.Item.baseResearchHour <= MaxHours);
        var chosenResearch = possibleResearch.MaxBy(entry => GetRandomPreference(entry.Index));
        return new ResearchTask(chosenResearch.Index, chosenResearch.Item.baseResearchHour);

        // A random number for each research. The research with the highest one is chosen. The numbers are different in each hour.
        ulong GetRandomPreference(int researchIndex)
        {
            long saltUnlikeThoseOfDays = -(hour.Ticks + researchIndex);
            return citizen.GetRandom(RandomSubject.GuildWork, saltUnlikeThoseOfDays).Bits;
        }
    }

    /// <summary>Lets a simulated master buy the cheapest research, as often as the guild's points suffice.</summary>
    public static void SpendGuildPoints(RequestContext context, Guild guild)
    {
        var researches = GuildResearchRequests.CreateGuildData(context, guild).masterResearchList;
        while (true)
        {
            var cheapest = researches.Where(research => research.IsNextLevelUnlocked()).MinBy(research => research.GetLevelUpPrice());
            if (cheapest is null || cheapest.GetLevelUpPrice() > guild.points)
                return;
            guild.points -= cheapest.GetLevelUpPrice();
            cheapest.level++;
            guild.masterResearch[(int)cheapest.researchType] = cheapest.level;
        }
    }

    /// <summary>Finishes all research of real players whose time is over.</summary>
    public static void FinishDueResearch(RequestContext context, Guild guild, DateTime now)
    {
        foreach (UserGuildResearchUserLogInfoClass entry in guild.running.FindAll(entry => entry.finishResearchTime!.ToDateTime() <= now))
        {
            guild.running.Remove(entry);
            DateTime start = entry.startResearchTime!.ToDateTime();
            DateTime end = entry.finishResearchTime!.ToDateTime();
            var research = new ResearchTask(entry.researchIndex, (int)(end - start).TotalHours);
            FinishResearch(context, guild, research, entry.userNo, entry.nickname!, end);
        }
    }

    /// <summary>
    /// Called when a member has finished a research. Adds experience to the research and to the guild, and the hours of the research to the member's total.
    /// </summary>
    public static void FinishResearch(RequestContext context, Guild guild, ResearchTask research, int userNo, string nickname, DateTime time)
    {
        int[] experienceOfMemberResearch = guild.userResearch;
        experienceOfMemberResearch[research.Index] += ExperiencePerResearch;
        MemberResearchHours? memberHours = guild.hours.Find(member => member.userNo == userNo);
        if (memberHours is null)
        {
            memberHours = new MemberResearchHours { userNo = userNo };
            guild.hours.Add(memberHours);
        }
        memberHours.hours += research.Hours;
        GuildLife.AddExperience(context, guild, eGuildExperienceLogType.ResearchCompleted, userNo, nickname, time);
    }

    static UserGuildResearchUserLogInfoClass CreateLogEntry(Citizen citizen, int researchIndex, DateTime start, DateTime end) => new()
    {
        userNo = citizen.UserNo,
        nickname = citizen.Nickname,
        portraitIndex = citizen.Portrait,
        researchIndex = researchIndex,
        startResearchTime = start.ToStringTime(),
        finishResearchTime = end.ToStringTime(),
    };
}
