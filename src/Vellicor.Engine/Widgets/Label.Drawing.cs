using System.Numerics;

namespace Vellicor.Engine;

public sealed partial class Label
{
    /// <summary>Height of a capital letter, as a part of the font size.</summary>
    const float CapitalHeight = 0.72f;

    /// <summary>Distance from the baseline down to an underline, as a part of the font size.</summary>
    const float UnderlineDepth = 0.1f;

    /// <summary>Distance from the baseline up to a strike-through line, as a part of the font size.</summary>
    const float StrikeHeight = 0.32f;

    /// <summary>Thickness of underlines and strike-through lines, as a part of the font size.</summary>
    const float LineThickness = 1f / 16f;

    /// <summary>The smallest thickness of an underline. Thinner lines would disappear in a window that is half as large as the canvas.</summary>
    const float MinLineThickness = 2f;

    /// <summary>How far the outline lies below the letters, as if light came from above.</summary>
    const float OutlineOffset = 1f;

    /// <summary>The images of the letters, in the order of the layout. The array is used again for the next text, so it may be longer than the text.</summary>
    (Image? Fill, Image? Outline)[] letterImages = [];

    /// <summary>What is drawn of the letters, from back to front. A label has either outlines or shadows, or none of them.</summary>
    enum Layer { Outline, Shadow, Fill }

    protected internal override void Draw(in DrawContext context)
    {
        if (text.Length == 0)
            return;
        TextLayout currentLayout = GetLayout();
        if (!HighlightedRange.Equals(default))
            DrawHighlight(context, currentLayout);
        if (style.Outline > 0f)
            DrawLetters(context, currentLayout, Layer.Outline);
        else if (style.Shadow.A > 0f)
            DrawLetters(context, currentLayout, Layer.Shadow);
        DrawLetters(context, currentLayout, Layer.Fill);
    }

    void LoadLetterImages()
    {
        if (letterImages.Length < layout.PlacedLetters.Count)
            letterImages = new (Image?, Image?)[layout.PlacedLetters.Count];

        for (int i = 0; i < layout.PlacedLetters.Count; i++)
            letterImages[i] = LoadImages(layout.PlacedLetters[i]);
    }

    (Image? Fill, Image? Outline) LoadImages(PlacedLetter placed)
    {
        FormattedLetter letter = placed.Letter;
        if (letter.IsCombiningMark)
            return (Fill: null, Outline: null);    // It is a part of the image before it.

        IImageSource source = World.GetService<IImageSource>();
        bool isBold = style.IsBold || letter.Format.HasFlag(LetterFormat.Bold);
        var fillStyle = new LetterStyle(placed.Size, IsBold: isBold);
        Image fill = source.GetLetter(letter.Rune, fillStyle, letter.CombiningMarks);
        if (style.Outline <= 0f)
            return (fill, null);
        Image outline = source.GetLetter(letter.Rune, fillStyle with { Outline = style.Outline }, letter.CombiningMarks);
        return (fill, outline);
    }

    void DrawHighlight(in DrawContext context, TextLayout currentLayout)
    {
        int startIndex = HighlightedRange.Start.GetOffset(text.Length);
        int endIndex = HighlightedRange.End.GetOffset(text.Length);
        (int firstLine, float startX) = FindCaretBefore(currentLayout, startIndex, prefersLineEnd: false);
        (int lastLine, float endX) = FindCaretBefore(currentLayout, endIndex, prefersLineEnd: true);
        float lineHeight = currentLayout.Size.Y / currentLayout.LineCount;
        Image white = GetWhiteImage();
        for (int line = firstLine; line <= lastLine; line++)
        {
            Vector2 topLeft = GetTopOfLine(currentLayout, line);
            float left = line == firstLine ? startX : 0f;
            float right = line == lastLine ? endX : currentLayout.GetLineWidth(line);
            context.DrawPart(white, white.Bounds, new Rect(Box.X + topLeft.X + left, Box.Y + topLeft.Y, right - left, lineHeight), HighlightColor);
        }
    }

