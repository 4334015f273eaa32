namespace Vellicor.LocalServer;

/// <summary>Answers requests about seasons, formations, logs and the members' activity in guild battles.</summary>
static partial class GuildBattleRequests
{
    /// <summary>
    /// The number of different attack formations of simulated players. Each is the guild's defence formation, in which all members are shifted by 0 to 4
    /// slots.
    /// </summary>
    const int FormationVariants = 5;

    public static GuildBattleInfoClass GetSeasons(RequestContext context)
    {
        const eGuildBattleType firstTypeWithSeasons = eGuildBattleType.RepresentativeHero;
        var seasons = new List<Season>();
        for (eGuildBattleType type = firstTypeWithSeasons; type < eGuildBattleType.Max; type++)
            seasons.Add(Season.GetCurrent(context.Realm, type));
        int[] seasonNumbers = [.. seasons.Select(season => season.Number)];
        return new()
        {
            seasonCount = seasonNumbers,
            seasonFinishDate = [.. seasons.Select(season => season.End.ToStringTime())],
        };
    }

    /// <summary>
    /// The results of the player's guild, and its ranks in all rankings. Battles whose end the game hasn't reported are counted as lost before.
    /// </summary>
    public static GuildCurrentBattleInfoClass UpdateAndGetResults(RequestContext context)
    {
        Guild guild = GuildRequests.RequireGuild(context);
        CountAbandonedBattlesAsLost(context, guild);
        var places = new List<(int Rank, int Rating)>();
        for (eGuildBattleType type = eGuildBattleType.Normal; type < eGuildBattleType.Max; type++)
        {
            Season season = Season.GetCurrent(context.Realm, type);
            GuildRanking ranking = GuildRanking.Create(context, type, season);
            places.Add(ranking.FindGuild(guild.no));
        }
        return new()
        {
            totalWin = guild.won,
            totalLose = guild.lost,
            rankRanking = [.. places.Select(place => place.Rank)],
            rankRating = [.. places.Select(place => place.Rating)],
            rankGrade = [.. places.Select(place => Tiers.ForGuilds.GetGrade(place.Rank))],
        };
    }

    /// <summary>The teams of all members but the player, whose own team the game adds itself.</summary>
    public static GuildArmyInfoClass GetTeamsOfMembers(RequestContext context)
    {
        Guild guild = GuildRequests.RequireGuild(context);
        return new()
        {
            ally = PvpRequests.GetTeams(context, guild.members.Where(userNo => userNo != context.Account.UserNo)),
            guildDefaultDefencePosition = new() { positionList = guild.DefenceFormation },
            position = new() { positionList = guild.AttackFormation },
        };
    }

    public static string SaveDefenceFormation(RequestContext context, GuildArmyPositionInfoClass request)
    {
        Guild guild = GuildRequests.RequireLedGuild(context);
        guild.defence = CreateFormation(guild, request.positionList);
        guild.defenceAt = GetTimeOfKnownMembers(context);
        Guilds.Store(context, guild);
        return "OK";
    }

    public static string SaveAttackFormation(RequestContext context, GuildArmyPositionInfoClass request)
    {
        Guild guild = GuildRequests.RequireGuild(context);
        guild.attack = CreateFormation(guild, request.positionList);
        guild.attackAt = GetTimeOfKnownMembers(context);
        Guilds.Store(context, guild);
        return "OK";
    }

    /// <summary>A formation with one user number for each slot. Numbers of people who aren't members are replaced by 0.</summary>
    static int[] CreateFormation(Guild guild, int[]? userNos)
    {
        var formation = new int[Guild.MaxMembers];
        for (int slot = 0; slot < Math.Min(formation.Length, userNos?.Length ?? 0); slot++)
            if (guild.members.Contains(userNos![slot]))
                formation[slot] = userNos[slot];
        return formation;
    }

    /// <summary>
    /// Gets the time of five minutes ago. Whoever was a member of the guild then was surely in the list from which the player has chosen the formation: the
    /// game requests this list every two minutes, and the player needs some time to choose.
    /// </summary>
    static string GetTimeOfKnownMembers(RequestContext context)
    {
        const int minutes = 5;
        return context.Now.AddMinutes(-minutes).ToStringTime();
    }

    /// <summary>The formation with which a member attacks other guilds. For a simulated player, it is calculated from the guild's defence formation.</summary>
    public static GuildMemberFormationInfoClass GetFormationOfMember(RequestContext context, RequestGuildMemberFormationInfoClass request)
    {
        Guild guild = GuildRequests.RequireGuild(context);
        bool isOwnFormation = request.userNo == context.Account.UserNo;
        int[] formation = isOwnFormation ? guild.AttackFormation : GetFormationOfCitizen(guild, request.userNo);
        return new() { position = new() { positionList = formation } };
    }

    /// <summary>The formation with which a simulated player attacks: the guild's defence formation, in which all members are shifted by some slots.</summary>
    static int[] GetFormationOfCitizen(Guild guild, int userNo)
    {
        int[] defence = guild.DefenceFormation;
        int movedSlots = userNo % FormationVariants;
        return [.. defence[movedSlots..], .. defence[..movedSlots]];
    }

