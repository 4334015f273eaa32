namespace Vellicor.Art;

/// <summary>
/// A chord by its usual name, such as "Am7", "Gsus4", or "D/F#" for a D major chord over the bass F#. With "!" at its end, the chord is
/// struck once and left to ring.
/// </summary>
sealed class Chord
{
    /// <summary>Semitones in an octave.</summary>
    const int Octave = 12;

    /// <summary>The index of each letter is its distance from C in semitones. The gaps are the black keys of a piano.</summary>
    const string NotesAtTheirSemitones = "C D EF G A B";

    /// <summary>How the names of chords end, such as "m7" in "Am7", and the notes of these chords as semitones above the root.</summary>
    static readonly (string Suffix, int[] Intervals)[] kinds =
    [
        ("sus4", [0, 5, 7]),
        ("sus2", [0, 2, 7]),
        ("add9", [0, 2, 4, 7]),
        ("madd9", [0, 2, 3, 7]),
        ("M7", [0, 4, 7, 11]),
        ("m7", [0, 3, 7, 10]),
        ("7", [0, 4, 7, 10]),
        ("6", [0, 4, 7, 9]),
        ("m", [0, 3, 7]),
        ("", [0, 4, 7]),
    ];

    public readonly string Name;

    /// <summary>Whether all instruments strike the chord once and let it ring, instead of playing their patterns.</summary>
    public readonly bool IsStruckOnce;

    /// <summary>Notes as semitones above any C, from 0 to 11.</summary>
    readonly int[] notes;
    readonly int bassNote;

    public Chord(string name)
    {
        Name = name;
        IsStruckOnce = name.EndsWith('!');
        string[] nameAndBass = name.TrimEnd('!').Split('/');
        string chordName = nameAndBass[0];

        bool hasAccidental = chordName.Length > 1 && chordName[1] is '#' or 'b';
        int rootLength = hasAccidental ? 2 : 1;
        int root = ToNote(chordName[..rootLength]);
        notes = GetNotes(root, suffix: chordName[rootLength..]);
        bassNote = nameAndBass.Length > 1 ? ToNote(nameAndBass[1]) : root;
    }

    /// <param name="suffix">What follows the root in the name of a chord, such as "m7".</param>
    static int[] GetNotes(int root, string suffix)
    {
        int[] intervals = kinds.First(kind => kind.Suffix == suffix).Intervals;
        return Array.ConvertAll(intervals, interval => (root + interval) % Octave);
    }

    /// <summary>Converts the name of a note, such as "F#" or "Bb", into semitones above C, from 0 to 11.</summary>
    static int ToNote(string name)
    {
        int semitonesFromC = NotesAtTheirSemitones.IndexOf(name[0]);
        if (name.EndsWith('#'))
            semitonesFromC++;
        else if (name.EndsWith('b'))
            semitonesFromC--;
        return (semitonesFromC + Octave) % Octave;
    }

    /// <summary>Converts a note with its octave into a MIDI note number: "C4", the middle C, is 60.</summary>
    public static int ToPitch(string name)
    {
        int octave = name[^1] - '0';
        return ToNote(name[..^1]) + Octave * (octave + 1);
    }

    public bool Contains(int pitch) => notes.Contains(pitch % Octave) || pitch % Octave == bassNote;

    /// <summary>The lowest pitch of the bass note that isn't below the given pitch.</summary>
    public int GetBass(int minPitch) => minPitch + (bassNote - minPitch % Octave + Octave) % Octave;

    /// <summary>
    /// The notes of the chord as a harp or a guitar plays them: the bass, and then notes that lie at least a fourth (five semitones) above the bass.
    /// </summary>
    public List<int> GetOpenVoicing(int minPitch, int count)
    {
        const int fourth = 5;
        int bass = GetBass(minPitch);
        return [bass, .. GetCloseVoicing(bass + fourth, count - 1)];
    }

    /// <summary>
    /// The lowest pitches of the chord from a given pitch upwards. A pitch that is only a semitone above the one before it is left out, because the two would
    /// clash. With the same lowest pitch for all chords, the notes move only a little from one chord to the next.
    /// </summary>
    public List<int> GetCloseVoicing(int minPitch, int count)
    {
        var pitches = new List<int>();
        for (int pitch = minPitch; pitches.Count < count; pitch++)
        {
            bool clashes = pitches.Count > 0 && pitch - pitches[^1] <= 1;
            if (notes.Contains(pitch % Octave) && !clashes)
                pitches.Add(pitch);
        }
        return pitches;
    }
}
