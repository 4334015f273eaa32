/*
 * Turns an asset or an item into text and hands it to the bubble overload of Show, which picks the
 * side itself, so posDirection has no effect here.
 */
namespace Vellicor.Game;

/// <summary>Tooltips for assets and items.</summary>
public sealed partial class ToolTip
{
    public void Show(AssetInfoClass asset, SceneObject pivotObject, ePosDirection posDirection)
    {
        if (asset.assetType == eAssetType.Item)
            Show(asset.ToItem(), pivotObject, posDirection);
        else
            Show(pivotObject, Phrase.Amount(asset.assetType, asset.amount));
    }

    public void Show(ItemInfo item, SceneObject pivotObject, ePosDirection posDirection) =>
        Show(pivotObject, ItemTooltip.GetText(item));
}
