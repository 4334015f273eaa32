/*
 * Runs the player's side of guild battles, from the search for an opponent to the log.
 * SearchGuildBattle creates a match, ConsumeGuildBattleTicket takes a ticket and starts it, and
 * SendGuildBattleWin enters a win. A battle without a reported win is entered as lost when the
 * game next asks for its standing, and a win that arrives later replaces that loss.
 * UndoUnsavedBattles takes back battles that began but were never saved. Results live both in the
 * matches and in the guild, so methods that change one must keep the other in step and store the
 * guild.
 */
namespace Vellicor.LocalServer;

/// <summary>Guild battles: seasons, standing, tickets and formations.</summary>
static class GuildBattleModes
{
    /// <summary>
    /// A small guild that fights as representatives may still face up to this many; an opponent
    /// with fewer members brings them all.
    /// </summary>
    const int FewestOpponents = 5;

    /// <summary>
    /// The used tickets count only if they were used today, so nothing has to be reset at midnight:
    /// a record of yesterday leaves the full number.
    /// </summary>
    public static int GetTicketsLeft(RequestContext context, GuildPart part) =>
        CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY - (part.ticketDay == context.Now.ToDayNumber() ? part.ticketsUsed : 0);

    public static GuildBattleInfoClass GetGuildBattleInfo(RequestContext context)
    {
        // Types start at 1 and end before Max. Both lists of the answer follow this order, so one
        // index means the same type in both.
        Season[] seasons = [.. Enumerable.Range(1, (int)eGuildBattleType.Max - 1).Select(type => Season.GetCurrent(context.Realm, (eGuildBattleType)type))];
        return new() { seasonCount = [.. seasons.Select(season => season.Number)], seasonFinishDate = [.. seasons.Select(season => season.End.ToStringTime())] };
    }

    /// <summary>A battle that was left stands as lost.</summary>
    public static GuildCurrentBattleInfoClass RequestGuildCurrentBattleInfo(RequestContext context)
    {
        // Losses are entered and the guild is stored before totals and places are read, so the
        // answer already contains them. Each loss is dated by the opening of its match, not by the
        // present time.
        Guild guild = GuildModes.RequireGuild(context);
        foreach (Match match in Match.GetAbandoned(context, MatchKind.Guild))
        {
            match.SetResult(context, eBattleResult.Lose);
            GuildRanking.AddBattle(context, guild, (eGuildBattleType)match.Type, match.Opened.ToDateTime(), eBattleResult.Lose);
        }
        Guilds.Store(context, guild);
        // The three rank lists are all made from this array, and therefore share its order of
        // types.
        var places = Enum.GetValues<eGuildBattleType>().Where(type => type != eGuildBattleType.Max)
            .Select(type => GuildRanking.Create(context, type, Season.GetCurrent(context.Realm, type)).FindGuild(guild.no)).ToArray();
        return new()
        {
            totalWin = guild.won,
            totalLose = guild.lost,
            rankRanking = [.. places.Select(place => place.Place)],
            rankRating = [.. places.Select(place => place.Rating)],
            rankGrade = [.. places.Select(place => Tiers.ForGuilds.GetGrade(place.Place))],
        };
    }

    /// <summary>All members but the player: the game puts its own team in front.</summary>
    public static GuildArmyInfoClass RequestGuildArmy(RequestContext context)
    {
        Guild guild = GuildModes.RequireGuild(context);
        return new()
        {
            ally = Teams(context, guild.members.Where(no => no != context.Account.UserNo)),
            guildDefaultDefencePosition = new() { positionList = guild.DefenceFormation },
            position = new() { positionList = guild.AttackFormation },
        };
    }

