namespace Vellicor.Game;

/// <summary>Calculates how long the player has to wait before he can replace the other players on the stage map by new ones. He can do so once a day.</summary>
public static class ArmyUserDataRenewal
{
    /// <summary>
    /// Seconds until the player can replace the other players on the stage map by new ones. More than a day if the list was loaded with a clock that
    /// ran ahead.
    /// </summary>
    public static long GetRemainingSeconds(this ArmyUserDataClass list) => list.loadedStageUserDataTime.Length == 0
        ? 0
        : Math.Max(0, ArmyUserDataClass.ONE_DAY_SEC - Util.GetDiffSec(Util.Now(), list.loadedStageUserDataTime));

    /// <summary>The time until the player can replace the other players, written as "5h", "12m" or "30s". A whole day is written as "23h".</summary>
    public static string GetRemainingTimeText(this ArmyUserDataClass list)
    {
        long seconds = list.GetRemainingSeconds() % ArmyUserDataClass.ONE_DAY_SEC;
        return Util.GetDurationWithUnitLetter(seconds > 0 ? seconds : ArmyUserDataClass.ONE_DAY_SEC - 1);
    }

    /// <summary>The elapsed part of the day that the player has to wait before he can replace the other players on the stage map, from 0 to 1.</summary>
    public static float GetElapsedRatio(this ArmyUserDataClass list) =>
        1f - Math.Clamp((float)list.GetRemainingSeconds() / ArmyUserDataClass.ONE_DAY_SEC, 0f, 1f);

    public static bool CanReplacePlayers(this ArmyUserDataClass list) => list.GetElapsedRatio() >= 1f;
}
