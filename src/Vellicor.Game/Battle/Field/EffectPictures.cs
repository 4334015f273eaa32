namespace Vellicor.Game;

/// <summary>Loads the pictures of effects when they are first needed, and keeps them.</summary>
sealed class EffectPictures
{
    /// <summary>The number of frames that the picture of each effect has.</summary>
    public const int FrameCount = 16;

    /// <summary>The frames of each effect that has been shown, by the effect's name.</summary>
    readonly Dictionary<string, Image[]> cachedFrames = new(StringComparer.Ordinal);

    /// <summary>The frames of an effect, from the first to the last.</summary>
    public static Image[] Get(string effectName)
    {
        Dictionary<string, Image[]> cache = World.Current.GetSharedState<EffectPictures>().cachedFrames;
        if (!cache.TryGetValue(effectName, out Image[]? frames))
        {
            frames = Load(effectName);
            cache[effectName] = frames;
        }
        return frames;
    }

    static Image[] Load(string effectName)
    {
        IImageSource images = World.Current.GetService<IImageSource>();
        var frames = new Image[FrameCount];
        for (int i = 0; i < frames.Length; i++)
            frames[i] = images.GetPicture($"Effect/{effectName}/{i}");
        return frames;
    }
}
