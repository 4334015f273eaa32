using System.Globalization;

namespace Vellicor.Game;

/// <summary>
/// Writes numbers for the player as usual in his language: "1,234.5" or "1.234,5". Numbers that are stored or sent never go through these methods.
/// </summary>
public static class ExtensionMethods
{
    static readonly string[] fixedFormats = ["F0", "F1", "F2", "F3", "F4", "F5", "F6"];

    /// <summary>The letters of abbreviated numbers: 1.5a is 1,500.</summary>
    static readonly (long Unit, char Letter)[] units =
    [
        (1_000, 'a'),
        (1_000_000, 'b'),
        (1_000_000_000, 'c'),
        (1_000_000_000_000, 'd'),
        (1_000_000_000_000_000, 'e'),
        (1_000_000_000_000_000_000, 'f'),
    ];

    static NumberFormatInfo CurrentFormat => Language.Current.NumberFormat;

    /// <summary>A whole number with separators: 1,234,567.</summary>
    public static string ToNumberFormat(this int value) => ((long)value).ToNumberFormat();
    public static string ToNumberFormat(this long value) => value.ToString("n0", CurrentFormat);

    /// <summary>A number with all its decimals. Only a whole number gets separators.</summary>
    public static string ToNumberFormat(this float value) => AddSeparatorsIfWhole(value.ToString("G7", CurrentFormat));
    public static string ToNumberFormat(this decimal value) => AddSeparatorsIfWhole(value.ToString(CurrentFormat));

    /// <summary>A number for a sentence, which has only the decimals that it needs: 12, 12.5, 1,234.56.</summary>
    /// <param name="maxDecimals">The number is rounded to this number of decimals.</param>
    public static string ToShortestFormat(this float value, int maxDecimals = 2) => WriteRounded(value, maxDecimals, "#,0.######");

    public static string ToAbbFormat(this int value, bool toAbs = true) => ((long)value).ToAbbFormat(toAbs);

    /// <summary>An abbreviated number: 1.5a, 12.3b, 250c. Numbers below a thousand are written whole.</summary>
    /// <param name="toAbs">Whether the sign is dropped.</param>
    public static string ToAbbFormat(this long value, bool toAbs = true)
    {
        if (toAbs && value < 0)
            value = value == long.MinValue ? long.MaxValue : -value;
        return value < units[0].Unit ? value.ToString() : Abbreviate(value);
    }

    /// <summary>
    /// A number for the counters of currencies. It is abbreviated from a hundred thousand on, but from 10¹⁵ on it is written with all its digits.
    /// </summary>
    public static string ToAssetAbbFormat(this long value) => value switch
    {
        < 100_000 => value.ToNumberFormat(),
        < 1_000_000_000_000_000 => Abbreviate(value),
        _ => value.ToString(),
    };

    /// <summary>A number with a fixed number of decimals.</summary>
    /// <param name="decimals">The number of decimals. With 0, the value is rounded down. With 1, values above 99 have no decimal.</param>
    public static string ToDecimalPointFormat(this float value, int decimals) => (value, decimals) switch
    {
        (0f, _) => "0",
        (_, 0) => ((long)MathF.Floor(value)).ToString(),
        ( > 99f, 1) => WriteRounded(value, 0),
        (_, >= 1 and <= 5) => WriteRounded(value, decimals),
        _ => WriteRounded(value, 6),
    };

    /// <summary>A number with one to four decimals. The smaller the number, the more decimals it has.</summary>
    public static string ToDecimalPointFormat(this float value) => value switch
    {
        0f => "0",
        >= 0.1f => WriteRounded(value, 1),
        >= 0.01f => WriteRounded(value, 2),
        >= 0.001f => WriteRounded(value, 3),
        _ => WriteRounded(value, 4),
    };

