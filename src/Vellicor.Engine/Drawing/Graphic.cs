using System.Numerics;

namespace Vellicor.Engine;

/// <summary>A component that can be seen. It covers a box round its object's place, given by size and pivot.</summary>
public abstract class Graphic : Component
{
    /// <summary>Width and height in units of the canvas, or of pictures below a camera.</summary>
    public Vector2 Size { get; set; }

    /// <summary>Which point of the box stands on the object's place: (0, 0) its top left corner, (0.5, 0.5) its middle.</summary>
    public Vector2 Pivot { get; set; }

    public Color Color { get; set; } = Color.White;

    public float Width { get => Size.X; set => Size = Size with { X = value }; }
    public float Height { get => Size.Y; set => Size = Size with { Y = value }; }

    /// <summary>The box in the object's own units.</summary>
    public Rect Box => new(-Pivot.X * Size.X, -Pivot.Y * Size.Y, Size.X, Size.Y);

    protected internal virtual void Draw(in DrawContext context) { }
}
