namespace Vellicor.Game;

/// <summary>The time during which nobody played, in seconds, and the rules by which it is rewarded.</summary>
/// <param name="Total">The whole time that is rewarded.</param>
/// <param name="DoubleSpeed">Seconds of the total time with the booster for double speed. They begin when the booster for triple speed has ended.</param>
/// <param name="TripleSpeed">Seconds of the total time with the booster for triple speed.</param>
/// <param name="DoubleGold">Seconds of the total time with the gold booster.</param>
public sealed record TimeAway(long Total, long DoubleSpeed, long TripleSpeed, long DoubleGold)
{
    /// <summary>The longest time that is rewarded.</summary>
    public const long MaxSeconds = 6 * Util.DaySeconds;

    /// <summary>The shortest absence that is rewarded, in minutes.</summary>
    public const int MinMinutes = 10;

    /// <summary>The gold that the player gets for each absence in addition to the gold for stages.</summary>
    const long BaseGold = 100;

    const long SilverPerGold = 5;

    /// <summary>
    /// For each 1,200 seconds of an absence, the player gets a tenth of the highest reward in rebirth points, see <see cref="GetRebirthPoint"/>.
    /// </summary>
    const long SecondsPerTenthOfRebirth = 1_200;

    /// <summary>
    /// Seconds of the total time for which the reward contains resources. During the other seconds the game was running, so the mines and workers on the world
    /// map have already brought the player their resources.
    /// </summary>
    public long SecondsRewardedWithResources { get; init; } = Total;

    /// <summary>
    /// Seconds of the total time for which the reward contains the silver of the player's quests. During the other seconds the game was running, so the quests
    /// have already paid.
    /// </summary>
    public long SecondsRewardedWithQuestSilver { get; init; } = Total;

    /// <summary>The time since the last save before the start of the game.</summary>
    public static TimeAway SinceLastSave(UserData player) =>
        MeasureSince(player.GetLastSaveTimeAtStart(), player.GetDoubleSpeedEndAtStart(), player.GetTripleSpeedEndAtStart(), player.GetDoubleGoldEndAtStart())
            .ExcludeRewardedTime(player.userSaveData.minedSince, player.userSaveData.questedSince);

    /// <summary>Measures the time from the start of an absence until now.</summary>
    /// <param name="doubleSpeedEnd">The end of the booster for double speed.</param>
    /// <param name="tripleSpeedEnd">The end of the booster for triple speed.</param>
    /// <param name="doubleGoldEnd">The end of the gold booster.</param>
    public static TimeAway MeasureSince(string start, string doubleSpeedEnd, string tripleSpeedEnd, string doubleGoldEnd)
    {
        long totalSeconds = Util.Clamp(GetSecondsFromStartTo(Util.Now()), 0, MaxSeconds);
        long secondsWithTripleBooster = GetSecondsWithBooster(tripleSpeedEnd);
        long secondsWithDoubleBooster = GetSecondsWithBooster(doubleSpeedEnd);
        long secondsWithOnlyDoubleBooster = Math.Max(0, secondsWithDoubleBooster - secondsWithTripleBooster);    // While both run, triple speed counts.
        long secondsOfDoubleGold = GetSecondsWithBooster(doubleGoldEnd);
        return new TimeAway(totalSeconds, DoubleSpeed: secondsWithOnlyDoubleBooster, TripleSpeed: secondsWithTripleBooster, DoubleGold: secondsOfDoubleGold);

        long GetSecondsWithBooster(string boosterEnd) => Util.Clamp(GetSecondsFromStartTo(boosterEnd), 0, totalSeconds);
        long GetSecondsFromStartTo(string end) => Util.GetDiffSec(end, start);
    }

    /// <summary>Excludes the time for which mines and quests have already brought their rewards.</summary>
    /// <param name="minedSeconds">Seconds in which mines and workers have earned something.</param>
    /// <param name="questedSeconds">Seconds in which quests have earned something.</param>
    public TimeAway ExcludeRewardedTime(long minedSeconds, long questedSeconds) => this with
    {
        SecondsRewardedWithResources = Math.Max(0, Total - minedSeconds),
        SecondsRewardedWithQuestSilver = Math.Max(0, Total - questedSeconds),
    };