    /// <summary>
    /// A guild of like strength; who wins much meets stronger ones, who loses weaker ones. Representatives fight side by side, the elite four against four.
    /// </summary>
    public static SearchGuildBattleResultClass SearchGuildBattle(RequestContext context, RequestSearchGuildBattleClass request)
    {
        Guild own = GuildModes.RequireGuild(context);
        bool isElite = request.battleType == eGuildBattleType.Elite;
        // Whoever became master after the squad was named leads it, too.
        bool isOfElite = own.eliteSquad.Contains(context.Account.UserNo) || own.eliteSquad.Length > 0 && own.master == context.Account.UserNo;
        // Only the elite and the representatives can search, and the elite only for somebody of
        // the squad. With no squad named, nobody passes, not even the master.
        if (!isElite && request.battleType != eGuildBattleType.RepresentativeHero || isElite && !isOfElite)
            throw new Refusal("This guild can't fight so.");
        Season season = Season.GetCurrent(context.Realm, request.battleType);
        // The player comes first and the rest of the squad fills up the team, without those who
        // have left the guild. If master 9 isn't in the squad 1, 2, 3, 4, the team is 9, 1, 2, 3.
        int[] allies = isElite
            ? [context.Account.UserNo, .. own.eliteSquad.Where(no => no != context.Account.UserNo && own.members.Contains(no)).Take(CommonDefinition.MAX_ELITE_MEMBER - 1)]
            : [.. own.members];
        List<Match> newest = Match.GetNewest(context, MatchKind.Guild, MatchDifficulty.MatchesConsidered);
        // The ratio follows from matches of the same type alone, whereas the three last opponents
        // below are avoided whatever the type was. StrengthOf divides the sum by the root of the
        // head count: four fighters of 100 give 400 / 2 = 200, as much as a single one of 200. It
        // needs at least one fighter.
        float share = MatchDifficulty.GetNextRatio(newest.Where(match => match.Type == (int)request.battleType)), wanted = StrengthOf(context, allies) * share;
        int[] last = [.. newest.Take(3).Select(match => match.Opponent)];
        int most = isElite ? CommonDefinition.MAX_ELITE_MEMBER : Math.Max(allies.Length, FewestOpponents);
        // Only guilds made up wholly of citizens are candidates, and their first members fight.
        // The logarithms measure ratios, so half and double the wanted strength are equally far
        // off (0.69 each), and a difference in head count weighs the same way. The five nearest
        // remain.
        var near = context.Guilds.Where(guild => guild.no != own.no && !last.Contains(guild.no)
            && guild.members.TrueForAll(no => context.Citizens.Find(no) is not null))
            .Select(guild => (Guild: guild, Fighters: guild.members[..Math.Min(most, guild.members.Count)]))
            .Select(side => (side.Guild, side.Fighters, Power: StrengthOf(context, side.Fighters)))
            .OrderBy(side => MathF.Abs(MathF.Log(side.Power / wanted)) + MathF.Abs(MathF.Log((float)side.Fighters.Count / allies.Length))).Take(5).ToList();
        // If 1000 is wanted, 900 to 1100 fits. Among fitting guilds chance decides, so the nearest
        // isn't met each time; if none fits, the nearest is taken and adjusted below.
        var fitting = near.FindAll(side => side.Power >= wanted * 0.9f && side.Power <= wanted * 1.1f);
        var (other, fighters, power) = fitting.Count == 0
            ? near[0]
            : new StableRandom(context.Seed, RandomSubject.GuildBattle, own.no, context.Now.Ticks).Pick(fitting);
        // Strength grows in proportion to the power of the fighters. A side of 500 where 1000 is
        // wanted therefore gets the factor 2. This has to happen before Teams describes the
        // fighters in the answer.
        if (fitting.Count == 0)    // a guild of beginners, or one beyond all others
            Fit(context, fighters, wanted / power);
        // The match is created as GuildFound, while the other methods here ask for matches of the
        // kind Guild. A search alone thus costs no ticket and leaves no loss. The opponents'
        // positions are filled up with zeros to the full number of slots.
        return new()
        {
            pvpNo = Match.Create(context, MatchKind.GuildFound, (int)request.battleType, season.Number, other.no, share),
            guildNo = other.no,
            guildMark = other.mark,
            guildName = other.name,
            guildExperience = other.experience,
            // The game puts its own team in front.
            ally = isElite ? Teams(context, allies.Where(no => no != context.Account.UserNo)) : [],
            opponent = Teams(context, fighters),
            opponentPosition = new() { positionList = [.. fighters, .. new int[Guild.MaxMembers - fighters.Count]] },
        };
    }

