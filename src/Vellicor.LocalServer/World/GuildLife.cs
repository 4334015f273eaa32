namespace Vellicor.LocalServer;

/// <summary>Catches a stored guild up with the hours in which nobody looked.</summary>
static class GuildLife
{
    const int MostDays = 30;
    const int HourOfNewcomers = 18, HoursToNameSquad = 2;
    /// <summary>The members fight about 35 battles a day, and talk about them.</summary>
    const int LogKept = 50, BattlesKept = 80;

    /// <summary>How many others a new guild has found after so many hours.</summary>
    static readonly (double Hours, int Members)[] arrivals =
        [(0.02, 1), (0.25, 2), (0.5, 3), (0.8, 4), (4, 6), (8, 8), (14, 10), (24, 12), (48, 14), (96, 16), (168, 19)];

    public static void CatchUp(RequestContext context, Guild guild)
    {
        DateTime now = context.Now, after = guild.advanced.ToDateTime();
        if (after < now.AddDays(-MostDays))
            after = now.AddDays(-MostDays);
        for (DateTime hour = after.Date.AddHours(after.Hour); hour <= now; hour = hour.AddHours(1))
        {
            if (hour > after)
            {
                Arrive(context, guild, hour, isFullHour: true);
                Defend(context, guild, hour);
                guild.advanced = hour.ToStringTime();
            }
            var moments = guild.members.Select(context.Citizens.Find).OfType<Citizen>().Select(citizen => (Who: citizen, Time: citizen.GetMomentIn(hour)));
            foreach (var (citizen, time) in moments.Where(moment => moment.Time > after && moment.Time <= now).OrderBy(moment => moment.Time))
            {
                GuildResearch.FinishResearch(context, guild, time);
                if (ActInHour(context, guild, citizen, hour, time))
                    guild.advanced = time.ToStringTime();
            }
        }
        LetIn(context, guild, now);
        Arrive(context, guild, now, isFullHour: false);
        Climb(context, guild);
        GuildResearch.FinishResearch(context, guild, now);
        NameSquad(context, guild, now);
    }

    /// <summary>The guilds of players who aren't here: their members fight on.</summary>
    public static void CatchUpOthers(RequestContext context)
    {
        foreach (Guild guild in context.Guilds.Where(guild => Guilds.IsStored(guild) && !guild.members.Contains(context.Account.UserNo)))
        {
            int player = guild.members.Find(no => context.Citizens.Find(no) is null);
            CatchUp(player == 0 ? context : context.ForPlayer(player), guild);
            Guilds.Store(context, guild);
        }
    }

    /// <summary>Adds what a deed is worth, in experience and in points.</summary>
    public static void AddExperience(RequestContext context, Guild guild, eGuildExperienceLogType deed, int userNo, string nickname, DateTime time)
    {
        int amount = CommonDefinition.GetGuildIncreaseExpAmount(deed);
        guild.experience += amount;
        guild.points += amount;
        guild.GetOrAddResult(eGuildBattleType.GuildExperience, Season.GetAt(context.Realm, Season.GetDays(eGuildBattleType.GuildExperience), time).Number).rating += amount;
        Keep(guild.log, new() { userNo = userNo, nickname = nickname, guildExpLogType = deed, logTime = time.ToStringTime() }, LogKept);
    }

    /// <summary>Someone has come today; with the fifth, tenth and twentieth the guild earns more.</summary>
    public static void RecordAttendance(RequestContext context, Guild guild, int userNo, string nickname, DateTime time)
    {
        (guild.attendanceDay, guild.attendance) = (time.ToDayNumber(), guild.attendanceDay == time.ToDayNumber() ? guild.attendance + 1 : 1);
        AddExperience(context, guild, eGuildExperienceLogType.MemberAttendance, userNo, nickname, time);
        eGuildExperienceLogType? step = guild.attendance switch
        {
            5 => eGuildExperienceLogType.MemberAttendance5,
            10 => eGuildExperienceLogType.MemberAttendance10,
            20 => eGuildExperienceLogType.MemberAttendance20,
            _ => null,
        };
        if (step is { } more)
            AddExperience(context, guild, more, userNo, nickname, time);
    }

    /// <summary>True when there was something to do for the guild in this hour.</summary>
    static bool ActInHour(RequestContext context, Guild guild, Citizen citizen, DateTime hour, DateTime time)
    {
        bool comes = citizen.GetVisitHours(hour).FirstOrDefault() == hour, fights = GetBattleHours(citizen, hour).Contains(hour), ends = GuildResearch.IsResearchFinishedIn(citizen, hour);
        if (comes)
            RecordAttendance(context, guild, citizen.UserNo, citizen.Nickname, time);
        if (comes && citizen.UserNo == guild.master)
            GuildResearch.SpendGuildPoints(context, guild);
        if (fights)
            FightGuildBattle(context, guild, citizen, time);
        if (ends)
            GuildResearch.FinishResearch(context, guild, GuildResearch.GetResearch(context, guild, citizen, hour), citizen.UserNo, citizen.Nickname, time);
        return comes || fights || ends;
    }

