using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Finds the touch target at a position of the canvas. The scene is searched from front to back, in the reverse order of drawing.</summary>
static class HitTest
{
    /// <summary>The foremost touchable target at a position, or null if there is none or a panel in front of it blocks touches.</summary>
    public static TouchTarget? FindTarget(World world, Vector2 position)
    {
        Search(world.Root, Matrix3x2.Identity, position, isBelowCamera: false, pictureScale: 1f, out TouchTarget? target);
        return target;
    }

    /// <summary>
    /// Searches an object and all objects below it. Returns whether the search ends here, with a target or at a panel that blocks touches.
    /// </summary>
    /// <param name="parentToCanvas">Transforms points from the space of the object's parent to the canvas.</param>
    /// <param name="pictureScale">The <see cref="Camera.PictureScale"/> of the nearest camera above the object.</param>
    static bool Search(
        SceneObject sceneObject, in Matrix3x2 parentToCanvas, Vector2 position, bool isBelowCamera, float pictureScale, out TouchTarget? target)
    {
        target = null;
        if (!sceneObject.IsActive)
            return false;

        Matrix3x2 toCanvas = sceneObject.LocalMatrix * parentToCanvas;
        Matrix3x2 pictureToCanvas = isBelowCamera ? Matrix3x2.CreateScale(pictureScale, -pictureScale) * toCanvas : toCanvas;
        Panel? panel = sceneObject.GetComponent<Panel>();

        bool areChildrenVisible = panel is null || !panel.ClipsContent || Contains(panel.Box, pictureToCanvas, position);
        if (areChildrenVisible)
        {
            Matrix3x2 childrenToCanvas = panel is null ? toCanvas : Matrix3x2.CreateTranslation(panel.ContentOffset) * toCanvas;
            Camera? camera = sceneObject.Camera;
            if (camera is not null)
            {
                childrenToCanvas = camera.ToCanvasMatrix * childrenToCanvas;
                isBelowCamera = true;
                pictureScale = camera.PictureScale;
            }

            ReadOnlySpan<SceneObject> children = sceneObject.GetChildrenInDrawOrder();
            for (int i = children.Length - 1; i >= 0; i--)
                if (Search(children[i], childrenToCanvas, position, isBelowCamera, pictureScale, out target))
                    return true;
        }

        if (sceneObject.GetComponent<TouchTarget>() is { IsTouchable: true } ownTarget && Contains(ownTarget.TouchBox, pictureToCanvas, position))
        {
            target = ownTarget;
            return true;
        }
        return panel is { BlocksTouches: true };
    }

    /// <summary>Whether a position of the canvas lies in a box that is given in the units of an object.</summary>
    static bool Contains(Rect box, in Matrix3x2 toCanvas, Vector2 position) =>
        Matrix3x2.Invert(toCanvas, out Matrix3x2 fromCanvas) && box.Contains(Vector2.Transform(position, fromCanvas));
}
