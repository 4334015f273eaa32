namespace Vellicor.LocalServer;

/// <summary>
/// A citizen as the player meets them. Rankings, lists, profiles and battles all ask here: it is the same person everywhere.
/// </summary>
readonly record struct CitizenProfile(RequestContext Context, Citizen Citizen)
{
    /// <summary>Members keep up with the player, though not quite, however fast that is; and none is far ahead.</summary>
    const float LeastOfMates = 0.85f, MostOfMates = 1.15f;

    /// <summary>Steps of three percent, so that a team that was built once can be met again.</summary>
    const float StepsOfPower = 32f;

    /// <summary>Their strength can't be fitted to a match: they hold an island, or fight beside the player.</summary>
    public bool HasFixedPower => Context.GuildMembers.Contains(Citizen.UserNo) || Context.MapCompanions.Contains(Citizen.UserNo) || Context.Rivals.Find(Citizen.UserNo) is not null;

    public Guild? Guild => Context.FindGuild(Citizen.UserNo);

    /// <summary>The hero that stands for them.</summary>
    public eUnitID RepresentativeHero => TeamBuilder.ChooseHeroes(Citizen)[0];

    /// <summary>The strength of their team, in whatever they do.</summary>
    public long Power => !Context.GuildMembers.Contains(Citizen.UserNo) && Context.Rivals.Find(Citizen.UserNo) is { } rival ? rival.power : UsualPower;

    /// <summary>When nothing is under way with the player.</summary>
    public long UsualPower
    {
        get
        {
            bool isMate = Context.GuildMembers.Contains(Citizen.UserNo);
            float usual = Context.Yardstick.EstimatePower(Citizen.RecordStage);
            if (isMate)
                usual = Math.Clamp(usual, LeastOfMates * Context.Yardstick.BestPower, MostOfMates * Context.Yardstick.BestPower);
            long power = Math.Max(1, (long)MathF.Exp(MathF.Floor(MathF.Log(usual * Citizen.StrengthFactor) * StepsOfPower) / StepsOfPower));
            return isMate ? Math.Max(power, Context.Comrades.best.GetValueOrDefault(Citizen.UserNo)) : power;
        }
    }

    /// <summary>Also between their visits: in a guild somebody answers at any hour.</summary>
    public string LastSeen => new[] { Citizen.LastSeen.ToStringTime(), ChatLog.GetLastTime(Context, Citizen.UserNo) }.Max(StringComparer.Ordinal)!;

    /// <summary>The best grade of the last seasons is worn as a badge.</summary>
    public eRankGrade Badge
    {
        get
        {
            int no = Citizen.UserNo;
            return Ranking.GetGrade(Context.RecentSeasonRankings.Min(season => season.FindCitizen(no).Place));
        }
    }

    /// <summary>The place in the running season.</summary>
    public int SeasonRank => Context.GetRanking(ePvPType.Season).FindCitizen(Citizen.UserNo).Place;

    public MyPvPInfoClass PvPInfo
    {
        get
        {
            var info = new MyPvPInfoClass();
            for (var type = ePvPType.Normal; type <= ePvPType.Max; type++)
                (info.ranking[(int)type], info.rating[(int)type]) = Context.GetRanking(type).FindCitizen(Citizen.UserNo);
            info.grade = [.. info.ranking.Select(Ranking.GetGrade)];
            (info.totalBattleWin, info.totalBattleLose) = Citizen.MatchCounts;
            return info;
        }
    }
}
