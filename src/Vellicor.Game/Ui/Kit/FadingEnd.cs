namespace Vellicor.Game;

/// <summary>Lets a row that scrolls sideways fade at its right end while it goes on there.</summary>
public sealed class FadingEnd : Component
{
    const float Width = 36f;

    Sprite edge = null!;    // bound by Build

    /// <param name="beneath">The colour on which the row lies.</param>
    public static void Build(ScrollPanel row, Color beneath)
    {
        Panel view = row.Object.GetRequiredComponent<Panel>();
        FadingEnd end = row.Object.AddComponent<FadingEnd>();
        end.edge = Kit.Picture(row.Object.Parent!, new Rect(row.Object.X + view.Width - Width, row.Object.Y, Width, view.Height), Kit.Atlas, "fade right");
        end.edge.Color = beneath;
    }

    protected override void OnFrame()
    {
        ScrollPanel row = Object.GetRequiredComponent<ScrollPanel>();
        edge.Object.SetActive(row.Offset < row.MaxOffset - 1f);
    }
}
