using Vellicor.Desktop;

namespace Vellicor.Gallery;

/// <summary>Shows one scene after another. The arrow keys turn the pages, and so do the arrows in the upper corners.</summary>
sealed class Browser(ProgramWindow window) : ITextReceiver
{
    int page, turn;

    /// <summary>The scene that is shown.</summary>
    public string Page => Gallery.Names[page];

    public void Run()
    {
        while (ShowPage()) { }
    }

    /// <summary>Shows a page until it is turned.</summary>
    /// <returns>False when the window was closed instead.</returns>
    public bool ShowPage()
    {
        turn = 0;
        using World world = Gallery.Open(Page, window.Show);
        world.FocusedField ??= this;
        AddArrow(world, new Rect(0f, 0f, 56f, 40f), "left", -1);
        AddArrow(world, new Rect(Canvas.Width - 56f, 0f, 56f, 40f), "right", 1);
        window.RunUntil(() => turn != 0);
        page = (page + turn + Gallery.Names.Count) % Gallery.Names.Count;
        return turn != 0;
    }

    void AddArrow(World world, Rect box, string icon, int by)
    {
        KitButton arrow = Kit.SquareButton(world.Root, box, icon, () => turn = by);
        arrow.Object.DrawOrder = int.MaxValue;
    }

    void ITextReceiver.Press(EditKey key, bool selects) => turn = key switch { EditKey.Left => -1, EditKey.Right => 1, _ => turn };

    void ITextReceiver.Type(string text) { }

    void ITextReceiver.Compose(string text) { }

    void ITextReceiver.HandleFocusLost() { }
}
