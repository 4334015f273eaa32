using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Rewards the time in which the game was open but earned nothing, because the machine was asleep, or because the game was paused and nobody used it. If this
/// time is at least ten minutes long, it is rewarded as if the game had been closed.
/// </summary>
public sealed class UnattendedTime : SingletonComponent<UnattendedTime>
{
    const int FramesBetweenChecks = 30;

    /// <summary>For how many seconds the party must fight after an absence. If it fights for less time, the next absence continues the earlier one.</summary>
    const int SecondsFoughtBetweenAbsences = TimeAway.MinMinutes * Util.MinuteSeconds;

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
    double secondsPaidByMines;

    /// <summary>
    /// For how many seconds quests have earned something since <see cref="lastActivity"/>. The reward for the time away doesn't pay these seconds again.
    /// </summary>
    double secondsPaidByQuests;

    /// <summary>
    /// The rewards that the player has got but not yet seen, from the oldest to the latest. A window shows them when the player is back. It doesn't open
    /// earlier, because it pauses the battle.
    /// </summary>
    readonly List<AwayReward> unshownRewards = [];

    /// <summary>Seconds for which the party has fought since the latest absence was rewarded.</summary>
    double secondsFoughtSinceAbsence;

    /// <summary>Whether the last activity was at least ten minutes ago, so that the time since then counts as time away.</summary>
    public bool HasUnrewardedAbsence => lastActivity != default && (TimeManager.Time - lastActivity).TotalMinutes >= TimeAway.MinMinutes;

    /// <summary>Restarts the measurement. Called when the player has got the reward for the whole time until now.</summary>
    public void RestartMeasurement()
    {
        lastActivity = TimeManager.Time;
        secondsPaidByMines = 0.0;
        secondsPaidByQuests = 0.0;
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
        save.minedSince = (long)secondsPaidByMines;
        save.questedSince = (long)secondsPaidByQuests;
    }

    /// <summary>
    /// Called again and again while the party is fighting or the player is using the game. If there was a time away before this call, rewards it.
    /// </summary>
    public void RecordActivity()
    {
        bool wasAway = HasUnrewardedAbsence;
        if (wasAway)
            RewardAbsence();
        RestartMeasurement();
        if (wasAway)
            DataManager.Instance.SaveNow();
    }

    void RewardAbsence()
    {
        AwayReward? rewardOfEarlierPart = RemoveRewardOfEarlierPart();
        TimeAway timeSinceActivity = TimeAway.MeasureSince(lastActivity.ToStringTime(), doubleSpeedEnd, tripleSpeedEnd, doubleGoldEnd);
        TimeAway latestPart = timeSinceActivity.ExcludeRewardedTime((long)secondsPaidByMines, (long)secondsPaidByQuests);
        AwayReward rewardOfWholeAbsence = AwayReward.Grant(latestPart, rewardOfEarlierPart);
        PayGoldOfMiners(rewardOfWholeAbsence, rewardOfEarlierPart);
        unshownRewards.Add(rewardOfWholeAbsence);
        secondsFoughtSinceAbsence = 0.0;
    }

    /// <summary>
    /// Gives the player the gold that his miners have earned during an absence. If he already has the gold for an earlier part of the absence, he only gets the
    /// rest.
    /// </summary>
    static void PayGoldOfMiners(AwayReward rewardOfWholeAbsence, AwayReward? rewardOfEarlierPart)
    {
        long seconds = rewardOfWholeAbsence.Away.SecondsRewardedWithResources;
        long secondsPaidEarlier = rewardOfEarlierPart?.Away.SecondsRewardedWithResources ?? 0;
        DataManager.Instance.userData.worldMapMinerData.PayAbsence(seconds, paid: secondsPaidEarlier);
    }

    /// <summary>
    /// Removes the latest reward from the list if the present absence continues the rewarded one. A machine may wake up and fall asleep again many times in a
    /// night, and the whole night is one absence.
    /// </summary>
    /// <returns>The removed reward, or null if the present absence is a new one or the latest reward was already shown.</returns>
    AwayReward? RemoveRewardOfEarlierPart()
    {
        bool isNewAbsence = secondsFoughtSinceAbsence >= SecondsFoughtBetweenAbsences;
        if (isNewAbsence || unshownRewards.Count == 0)
            return null;

        AwayReward latestReward = unshownRewards[^1];
        unshownRewards.RemoveAt(unshownRewards.Count - 1);
        return latestReward;
    }

    protected override void OnFrame()
    {
        if (GameManager.HasFirstBattleBegun && IsPlayerUsingGame)
            RecordActivity();

        // The rewards are shown when the pointer is used, because then somebody is at the machine and can see them.
        bool isPointerInUse = World.Pointer.IsDown || World.Pointer.Movement != Vector2.Zero;
        if (isPointerInUse && !HasUnrewardedAbsence && unshownRewards.Count > 0)
            ShowRewards();
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.HasFirstBattleBegun)
            return;
        secondsPaidByMines += World.DeltaTime;
        if (!GameManager.Instance.IsPause())
        {
            secondsPaidByQuests += World.DeltaTime;
            secondsFoughtSinceAbsence += World.DeltaTime;
        }
        if (!World.EveryFrames(FramesBetweenChecks))
            return;

        bool isPartyEarning = !GameManager.Instance.EarnsNothing;
        bool wasClockSetBack = lastActivity > TimeManager.Time;
        bool mayPlayerStillBeHere = !HasUnrewardedAbsence;
        if (isPartyEarning)
            RecordActivity();
        else if (wasClockSetBack)
            RestartMeasurement();    // the time since the last activity would be negative
        else if (mayPlayerStillBeHere)
            StoreEndsOfBoosters();    // he can buy a booster during a pause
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
