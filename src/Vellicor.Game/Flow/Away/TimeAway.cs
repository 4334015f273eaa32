namespace Vellicor.Game;

/// <summary>What the heroes did and earned while nobody played.</summary>
/// <param name="Total">Seconds that count.</param>
/// <param name="DoubleSpeed">Of these, the seconds at double speed, after triple speed.</param>
/// <param name="TripleSpeed">At triple speed.</param>
/// <param name="DoubleGold">With the gold booster.</param>
public sealed record TimeAway(long Total, long DoubleSpeed, long TripleSpeed, long DoubleGold)
{
    public const long MaxSeconds = 6 * Util.DaySeconds;

    /// <summary>Shorter absences pay nothing.</summary>
    public const int MinMinutes = 10;

    const long FirstGold = 100, SilverForGold = 5, PointTime = 1_200;

    /// <summary>Seconds in which the mines and boxes on the map stood still, too. In the others they brought what they always bring.</summary>
    public long WithoutMines { get; init; } = Total;

    /// <summary>The same of quests.</summary>
    public long WithoutQuests { get; init; } = Total;

    public static TimeAway SinceLastSave(UserData player) =>
        Since(player.GetBeforeLastSaveTime(), player.GetBefore2XTime(), player.GetBefore3XTime(), player.GetBefore2XGoldTime())
            .WithoutPaid(player.userSaveData.minedSince, player.userSaveData.questedSince);

    /// <param name="end2x">Until when the boosters ran.</param>
    public static TimeAway Since(string time, string end2x, string end3x, string endGold)
    {
        long total = Util.Clamp(Util.GetDiffSec(Util.Now(), time), 0, MaxSeconds);
        long triple = Until(end3x);
        return new TimeAway(total, Math.Max(0, Until(end2x) - triple), triple, Until(endGold));

        long Until(string end) => Util.Clamp(Util.GetDiffSec(end, time), 0, total);
    }

    /// <param name="mined">Seconds in which mines and boxes went on.</param>
    /// <param name="quested">Those in which quests did.</param>
    public TimeAway WithoutPaid(long mined, long quested) => this with { WithoutMines = Math.Max(0, Total - mined), WithoutQuests = Math.Max(0, Total - quested) };

    /// <summary>Both as one.</summary>
    public TimeAway Plus(TimeAway later)
    {
        return new(Add(Total, later.Total), Add(DoubleSpeed, later.DoubleSpeed), Add(TripleSpeed, later.TripleSpeed), Add(DoubleGold, later.DoubleGold))
        {
            WithoutMines = Add(WithoutMines, later.WithoutMines),
            WithoutQuests = Add(WithoutQuests, later.WithoutQuests),
        };

        static long Add(long first, long second) => Math.Min(first + second, MaxSeconds);
    }

    /// <summary>Gold of the stages that were cleared in this time.</summary>
    /// <param name="bestStage">The party begins again at the first stage when it gets there.</param>
    /// <param name="jump">Stages from one victory to the next.</param>
    public long GetGold(int bestStage, int jump)
    {
        GameManager game = GameManager.Instance;
        long left = Total, atDouble = DoubleSpeed, atTriple = TripleSpeed, withGold = DoubleGold, gold = FirstGold;
        for (int stage = 1; left > 0; stage = stage + jump < bestStage ? stage + jump : 1)
        {
            long step = atTriple > 0 ? 10 : atDouble > 0 ? 20 : 30;
            if (atTriple > 0)
                atTriple -= step;
            else
                atDouble -= step;
            left -= step;
            gold += game.GetGoldAmountCleardStage(stage) * (withGold > 0 ? 2 : 1);
            withGold -= step;
        }
        return gold;
    }

    /// <param name="most">What a rebirth at half the best stage gives.</param>
    public long GetRebirthPoint(int most) => Util.Clamp(Total / PointTime * (most / 10), 0, most);

    /// <summary>Stages that the minutes away are worth: the higher the party has come, the fewer minutes each takes.</summary>
    /// <param name="real">No further than the ladder was ever cleared.</param>
    public static int GetIncreaseStageForAutoBattle(bool real)
    {
        const int mostMinutes = 1440;
        UserData player = DataManager.Instance.userData;
        eStageMode ladder = GameManager.Instance.GetCurrentStageMode();
        int best = player.GetClearedRealMaxStageLevel(ladder), reached = player.GetClearedMaxStageLevel(ladder);
        int minutes = best switch { < 100 => 20, < 200 => 15, < 300 => 13, < 500 => 12, < 1000 => 8, < 2000 => 4, _ => 2 };
        int stages = Math.Clamp(player.GetDiffMinRelogin() / minutes, 1, mostMinutes);
        return real ? Math.Min(stages, best - reached) : stages;
    }

    public static bool CanGetRewardForAutoBattle() => GetIncreaseStageForAutoBattle(real: false) > 0;

    /// <param name="ofQuests">What the quests brought meanwhile.</param>
    public static long GetSilver(long ofQuests, long gold) => SaturatingMath.Add(ofQuests, SilverForGold * gold);
}
