namespace Vellicor.Game;

public static partial class Util
{
    /// <summary>2 to the power of 63: the first value above the 64-bit range, its negative the last one within.</summary>
    const float EndOfLong = 9_223_372_036_854_775_808f;

    /// <summary>To the nearest whole number, halves to the even one; the largest value when the result doesn't fit.</summary>
    public static long ToLong(float val) => val is >= -EndOfLong and < EndOfLong ? (long)MathF.Round(val) : long.MaxValue;

    /// <summary>Rounds like the other one, but gives 0 when the result doesn't fit.</summary>
    public static long ToLong(double val) => val is >= -EndOfLong and < EndOfLong ? (long)double.Round(val) : 0;

    /// <summary>A whole number stays as it is; taken for a float it would lose digits.</summary>
    public static long ToLong(long val) => val;

    /// <summary>`max` wins over `min`.</summary>
    public static long Clamp(long val, long min, long max) => Math.Min(Math.Max(val, min), max);

    public static bool GetIntToBool(int i) => i == 1;

    /// <summary>Grouped and whole.</summary>
    public static string GetNumberFormat(long number) => number.ToNumberFormat();
    public static string GetNumberFormat(decimal number) => number.ToString("n0", Language.Current.Numbers);
}
