namespace Vellicor.Game;

/// <summary>What lies on the canvas, from back to front. A touch goes to the foremost one that takes it.</summary>
public enum eCanvasLayer
{
    Battlefield = 0,
    /// <summary>HUD, tab bar and the current tab.</summary>
    Main = 1,
    /// <summary>The beginner guide's dialogue.</summary>
    Guide = 2,
    /// <summary>Covers the game while another battle is set up.</summary>
    Fade = 3,
    Windows = 4,
    /// <summary>What is seen above windows: the upper asset bar, toasts, tooltips, gained assets.</summary>
    Hints = 5,
    /// <summary>Takes all touches while a request runs that the player waits for.</summary>
    Loading = 6,
    SystemPopups = 7,
    PowerSaving = 8,
}

/// <summary>The layers of the canvas. They are all made at once, so that they stand in their order.</summary>
public static class CanvasLayer
{
    sealed class Layers
    {
        readonly SceneObject[] layers =
            [.. Enum.GetValues<eCanvasLayer>().Select(layer => new SceneObject(layer.ToString(), World.Current.Root) { DrawOrder = (int)layer + 1 })];

        public SceneObject this[eCanvasLayer layer] => layers[(int)layer];
    }

    public static SceneObject Get(eCanvasLayer layer) => World.Current.GetSharedState<Layers>()[layer];

    /// <summary>The layer in which something stands.</summary>
    public static SceneObject Of(SceneObject shown) => shown.Parent is { Parent: not null } above ? Of(above) : shown;
}
