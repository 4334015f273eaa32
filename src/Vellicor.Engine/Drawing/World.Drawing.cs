using System.Numerics;

namespace Vellicor.Engine;

public sealed partial class World
{
    /// <summary>How far shadows can reach beyond the widgets that cast them.</summary>
    const float MaxShadowReach = 40f;

    /// <summary>Fills the draw list with everything that can be seen, from back to front.</summary>
    public void Draw(DrawList drawList)
    {
        current = this;
        drawList.Clear();
        var canvas = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        Draw(Root, new DrawContext(drawList, Matrix3x2.Identity, canvas, Color.White, pictureScale: 1f, isBelowCamera: false), drawList);
    }

    /// <summary>Draws an object and then all objects below it.</summary>
    static void Draw(SceneObject sceneObject, in DrawContext parentContext, DrawList drawList)
    {
        if (!sceneObject.IsActive)
            return;

        float pictureScale = parentContext.PictureScale;
        bool isBelowCamera = parentContext.IsBelowCamera;
        Matrix3x2 matrix = sceneObject.LocalMatrix * parentContext.Matrix;
        Rect clip = parentContext.Clip;
        Color tint = parentContext.Tint;

        // Pictures have units of their own, in which y goes down. Below a camera, as on the battlefield, y goes up, so pictures are scaled and flipped there.
        Matrix3x2 pictureMatrix = isBelowCamera ? Matrix3x2.CreateScale(pictureScale, -pictureScale) * matrix : matrix;
        var context = new DrawContext(drawList, pictureMatrix, clip, tint, pictureScale, isBelowCamera);
        IReadOnlyList<Component> components = sceneObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not Graphic graphic)
                continue;
            graphic.Draw(context);

            if (graphic is not Panel panel)
                continue;
            if (panel.CanBeCulled && !context.IsVisible(panel.Box.Expand(MaxShadowReach)))
                return;
            tint *= panel.Color;
            if (panel.ClipsContent)
                clip = clip.Intersect(panel.Box.TransformBounds(pictureMatrix));
            matrix = Matrix3x2.CreateTranslation(panel.ContentOffset) * matrix;
        }

        if (sceneObject.ChildCount == 0 || clip.IsEmpty || tint.A <= 0f)
            return;
        if (sceneObject.Camera is { } camera)
        {
            matrix = camera.ToCanvasMatrix * matrix;
            pictureScale = camera.PictureScale;
            isBelowCamera = true;
        }
        var childContext = new DrawContext(drawList, matrix, clip, tint, pictureScale, isBelowCamera);
        ReadOnlySpan<SceneObject> children = sceneObject.GetChildrenInDrawOrder();
        for (int i = 0; i < children.Length; i++)
            Draw(children[i], childContext, drawList);
    }
}
