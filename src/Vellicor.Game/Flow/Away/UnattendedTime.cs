using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Rewards the time in which the game was open but earned nothing, because the machine was asleep, or because the game was paused and nobody used it. If this
/// time is at least ten minutes long, it is rewarded as if the game had been closed.
/// </summary>
public sealed class UnattendedTime : SingletonComponent<UnattendedTime>
{
    const int FramesBetweenChecks = 30;

    /// <summary>The last time at which the party was fighting or the player was using the game.</summary>
    DateTime lastActivity;

    /// <summary>
    /// The time at which the booster for double speed ends, as it was known at the last activity. A booster that the player buys after an absence has no effect
    /// on the reward for this absence.
    /// </summary>
    string doubleSpeedEnd = "";
    string tripleSpeedEnd = "";
    string doubleGoldEnd = "";

    /// <summary>
    /// For how many seconds mines and workers have earned something since <see cref="lastActivity"/>. The reward for the time away doesn't pay these seconds
    /// again.
    /// </summary>
    double minedSeconds;

    /// <summary>
    /// For how many seconds quests have earned something since <see cref="lastActivity"/>. The reward for the time away doesn't pay these seconds again.
    /// </summary>
    double questedSeconds;

    /// <summary>
    /// The rewards that the player has got but not yet seen, from the oldest to the latest. A window shows them when the player is back. It doesn't open
    /// earlier, because it pauses the battle.
    /// </summary>
    readonly List<AwayReward> unshownRewards = [];

    /// <summary>Seconds for which the party has fought since the latest absence was rewarded.</summary>
    double secondsFoughtSinceAbsence;

    /// <summary>Whether the last activity was at least ten minutes ago, so that the time since then counts as time away.</summary>
    public bool IsAway => lastActivity != default && (TimeManager.Time - lastActivity).TotalMinutes >= TimeAway.MinMinutes;

    /// <summary>Restarts the measurement. Called when the player has got the reward for the whole time until now.</summary>
    public void RestartMeasurement()
    {
        lastActivity = TimeManager.Time;
        minedSeconds = 0.0;
        questedSeconds = 0.0;
        StoreEndsOfBoosters();
    }

    /// <summary>
    /// Writes the time of the last activity into a save. If the game ends before the player comes back, the next start rewards the time since then.
    /// </summary>
    public void WriteTo(UserSaveData save)
    {
        if (lastActivity == default)
            return;
        save.lastWorkTime = lastActivity.ToStringTime();
        save.minedSince = (long)minedSeconds;
        save.questedSince = (long)questedSeconds;
    }

    /// <summary>
    /// Called again and again while the party is fighting or the player is using the game. If there was a time away before this call, rewards it.
    /// </summary>
    public void RecordActivity()
    {
        bool wasAway = IsAway;
        if (wasAway)
            RewardAbsence();
        RestartMeasurement();
        if (wasAway)
            DataManager.Instance.SaveNow();
    }

    void RewardAbsence()
    {
        AwayReward? earlierReward = RemoveRewardOfUnfinishedAbsence();
        TimeAway timeSinceActivity = TimeAway.MeasureSince(lastActivity.ToStringTime(), doubleSpeedEnd, tripleSpeedEnd, doubleGoldEnd);
        TimeAway unrewardedTime = timeSinceActivity.ExcludeRewardedTime((long)minedSeconds, (long)questedSeconds);
        AwayReward reward = AwayReward.Grant(unrewardedTime, earlierReward);

        long secondsPaidWithEarlierReward = earlierReward?.Away.SecondsRewardedWithResources ?? 0;
        DataManager.Instance.userData.worldMapMinerData.PayAbsence(reward.Away.SecondsRewardedWithResources, paid: secondsPaidWithEarlierReward);

        unshownRewards.Add(reward);
        secondsFoughtSinceAbsence = 0.0;
    }

    /// <summary>
    /// Removes the latest reward from the list if its absence isn't over yet. A machine may wake up and fall asleep again many times in a night, and the whole
    /// night is one absence. An absence is over when the party has fought for ten minutes after it.
    /// </summary>
    /// <returns>The removed reward, or null if the latest absence is over or its reward was already shown.</returns>
    AwayReward? RemoveRewardOfUnfinishedAbsence()
    {
        bool isLatestAbsenceOver = secondsFoughtSinceAbsence >= TimeAway.MinMinutes * Util.MinuteSeconds;
        if (isLatestAbsenceOver || unshownRewards.Count == 0)
            return null;

        AwayReward latestReward = unshownRewards[^1];
        unshownRewards.RemoveAt(unshownRewards.Count - 1);
        return latestReward;
    }

    protected override void OnFrame()
    {
        if (GameManager.HasFirstBattleBegun && IsPlayerUsingGame)
            RecordActivity();

        // Whether somebody is at the machine, who can see the window with the rewards now. While IsAway is true, the window waits, because the present absence
        // isn't rewarded yet.
        bool isSomebodyUsingMouse = World.Pointer.IsDown || World.Pointer.Movement != Vector2.Zero;
        if (isSomebodyUsingMouse && !IsAway && unshownRewards.Count > 0)
            ShowRewards();
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.HasFirstBattleBegun)
            return;
        minedSeconds += World.DeltaTime;
        if (!GameManager.Instance.IsPause())
        {
            questedSeconds += World.DeltaTime;
            secondsFoughtSinceAbsence += World.DeltaTime;
        }
        if (!World.EveryFrames(FramesBetweenChecks))
            return;

        bool isPartyEarning = !GameManager.Instance.EarnsNothing;
        bool wasClockSetBack = lastActivity > TimeManager.Time;
        if (isPartyEarning)
            RecordActivity();
        else if (wasClockSetBack)
            RestartMeasurement();    // the time since the last activity would be negative
        else if (!IsAway)
            StoreEndsOfBoosters();
    }

    /// <summary>
    /// Whether the player is using the game. A mere movement of the pointer doesn't count, because the mouse also moves when somebody shakes the table.
    /// </summary>
    bool IsPlayerUsingGame => World.Pointer.WasPressedThisFrame || World.Pointer.WasWheelUsed || World.WasBackPressed || UIManager.Instance.IsPlayerActive;

    void StoreEndsOfBoosters()
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        doubleSpeedEnd = save.finishSpeedTime;
        tripleSpeedEnd = save.finish3xSpeedTime;
        doubleGoldEnd = save.finishGoldBuffTime;
    }

    /// <summary>Opens a window with the sum of all rewards that the player hasn't seen yet.</summary>
    void ShowRewards()
    {
        AwayReward reward = AwayReward.SumForDisplay(unshownRewards);
        unshownRewards.Clear();
        NoticeQueue.Instance.OpenWhenNothingIsOpen(() => WindowManager.Instance.Show(caller: null, eWindowType.AutoBattleResult, reward));
    }
}
