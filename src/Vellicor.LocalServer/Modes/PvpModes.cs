namespace Vellicor.LocalServer;

/// <summary>Matches, rankings and respect.</summary>
static class PvpModes
{
    const int HoursBetweenAttacks = 3;

    /// <summary>An opponent is drawn from so many.</summary>
    const int Choice = 5;

    public static PvPInfoClass GetPvPInfo(Call call)
    {
        var info = new PvPInfoClass();
        for (var type = ePvPType.Season; type < ePvPType.Max; type++)
            if (type != ePvPType.TotalServerPvP)    // nobody plays it
            {
                Season season = Season.Of(call.Realm, type);
                (info.seasonCount[(int)type - 1], info.seasonFinishDate[(int)type - 1]) = (season.Number, season.End.ToStringTime());
            }
            else
                info.seasonFinishDate[(int)type - 1] = "";
        return info;
    }

    public static MyPvPInfoClass GetMyPvPInfo(Call call)
    {
        Standing standing = Settle(call);
        var info = new MyPvPInfoClass { totalBattleWin = standing.won, totalBattleLose = standing.lost };
        for (var type = ePvPType.Normal; type <= ePvPType.Max; type++)
        {
            Ladder ladder = call.LadderOf(type);
            info.rating[(int)type] = ladder.Own ?? 0;
            info.ranking[(int)type] = ladder.OwnPlace;
            info.grade[(int)type] = Ladder.GradeOf(ladder.OwnPlace);
        }
        return info;
    }

    /// <summary>
    /// One of the nearest of the bracket whose strength fits, and not one of the last opponents; first those who take part in the same
    /// ranking. When too few do, as after a rebirth, the nearest come with a team that fits.
    /// </summary>
    public static SearchPvPResultClass SearchPvP(Call call, RequestSearchPvPClass request)
    {
        ePvPType type = request.pvpType;
        int record = call.Player.realMaxStageLevel;
        if (type is < ePvPType.Normal or >= ePvPType.Max or ePvPType.TotalServerPvP || !Bracket.Get(type).Contains(record))
            throw new Refusal("This player is not in the bracket.");
        Season season = SeasonOf(call, type, number: 0);
        Settle(call);
        List<Match> newest = Match.Newest(call, MatchKind.PvP, Contest.Remembered);
        float share = Contest.ShareAfter(newest.Where(match => match.Type == (int)ePvPType.Season == (type == ePvPType.Season)));
        float wanted = call.Yardstick.own * share, least = wanted * 0.9f, most = wanted * 1.1f;
        Ladder ladder = call.LadderOf(type);
        int[] last = [.. newest.Take(3).Select(match => match.Opponent)];
        Person[] others =
        [
            .. call.OpponentsNear(record).Where(citizen => Bracket.Get(type).Contains(citizen.RecordStage) && !last.Contains(citizen.UserNo))
                .Select(citizen => new Person(call, citizen))
                .OrderBy(person => person.IsBound).ThenBy(person => ladder.Find(person.Who.UserNo).Place == CommonDefinition.NOT_RANKED),
        ];
        Person[] fitting = [.. others.Where(person => person.Power >= least && person.Power <= most).Take(Choice)];
        Person opponent = new Draw(call.Realm.Seed, Subject.Opponent, call.Account.UserNo, call.Realm.Clock.Now.Ticks)
            .Of(fitting.Length == Choice ? fitting : others[..Choice]);
        if (!fitting.Contains(opponent))
            call.Rivals.Settle(call, call.Realm.Clock.Now.Date.AddDays(1), (opponent.Who.UserNo, (long)wanted));
        return new()
        {
            pvpNo = Match.Open(call, MatchKind.PvP, (int)type, season.Number, opponent.Who.UserNo, share),
            opponent = Armies.Of(opponent),
        };
    }

    /// <summary>The one who lives nearest to a stage, another on each floor.</summary>
    public static SearchPvPResultClass RequestBasementDungeonEnemy(Call call, RequestBasementDungeonEnemy request) => new()
    {
        opponent = Armies.Of(new(call, call.OpponentsNear(Math.Max(1, request.myRealMaxClearStage)).ElementAt(Math.Clamp(request.stage, 1, 100)))),
    };

