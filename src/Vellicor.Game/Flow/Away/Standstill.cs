using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The game was open and stood still: while the player was in another program, if he wants it to wait then, asleep with the machine, or
/// behind something that came by itself and found nobody. From ten minutes on that counts as time away, as if it had been closed.
/// </summary>
public sealed class Standstill : SingletonMono_Destroyable<Standstill>
{
    const int CheckInterval = 30;

    /// <summary>When the game was seen running last, and how long its boosters were to run.</summary>
    DateTime seen;
    string end2x = "", end3x = "", endGold = "";

    /// <summary>Seconds since then in which mines and boxes went on. For these they aren't paid again.</summary>
    double worked;

    /// <summary>What the player hasn't heard of. The window stops the battle: it comes when somebody is there, not when the machine wakes by itself.</summary>
    AwayReward? untold;

    /// <summary>The game runs, and whatever time was to be paid has been paid.</summary>
    public void See()
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        (seen, end2x, end3x, endGold, worked) = (TimeManager.Time, save.finishSpeedTime, save.finish3xSpeedTime, save.finishGoldBuffTime, 0.0);
    }

    /// <summary>Pays for the time in which the game stood still. Null when it ran, or stopped for moments.</summary>
    public AwayReward? End()
    {
        if (seen == default || (TimeManager.Time - seen).TotalMinutes < TimeAway.LeastMinutes)
            return null;
        TimeAway away = TimeAway.Since(seen.ToStringTime(), end2x, end3x, endGold);
        long worked = Math.Min((long)this.worked, away.Total);
        See();
        DataManager.Instance.userData.worldMapMinerData.PayAbsence(away.Total - worked);
        var reward = AwayReward.Give(away, worked);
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

    protected override void OnFrame()
    {
        if (untold is not null && (World.Pointer.IsDown || World.Pointer.Moved != Vector2.Zero))
            Tell();
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.allInited)
            return;
        if (GameManager.Instance.StandsStill)
            worked += World.DeltaTime;
        else if (World.Every(CheckInterval))
        {
            Pay();
            See();
        }
    }

    void Tell()
    {
        AwayReward reward = untold!;
        untold = null;
        NoticeTurns.Instance.OpenWhenFree(() => MessageBoxManager.Instance.Show(null, eMessageBoxType.AutoBattleResult, reward));
    }
}
