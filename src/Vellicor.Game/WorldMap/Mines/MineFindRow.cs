namespace Vellicor.Game;

/// <summary>The row of an item that a mine's workers can find, with the chance of finding it.</summary>
static class MineFindRow
{
    public static void Build(SceneObject parent, float width, MiningItemInfo miningItem)
    {
        ItemInfo item = ItemData.Instance.GetItem(miningItem.asset.itemID, miningItem.asset.itemQuility)!;
        ListRow row = Kit.Row(parent, width);
        ItemCell cell = row.AddCell();
        CellContent contentWithoutCount = item.GetCellContent() with { Count = "" };
        cell.Show(contentWithoutCount);
        cell.ShowTooltipOnTouch(item);
        row.AddTitle(item.GetItemNameBBCode(needShort: false));
        row.AddLine(Phrase.Percent(miningItem.dropPercentage));
    }
}
