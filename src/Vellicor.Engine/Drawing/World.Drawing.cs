using System.Numerics;

namespace Vellicor.Engine;

public sealed partial class World
{
    /// <summary>Fills the list with all that can be seen, from back to front.</summary>
    public void Draw(DrawList list)
    {
        current = this;
        list.Clear();
        var canvas = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        Draw(Root, new DrawContext(list, Matrix3x2.Identity, canvas, Color.White, pictureScale: 1f, inField: false), list);
    }

    /// <summary>How far shadows reach beyond the widgets that cast them.</summary>
    const float ShadowReach = 40f;

    static void Draw(SceneObject thing, in DrawContext outer, DrawList list)
    {
        if (!thing.IsActive)
            return;
        Matrix3x2 matrix = thing.LocalMatrix * outer.Matrix;
        Rect clip = outer.Clip;
        Color tint = outer.Tint;
        // Fields have y up, pictures y down and units of their own.
        Matrix3x2 pictures = outer.InField ? Matrix3x2.CreateScale(outer.PictureScale, -outer.PictureScale) * matrix : matrix;
        var context = new DrawContext(list, pictures, clip, tint, outer.PictureScale, outer.InField);
        IReadOnlyList<Component> components = thing.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not Graphic graphic)
                continue;
            graphic.Draw(context);
            if (graphic is not Panel panel)
                continue;
            if (panel.CanBeCulled && !context.IsVisible(panel.Box.Expand(ShadowReach)))
                return;
            tint *= panel.Color;
            if (panel.ClipsContent)
                clip = clip.Intersect(panel.Box.TransformBounds(pictures));
            matrix = Matrix3x2.CreateTranslation(panel.ContentOffset) * matrix;
        }
        if (thing.ChildCount == 0 || clip.IsEmpty || tint.A <= 0f)
            return;
        DrawContext inner = thing.Camera is { } camera
            ? new DrawContext(list, camera.ToCanvasMatrix * matrix, clip, tint, camera.PictureScale, inField: true)
            : new DrawContext(list, matrix, clip, tint, outer.PictureScale, outer.InField);
        ReadOnlySpan<SceneObject> children = thing.GetChildrenInDrawOrder();
        for (int i = 0; i < children.Length; i++)
            Draw(children[i], inner, list);
    }
}
