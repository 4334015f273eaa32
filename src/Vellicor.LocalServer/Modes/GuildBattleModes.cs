namespace Vellicor.LocalServer;

/// <summary>Guild battles: seasons, standing, tickets and formations.</summary>
static class GuildBattleModes
{
    const int FewestOpponents = 5;

    public static int TicketsLeft(Call call, GuildPart part) =>
        CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY - (part.ticketDay == call.Realm.Clock.Now.DayNumber() ? part.ticketsUsed : 0);

    public static GuildBattleInfoClass GetGuildBattleInfo(Call call)
    {
        Season[] seasons = [.. Enumerable.Range(1, (int)eGuildBattleType.Max - 1).Select(type => Season.Of(call.Realm, (eGuildBattleType)type))];
        return new() { seasonCount = [.. seasons.Select(season => season.Number)], seasonFinishDate = [.. seasons.Select(season => season.End.ToStringTime())] };
    }

    /// <summary>A battle that was left stands as lost.</summary>
    public static GuildCurrentBattleInfoClass RequestGuildCurrentBattleInfo(Call call)
    {
        Guild guild = GuildModes.Needed(call);
        foreach (Match match in Match.Abandoned(call, MatchKind.Guild))
        {
            match.End(call, eBattleResult.Lose);
            GuildLadder.Count(call, guild, (eGuildBattleType)match.Type, match.Opened.ToDateTime(), eBattleResult.Lose);
        }
        Guilds.Keep(call, guild);
        var places = Enum.GetValues<eGuildBattleType>().Where(type => type != eGuildBattleType.Max)
            .Select(type => GuildLadder.Of(call, type, Season.Of(call.Realm, type)).PlaceOf(guild.no)).ToArray();
        return new()
        {
            totalWin = guild.won,
            totalLose = guild.lost,
            rankRanking = [.. places.Select(place => place.Place)],
            rankRating = [.. places.Select(place => place.Rating)],
            rankGrade = [.. places.Select(place => Tiers.OfGuilds.GradeOf(place.Place))],
        };
    }

    /// <summary>All members but the player: the game puts its own team in front.</summary>
    public static GuildArmyInfoClass RequestGuildArmy(Call call)
    {
        Guild guild = GuildModes.Needed(call);
        return new()
        {
            ally = Teams(call, guild.members.Where(no => no != call.Account.UserNo)),
            guildDefaultDefencePosition = new() { positionList = guild.Defence },
            position = new() { positionList = guild.Attack },
        };
    }

    /// <summary>
    /// A guild of like strength; who wins much meets stronger ones, who loses weaker ones. Representatives fight side by side, the elite four against four.
    /// </summary>
    public static SearchGuildBattleResultClass SearchGuildBattle(Call call, RequestSearchGuildBattleClass request)
    {
        Guild own = GuildModes.Needed(call);
        bool isElite = request.battleType == eGuildBattleType.Elite;
        // Whoever became master after the squad was named leads it, too.
        bool isOfElite = own.eliteSquad.Contains(call.Account.UserNo) || own.eliteSquad.Length > 0 && own.master == call.Account.UserNo;
        if (!isElite && request.battleType != eGuildBattleType.RepresentativeHero || isElite && !isOfElite)
            throw new Refusal("This guild can't fight so.");
        Season season = Season.Of(call.Realm, request.battleType);
        int[] allies = isElite
            ? [call.Account.UserNo, .. own.eliteSquad.Where(no => no != call.Account.UserNo && own.members.Contains(no)).Take(CommonDefinition.MAX_ELITE_MEMBER - 1)]
            : [.. own.members];
        List<Match> newest = Match.Newest(call, MatchKind.Guild, Contest.Remembered);
        float share = Contest.ShareAfter(newest.Where(match => match.Type == (int)request.battleType)), wanted = StrengthOf(call, allies) * share;
        int[] last = [.. newest.Take(3).Select(match => match.Opponent)];
        int most = isElite ? CommonDefinition.MAX_ELITE_MEMBER : Math.Max(allies.Length, FewestOpponents);
        var near = call.Guilds.Where(guild => guild.no != own.no && !last.Contains(guild.no)
            && guild.members.TrueForAll(no => call.People.Find(no) is not null))
            .Select(guild => (Guild: guild, Fighters: guild.members[..Math.Min(most, guild.members.Count)]))
            .Select(side => (side.Guild, side.Fighters, Power: StrengthOf(call, side.Fighters)))
            .OrderBy(side => MathF.Abs(MathF.Log(side.Power / wanted)) + MathF.Abs(MathF.Log((float)side.Fighters.Count / allies.Length))).Take(5).ToList();
        var fitting = near.FindAll(side => side.Power >= wanted * 0.9f && side.Power <= wanted * 1.1f);
        var (other, fighters, power) = fitting.Count == 0
            ? near[0]
            : new Draw(call.Realm.Seed, Subject.GuildBattle, own.no, call.Realm.Clock.Now.Ticks).Of(fitting);
        if (fitting.Count == 0)    // a guild of beginners, or one beyond all others
            Fit(call, fighters, wanted / power);
        return new()
        {
            pvpNo = Match.Open(call, MatchKind.GuildFound, (int)request.battleType, season.Number, other.no, share),
            guildNo = other.no,
            guildMark = other.mark,
            guildName = other.name,
            guildExperience = other.experience,
            // The game puts its own team in front.
            ally = isElite ? Teams(call, allies.Where(no => no != call.Account.UserNo)) : [],
            opponent = Teams(call, fighters),
            opponentPosition = new() { positionList = [.. fighters, .. new int[Guild.Places - fighters.Count]] },
        };
    }

