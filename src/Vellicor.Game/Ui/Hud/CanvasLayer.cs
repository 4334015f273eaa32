namespace Vellicor.Game;

/// <summary>The layers of the canvas, from back to front. A click goes to the foremost object that accepts it.</summary>
public enum eCanvasLayer
{
    Battlefield = 0,

    /// <summary>The buttons around the battle, the tab bar, and the screen of the open tab.</summary>
    Main = 1,

    /// <summary>The guide who explains the first missions.</summary>
    Guide = 2,

    /// <summary>Covers the game while another battle is prepared.</summary>
    Fade = 3,
    Windows = 4,

    /// <summary>What appears above windows: the upper asset bar, toasts, tooltips and gained assets.</summary>
    Hints = 5,

    /// <summary>Blocks all clicks while the player waits for an answer from the server.</summary>
    Loading = 6,
    SystemPopups = 7,
    PowerSaving = 8,
}

/// <summary>The scene objects of the layers. All are created together, in the order of <see cref="eCanvasLayer"/>.</summary>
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
