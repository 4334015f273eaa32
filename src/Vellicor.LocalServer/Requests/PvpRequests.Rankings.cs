namespace Vellicor.LocalServer;

/// <summary>Answers requests about rankings, the profiles of other players and respect.</summary>
static partial class PvpRequests
{
    /// <summary>How many seasons the game can show, with the present one.</summary>
    const int ShownSeasonCount = 5;

    /// <summary>The numbers and ends of the current seasons of all rankings.</summary>
    public static PvPInfoClass GetSeasons(RequestContext context)
    {
        var seasons = new PvPInfoClass();
        int[] seasonNumbers = seasons.seasonCount;
        for (var type = ePvPType.Season; type < ePvPType.Max; type++)
        {
            // The first entry belongs to ePvPType.Season. Normal matches, the only type before it, have no seasons.
            int index = type - ePvPType.Season;
            bool isNeverPlayed = type == ePvPType.TotalServerPvP;
            if (isNeverPlayed)
            {
                const string noDate = "";
                seasons.seasonFinishDate[index] = noDate;
                continue;
            }
            Season season = Season.GetCurrent(context.Realm, type);
            seasonNumbers[index] = season.Number;
            seasons.seasonFinishDate[index] = season.End.ToStringTime();
        }
        return seasons;
    }

    /// <summary>
    /// First counts matches as lost whose end the game hasn't reported. Then gets the player's results, and the player's ranks in all rankings.
    /// </summary>
    public static MyPvPInfoClass UpdateAndGetResults(RequestContext context)
    {
        Standing standing = CountAbandonedMatchesAsLost(context);
        var results = new MyPvPInfoClass { totalBattleWin = standing.won, totalBattleLose = standing.lost };
        const ePvPType firstRanking = ePvPType.Normal, lastRanking = Ranking.TypeOfStageRanking;
        for (ePvPType type = firstRanking; type <= lastRanking; type++)
        {
            Ranking ranking = context.GetRanking(type);
            results.rating[(int)type] = ranking.PlayerRating ?? 0;
            results.ranking[(int)type] = ranking.PlayerRank;
            results.grade[(int)type] = Ranking.GetGrade(ranking.PlayerRank);
        }
        return results;
    }

    public static RankingDataClass GetRankingPage(RequestContext context, RequestRankingClass request)
    {
        Standing standing = CountAbandonedMatchesAsLost(context);
        Season season = GetRequestedSeason(context, request.pvpType, request.seasonCount);
        return Ranking.CreateByMatches(context, standing, request.pvpType, season).GetPage(context, request.pvpType, request.page);
    }

    public static RankingDataClass GetStageRankingPage(RequestContext context, RequestRankingClass request) =>
        Ranking.CreateByStage(context).GetPage(context, ePvPType.Normal, request.page);

    /// <summary>What others may see of a player, who can be a simulated player or an account on this machine.</summary>
    /// <param name="request">Its main server can be 0 for the player's own.</param>
    public static SaveDataClass GetUserInfo(RequestContext context, RequestUserInfoClass request)
    {
        int mainServer = request.mainServer == 0 ? context.MainServer : request.mainServer;
        if (new Citizens(context.Realm, mainServer).Find(request.userNo) is { } simulatedPlayer)
            return TeamBuilder.CreatePublicSave(new CitizenProfile(context, simulatedPlayer), request.userInfoType);

        Account? realPlayer = Account.GetAll(context.Database, mainServer).Find(account => account.UserNo == request.userNo);
        if (realPlayer is null)
            throw new Refusal("There is no such player.");
        return Saves.GetNewest(context, realPlayer) ?? throw new Refusal("This player has not played yet.");
    }

    /// <summary>The saves of several players of this main server, which contain their teams. They have the same order as the user numbers.</summary>
    public static SaveDataClass[] GetTeams(RequestContext context, IEnumerable<int> userNos) =>
        [.. userNos.Select(userNo => GetUserInfo(context, new RequestUserInfoClass { userNo = userNo }))];

    public static SeasonBestUserClass GetSeasonLeader(RequestContext context)
    {
        if (IsSeasonLeader(context))
            return new() { userNo = context.Account.UserNo, nickname = context.Player.nickName, portrait = context.Player.portraitIndex };
        Citizen leader = context.GetRanking(ePvPType.Season).Leader;
        return new() { userNo = leader.UserNo, nickname = leader.Nickname, portrait = leader.Portrait };
    }

    /// <summary>Whether the player leads the present season. Only the leader has the best grade.</summary>
    public static bool IsSeasonLeader(RequestContext context) => GetSeasonGrade(context) == eRankGrade.Challenger;

    static eRankGrade GetSeasonGrade(RequestContext context) => Ranking.GetGrade(context.GetRanking(ePvPType.Season).PlayerRank);

    /// <summary>If the player leads the season, stores since what time of this day. Does nothing if this was stored today already.</summary>
    public static void RecordSeasonLead(RequestContext context)
    {
        var daily = State.Read<Daily>(context);
        DateTime now = context.Now;
        if (daily.HasLedOn(now) || !IsSeasonLeader(context))
            return;

        DateTime midnight = now.Date;
        Match? lastMatch = Match.GetNewest(context, MatchKind.PvP, count: 1).FirstOrDefault();
        // The player leads now, and only a match can bring the player into the lead. So without a match today, the player has led since midnight.
        bool mayHaveTakenLeadToday = lastMatch is not null && lastMatch.StartTime.ToDateTime() >= midnight;
        daily.AddLead(since: mayHaveTakenLeadToday ? now : midnight);
        State.Write(context, daily);
    }