    /// <summary>What others may see of a player. Main server 0 is this one.</summary>
    public static SaveDataClass GetUserInfo(Call call, RequestUserInfoClass request)
    {
        int main = request.mainServer == 0 ? call.MainServer : request.mainServer;
        if (new Citizens(call.Realm, main).Find(request.userNo) is { } citizen)
            return Armies.Of(new(call, citizen), request.userInfoType);
        Account own = Account.GetAll(call.Database, main).Find(account => account.UserNo == request.userNo) ?? throw new Refusal("There is no such player.");
        return Saves.Newest(call, own) ?? throw new Refusal("This player has not played yet.");
    }

    public static string SendPvPWin(Call call, RequestSendPvPWinClass request)
    {
        Match match = Match.Find(call, MatchKind.PvP, request.pvpNo);
        if (match.Result == eBattleResult.Win)
            return "OK";
        var standing = State.Read<Standing>(call);
        if (match.Result == eBattleResult.Lose)
            standing.Count((ePvPType)match.Type, match.Season, eBattleResult.Lose, times: -1);
        standing.Count((ePvPType)match.Type, match.Season, eBattleResult.Win);
        match.End(call, eBattleResult.Win);
        State.Keep(call, standing);
        return "OK";
    }

    /// <summary>A match begins with its ticket, which the game saves at once. Where the game ended before it could, nothing has happened.</summary>
    public static void ForgetUnpaid(Call call)
    {
        var standing = State.Read<Standing>(call);
        foreach (Match match in Match.Unsaved(call, MatchKind.PvP))
        {
            if (match.Result is not null)
                standing.Count((ePvPType)match.Type, match.Season, eBattleResult.Lose, times: -1);
            match.Forget(call);
            if (!Match.HasFought(call, MatchKind.PvP, match.Type, match.Season))    // takes no part in it
                standing.results.RemoveAll(result => result.type == (ePvPType)match.Type && result.season == match.Season);
        }
        State.Keep(call, standing);
    }

    public static RankingDataClass RankingList(Call call, RequestRankingClass request) =>
        Ladder.OfMatches(call, Settle(call), request.pvpType, SeasonOf(call, request.pvpType, request.seasonCount)).Page(call, request.pvpType, request.page);

    public static RankingDataClass StageClearRankingList(Call call, RequestRankingClass request) =>
        Ladder.OfStages(call).Page(call, ePvPType.Normal, request.page);

    public static SeasonBestUserClass RequestSeasonBestUser(Call call)
    {
        if (LeadsSeason(call))
            return new() { userNo = call.Account.UserNo, nickname = call.Player.nickName, portrait = call.Player.portraitIndex };
        Citizen best = call.LadderOf(ePvPType.Season).Best.Who;
        return new() { userNo = best.UserNo, nickname = best.Nickname, portrait = best.Portrait };
    }

    public static bool LeadsSeason(Call call) => SeasonGrade(call) == eRankGrade.Challenger;

    /// <summary>The best grade of all seasons is worn as a badge. That of the running one counts while it stands.</summary>
    public static eRankGrade Badge(Call call)
    {
        var standing = State.Read<Standing>(call);
        Season running = Season.Of(call.Realm, ePvPType.Season);
        foreach (SeasonResult result in standing.results.Where(result => result.type == ePvPType.Season && result.season < running.Number))
            standing.best = Better(standing.best, Ladder.GradeOf(Ladder.OfMatches(call, standing, ePvPType.Season, running.Numbered(result.season)).OwnPlace));
        State.Keep(call, standing);
        return Better(standing.best, SeasonGrade(call));

        static eRankGrade Better(eRankGrade one, eRankGrade other) => one > other ? one : other;
    }

    public static Ladder[] KnownSeasons(Call call)
    {
        const int lookedUp = 5;
        var standing = State.Read<Standing>(call);
        Season running = Season.Of(call.Realm, ePvPType.Season);
        return [.. Enumerable.Range(running.Number - lookedUp + 1, lookedUp)
            .Select(number => Ladder.OfMatches(call, standing, ePvPType.Season, running.Numbered(number)))];
    }

    public static eRankGrade SeasonGrade(Call call) => Ladder.GradeOf(call.LadderOf(ePvPType.Season).OwnPlace);

    public static BattleLogDataClass BattleLogList(Call call, RequestBattleLogClass request)
    {
        TakeAttacks(call);
        MatchKind kind = request.logType == eBattleLogType.Attack ? MatchKind.PvP : MatchKind.PvPDefence;
        return new()
        {
            battleLogList = [.. Match.NewestEnded(call, kind, CommonDefinition.RANKING_PAGING).Select(match =>
                ToBattleLogEntry(call.People.Find(match.Opponent)!.Value, (ePvPType)match.Type, match.Result!.Value, match.Opened))],
        };
    }

