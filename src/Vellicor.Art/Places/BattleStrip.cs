namespace Vellicor.Art;

/// <summary>
/// Battle pictures that slide past one after the other. Together they are one long landscape, whose end continues with its beginning.
/// </summary>
/// <param name="NamePattern">The name of the pictures, in which "{0}" stands for their number.</param>
sealed record BattleStrip(string NamePattern, params Scenery[] Pictures)
{
    /// <summary>Width and height of one picture.</summary>
    public const float Width = 720f, Height = 572f;

    public float Length => Width * Pictures.Length;

    /// <summary>The name of the picture with this index, which counts from 0. The numbers in names count from 1.</summary>
    public string GetName(int index) => NamePattern.Contains("{0}") ? string.Format(NamePattern, index + 1) : NamePattern;

    /// <summary>The scenery at a position of the landscape. Positions before its beginning and behind its end are possible, too.</summary>
    public Scenery GetScenery(float x)
    {
        float wrappedX = (x % Length + Length) % Length;
        return Pictures[(int)(wrappedX / Width) % Pictures.Length];
    }

    /// <summary>
    /// Returns the index and a random source for each object of one kind, such as a pebble, that may be visible between two x coordinates. The object with
    /// index i belongs at x = i * distance. The caller uses the random source to move and vary the object a little.
    /// </summary>
    /// <param name="kind">A name for the kind of objects. Each kind has random sources of its own.</param>
    /// <param name="distance">The average distance between two objects.</param>
    public IEnumerable<(int Index, SeededRandom Random)> CreateRandomForEachObject(string kind, float distance, float left, float right)
    {
        const int objectsBesideView = 3;    // on each side, because large objects reach into the view
        int objectsInLandscape = (int)(Length / distance);
        int first = (int)(left / distance) - objectsBesideView;
        float last = right / distance + objectsBesideView;
        for (int i = first; i <= last; i++)
            yield return (i, CreateRandom(kind, i, repeatsAfter: objectsInLandscape));
    }

    /// <summary>
    /// The random source for one object of a kind, such as a pebble. Behind the last object of the landscape the first one follows again, so that the end of
    /// the landscape fits its beginning.
    /// </summary>
    /// <param name="kind">A name for the kind of objects. Each kind has random sources of its own.</param>
    /// <param name="index">Index of the object. It may be negative or lie behind the last object.</param>
    /// <param name="repeatsAfter">Number of objects of this kind in the whole landscape.</param>
    public SeededRandom CreateRandom(string kind, int index, int repeatsAfter)
    {
        int wrappedIndex = (index + repeatsAfter) % repeatsAfter;
        return new SeededRandom($"{NamePattern} {kind} {wrappedIndex}");
    }

    /// <summary>
    /// The height, from about -1 to 1, of a wavy line such as the upper edge of hills. The line ends at the height at which it begins, so that the landscape
    /// can be repeated.
    /// </summary>
    /// <param name="size">The approximate width of a hill.</param>
    public float GetWave(float x, float size, int seed)
    {
        // The sum of four sine waves. Each is narrower and lower than the one before: their heights are 1, 1/2, 1/3 and 1/4.
        const int waveCount = 4;
        const float sumOfWaveHeights = 2.08f;
        float sum = 0f;
        for (int i = 0; i < waveCount; i++)
        {
            float frequencyRatio = 1f + 0.63f * i;
            float wholeHillsInLandscape = MathF.Max(1f, MathF.Round(Length / size * frequencyRatio));
            float angle = MathF.Tau * wholeHillsInLandscape * x / Length;
            float seedShift = seed * 2.4f;
            float waveShift = i * 1.7f;
            sum += MathF.Sin(angle + seedShift + waveShift) / (1f + i);
        }
        return sum / sumOfWaveHeights;
    }
}
