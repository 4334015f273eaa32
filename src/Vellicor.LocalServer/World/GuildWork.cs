namespace Vellicor.LocalServer;

/// <summary>The research of a guild's members. Each of them ends one on every day on which he is here.</summary>
static class GuildWork
{
    /// <summary>After waking. Who chooses something long has begun before he went to sleep.</summary>
    public const int HourOfEnd = 8;

    const int LongestHours = 12, Experience = 20;

    /// <summary>What the others are busy with.</summary>
    public static IEnumerable<UserGuildResearchUserLogInfoClass> Running(Call call, Guild guild)
    {
        DateTime now = call.Realm.Clock.Now;
        return
            from citizen in guild.members.Select(call.People.Find).OfType<Citizen>()
            from day in (DateTime[])[now.Date, now.Date.AddDays(1)]
            let hour = day.AddHours((citizen.WakingHour + HourOfEnd) % 24)
            let end = GuildLife.MomentIn(hour, citizen)
            where citizen.IsHereOn(hour) && end > now
            let work = Of(call, guild, citizen, hour)
            let start = end.AddHours(-work.Hours)
            where start <= now
            select new UserGuildResearchUserLogInfoClass
            {
                userNo = citizen.No,
                nickname = citizen.Nickname,
                portraitIndex = citizen.Portrait,
                researchIndex = work.Index,
                startResearchTime = start.ToStringTime(),
                finishResearchTime = end.ToStringTime(),
            };
    }

    /// <summary>The research that somebody ends in this hour, and how long it takes.</summary>
    public static (int Index, int Hours) Of(Call call, Guild guild, Citizen citizen, DateTime hour)
    {
        var open = GuildModes.ResearchOf(call, guild).userResearchList.Index().Where(entry => entry.Item.CanResearch() && entry.Item.baseResearchHour <= LongestHours);
        var (index, chosen) = open.MaxBy(entry => citizen.Draw(Subject.GuildWork, -hour.Ticks - entry.Index).Bits);
        return (index, chosen.baseResearchHour);
    }

    /// <summary>What players have begun ends by its time.</summary>
    public static void End(Call call, Guild guild, DateTime now)
    {
        foreach (UserGuildResearchUserLogInfoClass done in guild.running.FindAll(run => run.finishResearchTime!.ToDateTime() <= now))
        {
            guild.running.Remove(done);
            if (guild.hours.Find(member => member.userNo == done.userNo) is not { } spent)
                guild.hours.Add(spent = new() { userNo = done.userNo });
            DateTime end = done.finishResearchTime!.ToDateTime();
            spent.hours += (int)(end - done.startResearchTime!.ToDateTime()).TotalHours;
            End(call, guild, done.researchIndex, done.userNo, done.nickname!, end);
        }
    }

    public static void End(Call call, Guild guild, int index, int userNo, string nickname, DateTime time)
    {
        guild.userResearch[index] += Experience;
        GuildLife.Earn(call, guild, eGuildExperienceLogType.ResearchCompleted, userNo, nickname, time);
    }
}
