namespace Vellicor.LocalServer;

/// <summary>Answers requests about matches against other players: searching an opponent, results and the log.</summary>
static partial class PvpRequests
{
    /// <summary>The opponent is chosen from this many simulated players.</summary>
    const int CandidateCount = 5;

    /// <summary>The number of latest matches whose opponents aren't chosen again.</summary>
    const int RecentOpponents = 3;

    /// <summary>A simulated player attacks the player once within this many hours.</summary>
    const int HoursBetweenAttacks = 3;

    /// <summary>How many of the newest attacks are simulated: as many as the log shows.</summary>
    const int ShownAttacks = CommonDefinition.RANKING_PAGING;

    /// <summary>The last floor of the basement dungeon with an opponent of its own. On all higher floors, the same opponent waits.</summary>
    const int LastFloorWithOwnOpponent = 100;

    /// <summary>
    /// Finds an opponent whose highest stage is near the player's. How strong the opponent should be follows from the player's last results. If too few
    /// simulated players are that strong, the chosen one gets the wanted power until midnight.
    /// </summary>
    public static SearchPvPResultClass FindOpponent(RequestContext context, RequestSearchPvPClass request)
    {
        ePvPType type = request.pvpType;
        bool isPlayable = type is >= ePvPType.Normal and < ePvPType.Max and not ePvPType.TotalServerPvP;
        if (!isPlayable || !Bracket.Get(type).Contains(context.Player.realMaxStageLevel))
            throw new Refusal("This player is not in the bracket.");

        Season season = GetCurrentSeason(context, type);
        CountAbandonedMatchesAsLost(context);
        List<Match> newestMatches = Match.GetNewest(context, MatchKind.PvP, MatchDifficulty.MatchesConsidered);
        bool isSeasonRequested = type == ePvPType.Season;    // matches for the season and all others have a difficulty of their own
        IEnumerable<Match> matchesOfSameKind = newestMatches.Where(match => IsForSeason(match) == isSeasonRequested);
        float powerRatio = MatchDifficulty.GetNextPowerRatio(matchesOfSameKind);
        float wantedPower = context.PlayerStrength.CurrentPower * powerRatio;
        int[] recentOpponents = [.. newestMatches.Take(RecentOpponents).Select(match => match.OpponentNo)];
        CitizenProfile opponent = ChooseOpponent(context, type, recentOpponents, wantedPower);
        return new()
        {
            pvpNo = Match.Create(context, MatchKind.PvP, (int)type, season.Number, opponent.Citizen.UserNo, powerRatio),
            opponent = TeamBuilder.CreatePublicSave(opponent),
        };
    }

    static bool IsForSeason(Match match) => match.Type == (int)ePvPType.Season;

    static CitizenProfile ChooseOpponent(RequestContext context, ePvPType type, int[] recentOpponents, float wantedPower)
    {
        CitizenProfile[] candidates = FindCandidates(context, type, recentOpponents);
        CitizenProfile[] fittingCandidates = [.. candidates.Where(profile => MatchDifficulty.IsSuitable(profile.Power, wantedPower)).Take(CandidateCount)];
        bool areEnoughFitting = fittingCandidates.Length == CandidateCount;
        CitizenProfile[] choices = areEnoughFitting ? fittingCandidates : candidates[..CandidateCount];

        var random = new StableRandom(context.Seed, RandomSubject.Opponent, context.Account.UserNo, context.Now.Ticks);
        CitizenProfile opponent = random.Pick(choices);
        bool hasWantedPower = fittingCandidates.Contains(opponent);
        if (!hasWantedPower)
        {
            DateTime tomorrow = context.Now.Date.AddDays(1);
            context.Rivals.SetPowerUntil(context, tomorrow, (opponent.Citizen.UserNo, (long)wantedPower));
        }
        return opponent;
    }

