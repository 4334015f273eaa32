namespace Vellicor.Game;

/// <summary>What a dungeon or a raid may give, as cells. A touch tells what it is.</summary>
static class DungeonDrop
{
    const float Gap = 8f, ArrowSize = 24f;

    /// <param name="count">Bottom right; empty for none.</param>
    public static void BuildCell(SceneObject parent, float x, float y, float size, ItemInfo drop, string count = "")
    {
        ItemCell cell = Kit.Cell(parent, x, y, size, hasGradeFrame: true);
        cell.Show(drop.ToCell() with { Count = count });
        cell.Explain(drop);
    }

    /// <summary>All that a raid may give, side by side. There is more than fits: an arrow turns the pages.</summary>
    /// <param name="level">With the amounts of this level; 0 for none.</param>
    public static void BuildRow(SceneObject parent, Rect box, DungeonInfo raid, int level = 0)
    {
        float pitch = box.Height + Gap, width = MathF.Floor((box.Width - ArrowSize) / pitch) * pitch;    // none is cut off
        Panel view = Kit.Panel(parent, "drops", box with { Width = width - Gap });
        view.ClipsContent = true;
        ScrollPanel row = view.Object.AddComponent<ScrollPanel>();
        row.IsHorizontal = true;
        float x = 0f;
        foreach (ItemInfo drop in raid.GetRaidDropItemList())
        {
            BuildCell(view.Object, x, 0f, box.Height, drop, level > 0 ? raid.GetDropItemCount(level, drop.itemID).ToNumberFormat() : "");
            x += pitch;
        }
        row.ContentLength = x - Gap;
        Panel next = Kit.Panel(parent, "next", new Rect(box.X + width - Gap, box.Y, ArrowSize + 2f * Gap, box.Height));
        Kit.Icon(next.Object, new Rect(Gap, (box.Height - ArrowSize) / 2f, ArrowSize, ArrowSize), "right");
        next.Object.AddComponent<Button>().Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            row.GlideTo(row.Offset < row.MaxOffset - 1f ? (MathF.Round(row.Offset / width) + 1f) * width : 0f);
        };
    }
}
