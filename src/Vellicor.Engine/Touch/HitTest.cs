using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Finds what lies below a point of the canvas, from front to back: the reverse of drawing.</summary>
static class HitTest
{
    public static TouchTarget? FindTarget(World world, Vector2 point)
    {
        Find(world.Root, Matrix3x2.Identity, point, inField: false, pictureScale: 1f, out TouchTarget? found);
        return found;
    }

    /// <summary>True when the touch ends here: a target was found, or a panel takes all touches.</summary>
    static bool Find(SceneObject thing, in Matrix3x2 outer, Vector2 point, bool inField, float pictureScale, out TouchTarget? found)
    {
        found = null;
        if (!thing.IsActive)
            return false;
        Matrix3x2 matrix = thing.LocalMatrix * outer;
        Matrix3x2 pictures = inField ? Matrix3x2.CreateScale(pictureScale, -pictureScale) * matrix : matrix;
        Panel? panel = thing.GetComponent<Panel>();
        if (panel is null || !panel.ClipsContent || Contains(panel.Box, pictures, point))
        {
            Matrix3x2 inner = panel is null ? matrix : Matrix3x2.CreateTranslation(panel.ContentOffset) * matrix;
            Camera? camera = thing.Camera;
            if (camera is not null)
                inner = camera.ToCanvasMatrix * inner;
            ReadOnlySpan<SceneObject> children = thing.GetChildrenInDrawOrder();
            for (int i = children.Length - 1; i >= 0; i--)
                if (Find(children[i], inner, point, inField || camera is not null, camera?.PictureScale ?? pictureScale, out found))
                    return true;
        }
        if (thing.GetComponent<TouchTarget>() is { IsTouchable: true } target && Contains(target.TouchBox, pictures, point))
        {
            found = target;
            return true;
        }
        return panel is { BlocksTouches: true };
    }

    static bool Contains(Rect box, in Matrix3x2 matrix, Vector2 point) =>
        Matrix3x2.Invert(matrix, out Matrix3x2 back) && box.Contains(Vector2.Transform(point, back));
}
