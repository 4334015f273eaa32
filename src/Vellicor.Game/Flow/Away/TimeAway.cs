namespace Vellicor.Game;

/// <summary>The time during which nobody played, in seconds, and the rules by which it is rewarded.</summary>
/// <param name="Total">The whole time that is rewarded.</param>
/// <param name="DoubleSpeed">The part of it at double speed, which follows the one at triple speed.</param>
/// <param name="TripleSpeed">The part of it at triple speed.</param>
/// <param name="DoubleGold">The part of it with the gold booster.</param>
public sealed record TimeAway(long Total, long DoubleSpeed, long TripleSpeed, long DoubleGold)
{
    /// <summary>The longest time that is rewarded.</summary>
    public const long MaxSeconds = 6 * Util.DaySeconds;

    /// <summary>The shortest absence that is rewarded, in minutes.</summary>
    public const int MinMinutes = 10;

    /// <summary>The gold that each absence brings in any case.</summary>
    const long BaseGold = 100;

    /// <summary>The silver that comes with each piece of gold.</summary>
    const long SilverPerGold = 5;

    /// <summary>The seconds for which the player gets a tenth of a rebirth's points.</summary>
    const long SecondsPerTenthOfRebirth = 1_200;

    /// <summary>The part of the time in which the mines and workers of the map stood still, too. In the other part they have already brought their finds.</summary>
    public long WithoutMines { get; init; } = Total;

    /// <summary>The part of the time in which quests stood still, too.</summary>
    public long WithoutQuests { get; init; } = Total;

    /// <summary>The time since the last save of a player.</summary>
    public static TimeAway SinceLastSave(UserData player) =>
        MeasureSince(player.GetBeforeLastSaveTime(), player.GetBefore2XTime(), player.GetBefore3XTime(), player.GetBefore2XGoldTime())
            .ExcludeRewardedTime(player.userSaveData.minedSince, player.userSaveData.questedSince);

    /// <summary>The time since a moment.</summary>
    /// <param name="end2x">The end of the booster for double speed.</param>
    /// <param name="end3x">The end of the booster for triple speed.</param>
    /// <param name="endGold">The end of the gold booster.</param>
    public static TimeAway MeasureSince(string time, string end2x, string end3x, string endGold)
    {
        long total = Util.Clamp(Util.GetDiffSec(Util.Now(), time), 0, MaxSeconds);
        long tripleSpeed = GetSecondsUntil(end3x);
        long doubleSpeed = Math.Max(0, GetSecondsUntil(end2x) - tripleSpeed);
        return new TimeAway(total, doubleSpeed, tripleSpeed, GetSecondsUntil(endGold));

        long GetSecondsUntil(string end) => Util.Clamp(Util.GetDiffSec(end, time), 0, total);
    }

    /// <summary>Excludes the time for which mines and quests have already brought their rewards.</summary>
    /// <param name="mined">Seconds in which mines and workers went on.</param>
    /// <param name="quested">Seconds in which quests went on.</param>
    public TimeAway ExcludeRewardedTime(long mined, long quested) => this with
    {
        WithoutMines = Math.Max(0, Total - mined),
        WithoutQuests = Math.Max(0, Total - quested),
    };

    /// <summary>Adds the later part of the same absence.</summary>
    public TimeAway Add(TimeAway later)
    {
        return new(Add(Total, later.Total), Add(DoubleSpeed, later.DoubleSpeed), Add(TripleSpeed, later.TripleSpeed), Add(DoubleGold, later.DoubleGold))
        {
            WithoutMines = Add(WithoutMines, later.WithoutMines),
            WithoutQuests = Add(WithoutQuests, later.WithoutQuests),
        };

        static long Add(long first, long second) => Math.Min(first + second, MaxSeconds);
    }

    /// <summary>The gold of all stages that the party would have cleared in this time.</summary>
    /// <param name="bestStage">The highest stage ever. When the party reaches it, it begins with the first stage again.</param>
    /// <param name="jump">The number of stages from one victory to the next.</param>
    public long GetGold(int bestStage, int jump)
    {
        const long stageTime = 30, stageTimeAtDoubleSpeed = 20, stageTimeAtTripleSpeed = 10;

        GameManager game = GameManager.Instance;
        long remaining = Total;
        long remainingDoubleSpeed = DoubleSpeed;
        long remainingTripleSpeed = TripleSpeed;
        long remainingDoubleGold = DoubleGold;
        long gold = BaseGold;
        int stage = 1;
        while (remaining > 0)
        {
            long seconds;
            if (remainingTripleSpeed > 0)
            {
                seconds = stageTimeAtTripleSpeed;
                remainingTripleSpeed -= seconds;
            }
            else
            {
                seconds = remainingDoubleSpeed > 0 ? stageTimeAtDoubleSpeed : stageTime;
                remainingDoubleSpeed -= seconds;
            }
            remaining -= seconds;

            gold += game.GetGoldAmountCleardStage(stage) * (remainingDoubleGold > 0 ? 2 : 1);
            remainingDoubleGold -= seconds;
            stage = stage + jump < bestStage ? stage + jump : 1;
        }
        return gold;
    }

    /// <summary>The rebirth points for this time.</summary>
    /// <param name="max">The most points, which are those of a rebirth at half the highest stage ever.</param>
    public long GetRebirthPoint(int max) => Util.Clamp(Total / SecondsPerTenthOfRebirth * (max / 10), 0, max);

    /// <summary>The number of stages that the time since the last save is worth. The higher the player has come, the fewer minutes each stage takes.</summary>
    /// <param name="real">Whether to count only stages that the player has cleared before.</param>
    public static int GetIncreaseStageForAutoBattle(bool real)
    {
        const int maxStages = 1440;

        UserData player = DataManager.Instance.userData;
        eStageMode ladder = GameManager.Instance.GetCurrentStageMode();
        int highestEver = player.GetClearedRealMaxStageLevel(ladder);
        int highestSinceRebirth = player.GetClearedMaxStageLevel(ladder);
        int minutesPerStage = highestEver switch { < 100 => 20, < 200 => 15, < 300 => 13, < 500 => 12, < 1000 => 8, < 2000 => 4, _ => 2 };
        int stages = Math.Clamp(player.GetDiffMinRelogin() / minutesPerStage, 1, maxStages);
        return real ? Math.Min(stages, highestEver - highestSinceRebirth) : stages;
    }

    public static bool CanGetRewardForAutoBattle() => GetIncreaseStageForAutoBattle(real: false) > 0;

    /// <summary>The silver for a time away.</summary>
    /// <param name="silverOfQuests">The silver that quests bring in this time.</param>
    /// <param name="gold">The gold for this time.</param>
    public static long GetSilver(long silverOfQuests, long gold) => SaturatingMath.Add(silverOfQuests, SilverPerGold * gold);
}
