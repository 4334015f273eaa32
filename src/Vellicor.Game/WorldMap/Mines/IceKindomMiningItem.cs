/*
 * Builds a list row from one possible find, with the item's cell, its name and its drop
 * percentage.
 */
namespace Vellicor.Game;

/// <summary>Something that a mine's workers find, and how often.</summary>
static class IceKindomMiningItem
{
    public static void Build(SceneObject parent, float width, MiningItemInfo found)
    {
        ItemInfo item = ItemData.Instance.GetItem(found.asset.itemID, found.asset.itemQuility)!;
        ListRow row = Kit.Row(parent, width);
        ItemCell cell = row.AddCell();
        // The count is blanked because the row tells how often the item drops, not how many.
        cell.Show(item.ToCell() with { Count = "" });
        cell.Explain(item);
        row.AddTitle(item.GetItemNameBBCode(needShort: false));
        row.AddLine(Phrase.Percent(found.dropPercentage));
    }
}
