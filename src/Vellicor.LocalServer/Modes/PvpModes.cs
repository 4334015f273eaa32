namespace Vellicor.LocalServer;

/// <summary>Answers requests about matches against other players: searching an opponent, results and the log.</summary>
static partial class PvpModes
{
    /// <summary>The opponent is chosen from this many citizens.</summary>
    const int CandidateCount = 5;

    /// <summary>The opponents of this many last matches aren't chosen again.</summary>
    const int RecentOpponents = 3;

    /// <summary>How far the power of an opponent may be from the wanted one.</summary>
    const float MinPowerRatio = 0.9f;
    const float MaxPowerRatio = 1.1f;

    /// <summary>How often citizens attack the player.</summary>
    const int HoursBetweenAttacks = 3;

    /// <summary>Attackers are chosen from this many citizens, whose records are nearest to the player's.</summary>
    const int AttackerCount = 60;

    /// <summary>Dungeon floors for which there is an opponent of its own.</summary>
    const int MaxDungeonFloor = 100;

    /// <summary>
    /// Finds an opponent near the player's record. The wanted power follows from the player's results. If too few citizens have it, for example after a
    /// rebirth, the chosen one gets it until tomorrow.
    /// </summary>
    public static SearchPvPResultClass SearchPvP(RequestContext context, RequestSearchPvPClass request)
    {
        ePvPType type = request.pvpType;
        bool isPlayable = type is >= ePvPType.Normal and < ePvPType.Max and not ePvPType.TotalServerPvP;
        if (!isPlayable || !Bracket.Get(type).Contains(context.Player.realMaxStageLevel))
            throw new Refusal("This player is not in the bracket.");

        Season season = GetSeason(context, type, number: 0);
        LoseAbandonedMatches(context);
        List<Match> newestMatches = Match.GetNewest(context, MatchKind.PvP, MatchDifficulty.MatchesConsidered);
        bool isForSeason = type == ePvPType.Season;
        float powerRatio = MatchDifficulty.GetNextRatio(newestMatches.Where(match => (match.Type == (int)ePvPType.Season) == isForSeason));
        float wantedPower = context.Yardstick.own * powerRatio;
        int[] recentOpponents = [.. newestMatches.Take(RecentOpponents).Select(match => match.Opponent)];
        CitizenProfile opponent = ChooseOpponent(context, type, recentOpponents, wantedPower);
        return new()
        {
            pvpNo = Match.Create(context, MatchKind.PvP, (int)type, season.Number, opponent.Citizen.UserNo, powerRatio),
            opponent = TeamBuilder.CreatePublicSave(opponent),
        };
    }

    static CitizenProfile ChooseOpponent(RequestContext context, ePvPType type, int[] recentOpponents, float wantedPower)
    {
        // Citizens are preferred whose power can be changed, and then those who take part in the same ranking.
        Ranking ranking = context.GetRanking(type);
        CitizenProfile[] candidates =
        [
            .. context.GetOpponentsNear(context.Player.realMaxStageLevel)
                .Where(citizen => Bracket.Get(type).Contains(citizen.RecordStage) && !recentOpponents.Contains(citizen.UserNo))
                .Select(citizen => new CitizenProfile(context, citizen))
                .OrderBy(profile => profile.HasFixedPower)
                .ThenBy(profile => ranking.FindCitizen(profile.Citizen.UserNo).Rank == CommonDefinition.NOT_RANKED),
        ];
        float minPower = wantedPower * MinPowerRatio;
        float maxPower = wantedPower * MaxPowerRatio;
        CitizenProfile[] fittingCandidates = [.. candidates.Where(profile => profile.Power >= minPower && profile.Power <= maxPower).Take(CandidateCount)];
        bool areEnough = fittingCandidates.Length == CandidateCount;

        var random = new StableRandom(context.Seed, RandomSubject.Opponent, context.Account.UserNo, context.Now.Ticks);
        CitizenProfile opponent = random.Pick(areEnough ? fittingCandidates : candidates[..CandidateCount]);
        if (!fittingCandidates.Contains(opponent))
            context.Rivals.FixPower(context, context.Now.Date.AddDays(1), (opponent.Citizen.UserNo, (long)wantedPower));
        return opponent;
    }

    public static string SendPvPWin(RequestContext context, RequestSendPvPWinClass request)
    {
        Match match = Match.Get(context, MatchKind.PvP, request.pvpNo);
        if (match.Result == eBattleResult.Win)
            return "OK";

        var standing = State.Read<Standing>(context);
        // The match counted as lost while the game didn't report its end.
        if (match.Result == eBattleResult.Lose)
            standing.AddMatch((ePvPType)match.Type, match.Season, eBattleResult.Lose, times: -1);
        standing.AddMatch((ePvPType)match.Type, match.Season, eBattleResult.Win);
        match.SetResult(context, eBattleResult.Win);
        State.Write(context, standing);
        return "OK";
    }

