namespace Vellicor.LocalServer;

/// <summary>What the player sees of a simulated player. Lists, profiles and battles take these values from here, so they always agree.</summary>
readonly record struct CitizenProfile(RequestContext Context, Citizen Citizen)
{
    /// <summary>
    /// The power calculated for a member of the player's guild is at least this fraction of the player's best power, before the member's own strength factor is
    /// applied.
    /// </summary>
    const float MinMemberPowerRatio = 0.85f;

    /// <summary>
    /// The power calculated for a member of the player's guild is at most this multiple of the player's best power, before the member's own strength factor is
    /// applied.
    /// </summary>
    const float MaxMemberPowerRatio = 1.15f;

    /// <summary>
    /// The power of simulated players is rounded down to steps of about three percent, so that a team mostly stays the same for a while. This is the number of
    /// steps in which the power grows by the factor e, about 2.72.
    /// </summary>
    const float PowerStepsPerLogarithm = 32f;

    /// <summary>
    /// Whether the simulated player must keep his power if he becomes an opponent in a match. Otherwise, the match makes him about as strong as the player. He
    /// keeps it if the player also meets him in the guild, on the stage map, on an island or in another match.
    /// </summary>
    public bool HasFixedPower => IsGuildMember || Context.MapCompanions.Contains(Citizen.UserNo) || Context.Rivals.Find(Citizen.UserNo) is not null;

    bool IsGuildMember => Context.GuildMembers.Contains(Citizen.UserNo);

    public Guild? Guild => Context.FindGuild(Citizen.UserNo);

    /// <summary>The hero who represents the simulated player in the guild.</summary>
    public eUnitID RepresentativeHero => TeamBuilder.ChooseHeroes(Citizen)[0];

    /// <summary>The power of the simulated player's team: <see cref="UsualPower"/>, unless a match or an island has set another value for a time.</summary>
    public long Power
    {
        get
        {
            Rival? rival = IsGuildMember ? null : Context.Rivals.Find(Citizen.UserNo);
            return rival?.power ?? UsualPower;
        }
    }

    /// <summary>The power of the simulated player's team as long as no match and no island has set another value.</summary>
    public long UsualPower
    {
        get
        {
            Yardstick yardstick = Context.PlayerStrength;
            float powerAtHighestStage = yardstick.EstimatePower(Citizen.HighestStage);
            if (IsGuildMember)
                powerAtHighestStage = Math.Clamp(powerAtHighestStage, MinMemberPowerRatio * yardstick.BestPower, MaxMemberPowerRatio * yardstick.BestPower);

            long power = RoundDownToStep(powerAtHighestStage * Citizen.StrengthFactor);
            if (!IsGuildMember)
                return power;
            long bestPowerAsMember = Context.Comrades.best.GetValueOrDefault(Citizen.UserNo);
            return Math.Max(power, bestPowerAsMember);
        }
    }

    static long RoundDownToStep(float power)
    {
        float step = MathF.Floor(MathF.Log(power) * PowerStepsPerLogarithm);
        return Math.Max(1, (long)MathF.Exp(step / PowerStepsPerLogarithm));
    }

    /// <summary>When the simulated player was last online or last wrote in a chat. Guild members sometimes answer between their visits.</summary>
    public string LastSeen
    {
        get
        {
            string lastVisit = Citizen.LastSeen.ToStringTime();
            string lastChatLine = ChatLog.GetTimeOfLastLine(Context, Citizen.UserNo);
            return ServerTimes.GetLater(lastVisit, lastChatLine);
        }
    }

    /// <summary>The best grade that the simulated player has reached in the recent seasons.</summary>
    public eRankGrade Badge
    {
        get
        {
            int userNo = Citizen.UserNo;
            int bestRank = Context.RecentSeasonRankings.Min(ranking => ranking.FindCitizen(userNo).Rank);
            return Ranking.GetGrade(bestRank);
        }
    }

    public int SeasonRank => Context.GetRanking(ePvPType.Season).FindCitizen(Citizen.UserNo).Rank;

    /// <summary>The simulated player's ratings, ranks and grades in all rankings.</summary>
    public MyPvPInfoClass PvPInfo
    {
        get
        {
            var results = new MyPvPInfoClass();
            for (var type = ePvPType.Normal; type <= Ranking.TypeOfStageRanking; type++)
            {
                var place = Context.GetRanking(type).FindCitizen(Citizen.UserNo);
                results.ranking[(int)type] = place.Rank;
                results.rating[(int)type] = place.Rating;
            }
            results.grade = [.. results.ranking.Select(Ranking.GetGrade)];
            var matchCounts = Citizen.MatchCounts;
            results.totalBattleWin = matchCounts.Won;
            results.totalBattleLose = matchCounts.Lost;
            return results;
        }
    }
}
