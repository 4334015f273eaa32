namespace Vellicor.Art;

enum MusicRole { Melody, Second, Chords, Figure, Beat }

/// <summary>
/// One player. Levels has one sign for each stretch of the form: "." silent, 1 soft to 9 loud, 2.5 dB apart.
/// Figure has one sign a step, spread evenly over the bar, "|" between bars that take turns: 1 to 9 = that tone of the chord from below,
/// "-" hold, "." rest, "x" and "o" = strong and soft stroke.
/// </summary>
/// <param name="Low">Lowest pitch of chords and figures; for lines: semitones up or down.</param>
sealed record MusicPart(Instrument Instrument, MusicRole Role, int Low, string Levels, string Figure = "")
{
    public static MusicPart Melody(Instrument instrument, int shift, string levels) => new(instrument, MusicRole.Melody, shift, levels);
    public static MusicPart Second(Instrument instrument, int shift, string levels) => new(instrument, MusicRole.Second, shift, levels);
    public static MusicPart Chords(Instrument instrument, string low, string levels) => new(instrument, MusicRole.Chords, Chord.ToPitch(low), levels);
    public static MusicPart Play(Instrument instrument, string low, string levels, string figure) => new(instrument, MusicRole.Figure, Chord.ToPitch(low), levels, figure);
    public static MusicPart Beat(Instrument instrument, string levels, string figure) => new(instrument, MusicRole.Beat, 0, levels, figure);
}

/// <param name="Tempo">Beats a minute.</param>
/// <param name="Form">One letter for each stretch: which theme sounds.</param>
/// <param name="Hall">Seconds that the room rings.</param>
sealed record MusicPiece(string Name, string Title, float Tempo, int Beats, string Form, float Hall, Dictionary<char, MusicTheme> Themes, MusicPart[] Parts)
{
    public int Bars => Form.Sum(letter => Themes[letter].Bars);
    public float Seconds => Bars * Beats * 60f / Tempo;

    /// <summary>The same piece with the tune in other hands: its first two players exchange their instruments.</summary>
    public MusicPiece Exchange()
    {
        int first = Array.FindIndex(Parts, IsTune), second = Array.FindIndex(Parts, first + 1, IsTune);
        MusicPart[] parts = [.. Parts];
        parts[first] = Parts[first] with { Instrument = Parts[second].Instrument };
        parts[second] = Parts[second] with { Instrument = Parts[first].Instrument };
        return this with { Parts = parts };

        static bool IsTune(MusicPart part) => part.Role == MusicRole.Melody;
    }
}
