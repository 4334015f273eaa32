using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// Draws images for one scene object. It knows the object's transform, clipping and tint, so that components draw in the object's own units, with y
/// going down.
/// </summary>
public readonly ref struct DrawContext
{
    const float MaxByte = 255f;

    readonly DrawList drawList;

    internal DrawContext(DrawList drawList, scoped in Matrix3x2 matrix, Rect clip, Color tint, float pictureScale, bool isBelowCamera)
    {
        this.drawList = drawList;
        Matrix = matrix;
        Clip = clip;
        Tint = tint;
        PictureScale = pictureScale;
        IsBelowCamera = isBelowCamera;
    }

    /// <summary>Transforms points from the object's own units to the canvas.</summary>
    public Matrix3x2 Matrix { get; }

    /// <summary>The part of the canvas in which the object is seen.</summary>
    public Rect Clip { get; }

    /// <summary>
    /// The colour by which everything that the object draws is multiplied. It is the product of the colours of all panels among the object's ancestors.
    /// </summary>
    public Color Tint { get; }

    /// <summary>The <see cref="Camera.PictureScale"/> of the nearest camera above the object.</summary>
    internal float PictureScale { get; }

    internal bool IsBelowCamera { get; }

    /// <summary>The same context with an additional transform, which moves, rotates or scales what is drawn with it.</summary>
    public DrawContext WithTransform(in Matrix3x2 transform) =>
        new(drawList, transform * Matrix, Clip, Tint, PictureScale, IsBelowCamera);

    /// <summary>Whether any part of a box, given in the object's own units, can be seen.</summary>
    public bool IsVisible(Rect box) => box.TransformBounds(Matrix).Overlaps(Clip);

    /// <summary>
    /// Draws a whole image into a box. The image's margin, such as a shadow, lies outside of the box. A nine-sliced image keeps the width of its borders,
    /// others are stretched evenly.
    /// </summary>
    public void DrawWithMargin(Image image, Rect box, Color color)
    {
        uint tint = PackColor(color * Tint);
        box = box.Expand(image.Margin);
        if (image.SliceBorder > 0f)
            DrawNineSlice(image, box, tint);
        else
            drawList.Add(image, image.Bounds, box, Matrix, Clip, topTint: tint, bottomTint: tint);
    }

    public void DrawPart(Image image, Rect source, Rect box, Color color) => DrawPart(image, source, box, color, color);

    public void DrawPart(Image image, Rect source, Rect box, Color topColor, Color bottomColor) =>
        drawList.Add(image, source, box, Matrix, Clip, PackColor(topColor * Tint), PackColor(bottomColor * Tint));

    /// <summary>Draws the four corners of an image in their own size, and stretches its edges and its middle between them.</summary>
    void DrawNineSlice(Image image, Rect box, uint tint)
    {
        Rect source = image.Bounds;
        float border = MathF.Min(image.SliceBorder, MathF.Min(source.Width, source.Height) / 2f);

        // In a box smaller than two borders, the borders shrink.
        float borderX = MathF.Min(border, box.Width / 2f);
        float borderY = MathF.Min(border, box.Height / 2f);

        ReadOnlySpan<float> sourceX = [source.X, source.X + border, source.Right - border, source.Right];
        ReadOnlySpan<float> sourceY = [source.Y, source.Y + border, source.Bottom - border, source.Bottom];
        ReadOnlySpan<float> boxX = [box.X, box.X + borderX, box.Right - borderX, box.Right];
        ReadOnlySpan<float> boxY = [box.Y, box.Y + borderY, box.Bottom - borderY, box.Bottom];

        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                Rect sourceSlice = GetSlice(sourceX, sourceY, column, row);
                Rect boxSlice = GetSlice(boxX, boxY, column, row);
                drawList.Add(image, sourceSlice, boxSlice, Matrix, Clip, topTint: tint, bottomTint: tint);
            }
        }
    }

    static Rect GetSlice(ReadOnlySpan<float> x, ReadOnlySpan<float> y, int column, int row) =>
        new(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);

    /// <summary>
    /// Converts a colour to the form that quads use: premultiplied bytes for red, green, blue and alpha, with red in the lowest byte.
    /// </summary>
    public static uint PackColor(Color color)
    {
        float alpha = Math.Clamp(color.A, 0f, 1f) * MaxByte;
        uint red = (uint)(Math.Clamp(color.R, 0f, 1f) * alpha + 0.5f);
        uint green = (uint)(Math.Clamp(color.G, 0f, 1f) * alpha + 0.5f);
        uint blue = (uint)(Math.Clamp(color.B, 0f, 1f) * alpha + 0.5f);
        return red | green << 8 | blue << 16 | (uint)(alpha + 0.5f) << 24;
    }
}