    /// <summary>Of a side. A few win against many who together have as much.</summary>
    static float StrengthOf(Call call, IReadOnlyCollection<int> fighters) => fighters.Sum(no => (float)call.PowerOf(no)) / MathF.Sqrt(fighters.Count);

    /// <summary>Makes them this many times as strong until tomorrow, but for those whom the player meets elsewhere too.</summary>
    static void Fit(Call call, List<int> fighters, float share) => call.Rivals.Settle(call, call.Realm.Clock.Now.Date.AddDays(1),
        from no in fighters
        where call.People.Find(no) is { } citizen && !new Person(call, citizen).IsBound
        select (no, Math.Max(1, (long)(call.PowerOf(no) * share))));

    static SaveDataClass[] Teams(Call call, IEnumerable<int> members) => [.. members.Select(no => PvpModes.GetUserInfo(call, new() { userNo = no }))];

    public static string CheckDoGuildBattle(Call call)
    {
        GuildModes.Needed(call);
        return TicketsLeft(call, State.Read<GuildPart>(call)) > 0 ? "OK" : throw new Refusal("No ticket is left.");
    }

    public static string ConsumeGuildBattleTicket(Call call)
    {
        CheckDoGuildBattle(call);
        var part = State.Read<GuildPart>(call);
        int today = call.Realm.Clock.Now.DayNumber();
        (part.ticketsUsed, part.ticketDay) = (part.ticketDay == today ? part.ticketsUsed + 1 : 1, today);
        State.Keep(call, part);
        Match.BeginGuildBattle(call);
        return "OK";
    }

    /// <summary>The game saves when the battle begins. Where it ended before it could, the ticket comes back.</summary>
    public static void ForgetUnbegun(Call call)
    {
        List<Match> unbegun = Match.Unsaved(call, MatchKind.Guild);
        if (unbegun.Count == 0 || GuildModes.Own(call) is not { } guild)
            return;
        var part = State.Read<GuildPart>(call);
        foreach (Match match in unbegun)
        {
            DateTime opened = match.Opened.ToDateTime();
            if (match.Result is not null)
                GuildLadder.Count(call, guild, (eGuildBattleType)match.Type, opened, eBattleResult.Lose, times: -1);
            if (opened.DayNumber() == part.ticketDay)
                part.ticketsUsed--;
            match.Forget(call);
            // The other members fight as representatives, but where the player is the master nobody else does for the elite.
            if (match.Type == (int)eGuildBattleType.Elite && call.People.Find(guild.master) is null && !Match.HasFought(call, MatchKind.Guild, match.Type, match.Season))
                guild.results.RemoveAll(result => result.type == eGuildBattleType.Elite && result.season == match.Season);
        }
        State.Keep(call, part);
        Guilds.Keep(call, guild);
    }

    public static string SendGuildBattleWin(Call call, RequestSendGuildBattleWinClass request)
    {
        Match match = Match.Find(call, MatchKind.Guild, request.pvpNo);
        if (match.Result == eBattleResult.Win)
            return "OK";
        Guild guild = GuildModes.Needed(call);
        var type = (eGuildBattleType)match.Type;
        DateTime opened = match.Opened.ToDateTime();
        if (match.Result == eBattleResult.Lose)
            GuildLadder.Count(call, guild, type, opened, eBattleResult.Lose, times: -1);
        GuildLadder.Count(call, guild, type, opened, eBattleResult.Win);
        GuildLife.Earn(call, guild, eGuildExperienceLogType.MemberGuildBattleWin, call.Account.UserNo, call.Player.nickName, call.Realm.Clock.Now);
        match.End(call, eBattleResult.Win);
        Guilds.Keep(call, guild);
        return "OK";
    }

    public static string SaveGuildDefaultBattlePosition(Call call, GuildArmyPositionInfoClass request)
    {
        Guild guild = GuildModes.Needed(call);
        if (guild.master != call.Account.UserNo)
            throw new Refusal("Only the master may do this.");
        (guild.defence, guild.defenceAt) = (Members(guild, request.positionList), KnownAt(call));
        Guilds.Keep(call, guild);
        return "OK";
    }

    public static string SaveGuildBattlePosition(Call call, GuildArmyPositionInfoClass request)
    {
        Guild guild = GuildModes.Needed(call);
        (guild.attack, guild.attackAt) = (Members(guild, request.positionList), KnownAt(call));
        Guilds.Keep(call, guild);
        return "OK";
    }

