using System.Numerics;

namespace Vellicor.Desktop;

/// <summary>
/// What lies beside the canvas in a window of another shape: the place that the canvas shows goes on there, dark and soft. Its
/// picture is painted small and stretched over the whole window.
/// </summary>
sealed class LetterboxBackground(Batcher batcher)
{
    /// <summary>A place is the picture at the very back, at least this large, or one that covers the whole canvas.</summary>
    const float LeastWidth = 600f, LeastHeight = 300f;
    const float Light = 0.34f, FadingFrames = 40f;

    readonly Dictionary<VectorImage, VectorImage> softened = [];
    readonly DrawList list = new();
    VectorImage? place, before;
    float fading = 1f;

    public void Draw(ReadOnlySpan<Quad> scene, CanvasFit fitting)
    {
        var (first, last) = fitting.Margins;
        if (first.IsEmpty && last.IsEmpty)
            return;
        Follow(FindPlace(scene));
        list.Clear();
        Spread(before, fitting, Light);
        Spread(place, fitting, Light, fading);
        batcher.Draw(list, fitting, first);
        batcher.Draw(list, fitting, last);
    }

    /// <summary>Places change softly.</summary>
    void Follow(VectorImage? seen)
    {
        fading = MathF.Min(1f, fading + 1f / FadingFrames);
        if (seen == place || fading < 1f)
            return;
        (before, place, fading) = (place, seen, place is null ? 1f : 0f);
    }

    VectorImage? FindPlace(ReadOnlySpan<Quad> scene)
    {
        const float middle = Canvas.Width / 2f;
        VectorImage? found = null;
        foreach (ref readonly Quad quad in scene)
            if (quad.Image is VectorImage { SliceBorder: 0f, Figure: null, IsLetter: false } image
                && image.Bounds is { Width: >= LeastWidth, Height: >= LeastHeight }
                && quad.TopLeft.X <= middle && quad.TopRight.X > middle && (found is null || quad.TopLeft.Y <= 0f && quad.BottomLeft.Y >= Canvas.Height))
                found = image;
        return found is null ? null : Soften(found);
    }

    VectorImage Soften(VectorImage image)
    {
        if (!softened.TryGetValue(image, out VectorImage? soft))
            softened[image] = soft = image.CreateBlurred();
        return soft;
    }

    /// <summary>Covers the window; what doesn't fit is cut off evenly.</summary>
    void Spread(VectorImage? image, CanvasFit fitting, float light, float strength = 1f)
    {
        if (image is null)
            return;
        Rect part = image.Bounds;
        float width = fitting.Width / fitting.Scale, height = fitting.Height / fitting.Scale, zoom = MathF.Max(width / part.Width, height / part.Height);
        var window = new Rect((Canvas.Width - width) / 2f, (Canvas.Height - height) / 2f, width, height);
        var target = new Rect(window.Centre.X - part.Width * zoom / 2f, window.Centre.Y - part.Height * zoom / 2f, part.Width * zoom, part.Height * zoom);
        uint tint = DrawContext.PackColor(new Color(light, light, light, strength));
        list.Add(image, part, target, Matrix3x2.Identity, window.Expand(1f), tint, tint);
    }
}
