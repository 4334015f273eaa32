using System.Globalization;

namespace Vellicor.Protocol;

/// <summary>Converts values to the texts that settings, saves and servers use, and back.</summary>
public static partial class ExtensionMethods
{
    public const string TimeFormat = "yyyy-MM-dd HH:mm:ss";

    const DateTimeStyles TimeStyles = DateTimeStyles.NoCurrentDateDefault | DateTimeStyles.AdjustToUniversal;

    public static int ToInt(this bool value) => value ? 1 : 0;
    public static int ToInt(this float value) => (int)value;
    public static bool ToBool(this int value) => value != 0;

    /// <summary>Reads an integer, which may have commas between its digits, such as "1,234".</summary>
    /// <exception cref="FormatException">The text is no integer.</exception>
    public static int ToInt(this string text) => int.Parse(text.Replace(",", ""), CultureInfo.InvariantCulture);

    /// <summary>Reads a long integer, which may have commas between its digits, such as "1,234".</summary>
    /// <exception cref="FormatException">The text is no integer.</exception>
    public static long ToLong(this string text) => long.Parse(text.Replace(",", ""), CultureInfo.InvariantCulture);

    /// <summary>Reads "0" as false and any other integer as true.</summary>
    public static bool ToBool(this string text) => text.ToInt().ToBool();

    /// <exception cref="FormatException">The text is no time.</exception>
    public static DateTime ToDateTime(this string time) => DateTime.Parse(time, CultureInfo.InvariantCulture, TimeStyles);

    /// <summary>Reads a time from a text that may be anything, such as one from a server. Returns false if it is no time.</summary>
    public static bool IsTime(this string? text, out DateTime time) => DateTime.TryParse(text, CultureInfo.InvariantCulture, TimeStyles, out time);

    public static string ToStringTime(this DateTime time) => time.ToString(TimeFormat, CultureInfo.InvariantCulture);
}
