using System.Security.Cryptography;
using System.Text;
using SkiaSharp;
using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>Every picture and letter by name, as images that the window can show.</summary>
sealed class ImageLibrary : IImageSource, ITextMeasure
{
    /// <summary>Letters of nearly the same size share an image: texts shrink to any size in between.</summary>
    const float SizeSteps = 4f;

    static readonly Picture standIn = new(new SKRect(-32f, -32f, 32f, 32f), DrawStandIn);

    readonly Dictionary<string, VectorImage> pictures = new(StringComparer.Ordinal);
    readonly Dictionary<(Rune, string, LetterStyle), VectorImage> letters = [];

    public ImageLibrary() => Animations = new Animations(this);

    public Animations Animations { get; }

    public Image GetPicture(string name)
    {
        if (pictures.TryGetValue(name, out VectorImage? known))
            return known;
        if (FindPicture(name) is { } found)
        {
            Animations.AddAnimation(found);
            return found;
        }
        Log.Warning($"There is no picture \"{name}\"; a grey box stands in for it.");
        return pictures[name] = new VectorImage(name, standIn, () => standIn) { Bounds = BoundsOf(standIn) };
    }

    /// <summary>Null when no drawing has this name.</summary>
    public VectorImage? FindPicture(string name)
    {
        if (pictures.TryGetValue(name, out VectorImage? known))
            return known;
        return Open(name) is { } opened ? pictures[name] = opened : null;
    }

    VectorImage? Open(string name)
    {
        bool isGrey = name.EndsWith(IImageSource.GreySuffix, StringComparison.Ordinal);
        string drawing = isGrey ? name[..^IImageSource.GreySuffix.Length] : name;
        if (PictureBook.Find(drawing) is not { } picture)
            return null;
        return new VectorImage(name, picture, () => PictureBook.Find(drawing))
        {
            Bounds = BoundsOf(picture), SliceBorder = picture.Border, Margin = picture.Margin, IsGrey = isGrey, Figure = Animations.FindFigure(name),
        };
    }

    public Image GetLetter(Rune letter, LetterStyle style, string carried = "")
    {
        style = style with { Size = MathF.Floor(style.Size * SizeSteps + 0.5f) / SizeSteps };
        return letters.TryGetValue((letter, carried, style), out VectorImage? image) ? image : letters[(letter, carried, style)] = Write(letter, carried, style);
    }

    /// <summary>Apart from the look-up: the closure is made where the variables begin, whether it is needed or not.</summary>
    static VectorImage Write(Rune letter, string carried, LetterStyle style)
    {
        Picture? picture = Find();
        return new VectorImage($"letter {letter}{carried} {style}", picture, Find) { Bounds = BoundsOf(picture), IsLetter = true };

        Picture? Find() => LetterBook.Find(letter, style.Size, style.Outline, style.IsBold, carried);
    }

    /// <summary>Painted pixels are kept by name: here the content gives it.</summary>
    public Image? Decode(byte[] file)
    {
        if (SKImage.FromEncodedData(file) is not { } drawn)
            return null;
        var picture = new Picture(new SKRect(-drawn.Width / 2f, -drawn.Height / 2f, drawn.Width / 2f, drawn.Height / 2f),
            canvas => canvas.DrawImage(drawn, -drawn.Width / 2f, -drawn.Height / 2f, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)));
        return new VectorImage($"file {Convert.ToHexString(SHA256.HashData(file))}", picture, () => picture) { Bounds = BoundsOf(picture) };
    }

    /// <summary>Drops the letters that are no longer painted: shrunk texts leave ever new sizes behind.</summary>
    public void RemoveUnusedLetters()
    {
        foreach (var (key, image) in letters)
            if (image.Rasters.Count == 0)
                letters.Remove(key);
    }

    public float GetAdvance(Rune letter, float size, string carried) => LetterBook.GetAdvance(letter, size, carried);

    static Rect BoundsOf(Picture? picture) =>
        picture is { Bounds: var bounds } ? new Rect(bounds.Left, bounds.Top, bounds.Width, bounds.Height) : default;

    static void DrawStandIn(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("5B6688") };
        canvas.DrawRoundRect(new SKRoundRect(new SKRect(-28f, -28f, 28f, 28f), 10f), paint);
        paint.Color = SKColor.Parse("B5AC98");
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, 4f);
        canvas.DrawRoundRect(new SKRoundRect(new SKRect(-26f, -26f, 26f, 26f), 8f), paint);
        canvas.DrawLine(-14f, -14f, 14f, 14f, paint);
        canvas.DrawLine(-14f, 14f, 14f, -14f, paint);
    }
}
