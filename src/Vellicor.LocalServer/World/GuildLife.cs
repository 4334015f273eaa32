namespace Vellicor.LocalServer;

/// <summary>Catches a stored guild up with the hours in which nobody looked.</summary>
static class GuildLife
{
    const int MostDays = 30;
    const int ExperienceOfResearch = 20, LogKept = 50;

    /// <summary>How many others a new guild has found after so many hours.</summary>
    static readonly (double Hours, int Members)[] arrivals =
        [(0.02, 1), (0.25, 2), (0.5, 3), (0.8, 4), (4, 6), (8, 8), (14, 10), (24, 12), (48, 14), (96, 16), (168, 19)];

    public static void Advance(Call call, Guild guild)
    {
        DateTime now = call.Realm.Clock.Now, time = guild.advanced.ToDateTime();
        if (time < now.AddDays(-MostDays))
            time = now.AddDays(-MostDays);
        for (time = NextHour(time); time <= now; time = time.AddHours(1))
        {
            foreach (int member in guild.members)
                if (call.People.Find(member) is { } citizen)
                    LiveThrough(call, guild, citizen, time);
            guild.advanced = time.ToStringTime();
        }
        EndResearch(call, guild, now);
        if (guild.eliteSeason != Season.Of(call.Realm, eGuildBattleType.Elite).Number)
            guild.eliteSquad = [];
        if (guild.master == call.Account.No)
            Arrive(call, guild, now);
    }

    /// <summary>Adds what a deed is worth, in experience and in points.</summary>
    public static void Earn(Call call, Guild guild, eGuildExperienceLogType deed, int userNo, string nickname, DateTime time)
    {
        int amount = CommonDefinition.GetGuildIncreaseExpAmount(deed);
        guild.experience += amount;
        guild.points += amount;
        guild.ResultOf(eGuildBattleType.GuildExperience, Season.At(call.Realm, Season.DaysOf(eGuildBattleType.GuildExperience), time).Number).rating += amount;
        guild.log.Insert(0, new() { userNo = userNo, nickname = nickname, guildExpLogType = deed, logTime = time.ToStringTime() });
        if (guild.log.Count > LogKept)
            guild.log.RemoveAt(LogKept);
    }

    /// <summary>Someone has come today; with the fifth, tenth and twentieth the guild earns more.</summary>
    public static void Attend(Call call, Guild guild, int userNo, string nickname, DateTime time)
    {
        (guild.attendanceDay, guild.attendance) = (time.DayNumber(), guild.attendanceDay == time.DayNumber() ? guild.attendance + 1 : 1);
        Earn(call, guild, eGuildExperienceLogType.MemberAttendance, userNo, nickname, time);
        eGuildExperienceLogType? step = guild.attendance switch
        {
            5 => eGuildExperienceLogType.MemberAttendance5,
            10 => eGuildExperienceLogType.MemberAttendance10,
            20 => eGuildExperienceLogType.MemberAttendance20,
            _ => null,
        };
        if (step is { } more)
            Earn(call, guild, more, userNo, nickname, time);
    }

    static void LiveThrough(Call call, Guild guild, Citizen citizen, DateTime time)
    {
        if (!citizen.IsHereOn(time))
            return;
        int hoursAwake = (time.Hour - citizen.WakingHour + 24) % 24;
        if (hoursAwake == 0)
            Attend(call, guild, citizen.No, citizen.Nickname, time);
        var work = citizen.Draw(Subject.GuildWork, time.DayNumber());
        if (hoursAwake == 1 + work.Below(6))
            Fight(call, guild, citizen, time);
        if (hoursAwake == 8)
        {
            guild.userResearch[work.Below(4)] += ExperienceOfResearch;
            Earn(call, guild, eGuildExperienceLogType.ResearchCompleted, citizen.No, citizen.Nickname, time);
        }
    }

    static void Fight(Call call, Guild guild, Citizen citizen, DateTime time)
    {
        bool isWin = citizen.Draw(Subject.GuildBattle, time.DayNumber()).Share < 0.55f;
        GuildLadder.Count(call, guild, eGuildBattleType.RepresentativeHero, time, isWin ? eBattleResult.Win : eBattleResult.Lose);
        if (isWin)
            Earn(call, guild, eGuildExperienceLogType.MemberGuildBattleWin, citizen.No, citizen.Nickname, time);
    }

    static void EndResearch(Call call, Guild guild, DateTime now)
    {
        foreach (UserGuildResearchUserLogInfoClass done in guild.running.FindAll(run => run.finishResearchTime!.ToDateTime() <= now))
        {
            guild.running.Remove(done);
            guild.userResearch[done.researchIndex] += ExperienceOfResearch;
            Earn(call, guild, eGuildExperienceLogType.ResearchCompleted, done.userNo, done.nickname!, done.finishResearchTime!.ToDateTime());
        }
    }

    /// <summary>Free people of like strength come to the player's guild, or ask to.</summary>
    static void Arrive(Call call, Guild guild, DateTime now)
    {
        double hours = (now - guild.founded.ToDateTime()).TotalHours;
        int wanted = arrivals.LastOrDefault(step => step.Hours <= hours).Members + 1;
        int missing = Math.Min(wanted, Guild.Places) - guild.members.Count - guild.applicants.Count;
        if (missing <= 0)
            return;
        HashSet<int> taken = [.. Guilds.Others(call).SelectMany(other => other.members), .. guild.members, .. guild.applicants];
        IEnumerable<int> free = call.People.Around(call.Player.realMaxStageLevel).Select(citizen => citizen.No).Where(no => !taken.Contains(no)).Take(missing);
        (guild.needsApproval ? guild.applicants : guild.members).AddRange(free);
    }

    static DateTime NextHour(DateTime time) => time.Date.AddHours(time.Hour + 1);
}
