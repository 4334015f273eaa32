namespace Vellicor.Art;

/// <summary>A chord by its usual name: "Am7", "D/F#", "Gsus4". A "!" behind it: struck once, then left to ring.</summary>
sealed class Chord
{
    const string Naturals = "C D EF G A B";

    static readonly (string Ending, int[] Steps)[] kinds =
    [
        ("sus4", [0, 5, 7]), ("sus2", [0, 2, 7]), ("add9", [0, 2, 4, 7]), ("madd9", [0, 2, 3, 7]),
        ("M7", [0, 4, 7, 11]), ("m7", [0, 3, 7, 10]), ("7", [0, 4, 7, 10]), ("6", [0, 4, 7, 9]), ("m", [0, 3, 7]), ("", [0, 4, 7]),
    ];

    public readonly string Name;
    public readonly bool Rings;
    readonly int bass;
    readonly int[] tones;

    public Chord(string name)
    {
        Name = name;
        Rings = name.EndsWith('!');
        string[] halves = name.TrimEnd('!').Split('/');
        int letters = halves[0].Length > 1 && halves[0][1] is '#' or 'b' ? 2 : 1;
        int root = ToTone(halves[0][..letters]);
        tones = [.. kinds.First(kind => kind.Ending == halves[0][letters..]).Steps.Select(step => (root + step) % 12)];
        bass = halves.Length > 1 ? ToTone(halves[1]) : root;
    }

    public static int ToTone(string name)
        => (Naturals.IndexOf(name[0]) + (name.EndsWith('#') ? 1 : name.EndsWith('b') ? 11 : 0)) % 12;

    /// <summary>"C4" is 60.</summary>
    public static int ToPitch(string name) => ToTone(name[..^1]) + 12 * (name[^1] - '0' + 1);

    public bool Has(int pitch) => tones.Contains(pitch % 12) || pitch % 12 == bass;

    public int Bass(int low) => low + (bass - low % 12 + 12) % 12;

    /// <summary>The chord's tones from a place upwards, in the closest position: little moves between chords.</summary>
    public List<int> Close(int low, int count) => Upwards(low, count);

    /// <summary>The bass, its neighbour at least a fourth above, and on upwards: how a harp or a guitar spreads a chord.</summary>
    public List<int> Open(int low, int count) => [Bass(low), .. Upwards(Bass(low) + 5, count - 1)];

    /// <summary>Leaves out a tone that would rub against its neighbour below.</summary>
    List<int> Upwards(int low, int count)
    {
        var pitches = new List<int>();
        for (int pitch = low; pitches.Count < count; pitch++)
            if (tones.Contains(pitch % 12) && (pitches.Count == 0 || pitch - pitches[^1] > 1)) pitches.Add(pitch);
        return pitches;
    }
}
