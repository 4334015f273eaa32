using System.Numerics;

namespace Vellicor.Engine;

/// <summary>A box on the canvas, y down.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Bottom => Y + Height;
    public Vector2 Centre => new(X + Width / 2f, Y + Height / 2f);
    public bool IsEmpty => Width <= 0f || Height <= 0f;

    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Bottom;
    public bool Overlaps(Rect other) => X < other.Right && other.X < Right && Y < other.Bottom && other.Y < Bottom;
    public Rect Expand(float by) => new(X - by, Y - by, Width + 2f * by, Height + 2f * by);

    /// <summary>The box round both.</summary>
    public Rect Union(Rect other)
    {
        float x = MathF.Min(X, other.X), y = MathF.Min(Y, other.Y);
        return new Rect(x, y, MathF.Max(Right, other.Right) - x, MathF.Max(Bottom, other.Bottom) - y);
    }

    public Rect Intersect(Rect other)
    {
        float x = MathF.Max(X, other.X), y = MathF.Max(Y, other.Y);
        return new Rect(x, y, MathF.Max(0f, MathF.Min(Right, other.Right) - x), MathF.Max(0f, MathF.Min(Bottom, other.Bottom) - y));
    }

    /// <summary>The box round a box that a matrix moved, scaled or turned.</summary>
    public Rect TransformBounds(in Matrix3x2 matrix)
    {
        Vector2 a = Vector2.Transform(new Vector2(X, Y), matrix), b = Vector2.Transform(new Vector2(Right, Y), matrix);
        Vector2 c = Vector2.Transform(new Vector2(X, Bottom), matrix), d = Vector2.Transform(new Vector2(Right, Bottom), matrix);
        Vector2 least = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), most = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new Rect(least.X, least.Y, most.X - least.X, most.Y - least.Y);
    }
}
