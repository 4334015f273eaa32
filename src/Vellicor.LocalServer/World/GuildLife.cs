namespace Vellicor.LocalServer;

/// <summary>
/// Calculates what the members of a guild do while nobody looks: they come online, fight, do research and join. Each calculation covers the time since
/// the last one. Only guilds that a real player has founded or joined need this.
/// </summary>
static partial class GuildLife
{
    /// <summary>The longest time that is calculated at once. If nobody has looked at a guild for longer, the time before is skipped.</summary>
    const int MaxSimulatedDays = 30;

    const int MaxLogEntries = 50;

    /// <summary>Calculates what has happened in a guild since this was last calculated.</summary>
    public static void SimulateUntilNow(RequestContext context, Guild guild)
    {
        DateTime now = context.Now;
        DateTime earliestTime = now.AddDays(-MaxSimulatedDays);
        DateTime simulatedUntil = guild.SimulatedUntil;
        if (simulatedUntil < earliestTime)
            simulatedUntil = earliestTime;

        DateTime partlySimulatedHour = simulatedUntil.Date.AddHours(simulatedUntil.Hour);
        SimulateMembers(context, guild, startOfHour: partlySimulatedHour, after: simulatedUntil, until: now);
        for (DateTime startOfHour = partlySimulatedHour.AddHours(1); startOfHour <= now; startOfHour = startOfHour.AddHours(1))
        {
            LetCitizensJoin(context, guild, startOfHour, isStartOfHour: true);
            SimulateAttack(context, guild, endOfHour: startOfHour);
            guild.MarkSimulatedUntil(startOfHour);
            SimulateMembers(context, guild, startOfHour, after: simulatedUntil, until: now);
        }

        AcceptWaitingApplicants(context, guild, now);
        LetCitizensJoin(context, guild, now, isStartOfHour: false);
        LetCitizensKeepUpWithPlayer(context, guild);
        GuildResearch.FinishDueResearch(context, guild, now);
        ChooseEliteSquad(context, guild, now);
    }

    /// <summary>
    /// Calculates what has happened in all other guilds that are stored in the database: those to which the player who sent the request doesn't belong.
    /// </summary>
    public static void SimulateOtherGuildsUntilNow(RequestContext context)
    {
        foreach (Guild guild in context.Guilds)
        {
            bool isOwnGuild = guild.members.Contains(context.Account.UserNo);
            bool isCreatedAnewEachTime = !Guilds.HasEverHadRealPlayer(guild);
            if (isOwnGuild || isCreatedAnewEachTime)
                continue;

            RequestContext contextOfComparedPlayer = GetContextOfComparedPlayer(context, guild);
            SimulateUntilNow(contextOfComparedPlayer, guild);
            Guilds.Store(context, guild);
        }
    }

    /// <summary>
    /// The power of simulated players depends on the real player for whom it is calculated. Gets the context of that player: the real player who joined the
    /// guild first, or the one who sent the request if the guild has no real player.
    /// </summary>
    static RequestContext GetContextOfComparedPlayer(RequestContext context, Guild guild)
    {
        bool hasRealPlayer = guild.members.Exists(IsRealPlayer);
        return hasRealPlayer ? context.ForPlayer(guild.members.Find(IsRealPlayer)) : context;

        bool IsRealPlayer(int userNo) => !context.Citizens.Contains(userNo);
    }

    /// <summary>Adds the experience for something that a member has done. The guild gets as many points to spend.</summary>
    public static void AddExperience(RequestContext context, Guild guild, eGuildExperienceLogType reason, int userNo, string nickname, DateTime time)
    {
        int amount = CommonDefinition.GetGuildIncreaseExpAmount(reason);
        guild.experience += amount;
        guild.points += amount;
        Season season = Season.GetAt(context.Realm, Season.GetLengthInDays(eGuildBattleType.GuildExperience), time);
        guild.GetOrAddResult(eGuildBattleType.GuildExperience, season.Number).rating += amount;
        var entry = new GuildExperienceLogClass { userNo = userNo, nickname = nickname, guildExpLogType = reason, logTime = time.ToStringTime() };
        AddToLog(guild.log, MaxLogEntries, entry);
    }

    /// <summary>Counts a member who is online for the first time on this day. The fifth, the tenth and the twentieth member earn more experience.</summary>
    public static void RecordAttendance(RequestContext context, Guild guild, int userNo, string nickname, DateTime time)
    {
        int today = time.ToDayNumber();
        guild.attendance = guild.attendanceDay == today ? guild.attendance + 1 : 1;
        guild.attendanceDay = today;
        AddExperience(context, guild, eGuildExperienceLogType.MemberAttendance, userNo, nickname, time);

        eGuildExperienceLogType? extraReason = guild.attendance switch
        {
            5 => eGuildExperienceLogType.MemberAttendance5,
            10 => eGuildExperienceLogType.MemberAttendance10,
            20 => eGuildExperienceLogType.MemberAttendance20,
            _ => null,
        };
        if (extraReason is not null)
            AddExperience(context, guild, extraReason.Value, userNo, nickname, time);
    }

    /// <summary>
    /// Calculates what the simulated players in a guild do within an hour. Only what they do later than <paramref name="after"/>, but not later than
    /// <paramref name="until"/>, is calculated.
    /// </summary>
    static void SimulateMembers(RequestContext context, Guild guild, DateTime startOfHour, DateTime after, DateTime until)
    {
        IEnumerable<Citizen> citizens = guild.members.Select(context.Citizens.Find).OfType<Citizen>();
        IEnumerable<(Citizen Citizen, DateTime Time)> actions = citizens.Select(citizen => (citizen, citizen.GetActionTimeIn(startOfHour)));
        IEnumerable<(Citizen Citizen, DateTime Time)> newActions = actions.Where(action => action.Time > after && action.Time <= until);
        foreach (var (citizen, time) in newActions.OrderBy(action => action.Time))
        {
            GuildResearch.FinishDueResearch(context, guild, time);
            ActForGuild(context, guild, citizen, startOfHour, time);
        }
    }

    /// <summary>Does everything that a simulated player has to do for the guild within an hour: attend, fight, or finish a research.</summary>
    /// <param name="time">The time within the hour at which the simulated player does it.</param>
    static void ActForGuild(RequestContext context, Guild guild, Citizen citizen, DateTime hour, DateTime time)
    {
        bool isMaster = citizen.UserNo == guild.master;
        bool isFirstVisit = citizen.GetVisitHours(hour).FirstOrDefault() == hour;
        bool fights = GetBattleHours(citizen, hour).Contains(hour);
        bool finishesResearch = GuildResearch.FinishesResearchIn(citizen, hour);
        if (isFirstVisit)
            RecordAttendance(context, guild, citizen.UserNo, citizen.Nickname, time);
        if (isFirstVisit && isMaster)
            GuildResearch.SpendGuildPoints(context, guild);
        if (fights)
            SimulateBattle(context, guild, citizen, time);
        if (finishesResearch)
        {
            ResearchTask research = GuildResearch.ChooseResearch(context, guild, citizen, hour);
            GuildResearch.FinishResearch(context, guild, research, citizen.UserNo, citizen.Nickname, time);
        }

        bool mustNotBeRepeated = isFirstVisit || fights || finishesResearch;
        if (mustNotBeRepeated)
            guild.MarkSimulatedUntil(time);
    }

    /// <summary>Puts an entry at the beginning of a log, and removes the oldest one if there are too many.</summary>
    static void AddToLog<T>(List<T> log, int maxCount, T entry)
    {
        log.Insert(0, entry);
        if (log.Count > maxCount)
            log.RemoveAt(maxCount);
    }
}
