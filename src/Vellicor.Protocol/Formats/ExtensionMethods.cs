using System.Globalization;

namespace Vellicor.Protocol;

/// <summary>How values are packed, written and read: by the game, in its settings, and on the way to the server.</summary>
public static partial class ExtensionMethods
{
    public const string TimeFormat = "yyyy-MM-dd HH:mm:ss";

    const DateTimeStyles timeStyles = DateTimeStyles.NoCurrentDateDefault | DateTimeStyles.AdjustToUniversal;

    public static int ToInt(this bool value) => value ? 1 : 0;
    public static int ToInt(this float value) => (int)value;
    public static bool ToBool(this int value) => value != 0;

    /// <summary>"1,234" is 1234.</summary>
    /// <exception cref="FormatException">The text is no whole number.</exception>
    public static int ToInt(this string text) => int.Parse(text.Replace(",", ""), CultureInfo.InvariantCulture);
    public static long ToLong(this string text) => long.Parse(text.Replace(",", ""), CultureInfo.InvariantCulture);
    public static bool ToBool(this string text) => text.ToInt().ToBool();

    /// <exception cref="FormatException">The text is no time.</exception>
    public static DateTime ToDateTime(this string time) => DateTime.Parse(time, CultureInfo.InvariantCulture, timeStyles);

    /// <summary>For what comes from outside.</summary>
    public static bool IsTime(this string? time, out DateTime read) => DateTime.TryParse(time, CultureInfo.InvariantCulture, timeStyles, out read);

    public static string ToStringTime(this DateTime time) => time.ToString(TimeFormat, CultureInfo.InvariantCulture);
}
