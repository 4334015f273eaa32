/*
 * Times two scenes that share one temporary World. Run first builds 112 swaying cells, compares
 * their drawing time with that of a bare MonoGame loop, and destroys them; then it builds a list
 * of 1,000 rows and times its scrolling. Both measurements repeat rounds of FramesPerRound frames
 * and keep the shortest time. Screen and list get their cells from the same AddCell, so a change
 * there alters both results.
 */
using System.Numerics;

namespace Vellicor.Desktop;

/// <summary>
/// Compares a full screen of widgets with a simple MonoGame program that draws the same pictures, and measures a long list that scrolls.
/// </summary>
static class SceneBenchmark
{
    /// <summary>Number of measurements of which the best one counts, because other programs can only make the game slower.</summary>
    const int RoundCount = 8;
    const int FramesPerRound = 60;

    // Number of cells in each row, on the screen and in the list.
    const int ColumnCount = 8;
    const int ScreenRowCount = 14;
    const int ListRowCount = 1000;
    /// <summary>
    /// Cells are 88 units wide, so this leaves a gap of 2. The eighth column ends at 7 * 90 + 88 =
    /// 718.
    /// </summary>
    const float CellPitch = 90f;
    const float ListRowPitch = 96f;
    const float ListRowHeight = 88f;

    static readonly Atlas kitAtlas = new("Kit");
    static readonly Atlas iconAtlas = new("Icon");
    static readonly TextStyle amountStyle = new(20f, Color.White) { Outline = 4f, IsBold = true };

    public static void Run(ProgramWindow window)
    {
        using var world = new World();
        window.Show(world);
        SceneObject cells = AddScreenOfCells(world);
        MeasureScreen(window);
        // The cells must go before the list is measured, or their swaying and their quads would
        // count in the scrolling time.
        cells.Destroy();

        ScrollPanel list = AddList(world);
        MeasureScrolling(window, list);
    }

    static void MeasureScreen(ProgramWindow window)
    {
        // These frames aren't timed, so that the work of showing the cells for the first time
        // doesn't count in a round.
        window.RunWithoutWaiting(FramesPerRound);
        double sceneTime = double.PositiveInfinity;
        double monoGameTime = double.PositiveInfinity;
        for (int round = 0; round < RoundCount; round++)
        {
            sceneTime = Math.Min(sceneTime, Benchmark.MeasureTime(() => window.RunWithoutWaiting(FramesPerRound)));
            // Measured in turn with the scene, so that a slow spell of the computer hits both.
            // Best times of 13 and 10 milliseconds give 1.3, the limit below.
            monoGameTime = Math.Min(monoGameTime, Benchmark.MeasureTime(() => window.RedrawQuadsWithMonoGame(FramesPerRound)));
        }
        Benchmark.Print($"{window.QuadCount} quads through the scene against a bare loop", sceneTime / monoGameTime, "times", max: 1.3);
    }

    static void MeasureScrolling(ProgramWindow window, ScrollPanel list)
    {
        double bestTime = double.PositiveInfinity;
        for (int round = 0; round < RoundCount; round++)
        {
            // Goes back to the top, so that each round times a glide from the same place and not
            // from where the last one ended.
            list.JumpTo(0f);
            list.GlideTo(list.MaxOffset);
            bestTime = Math.Min(bestTime, Benchmark.MeasureTime(() => window.RunWithoutWaiting(FramesPerRound)));
        }
        // The best time is in milliseconds for all 60 frames: 500 would give 1000 * 60 / 500 =
        // 120.
        double framesPerSecond = 1000.0 * FramesPerRound / bestTime;
        Benchmark.Print($"A list of {ListRowCount} rows scrolls at", framesPerSecond, "frames a second", min: 60.0);
    }

    static SceneObject AddScreenOfCells(World world)
    {
        var cells = new SceneObject("cells", world.Root);
        cells.AddComponent<Swaying>();
        for (int row = 0; row < ScreenRowCount; row++)
            for (int column = 0; column < ColumnCount; column++)
                AddCell(cells, column * CellPitch, row * CellPitch);
        return cells;
    }

    /// <summary>Moves its object all the time, so that the screen is different in each frame.</summary>
    sealed class Swaying : Component
    {
        /// <summary>
        /// Moves only the parent, by up to 5 units to either side. The phase counts frames, not
        /// seconds, so a full sway takes about 63 frames at any speed.
        /// </summary>
        protected override void OnFrame() => Object.X = MathF.Sin(World.FrameCount * 0.1f) * 5f;
    }

    static ScrollPanel AddList(World world)
    {
        var list = new SceneObject("list", world.Root);
        Panel panel = list.AddComponent<Panel>();
        panel.Size = new Vector2(Canvas.Width, Canvas.Height);
        panel.ClipsContent = true;
        ScrollPanel scrollPanel = list.AddComponent<ScrollPanel>();

        Grid grid = new SceneObject("rows", list).AddComponent<Grid>();
        grid.CellPitch = new Vector2(0f, ListRowPitch);
        for (int i = 0; i < ListRowCount; i++)
            AddListRow(grid.Object);
        // Has to follow the last AddListRow, because the rows are created without positions of
        // their own and are laid out here.
        grid.Reposition();
        return scrollPanel;
    }

    static void AddListRow(SceneObject parent)
    {
        var row = new SceneObject("row", parent);
        Panel panel = row.AddComponent<Panel>();
        panel.Size = new Vector2(Canvas.Width, ListRowHeight);
        panel.CanBeCulled = true;
        for (int column = 0; column < ColumnCount; column++)
            AddCell(row, column * CellPitch, y: 0f);
    }

    /// <summary>Adds a background with an icon and a number, like the cells in which the game shows items.</summary>
    static void AddCell(SceneObject parent, float x, float y)
    {
        const float cellSize = 88f;
        const float amountTop = 60f;
        const float amountHeight = 24f;

        var cell = new SceneObject("cell", parent) { X = x, Y = y };
        AddSprite(cell, kitAtlas, "row", inset: 0f, cellSize);
        AddSprite(cell, iconAtlas, "sword", inset: 12f, size: 60f);
        Label label = new SceneObject("amount", cell) { Y = amountTop }.AddComponent<Label>();
        label.Text = "+1,284";
        label.Style = amountStyle;
        label.Size = new Vector2(cellSize, amountHeight);
    }

    static void AddSprite(SceneObject cell, Atlas atlas, string name, float inset, float size)
    {
        Sprite sprite = new SceneObject(name, cell) { X = inset, Y = inset }.AddComponent<Sprite>();
        sprite.SetPicture(atlas, name);
        sprite.Size = new Vector2(size, size);
    }
}
