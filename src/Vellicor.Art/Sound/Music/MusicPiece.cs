namespace Vellicor.Art;

/// <summary>A piece of music as it is written down.</summary>
/// <param name="Form">The order in which the themes are played, by their letters: "i" is the introduction, "o" the ending.</param>
/// <param name="ReverbSeconds">Seconds until the echo of the hall is 60 dB quieter.</param>
/// <param name="Themes">The themes by their letters.</param>
sealed record MusicPiece(string Name, string Title, float BeatsPerMinute, int BeatsPerBar, string Form,
    float ReverbSeconds, Dictionary<char, MusicTheme> Themes, MusicPart[] Parts)
{
    public int BarCount => Form.Sum(letter => Themes[letter].BarCount);

    /// <summary>The length without the echo after the last bar.</summary>
    public float Seconds => BarCount * BeatsPerBar * 60f / BeatsPerMinute;

    /// <summary>The same piece, in which the first two instruments that play the melody have exchanged their parts.</summary>
    public MusicPiece ExchangeMelodyInstruments()
    {
        int first = Array.FindIndex(Parts, PlaysMelody);
        int second = Array.FindIndex(Parts, first + 1, PlaysMelody);
        MusicPart[] parts = [.. Parts];
        parts[first] = Parts[first] with { Instrument = Parts[second].Instrument };
        parts[second] = Parts[second] with { Instrument = Parts[first].Instrument };
        return this with { Parts = parts };

        static bool PlaysMelody(MusicPart part) => part.Role == MusicRole.Melody;
    }
}