    /// <summary>
    /// The simulated players who can be the opponent in a match of this type, the best choice first. Those whom the player meets nowhere else come first,
    /// because their power may be changed for the match. Then counts whether they take part in the ranking of this type, and then how near their highest stage
    /// is to the player's.
    /// </summary>
    static CitizenProfile[] FindCandidates(RequestContext context, ePvPType type, int[] recentOpponents)
    {
        Ranking ranking = context.GetRanking(type);
        IEnumerable<CitizenProfile> profiles = context.GetOpponentsNear(context.Player.realMaxStageLevel)
            .Where(citizen => Bracket.Get(type).Contains(citizen.HighestStage) && !recentOpponents.Contains(citizen.UserNo))
            .Select(citizen => new CitizenProfile(context, citizen));
        return [.. profiles.OrderByDescending(HasAdaptablePower).ThenByDescending(IsRanked)];

        bool HasAdaptablePower(CitizenProfile profile) => !profile.HasFixedPower;
        bool IsRanked(CitizenProfile profile) => ranking.FindCitizen(profile.Citizen.UserNo).Rank != CommonDefinition.NOT_RANKED;
    }

    public static string CountReportedWin(RequestContext context, RequestSendPvPWinClass request)
    {
        Match match = Match.Get(context, MatchKind.PvP, request.pvpNo);
        bool isWinCountedAlready = match.Result == eBattleResult.Win;
        if (isWinCountedAlready)
            return "OK";

        var standing = State.Read<Standing>(context);
        var type = (ePvPType)match.Type;
        bool countedAsLostUntilNow = match.Result == eBattleResult.Lose;
        if (countedAsLostUntilNow)
            standing.RemoveDefeat(type, match.SeasonNumber);
        standing.AddWin(type, match.SeasonNumber);
        match.SetResult(context, eBattleResult.Win);
        State.Write(context, standing);
        return "OK";
    }

    /// <summary>Counts the matches as lost whose end the game hasn't reported.</summary>
    /// <returns>The player's results with these matches.</returns>
    static Standing CountAbandonedMatchesAsLost(RequestContext context)
    {
        var standing = State.Read<Standing>(context);
        List<Match> abandonedMatches = Match.GetAbandoned(context, MatchKind.PvP);
        foreach (Match match in abandonedMatches)
        {
            match.SetResult(context, eBattleResult.Lose);
            standing.AddDefeat((ePvPType)match.Type, match.SeasonNumber);
        }
        if (abandonedMatches.Count > 0)
            State.Write(context, standing);
        return standing;
    }

    /// <summary>
    /// Undoes matches that no save contains. The game saves as soon as a match starts. So without a save, the game was closed before the match could begin,
    /// and the save that the player loads still contains the ticket.
    /// </summary>
    public static void UndoMatchesMissingInSave(RequestContext context)
    {
        var standing = State.Read<Standing>(context);
        foreach (Match match in Match.GetUnwonMissingInSave(context, MatchKind.PvP))
        {
            var type = (ePvPType)match.Type;
            bool isCountedAsLost = match.Result == eBattleResult.Lose;
            if (isCountedAsLost)
                standing.RemoveDefeat(type, match.SeasonNumber);
            match.Delete(context);

            bool hasOtherMatchInSeason = Match.HasFought(context, MatchKind.PvP, match.Type, match.SeasonNumber);
            if (!hasOtherMatchInSeason)
                standing.results.RemoveAll(result => result.type == type && result.season == match.SeasonNumber);
        }
        State.Write(context, standing);
    }

    /// <summary>
    /// The matches that the player has started if the request asks for them. Otherwise, the attacks of simulated players on the player. The newest come first.
    /// </summary>
    public static BattleLogDataClass GetBattleLog(RequestContext context, RequestBattleLogClass request)
    {
        SimulateAttacks(context);
        MatchKind kind = request.logType == eBattleLogType.Attack ? MatchKind.PvP : MatchKind.PvPDefence;
        return new()
        {
            battleLogList = [.. Match.GetNewestEnded(context, kind, ShownAttacks).Select(match => CreateLogEntry(context, match))],
        };
    }

