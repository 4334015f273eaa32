using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// Shows a field that has units of its own and y going up, such as the battlefield or the world map. All objects below the camera's object lie in
/// that field.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The part of the canvas in which the camera shows its field, such as the battlefield or the world map.</summary>
    public Rect Viewport { get; set; } = new(0f, 0f, Canvas.Width, Canvas.Height);

    /// <summary>The position in the field that is shown in the middle of the viewport.</summary>
    public Vector2 Centre { get; set; }

    /// <summary>Canvas units for one unit of the field.</summary>
    public float Zoom { get; set; } = 1f;

    /// <summary>
    /// The factor that converts the size of pictures and texts to units of the camera's field. With 0.01, a picture that is 100 units wide covers one unit of
    /// the field.
    /// </summary>
    public float PictureScale { get; set; } = 1f;

    /// <summary>
    /// Half the height of the visible part of the battlefield, or of another field that the camera shows, in units of this field. Setting it changes
    /// <see cref="Zoom"/>.
    /// </summary>
    public float OrthographicSize
    {
        get => Viewport.Height / 2f / Zoom;
        set => Zoom = Viewport.Height / 2f / value;
    }

    /// <summary>Transforms points from the field to the canvas.</summary>
    public Matrix3x2 ToCanvasMatrix
    {
        get
        {
            Vector2 viewportCentre = Viewport.Centre;
            float offsetX = viewportCentre.X - Centre.X * Zoom;
            float offsetY = viewportCentre.Y + Centre.Y * Zoom;
            return new Matrix3x2(Zoom, 0f, 0f, -Zoom, offsetX, offsetY);
        }
    }

    protected override void OnCreate() => Object.Camera = this;

    /// <summary>Converts a position on the battlefield, or in another field that the camera shows, to one on the canvas.</summary>
    public Vector2 ToCanvas(Vector2 fieldPosition) => Vector2.Transform(fieldPosition, ToCanvasMatrix);

    /// <summary>Converts a position on the canvas to one on the battlefield, or in another field that the camera shows.</summary>
    public Vector2 ToField(Vector2 canvasPosition)
    {
        Vector2 offset = (canvasPosition - Viewport.Centre) / Zoom;
        return new Vector2(Centre.X + offset.X, Centre.Y - offset.Y);
    }
}
