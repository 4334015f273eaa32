namespace Vellicor.Game;

/// <summary>
/// This part of the class computes two waiting times of a dungeon on the world map: until it opens again after a victory, and until the player can exchange
/// another item there.
/// </summary>
public sealed partial class WorldMapDungeonInfo
{
    /// <summary>Seconds for which the dungeon is closed after a victory. An artifact of the player can shorten this time.</summary>
    const long ClosedSecondsWithoutArtifact = Util.DaySeconds;

    /// <summary>
    /// Days between the first victory and the day on which the dungeon can convert an item of the player into a better one for the first time.
    /// </summary>
    public const int DaysBeforeFirstConversion = 14;

    /// <summary>
    /// Days until the dungeon can convert another item of the player into a better one. On the first main server, the player waits for a shorter time.
    /// </summary>
    public static int DaysBetweenConversions => DataManager.IsFirstMainServer ? 14 : 30;

    /// <summary>
    /// To open a closed dungeon at once, the player pays one reset ticket for each group of this many dungeon levels. A dungeon of level 5 costs 2 tickets.
    /// </summary>
    const int LevelsPerResetTicket = 4;

    /// <summary>Seconds until the dungeon opens again. 0 or less if it is open.</summary>
    public long GetSecondsUntilOpen()
    {
        if (lastClearedTime.Length == 0)
            return 0;

        const int secondsPerPercent = 60;
        float artifactRatio = DataManager.Instance.userData.userArtifactData.GetAbilityValue(eArtifactAbilityType.WorldMapDungeonTimer);
        long artifactPercent = Util.ToLong(100f * artifactRatio);
        long closedSeconds = ClosedSecondsWithoutArtifact - secondsPerPercent * artifactPercent;
        long secondsSinceVictory = Util.GetDiffSec(Util.Now(), lastClearedTime);
        return closedSeconds - secondsSinceVictory;
    }

    public bool CanEnter() => GetSecondsUntilOpen() <= 0;

    /// <summary>How much of the time for which the dungeon is closed has elapsed, from 0 to 1.</summary>
    public float GetElapsedRatioOfClosedTime() => 1f - Math.Clamp((float)GetSecondsUntilOpen() / ClosedSecondsWithoutArtifact, 0f, 1f);

    /// <summary>The time until the dungeon opens again, as a text.</summary>
    public string GetTimeUntilOpen() => Util.ReplaceDashWithZeroSeconds(Util.GetDurationWithoutTrailingSeconds(GetSecondsUntilOpen()));

    /// <summary>The time until the dungeon opens again, as a text that fits into a badge on the map.</summary>
    public string GetShortTimeUntilOpen() => Util.ReplaceDashWithZeroSeconds(Util.GetDurationInLargestUnit(GetSecondsUntilOpen()));

    /// <summary>The number of reset tickets that open the closed dungeon at once.</summary>
    public int GetResetPrice() => Util.DivideRoundingUp(level, LevelsPerResetTicket);

    public void Reopen() => lastClearedTime = "";

    /// <summary>
    /// Starts the wait until the player can exchange an item in this dungeon for the first time. Does nothing if he has never won here, or if the wait has
    /// started before.
    /// </summary>
    public void StartWaitForFirstConversion()
    {
        if (IsCleared() && canConvertTime.Length == 0)
            canConvertTime = Util.GetAddDayTime(DaysBeforeFirstConversion);
    }

    public bool CanConvert() => IsCleared() && canConvertTime.Length > 0 && Util.GetDiffSec(canConvertTime, Util.Now()) <= 0;

    public string GetTimeUntilConversion() => Util.GetDurationText(Util.GetDiffSec(canConvertTime, Util.Now()));

    /// <summary>Called when the dungeon has converted an item of the player into a better one. Starts the wait until it can convert the next one.</summary>
    public void StartWaitForNextConversion() => canConvertTime = Util.GetAddDayTime(DaysBetweenConversions);
}
