using System.Globalization;

namespace Vellicor.Desktop;

/// <summary>All that is known of one moving thing: whichever frame was seen last stands in for one that isn't painted yet.</summary>
sealed class AnimatedFigure
{
    public VectorImage? LatestFrame { get; set; }
}

/// <summary>Pictures whose name ends with a number are frames of a clip, such as "Unit/Champion/attack/4". When one is asked for, the others are painted ahead.</summary>
sealed class Animations(ImageLibrary images)
{
    readonly Dictionary<string, AnimatedFigure> movers = new(StringComparer.Ordinal);
    readonly HashSet<string> begun = new(StringComparer.Ordinal);
    readonly Queue<(VectorImage First, string Clip, int Frame)> ahead = new();

    /// <summary>Whose frame this is, or null when the name is no frame's.</summary>
    public AnimatedFigure? FindFigure(string name)
    {
        if (!TryRead(name, out string clip))
            return null;
        int family = clip.IndexOf('/'), end = clip.IndexOf('/', family + 1);
        string key = end < 0 ? clip : clip[..end];
        if (!movers.TryGetValue(key, out AnimatedFigure? mover))
            movers[key] = mover = new AnimatedFigure();
        return mover;
    }

    /// <summary>A frame was asked for the first time.</summary>
    public void AddAnimation(VectorImage image)
    {
        if (TryRead(image.Name, out string clip) && begun.Add(clip))
            ahead.Enqueue((image, clip, 0));
    }

    /// <summary>Orders one frame that will be needed soon. Making its outlines takes a part of a millisecond.</summary>
    public void PrepareNextFrame(TextureCache printer)
    {
        if (!ahead.TryDequeue(out var next))
            return;
        string name = $"{next.Clip}/{next.Frame}";
        if (images.FindPicture(name) is not { } image)
            return;
        printer.Prepare(image, like: next.First);
        ahead.Enqueue(next with { Frame = next.Frame + 1 });
    }

    /// <summary>The name without its number.</summary>
    static bool TryRead(string name, out string clip)
    {
        int slash = name.LastIndexOf('/');
        clip = slash > 0 ? name[..slash] : "";
        return clip.Contains('/') && int.TryParse(name.AsSpan(slash + 1), NumberStyles.None, CultureInfo.InvariantCulture, out _);
    }
}
