using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>Measures scene objects on the canvas and scales them.</summary>
public static class CanvasExtensions
{
    /// <summary>The rectangle that an object's picture or panel fills on the canvas.</summary>
    public static Rect GetCanvasBounds(this SceneObject sceneObject)
    {
        Rect localBox = sceneObject.GetComponent<Graphic>()?.Box ?? default;
        return localBox.TransformBounds(sceneObject.PictureToCanvasMatrix);
    }

    /// <summary>Scales an object around its centre.</summary>
    /// <param name="centre">The position of the centre, in units of the parent.</param>
    /// <param name="size">The size of the object at scale 1.</param>
    internal static void ScaleAroundCentre(this SceneObject sceneObject, Vector2 centre, Vector2 size, float scale)
    {
        sceneObject.LocalScale = new Vector3(scale, scale, 1f);
        sceneObject.LocalPosition = new Vector3(centre - size / 2f * scale, 0f);
    }

    /// <summary>Lets a small panel grow quickly to its full size.</summary>
    /// <param name="position">The position of the upper left corner at full size.</param>
    internal static IEnumerator coPopIn(this Panel panel, Vector2 position)
    {
        const float popTime = 0.1f;
        Vector2 centre = position + panel.Size / 2f;
        for (float time = panel.World.FrameTime; time < popTime; time += panel.World.FrameTime)
        {
            panel.Object.ScaleAroundCentre(centre, panel.Size, Easings.Pop(time / popTime));
            yield return null;
        }
        panel.Object.ScaleAroundCentre(centre, panel.Size, 1f);
    }
}
