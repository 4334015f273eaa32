namespace Vellicor.Game;

/// <summary>The frames of all effects that this world has shown so far.</summary>
sealed class EffectPictures
{
    public const int FrameCount = 16;

    readonly Dictionary<string, Image[]> known = new(StringComparer.Ordinal);

    /// <summary>The frames of an effect, from first to last.</summary>
    public static Image[] Get(string name) =>
        World.Current.GetSharedState<EffectPictures>().known.TryGetValue(name, out Image[]? frames) ? frames : Load(name);

    static Image[] Load(string name)
    {
        IImageSource images = World.Current.GetService<IImageSource>();
        return World.Current.GetSharedState<EffectPictures>().known[name] = [.. Enumerable.Range(0, FrameCount).Select(frame => images.GetPicture($"Effect/{name}/{frame}"))];
    }
}
