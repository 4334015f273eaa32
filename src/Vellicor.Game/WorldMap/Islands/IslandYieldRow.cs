namespace Vellicor.Game;

/// <summary>One thing that an island yields, and how much of it an hour.</summary>
static class IslandYieldRow
{
    public const float Height = 68f;

    const float Width = 286f, CellSize = 56f, TextX = CellSize + 20f;

    public static void Build(SceneObject list, AssetInfoClass yield)
    {
        ItemInfo? item = yield.assetType == eAssetType.Item ? ItemData.Instance.GetItem(yield.itemID) : null;
        Panel panel = Kit.Panel(list, "yield", new Rect(0f, 0f, Width, Height));
        ItemCell cell = Kit.Cell(panel.Object, 8f, (Height - CellSize) / 2f, CellSize, hasGradeFrame: true);
        cell.Show(item is null
            ? new(Util.GetAssetAtlas(yield.assetType), Util.GetAssetSprite(yield.assetType))
            : new(item.GetAtlas(), item.GetSprite(), item.itemQuality.ToString()[0]));
        cell.OnTouch(() =>
        {
            SoundManager.PlayButtonClick();
            ToolTip.Instance.Show(yield, cell.Object, ePosDirection.Auto);
        });
        string amount = yield.amount.ToNumberFormat();
        Kit.Label(panel.Object, new Rect(TextX, 7f, Width - TextX, 28f),
            item?.GetItemNameBBCode(needShort: true) ?? Util.GetAssetString(yield.assetType), Theme.Value);
        Kit.Label(panel.Object, new Rect(TextX, 35f, Width - TextX, 26f),
            item is null ? amount + Util.GetAssetAmountString(yield.assetType) : Phrase.ItemCount(amount), Theme.Hint);
    }
}
