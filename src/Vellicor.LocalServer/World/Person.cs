namespace Vellicor.LocalServer;

/// <summary>
/// A citizen as the player meets them. Rankings, lists, profiles and battles all ask here: it is the same person everywhere.
/// </summary>
readonly record struct Person(Call Call, Citizen Who)
{
    /// <summary>Members keep up with the player, though not quite, however fast that is; and none is far ahead.</summary>
    const float LeastOfMates = 0.85f, MostOfMates = 1.15f;

    /// <summary>Steps of three percent, so that a team that was built once can be met again.</summary>
    const float StepsOfPower = 32f;

    /// <summary>Their strength can't be fitted to a match: they hold an island, or fight beside the player.</summary>
    public bool IsBound => Call.Mates.Contains(Who.UserNo) || Call.Companions.Contains(Who.UserNo) || Call.Rivals.Find(Who.UserNo) is not null;

    public Guild? Guild => Call.GuildOf(Who.UserNo);

    /// <summary>The hero that stands for them.</summary>
    public eUnitID Hero => Armies.Choose(Who)[0];

    /// <summary>The strength of their team, in whatever they do.</summary>
    public long Power => !Call.Mates.Contains(Who.UserNo) && Call.Rivals.Find(Who.UserNo) is { } rival ? rival.power : UsualPower;

    /// <summary>When nothing is under way with the player.</summary>
    public long UsualPower
    {
        get
        {
            bool isMate = Call.Mates.Contains(Who.UserNo);
            float usual = Call.Yardstick.EstimatePower(Who.RecordStage);
            if (isMate)
                usual = Math.Clamp(usual, LeastOfMates * Call.Yardstick.Best, MostOfMates * Call.Yardstick.Best);
            long power = Math.Max(1, (long)MathF.Exp(MathF.Floor(MathF.Log(usual * Who.Factor) * StepsOfPower) / StepsOfPower));
            return isMate ? Math.Max(power, Call.Comrades.best.GetValueOrDefault(Who.UserNo)) : power;
        }
    }

    /// <summary>Also between their visits: in a guild somebody answers at any hour.</summary>
    public string LastSeen => new[] { Who.LastSeen.ToStringTime(), Talk.LastTime(Call, Who.UserNo) }.Max(StringComparer.Ordinal)!;

    /// <summary>The best grade of the last seasons is worn as a badge.</summary>
    public eRankGrade Badge
    {
        get
        {
            int no = Who.UserNo;
            return Ladder.GradeOf(Call.KnownSeasons.Min(season => season.Find(no).Place));
        }
    }

    /// <summary>The place in the running season.</summary>
    public int Place => Call.LadderOf(ePvPType.Season).Find(Who.UserNo).Place;

    public MyPvPInfoClass Matches
    {
        get
        {
            var info = new MyPvPInfoClass();
            for (var type = ePvPType.Normal; type <= ePvPType.Max; type++)
                (info.ranking[(int)type], info.rating[(int)type]) = Call.LadderOf(type).Find(Who.UserNo);
            info.grade = [.. info.ranking.Select(Ladder.GradeOf)];
            (info.totalBattleWin, info.totalBattleLose) = Who.Battles;
            return info;
        }
    }
}
