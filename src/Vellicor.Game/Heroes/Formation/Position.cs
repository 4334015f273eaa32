using System.Numerics;

namespace Vellicor.Game;

/// <summary>The places of a formation as they stand on the field, the front on the right.</summary>
public sealed class Position : Component
{
    public const float Size = 3f * Pitch - 6f;
    const float Pitch = PositionItem.Size + 6f;

    readonly Pulse border = new(0.5f);
    PositionItem[] positionItem = [];    // bound by Build
    Func<int, UserCharacterInfo?> heroAt = null!;

    /// <summary>A hero was chosen, and the places wait for it.</summary>
    public bool IsWaitingForHero { get; private set; }

    /// <summary>The first place without a hero.</summary>
    public SceneObject? FirstEmptyPosition => Array.Find(positionItem, item => item.IsEmpty())?.Object;

    /// <summary>The place below a point of the canvas; −1 when there is none.</summary>
    public int FindPosition(Vector2 point) => Array.FindIndex(positionItem, item => item.Object.GetCanvasBounds().Contains(point));

    public void UpdateInfo()
    {
        for (int place = 0; place < positionItem.Length; place++)
            positionItem[place].SetHero(heroAt(place));
    }

    public void SetWaitingForHero(bool active)
    {
        IsWaitingForHero = active;
        border.Restart();
        ShowBorder();
    }

    /// <param name="touched">Gets the place, 0 to 8.</param>
    internal static Position Build(SceneObject parent, float x, float y, Formation formation, Action<int> touched) =>
        Build(parent, new Rect(x, y, Size, Size), Formation.PositionCount, new Vector2(Pitch), place => formation[place], touched);

    /// <param name="box">As many rows and columns as fit into it.</param>
    /// <param name="heroAt">Who stands on a place.</param>
    internal static Position Build(SceneObject parent, Rect box, int places, Vector2 pitch, Func<int, UserCharacterInfo?> heroAt, Action<int> touched)
    {
        Position board = Kit.Panel(parent, "board", box).Object.AddComponent<Position>();
        board.heroAt = heroAt;
        int rows = (int)MathF.Round(box.Height / pitch.Y), columns = places / rows;
        board.positionItem = [.. Enumerable.Range(0, places).Select(place =>
            PositionItem.Build(board.Object, (columns - 1 - place / rows) * pitch.X, place % rows * pitch.Y, () => touched(place)))];
        return board;
    }

    protected override void OnFrame()
    {
        if (!IsWaitingForHero)
            return;
        border.Step(FrameTime);
        ShowBorder();
    }

    void ShowBorder()
    {
        foreach (PositionItem item in positionItem)
            item.BorderOpacity = border.Value;
    }
}
