using System.Numerics;

namespace Vellicor.Engine;

/// <summary>A rectangle, given by its top left corner and its size, with y going down.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Bottom => Y + Height;
    public Vector2 Centre => new(X + Width / 2f, Y + Height / 2f);
    public bool IsEmpty => Width <= 0f || Height <= 0f;

    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Bottom;

    public bool Overlaps(Rect other) => X < other.Right && other.X < Right && Y < other.Bottom && other.Y < Bottom;

    public Rect Expand(float distance) => new(X - distance, Y - distance, Width + 2f * distance, Height + 2f * distance);

    public Rect GetCentred(float width, float height) => new(X + (Width - width) / 2f, Y + (Height - height) / 2f, width, height);

    /// <summary>The smallest rectangle that contains both.</summary>
    public Rect Union(Rect other)
    {
        float x = MathF.Min(X, other.X);
        float y = MathF.Min(Y, other.Y);
        return new Rect(x, y, MathF.Max(Right, other.Right) - x, MathF.Max(Bottom, other.Bottom) - y);
    }

    /// <summary>The part that both rectangles cover. Its size is 0 if they don't overlap.</summary>
    public Rect Intersect(Rect other)
    {
        float x = MathF.Max(X, other.X);
        float y = MathF.Max(Y, other.Y);
        float width = MathF.Min(Right, other.Right) - x;
        float height = MathF.Min(Bottom, other.Bottom) - y;
        return new Rect(x, y, MathF.Max(0f, width), MathF.Max(0f, height));
    }

    /// <summary>The smallest upright rectangle that contains this one after a transformation.</summary>
    public Rect TransformBounds(in Matrix3x2 matrix)
    {
        Vector2 topLeft = Vector2.Transform(new Vector2(X, Y), matrix);
        Vector2 topRight = Vector2.Transform(new Vector2(Right, Y), matrix);
        Vector2 bottomLeft = Vector2.Transform(new Vector2(X, Bottom), matrix);
        Vector2 bottomRight = Vector2.Transform(new Vector2(Right, Bottom), matrix);
        Vector2 min = Vector2.Min(Vector2.Min(topLeft, topRight), Vector2.Min(bottomLeft, bottomRight));
        Vector2 max = Vector2.Max(Vector2.Max(topLeft, topRight), Vector2.Max(bottomLeft, bottomRight));
        return new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }
}
