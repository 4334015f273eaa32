using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Shows a text. It is laid out when text, style or size change, not each frame.</summary>
public sealed class Label : Graphic
{
    readonly TextLayout layout = new();
    (Image? Fill, Image? Outline)[] images = [];
    string text = "";
    TextStyle style = new(20f, Color.White);
    TextAlign align;
    TextFit fit;
    float mostScale = 1f;
    bool hasMarkup = true;
    bool isCurrent;
    Vector2 arrangedSize;

    public string Text
    {
        get => text;
        set => Change(ref text, value);
    }

    public TextStyle Style
    {
        get => style;
        set => Change(ref style, value);
    }

    public TextAlign Align
    {
        get => align;
        set => Change(ref align, value);
    }

    /// <summary>Where the lines stand in a box that is higher than they are: 0 at its top, 0.5 in the middle.</summary>
    public float VerticalAlign { get; set; } = 0.5f;

    public TextFit Fit
    {
        get => fit;
        set => Change(ref fit, value);
    }

    /// <summary>The letters are at most this share of the style's size, as where texts beside it have to be smaller.</summary>
    public float MaxScale
    {
        get => mostScale;
        set => Change(ref mostScale, value);
    }

    /// <summary>What the letters were shrunk to.</summary>
    public float Scale => Arranged().Scale;

    /// <summary>Called when the text or its look has changed, so that what stands beside the label can make room for it.</summary>
    public Action? Changed { get; set; }

    /// <summary>Off for what other players wrote.</summary>
    public bool HasMarkup
    {
        get => hasMarkup;
        set => Change(ref hasMarkup, value);
    }

    /// <summary>These letters of a text without markup stand on a ground of their own, as those that a player has selected.</summary>
    public Range HighlightedRange { get; set; }
    public Color HighlightColor { get; set; }

    /// <summary>Width and height of the text as it is laid out.</summary>
    public Vector2 TextSize => Arranged().Size;

    /// <summary>The text did not fit its box and was cut.</summary>
    public bool IsTruncated => Arranged().IsCut;

    /// <summary>A word is wider than the box and stands in two lines.</summary>
    public bool BreaksWord => Arranged().BreaksWord;

    /// <summary>Where the caret stands before this place of a text without markup, from the top left of the box.</summary>
    /// <param name="endsLine">Where a line ends within a word, the caret stands behind its last letter, not before the next line's first.</param>
    public Vector2 GetCaretPosition(int place, bool endsLine)
    {
        TextLayout arranged = Arranged();
        (int line, float x) = Find(arranged, place, endsLine);
        return LineStart(arranged, line) + new Vector2(x, 0f);
    }

    protected internal override void Draw(in DrawContext context)
    {
        if (text.Length == 0)
            return;
        TextLayout arranged = Arranged();
        if (!HighlightedRange.Equals(default))
            DrawMarked(context, arranged);
        if (style.Outline > 0f)
            DrawLetters(context, arranged, Layer.Outline);
        else if (style.Shadow.A > 0f)
            DrawLetters(context, arranged, Layer.Shadow);
        DrawLetters(context, arranged, Layer.Fill);
    }

    void DrawMarked(in DrawContext context, TextLayout arranged)
    {
        (int first, float left) = Find(arranged, HighlightedRange.Start.GetOffset(text.Length), endsLine: false);
        (int last, float right) = Find(arranged, HighlightedRange.End.GetOffset(text.Length), endsLine: true);
        Image plain = World.GetService<IImageSource>().GetPicture("Kit/white");
        for (int line = first; line <= last; line++)
        {
            Vector2 start = LineStart(arranged, line);
            float from = line == first ? left : 0f, to = line == last ? right : arranged.Line(line).Width;
            context.Draw(plain, plain.Bounds, new Rect(Box.X + start.X + from, Box.Y + start.Y, to - from, arranged.Size.Y / arranged.LineCount), HighlightColor);
        }
    }

    enum Layer { Outline, Shadow, Fill }

