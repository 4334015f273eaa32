namespace Vellicor.Game;

/// <summary>One thing that an island yields, and how much of it an hour.</summary>
static class IslandYieldRow
{
    public const float Height = 68f;

    const float Width = 286f;

    public static void Build(SceneObject list, AssetInfoClass yield)
    {
        ItemInfo? item = yield.assetType == eAssetType.Item ? ItemData.Instance.GetItem(yield.itemID) : null;
        ListRow row = Kit.Row(list, new Rect(0f, 0f, Width, Height), background: "");
        ItemCell cell = row.AddCell();
        cell.Show(item is null
            ? new(Util.GetAssetAtlas(yield.assetType), Util.GetAssetSprite(yield.assetType))
            : new(item.GetAtlas(), item.GetSprite(), item.itemQuality.ToString()[0]));
        cell.OnTouch(() =>
        {
            SoundManager.PlayButtonClick();
            ToolTip.Instance.Show(yield, cell.Object, ePosDirection.Auto);
        });
        string amount = yield.amount.ToNumberFormat();
        row.AddTitle(item?.GetItemNameBBCode(needShort: true) ?? Util.GetAssetString(yield.assetType)).Style = Theme.Value;
        row.AddLine(item is null ? amount + Util.GetAssetAmountString(yield.assetType) : Phrase.ItemCount(amount));
    }
}
