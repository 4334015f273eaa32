namespace Vellicor.Game;

/// <summary>The three dungeons that can be entered once a day. The record stores the time at which each of them opens again.</summary>
public sealed partial class UserData
{
    public bool CanEnterInfinityDungeon() => HasElapsed(userSaveData.dailyInfinityDungeonDate);
    public void CheckResetInfinityDungeon() => CheckReset(ref userSaveData.dailyInfinityDungeonDate);
    public float GetRemainProgressForResetInfinityDungeon() => GetWaitedRatio(userSaveData.dailyInfinityDungeonDate);
    public string GetRemainTimeForResetInfinityDungeon() => GetWaitText(userSaveData.dailyInfinityDungeonDate);
    public string GetShortRemainTimeForResetInfinityDungeon() => GetShortWaitText(userSaveData.dailyInfinityDungeonDate);

    public bool CanEnterMaterialDungeon() => HasElapsed(userSaveData.dailyMaterialDungeonDate);
    public float GetRemainProgressForResetMaterialDungeon() => GetWaitedRatio(userSaveData.dailyMaterialDungeonDate);
    public string GetRemainTimeForResetMaterialDungeon() => GetWaitText(userSaveData.dailyMaterialDungeonDate);
    public string GetShortRemainTimeForResetMaterialDungeon() => GetShortWaitText(userSaveData.dailyMaterialDungeonDate);

    public bool CanEnterBasementDungeon() => HasElapsed(userSaveData.dailyBasementDungeonDate);
    public float GetRemainProgressForResetBasementDungeon() => GetWaitedRatio(userSaveData.dailyBasementDungeonDate);
    public string GetRemainTimeForResetBasementDungeon() => GetWaitText(userSaveData.dailyBasementDungeonDate);
    public string GetShortRemainTimeForResetBasementDungeon() => GetShortWaitText(userSaveData.dailyBasementDungeonDate);

    static long GetSecondsUntil(string date) => Util.GetDiffSec(date, Util.Now());

    /// <summary>Clears the time at which a dungeon opens again, if that time has come.</summary>
    static void CheckReset(ref string date)
    {
        if (HasElapsed(date))
            date = "";
    }

    static bool HasElapsed(string date) => date.Length == 0 || GetSecondsUntil(date) <= 0;

    /// <summary>How much of the day has passed, from 0 to 1. The dungeon opens again when the day ends.</summary>
    static float GetWaitedRatio(string date) => 1f - Math.Clamp((float)GetSecondsUntil(date) / Util.DaySeconds, 0f, 1f);

    /// <summary>The time until a dungeon opens again. It has two units if it is an hour or more, otherwise one: "2시간 5분", "45분".</summary>
    static string GetWaitText(string date)
    {
        long seconds = GetSecondsUntil(date);
        return seconds > 0 ? Util.GetDurationWithoutTrailingSeconds(seconds) : ZeroSeconds;
    }

    /// <summary>The time until a dungeon opens again, with only its largest unit.</summary>
    static string GetShortWaitText(string date)
    {
        long seconds = GetSecondsUntil(date);
        return seconds > 0 ? Util.GetDurationInLargestUnit(seconds) : ZeroSeconds;
    }

    static string ZeroSeconds => Locale.Text("{0}초", 0);
}
