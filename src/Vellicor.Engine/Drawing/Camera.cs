using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// Shows a field with its own units and with y going up: the battlefield, the world map. All below its object belongs to that field.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The part of the canvas over which the field is spread.</summary>
    public Rect Viewport { get; set; } = new(0f, 0f, Canvas.Width, Canvas.Height);

    /// <summary>The place of the field that stands in the middle of the view.</summary>
    public Vector2 Centre { get; set; }

    /// <summary>Canvas units to one unit of the field.</summary>
    public float Zoom { get; set; } = 1f;

    /// <summary>Units of the field to one unit of a picture. Pictures and texts in the field are drawn in this size.</summary>
    public float PictureScale { get; set; } = 1f;

    /// <summary>Half the height of the field that fits the view.</summary>
    public float OrthographicSize
    {
        get => Viewport.Height / 2f / Zoom;
        set => Zoom = Viewport.Height / 2f / value;
    }

    /// <summary>From the field to the canvas.</summary>
    public Matrix3x2 ToCanvasMatrix
    {
        get
        {
            Vector2 middle = Viewport.Centre;
            return new Matrix3x2(Zoom, 0f, 0f, -Zoom, middle.X - Centre.X * Zoom, middle.Y + Centre.Y * Zoom);
        }
    }

    protected override void OnCreate() => Object.Camera = this;

    public Vector2 ToCanvas(Vector2 field) => Vector2.Transform(field, ToCanvasMatrix);

    public Vector2 ToField(Vector2 canvas)
    {
        Vector2 offset = (canvas - Viewport.Centre) / Zoom;
        return new Vector2(Centre.X + offset.X, Centre.Y - offset.Y);
    }
}
