using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A board that shows all positions of a formation, each with its hero. As on the battlefield, the front is on the right. The positions are counted
/// from top to bottom, beginning with the column on the right.
/// </summary>
public sealed class PositionBoard : Component
{
    const float Gap = 6f;

    /// <summary>Distance from the left edge of a position to the left edge of the next one.</summary>
    const float Pitch = PositionCell.Size + Gap;

    /// <summary>Width and height of a board with three rows and columns.</summary>
    public const float Size = 3f * Pitch - Gap;

    /// <summary>Lets the borders of all positions flash while the player has to choose one.</summary>
    readonly Pulse borderPulse = new(0.5f);

    PositionCell[] cells = [];

    Func<int, Hero?> getHero = null!;    // assigned by Build

    /// <summary>Whether the positions flash, because the player has chosen a hero and now has to choose a position.</summary>
    public bool IsChoosingPosition { get; private set; }

    public SceneObject? FirstEmptyPosition => Array.Find(cells, cell => cell.IsEmpty())?.Object;

    /// <summary>The index of the position at a point of the canvas, or −1 if there is none.</summary>
    public int FindPosition(Vector2 point) => Array.FindIndex(cells, cell => cell.Object.GetCanvasBounds().Contains(point));

    /// <summary>Updates the shown heroes. Called after the formation has changed.</summary>
    public void UpdateHeroes()
    {
        for (int i = 0; i < cells.Length; i++)
            cells[i].SetHero(getHero(i));
    }

    public void SetChoosingPosition(bool isChoosing)
    {
        IsChoosingPosition = isChoosing;
        borderPulse.Restart();
        ShowBorders();
    }

    /// <param name="onTouched">Called with the index of a touched position, 0 to 8.</param>
    internal static PositionBoard Build(SceneObject parent, float x, float y, Formation formation, Action<int> onTouched) =>
        Build(parent, new Rect(x, y, Size, Size), Formation.PositionCount, new Vector2(Pitch), position => formation[position], onTouched);

    /// <param name="box">The board's area. Its height determines how many positions stand below one another.</param>
    /// <param name="pitch">Distance from the left edge of a position to the next one, and from the upper edge to the next one below.</param>
    /// <param name="getHero">Gives the hero at a position, or null.</param>
    /// <param name="onTouched">Called with the index of a touched position.</param>
    internal static PositionBoard Build(SceneObject parent, Rect box, int positionCount, Vector2 pitch, Func<int, Hero?> getHero, Action<int> onTouched)
    {
        PositionBoard board = Kit.Panel(parent, "board", box).Object.AddComponent<PositionBoard>();
        board.getHero = getHero;
        board.cells = new PositionCell[positionCount];
        int rowCount = CountRowsThatFit(box.Height, pitch.Y);
        int columnCount = positionCount / rowCount;
        for (int i = 0; i < positionCount; i++)
        {
            int positionIndex = i;
            int row = positionIndex % rowCount;
            int columnFromRight = positionIndex / rowCount;
            int columnFromLeft = columnCount - 1 - columnFromRight;
            board.cells[i] = PositionCell.Build(board.Object, columnFromLeft * pitch.X, row * pitch.Y, () => onTouched(positionIndex));
        }
        return board;
    }

    /// <summary>
    /// The number of rows that fit into the board. As there is no gap below the last row, the height is a little less than a whole number of row pitches, so
    /// the result is rounded.
    /// </summary>
    static int CountRowsThatFit(float boardHeight, float rowPitch) => (int)MathF.Round(boardHeight / rowPitch);

    protected override void OnFrame()
    {
        if (!IsChoosingPosition)
            return;
        borderPulse.Step(FrameTime);
        ShowBorders();
    }

    void ShowBorders()
    {
        foreach (PositionCell cell in cells)
            cell.BorderOpacity = borderPulse.Value;
    }
}