    /// <summary>Counts the matches as lost whose end the game hasn't reported.</summary>
    /// <returns>The player's results with these matches.</returns>
    static Standing LoseAbandonedMatches(RequestContext context)
    {
        var standing = State.Read<Standing>(context);
        List<Match> abandonedMatches = Match.GetAbandoned(context, MatchKind.PvP);
        foreach (Match match in abandonedMatches)
        {
            match.SetResult(context, eBattleResult.Lose);
            standing.AddMatch((ePvPType)match.Type, match.Season, eBattleResult.Lose);
        }
        if (abandonedMatches.Count > 0)
            State.Write(context, standing);
        return standing;
    }

    /// <summary>
    /// Undoes matches of which no save knows. The game saves as soon as a match starts, so it must have ended before the match could begin, and its ticket is
    /// still there.
    /// </summary>
    public static void UndoUnsavedMatches(RequestContext context)
    {
        var standing = State.Read<Standing>(context);
        foreach (Match match in Match.GetUnsaved(context, MatchKind.PvP))
        {
            var type = (ePvPType)match.Type;
            if (match.Result is not null)
                standing.AddMatch(type, match.Season, eBattleResult.Lose, times: -1);
            match.Delete(context);
            // Without any match, the player takes no part in the season.
            if (!Match.HasFought(context, MatchKind.PvP, match.Type, match.Season))
                standing.results.RemoveAll(result => result.type == type && result.season == match.Season);
        }
        State.Write(context, standing);
    }

    /// <summary>The newest matches of the player, or the newest attacks of citizens on the player.</summary>
    public static BattleLogDataClass BattleLogList(RequestContext context, RequestBattleLogClass request)
    {
        SimulateAttacks(context);
        MatchKind kind = request.logType == eBattleLogType.Attack ? MatchKind.PvP : MatchKind.PvPDefence;
        return new()
        {
            battleLogList = [.. Match.GetNewestEnded(context, kind, CommonDefinition.RANKING_PAGING).Select(match => CreateLogEntry(context, match))],
        };
    }

    /// <summary>Calculates the attacks of citizens since the last look. They cost the player nothing.</summary>
    static void SimulateAttacks(RequestContext context)
    {
        DateTime firstAttack = context.Account.Created.ToDateTime();
        DateTime now = context.Now;
        string lastTime = Match.GetNewest(context, MatchKind.PvPDefence, count: 1).FirstOrDefault()?.Opened ?? "";
        int attackCount = 1 + (int)(now - firstAttack).TotalHours / HoursBetweenAttacks;
        Citizen[] possibleAttackers = [.. context.GetOpponentsNear(context.Player.realMaxStageLevel).Take(AttackerCount)];
        // The log shows only the newest attacks, so no earlier ones are needed.
        for (int attack = Math.Max(0, attackCount - CommonDefinition.RANKING_PAGING); attack < attackCount; attack++)
        {
            var randomTime = new StableRandom(context.Seed, RandomSubject.Defence, context.Account.UserNo, attack);
            DateTime time = firstAttack.AddHours((attack + randomTime.Ratio) * HoursBetweenAttacks);
            bool isStored = string.CompareOrdinal(time.ToStringTime(), lastTime) <= 0;
            if (time > now || isStored)
                continue;

            var random = new StableRandom(context.Seed, RandomSubject.Defence, context.Account.UserNo, -attack);
            Citizen attacker = random.Pick(possibleAttackers);
            float luck = random.GetFloat(0.8f, 1.2f);
            bool isLost = attacker.StrengthFactor * luck > 1f;
            eBattleResult result = isLost ? eBattleResult.Lose : eBattleResult.Win;
            Match.AddEnded(context, MatchKind.PvPDefence, (int)ePvPType.Season, season: 0, attacker.UserNo, time, result);
        }
    }

    static BattleLogInfoClass CreateLogEntry(RequestContext context, Match match)
    {
        Citizen opponent = context.Citizens.Find(match.Opponent)!.Value;
        return new()
        {
            pvpType = (ePvPType)match.Type,
            mainServer = opponent.MainServer,
            userNo = opponent.UserNo,
            nickname = opponent.Nickname,
            portraitIndex = opponent.Portrait,
            result = match.Result!.Value,
            date = match.Opened,
        };
    }

    /// <summary>The opponent on a floor of the basement dungeon: a citizen near the player's record, another one on each floor.</summary>
    public static SearchPvPResultClass RequestBasementDungeonEnemy(RequestContext context, RequestBasementDungeonEnemy request)
    {
        int recordStage = Math.Max(1, request.myRealMaxClearStage);
        Citizen opponent = context.GetOpponentsNear(recordStage).ElementAt(Math.Clamp(request.stage, 1, MaxDungeonFloor));
        return new() { opponent = TeamBuilder.CreatePublicSave(new(context, opponent)) };
    }
}
