namespace Vellicor.Game;

/// <summary>The other players on the stage map may be exchanged once a day.</summary>
public static class ArmyUserDataRenewal
{
    /// <summary>Seconds until then. They exceed a day when the list claims to come from the future.</summary>
    public static long GetRemainSec(this ArmyUserDataClass list) => list.loadedStageUserDataTime.Length == 0
        ? 0
        : Math.Max(0, ArmyUserDataClass.ONE_DAY_SEC - Util.GetDiffSec(Util.Now(), list.loadedStageUserDataTime));

    /// <summary>"5h", "12m", "30s". A whole day reads like its last full hour.</summary>
    public static string GetRemainTime(this ArmyUserDataClass list)
    {
        long left = list.GetRemainSec() % ArmyUserDataClass.ONE_DAY_SEC;
        return Util.GetRemainTimeInfoShortText2(left > 0 ? left : ArmyUserDataClass.ONE_DAY_SEC - 1);
    }

    /// <summary>The part of the day that has passed, 0 to 1.</summary>
    public static float GetRemainProgress(this ArmyUserDataClass list) =>
        1f - Math.Clamp((float)list.GetRemainSec() / ArmyUserDataClass.ONE_DAY_SEC, 0f, 1f);

    public static bool CanUpdate(this ArmyUserDataClass list) => list.GetRemainProgress() >= 1f;
}