    public static string SetEliteSquad(RequestContext context, RequestSetGuildBattleEliteSquad request)
    {
        Guild guild = GuildRequests.RequireGuild(context);
        int[] squad = request.squad ?? [];
        bool isPlayerMaster = guild.master == context.Account.UserNo;
        bool hasOnlyMembers = Array.TrueForAll(squad, guild.members.Contains);
        bool hasEachMemberOnce = squad.Distinct().Count() == squad.Length;
        bool isComplete = squad.Length == CommonDefinition.MAX_ELITE_MEMBER && hasEachMemberOnce;
        bool isValidSquad = isComplete && squad.Contains(guild.master) && hasOnlyMembers;
        if (!isPlayerMaster || !isValidSquad)
            throw new Refusal("A squad is the master and three members.");
        guild.eliteSquad = squad;
        guild.eliteSeason = Season.GetCurrent(context.Realm, eGuildBattleType.Elite).Number;
        Guilds.Store(context, guild);
        return "OK";
    }

    /// <summary>How many battle tickets some members have left today.</summary>
    public static GuildBattleActivityLogDataClass GetTicketsOfMembers(RequestContext context, RequestGuildBattleActivityLogClass request) => new()
    {
        logList = [.. (request.guildMemberNo ?? []).Select(userNo => new GuildBattleActivityLogInfoClass
        {
            userNo = userNo,
            ticket = GetTicketsLeft(context, userNo),
        })],
    };

    static int GetTicketsLeft(RequestContext context, int userNo)
    {
        if (context.Citizens.Find(userNo) is not { } simulatedPlayer)
            return GetTicketsLeft(context, State.Read<GuildPart>(context, userNo));
        int battlesToday = GuildLife.GetBattleHours(simulatedPlayer, context.Now).Count(hour => simulatedPlayer.GetActionTimeIn(hour) <= context.Now);
        return CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY - battlesToday;
    }

    /// <summary>Which members have been online today.</summary>
    public static GuildAttendanceInfoClass GetAttendance(RequestContext context) => new()
    {
        attendance = [.. GuildRequests.RequireGuild(context).members.Select(userNo => new GuildMemberAttendanceInfoClass
        {
            userNo = userNo,
            isAttendance = WasOnlineToday(context, userNo),
        })],
    };

    static bool WasOnlineToday(RequestContext context, int userNo)
    {
        if (context.Citizens.Find(userNo) is { } simulatedPlayer)
            return simulatedPlayer.GetVisitStarts(context.Now).Any(visitStart => visitStart <= context.Now);
        return State.Read<GuildPart>(context, userNo).attendedOn == context.Now.ToDayNumber();
    }

    /// <summary>The newest attacks of other guilds if the request asks for them. Otherwise, the newest battles of members against other guilds.</summary>
    public static GuildBattleLogDataClass GetBattleLog(RequestContext context, RequestGuildBattleLogClass request)
    {
        Guild guild = GuildRequests.RequireGuild(context);
        List<MemberBattle> defences = guild.attacks;
        List<MemberBattle> attacksOfCitizens = guild.battles;
        var entries = new List<GuildBattleLogInfoClass?>();
        if (request.logType == eBattleLogType.Defence)
            entries.AddRange(defences.Select(battle => CreateLogEntry(context, battle)));
        else
        {
            entries.AddRange(GetPlayerBattles(context).Select(battle => CreateLogEntry(context, battle)));
            entries.AddRange(attacksOfCitizens.Select(battle => CreateLogEntry(context, battle)));
        }
        return new()
        {
            battleLogList =
            [
                .. entries.OfType<GuildBattleLogInfoClass>().OrderByDescending(entry => entry.date, StringComparer.Ordinal).Take(CommonDefinition.RANKING_PAGING),
            ],
        };
    }

    /// <summary>The battles that the player has fought for the present guild.</summary>
    static IEnumerable<MemberBattle> GetPlayerBattles(RequestContext context)
    {
        string joiningTime = State.Read<GuildPart>(context).changedAt;
        return Match.GetNewestEnded(context, MatchKind.Guild, CommonDefinition.RANKING_PAGING)
            .Where(match => string.CompareOrdinal(match.StartTime, joiningTime) >= 0)
            .Select(match => new MemberBattle
            {
                userNo = context.Account.UserNo,
                guildNo = match.OpponentNo,
                type = (eGuildBattleType)match.Type,
                result = match.Result!.Value,
                date = match.StartTime,
            });
    }

    /// <summary>A battle as the game's log shows it. Null if the opposing guild doesn't exist any more.</summary>
    static GuildBattleLogInfoClass? CreateLogEntry(RequestContext context, MemberBattle battle)
    {
        Guild? opponent = context.Guilds.Find(guild => guild.no == battle.guildNo);
        if (opponent is null)
            return null;
        // A fighter who isn't simulated is the player who asks, because the logs contain no battles of other real players.
        string attackerName = context.Citizens.Find(battle.userNo)?.Nickname ?? context.Player.nickName;
        return new()
        {
            battleType = battle.type,
            guildNo = opponent.no,
            guildName = opponent.name,
            guildMark = opponent.mark,
            result = battle.result,
            date = battle.date,
            attacker = new() { userNo = battle.userNo, nickname = attackerName },
        };
    }
}
