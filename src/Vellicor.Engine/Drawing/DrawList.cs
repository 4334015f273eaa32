using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vellicor.Engine;

/// <summary>A piece of an image on the canvas, ready for the window.</summary>
public struct Quad
{
    public Image Image;
    /// <summary>The piece, in the image's own units.</summary>
    public Rect SourceBox;
    public Vector2 TopLeft, TopRight, BottomLeft, BottomRight;
    /// <summary>Tints as premultiplied RGBA bytes, red lowest. Alpha 0 with colour adds light.</summary>
    public uint TopTint, BottomTint;
}

/// <summary>All that one frame shows, from back to front.</summary>
public sealed class DrawList
{
    Quad[] quads = new Quad[1024];
    int count;

    public ReadOnlySpan<Quad> Quads => quads.AsSpan(0, count);

    public void Clear() => count = 0;

    /// <summary>Adds a piece of an image, moved by a matrix and cut to a box of the canvas.</summary>
    public void Add(Image image, Rect part, Rect target, in Matrix3x2 matrix, Rect clip, uint topTint, uint bottomTint)
    {
        if (topTint == 0 && bottomTint == 0 || target.IsEmpty)
            return;
        if (matrix.M12 == 0f && matrix.M21 == 0f)
            AddUpright(image, part, target, matrix, clip, topTint, bottomTint);
        else
            AddTurned(image, part, target, matrix, clip, topTint, bottomTint);
    }

    void AddUpright(Image image, Rect part, Rect target, in Matrix3x2 matrix, Rect clip, uint topTint, uint bottomTint)
    {
        float left = target.X * matrix.M11 + matrix.M31, right = target.Right * matrix.M11 + matrix.M31;
        float top = target.Y * matrix.M22 + matrix.M32, bottom = target.Bottom * matrix.M22 + matrix.M32;
        if (MathF.Min(left, right) >= clip.Right || MathF.Max(left, right) <= clip.X
            || MathF.Min(top, bottom) >= clip.Bottom || MathF.Max(top, bottom) <= clip.Y)
            return;
        (float partLeft, float partRight) = (part.X, part.Right);
        (float partTop, float partBottom) = (part.Y, part.Bottom);
        if (!Cut(ref left, ref right, ref partLeft, ref partRight, clip.X, clip.Right)
            || !Cut(ref top, ref bottom, ref partTop, ref partBottom, clip.Y, clip.Bottom))
            return;
        ref Quad quad = ref Next();
        quad.Image = image;
        quad.SourceBox = new Rect(partLeft, partTop, partRight - partLeft, partBottom - partTop);
        quad.TopLeft = new Vector2(left, top);
        quad.TopRight = new Vector2(right, top);
        quad.BottomLeft = new Vector2(left, bottom);
        quad.BottomRight = new Vector2(right, bottom);
        quad.TopTint = topTint;
        quad.BottomTint = bottomTint;
    }

    /// <summary>A turned piece is drawn whole when any of it lies in the clip box.</summary>
    void AddTurned(Image image, Rect part, Rect target, in Matrix3x2 matrix, Rect clip, uint topTint, uint bottomTint)
    {
        if (!target.TransformBounds(matrix).Overlaps(clip))
            return;
        ref Quad quad = ref Next();
        quad.Image = image;
        quad.SourceBox = part;
        quad.TopLeft = Vector2.Transform(new Vector2(target.X, target.Y), matrix);
        quad.TopRight = Vector2.Transform(new Vector2(target.Right, target.Y), matrix);
        quad.BottomLeft = Vector2.Transform(new Vector2(target.X, target.Bottom), matrix);
        quad.BottomRight = Vector2.Transform(new Vector2(target.Right, target.Bottom), matrix);
        quad.TopTint = topTint;
        quad.BottomTint = bottomTint;
    }

    /// <summary>Cuts a line from a to b (either way round) to the clip, and the picture with it. False when nothing is left.</summary>
    static bool Cut(ref float a, ref float b, ref float partA, ref float partB, float least, float most)
    {
        float length = b - a;
        if (length == 0f)
            return false;
        float scale = (partB - partA) / length;
        float newA = Math.Clamp(a, least, most), newB = Math.Clamp(b, least, most);
        partB += (newB - b) * scale;
        partA += (newA - a) * scale;
        (a, b) = (newA, newB);
        return a != b;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    ref Quad Next()
    {
        if (count == quads.Length)
            Array.Resize(ref quads, count * 2);
        return ref quads[count++];
    }
}
