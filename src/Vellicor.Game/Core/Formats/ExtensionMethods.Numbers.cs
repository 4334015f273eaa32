using System.Globalization;

namespace Vellicor.Game;

/// <summary>
/// Numbers as the player's language writes them: "1,234.5" or "1.234,5". What is stored, sent or read again is written without these.
/// </summary>
public static class ExtensionMethods
{
    static readonly string[] fixedFormats = ["F0", "F1", "F2", "F3", "F4", "F5", "F6"];

    static readonly (long Unit, char Letter)[] units =
    [
        (1_000, 'a'),
        (1_000_000, 'b'),
        (1_000_000_000, 'c'),
        (1_000_000_000_000, 'd'),
        (1_000_000_000_000_000, 'e'),
        (1_000_000_000_000_000_000, 'f'),
    ];

    static NumberFormatInfo Numbers => Language.Current.Numbers;

    /// <summary>1,234,567</summary>
    public static string ToNumberFormat(this int value) => ((long)value).ToNumberFormat();
    public static string ToNumberFormat(this long value) => value.ToString("n0", Numbers);

    /// <summary>Grouped when it is a whole number, else as it stands.</summary>
    public static string ToNumberFormat(this float value) => GroupWhole(value.ToString("G7", Numbers));
    public static string ToNumberFormat(this decimal value) => GroupWhole(value.ToString(Numbers));

    public static string ToAbbFormat(this int value, bool toAbs = true) => ((long)value).ToAbbFormat(toAbs);

    /// <summary>From a thousand on with a unit's letter: 1.5a, 12.3b, 250c.</summary>
    public static string ToAbbFormat(this long value, bool toAbs = true)
    {
        if (toAbs && value < 0)
            value = value == long.MinValue ? long.MaxValue : -value;
        return value < units[0].Unit ? value.ToString() : WithLetter(value);
    }

    /// <summary>Short from a hundred thousand on, for the counters of assets.</summary>
    public static string ToAssetAbbFormat(this long value) => value switch
    {
        < 100_000 => value.ToNumberFormat(),
        < 1_000_000_000_000_000 => WithLetter(value),
        _ => value.ToString(),
    };

    /// <summary>With as many decimals as `digit` says; 0 rounds down, and 1 drops the decimal above 99.</summary>
    public static string ToDecimalPointFormat(this float value, int digit) => (value, digit) switch
    {
        (0f, _) => "0",
        (_, 0) => ((long)MathF.Floor(value)).ToString(),
        ( > 99f, 1) => Fixed(value, 0),
        (_, >= 1 and <= 5) => Fixed(value, digit),
        _ => Fixed(value, 6),
    };

    /// <summary>The smaller the value, the more decimals.</summary>
    public static string ToDecimalPointFormat(this float value) => value switch
    {
        0f => "0",
        >= 0.1f => Fixed(value, 1),
        >= 0.01f => Fixed(value, 2),
        >= 0.001f => Fixed(value, 3),
        _ => Fixed(value, 4),
    };

    public static string ToAutoDecimalPointFormat(this float value) => value.ToDecimalPointFormat(value switch { >= 100f => 0, >= 10f => 1, _ => 2 });

    /// <param name="count">0: no decimals at all.</param>
    public static string ToFormat(this float value, int count) => value switch
    {
        0f => "0",
        _ when count == 0 => Fixed(value, 0),
        >= 100f => Fixed(value, 0),
        >= 10f => Fixed(value, 1),
        _ => Fixed(value, 2),
    };

    /// <summary>A number of bytes: 1.0kb, 2.5mb.</summary>
    public static string GetByteUnit(this long bytes) => bytes switch
    {
        < 1 << 10 => Fixed(bytes, 1, "n1") + "b",
        < 1 << 20 => Fixed((float)bytes / (1 << 10), 1, "n1") + "kb",
        _ when (float)bytes < 1 << 30 => Fixed((float)bytes / (1 << 20), 1, "n1") + "mb",
        _ => Fixed((float)bytes / (1 << 30), 1, "n1") + "gb",
    };

    /// <summary>The largest unit alone, in Korean whatever the player's language is.</summary>
    public static string ToHourToRemainTime(this long hours) => Util.GetRemainTimeInfo(hours * Util.HourSeconds) switch
    {
        { day: > 0 } time => string.Format("{0}일간", time.day),
        { hour: > 0 } time => string.Format("{0}시간", time.hour),
        { min: > 0 } time => string.Format("{0}분간", time.min),
        var time => string.Format("{0}초간", Math.Max(0, time.sec)),
    };

    /// <summary>Of the number as the machine holds it: 3 for 0.125, but 22 for 3.14.</summary>
    public static int GetDecimalPlaces(this float n)
    {
        int places = 0;
        for (float rest = MathF.Abs(n) % 1f; rest > 0f; rest = rest * 10f % 1f)
            places++;
        return places;
    }

    static string GroupWhole(string text) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int whole) ? whole.ToNumberFormat() : text;

    static string WithLetter(long value)
    {
        int largest = units.Length - 1;
        while (units[largest].Unit > value)
            largest--;
        return ((float)value / units[largest].Unit).ToDecimalPointFormat(1) + units[largest].Letter;
    }

    /// <summary>Seven significant digits first, then halves away from zero: the runtime's own formats show other digits.</summary>
    static string Fixed(float value, int decimals, string? format = null)
    {
        Span<char> sevenDigits = stackalloc char[16];
        value.TryFormat(sevenDigits, out int length, "E6", CultureInfo.InvariantCulture);
        return decimal.TryParse(sevenDigits[..length], NumberStyles.Float, CultureInfo.InvariantCulture, out decimal exact)
            ? decimal.Round(exact, decimals, MidpointRounding.AwayFromZero).ToString(format ?? fixedFormats[decimals], Numbers)
            : sevenDigits[..length].ToString();
    }
}