    /// <summary>Stores the best grade of all seasons that have ended.</summary>
    /// <returns>The grade that the player wears as a badge: the stored one, or that of the present season while it is better.</returns>
    public static eRankGrade StoreBestGradeAndGetBadge(RequestContext context)
    {
        var standing = State.Read<Standing>(context);
        Season currentSeason = Season.GetCurrent(context.Realm, ePvPType.Season);
        IEnumerable<SeasonResult> endedSeasons = standing.results.Where(result => result.type == ePvPType.Season && result.season < currentSeason.Number);
        foreach (SeasonResult result in endedSeasons)
        {
            Season season = currentSeason.WithNumber(result.season);
            int rank = Ranking.CreateByMatches(context, standing, ePvPType.Season, season).PlayerRank;
            standing.best = GetBetterGrade(standing.best, Ranking.GetGrade(rank));
        }
        State.Write(context, standing);
        return GetBetterGrade(standing.best, GetSeasonGrade(context));
    }

    static eRankGrade GetBetterGrade(eRankGrade first, eRankGrade second) => first > second ? first : second;

    /// <summary>The rankings of the seasons that the game can show, the present one last.</summary>
    public static Ranking[] GetRecentSeasonRankings(RequestContext context)
    {
        var standing = State.Read<Standing>(context);
        Season currentSeason = Season.GetCurrent(context.Realm, ePvPType.Season);
        return [.. Enumerable.Range(currentSeason.Number - ShownSeasonCount + 1, ShownSeasonCount)
            .Select(number => Ranking.CreateByMatches(context, standing, ePvPType.Season, currentSeason.WithNumber(number)))];
    }

    public static Ranking GetCurrentRanking(RequestContext context, ePvPType type) =>
        Ranking.CreateByMatches(context, State.Read<Standing>(context), type, GetCurrentSeason(context, type));

    /// <summary>The season that the game asks for: one by its number, or the present one for 0.</summary>
    static Season GetRequestedSeason(RequestContext context, ePvPType type, int number)
    {
        Season currentSeason = GetCurrentSeason(context, type);
        bool hasSeasons = type != ePvPType.Normal;
        return hasSeasons && number > 0 ? currentSeason.WithNumber(number) : currentSeason;
    }

    static Season GetCurrentSeason(RequestContext context, ePvPType type) =>
        type == ePvPType.Normal ? GetSeasonOfNormalMatches(context) : Season.GetCurrent(context.Realm, type);

    /// <summary>
    /// Normal matches have no seasons. Their ranking uses the time of the world's first season: the ratings of simulated players rise until its end.
    /// </summary>
    static Season GetSeasonOfNormalMatches(RequestContext context)
    {
        Season firstSeason = Season.GetCurrent(context.Realm, ePvPType.Season).WithNumber(Season.FirstNumber);
        return firstSeason with { Number = 0 };
    }

    /// <summary>Lets the player pay respect to somebody else once a day. The game gives a reward for it.</summary>
    public static string PayRespect(RequestContext context, RequestDoRespectClass request)
    {
        int today = context.Now.ToDayNumber();
        bool hasPaidToday = State.Read<Daily>(context).respectedOn == today;
        if (hasPaidToday || request.respectTargetUserNo == context.Account.UserNo)
            throw new Refusal("Respect is paid once a day, and to others.");
        Daily.StoreClaim(context, daily => daily.respectedOn = today);
        return "OK";
    }

    public static RespectLogClass GetRespectLog(RequestContext context) => new() { logList = [.. GetRespects(context, State.Read<Daily>(context))] };

    /// <summary>The simulated players who have paid respect to the player, the latest first. They only do so while the player leads the season.</summary>
    public static IEnumerable<RespectLogInfoClass> GetRespects(RequestContext context, Daily daily)
    {
        var respects = new List<(Citizen Citizen, DateTime Time)>();
        List<double> startsOfLeadsInDays = daily.ledOn;
        foreach (double startOfLeadInDays in startsOfLeadsInDays)
        {
            int dayNumber = (int)startOfLeadInDays;
            double startOfLeadInTicks = startOfLeadInDays * TimeSpan.TicksPerDay;
            foreach (var (citizen, time) in GetPossibleRespects(context, dayNumber))
            {
                bool wasLeading = time.Ticks >= startOfLeadInTicks;
                if (wasLeading && time <= context.Now)
                    respects.Add((citizen, time));
            }
        }
        return respects.OrderByDescending(respect => respect.Time).Select(respect => new RespectLogInfoClass
        {
            userNo = respect.Citizen.UserNo,
            userNickName = respect.Citizen.Nickname,
            portrait = respect.Citizen.Portrait,
            date = respect.Time.ToStringTime(),
        });
    }

    /// <summary>
    /// The simulated players who pay respect to the player on a day if the player leads the season all day long: one in each hour from the morning on.
    /// </summary>
    static IEnumerable<(Citizen Citizen, DateTime Time)> GetPossibleRespects(RequestContext context, int dayNumber)
    {
        const int minCitizens = 3, maxCitizens = 10, firstHour = 8;
        DateTime midnight = ServerTimes.GetStartOfDay(dayNumber);
        var randomOfPlayer = new StableRandom(context.Seed, RandomSubject.Respect, context.Account.UserNo, dayNumber);
        int count = minCitizens + randomOfPlayer.GetInt(maxCitizens - minCitizens + 1);
        for (int i = 0; i < count; i++)
        {
            var randomSharedByAllPlayers = new StableRandom(context.Seed, RandomSubject.Respect, dayNumber, i);
            Citizen citizen = context.Citizens[randomSharedByAllPlayers.GetInt(Citizens.Count)];
            yield return (citizen, citizen.GetActionTimeIn(midnight.AddHours(firstHour + i)));
        }
    }
}
