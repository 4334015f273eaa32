namespace Vellicor.Game;

/// <summary>Boosters and services that run for a bought time, also while the game is closed. The record stores when each of them ends.</summary>
public sealed partial class UserSaveData
{
    public void AddAutoLevelUpTime(int seconds) => Extend(ref finishAutoLevelUpTime, seconds);
    public bool IsAutoLevelUpRunning() => IsRunning(finishAutoLevelUpTime, minSeconds: 0);
    public long GetRemainSecForAutoLevelUp() => GetSecondsUntil(finishAutoLevelUpTime);
    public string GetRemainTimeForAutoLevelUp(bool shortInfo) => GetTimeText(finishAutoLevelUpTime, shortInfo);

    public void AddAutoExtractTime(int seconds) => Extend(ref finishAutoExtractTime, seconds);
    public bool IsAutoExtractRunning() => IsRunning(finishAutoExtractTime, minSeconds: 0);
    public long GetRemainSecForAutoExtract() => GetSecondsUntil(finishAutoExtractTime);
    public string GetRemainTimeForAutoExtract(bool shortInfo) => GetTimeText(finishAutoExtractTime, shortInfo);

    public void AddGoldBuffTime(int seconds) => Extend(ref finishGoldBuffTime, seconds);
    public bool IsGoldBuffRunning() => IsRunning(finishGoldBuffTime, minSeconds: 0);
    public long GetRemainSecForGoldBuff() => GetSecondsUntil(finishGoldBuffTime);
    public string GetRemainTimeForGoldBuff(bool shortInfo) => GetTimeText(finishGoldBuffTime, shortInfo);

    /// <summary>Adds time with double speed. While triple speed is running, double speed begins after its end.</summary>
    public void AddSpeedTime(int seconds)
    {
        if (GetSecondsUntil(finish3xSpeedTime) > GetSecondsUntil(finishSpeedTime))
            finishSpeedTime = finish3xSpeedTime;
        Extend(ref finishSpeedTime, seconds);
    }

    public bool IsDoubleSpeedRunning() => IsRunning(finishSpeedTime, minSeconds: 1);
    public long GetRemainSecForSpeed() => GetSecondsUntil(finishSpeedTime);
    public string GetRemainTimeForSpeed(bool shortInfo) => GetTimeText(finishSpeedTime, shortInfo);

    /// <summary>Adds time with triple speed. Double speed ends later by the same time, so that nothing of it is lost.</summary>
    public void Add3xSpeedTime(int seconds)
    {
        Extend(ref finish3xSpeedTime, seconds);
        if (IsDoubleSpeedRunning())
            Extend(ref finishSpeedTime, seconds);
    }

    public bool IsTripleSpeedRunning() => IsRunning(finish3xSpeedTime, minSeconds: 1);
    public long GetRemainSecFor3xSpeed() => GetSecondsUntil(finish3xSpeedTime);
    public string GetRemainTimeFor3xSpeed(bool shortInfo) => GetTimeText(finish3xSpeedTime, shortInfo);

    public void AddShieldTime(int hours) => Extend(ref islandShieldTime, hours * 3600L);

    /// <summary>Extends the time of a booster. If its end has passed, the new time begins now.</summary>
    /// <param name="end">The field that stores the end.</param>
    static void Extend(ref string end, long seconds) => end = GetSecondsUntil(end) > 0 ? Util.GetAddTime(end, seconds) : Util.GetAddTime(seconds);

    /// <summary>Whether at least <paramref name="minSeconds"/> are left. An end that has passed isn't cleared, because the clock may be wrong.</summary>
    static bool IsRunning(string end, long minSeconds) => end.Length > 0 && GetSecondsUntil(end) >= minSeconds;

    /// <summary>The text of the remaining time.</summary>
    /// <param name="shortInfo">Whether to write only the largest unit.</param>
    static string GetTimeText(string end, bool shortInfo)
    {
        long seconds = GetSecondsUntil(end);
        if (seconds <= 0)
            return Locale.Text("{0}초", 0);
        return shortInfo ? Util.GetDurationInLargestUnit(seconds) : Util.GetDurationWithoutTrailingSeconds(seconds);
    }
}
