namespace Vellicor.Art;

/// <summary>A piece of music as it is written down.</summary>
/// <param name="Form">The order in which the themes are played, by their letters: "i" is the introduction, "o" the ending.</param>
/// <param name="ReverbSeconds">Seconds until the reverb is 60 dB quieter.</param>
/// <param name="Themes">The themes by their letters.</param>
sealed record MusicPiece(string Name, string Title, float BeatsPerMinute, int BeatsPerBar, string Form,
    float ReverbSeconds, Dictionary<char, MusicTheme> Themes, MusicPart[] Parts)
{
    public int BarCount => Form.Sum(letter => Themes[letter].BarCount);

    /// <summary>The length without the reverb after the last bar.</summary>
    public float Seconds => BarCount * BeatsPerBar * 60f / BeatsPerMinute;

    /// <summary>The same piece, in which the first two instruments that play the melody have exchanged their parts.</summary>
    public MusicPiece ExchangeMelodyInstruments()
    {
        int firstIndex = Array.FindIndex(Parts, PlaysMelody);
        int secondIndex = Array.FindIndex(Parts, firstIndex + 1, PlaysMelody);
        MusicPart firstMelody = Parts[firstIndex];
        MusicPart secondMelody = Parts[secondIndex];

        MusicPart[] exchangedParts = [.. Parts];
        exchangedParts[firstIndex] = firstMelody with { Instrument = secondMelody.Instrument };
        exchangedParts[secondIndex] = secondMelody with { Instrument = firstMelody.Instrument };
        return this with { Parts = exchangedParts };
    }

    static bool PlaysMelody(MusicPart part) => part.Role == MusicRole.Melody;
}
