namespace Vellicor.Game;

/// <summary>Texts of durations. The examples are Korean: 일 means days, 시간 hours, 분 minutes, 초 seconds.</summary>
public static partial class Util
{
    internal const int DaySeconds = 86_400, HourSeconds = 3_600, MinuteSeconds = 60;

    /// <summary>Another player counts as online if the server has heard from him within this number of minutes.</summary>
    const int OnlineMinutes = 21;

    /// <summary>Says in which cases the text of a duration has a second, smaller unit.</summary>
    enum SmallerUnit
    {
        Never,
        /// <summary>The text has a second unit only if the number of the first one is 1, as in "1일 2시간".</summary>
        IfLargestIsOne,
        Always,
        /// <summary>The text has a second unit only if the first one is days or hours.</summary>
        AfterDaysAndHours,
    }

    static readonly string[] units = ["{0}일", "{0}시간", "{0}분", "{0}초"], shortUnits = ["{0}d", "{0}h", "{0}m", "{0}s"];

    /// <summary>Splits a duration. In a negative one, some parts are negative and none is above 0.</summary>
    public static DurationParts SplitDuration(long seconds)
    {
        int days = RemoveWholeUnits(ref seconds, DaySeconds);
        int hours = RemoveWholeUnits(ref seconds, HourSeconds);
        int minutes = RemoveWholeUnits(ref seconds, MinuteSeconds);
        return new DurationParts(days, hours, minutes, (int)seconds);
    }

    public static DurationParts SplitIntoMinutesAndSeconds(long seconds)
    {
        int minutes = RemoveWholeUnits(ref seconds, MinuteSeconds);
        return new DurationParts(Days: 0, Hours: 0, minutes, (int)seconds);
    }

    /// <summary>A duration as a text. A smaller unit follows only if the number of the larger one is 1: "1일 2시간" (1 day 2 hours), but "2일" (2 days).</summary>
    public static string GetDurationText(long seconds) => GetDurationText(seconds, SmallerUnit.IfLargestIsOne);

    /// <summary>A duration with two units: "2일 2시간", "2분 5초".</summary>
    public static string GetDurationInTwoUnits(long seconds) => GetDurationText(seconds, SmallerUnit.Always);

    /// <summary>A duration as a text. A smaller unit follows only after days and hours: "2일 2시간" (2 days 2 hours), but "2분" (2 minutes).</summary>
    public static string GetDurationWithoutTrailingSeconds(long seconds) => GetDurationText(seconds, SmallerUnit.AfterDaysAndHours);

    /// <summary>The remaining time of a season as a text. When the time is negative, the text says that the season is over.</summary>
    public static string GetSeasonRemainTime(long seconds) => seconds switch
    {
        < 0 => Locale.Text("종료@시즌"),
        0 => Locale.Text("{0}초", 0),
        _ => GetDurationWithoutTrailingSeconds(seconds),
    };

    /// <summary>A duration with its largest unit alone: "2일".</summary>
    public static string GetDurationInLargestUnit(long seconds) => GetDurationText(seconds, SmallerUnit.Never);

    /// <summary>Returns "0 seconds" for a duration that was written as a dash because no time is left.</summary>
    internal static string ReplaceDashWithZeroSeconds(string duration) => duration == "-" ? Locale.Text("{0}초", 0) : duration;

    /// <summary>A duration with the letter of its largest unit, in all languages: "2d".</summary>
    public static string GetDurationWithUnitLetter(long seconds)
    {
        ReadOnlySpan<int> parts = GetDurationPartsAsArray(seconds);
        int largestUnitIndex = FindLargestUnitIndex(parts);
        return largestUnitIndex >= 0 ? Locale.Text(shortUnits[largestUnitIndex], parts[largestUnitIndex]) : "";
    }

    /// <summary>A duration in hours, minutes or seconds with the unit's letter, in all languages: "14h", "28m", "5s".</summary>
    internal static string GetDurationInHoursWithUnitLetter(long seconds) => seconds switch
    {
        >= HourSeconds => Locale.Text("{0}h", seconds / HourSeconds),
        >= MinuteSeconds => Locale.Text("{0}m", seconds / MinuteSeconds),
        _ => Locale.Text("{0}s", seconds),
    };

    /// <summary>How long ago another player was online, at most "7 days ago".</summary>
    public static string GetOnlineStatus(string? time) => SplitDuration(GetDiffSec(Now(), time)) switch
    {
        { Days: > 0 } ago => Locale.Text("{0}일 전", Math.Min(ago.Days, 7)),
        { Hours: > 0 } ago => Locale.Text("{0}시간 전", ago.Hours),
        { Minutes: >= OnlineMinutes } ago => Locale.Text("{0}분 전", ago.Minutes),
        _ => Locale.Text("온라인"),
    };

    public static bool IsOnline(string? time) => GetDiffSec(Now(), time) < OnlineMinutes * MinuteSeconds;

    static string GetDurationText(long seconds, SmallerUnit smallerUnit)
    {
        const int hourIndex = 1;

        ReadOnlySpan<int> parts = GetDurationPartsAsArray(seconds);
        int largestUnitIndex = FindLargestUnitIndex(parts);
        if (largestUnitIndex < 0)
            return "-";

        string largestText = Locale.Text(units[largestUnitIndex], parts[largestUnitIndex]);
        int smallerUnitIndex = largestUnitIndex + 1;
        bool hasSmallerUnit = smallerUnitIndex < parts.Length && parts[smallerUnitIndex] > 0;
        if (!hasSmallerUnit)
            return largestText;

        bool showsSmallerUnit = smallerUnit switch
        {
            SmallerUnit.IfLargestIsOne => parts[largestUnitIndex] == 1,
            SmallerUnit.Always => true,
            SmallerUnit.AfterDaysAndHours => largestUnitIndex <= hourIndex,
            _ => false,
        };
        return showsSmallerUnit ? $"{largestText} {Locale.Text(units[smallerUnitIndex], parts[smallerUnitIndex])}" : largestText;
    }

    /// <summary>
    /// The index of the first part that is above 0, or −1 if there is none. The parts are the days, hours, minutes and seconds of a duration.
    /// </summary>
    static int FindLargestUnitIndex(ReadOnlySpan<int> parts) => parts.IndexOfAnyExceptInRange(int.MinValue, 0);

    /// <summary>The days, hours, minutes and seconds of a duration.</summary>
    static int[] GetDurationPartsAsArray(long seconds)
    {
        var (day, hour, min, sec) = SplitDuration(seconds);
        return [day, hour, min, sec];
    }

    /// <summary>Subtracts all whole units from a duration, and returns their number.</summary>
    /// <param name="secondsPerUnit">The length of the unit.</param>
    static int RemoveWholeUnits(ref long seconds, int secondsPerUnit)
    {
        int count = (int)Math.Floor((double)seconds / secondsPerUnit);
        if (count > 0)
            seconds -= (long)count * secondsPerUnit;
        return count;
    }
}
