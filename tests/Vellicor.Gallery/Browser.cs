using Vellicor.Desktop;

namespace Vellicor.Gallery;

/// <summary>Shows one scene after another.</summary>
sealed class Browser(ProgramWindow window)
{
    int page;
    World? world;

    public void Run()
    {
        Turn(0);
        window.Run();
        world?.Dispose();
    }

    void Turn(int by)
    {
        IReadOnlyList<string> names = Gallery.Names;
        page = (page + by + names.Count) % names.Count;
        World? before = world;
        world = Gallery.Open(names[page], window.Show);
        before?.Dispose();
        AddArrow(new Rect(0f, 0f, 56f, 40f), "left", -1);
        AddArrow(new Rect(Canvas.Width - 56f, 0f, 56f, 40f), "right", 1);
    }

    void AddArrow(Rect box, string icon, int by)
    {
        World shown = world!;
        // The next page is opened between two frames.
        KitButton arrow = Kit.SquareButton(shown.Root, box, icon, () => shown.Post(() => Turn(by)));
        arrow.Object.Order = int.MaxValue;
    }
}
