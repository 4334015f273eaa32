namespace Vellicor.Game;

/// <summary>Bought time that runs while the player is away.</summary>
public sealed partial class UserSaveData
{
    public void AddAutoLevelUpTime(int sec) => Extend(ref finishAutoLevelUpTime, sec);
    public bool IsRemainAutoLevelUpTime() => IsRunning(finishAutoLevelUpTime, least: 0);
    public long GetRemainSecForAutoLevelUp() => SecondsUntil(finishAutoLevelUpTime);
    public string GetRemainTimeForAutoLevelUp(bool shortInfo) => GetTimeText(finishAutoLevelUpTime, shortInfo);

    public void AddAutoExtractTime(int sec) => Extend(ref finishAutoExtractTime, sec);
    public bool IsRemainAutoExtractTime() => IsRunning(finishAutoExtractTime, least: 0);
    public long GetRemainSecForAutoExtract() => SecondsUntil(finishAutoExtractTime);
    public string GetRemainTimeForAutoExtract(bool shortInfo) => GetTimeText(finishAutoExtractTime, shortInfo);

    public void AddGoldBuffTime(int sec) => Extend(ref finishGoldBuffTime, sec);
    public bool IsRemainGoldBuffTime() => IsRunning(finishGoldBuffTime, least: 0);
    public long GetRemainSecForGoldBuff() => SecondsUntil(finishGoldBuffTime);
    public string GetRemainTimeForGoldBuff(bool shortInfo) => GetTimeText(finishGoldBuffTime, shortInfo);

    /// <summary>Triple speed comes first: bought double speed lasts for as long after it.</summary>
    public void AddSpeedTime(int sec)
    {
        if (SecondsUntil(finish3xSpeedTime) > SecondsUntil(finishSpeedTime))
            finishSpeedTime = finish3xSpeedTime;
        Extend(ref finishSpeedTime, sec);
    }

    public bool IsRemainSpeedTime() => IsRunning(finishSpeedTime, least: 1);
    public long GetRemainSecForSpeed() => SecondsUntil(finishSpeedTime);
    public string GetRemainTimeForSpeed(bool shortInfo) => GetTimeText(finishSpeedTime, shortInfo);

    public void Add3xSpeedTime(int sec)
    {
        Extend(ref finish3xSpeedTime, sec);
        if (IsRemainSpeedTime())
            Extend(ref finishSpeedTime, sec);
    }

    public bool IsRemain3xSpeedTime() => IsRunning(finish3xSpeedTime, least: 1);
    public long GetRemainSecFor3xSpeed() => SecondsUntil(finish3xSpeedTime);
    public string GetRemainTimeFor3xSpeed(bool shortInfo) => GetTimeText(finish3xSpeedTime, shortInfo);

    public void AddShieldTime(int hours) => Extend(ref islandShieldTime, hours * 3600L);

    /// <summary>From the end on, or from now when that has passed.</summary>
    static void Extend(ref string end, long sec) => end = SecondsUntil(end) > 0 ? Util.GetAddTime(end, sec) : Util.GetAddTime(sec);

    /// <summary>An end that has passed stays as it is: perhaps only the clock is wrong.</summary>
    static bool IsRunning(string end, long least) => end.Length > 0 && SecondsUntil(end) >= least;

    /// <param name="shortInfo">The largest unit alone.</param>
    static string GetTimeText(string end, bool shortInfo) => SecondsUntil(end) switch
    {
        <= 0 => Locale.Text("{0}초", 0),
        var left => shortInfo ? Util.GetRemainTimeInfoShortText(left) : Util.GetRemainTimeInfoTextType3(left),
    };
}
