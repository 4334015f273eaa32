using System.Numerics;

namespace Vellicor.Engine;

// The object's position, rotation and scale. On the canvas, y goes down. Objects below a camera, such as those of the battlefield, have units of their own, and
// y goes up.
public sealed partial class SceneObject
{
    const float DegreesToRadians = MathF.PI / 180f;

    public Vector3 LocalPosition { get; set; }
    public Vector3 LocalScale { get; set; } = Vector3.One;

    /// <summary>
    /// Rotation about the three axes in degrees. z rotates in the plane; x and y make the object look narrower, as if it were tilted.
    /// </summary>
    public Vector3 LocalRotation { get; set; }

    public float X { get => LocalPosition.X; set => LocalPosition = LocalPosition with { X = value }; }

    public float Y { get => LocalPosition.Y; set => LocalPosition = LocalPosition with { Y = value }; }

    /// <summary>Transforms points from this object's own space to its parent's.</summary>
    public Matrix3x2 LocalMatrix
    {
        get
        {
            float scaleX = LocalScale.X;
            float scaleY = LocalScale.Y;
            if (LocalRotation == Vector3.Zero)
                return new Matrix3x2(scaleX, 0f, 0f, scaleY, LocalPosition.X, LocalPosition.Y);

            scaleX *= MathF.Cos(LocalRotation.Y * DegreesToRadians);
            scaleY *= MathF.Cos(LocalRotation.X * DegreesToRadians);
            float angle = LocalRotation.Z * DegreesToRadians;
            float sin = MathF.Sin(angle);
            float cos = MathF.Cos(angle);
            return new Matrix3x2(scaleX * cos, scaleX * sin, -scaleY * sin, scaleY * cos, LocalPosition.X, LocalPosition.Y);
        }
    }

    /// <summary>
    /// Transforms points from this object's own space to the field of the nearest camera above it, or to the canvas if there is none.
    /// </summary>
    public Matrix3x2 LocalToFieldMatrix
    {
        get
        {
            Matrix3x2 matrix = LocalMatrix;
            for (SceneObject? ancestor = Parent; ancestor is not null && ancestor.Camera is null; ancestor = ancestor.Parent)
                matrix *= ancestor.LocalMatrix;
            return matrix;
        }
    }

    /// <summary>
    /// Transforms points from the units in which this object's pictures are drawn, with y going down, to the canvas. Includes the scrolling of panels
    /// and the cameras above.
    /// </summary>
    public Matrix3x2 PictureToCanvasMatrix
    {
        get
        {
            Matrix3x2 matrix = LocalMatrix;
            bool isBelowCamera = false;
            for (SceneObject? ancestor = Parent; ancestor is not null; ancestor = ancestor.Parent)
            {
                if (ancestor.GetComponent<Panel>() is { } panel)
                    matrix *= Matrix3x2.CreateTranslation(panel.ContentOffset);

                if (ancestor.Camera is { } camera)
                {
                    // Only the nearest camera decides how large pictures are.
                    if (!isBelowCamera)
                        matrix = Matrix3x2.CreateScale(camera.PictureScale, -camera.PictureScale) * matrix;
                    isBelowCamera = true;
                    matrix *= camera.ToCanvasMatrix;
                }
                matrix *= ancestor.LocalMatrix;
            }
            return matrix;
        }
    }

    /// <summary>
    /// The position on the battlefield, or in whatever else the nearest camera among this object's ancestors shows. Without such a camera, the position on the
    /// canvas.
    /// </summary>
    public Vector2 Position
    {
        get => LocalToFieldMatrix.Translation;
        set
        {
            Vector2 localPosition = value;
            if (Parent is { Camera: null } && Matrix3x2.Invert(Parent.LocalToFieldMatrix, out Matrix3x2 fieldToParent))
                localPosition = Vector2.Transform(value, fieldToParent);
            LocalPosition = new Vector3(localPosition, LocalPosition.Z);
        }
    }
}