    /// <summary>Returns the sum of this time and a later part of the same absence. Each sum is limited to <see cref="MaxSeconds"/>.</summary>
    public TimeAway Add(TimeAway laterPart)
    {
        return new TimeAway(
            AddSeconds(Total, laterPart.Total),
            AddSeconds(DoubleSpeed, laterPart.DoubleSpeed),
            AddSeconds(TripleSpeed, laterPart.TripleSpeed),
            AddSeconds(DoubleGold, laterPart.DoubleGold))
        {
            SecondsRewardedWithResources = AddSeconds(SecondsRewardedWithResources, laterPart.SecondsRewardedWithResources),
            SecondsRewardedWithQuestSilver = AddSeconds(SecondsRewardedWithQuestSilver, laterPart.SecondsRewardedWithQuestSilver),
        };

        static long AddSeconds(long first, long second) => Math.Min(first + second, MaxSeconds);
    }

    /// <summary>The gold of all stages that the party would have cleared in this time.</summary>
    /// <param name="bestStage">The player's highest stage ever. A party that reaches this stage starts with the first stage again.</param>
    /// <param name="stagesAheadPerVictory">The number of stages by which the party goes on after a victory.</param>
    public long GetGold(int bestStage, int stagesAheadPerVictory)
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
            else if (remainingDoubleSpeed > 0)
            {
                seconds = stageTimeAtDoubleSpeed;
                remainingDoubleSpeed -= seconds;
            }
            else
            {
                seconds = stageTime;
            }
            remaining -= seconds;

            int goldFactor = remainingDoubleGold > 0 ? 2 : 1;
            gold += game.GetGoldForClearedStage(stage) * goldFactor;
            remainingDoubleGold -= seconds;
            int nextStage = stage + stagesAheadPerVictory;
            bool mustStartAgain = nextStage >= bestStage;
            stage = mustStartAgain ? 1 : nextStage;
        }
        return gold;
    }

    /// <summary>The rebirth points that the player gets for the time during which nobody played.</summary>
    /// <param name="max">The highest result: the points for a rebirth at half of the player's highest stage ever.</param>
    public long GetRebirthPoint(int max) => Util.Clamp(Total / SecondsPerTenthOfRebirth * (max / 10), 0, max);

    /// <summary>The number of stages that the party would have cleared since the last save. Players with a higher stage need fewer minutes for each.</summary>
    /// <param name="onlyStagesClearedBefore">Whether the party stops at the highest stage that the player has ever cleared.</param>
    public static int CountStagesClearedWhileAway(bool onlyStagesClearedBefore)
    {
        const int maxStages = 1440;

        UserData player = DataManager.Instance.userData;
        eStageMode ladder = GameManager.Instance.GetCurrentLadder();
        int highestEver = player.GetHighestStageEver(ladder);
        int highestSinceRebirth = player.GetHighestStageSinceRebirth(ladder);
        int minutesPerStage = highestEver switch { < 100 => 20, < 200 => 15, < 300 => 13, < 500 => 12, < 1000 => 8, < 2000 => 4, _ => 2 };
        int stages = Math.Clamp(player.GetMinutesSinceLastSave() / minutesPerStage, 1, maxStages);

        int stagesUpToHighestEver = highestEver - highestSinceRebirth;
        return onlyStagesClearedBefore ? Math.Min(stages, stagesUpToHighestEver) : stages;
    }

    public static bool CanGetRewardForAutoBattle() => CountStagesClearedWhileAway(onlyStagesClearedBefore: false) > 0;

    /// <summary>Returns the silver for an absence: what the quests earn, and five pieces for each piece of gold.</summary>
    /// <param name="silverOfQuests">The silver that the quests earn in this time.</param>
    /// <param name="gold">The gold for this time.</param>
    public static long AddSilverForGold(long silverOfQuests, long gold) => SaturatingMath.Add(silverOfQuests, SilverPerGold * gold);
}
