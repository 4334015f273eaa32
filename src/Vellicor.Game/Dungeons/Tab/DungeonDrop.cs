namespace Vellicor.Game;

/// <summary>What a dungeon or a raid may give, as cells. A touch tells what it is.</summary>
static class DungeonDrop
{
    const float Gap = 8f;

    /// <param name="count">Bottom right; empty for none.</param>
    public static void Build(SceneObject parent, float x, float y, float size, ItemInfo drop, string count = "")
    {
        ItemCell cell = Kit.Cell(parent, x, y, size, hasGradeFrame: true);
        cell.Show(drop.ToCell() with { Count = count });
        cell.Explain(drop);
    }

    /// <summary>All that a raid may give, side by side. There is more than fits: the row scrolls.</summary>
    /// <param name="level">With the amounts of this level; 0 for none.</param>
    public static void BuildRow(SceneObject parent, Rect box, DungeonInfo raid, int level = 0)
    {
        Panel view = Kit.Panel(parent, "drops", box);
        view.Clips = true;
        ScrollPanel row = view.Object.Add<ScrollPanel>();
        row.IsHorizontal = true;
        float x = 0f;
        foreach (ItemInfo drop in raid.GetRaidDropItemList())
        {
            Build(view.Object, x, 0f, box.Height, drop, level > 0 ? raid.GetDropItemCount(level, drop.itemID).ToNumberFormat() : "");
            x += box.Height + Gap;
        }
        row.ContentLength = x - Gap;
        FadingEnd.Build(row, Color.Hex("283048"));
    }
}
