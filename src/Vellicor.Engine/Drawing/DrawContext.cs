using System.Numerics;

namespace Vellicor.Engine;

/// <summary>What holds for the part of the scene that is being drawn: place, clip, strength. Components draw through it in their own units, y down.</summary>
public readonly ref struct DrawContext
{
    readonly DrawList drawList;

    internal DrawContext(DrawList list, scoped in Matrix3x2 matrix, Rect clip, Color tint, float pictureScale, bool inField)
    {
        this.drawList = list;
        Matrix = matrix;
        Clip = clip;
        Tint = tint;
        PictureScale = pictureScale;
        InField = inField;
    }

    /// <summary>From the object's own units to the canvas.</summary>
    public Matrix3x2 Matrix { get; }
    public Rect Clip { get; }
    public Color Tint { get; }
    internal float PictureScale { get; }
    internal bool InField { get; }

    /// <summary>The same context for something that is moved, turned or squeezed within the object.</summary>
    public DrawContext Transform(in Matrix3x2 by) => new(drawList, by * Matrix, Clip, Tint, PictureScale, InField);

    /// <summary>Whether a box of the object's own units can be seen at all.</summary>
    public bool IsVisible(Rect box) => box.TransformBounds(Matrix).Overlaps(Clip);

    /// <summary>The whole image, stretched over a box. Edges that the image wants to keep stay as wide as they are.</summary>
    public void Draw(Image image, Rect box, Color color)
    {
        uint tint = PackColor(color * Tint);
        box = box.Expand(image.Margin);
        if (image.SliceBorder <= 0f)
        {
            drawList.Add(image, image.Bounds, box, Matrix, Clip, tint, tint);
            return;
        }
        DrawSliced(image, box, tint);
    }

    /// <summary>A piece of an image on a box.</summary>
    public void Draw(Image image, Rect part, Rect box, Color color) => Draw(image, part, box, color, color);

    /// <summary>A piece of an image on a box, with a colour that changes from top to bottom.</summary>
    public void Draw(Image image, Rect part, Rect box, Color top, Color bottom) =>
        drawList.Add(image, part, box, Matrix, Clip, PackColor(top * Tint), PackColor(bottom * Tint));

    void DrawSliced(Image image, Rect box, uint tint)
    {
        Rect whole = image.Bounds;
        float border = MathF.Min(image.SliceBorder, MathF.Min(whole.Width, whole.Height) / 2f);
        // A widget smaller than its two borders squeezes them.
        float across = MathF.Min(border, box.Width / 2f), down = MathF.Min(border, box.Height / 2f);
        ReadOnlySpan<float> partX = [whole.X, whole.X + border, whole.Right - border, whole.Right];
        ReadOnlySpan<float> partY = [whole.Y, whole.Y + border, whole.Bottom - border, whole.Bottom];
        ReadOnlySpan<float> boxX = [box.X, box.X + across, box.Right - across, box.Right];
        ReadOnlySpan<float> boxY = [box.Y, box.Y + down, box.Bottom - down, box.Bottom];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                drawList.Add(image, GetSlice(partX, partY, column, row), GetSlice(boxX, boxY, column, row), Matrix, Clip, tint, tint);
    }

    static Rect GetSlice(ReadOnlySpan<float> x, ReadOnlySpan<float> y, int column, int row) =>
        new(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);

    /// <summary>The form in which quads carry their tint.</summary>
    public static uint PackColor(Color color)
    {
        float alpha = Math.Clamp(color.A, 0f, 1f), strength = alpha * 255f;
        return (uint)(Math.Clamp(color.R, 0f, 1f) * strength + 0.5f) | (uint)(Math.Clamp(color.G, 0f, 1f) * strength + 0.5f) << 8
            | (uint)(Math.Clamp(color.B, 0f, 1f) * strength + 0.5f) << 16 | (uint)(strength + 0.5f) << 24;
    }
}
