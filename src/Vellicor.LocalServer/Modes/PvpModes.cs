namespace Vellicor.LocalServer;

/// <summary>Matches, rankings and respect.</summary>
static class PvpModes
{
    const int HoursBetweenAttacks = 3;

    /// <summary>An opponent is drawn from so many.</summary>
    const int Choice = 5;

    public static PvPInfoClass GetPvPInfo(RequestContext context)
    {
        var info = new PvPInfoClass();
        for (var type = ePvPType.Season; type < ePvPType.Max; type++)
            if (type != ePvPType.TotalServerPvP)    // nobody plays it
            {
                Season season = Season.GetCurrent(context.Realm, type);
                (info.seasonCount[(int)type - 1], info.seasonFinishDate[(int)type - 1]) = (season.Number, season.End.ToStringTime());
            }
            else
                info.seasonFinishDate[(int)type - 1] = "";
        return info;
    }

    public static MyPvPInfoClass GetMyPvPInfo(RequestContext context)
    {
        Standing standing = Settle(context);
        var info = new MyPvPInfoClass { totalBattleWin = standing.won, totalBattleLose = standing.lost };
        for (var type = ePvPType.Normal; type <= ePvPType.Max; type++)
        {
            Ranking ladder = context.GetRanking(type);
            info.rating[(int)type] = ladder.PlayerRating ?? 0;
            info.ranking[(int)type] = ladder.PlayerRank;
            info.grade[(int)type] = Ranking.GetGrade(ladder.PlayerRank);
        }
        return info;
    }

    /// <summary>
    /// One of the nearest of the bracket whose strength fits, and not one of the last opponents; first those who take part in the same
    /// ranking. When too few do, as after a rebirth, the nearest come with a team that fits.
    /// </summary>
    public static SearchPvPResultClass SearchPvP(RequestContext context, RequestSearchPvPClass request)
    {
        ePvPType type = request.pvpType;
        int record = context.Player.realMaxStageLevel;
        if (type is < ePvPType.Normal or >= ePvPType.Max or ePvPType.TotalServerPvP || !Bracket.Get(type).Contains(record))
            throw new Refusal("This player is not in the bracket.");
        Season season = SeasonOf(context, type, number: 0);
        Settle(context);
        List<Match> newest = Match.GetNewest(context, MatchKind.PvP, MatchDifficulty.MatchesConsidered);
        float share = MatchDifficulty.GetNextRatio(newest.Where(match => match.Type == (int)ePvPType.Season == (type == ePvPType.Season)));
        float wanted = context.Yardstick.own * share, least = wanted * 0.9f, most = wanted * 1.1f;
        Ranking ladder = context.GetRanking(type);
        int[] last = [.. newest.Take(3).Select(match => match.Opponent)];
        CitizenProfile[] others =
        [
            .. context.GetOpponentsNear(record).Where(citizen => Bracket.Get(type).Contains(citizen.RecordStage) && !last.Contains(citizen.UserNo))
                .Select(citizen => new CitizenProfile(context, citizen))
                .OrderBy(person => person.HasFixedPower).ThenBy(person => ladder.FindCitizen(person.Citizen.UserNo).Place == CommonDefinition.NOT_RANKED),
        ];
        CitizenProfile[] fitting = [.. others.Where(person => person.Power >= least && person.Power <= most).Take(Choice)];
        CitizenProfile opponent = new StableRandom(context.Seed, RandomSubject.Opponent, context.Account.UserNo, context.Now.Ticks)
            .Pick(fitting.Length == Choice ? fitting : others[..Choice]);
        if (!fitting.Contains(opponent))
            context.Rivals.FixPower(context, context.Now.Date.AddDays(1), (opponent.Citizen.UserNo, (long)wanted));
        return new()
        {
            pvpNo = Match.Create(context, MatchKind.PvP, (int)type, season.Number, opponent.Citizen.UserNo, share),
            opponent = TeamBuilder.CreatePublicSave(opponent),
        };
    }

    /// <summary>The one who lives nearest to a stage, another on each floor.</summary>
    public static SearchPvPResultClass RequestBasementDungeonEnemy(RequestContext context, RequestBasementDungeonEnemy request) => new()
    {
        opponent = TeamBuilder.CreatePublicSave(new(context, context.GetOpponentsNear(Math.Max(1, request.myRealMaxClearStage)).ElementAt(Math.Clamp(request.stage, 1, 100)))),
    };

