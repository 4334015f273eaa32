namespace Vellicor.Game;

/// <summary>Sums and products of amounts stay at the largest value instead of starting over below zero.</summary>
static class SaturatingMath
{
    public static long Add(long a, long b) => long.CreateSaturating((Int128)a + b);
    public static long Sum<T>(IEnumerable<T> all, Func<T, long> amountOf) => all.Aggregate(0L, (sum, one) => Add(sum, amountOf(one)));
    public static long Multiply(long amount, long factor) => long.CreateSaturating((Int128)amount * factor);

    /// <summary>The amount and a share of it.</summary>
    public static long AddRatio(long amount, float share) => Add(amount, Util.ToLong(amount * share));
}
