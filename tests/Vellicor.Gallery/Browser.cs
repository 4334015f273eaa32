using Vellicor.Desktop;

namespace Vellicor.Gallery;

/// <summary>Shows one scene after another in a window. The player changes the scene with the arrow keys, or with the arrows in the upper corners.</summary>
sealed class Browser(ProgramWindow window) : ITextReceiver
{
    const float ArrowWidth = 56f, ArrowHeight = 40f;

    int sceneIndex;

    /// <summary>The chosen direction: -1 for the previous scene, 1 for the next, and 0 while the current scene stays.</summary>
    int direction;

    /// <summary>The name of the scene that is shown.</summary>
    public string SceneName => Gallery.Names[sceneIndex];

    /// <summary>Shows scenes until the window is closed.</summary>
    public void Run()
    {
        while (ShowScene()) { }
    }

    /// <summary>Shows a scene until another is chosen.</summary>
    /// <returns>False when the window was closed instead.</returns>
    public bool ShowScene()
    {
        direction = 0;
        using World world = Gallery.Open(SceneName, window.Show);

        // The arrow keys get here, unless the scene has a text field that is in use.
        world.FocusedField ??= this;

        AddArrow(world, new Rect(0f, 0f, ArrowWidth, ArrowHeight), "left", arrowDirection: -1);
        AddArrow(world, new Rect(Canvas.Width - ArrowWidth, 0f, ArrowWidth, ArrowHeight), "right", arrowDirection: 1);
        window.RunUntil(() => direction != 0);
        sceneIndex = (sceneIndex + direction + Gallery.Names.Count) % Gallery.Names.Count;
        return direction != 0;
    }

    void AddArrow(World world, Rect box, string icon, int arrowDirection)
    {
        KitButton arrow = Kit.SquareButton(world.Root, box, icon, () => direction = arrowDirection);
        arrow.Object.DrawOrder = int.MaxValue;
    }

    void ITextReceiver.Press(EditKey key, bool selects)
    {
        if (key == EditKey.Left)
            direction = -1;
        else if (key == EditKey.Right)
            direction = 1;
    }

    void ITextReceiver.Type(string text) { }

    void ITextReceiver.Compose(string text) { }

    void ITextReceiver.HandleFocusLost() { }
}
