namespace Vellicor.LocalServer;

/// <summary>Calculates the guild battles of simulated players, and chooses the elite squads if the master is a simulated player.</summary>
static partial class GuildLife
{
    /// <summary>The largest number of battles in the log of a guild. Simulated players fight about 35 a day, and talk about them.</summary>
    const int MaxBattles = 80;

    /// <summary>Simulated players fight against this many other guilds: those whose experience is nearest to that of their own.</summary>
    const int NeighbourCount = 12;

    const float WinProbability = 0.55f;

    /// <summary>The probability that the guild was attacked within an hour.</summary>
    const float AttackProbability = 0.25f;

    /// <summary>
    /// The strength of an attack is a random number between this value and <see cref="MaxAttack"/>. If it is lower than that of the defence, the attack fails.
    /// </summary>
    const float MinAttack = 0.6f;
    const float MaxAttack = 1.3f;

    /// <summary>Hours after the start of a season in which a master chooses the elite squad.</summary>
    const int HoursToChooseSquad = 2;

    /// <summary>
    /// The hours of a day in which a simulated player fights for the guild: one battle in each visit after the first, until a random number of tickets is used.
    /// </summary>
    public static IEnumerable<DateTime> GetBattleHours(Citizen citizen, DateTime day)
    {
        const int visitsBeforeFirstBattle = 1;
        int battles = citizen.GetRandom(RandomSubject.GuildWork, day.ToDayNumber()).GetInt(CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY + 1);
        return citizen.GetVisitHours(day).Skip(visitsBeforeFirstBattle).Take(battles);
    }

    /// <summary>The guilds with which this one has simulated battles: those whose experience is nearest.</summary>
    public static Guild[] GetNeighbours(RequestContext context, Guild guild) =>
    [
        .. context.Guilds.Where(otherGuild => otherGuild.no != guild.no)
            .OrderBy(otherGuild => Math.Abs(otherGuild.experience - guild.experience)).Take(NeighbourCount),
    ];

    /// <summary>Calculates a battle that a simulated player fights for the guild.</summary>
    static void SimulateBattle(RequestContext context, Guild guild, Citizen citizen, DateTime time)
    {
        eGuildBattleType type = GetBattleType(context, guild, citizen, time);
        Guild opponent = ChooseOpponent(context, guild, citizen, time);
        bool isWon = IsBattleWon(citizen, time);
        AddToLog(guild.battles, MaxBattles, new MemberBattle
        {
            userNo = citizen.UserNo,
            guildNo = opponent.no,
            type = type,
            result = isWon ? eBattleResult.Win : eBattleResult.Lose,
            date = time.ToStringTime(),
        });

        if (isWon)
        {
            GuildRanking.AddWin(context, guild, type, time);
            AddExperience(context, guild, eGuildExperienceLogType.MemberGuildBattleWin, citizen.UserNo, citizen.Nickname, time);
        }
        else
            GuildRanking.AddDefeat(context, guild, type, time);
    }

    /// <summary>
    /// The type of battle that a simulated player fights for the guild: Elite for a member of the elite squad, otherwise RepresentativeHero.
    /// </summary>
    static eGuildBattleType GetBattleType(RequestContext context, Guild guild, Citizen citizen, DateTime time)
    {
        bool fightsForElite = guild.eliteSquad.Contains(citizen.UserNo) && IsEliteSquadValidAt(context, guild, time);
        return fightsForElite ? eGuildBattleType.Elite : eGuildBattleType.RepresentativeHero;
    }

    /// <summary>
    /// Whether the elite squad may fight at a given time. A real player chooses it for one season. A simulated master only chooses the next squad when somebody
    /// looks at the guild, so the last one fights on until then.
    /// </summary>
    static bool IsEliteSquadValidAt(RequestContext context, Guild guild, DateTime time)
    {
        bool isMasterSimulated = context.Citizens.Contains(guild.master);
        Season season = Season.GetAt(context.Realm, Season.GetLengthInDays(eGuildBattleType.Elite), time);
        return isMasterSimulated || guild.eliteSeason == season.Number;
    }

    /// <summary>Whether the guild's log contains a battle that a simulated player has fought for the elite squad in a season.</summary>
    public static bool HasSquadFought(RequestContext context, Guild guild, int seasonNumber)
    {
        Season season = Season.GetCurrent(context.Realm, eGuildBattleType.Elite).WithNumber(seasonNumber);
        return guild.battles.Exists(battle =>
            battle.type == eGuildBattleType.Elite && battle.date.ToDateTime() >= season.Start && battle.date.ToDateTime() < season.End);
    }

    static Guild ChooseOpponent(RequestContext context, Guild guild, Citizen citizen, DateTime time)
    {
        long saltOfResult = time.Ticks;    // IsBattleWon uses it
        long saltOfOpponent = StableRandom.GetOtherSalt(saltOfResult);
        return citizen.GetRandom(RandomSubject.GuildBattle, saltOfOpponent).Pick(GetNeighbours(context, guild));
    }

    static bool IsBattleWon(Citizen citizen, DateTime time) => citizen.GetRandom(RandomSubject.GuildBattle, time.Ticks).GetBool(WinProbability);