    /// <summary>Of a side. A few win against many who together have as much.</summary>
    static float StrengthOf(RequestContext context, IReadOnlyCollection<int> fighters) => fighters.Sum(no => (float)context.GetPower(no)) / MathF.Sqrt(fighters.Count);

    /// <summary>Makes them this many times as strong until tomorrow, but for those whom the player meets elsewhere too.</summary>
    static void Fit(RequestContext context, List<int> fighters, float share) => context.Rivals.FixPower(context, context.Now.Date.AddDays(1),
        from no in fighters
        where context.Citizens.Find(no) is { } citizen && !new CitizenProfile(context, citizen).HasFixedPower
        select (no, Math.Max(1, (long)(context.GetPower(no) * share))));

    static SaveDataClass[] Teams(RequestContext context, IEnumerable<int> members) => [.. members.Select(no => PvpModes.GetUserInfo(context, new() { userNo = no }))];

    /// <summary>
    /// Only asks and takes nothing; the ticket goes in ConsumeGuildBattleTicket, which calls this
    /// again because time may have passed in between.
    /// </summary>
    public static string CheckDoGuildBattle(RequestContext context)
    {
        GuildModes.RequireGuild(context);
        return GetTicketsLeft(context, State.Read<GuildPart>(context)) > 0 ? "OK" : throw new Refusal("No ticket is left.");
    }

    public static string ConsumeGuildBattleTicket(RequestContext context)
    {
        CheckDoGuildBattle(context);
        var part = State.Read<GuildPart>(context);
        // The day is read once and used for both the comparison and the record. On a new day the
        // count starts again at 1, whatever it was before; on the same day 1 becomes 2.
        int today = context.Now.ToDayNumber();
        (part.ticketsUsed, part.ticketDay) = (part.ticketDay == today ? part.ticketsUsed + 1 : 1, today);
        State.Write(context, part);
        Match.StartGuildBattle(context);
        return "OK";
    }

    /// <summary>The game saves when the battle begins. Where it ended before it could, the ticket comes back.</summary>
    public static void UndoUnsavedBattles(RequestContext context)
    {
        // Without a guild nothing is undone, since there is no standing to correct.
        List<Match> unbegun = Match.GetUnsaved(context, MatchKind.Guild);
        if (unbegun.Count == 0 || GuildModes.FindOwnGuild(context) is not { } guild)
            return;
        var part = State.Read<GuildPart>(context);
        foreach (Match match in unbegun)
        {
            DateTime opened = match.Opened.ToDateTime();
            // The battle may already stand as lost, if the game asked for its standing in the
            // meantime. Adding a loss minus one times takes it out again.
            if (match.Result is not null)
                GuildRanking.AddBattle(context, guild, (eGuildBattleType)match.Type, opened, eBattleResult.Lose, times: -1);
            // Only a ticket of the day that the record counts can come back. If two were used
            // today, an unbegun battle of today leaves one used, but one of yesterday changes
            // nothing.
            if (opened.ToDayNumber() == part.ticketDay)
                part.ticketsUsed--;
            // The match must be gone before HasFought is asked below, or it would itself count as
            // a battle of that season and the guild's elite result would stay.
            match.Delete(context);
            // The other members fight as representatives, but where the player is the master nobody else does for the elite.
            if (match.Type == (int)eGuildBattleType.Elite && context.Citizens.Find(guild.master) is null && !Match.HasFought(context, MatchKind.Guild, match.Type, match.Season))
                guild.results.RemoveAll(result => result.type == eGuildBattleType.Elite && result.season == match.Season);
        }
        State.Write(context, part);
        Guilds.Store(context, guild);
    }

