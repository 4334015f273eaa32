namespace Vellicor.Game;

/// <summary>Builds the cells that show the possible rewards of a dungeon or of the raid.</summary>
static class DungeonDrop
{
    const float Gap = 8f, ArrowSize = 24f;

    /// <summary>Builds the cell of one reward. A touch shows the item's tooltip.</summary>
    /// <param name="count">The text in the lower right corner of the cell, or an empty text.</param>
    public static void BuildCell(SceneObject parent, float x, float y, float size, ItemInfo drop, string count = "")
    {
        ItemCell cell = Kit.Cell(parent, x, y, size, hasQualityFrame: true);
        cell.Show(drop.GetCellContent() with { Count = count });
        cell.ShowTooltipOnTouch(drop);
    }

    /// <summary>Builds a row with all possible rewards of a raid. Not all of them fit, so the row can be scrolled, and an arrow shows the next ones.</summary>
    /// <param name="levelForCounts">The level of the raid whose amounts are shown, or null for a row without amounts.</param>
    public static void BuildRow(SceneObject parent, Rect box, DungeonInfo raid, int? levelForCounts = null)
    {
        float cellSize = box.Height;
        float pitch = cellSize + Gap;
        float wholeCellsPerPage = MathF.Floor((box.Width - ArrowSize) / pitch);
        float pageWidth = wholeCellsPerPage * pitch;
        float visibleWidth = pageWidth - Gap;    // without the gap behind the last cell

        Panel view = Kit.Panel(parent, "drops", box with { Width = visibleWidth });
        view.ClipsContent = true;
        ScrollPanel row = view.Object.AddComponent<ScrollPanel>();
        row.IsHorizontal = true;
        float x = 0f;
        foreach (ItemInfo drop in raid.GetRaidItems())
        {
            string count = levelForCounts is int level ? raid.GetRaidDropCount(level, drop.itemID).ToNumberFormat() : "";
            BuildCell(view.Object, x, 0f, cellSize, drop, count);
            x += pitch;
        }
        row.ContentLength = x - Gap;

        const float arrowWidthWithGaps = Gap + ArrowSize + Gap;
        var arrowBox = new Rect(box.X + visibleWidth, box.Y, arrowWidthWithGaps, box.Height);
        BuildArrow(parent, arrowBox, row, pageWidth);
    }

    /// <summary>Builds the arrow that scrolls a row to its next page, and from the last page back to the first.</summary>
    static void BuildArrow(SceneObject parent, Rect box, ScrollPanel row, float pageWidth)
    {
        Panel arrow = Kit.Panel(parent, "next", box);
        Kit.Icon(arrow.Object, new Rect(Gap, (box.Height - ArrowSize) / 2f, ArrowSize, ArrowSize), "right");
        arrow.Object.AddComponent<Button>().Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            const float tolerance = 1f;
            bool isAtEnd = row.Offset >= row.MaxOffset - tolerance;
            float currentPage = MathF.Round(row.Offset / pageWidth);
            row.GlideTo(isAtEnd ? 0f : (currentPage + 1f) * pageWidth);
        };
    }
}
