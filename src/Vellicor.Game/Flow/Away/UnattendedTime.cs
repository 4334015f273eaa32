using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Rewards the time in which the game was open but earned nothing, because the machine was asleep, or because the game was paused and nobody used it. From ten
/// minutes on, this time is rewarded as if the game had been closed.
/// </summary>
public sealed class UnattendedTime : SingletonMono_Destroyable<UnattendedTime>
{
    const int FramesBetweenChecks = 30;

    /// <summary>The last time at which the party was fighting or the player was using the game.</summary>
    DateTime lastActivity;

    /// <summary>The ends of the boosters at the last activity. Later purchases of boosters don't count for the time before them.</summary>
    string doubleSpeedEnd = "";
    string tripleSpeedEnd = "";
    string doubleGoldEnd = "";

    /// <summary>Seconds since the last activity in which mines and workers, and in which quests, have earned something. These aren't rewarded again.</summary>
    double minedSeconds, questedSeconds;

    /// <summary>
    /// The rewards that the player has got but not yet seen, the latest one last. The window that shows them pauses the battle, so it only opens when the
    /// player is back, and not when the machine wakes up by itself.
    /// </summary>
    readonly List<AwayReward> unshownRewards = [];

    /// <summary>Seconds for which the party has fought since the latest absence was rewarded.</summary>
    double secondsFought;

    /// <summary>Whether the last activity was so long ago that the time counts as time away. Regular saves are skipped then.</summary>
    public bool IsAway => lastActivity != default && (TimeManager.Time - lastActivity).TotalMinutes >= TimeAway.MinMinutes;

    /// <summary>Restarts the measurement. Called when all time until now is rewarded.</summary>
    public void RestartMeasurement()
    {
        lastActivity = TimeManager.Time;
        minedSeconds = 0.0;
        questedSeconds = 0.0;
        RememberBoosters();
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

    /// <summary>Called while the party is fighting or the player is using the game. If there was a time away before, rewards it.</summary>
    public void Update()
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
        AwayReward? earlierPart = RemoveUnfinishedAbsence();
        TimeAway latestPart = TimeAway.MeasureSince(lastActivity.ToStringTime(), doubleSpeedEnd, tripleSpeedEnd, doubleGoldEnd).ExcludeRewardedTime((long)minedSeconds, (long)questedSeconds);
        AwayReward reward = AwayReward.Grant(latestPart, earlierPart);
        DataManager.Instance.userData.worldMapMinerData.PayAbsence(reward.Away.WithoutMines, paid: earlierPart?.Away.WithoutMines ?? 0);

        unshownRewards.Add(reward);
        secondsFought = 0.0;
    }

    /// <summary>
    /// Removes the latest reward from the list if its absence isn't over. A machine may wake up and fall asleep again many times in a night, and all of this is
    /// one absence. An absence is over when the party has fought for ten minutes since.
    /// </summary>
    /// <returns>The removed reward, or null if the latest absence is over or its reward was already shown.</returns>
    AwayReward? RemoveUnfinishedAbsence()
    {
        bool isOver = secondsFought >= TimeAway.MinMinutes * Util.MinuteSeconds;
        if (isOver || unshownRewards.Count == 0)
            return null;

        AwayReward latest = unshownRewards[^1];
        unshownRewards.RemoveAt(unshownRewards.Count - 1);
        return latest;
    }

    protected override void OnFrame()
    {
        if (GameManager.allInited && IsTouched)
            Update();

        // The player may move the mouse before the last part of the absence is rewarded. Then the window waits for this part.
        bool isPlayerBack = World.Pointer.IsDown || World.Pointer.Movement != Vector2.Zero;
        if (isPlayerBack && unshownRewards.Count > 0 && !IsAway)
            ShowRewards();
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.allInited)
            return;
        minedSeconds += World.DeltaTime;
        if (!GameManager.Instance.IsPause())
        {
            questedSeconds += World.DeltaTime;
            secondsFought += World.DeltaTime;
        }
        if (!World.EveryFrames(FramesBetweenChecks))
            return;
        // The last activity can lie in the future when the clock was ahead and has been corrected since.
        if (!GameManager.Instance.EarnsNothing || lastActivity > TimeManager.Time)
            Update();
        else if (!IsAway)
            RememberBoosters();
    }

    /// <summary>Whether the player is using the game. A moving pointer doesn't count, since a shaken table can move it.</summary>
    bool IsTouched => World.Pointer.WasPressedThisFrame || World.Pointer.WasWheelUsed || World.WasBackPressed || UIManager.Instance.IsBusy;

    void RememberBoosters()
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        doubleSpeedEnd = save.finishSpeedTime;
        tripleSpeedEnd = save.finish3xSpeedTime;
        doubleGoldEnd = save.finishGoldBuffTime;
    }

    /// <summary>Shows the rewards of all absences that the player hasn't been told of.</summary>
    void ShowRewards()
    {
        AwayReward reward = AwayReward.Sum(unshownRewards);
        unshownRewards.Clear();
        NoticeQueue.Instance.OpenWhenNothingIsOpen(() => MessageBoxManager.Instance.Show(null, eMessageBoxType.AutoBattleResult, reward));
    }
}