    /// <summary>The hours in which somebody uses a ticket: none on the first visit, and one on each of the next ones.</summary>
    public static IEnumerable<DateTime> GetBattleHours(Citizen citizen, DateTime day) =>
        citizen.GetVisitHours(day).Skip(1).Take(citizen.GetRandom(RandomSubject.GuildWork, day.ToDayNumber()).Below(CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY + 1));

    static void FightGuildBattle(RequestContext context, Guild guild, Citizen citizen, DateTime time)
    {
        bool isWin = Wins(citizen, time);
        eBattleResult result = isWin ? eBattleResult.Win : eBattleResult.Lose;
        // Where a player is the master, the elite's battles are the player's.
        bool isElite = context.Citizens.Find(guild.master) is not null && guild.eliteSquad.Contains(citizen.UserNo);
        eGuildBattleType type = isElite ? eGuildBattleType.Elite : eGuildBattleType.RepresentativeHero;
        GuildRanking.AddBattle(context, guild, type, time, result);
        Guild other = citizen.GetRandom(RandomSubject.GuildBattle, -time.Ticks).Pick(GetNeighbours(context, guild));
        Keep(guild.battles, new() { userNo = citizen.UserNo, guildNo = other.no, type = type, result = result, date = time.ToStringTime() }, BattlesKept);
        if (isWin)
            AddExperience(context, guild, eGuildExperienceLogType.MemberGuildBattleWin, citizen.UserNo, citizen.Nickname, time);
    }

    /// <summary>
    /// Every few hours somebody from another guild has tried this one's defence. Whoever holds it has won for the representatives; to lose costs
    /// nothing.
    /// </summary>
    static void Defend(RequestContext context, Guild guild, DateTime hour)
    {
        const float share = 0.25f, weakest = 0.6f, strongest = 1.3f;
        var who = new StableRandom(context.Seed, RandomSubject.Defence, guild.no, -hour.Ticks);
        if (new StableRandom(context.Seed, RandomSubject.Defence, guild.no, hour.Ticks).Ratio > share)
            return;
        Guild other = who.Pick(GetNeighbours(context, guild));
        if (other.members.FindAll(no => context.Citizens.Find(no) is not null) is not { Count: > 0 } attackers)
            return;
        DateTime time = hour.AddSeconds(-who.Below(3600));
        bool isHeld = new StableRandom(context.Seed, RandomSubject.GuildBattle, guild.no, -hour.Ticks).Between(weakest, strongest) < DefenceOf(context, guild);
        if (isHeld)
            GuildRanking.ChangeRating(context, guild, eGuildBattleType.RepresentativeHero, time, CommonDefinition.PVP_WIN_RATING);
        Keep(guild.attacks, new()
        {
            userNo = who.Pick(attackers),
            guildNo = other.no,
            result = isHeld ? eBattleResult.Win : eBattleResult.Lose,
            date = time.ToStringTime(),
        }, BattlesKept);
    }

    /// <summary>1 when all members defend the guild, and are as strong as the player.</summary>
    static float DefenceOf(RequestContext context, Guild guild) =>
        guild.DefenceFormation.Where(no => no != 0).Sum(no => (float)context.GetPower(no, atBest: true)) / context.Yardstick.BestPower / guild.members.Count;

    /// <summary>The newest entry stands first.</summary>
    static void Keep<T>(List<T> log, T entry, int most)
    {
        log.Insert(0, entry);
        if (log.Count > most)
            log.RemoveAt(most);
    }

    static bool Wins(Citizen citizen, DateTime time) => citizen.GetRandom(RandomSubject.GuildBattle, time.Ticks).Ratio < 0.55f;

    /// <summary>The guilds that are about as old and busy: these meet in battle.</summary>
    public static Guild[] GetNeighbours(RequestContext context, Guild guild) =>
        [.. context.Guilds.Where(other => other.no != guild.no).OrderBy(other => Math.Abs(other.experience - guild.experience)).Take(12)];

    /// <summary>Members want to keep up with the player, and so does who asks to be one; nobody gets into a guild from the first stages.</summary>
    static void Climb(RequestContext context, Guild guild)
    {
        if (!guild.members.Contains(context.Account.UserNo))
            return;
        foreach (int no in guild.members.Concat(guild.applicants))
            if (context.Citizens.Find(no) is { } citizen)
                citizen.RaiseRecordTo(Math.Max(CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE,
                    (int)(citizen.GetRandom(RandomSubject.Growth, 1).Between(0.6f, 1.05f) * context.Player.realMaxStageLevel)));
    }

    /// <summary>A player leads it, and wants to decide. Other masters let everybody in.</summary>
    static bool AsksPlayer(RequestContext context, Guild guild) => guild.needsApproval && context.Citizens.Find(guild.master) is null;