    /// <summary>What others may see of a player. Main server 0 is this one.</summary>
    public static SaveDataClass GetUserInfo(RequestContext context, RequestUserInfoClass request)
    {
        int main = request.mainServer == 0 ? context.MainServer : request.mainServer;
        if (new Citizens(context.Realm, main).Find(request.userNo) is { } citizen)
            return TeamBuilder.CreatePublicSave(new(context, citizen), request.userInfoType);
        Account own = Account.GetAll(context.Database, main).Find(account => account.UserNo == request.userNo) ?? throw new Refusal("There is no such player.");
        return Saves.GetNewest(context, own) ?? throw new Refusal("This player has not played yet.");
    }

    public static string SendPvPWin(RequestContext context, RequestSendPvPWinClass request)
    {
        Match match = Match.Get(context, MatchKind.PvP, request.pvpNo);
        if (match.Result == eBattleResult.Win)
            return "OK";
        var standing = State.Read<Standing>(context);
        if (match.Result == eBattleResult.Lose)
            standing.AddMatch((ePvPType)match.Type, match.Season, eBattleResult.Lose, times: -1);
        standing.AddMatch((ePvPType)match.Type, match.Season, eBattleResult.Win);
        match.SetResult(context, eBattleResult.Win);
        State.Write(context, standing);
        return "OK";
    }

    /// <summary>A match begins with its ticket, which the game saves at once. Where the game ended before it could, nothing has happened.</summary>
    public static void UndoUnsavedMatches(RequestContext context)
    {
        var standing = State.Read<Standing>(context);
        foreach (Match match in Match.GetUnsaved(context, MatchKind.PvP))
        {
            if (match.Result is not null)
                standing.AddMatch((ePvPType)match.Type, match.Season, eBattleResult.Lose, times: -1);
            match.Delete(context);
            if (!Match.HasFought(context, MatchKind.PvP, match.Type, match.Season))    // takes no part in it
                standing.results.RemoveAll(result => result.type == (ePvPType)match.Type && result.season == match.Season);
        }
        State.Write(context, standing);
    }

    public static RankingDataClass RankingList(RequestContext context, RequestRankingClass request) =>
        Ranking.CreateByMatches(context, Settle(context), request.pvpType, SeasonOf(context, request.pvpType, request.seasonCount)).GetPage(context, request.pvpType, request.page);

    public static RankingDataClass StageClearRankingList(RequestContext context, RequestRankingClass request) =>
        Ranking.CreateByStage(context).GetPage(context, ePvPType.Normal, request.page);

    public static SeasonBestUserClass RequestSeasonBestUser(RequestContext context)
    {
        if (IsSeasonLeader(context))
            return new() { userNo = context.Account.UserNo, nickname = context.Player.nickName, portrait = context.Player.portraitIndex };
        Citizen best = context.GetRanking(ePvPType.Season).Leader.Who;
        return new() { userNo = best.UserNo, nickname = best.Nickname, portrait = best.Portrait };
    }

    public static bool IsSeasonLeader(RequestContext context) => GetSeasonGrade(context) == eRankGrade.Challenger;

    /// <summary>The best grade of all seasons is worn as a badge. That of the running one counts while it stands.</summary>
    public static eRankGrade GetBadge(RequestContext context)
    {
        var standing = State.Read<Standing>(context);
        Season running = Season.GetCurrent(context.Realm, ePvPType.Season);
        foreach (SeasonResult result in standing.results.Where(result => result.type == ePvPType.Season && result.season < running.Number))
            standing.best = Better(standing.best, Ranking.GetGrade(Ranking.CreateByMatches(context, standing, ePvPType.Season, running.WithNumber(result.season)).PlayerRank));
        State.Write(context, standing);
        return Better(standing.best, GetSeasonGrade(context));

        static eRankGrade Better(eRankGrade one, eRankGrade other) => one > other ? one : other;
    }

    public static Ranking[] GetRecentSeasonRankings(RequestContext context)
    {
        const int lookedUp = 5;
        var standing = State.Read<Standing>(context);
        Season running = Season.GetCurrent(context.Realm, ePvPType.Season);
        return [.. Enumerable.Range(running.Number - lookedUp + 1, lookedUp)
            .Select(number => Ranking.CreateByMatches(context, standing, ePvPType.Season, running.WithNumber(number)))];
    }

    public static eRankGrade GetSeasonGrade(RequestContext context) => Ranking.GetGrade(context.GetRanking(ePvPType.Season).PlayerRank);

    public static BattleLogDataClass BattleLogList(RequestContext context, RequestBattleLogClass request)
    {
        TakeAttacks(context);
        MatchKind kind = request.logType == eBattleLogType.Attack ? MatchKind.PvP : MatchKind.PvPDefence;
        return new()
        {
            battleLogList = [.. Match.GetNewestEnded(context, kind, CommonDefinition.RANKING_PAGING).Select(match =>
                ToBattleLogEntry(context.Citizens.Find(match.Opponent)!.Value, (ePvPType)match.Type, match.Result!.Value, match.Opened))],
        };
    }

