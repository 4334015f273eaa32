using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vellicor.Engine;

/// <summary>A rectangular part of an image, placed on the canvas. It may be rotated or skewed.</summary>
public struct Quad
{
    public Image Image;

    /// <summary>The part of the image that is drawn, in the image's own units.</summary>
    public Rect SourceBox;

    // The positions of the part's corners on the canvas.
    public Vector2 TopLeft;
    public Vector2 TopRight;
    public Vector2 BottomLeft;
    public Vector2 BottomRight;

    // The colours by which the upper and lower edge are multiplied, as DrawContext.PackColor returns them. With an alpha of 0, the image is added to
    // the colours behind it, which only makes them brighter.
    public uint TopTint;
    public uint BottomTint;
}

/// <summary>Everything that one frame shows, from back to front. The window draws it.</summary>
public sealed class DrawList
{
    const int InitialCapacity = 1024;

    Quad[] quads = new Quad[InitialCapacity];
    int count;

    public ReadOnlySpan<Quad> Quads => quads.AsSpan(0, count);

    public void Clear() => count = 0;

    /// <summary>Adds a part of an image, unless it can't be seen.</summary>
    /// <param name="source">The part of the image, in the image's own units.</param>
    /// <param name="target">The box into which the part is drawn, before the transformation by the matrix.</param>
    /// <param name="matrix">Transforms the target box to the canvas.</param>
    /// <param name="clip">The part of the canvas outside of which nothing is drawn.</param>
    public void Add(Image image, Rect source, Rect target, in Matrix3x2 matrix, Rect clip, uint topTint, uint bottomTint)
    {
        bool isInvisible = topTint == 0 && bottomTint == 0;
        if (isInvisible || target.IsEmpty)
            return;

        bool isAxisAligned = matrix.M12 == 0f && matrix.M21 == 0f;
        if (isAxisAligned)
            AddAxisAligned(image, source, target, matrix, clip, topTint, bottomTint);
        else
            AddRotated(image, source, target, matrix, clip, topTint, bottomTint);
    }

    /// <summary>Adds the part of an upright box that lies within the clip rectangle.</summary>
    void AddAxisAligned(Image image, Rect source, Rect target, in Matrix3x2 matrix, Rect clip, uint topTint, uint bottomTint)
    {
        float scaleX = matrix.M11;
        float scaleY = matrix.M22;
        Vector2 offset = matrix.Translation;
        float left = target.X * scaleX + offset.X;
        float right = target.Right * scaleX + offset.X;
        float top = target.Y * scaleY + offset.Y;
        float bottom = target.Bottom * scaleY + offset.Y;

        // Most hidden images belong to rows that are scrolled out of view, so the vertical direction comes first.
        var vertical = new Extent { Start = top, End = bottom, SourceStart = source.Y, SourceEnd = source.Bottom };
        if (!vertical.TryClip(clip.Y, clip.Bottom))
            return;
        var horizontal = new Extent { Start = left, End = right, SourceStart = source.X, SourceEnd = source.Right };
        if (!horizontal.TryClip(clip.X, clip.Right))
            return;

        ref Quad quad = ref AddQuad();
        quad.Image = image;
        float sourceWidth = horizontal.SourceEnd - horizontal.SourceStart;
        float sourceHeight = vertical.SourceEnd - vertical.SourceStart;
        quad.SourceBox = new Rect(horizontal.SourceStart, vertical.SourceStart, sourceWidth, sourceHeight);
        quad.TopLeft = new Vector2(horizontal.Start, vertical.Start);
        quad.TopRight = new Vector2(horizontal.End, vertical.Start);
        quad.BottomLeft = new Vector2(horizontal.Start, vertical.End);
        quad.BottomRight = new Vector2(horizontal.End, vertical.End);
        quad.TopTint = topTint;
        quad.BottomTint = bottomTint;
    }

    /// <summary>Adds a rotated or skewed box. It is drawn as a whole if any part of it lies within the clip rectangle.</summary>
    void AddRotated(Image image, Rect source, Rect target, in Matrix3x2 matrix, Rect clip, uint topTint, uint bottomTint)
    {
        if (!target.TransformBounds(matrix).Overlaps(clip))
            return;

        ref Quad quad = ref AddQuad();
        quad.Image = image;
        quad.SourceBox = source;
        quad.TopLeft = Vector2.Transform(new Vector2(target.X, target.Y), matrix);
        quad.TopRight = Vector2.Transform(new Vector2(target.Right, target.Y), matrix);
        quad.BottomLeft = Vector2.Transform(new Vector2(target.X, target.Bottom), matrix);
        quad.BottomRight = Vector2.Transform(new Vector2(target.Right, target.Bottom), matrix);
        quad.TopTint = topTint;
        quad.BottomTint = bottomTint;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    ref Quad AddQuad()
    {
        if (count == quads.Length)
            Array.Resize(ref quads, count * 2);
        return ref quads[count++];
    }

    /// <summary>
    /// Where a box begins and ends in one direction, either horizontally or vertically. In a mirrored box the start is greater than the end.
    /// </summary>
    struct Extent
    {
        /// <summary>Position on the canvas at which the box begins.</summary>
        public float Start;

        /// <summary>Position on the canvas at which the box ends.</summary>
        public float End;

        /// <summary>The coordinate in the image that is drawn at <see cref="Start"/>.</summary>
        public float SourceStart;

        /// <summary>The coordinate in the image that is drawn at <see cref="End"/>.</summary>
        public float SourceEnd;

        /// <summary>
        /// Keeps only the part of the box that lies between two coordinates on the canvas, and only the part of the image that is drawn there. Returns false if
        /// nothing is left.
        /// </summary>
        public bool TryClip(float min, float max)
        {
            bool isOutside = MathF.Min(Start, End) >= max || MathF.Max(Start, End) <= min;
            float length = End - Start;
            if (isOutside || length == 0f)
                return false;

            float sourceScale = (SourceEnd - SourceStart) / length;
            float clippedStart = Math.Clamp(Start, min, max);
            float clippedEnd = Math.Clamp(End, min, max);
            SourceEnd += (clippedEnd - End) * sourceScale;
            SourceStart += (clippedStart - Start) * sourceScale;
            Start = clippedStart;
            End = clippedEnd;
            return Start != End;
        }
    }
}