    /// <summary>While no player is in it, a place stays free for one who comes back.</summary>
    static int PlacesOf(RequestContext context, Guild guild) => guild.members.Exists(no => context.Citizens.Find(no) is null) ? Guild.MaxMembers : Guild.MaxMembers - 1;

    /// <summary>Whoever still asks when nobody has to any more.</summary>
    static void LetIn(RequestContext context, Guild guild, DateTime now)
    {
        if (guild.applicants.Count == 0 || AsksPlayer(context, guild))
            return;
        foreach (int userNo in guild.applicants.Take(PlacesOf(context, guild) - guild.members.Count))
            guild.AddMember(userNo, now.ToStringTime());
        guild.applicants.Clear();
        guild.advanced = now.ToStringTime();    // who comes now was not here before
    }

    /// <summary>
    /// Free people of like strength come, or ask the player to let them in: quickly to a guild that the player made, now and then to others.
    /// Whoever speaks its language and is here finds it first.
    /// </summary>
    static void Arrive(RequestContext context, Guild guild, DateTime time, bool isFullHour)
    {
        int wanted = guild.members.Count;
        if (Guilds.IsFoundedByPlayer(guild))
            wanted = arrivals.LastOrDefault(step => step.Hours <= (time - guild.founded.ToDateTime()).TotalHours).Members + 1;
        else if (isFullHour && time.Hour == HourOfNewcomers && new StableRandom(context.Seed, RandomSubject.GuildWork, guild.no, time.ToDayNumber()).Ratio < 0.4f)
            wanted++;
        int missing = Math.Min(wanted, PlacesOf(context, guild)) - guild.members.Count - guild.applicants.Count;
        if (missing <= 0)
            return;
        HashSet<int> taken =
        [
            .. context.Guilds.SelectMany(other => other.members.Concat(other.applicants)), .. guild.members, .. guild.applicants,
            .. guild.sentAway.Where(known => known.IsBanishedAt(time)).Select(known => known.userNo),
        ];
        float own = context.Yardstick.BestPower;
        Phrasebook language = Phrasebook.GetForCountry(context.Realm.Region);
        guild.advanced = time.ToStringTime();    // who comes now was not here before
        int[] found =
        [
            .. context.Citizens.All.Where(citizen => !taken.Contains(citizen.UserNo))
                .OrderBy(Distance).Select(citizen => citizen.UserNo).Take(missing),
        ];
        if (AsksPlayer(context, guild))
            guild.applicants.AddRange(found);
        else
            Array.ForEach(found, userNo => guild.AddMember(userNo, time.ToStringTime()));

        float Distance(Citizen citizen)
        {
            const float foreign = 0.7f, away = 0.5f;
            bool speaks = Phrasebook.GetForCountry(citizen.Region) == language, isHere = citizen.IsOnlineAt(time);
            return MathF.Abs(MathF.Log(new CitizenProfile(context, citizen).UsualPower / own)) + (speaks ? 0f : foreign) + (isHere ? 0f : away);
        }
    }

    /// <summary>
    /// The elite squad lasts for a season. Other masters name theirs within its first hours, or as soon as the guild can fight: themselves and those
    /// who won most for it in the season before; among equals, whoever has come furthest.
    /// </summary>
    static void NameSquad(RequestContext context, Guild guild, DateTime now)
    {
        Season season = Season.GetCurrent(context.Realm, eGuildBattleType.Elite);
        if (guild.eliteSeason == season.Number)
            return;
        guild.eliteSquad = [];
        if (context.Citizens.Find(guild.master) is null || now < season.Start.AddHours(HoursToNameSquad) || guild.members.Count < GuildFormation.FewestMembers)
            return;
        Season before = season.WithNumber(season.Number - 1);
        (GuildUserInfo Member, int Wins)[] called =
        [
            .. GuildModes.GetMembers(context, guild).Where(member => member.userNo != guild.master)
                .Select(member => (Member: member, Wins: WinsIn(context, guild, before, member.userNo)))
                .OrderByDescending(choice => choice.Wins).ThenByDescending(choice => choice.Member.realMaxClearStage)
                .Take(CommonDefinition.MAX_ELITE_MEMBER - 1),
        ];
        (guild.eliteSquad, guild.eliteSeason) = ([guild.master, .. called.Select(choice => choice.Member.userNo)], season.Number);
        guild.squadAt = called[^1].Wins > 0 ? now.ToStringTime() : "";    // the master praises their victories
    }

    static int WinsIn(RequestContext context, Guild guild, Season season, int userNo)
    {
        IEnumerable<DateTime> wins = context.Citizens.Find(userNo) is { } citizen
            ? Enumerable.Range(0, (season.End - season.Start).Days)
                .SelectMany(day => GetBattleHours(citizen, season.Start.AddDays(day))).Select(citizen.GetMomentIn).Where(time => Wins(citizen, time))
            : Match.GetWon(context, MatchKind.Guild, userNo, season).Select(match => match.Opened.ToDateTime());
        return wins.Count(time => guild.HadMemberAt(userNo, time));
    }
}
