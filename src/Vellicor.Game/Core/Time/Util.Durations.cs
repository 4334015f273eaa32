namespace Vellicor.Game;

/// <summary>Durations as the player reads them: "2일 3시간", "45초".</summary>
public static partial class Util
{
    internal const int DaySeconds = 86_400, HourSeconds = 3_600, MinuteSeconds = 60;

    /// <summary>Others who were here less than so many minutes ago count as online.</summary>
    const int OnlineMinutes = 21;

    /// <summary>When a smaller unit stands behind the largest one.</summary>
    enum SecondUnit { Never, AfterOne, Always, NotAfterMinutes }

    static readonly string[] units = ["{0}일", "{0}시간", "{0}분", "{0}초"], shortUnits = ["{0}d", "{0}h", "{0}m", "{0}s"];

    /// <summary>When nothing is left, some parts are negative and none is above 0.</summary>
    public static RemainTimeInfo GetRemainTimeInfo(long seconds) =>
        new(Take(ref seconds, DaySeconds), Take(ref seconds, HourSeconds), Take(ref seconds, MinuteSeconds), (int)seconds);

    /// <summary>Minutes and seconds alone.</summary>
    public static RemainTimeInfo GetRemainTimeMinInfo(long seconds) => new(0, 0, Take(ref seconds, MinuteSeconds), (int)seconds);

    /// <summary>"1일 2시간", but "2일".</summary>
    public static string GetRemainTimeInfoText(long seconds) => DurationText(seconds, SecondUnit.AfterOne);

    /// <summary>"2일 2시간", "2분 5초".</summary>
    public static string GetRemainTimeInfoTextType2(long seconds) => DurationText(seconds, SecondUnit.Always);

    /// <summary>"2일 2시간", but "2분".</summary>
    public static string GetRemainTimeInfoTextType3(long seconds) => DurationText(seconds, SecondUnit.NotAfterMinutes);

    /// <summary>How long a season still runs, or that it is over.</summary>
    public static string GetSeasonRemainTime(long seconds) => seconds switch
    {
        < 0 => Locale.Text("종료@시즌"),
        0 => Locale.Text("{0}초", 0),
        _ => GetRemainTimeInfoTextType3(seconds),
    };

    /// <summary>"2일".</summary>
    public static string GetRemainTimeInfoShortText(long seconds) => DurationText(seconds, SecondUnit.Never);

    /// <summary>"2d", in Korean too.</summary>
    public static string GetRemainTimeInfoShortText2(long seconds)
    {
        ReadOnlySpan<int> parts = Parts(seconds);
        int first = parts.IndexOfAnyExceptInRange(int.MinValue, 0);
        return first >= 0 ? Locale.Text(shortUnits[first], parts[first]) : "";
    }

    /// <summary>"14h", "28m", "5s", in Korean too.</summary>
    internal static string GetShortHours(long seconds) => seconds switch
    {
        >= HourSeconds => Locale.Text("{0}h", seconds / HourSeconds),
        >= MinuteSeconds => Locale.Text("{0}m", seconds / MinuteSeconds),
        _ => Locale.Text("{0}s", seconds),
    };

    /// <summary>How long ago another player was here; never more than 7 days.</summary>
    public static string GetRecentlyConnectTime(string? time) => GetRemainTimeInfo(GetDiffSec(Now(), time)) switch
    {
        { day: > 0 } ago => Locale.Text("{0} 일 전", Math.Min(ago.day, 7)),
        { hour: > 0 } ago => Locale.Text("{0} 시간 전", ago.hour),
        { min: >= OnlineMinutes } ago => Locale.Text("{0} 분 전", ago.min),
        _ => Locale.Text("온라인"),
    };

    public static bool IsOnline(string? time) => GetDiffSec(Now(), time) < OnlineMinutes * MinuteSeconds;

    static string DurationText(long seconds, SecondUnit second)
    {
        ReadOnlySpan<int> parts = Parts(seconds);
        int first = parts.IndexOfAnyExceptInRange(int.MinValue, 0);
        if (first < 0)
            return "-";
        bool hasSecond = first + 1 < parts.Length && parts[first + 1] > 0 && second switch
        {
            SecondUnit.AfterOne => parts[first] == 1,
            SecondUnit.Always => true,
            SecondUnit.NotAfterMinutes => first < 2,
            _ => false,
        };
        return hasSecond ? $"{Part(parts, first)} {Part(parts, first + 1)}" : Part(parts, first);

        static string Part(ReadOnlySpan<int> parts, int unit) => Locale.Text(units[unit], parts[unit]);
    }

    static int[] Parts(long seconds)
    {
        var (day, hour, min, sec) = GetRemainTimeInfo(seconds);
        return [day, hour, min, sec];
    }

    static int Take(ref long seconds, int unit)
    {
        int whole = (int)Math.Floor((double)seconds / unit);
        if (whole > 0)
            seconds -= (long)whole * unit;
        return whole;
    }
}
