using System.Numerics;

namespace Vellicor.Engine;

/// <summary>A component that is drawn. Its size and pivot give a box around the position of its object.</summary>
public abstract class Graphic : Component
{
    /// <summary>
    /// Width and height in canvas units. If a camera shows the object, <see cref="Camera.PictureScale"/> converts them to units of its field.
    /// </summary>
    public Vector2 Size { get; set; }

    /// <summary>The point of the box that lies at the object's position. (0, 0) is the top left corner, (1, 1) the bottom right one.</summary>
    public Vector2 Pivot { get; set; }

    public Color Color { get; set; } = Color.White;

    public float Width { get => Size.X; set => Size = Size with { X = value }; }
    public float Height { get => Size.Y; set => Size = Size with { Y = value }; }

    /// <summary>The box that the graphic covers, in the object's own units.</summary>
    public Rect Box => new(-Pivot.X * Size.X, -Pivot.Y * Size.Y, Size.X, Size.Y);

    /// <summary>Called to draw the component, in each frame in which its object is active.</summary>
    protected internal virtual void Draw(in DrawContext context) { }
}
