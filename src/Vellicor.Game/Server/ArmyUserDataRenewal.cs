namespace Vellicor.Game;

/// <summary>Calculates how long the player has to wait before he can replace the other players on the stage map by new ones. He can do so once a day.</summary>
public static class ArmyUserDataRenewal
{
    /// <summary>
    /// Seconds until the player can replace the other players on the stage map by new ones. More than a day if the list was loaded with a clock that
    /// ran ahead.
    /// </summary>
    public static long GetRemainSec(this ArmyUserDataClass list) => list.loadedStageUserDataTime.Length == 0
        ? 0
        : Math.Max(0, ArmyUserDataClass.ONE_DAY_SEC - Util.GetDiffSec(Util.Now(), list.loadedStageUserDataTime));

    /// <summary>The remaining time as "5h", "12m" or "30s". A whole day is shown as "23h".</summary>
    public static string GetRemainTime(this ArmyUserDataClass list)
    {
        long seconds = list.GetRemainSec() % ArmyUserDataClass.ONE_DAY_SEC;
        return Util.GetRemainTimeInfoShortText2(seconds > 0 ? seconds : ArmyUserDataClass.ONE_DAY_SEC - 1);
    }

    /// <summary>The elapsed part of the day that the player has to wait before he can replace the other players on the stage map, from 0 to 1.</summary>
    public static float GetRemainProgress(this ArmyUserDataClass list) =>
        1f - Math.Clamp((float)list.GetRemainSec() / ArmyUserDataClass.ONE_DAY_SEC, 0f, 1f);

    public static bool CanUpdate(this ArmyUserDataClass list) => list.GetRemainProgress() >= 1f;
}
