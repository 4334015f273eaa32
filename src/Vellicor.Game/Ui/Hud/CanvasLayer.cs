namespace Vellicor.Game;

/// <summary>Returns the scene objects that are the layers of the canvas, see <see cref="eCanvasLayer"/>.</summary>
public static class CanvasLayer
{
    sealed class Layers
    {
        readonly SceneObject[] layers =
            [.. Enum.GetValues<eCanvasLayer>().Select(layer => new SceneObject(layer.ToString(), World.Current.Root) { DrawOrder = (int)layer + 1 })];

        public SceneObject this[eCanvasLayer layer] => layers[(int)layer];
    }

    public static SceneObject Get(eCanvasLayer layer) => World.Current.GetSharedState<Layers>()[layer];

    /// <summary>Finds the layer that contains an object: its ancestor directly below the root of the scene.</summary>
    public static SceneObject FindContainingLayer(SceneObject sceneObject)
    {
        SceneObject ancestor = sceneObject;
        while (ancestor.Parent is not null && !IsRoot(ancestor.Parent))
            ancestor = ancestor.Parent;
        return ancestor;
    }

    static bool IsRoot(SceneObject sceneObject) => sceneObject.Parent is null;
}