    public static string SendGuildBattleWin(RequestContext context, RequestSendGuildBattleWinClass request)
    {
        Match match = Match.Get(context, MatchKind.Guild, request.pvpNo);
        // A win that is reported twice counts once: the second report gets the same answer and
        // changes nothing.
        if (match.Result == eBattleResult.Win)
            return "OK";
        Guild guild = GuildModes.RequireGuild(context);
        var type = (eGuildBattleType)match.Type;
        DateTime opened = match.Opened.ToDateTime();
        // A loss entered in the meantime is taken out with the same type and opening time with
        // which it was added, so that both cancel out. The win is then dated by the opening too,
        // while the experience is dated now.
        if (match.Result == eBattleResult.Lose)
            GuildRanking.AddBattle(context, guild, type, opened, eBattleResult.Lose, times: -1);
        GuildRanking.AddBattle(context, guild, type, opened, eBattleResult.Win);
        GuildLife.AddExperience(context, guild, eGuildExperienceLogType.MemberGuildBattleWin, context.Account.UserNo, context.Player.nickName, context.Now);
        match.SetResult(context, eBattleResult.Win);
        Guilds.Store(context, guild);
        return "OK";
    }

    /// <summary>
    /// The formation is stored with a time five minutes back, because the master may have arranged
    /// it from an older list of members. Saved at 12:00, it counts as known at 11:55.
    /// </summary>
    public static string SaveGuildDefaultBattlePosition(RequestContext context, GuildArmyPositionInfoClass request)
    {
        Guild guild = GuildModes.RequireGuild(context);
        if (guild.master != context.Account.UserNo)
            throw new Refusal("Only the master may do this.");
        (guild.defence, guild.defenceAt) = (Members(guild, request.positionList), KnownAt(context));
        Guilds.Store(context, guild);
        return "OK";
    }

    /// <summary>
    /// Any member may save this one, while the defence is reserved for the master. Missing places
    /// become 0, and places beyond the guild's size are cut off.
    /// </summary>
    public static string SaveGuildBattlePosition(RequestContext context, GuildArmyPositionInfoClass request)
    {
        Guild guild = GuildModes.RequireGuild(context);
        (guild.attack, guild.attackAt) = (Members(guild, request.positionList), KnownAt(context));
        Guilds.Store(context, guild);
        return "OK";
    }

    /// <summary>Others stand as the guild does, each a little further on.</summary>
    public static GuildMemberFormationInfoClass RequestGuildMemberFormation(RequestContext context, RequestGuildMemberFormationInfoClass request)
    {
        Guild guild = GuildModes.RequireGuild(context);
        int[] places = guild.DefenceFormation;
        // For member 12 the turn is 2: the places a, b, c, d, e become c, d, e, a, b. A turn of 0
        // shows the guild's own formation. The player gets the attack formation instead, unturned.
        int turn = request.userNo % 5;
        return new() { position = new() { positionList = request.userNo == context.Account.UserNo ? guild.AttackFormation : [.. places[turn..], .. places[..turn]] } };
    }

    public static string RequestSetGuildBattleEliteSquad(RequestContext context, RequestSetGuildBattleEliteSquad request)
    {
        Guild guild = GuildModes.RequireGuild(context);
        // A missing list becomes an empty one and fails the check of its length. The season's
        // number is stored along with the squad.
        int[] squad = request.squad ?? [];
        bool isRight = squad.Length == CommonDefinition.MAX_ELITE_MEMBER && squad.Contains(guild.master) && squad.Distinct().All(guild.members.Contains);
        if (guild.master != context.Account.UserNo || !isRight)
            throw new Refusal("A squad is the master and three members.");
        (guild.eliteSquad, guild.eliteSeason) = (squad, Season.GetCurrent(context.Realm, eGuildBattleType.Elite).Number);
        Guilds.Store(context, guild);
        return "OK";
    }

    /// <summary>
    /// Answers for the numbers in the request, in their order; without a list the log is empty.
    /// </summary>
    public static GuildBattleActivityLogDataClass RequestGuildBattleActivityLog(RequestContext context, RequestGuildBattleActivityLogClass request) => new()
    {
        logList = [.. (request.guildMemberNo ?? []).Select(no => new GuildBattleActivityLogInfoClass { userNo = no, ticket = TicketsOf(context, no) })],
    };

