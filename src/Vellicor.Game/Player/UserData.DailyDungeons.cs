namespace Vellicor.Game;

/// <summary>Three dungeons can be entered once a day. The record keeps when each opens again.</summary>
public sealed partial class UserData
{
    public bool CanEnterInfinityDungeon() => HasPassed(userSaveData.dailyInfinityDungeonDate);
    public void CheckResetInfinityDungeon() => CheckReset(ref userSaveData.dailyInfinityDungeonDate);
    public float GetRemainProgressForResetInfinityDungeon() => GetWaitedRatio(userSaveData.dailyInfinityDungeonDate);
    public string GetRemainTimeForResetInfinityDungeon() => GetWaitText(userSaveData.dailyInfinityDungeonDate);
    public string GetShortRemainTimeForResetInfinityDungeon() => GetShortWaitText(userSaveData.dailyInfinityDungeonDate);

    public bool CanEnterMaterialDungeon() => HasPassed(userSaveData.dailyMaterialDungeonDate);
    public float GetRemainProgressForResetMaterialDungeon() => GetWaitedRatio(userSaveData.dailyMaterialDungeonDate);
    public string GetRemainTimeForResetMaterialDungeon() => GetWaitText(userSaveData.dailyMaterialDungeonDate);
    public string GetShortRemainTimeForResetMaterialDungeon() => GetShortWaitText(userSaveData.dailyMaterialDungeonDate);

    public bool CanEnterBasementDungeon() => HasPassed(userSaveData.dailyBasementDungeonDate);
    public float GetRemainProgressForResetBasementDungeon() => GetWaitedRatio(userSaveData.dailyBasementDungeonDate);
    public string GetRemainTimeForResetBasementDungeon() => GetWaitText(userSaveData.dailyBasementDungeonDate);
    public string GetShortRemainTimeForResetBasementDungeon() => GetShortWaitText(userSaveData.dailyBasementDungeonDate);

    static long SecondsUntil(string date) => Util.GetDiffSec(date, Util.Now());

    static void CheckReset(ref string date)
    {
        if (HasPassed(date))
            date = "";
    }

    static bool HasPassed(string date) => date.Length == 0 || SecondsUntil(date) <= 0;

    static float GetWaitedRatio(string date) => 1f - Math.Clamp((float)SecondsUntil(date) / Util.DaySeconds, 0f, 1f);

    /// <summary>Two units from an hour on, else one.</summary>
    static string GetWaitText(string date) =>
        SecondsUntil(date) is > 0 and var seconds ? Util.GetRemainTimeInfoTextType3(seconds) : NoWait;

    static string GetShortWaitText(string date) =>
        SecondsUntil(date) is > 0 and var seconds ? Util.GetRemainTimeInfoShortText(seconds) : NoWait;

    static string NoWait => Locale.Text("{0}초", 0);
}
