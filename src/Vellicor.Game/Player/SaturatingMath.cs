namespace Vellicor.Game;

/// <summary>Calculates with amounts of currencies. A result that is too large for a long becomes the largest long instead of a negative number.</summary>
static class SaturatingMath
{
    public static long Add(long a, long b) => long.CreateSaturating((Int128)a + b);
    public static long Sum<T>(IEnumerable<T> items, Func<T, long> getAmount) => items.Aggregate(0L, (sum, item) => Add(sum, getAmount(item)));
    public static long Multiply(long amount, long factor) => long.CreateSaturating((Int128)amount * factor);

    /// <summary>Increases an amount by a ratio: 100 and 0.5 give 150.</summary>
    public static long AddRatio(long amount, float ratio) => Add(amount, Util.ToLong(amount * ratio));
}