    /// <summary>
    /// Calculates whether another guild has attacked this one within an hour that has ended. A successful defence raises the rating, a defeat costs nothing.
    /// </summary>
    static void SimulateAttack(RequestContext context, Guild guild, DateTime endOfHour)
    {
        if (!WasAttackedWithinHour(context, guild, endOfHour))
            return;

        const eGuildBattleType battleType = eGuildBattleType.RepresentativeHero;
        long saltOfProbability = endOfHour.Ticks;    // WasAttackedWithinHour uses it
        long saltOfAttack = StableRandom.GetOtherSalt(saltOfProbability);
        var randomOfAttacker = new StableRandom(context.Seed, RandomSubject.Defence, guild.no, saltOfAttack);
        Guild attackingGuild = randomOfAttacker.Pick(GetNeighbours(context, guild));
        List<int> possibleAttackers = attackingGuild.members.FindAll(userNo => context.Citizens.Contains(userNo));
        if (possibleAttackers.Count == 0)
            return;

        DateTime time = endOfHour.AddSeconds(-randomOfAttacker.GetInt(ServerTimes.SecondsPerHour));
        var randomOfStrength = new StableRandom(context.Seed, RandomSubject.GuildBattle, guild.no, saltOfAttack);
        bool isDefended = randomOfStrength.GetFloat(MinAttack, MaxAttack) < GetDefenceStrength(context, guild);
        if (isDefended)
            GuildRanking.ChangeRating(context, guild, battleType, time, CommonDefinition.PVP_WIN_RATING);
        AddToLog(guild.attacks, MaxBattles, new MemberBattle
        {
            userNo = randomOfAttacker.Pick(possibleAttackers),
            guildNo = attackingGuild.no,
            type = battleType,
            result = isDefended ? eBattleResult.Win : eBattleResult.Lose,
            date = time.ToStringTime(),
        });
    }

    static bool WasAttackedWithinHour(RequestContext context, Guild guild, DateTime endOfHour) =>
        new StableRandom(context.Seed, RandomSubject.Defence, guild.no, endOfHour.Ticks).GetFloat() <= AttackProbability;

    /// <summary>The strength of the guild's defence. It is 1 if all members defend the guild and are as strong as the player.</summary>
    static float GetDefenceStrength(RequestContext context, Guild guild)
    {
        float power = guild.DefenceFormation.Where(userNo => userNo != 0).Sum(userNo => (float)context.GetPower(userNo, atBest: true));
        return power / context.PlayerStrength.BestPower / guild.members.Count;
    }

    /// <summary>
    /// Chooses the elite squad of a new season if the master is a simulated player: the master and the members with the most wins in the season before. Among
    /// equals, the one with the higher stage is preferred.
    /// </summary>
    static void ChooseEliteSquad(RequestContext context, Guild guild, DateTime now)
    {
        Season season = Season.GetCurrent(context.Realm, eGuildBattleType.Elite);
        bool hasSquadOfThisSeason = guild.eliteSeason == season.Number;
        if (hasSquadOfThisSeason)
            return;

        int[] noSquadYet = [];
        guild.eliteSquad = noSquadYet;
        bool isMasterSimulated = context.Citizens.Contains(guild.master);
        bool isTimeToChoose = now >= season.Start.AddHours(HoursToChooseSquad);
        if (!isMasterSimulated || !isTimeToChoose || guild.members.Count < GuildFormation.MinMembers)
            return;

        (int UserNo, int Wins)[] bestMembers = FindBestMembers(context, guild, season.WithNumber(season.Number - 1));
        guild.eliteSquad = [guild.master, .. bestMembers.Select(member => member.UserNo)];
        guild.eliteSeason = season.Number;

        int fewestWins = bestMembers[^1].Wins;
        bool haveAllWon = fewestWins > 0;
        if (haveAllWon)
            guild.AddSquadToChatTopics(now);
        else
            guild.RemoveSquadFromChatTopics();
    }

    /// <summary>
    /// The members who are chosen for the elite squad, without the master, and how many battles each has won in a season. The best one comes first.
    /// </summary>
    static (int UserNo, int Wins)[] FindBestMembers(RequestContext context, Guild guild, Season season)
    {
        var candidates = GuildRequests.GetMembers(context, guild).Where(member => member.userNo != guild.master)
            .Select(member => (UserNo: member.userNo, Wins: CountWins(context, guild, season, member.userNo), HighestStage: member.realMaxClearStage));
        var sortedCandidates = candidates.OrderByDescending(candidate => candidate.Wins).ThenByDescending(candidate => candidate.HighestStage);
        return [.. sortedCandidates.Take(CommonDefinition.MAX_ELITE_MEMBER - 1).Select(candidate => (candidate.UserNo, candidate.Wins))];
    }

    static int CountWins(RequestContext context, Guild guild, Season season, int userNo)
    {
        IEnumerable<DateTime> wins = context.Citizens.Find(userNo) is { } citizen
            ? GetBattleTimes(citizen, season).Where(time => IsBattleWon(citizen, time))
            : Match.GetWon(context, MatchKind.Guild, userNo, season).Select(match => match.StartTime.ToDateTime());
        return wins.Count(time => guild.HadMemberAt(userNo, time));
    }

    static IEnumerable<DateTime> GetBattleTimes(Citizen citizen, Season season)
    {
        for (DateTime day = season.Start; day < season.End; day = day.AddDays(1))
            foreach (DateTime hour in GetBattleHours(citizen, day))
                yield return citizen.GetActionTimeIn(hour);
    }
}
