using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The game was open, and something kept the party from the ladder: a sleeping machine, another program, if the player wants it to wait then,
/// or whatever he has left open. From ten minutes without a touch on that counts as time away, as if it had been closed.
/// </summary>
public sealed class Standstill : SingletonMono_Destroyable<Standstill>
{
    const int CheckInterval = 30;

    /// <summary>When the party or the player was seen at work last.</summary>
    DateTime seen;

    /// <summary>How long the boosters were to run before the player came back. His first touch may buy another.</summary>
    string end2x = "", end3x = "", endGold = "";

    /// <summary>Seconds since then in which mines and boxes went on, and those in which quests did. For these they aren't paid again.</summary>
    double worked, quested;

    /// <summary>What the player hasn't heard of. The window stops the battle: it comes when somebody is there, not when the machine wakes by itself.</summary>
    AwayReward? untold;

    /// <summary>This is time away by now. Saves that can wait do: the server takes the last one for the time at which the player left.</summary>
    public bool IsAway => seen != default && (TimeManager.Time - seen).TotalMinutes >= TimeAway.LeastMinutes;

    /// <summary>Whatever time was to be paid has been paid.</summary>
    public void See()
    {
        (seen, worked, quested) = (TimeManager.Time, 0.0, 0.0);
        NoteBoosters();
    }

    /// <summary>Pays for the time in which nobody was there. Null when it was none, or moments.</summary>
    public AwayReward? End()
    {
        if (!IsAway)
            return null;
        TimeAway away = TimeAway.Since(seen.ToStringTime(), end2x, end3x, endGold);
        long worked = Math.Min((long)this.worked, away.Total), quested = Math.Min((long)this.quested, away.Total);
        See();
        DataManager.Instance.userData.worldMapMinerData.PayAbsence(away.Total - worked);
        var reward = AwayReward.Give(away, worked, quested);
        DataManager.Instance.SaveNow();
        return reward;
    }

    /// <summary>
    /// The same, and the player will hear of it. Each save needs it: the server takes its time for the last one at which the player was here.
    /// </summary>
    public void Pay()
    {
        if (End() is { } reward)
            untold = untold is null ? reward : untold.With(reward);
    }

    /// <summary>The party fights, the player is here, or a run that he has begun goes on.</summary>
    public void Work()
    {
        Pay();
        See();
    }

    protected override void OnFrame()
    {
        if (GameManager.allInited && IsTouched)
            Work();
        if (untold is not null && (World.Pointer.IsDown || World.Pointer.Moved != Vector2.Zero))
            Tell();
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.allInited)
            return;
        worked += World.DeltaTime;
        if (!GameManager.Instance.IsPause())
            quested += World.DeltaTime;
        if (!World.Every(CheckInterval))
            return;
        // A clock that was ahead has been put right.
        if (!GameManager.Instance.StandsStill || seen > TimeManager.Time)
            Work();
        else if (!IsAway)
            NoteBoosters();
    }

    /// <summary>A pointer that only moves doesn't count: a shaken table does that.</summary>
    bool IsTouched => World.Pointer.WentDown || World.Pointer.Wheeled || World.WentBack || UIManager.Instance.IsBusy;

    void NoteBoosters()
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        (end2x, end3x, endGold) = (save.finishSpeedTime, save.finish3xSpeedTime, save.finishGoldBuffTime);
    }

    void Tell()
    {
        AwayReward reward = untold!;
        untold = null;
        NoticeTurns.Instance.OpenWhenFree(() => MessageBoxManager.Instance.Show(null, eMessageBoxType.AutoBattleResult, reward));
    }
}