    void DrawLetters(in DrawContext context, TextLayout arranged, Layer layer)
    {
        // The outline lies one unit lower: light comes from above.
        float down = layer switch { Layer.Outline => 1f, Layer.Shadow => style.ShadowOffset, _ => 0f };
        Rect box = Box;
        int line = 0;
        (int lineEnd, _) = arranged.Line(0);
        Vector2 start = Start(arranged, 0);
        for (int i = 0; i < arranged.Letters.Count; i++)
        {
            while (i >= lineEnd)
            {
                (lineEnd, _) = arranged.Line(++line);
                start = Start(arranged, line);
            }
            PlacedLetter placed = arranged.Letters[i];
            float x = box.X + start.X + placed.X, y = box.Y + start.Y + placed.Y + down;
            // Also below the spaces between words.
            if (layer == Layer.Fill && (placed.Letter.Format & (LetterFormat.Underline | LetterFormat.Strike)) != 0)
                DrawLine(context, placed, x, y, (placed.Letter.Color ?? style.Color) * Color);
            Image? image = layer == Layer.Outline ? images[i].Outline : images[i].Fill;
            if (image is null || image.Bounds.IsEmpty)
                continue;
            Rect bounds = image.Bounds, target = bounds with { X = bounds.X + x, Y = bounds.Y + y };
            if (layer == Layer.Fill)
                DrawFill(context, image, placed, bounds, target);
            else
                context.Draw(image, bounds, target, (layer == Layer.Outline ? style.OutlineColor : style.Shadow).WithOpacity(Color.A));
        }
    }

    void DrawFill(in DrawContext context, Image image, PlacedLetter placed, Rect bounds, Rect target)
    {
        Color top = placed.Letter.Color ?? style.Color, bottom = placed.Letter.Color ?? style.BottomColor ?? style.Color;
        if (top != bottom)
        {
            // The gradient runs over the height of capitals, whatever the letter's own height.
            float capitals = placed.Size * 0.72f;
            (top, bottom) = (Color.Lerp(top, bottom, 1f + bounds.Y / capitals), Color.Lerp(top, bottom, 1f + bounds.Bottom / capitals));
        }
        context.Draw(image, bounds, target, top * Color, bottom * Color);
    }

    void DrawLine(in DrawContext context, PlacedLetter placed, float x, float baseLine, Color color)
    {
        Image plain = World.GetService<IImageSource>().GetPicture("Kit/white");
        float y = placed.Letter.Format.HasFlag(LetterFormat.Underline) ? baseLine + placed.Size * 0.1f : baseLine - placed.Size * 0.32f;
        // A thinner one falls between the pixels of a window half as large as the canvas.
        context.Draw(plain, plain.Bounds, new Rect(x, y, placed.Width, MathF.Max(2f, placed.Size / 16f)), color);
    }

    (int Line, float X) Find(TextLayout arranged, int place, bool endsLine) =>
        arranged.Find(text[..place].EnumerateRunes().Count(rune => rune.Value != '\r'), endsLine);

    Vector2 LineStart(TextLayout arranged, int line) => Start(arranged, line) + new Vector2(0f, arranged.Size.Y / arranged.LineCount * line);

    Vector2 Start(TextLayout arranged, int line)
    {
        float free = Size.X - arranged.Line(line).Width;
        float x = align switch { TextAlign.Centre => free / 2f, TextAlign.Right => free, _ => 0f };
        return new Vector2(x, (Size.Y - arranged.Size.Y) * VerticalAlign);
    }

    TextLayout Arranged()
    {
        if (isCurrent && arrangedSize == Size)
            return layout;
        layout.Arrange(text, hasMarkup, style, World.GetService<ITextMeasure>(), fit, Size, mostScale);
        (isCurrent, arrangedSize) = (true, Size);
        if (images.Length < layout.Letters.Count)
            images = new (Image?, Image?)[layout.Letters.Count];
        IImageSource source = World.GetService<IImageSource>();
        for (int i = 0; i < layout.Letters.Count; i++)
        {
            PlacedLetter placed = layout.Letters[i];
            if (placed.Letter.CombiningMarks is not { } carried)
            {
                images[i] = default;
                continue;
            }
            bool heavy = style.IsBold || placed.Letter.Format.HasFlag(LetterFormat.Bold);
            Image fill = source.GetLetter(placed.Letter.Rune, new LetterStyle(placed.Size, IsBold: heavy), carried);
            Image? outline = style.Outline > 0f ? source.GetLetter(placed.Letter.Rune, new LetterStyle(placed.Size, style.Outline, heavy), carried) : null;
            images[i] = (fill, outline);
        }
        return layout;
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        isCurrent = false;
        Changed?.Invoke();
    }
}
