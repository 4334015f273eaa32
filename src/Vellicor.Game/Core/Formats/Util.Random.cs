namespace Vellicor.Game;

public static partial class Util
{
    /// <summary>All numbers of the random generator lie between 0 and this number.</summary>
    const int RandomModulus = int.MaxValue;

    /// <summary>
    /// A random number from minValue to below maxValue that depends on the seed alone. Items store only the seeds of their values, so this method must
    /// never change its results. It is the first number of a subtractive random generator.
    /// </summary>
    public static int GetRandom(int seed, int minValue, int maxValue)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(maxValue, minValue);
        uint range = (uint)(maxValue - minValue);
        return range <= 1 ? minValue : (int)(minValue + (long)(GetUnchangingRandomRatio(seed) * range));
    }

    /// <summary>The first number that the random generator gives for this seed. It lies between 0 and 1.</summary>
    static double GetUnchangingRandomRatio(int seed)
    {
        // These constants define the random generator. With any others, all items would get new values.
        const int size = 55, seedConstant = 161_803_398;
        const int indexStep = 21, distanceToSubtracted = 30, mixingRounds = 4, indexOfSubtracted = 32;

        Span<int> table = stackalloc int[size + 1];    // The element 0 isn't used.
        int value = unchecked(seedConstant - (seed < 0 ? -seed : seed));
        int nextValue = 1;
        table[size] = value;
        for (int i = 1; i < size; i++)
        {
            int index = indexStep * i % size;
            table[index] = nextValue;
            nextValue = Subtract(value, nextValue);
            value = table[index];
        }

        for (int round = 0; round < mixingRounds; round++)
            for (int i = 1; i <= size; i++)
                table[i] = Subtract(table[i], table[1 + (i + distanceToSubtracted) % size]);

        return Subtract(table[1], table[indexOfSubtracted]) * (1.0 / RandomModulus);
    }

    /// <summary>
    /// Subtracts b from a. All numbers of the random generator are between 0 and the modulus, so a negative difference is raised by the modulus.
    /// </summary>
    static int Subtract(int a, int b)
    {
        int difference = unchecked(a - b);
        return difference < 0 ? unchecked(difference + RandomModulus) : difference;
    }
}