    public static string DoRespect(RequestContext context, RequestDoRespectClass request)
    {
        int today = context.Now.ToDayNumber();
        if (State.Read<Daily>(context).respectedOn == today || request.respectTargetUserNo == context.Account.UserNo)
            throw new Refusal("Respect is paid once a day, and to others.");
        Daily.Claim(context, daily => daily.respectedOn = today);
        return "OK";
    }

    /// <summary>People pay respect to a player on the days on which that player leads the season, and not before.</summary>
    public static RespectLogClass GetRespectLog(RequestContext context) => new() { logList = [.. GetRespects(context, State.Read<Daily>(context))] };

    public static IEnumerable<RespectLogInfoClass> GetRespects(RequestContext context, Daily daily) =>
        from led in daily.ledOn
        let day = (int)led
        let draw = new StableRandom(context.Seed, RandomSubject.Respect, context.Account.UserNo, day)
        from place in Enumerable.Range(0, 3 + draw.Below(8))
        let admirer = context.Citizens[new StableRandom(context.Seed, RandomSubject.Respect, day, place).Below(Citizens.Count)]
        let time = admirer.GetMomentIn(new DateTime(day * TimeSpan.TicksPerDay).AddHours(8 + place))
        where time.Ticks >= led * TimeSpan.TicksPerDay && time <= context.Now
        orderby time descending
        select new RespectLogInfoClass { userNo = admirer.UserNo, userNickName = admirer.Nickname, portrait = admirer.Portrait, date = time.ToStringTime() };

    /// <summary>The season of a number, or the running one. Normal matches know no seasons.</summary>
    static Season SeasonOf(RequestContext context, ePvPType type, int number)
    {
        if (type == ePvPType.Normal)
            return Season.GetCurrent(context.Realm, ePvPType.Season).WithNumber(Season.FirstNumber) with { Number = 0 };
        Season running = Season.GetCurrent(context.Realm, type);
        return number > 0 ? running.WithNumber(number) : running;
    }

    public static Ranking GetCurrentRanking(RequestContext context, ePvPType type) => Ranking.CreateByMatches(context, State.Read<Standing>(context), type, SeasonOf(context, type, number: 0));

    static Standing Settle(RequestContext context)
    {
        var standing = State.Read<Standing>(context);
        List<Match> left = Match.GetAbandoned(context, MatchKind.PvP);
        foreach (Match match in left)
        {
            match.SetResult(context, eBattleResult.Lose);
            standing.AddMatch((ePvPType)match.Type, match.Season, eBattleResult.Lose);
        }
        if (left.Count > 0)
            State.Write(context, standing);
        return standing;
    }

    /// <summary>Every few hours someone tries the player's defence. It costs nothing.</summary>
    static void TakeAttacks(RequestContext context)
    {
        DateTime start = context.Account.Created.ToDateTime(), now = context.Now;
        string last = Match.GetNewest(context, MatchKind.PvPDefence, 1) is [var newest] ? newest.Opened : "";
        int slots = 1 + (int)(now - start).TotalHours / HoursBetweenAttacks;
        Citizen[] rivals = [.. context.GetOpponentsNear(context.Player.realMaxStageLevel).Take(60)];
        for (int slot = Math.Max(0, slots - CommonDefinition.RANKING_PAGING); slot < slots; slot++)
        {
            StableRandom when = new(context.Seed, RandomSubject.Defence, context.Account.UserNo, slot), who = new(context.Seed, RandomSubject.Defence, context.Account.UserNo, -slot);
            DateTime time = start.AddHours((slot + when.Ratio) * HoursBetweenAttacks);
            if (time > now || string.CompareOrdinal(time.ToStringTime(), last) <= 0)
                continue;
            Citizen rival = who.Pick(rivals);
            eBattleResult result = rival.StrengthFactor * who.Between(0.8f, 1.2f) > 1f ? eBattleResult.Lose : eBattleResult.Win;
            Match.AddEnded(context, MatchKind.PvPDefence, (int)ePvPType.Season, season: 0, rival.UserNo, time, result);
        }
    }

    static BattleLogInfoClass ToBattleLogEntry(Citizen other, ePvPType type, eBattleResult result, string date) => new()
    {
        pvpType = type,
        mainServer = other.Citizens.MainServer,
        userNo = other.UserNo,
        nickname = other.Nickname,
        portraitIndex = other.Portrait,
        result = result,
        date = date,
    };
}
