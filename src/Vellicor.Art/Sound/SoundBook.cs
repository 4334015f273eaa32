namespace Vellicor.Art;

/// <summary>Every sound of the game by its name: effects and music. Any thread may ask.</summary>
public static class SoundBook
{
    static readonly Dictionary<string, SoundEffect> effects = SoundEffects.All.ToDictionary(effect => effect.Name);
    static readonly Dictionary<string, MusicPiece> pieces = Music.All.ToDictionary(piece => piece.Name);

    public static IEnumerable<string> Names => [.. effects.Keys, .. pieces.Keys];

    /// <summary>Null when no sound has this name.</summary>
    public static SoundKind? KindOf(string name) => pieces.ContainsKey(name) ? SoundKind.Music : effects.GetValueOrDefault(name)?.Family.Kind;

    /// <summary>How long a sound is, in seconds, known without making it.</summary>
    public static float? LengthOf(string name) =>
        effects.TryGetValue(name, out SoundEffect? effect) ? effect.Seconds : pieces.TryGetValue(name, out MusicPiece? piece) ? piece.Seconds + piece.Hall : null;

    /// <summary>Makes the sound anew: a few milliseconds for an effect, about a second for a piece of music.</summary>
    /// <param name="take">Another number gives the same effect, struck once more, and the tune of a piece to other players.</param>
    public static Sound? Find(string name, uint take = 0)
    {
        if (effects.TryGetValue(name, out SoundEffect? effect))
            return Sound.From(effect.Family.Kind, effect.Family.Name, effect.Make(take));
        if (!pieces.TryGetValue(name, out MusicPiece? piece))
            return null;
        using var tape = new Tape();
        return Sound.From(SoundKind.Music, "music", Studio.Record(take % 2 == 0 ? piece : piece.Exchange(), tape));
    }
}
