namespace Vellicor.Game;

public static partial class Util
{
    /// <summary>
    /// The first draw of a subtractive generator with this seed, from `minValue` to below `maxValue`.
    /// Items keep only the seeds of their values, so this must give the same numbers on every machine and for ever.
    /// </summary>
    public static int GetRandom(int seed, int minValue, int maxValue)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(maxValue, minValue);
        uint width = (uint)(maxValue - minValue);
        return width <= 1 ? minValue : (int)(minValue + (long)(FirstSample(seed) * width));
    }

    /// <summary>From 0 to below 1. All sums wrap around at 32 bits.</summary>
    static double FirstSample(int seed)
    {
        const int size = 55, most = int.MaxValue, seedConstant = 161_803_398;
        Span<int> table = stackalloc int[size + 1];
        int value = unchecked(seedConstant - (seed < 0 ? -seed : seed)), next = 1;
        table[size] = value;
        for (int i = 1; i < size; i++)
        {
            int place = 21 * i % size;
            table[place] = next;
            next = Less(value, next);
            value = table[place];
        }
        for (int round = 0; round < 4; round++)
            for (int i = 1; i <= size; i++)
                table[i] = Less(table[i], table[1 + (i + 30) % size]);
        return Less(table[1], table[32]) * (1.0 / most);

        static int Less(int a, int b)
        {
            int difference = unchecked(a - b);
            return difference < 0 ? unchecked(difference + most) : difference;
        }
    }
}
