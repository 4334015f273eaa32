namespace Vellicor.Game;

/// <summary>Three dungeons can be entered once a day. The record keeps when each opens again.</summary>
public sealed partial class UserData
{
    public bool CanEnterInfinityDungeon() => IsOver(userSaveData.dailyInfinityDungeonDate);
    public void CheckResetInfinityDungeon() => CheckReset(ref userSaveData.dailyInfinityDungeonDate);
    public float GetRemainProgressForResetInfinityDungeon() => WaitedShare(userSaveData.dailyInfinityDungeonDate);
    public string GetRemainTimeForResetInfinityDungeon() => WaitText(userSaveData.dailyInfinityDungeonDate);
    public string GetShortRemainTimeForResetInfinityDungeon() => ShortWaitText(userSaveData.dailyInfinityDungeonDate);

    public bool CanEnterMaterialDungeon() => IsOver(userSaveData.dailyMaterialDungeonDate);
    public float GetRemainProgressForResetMaterialDungeon() => WaitedShare(userSaveData.dailyMaterialDungeonDate);
    public string GetRemainTimeForResetMaterialDungeon() => WaitText(userSaveData.dailyMaterialDungeonDate);
    public string GetShortRemainTimeForResetMaterialDungeon() => ShortWaitText(userSaveData.dailyMaterialDungeonDate);

    public bool CanEnterBasementDungeon() => IsOver(userSaveData.dailyBasementDungeonDate);
    public float GetRemainProgressForResetBasementDungeon() => WaitedShare(userSaveData.dailyBasementDungeonDate);
    public string GetRemainTimeForResetBasementDungeon() => WaitText(userSaveData.dailyBasementDungeonDate);
    public string GetShortRemainTimeForResetBasementDungeon() => ShortWaitText(userSaveData.dailyBasementDungeonDate);

    static long SecondsUntil(string date) => Util.GetDiffSec(date, Util.Now());

    static void CheckReset(ref string date)
    {
        if (IsOver(date))
            date = "";
    }

    static bool IsOver(string date) => date.Length == 0 || SecondsUntil(date) <= 0;

    static float WaitedShare(string date) => 1f - Math.Clamp((float)SecondsUntil(date) / Util.DaySeconds, 0f, 1f);

    /// <summary>Two units from an hour on, else one.</summary>
    static string WaitText(string date) =>
        SecondsUntil(date) is > 0 and var seconds ? Util.GetRemainTimeInfoTextType3(seconds) : NoWait;

    static string ShortWaitText(string date) =>
        SecondsUntil(date) is > 0 and var seconds ? Util.GetRemainTimeInfoShortText(seconds) : NoWait;

    static string NoWait => Locale.Text("{0}초", 0);
}
