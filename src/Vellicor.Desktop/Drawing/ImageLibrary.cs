using System.Security.Cryptography;
using System.Text;
using SkiaSharp;
using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>All pictures and letters, by name. Each is created when it is first needed.</summary>
sealed class ImageLibrary : IImageSource, ITextMeasure
{
    /// <summary>Number of steps in one unit of a font size. Sizes are rounded to these steps, so that letters of nearly the same size share an image.</summary>
    const float FontSizeSteps = 4f;

    /// <summary>The picture that is shown for an unknown name.</summary>
    static readonly Picture placeholder = new(new SKRect(-32f, -32f, 32f, 32f), DrawPlaceholder);

    readonly Dictionary<string, VectorImage> pictures = new(StringComparer.Ordinal);
    readonly Dictionary<(Rune Letter, string CombiningMarks, LetterStyle Style), VectorImage> letters = [];

    public ImageLibrary() => Animations = new Animations(this);

    public Animations Animations { get; }

    public Image GetPicture(string name)
    {
        if (pictures.TryGetValue(name, out VectorImage? cachedPicture))
            return cachedPicture;
        VectorImage? newPicture = FindOrCreatePicture(name);
        if (newPicture is null)
            return AddPlaceholder(name);
        Animations.PrepareOtherFramesOf(newPicture);
        return newPicture;
    }

    /// <summary>Adds a grey box with a cross under the name of a picture that doesn't exist.</summary>
    VectorImage AddPlaceholder(string name)
    {
        Log.Warning($"There is no picture \"{name}\"; a grey box stands in for it.");
        var missingPicture = new VectorImage(name, placeholder, recreateFreedDrawing: () => placeholder) { Bounds = GetBounds(placeholder) };
        pictures[name] = missingPicture;
        return missingPicture;
    }

    /// <summary>Like <see cref="GetPicture"/>, but returns null for an unknown name.</summary>
    public VectorImage? FindOrCreatePicture(string name)
    {
        if (pictures.TryGetValue(name, out VectorImage? cachedPicture))
            return cachedPicture;
        VectorImage? newPicture = CreatePicture(name);
        if (newPicture is not null)
            pictures[name] = newPicture;
        return newPicture;
    }

    VectorImage? CreatePicture(string name)
    {
        bool isGrey = name.EndsWith(IImageSource.GreySuffix, StringComparison.Ordinal);
        string drawingName = isGrey ? name[..^IImageSource.GreySuffix.Length] : name;
        if (PictureBook.Find(drawingName) is not { } drawing)
            return null;
        return new VectorImage(name, drawing, recreateFreedDrawing: () => PictureBook.Find(drawingName))
        {
            Bounds = GetBounds(drawing),
            SliceBorder = drawing.Border,
            Margin = drawing.Margin,
            IsGrey = isGrey,
            Figure = Animations.GetFigure(name),
        };
    }

    public Image GetLetter(Rune letter, LetterStyle style, string combiningMarks = "")
    {
        style = style with { Size = RoundToStep(style.Size) };
        if (letters.TryGetValue((letter, combiningMarks, style), out VectorImage? cachedLetter))
            return cachedLetter;
        VectorImage newLetter = CreateLetter(letter, combiningMarks, style);
        letters[(letter, combiningMarks, style)] = newLetter;
        return newLetter;
    }

    static float RoundToStep(float fontSize) => MathF.Floor(fontSize * FontSizeSteps + 0.5f) / FontSizeSteps;

    /// <summary>
    /// Creates the image of a letter. This is a method of its own because it contains a closure, which would otherwise allocate memory for cached
    /// letters, too.
    /// </summary>
    static VectorImage CreateLetter(Rune letter, string combiningMarks, LetterStyle style)
    {
        Picture? drawing = FindDrawing();
        return new VectorImage($"letter {letter}{combiningMarks} {style}", drawing, FindDrawing) { Bounds = GetBounds(drawing), IsLetter = true };

        Picture? FindDrawing() => LetterBook.Find(letter, style.Size, style.Outline, style.IsBold, combiningMarks);
    }

    public Image? Decode(byte[] file)
    {
        if (SKImage.FromEncodedData(file) is not { } pixels)
            return null;

        float left = -pixels.Width / 2f;
        float top = -pixels.Height / 2f;
        var sampling = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        var drawing = new Picture(
            new SKRect(left, top, pixels.Width / 2f, pixels.Height / 2f),
            canvas => canvas.DrawImage(pixels, left, top, sampling));

        // Rasterized pixels are cached by name, so the name must be different for each content.
        string name = $"file {Convert.ToHexString(SHA256.HashData(file))}";
        return new VectorImage(name, drawing, recreateFreedDrawing: () => drawing) { Bounds = GetBounds(drawing) };
    }

    /// <summary>
    /// Removes the images of letters for which no pixels are stored. Otherwise, shrunk texts, whose letters have many different sizes, would fill the memory.
    /// </summary>
    public void RemoveUnusedLetters()
    {
        foreach (var (key, image) in letters)
            if (image.Rasters.Count == 0)
                letters.Remove(key);
    }

    public float GetAdvance(Rune letter, float size, string combiningMarks) => LetterBook.GetAdvance(letter, size, combiningMarks);

    static Rect GetBounds(Picture? drawing)
    {
        if (drawing is null)
            return default;
        SKRect bounds = drawing.Bounds;
        return new Rect(bounds.Left, bounds.Top, bounds.Width, bounds.Height);
    }

    /// <summary>Draws a grey box with a cross.</summary>
    static void DrawPlaceholder(SKCanvas canvas)
    {
        // Distance from the centre of the picture to the edges of the grey box.
        const float boxEdge = 28f;

        // Distance from the centre to the frame that is drawn within the box.
        const float frameEdge = 26f;

        // Horizontal and vertical distance from the centre to the ends of the cross.
        const float crossEnd = 14f;

        using var fill = new SKPaint { IsAntialias = true, Color = SKColor.Parse("5B6688") };
        var box = new SKRect(-boxEdge, -boxEdge, boxEdge, boxEdge);
        canvas.DrawRoundRect(new SKRoundRect(box, radius: 10f), fill);

        using var stroke = new SKPaint { IsAntialias = true, Color = SKColor.Parse("B5AC98"), Style = SKPaintStyle.Stroke, StrokeWidth = 4f };
        var frame = new SKRect(-frameEdge, -frameEdge, frameEdge, frameEdge);
        canvas.DrawRoundRect(new SKRoundRect(frame, radius: 8f), stroke);
        canvas.DrawLine(-crossEnd, -crossEnd, crossEnd, crossEnd, stroke);
        canvas.DrawLine(-crossEnd, crossEnd, crossEnd, -crossEnd, stroke);
    }
}
