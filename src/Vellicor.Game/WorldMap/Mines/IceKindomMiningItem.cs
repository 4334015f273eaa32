namespace Vellicor.Game;

/// <summary>Something that a mine's workers find, and how often.</summary>
static class IceKindomMiningItem
{
    public static ListRow Build(SceneObject parent, float width, MiningItemInfo found)
    {
        ItemInfo item = ItemData.Instance.GetItem(found.asset.itemID, found.asset.itemQuility)!;
        ListRow row = Kit.Row(parent, width, item.GetItemNameBBCode(needShort: false), Phrase.Percent(found.dropPercentage));
        row.Cell.Show(item.ToCell() with { Count = "" });
        row.Cell.Explain(item);
        return row;
    }
}
