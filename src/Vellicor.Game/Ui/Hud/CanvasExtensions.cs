using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

public static class CanvasExtensions
{
    /// <summary>The box in which a thing is seen on the canvas.</summary>
    public static Rect GetCanvasBounds(this SceneObject thing) => (thing.GetComponent<Graphic>()?.Box ?? default).TransformBounds(thing.PictureToCanvasMatrix);

    /// <summary>Gives a box this size, its middle kept in place.</summary>
    /// <param name="size">The box at full size.</param>
    internal static void ScaleAroundCentre(this SceneObject thing, Vector2 middle, Vector2 size, float scale)
    {
        thing.LocalScale = new Vector3(scale, scale, 1f);
        thing.LocalPosition = new Vector3(middle - size / 2f * scale, 0f);
    }

    /// <summary>Lets a small box appear.</summary>
    internal static IEnumerator coPopIn(this Panel box, Vector2 place)
    {
        const float popTime = 0.1f;
        Vector2 middle = place + box.Size / 2f;
        for (float time = box.World.FrameTime; time < popTime; time += box.World.FrameTime)
        {
            box.Object.ScaleAroundCentre(middle, box.Size, Easings.Pop(time / popTime));
            yield return null;
        }
        box.Object.ScaleAroundCentre(middle, box.Size, 1f);
    }
}
