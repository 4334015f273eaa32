namespace Vellicor.Game;

public static partial class Util
{
    /// <summary>2 to the power of 63: the smallest number that is too large for a long. Its negative is the smallest long.</summary>
    const float LongLimit = 9_223_372_036_854_775_808f;

    /// <summary>Rounds to the nearest whole number, halves to the even one. Returns the largest long when the result doesn't fit.</summary>
    public static long ToLong(float val) => val is >= -LongLimit and < LongLimit ? (long)MathF.Round(val) : long.MaxValue;

    /// <summary>Rounds to the nearest whole number, halves to the even one. Returns 0 when the result doesn't fit.</summary>
    public static long ToLong(double val) => val is >= -LongLimit and < LongLimit ? (long)double.Round(val) : 0;

    /// <summary>Returns a whole number as it is. Without this overload it would become a float and lose digits.</summary>
    public static long ToLong(long val) => val;

    /// <summary>Limits a value to a range. If min is larger than max, the result is max.</summary>
    public static long Clamp(long val, long min, long max) => Math.Min(Math.Max(val, min), max);

    /// <summary>Divides two positive numbers. A result that isn't whole is rounded up.</summary>
    public static int DivideRoundingUp(int dividend, int divisor) => (dividend + divisor - 1) / divisor;

    public static bool GetIntToBool(int i) => i == 1;

    /// <summary>Rounds a number to a whole one, and writes it with separators between groups of three digits.</summary>
    public static string RoundToNumberFormat(decimal number) => number.ToString("n0", Language.Current.NumberFormat);
}