    public static GuildAttendanceInfoClass RequestGuildAttendanceInfo(RequestContext context) => new()
    {
        attendance = [.. GuildModes.RequireGuild(context).members.Select(no => new GuildMemberAttendanceInfoClass { userNo = no, isAttendance = HasCome(context, no) })],
    };

    /// <summary>The newest battles of all members, or of others against this guild.</summary>
    public static GuildBattleLogDataClass GuildBattleLogList(RequestContext context, RequestGuildBattleLogClass request)
    {
        Guild guild = GuildModes.RequireGuild(context);
        bool isDefence = request.logType == eBattleLogType.Defence;
        // The player's own matches outlast a change of guild, so those opened before this time are
        // left out. Comparing the texts by ordinal works only as long as they sort like the times
        // they stand for.
        string joined = State.Read<GuildPart>(context).changedAt;
        IEnumerable<Match> own = isDefence ? [] : Match.GetNewestEnded(context, MatchKind.Guild, CommonDefinition.RANKING_PAGING)
            .Where(match => string.CompareOrdinal(match.Opened, joined) >= 0);
        IEnumerable<GuildBattleLogInfoClass?> battles =
        [
            .. own.Select(match => Logged(context, (eGuildBattleType)match.Type, match.Opponent, match.Result!.Value, match.Opened, context.Account.UserNo)),
            .. (isDefence ? guild.attacks : guild.battles)
                .Select(battle => Logged(context, battle.type, battle.guildNo, battle.result, battle.date, battle.userNo)),
        ];
        // Battles against guilds that no longer exist are null and drop out before the cut, so
        // they take no place on the page. Own battles and those of the others are each in their
        // own order until they are sorted together here.
        return new() { battleLogList = [.. battles.OfType<GuildBattleLogInfoClass>().OrderByDescending(battle => battle.date, StringComparer.Ordinal).Take(CommonDefinition.RANKING_PAGING)] };
    }

    /// <summary>Null when that guild is no more.</summary>
    static GuildBattleLogInfoClass? Logged(RequestContext context, eGuildBattleType type, int guildNo, eBattleResult result, string date, int attacker) =>
        context.Guilds.Find(other => other.no == guildNo) is not { } other ? null : new()
    {
        battleType = type,
        guildNo = other.no,
        guildName = other.name,
        guildMark = other.mark,
        result = result,
        date = date,
        attacker = new() { userNo = attacker, nickname = context.Citizens.Find(attacker)?.Nickname ?? context.Player.nickName },
    };

    /// <summary>The game asks for the members every two minutes, and a window may have been open for a while.</summary>
    static string KnownAt(RequestContext context) => context.Now.AddMinutes(-5).ToStringTime();

    /// <summary>Numbers of people who are no members leave their slot empty.</summary>
    static int[] Members(Guild guild, int[]? places) =>
        [.. (places ?? []).Concat(new int[Guild.MaxMembers]).Take(Guild.MaxMembers).Select(no => guild.members.Contains(no) ? no : 0)];

    /// <summary>
    /// Citizens don't use up real tickets: each of their battle hours whose moment has passed today
    /// takes one off. With three such hours, two of them past, two tickets are gone. For a player
    /// the stored record decides.
    /// </summary>
    static int TicketsOf(RequestContext context, int no) => context.Citizens.Find(no) is { } citizen
        ? CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY
            - GuildLife.GetBattleHours(citizen, context.Now).Count(hour => citizen.GetMomentIn(hour) <= context.Now)
        : GetTicketsLeft(context, State.Read<GuildPart>(context, no));

    /// <summary>
    /// A citizen has come as soon as the first moment of a visit has passed, so the answer can turn
    /// from no to yes during the day. A player has come if the record names today.
    /// </summary>
    static bool HasCome(RequestContext context, int no) =>
        context.Citizens.Find(no) is { } citizen
            ? citizen.GetVisitHours(context.Now).Any(hour => citizen.GetMomentIn(hour) <= context.Now)
            : State.Read<GuildPart>(context, no).attendedOn == context.Now.ToDayNumber();
}
