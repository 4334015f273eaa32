using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Rewards the time in which the game was open, but nothing could be earned: the machine was asleep, or the game was paused and nobody used it. After ten
/// minutes this counts as time away, as if the game had been closed.
/// </summary>
public sealed class UnattendedTime : SingletonMono_Destroyable<UnattendedTime>
{
    const int FramesBetweenChecks = 30;

    /// <summary>The last time at which the party was fighting or the player was using the game.</summary>
    DateTime lastActivity;

    /// <summary>The ends of the boosters at that time. The player's first touch afterwards may already buy more time.</summary>
    string doubleSpeedEnd = "", tripleSpeedEnd = "", doubleGoldEnd = "";

    /// <summary>Seconds since the last activity in which mines and workers went on, and in which quests went on. Their rewards aren't paid again.</summary>
    double minedSeconds, questedSeconds;

    /// <summary>
    /// The paid absences that the player hasn't been told of, the latest one last. The window that tells of them stops the battle. So it waits for
    /// the player, and doesn't open when the machine wakes by itself.
    /// </summary>
    readonly List<AwayReward> unshownRewards = [];

    /// <summary>Seconds for which the party has fought since the latest absence was paid.</summary>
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

    /// <summary>Writes the time of the last activity into a save. If the game ends before anybody comes back, the next start rewards all time since then.</summary>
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
        AwayReward? earlierPart = RemoveAbsenceThatGoesOn();
        TimeAway latestPart = TimeAway.MeasureSince(lastActivity.ToStringTime(), doubleSpeedEnd, tripleSpeedEnd, doubleGoldEnd).ExcludeRewardedTime((long)minedSeconds, (long)questedSeconds);
        AwayReward reward = AwayReward.Grant(latestPart, earlierPart);
        DataManager.Instance.userData.worldMapMinerData.PayAbsence(reward.Away.WithoutMines, paid: earlierPart?.Away.WithoutMines ?? 0);

        unshownRewards.Add(reward);
        secondsFought = 0.0;
    }

    /// <summary>
    /// A machine may wake and fall asleep again many times in a night, and all of that is one absence. It is over when the party has fought for as
    /// long as an absence takes to count.
    /// </summary>
    /// <returns>Null if the latest absence is over, or if the player has been told of it.</returns>
    AwayReward? RemoveAbsenceThatGoesOn()
    {
        bool isOver = secondsFought >= TimeAway.MinMinutes * 60;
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
        if (unshownRewards.Count > 0 && !IsAway && (World.Pointer.IsDown || World.Pointer.Movement != Vector2.Zero))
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