    /// <summary>Calculates and stores the attacks of simulated players since the newest stored one. They cost the player nothing.</summary>
    static void SimulateAttacks(RequestContext context)
    {
        DateTime accountCreated = context.Account.Created.ToDateTime();
        DateTime now = context.Now;
        int currentIntervalIndex = (int)(now - accountCreated).TotalHours / HoursBetweenAttacks;
        // The log shows only the newest attacks, so no earlier ones are needed.
        int firstShownIndex = Math.Max(0, currentIntervalIndex - (ShownAttacks - 1));
        string newestStoredTime = Match.GetNewest(context, MatchKind.PvPDefence, count: 1).FirstOrDefault()?.StartTime ?? "";
        for (int intervalIndex = firstShownIndex; intervalIndex <= currentIntervalIndex; intervalIndex++)
        {
            DateTime time = GetTimeOfAttackIn(intervalIndex, context, accountCreated);
            bool hasHappened = time <= now;
            bool isStoredAlready = string.CompareOrdinal(time.ToStringTime(), newestStoredTime) <= 0;
            if (hasHappened && !isStoredAlready)
                SimulateAttack(context, intervalIndex, time);
        }
    }

    /// <summary>The time of an attack. The account's age is divided into intervals of some hours, and there is one attack at some moment of each.</summary>
    static DateTime GetTimeOfAttackIn(int intervalIndex, RequestContext context, DateTime accountCreated)
    {
        float partOfInterval = new StableRandom(context.Seed, RandomSubject.Defence, context.Account.UserNo, salt: intervalIndex).GetFloat();
        return accountCreated.AddHours((intervalIndex + partOfInterval) * HoursBetweenAttacks);
    }

    static void SimulateAttack(RequestContext context, int intervalIndex, DateTime time)
    {
        const float strengthOfPlayer = 1f, minLuck = 0.8f, maxLuck = 1.2f;
        long saltOfTime = intervalIndex;    // GetTimeOfAttackIn uses it
        long saltOfAttacker = StableRandom.GetOtherSalt(saltOfTime);
        var random = new StableRandom(context.Seed, RandomSubject.Defence, context.Account.UserNo, saltOfAttacker);
        Citizen attacker = random.Pick(context.PossibleAttackers);
        bool isPlayerDefeated = attacker.StrengthFactor * random.GetFloat(minLuck, maxLuck) > strengthOfPlayer;
        eBattleResult result = isPlayerDefeated ? eBattleResult.Lose : eBattleResult.Win;
        Match.AddEnded(context, MatchKind.PvPDefence, (int)ePvPType.Season, seasonNumber: 0, attacker.UserNo, time, result);
    }

    static BattleLogInfoClass CreateLogEntry(RequestContext context, Match match)
    {
        Citizen opponent = context.Citizens.Find(match.OpponentNo)!.Value;
        return new()
        {
            pvpType = (ePvPType)match.Type,
            mainServer = opponent.MainServer,
            userNo = opponent.UserNo,
            nickname = opponent.Nickname,
            portraitIndex = opponent.Portrait,
            result = match.Result!.Value,
            date = match.StartTime,
        };
    }

    /// <summary>
    /// Finds the opponent on a floor of the basement dungeon: a simulated player whose highest cleared stage is near the player's. Each floor up to
    /// <see cref="LastFloorWithOwnOpponent"/> has another opponent.
    /// </summary>
    public static SearchPvPResultClass FindOpponentInBasement(RequestContext context, RequestBasementDungeonEnemy request)
    {
        int highestStage = Math.Max(1, request.myRealMaxClearStage);
        Citizen opponent = context.GetOpponentsNear(highestStage).ElementAt(Math.Clamp(request.stage, 1, LastFloorWithOwnOpponent));
        return new() { opponent = TeamBuilder.CreatePublicSave(new CitizenProfile(context, opponent)) };
    }
}
