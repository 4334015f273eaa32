using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The game was open, and something kept the party from the ladder: a sleeping machine, another program, if the player wants it to wait then,
/// or whatever he has left open. From ten minutes without a touch on that counts as time away, as if it had been closed.
/// </summary>
public sealed class UnattendedTime : SingletonMono_Destroyable<UnattendedTime>
{
    const int CheckInterval = 30;

    /// <summary>When the party or the player was seen at work last.</summary>
    DateTime seen;

    /// <summary>How long the boosters were to run before the player came back. His first touch may buy another.</summary>
    string end2x = "", end3x = "", endGold = "";

    /// <summary>Seconds since then in which mines and boxes went on, and those in which quests did. For these they aren't paid again.</summary>
    double mined, quested;

    /// <summary>
    /// The paid absences that the player hasn't been told of, the latest one last. The window that tells of them stops the battle. So it waits for
    /// the player, and doesn't open when the machine wakes by itself.
    /// </summary>
    readonly List<AwayReward> untold = [];

    /// <summary>Seconds for which the party has fought since the latest absence was paid.</summary>
    double secondsFought;

    /// <summary>This is time away by now. Saves that can wait do: nothing is earned.</summary>
    public bool IsAway => seen != default && (TimeManager.Time - seen).TotalMinutes >= TimeAway.MinMinutes;

    /// <summary>Whatever time was to be paid has been paid.</summary>
    public void MarkAsPaid()
    {
        (seen, mined, quested) = (TimeManager.Time, 0.0, 0.0);
        NoteBoosters();
    }

    /// <summary>Lets a save tell since when nobody was there. If the game ends before somebody comes, the next start pays for all of that time.</summary>
    public void WriteTo(UserSaveData save)
    {
        if (seen != default)
            (save.lastWorkTime, save.minedSince, save.questedSince) = (seen.ToStringTime(), (long)mined, (long)quested);
    }

    /// <summary>The party fights, the player is here, or a run that he has begun goes on. Time in which nobody was there is paid.</summary>
    public void Update()
    {
        bool wasAway = IsAway;
        if (wasAway)
            Pay();
        MarkAsPaid();
        if (wasAway)
            DataManager.Instance.SaveNow();
    }

    void Pay()
    {
        AwayReward? earlierPart = RemoveAbsenceThatGoesOn();
        TimeAway latestPart = TimeAway.Since(seen.ToStringTime(), end2x, end3x, endGold).WithoutPaid((long)mined, (long)quested);
        AwayReward reward = AwayReward.Grant(latestPart, earlierPart);
        DataManager.Instance.userData.worldMapMinerData.PayAbsence(reward.Away.WithoutMines, paid: earlierPart?.Away.WithoutMines ?? 0);

        untold.Add(reward);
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
        if (isOver || untold.Count == 0)
            return null;

        AwayReward latest = untold[^1];
        untold.RemoveAt(untold.Count - 1);
        return latest;
    }

    protected override void OnFrame()
    {
        if (GameManager.allInited && IsTouched)
            Update();
        // Whoever wakes the machine moves the mouse before the last part is paid: all of it is told as one.
        if (untold.Count > 0 && !IsAway && (World.Pointer.IsDown || World.Pointer.Movement != Vector2.Zero))
            Tell();
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.allInited)
            return;
        mined += World.DeltaTime;
        if (!GameManager.Instance.IsPause())
        {
            quested += World.DeltaTime;
            secondsFought += World.DeltaTime;
        }
        if (!World.EveryFrames(CheckInterval))
            return;
        // A clock that was ahead has been put right.
        if (!GameManager.Instance.EarnsNothing || seen > TimeManager.Time)
            Update();
        else if (!IsAway)
            NoteBoosters();
    }

    /// <summary>A pointer that only moves doesn't count: a shaken table does that.</summary>
    bool IsTouched => World.Pointer.WasPressedThisFrame || World.Pointer.WasWheelUsed || World.WasBackPressed || UIManager.Instance.IsBusy;

    void NoteBoosters()
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        (end2x, end3x, endGold) = (save.finishSpeedTime, save.finish3xSpeedTime, save.finishGoldBuffTime);
    }

    void Tell()
    {
        AwayReward reward = AwayReward.Sum(untold);
        untold.Clear();
        NoticeQueue.Instance.OpenWhenNothingIsOpen(() => MessageBoxManager.Instance.Show(null, eMessageBoxType.AutoBattleResult, reward));
    }
}