    public static string DoRespect(Call call, RequestDoRespectClass request)
    {
        int today = call.Realm.Clock.Now.DayNumber();
        if (State.Read<Daily>(call).respectedOn == today || request.respectTargetUserNo == call.Account.UserNo)
            throw new Refusal("Respect is paid once a day, and to others.");
        Daily.Claim(call, daily => daily.respectedOn = today);
        return "OK";
    }

    /// <summary>People pay respect to a player on the days on which that player leads the season, and not before.</summary>
    public static RespectLogClass GetRespectLog(Call call) => new() { logList = [.. Respects(call, State.Read<Daily>(call))] };

    public static IEnumerable<RespectLogInfoClass> Respects(Call call, Daily daily) =>
        from led in daily.ledOn
        let day = (int)led
        let draw = new Draw(call.Realm.Seed, Subject.Respect, call.Account.UserNo, day)
        from place in Enumerable.Range(0, 3 + draw.Below(8))
        let admirer = call.People[new Draw(call.Realm.Seed, Subject.Respect, day, place).Below(Citizens.Count)]
        let time = admirer.MomentIn(new DateTime(day * TimeSpan.TicksPerDay).AddHours(8 + place))
        where time.Ticks >= led * TimeSpan.TicksPerDay && time <= call.Realm.Clock.Now
        orderby time descending
        select new RespectLogInfoClass { userNo = admirer.UserNo, userNickName = admirer.Nickname, portrait = admirer.Portrait, date = time.ToStringTime() };

    /// <summary>The season of a number, or the running one. Normal matches know no seasons.</summary>
    static Season SeasonOf(Call call, ePvPType type, int number)
    {
        if (type == ePvPType.Normal)
            return Season.Of(call.Realm, ePvPType.Season).Numbered(Season.First) with { Number = 0 };
        Season running = Season.Of(call.Realm, type);
        return number > 0 ? running.Numbered(number) : running;
    }

    public static Ladder RunningSeason(Call call, ePvPType type) => Ladder.OfMatches(call, State.Read<Standing>(call), type, SeasonOf(call, type, number: 0));

    static Standing Settle(Call call)
    {
        var standing = State.Read<Standing>(call);
        List<Match> left = Match.Abandoned(call, MatchKind.PvP);
        foreach (Match match in left)
        {
            match.End(call, eBattleResult.Lose);
            standing.Count((ePvPType)match.Type, match.Season, eBattleResult.Lose);
        }
        if (left.Count > 0)
            State.Keep(call, standing);
        return standing;
    }

    /// <summary>Every few hours someone tries the player's defence. It costs nothing.</summary>
    static void TakeAttacks(Call call)
    {
        DateTime start = call.Account.Created.ToDateTime(), now = call.Realm.Clock.Now;
        string last = Match.Newest(call, MatchKind.PvPDefence, 1) is [var newest] ? newest.Opened : "";
        int slots = 1 + (int)(now - start).TotalHours / HoursBetweenAttacks;
        Citizen[] rivals = [.. call.OpponentsNear(call.Player.realMaxStageLevel).Take(60)];
        for (int slot = Math.Max(0, slots - CommonDefinition.RANKING_PAGING); slot < slots; slot++)
        {
            Draw when = new(call.Realm.Seed, Subject.Defence, call.Account.UserNo, slot), who = new(call.Realm.Seed, Subject.Defence, call.Account.UserNo, -slot);
            DateTime time = start.AddHours((slot + when.Share) * HoursBetweenAttacks);
            if (time > now || string.CompareOrdinal(time.ToStringTime(), last) <= 0)
                continue;
            Citizen rival = who.Of(rivals);
            eBattleResult result = rival.Factor * who.Between(0.8f, 1.2f) > 1f ? eBattleResult.Lose : eBattleResult.Win;
            Match.Store(call, MatchKind.PvPDefence, (int)ePvPType.Season, season: 0, rival.UserNo, time, result);
        }
    }

    static BattleLogInfoClass ToBattleLogEntry(Citizen other, ePvPType type, eBattleResult result, string date) => new()
    {
        pvpType = type,
        mainServer = other.People.MainServer,
        userNo = other.UserNo,
        nickname = other.Nickname,
        portraitIndex = other.Portrait,
        result = result,
        date = date,
    };
}
