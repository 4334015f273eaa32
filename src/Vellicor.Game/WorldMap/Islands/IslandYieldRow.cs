/*
 * Adds one row to a list: a cell with a picture and tooltip, then a title and the hourly amount.
 * Whether an item was found decides which of two sets of picture, name and amount text fills the
 * row.
 */
namespace Vellicor.Game;

/// <summary>A row that shows a currency or an item, and how much of it an island yields in an hour.</summary>
static class IslandYieldRow
{
    public const float Height = 68f;

    const float Width = 286f;

    public static void Build(SceneObject list, AssetInfoClass yield)
    {
        // The ID is looked up only for the asset type Item. Otherwise this stays null, which
        // selects the currency branch below.
        ItemInfo? item = yield.assetType == eAssetType.Item ? ItemData.Instance.GetItem(yield.itemID) : null;
        ListRow row = Kit.Row(list, new Rect(0f, 0f, Width, Height), background: "");
        ItemCell cell = row.AddCell();
        cell.SetTouchHandler(() =>
        {
            SoundManager.PlayButtonClick();
            ToolTip.Instance.Show(yield, cell.Object, ePosDirection.Auto);
        });

        string amount = yield.amount.ToNumberFormat();
        if (item is null)
        {
            cell.Show(new CellContent(Util.GetAssetAtlas(yield.assetType), Util.GetAssetSprite(yield.assetType)));
            row.AddTitle(Util.GetAssetName(yield.assetType)).Style = Theme.Value;
            row.AddLine(amount + Util.GetAssetUnitName(yield.assetType));
        }
        else
        {
            // The cell gets the first character of the enum member's name, so renaming a quality
            // can change this letter.
            char qualityLetter = item.itemQuality.ToString()[0];
            cell.Show(new CellContent(item.GetAtlas(), item.GetSprite(), qualityLetter));
            row.AddTitle(item.GetItemNameBBCode(needShort: true)).Style = Theme.Value;
            row.AddLine(Phrase.ItemCount(amount));
        }
    }
}