    /// <summary>Others stand as the guild does, each a little further on.</summary>
    public static GuildMemberFormationInfoClass RequestGuildMemberFormation(Call call, RequestGuildMemberFormationInfoClass request)
    {
        Guild guild = GuildModes.Needed(call);
        int[] places = guild.Defence;
        int turn = request.userNo % 5;
        return new() { position = new() { positionList = request.userNo == call.Account.UserNo ? guild.Attack : [.. places[turn..], .. places[..turn]] } };
    }

    public static string RequestSetGuildBattleEliteSquad(Call call, RequestSetGuildBattleEliteSquad request)
    {
        Guild guild = GuildModes.Needed(call);
        int[] squad = request.squad ?? [];
        bool isRight = squad.Length == CommonDefinition.MAX_ELITE_MEMBER && squad.Contains(guild.master) && squad.Distinct().All(guild.members.Contains);
        if (guild.master != call.Account.UserNo || !isRight)
            throw new Refusal("A squad is the master and three members.");
        (guild.eliteSquad, guild.eliteSeason) = (squad, Season.Of(call.Realm, eGuildBattleType.Elite).Number);
        Guilds.Keep(call, guild);
        return "OK";
    }

    public static GuildBattleActivityLogDataClass RequestGuildBattleActivityLog(Call call, RequestGuildBattleActivityLogClass request) => new()
    {
        logList = [.. (request.guildMemberNo ?? []).Select(no => new GuildBattleActivityLogInfoClass { userNo = no, ticket = TicketsOf(call, no) })],
    };

    public static GuildAttendanceInfoClass RequestGuildAttendanceInfo(Call call) => new()
    {
        attendance = [.. GuildModes.Needed(call).members.Select(no => new GuildMemberAttendanceInfoClass { userNo = no, isAttendance = HasCome(call, no) })],
    };

    /// <summary>The newest battles of all members, or of others against this guild.</summary>
    public static GuildBattleLogDataClass GuildBattleLogList(Call call, RequestGuildBattleLogClass request)
    {
        Guild guild = GuildModes.Needed(call);
        bool isDefence = request.logType == eBattleLogType.Defence;
        string joined = State.Read<GuildPart>(call).changedAt;
        IEnumerable<Match> own = isDefence ? [] : Match.NewestEnded(call, MatchKind.Guild, CommonDefinition.RANKING_PAGING)
            .Where(match => string.CompareOrdinal(match.Opened, joined) >= 0);
        IEnumerable<GuildBattleLogInfoClass?> battles =
        [
            .. own.Select(match => Logged(call, (eGuildBattleType)match.Type, match.Opponent, match.Result!.Value, match.Opened, call.Account.UserNo)),
            .. (isDefence ? guild.attacks : guild.battles)
                .Select(battle => Logged(call, battle.type, battle.guildNo, battle.result, battle.date, battle.userNo)),
        ];
        return new() { battleLogList = [.. battles.OfType<GuildBattleLogInfoClass>().OrderByDescending(battle => battle.date, StringComparer.Ordinal).Take(CommonDefinition.RANKING_PAGING)] };
    }

    /// <summary>Null when that guild is no more.</summary>
    static GuildBattleLogInfoClass? Logged(Call call, eGuildBattleType type, int guildNo, eBattleResult result, string date, int attacker) =>
        call.Guilds.Find(other => other.no == guildNo) is not { } other ? null : new()
    {
        battleType = type,
        guildNo = other.no,
        guildName = other.name,
        guildMark = other.mark,
        result = result,
        date = date,
        attacker = new() { userNo = attacker, nickname = call.People.Find(attacker)?.Nickname ?? call.Player.nickName },
    };

    /// <summary>The game asks for the members every two minutes, and a window may have been open for a while.</summary>
    static string KnownAt(Call call) => call.Realm.Clock.Now.AddMinutes(-5).ToStringTime();

    /// <summary>Numbers of people who are no members leave their slot empty.</summary>
    static int[] Members(Guild guild, int[]? places) =>
        [.. (places ?? []).Concat(new int[Guild.Places]).Take(Guild.Places).Select(no => guild.members.Contains(no) ? no : 0)];

    static int TicketsOf(Call call, int no) => call.People.Find(no) is { } citizen
        ? CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY
            - GuildLife.GetBattleHours(citizen, call.Realm.Clock.Now).Count(hour => citizen.MomentIn(hour) <= call.Realm.Clock.Now)
        : TicketsLeft(call, State.Read<GuildPart>(call, no));

    static bool HasCome(Call call, int no) =>
        call.People.Find(no) is { } citizen
            ? citizen.GetVisitHours(call.Realm.Clock.Now).Any(hour => citizen.MomentIn(hour) <= call.Realm.Clock.Now)
            : State.Read<GuildPart>(call, no).attendedOn == call.Realm.Clock.Now.DayNumber();
}
