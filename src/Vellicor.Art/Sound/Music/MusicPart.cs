namespace Vellicor.Art;

/// <summary>The part of a theme that an instrument plays.</summary>
enum MusicRole { Melody, SecondVoice, Chords, Pattern, Percussion }

/// <summary>What one instrument plays in a piece of music.</summary>
/// <param name="Levels">
/// A character for each theme in the order of the piece: "." while the instrument is silent, else "1" for soft to "9" for loud. Each
/// step is 2.5 dB.
/// </param>
sealed record MusicPart(Instrument Instrument, MusicRole Role, string Levels)
{
    /// <summary>Semitones by which a melody or a second voice is moved up.</summary>
    public int Transposition { get; init; }

    /// <summary>The lowest pitch of chords and patterns, as a MIDI note number.</summary>
    public int MinPitch { get; init; }

    /// <summary>
    /// The notes that are played in each bar. "|" separates bars that are played in turn. The characters of a bar have equal lengths: "1" is the lowest note of
    /// the chord, "2" the next one, and so on up to "9". "x" and "o" are a strong and a soft stroke of a drum, "." is a rest, and "-" continues the note
    /// before.
    /// </summary>
    public string Pattern { get; init; } = "";

    /// <summary>An instrument that plays the melody, moved up by the given number of semitones.</summary>
    public static MusicPart Melody(Instrument instrument, int transposition, string levels) =>
        new(instrument, MusicRole.Melody, levels) { Transposition = transposition };

    /// <summary>An instrument that plays the second voice, moved up by the given number of semitones.</summary>
    public static MusicPart SecondVoice(Instrument instrument, int transposition, string levels) =>
        new(instrument, MusicRole.SecondVoice, levels) { Transposition = transposition };

    /// <summary>An instrument that plays each chord as a long note, from a pitch such as "G3" upwards.</summary>
    public static MusicPart Chords(Instrument instrument, string minPitch, string levels) =>
        new(instrument, MusicRole.Chords, levels) { MinPitch = Chord.ToPitch(minPitch) };

    /// <summary>An instrument that plays the notes of each chord in a pattern, from a pitch such as "G3" upwards.</summary>
    public static MusicPart ChordPattern(Instrument instrument, string minPitch, string levels, string pattern) =>
        new(instrument, MusicRole.Pattern, levels) { MinPitch = Chord.ToPitch(minPitch), Pattern = pattern };

    /// <summary>A drum or another instrument that plays a rhythm without notes.</summary>
    public static MusicPart Percussion(Instrument instrument, string levels, string pattern) =>
        new(instrument, MusicRole.Percussion, levels) { Pattern = pattern };
}
