namespace Vellicor.Art;

/// <summary>Every effect and every piece of music of the game by its name. All methods may be called from any thread.</summary>
public static class SoundBook
{
    static readonly Dictionary<string, SoundEffect> effects = SoundEffects.All.ToDictionary(effect => effect.Name);
    static readonly Dictionary<string, MusicPiece> pieces = Music.All.ToDictionary(piece => piece.Name);

    public static IEnumerable<string> Names => [.. effects.Keys, .. pieces.Keys];

    /// <summary>The kind of the sound with this name, or null if there is no such sound.</summary>
    public static SoundKind? GetKind(string name)
    {
        if (pieces.ContainsKey(name))
            return SoundKind.Music;
        return effects.GetValueOrDefault(name)?.Family.Kind;
    }

    /// <summary>The length of a sound in seconds, or null if no sound has this name. This takes no time, because the sound itself isn't made.</summary>
    public static float? GetSeconds(string name)
    {
        if (effects.TryGetValue(name, out SoundEffect? effect))
            return effect.Seconds;
        if (pieces.TryGetValue(name, out MusicPiece? piece))
            return piece.Seconds + piece.ReverbSeconds;
        return null;
    }

    /// <summary>
    /// Makes a sound, or returns null if no sound has this name. An effect takes a few milliseconds, a piece of music about a second.
    /// </summary>
    /// <param name="variant">
    /// Chooses between versions of a sound: an effect has slightly different random details in each, and in every second version
    /// of a piece of music two instruments exchange their melodies.
    /// </param>
    public static Sound? TryRender(string name, uint variant = 0)
    {
        if (effects.TryGetValue(name, out SoundEffect? effect))
            return Sound.FromChannels(effect.Family.Kind, effect.Family.Name, effect.Render(variant));
        if (!pieces.TryGetValue(name, out MusicPiece? piece))
            return null;

        bool isSecondArrangement = variant % 2 == 1;
        if (isSecondArrangement)
            piece = piece.ExchangeMelodyInstruments();
        using var arena = new SampleArena();
        return Sound.FromChannels(SoundKind.Music, "music", MusicRenderer.Render(piece, arena));
    }
}