    /// <summary>A number with three digits: up to two decimals below 10, up to one below 100, none from 100 on.</summary>
    public static string ToAutoDecimalPointFormat(this float value)
    {
        int decimals = value switch { >= 100f => 0, >= 10f => 1, _ => 2 };
        return value.ToDecimalPointFormat(decimals);
    }

    /// <summary>
    /// A number with three digits: two decimals below 10, and one below 100. From 100 on, it is rounded to the nearest whole number.
    /// </summary>
    /// <param name="decimals">0 for no decimals at all. Other values change nothing.</param>
    public static string ToShortFormat(this float value, int decimals) => value switch
    {
        0f => "0",
        _ when decimals == 0 => WriteRounded(value, 0),
        >= 100f => WriteRounded(value, 0),
        >= 10f => WriteRounded(value, 1),
        _ => WriteRounded(value, 2),
    };

    /// <summary>A number of bytes with its unit: 1.0kb, 2.5mb.</summary>
    public static string ToByteFormat(this long bytes) => bytes switch
    {
        < 1 << 10 => WriteRounded(bytes, 1, "n1") + "b",
        < 1 << 20 => WriteRounded((float)bytes / (1 << 10), 1, "n1") + "kb",
        _ when (float)bytes < 1 << 30 => WriteRounded((float)bytes / (1 << 20), 1, "n1") + "mb",
        _ => WriteRounded((float)bytes / (1 << 30), 1, "n1") + "gb",
    };

    /// <summary>Writes a duration in Korean, whatever the player's language is. Only its largest unit is written.</summary>
    public static string ToKoreanDuration(this long hours) => Util.SplitDuration(hours * Util.HourSeconds) switch
    {
        { Days: > 0 } time => string.Format("{0}일간", time.Days),
        { Hours: > 0 } time => string.Format("{0}시간", time.Hours),
        { Minutes: > 0 } time => string.Format("{0}분간", time.Minutes),
        var time => string.Format("{0}초간", Math.Max(0, time.Seconds)),
    };

    /// <summary>
    /// The number of decimals that a float has when it is written exactly. This is 3 for 0.125, but 22 for 3.14, which a float only approximates.
    /// </summary>
    public static int GetDecimalPlaces(this float n)
    {
        int places = 0;
        for (float fraction = MathF.Abs(n) % 1f; fraction > 0f; fraction = fraction * 10f % 1f)
            places++;
        return places;
    }

    /// <summary>Adds separators between groups of three digits to the text of a number, if the number is whole.</summary>
    static string AddSeparatorsIfWhole(string text) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int whole) ? whole.ToNumberFormat() : text;

    /// <summary>Writes a number with the letter of its largest unit. The number must be at least 1,000.</summary>
    static string Abbreviate(long value)
    {
        int largest = units.Length - 1;
        while (units[largest].Unit > value)
            largest--;
        float countOfUnits = (float)value / units[largest].Unit;
        return countOfUnits.ToDecimalPointFormat(1) + units[largest].Letter;
    }

    /// <summary>
    /// Writes a number with the given number of decimals. The number is first rounded to seven significant digits. A half, such as 0.125 with two decimals, is
    /// rounded away from zero.
    /// </summary>
    static string WriteRounded(float value, int decimals, string? format = null)
    {
        // This format writes seven digits, which is about the precision of a float. Any further digits would change how halves are rounded.
        const string onlyReliableDigits = "E6";
        Span<char> buffer = stackalloc char[16];
        value.TryFormat(buffer, out int length, onlyReliableDigits, CultureInfo.InvariantCulture);
        ReadOnlySpan<char> text = buffer[..length];
        bool fitsDecimal = decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out decimal reliableValue);
        if (!fitsDecimal)
            return text.ToString();    // The number is too large for a decimal, or infinite.

        decimal rounded = decimal.Round(reliableValue, decimals, MidpointRounding.AwayFromZero);
        return rounded.ToString(format ?? fixedFormats[decimals], CurrentFormat);
    }
}