    void DrawLetters(in DrawContext context, TextLayout currentLayout, Layer layer)
    {
        float offsetY = layer switch
        {
            Layer.Outline => OutlineOffset,
            Layer.Shadow => style.ShadowOffset,
            _ => 0f,
        };
        Rect box = Box;
        int line = 0;
        int startOfNextLine = currentLayout.CountLettersBeforeLine(lineIndex: 1);
        Vector2 origin = GetTextOrigin(currentLayout, 0);
        for (int i = 0; i < currentLayout.PlacedLetters.Count; i++)
        {
            while (i >= startOfNextLine)
            {
                line++;
                startOfNextLine = currentLayout.CountLettersBeforeLine(line + 1);
                origin = GetTextOrigin(currentLayout, line);
            }

            PlacedLetter placed = currentLayout.PlacedLetters[i];
            var position = new Vector2(box.X + origin.X + placed.X, box.Y + origin.Y + placed.Y + offsetY);
            if (layer == Layer.Fill)
                DrawFill(context, letterImages[i].Fill, placed, position);
            else
                DrawOutlineOrShadow(context, letterImages[i], layer, position);
        }
    }

    void DrawOutlineOrShadow(in DrawContext context, (Image? Fill, Image? Outline) images, Layer layer, Vector2 position)
    {
        Image? image = layer == Layer.Outline ? images.Outline : images.Fill;
        if (image is null || image.Bounds.IsEmpty)
            return;
        Color color = layer == Layer.Outline ? style.OutlineColor : style.Shadow;
        context.DrawPart(image, image.Bounds, GetTargetBox(image, position), color.WithOpacity(Color.A));
    }

    void DrawFill(in DrawContext context, Image? image, PlacedLetter placed, Vector2 position)
    {
        Color topColor = placed.Letter.Color ?? style.Color;
        Color bottomColor = placed.Letter.Color ?? style.BottomColor ?? style.Color;

        // Underlines and strike-through lines are drawn before the letter, because spaces have them, too, but nothing else to draw.
        bool hasLine = (placed.Letter.Format & (LetterFormat.Underline | LetterFormat.Strike)) != 0;
        if (hasLine)
            DrawLine(context, placed, position, topColor * Color);
        bool isInvisible = image is null || image.Bounds.IsEmpty;
        if (isInvisible)
            return;

        Rect bounds = image!.Bounds;
        bool hasGradient = topColor != bottomColor;
        Color imageTopColor = hasGradient ? GetGradientColor(bounds.Y) : topColor;
        Color imageBottomColor = hasGradient ? GetGradientColor(bounds.Bottom) : topColor;
        context.DrawPart(image, bounds, GetTargetBox(image, position), imageTopColor * Color, imageBottomColor * Color);

        // The gradient runs from the top of a capital letter down to the baseline, also in smaller letters. The baseline has y = 0, and what lies
        // above it has a negative y.
        Color GetGradientColor(float y)
        {
            float capitalTop = -placed.Size * CapitalHeight;
            float heightAboveBaseline = y / capitalTop;    // 1 is the height of a capital letter.
            return Color.Lerp(topColor, bottomColor, 1f - heightAboveBaseline);
        }
    }

    /// <summary>Draws the part of an underline or strike-through that belongs to one letter.</summary>
    void DrawLine(in DrawContext context, PlacedLetter placed, Vector2 position, Color color)
    {
        bool isUnderline = placed.Letter.Format.HasFlag(LetterFormat.Underline);
        float y = isUnderline ? position.Y + placed.Size * UnderlineDepth : position.Y - placed.Size * StrikeHeight;
        float thickness = MathF.Max(MinLineThickness, placed.Size * LineThickness);
        Image white = GetWhiteImage();
        context.DrawPart(white, white.Bounds, new Rect(position.X, y, placed.Width, thickness), color);
    }

    /// <summary>The box of a letter's image when the letter's origin lies at a position.</summary>
    static Rect GetTargetBox(Image image, Vector2 position) =>
        image.Bounds with { X = image.Bounds.X + position.X, Y = image.Bounds.Y + position.Y };

    /// <summary>A white image that is stretched to draw rectangles.</summary>
    Image GetWhiteImage() => World.GetService<IImageSource>().GetPicture("Kit/white");
}
