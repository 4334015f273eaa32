using System.Numerics;

namespace Vellicor.Desktop;

/// <summary>Draws a full screen through the scene, then the same quads through a bare MonoGame loop; then scrolls a long list.</summary>
static class SceneBenchmark
{
    /// <summary>Of several rounds the best one counts: whatever else the machine does only makes it slower.</summary>
    const int Rounds = 8, Frames = 60;
    const int Columns = 8, Rows = 14, ListRows = 1000;

    static readonly Atlas kit = new("Kit"), icons = new("Icon");
    static readonly TextStyle amount = new(20f, Color.White) { Outline = 4f, IsBold = true };

    public static void Run(ProgramWindow window)
    {
        using var world = new World();
        window.Show(world);
        SceneObject cells = FillScreen(world);
        window.RunWithoutWaiting(Frames);
        var (scene, bare) = (double.MaxValue, double.MaxValue);
        for (int round = 0; round < Rounds; round++)
        {
            scene = Math.Min(scene, Benchmark.MeasureTime(() => window.RunWithoutWaiting(Frames)));
            bare = Math.Min(bare, Benchmark.MeasureTime(() => window.RedrawQuads(Frames)));
        }
        Benchmark.Print($"{window.QuadCount} quads through the scene against a bare loop", scene / bare, "times", most: 1.3);

        cells.Destroy();
        ScrollPanel list = AddList(world);
        double scrolling = double.MaxValue;
        for (int round = 0; round < Rounds; round++)
        {
            list.JumpTo(0f);
            list.GlideTo(list.MaxOffset);
            scrolling = Math.Min(scrolling, Benchmark.MeasureTime(() => window.RunWithoutWaiting(Frames)));
        }
        Benchmark.Print($"A list of {ListRows} rows scrolls at", 1000.0 * Frames / scrolling, "frames a second", least: 60.0);
    }

    static SceneObject FillScreen(World world)
    {
        var cells = new SceneObject("cells", world.Root);
        cells.AddComponent<Swaying>();
        for (int i = 0; i < Columns * Rows; i++)
            AddCell(cells, i % Columns * 90f, i / Columns * 90f);
        return cells;
    }

    sealed class Swaying : Component
    {
        protected override void OnFrame() => Object.X = MathF.Sin(World.FrameCount * 0.1f) * 5f;
    }

    static ScrollPanel AddList(World world)
    {
        var list = new SceneObject("list", world.Root);
        Panel panel = list.AddComponent<Panel>();
        (panel.Size, panel.ClipsContent) = (new Vector2(Canvas.Width, Canvas.Height), true);
        ScrollPanel scroll = list.AddComponent<ScrollPanel>();
        Grid grid = new SceneObject("rows", list).AddComponent<Grid>();
        grid.CellPitch = new Vector2(0f, 96f);
        for (int i = 0; i < ListRows; i++)
        {
            var row = new SceneObject("row", grid.Object);
            Panel box = row.AddComponent<Panel>();
            (box.Size, box.CanBeCulled) = (new Vector2(Canvas.Width, 88f), true);
            for (int cell = 0; cell < Columns; cell++)
                AddCell(row, cell * 90f, 0f);
        }
        grid.Reposition();
        return scroll;
    }

    static void AddCell(SceneObject parent, float x, float y)
    {
        var cell = new SceneObject("cell", parent) { X = x, Y = y };
        AddSprite(cell, kit, "row", 0f, 88f);
        AddSprite(cell, icons, "sword", 12f, 60f);
        Label label = new SceneObject("amount", cell) { Y = 60f }.AddComponent<Label>();
        (label.Text, label.Style, label.Size) = ("+1,284", amount, new Vector2(88f, 24f));
    }

    static void AddSprite(SceneObject cell, Atlas atlas, string name, float place, float size)
    {
        Sprite sprite = new SceneObject(name, cell) { X = place, Y = place }.AddComponent<Sprite>();
        sprite.SetPicture(atlas, name);
        sprite.Size = new Vector2(size, size);
    }
}
