namespace Vellicor.Game;

/// <summary>A cell that shows the icon and the amount of a reward or a price. A click on the cell shows a tooltip.</summary>
public sealed class RewardCell : Component
{
    ItemCell cell = null!;    // assigned by Build
    AssetInfoClass asset = null!;    // assigned by Init

    /// <summary>The smallest amount that is abbreviated, as in "100k".</summary>
    public long AbbreviateFrom { get; set; } = 100_000;

    public static RewardCell Build(SceneObject parent, float x, float y, float size)
    {
        ItemCell cell = Kit.Cell(parent, x, y, size, hasQualityFrame: true);
        RewardCell rewardCell = cell.Object.AddComponent<RewardCell>();
        rewardCell.cell = cell;
        cell.SetTouchHandler(rewardCell.OnClick_Cell);
        return rewardCell;
    }

    public void Init(AssetInfoClass asset)
    {
        this.asset = asset;
        cell.Show(asset.assetType == eAssetType.Item ? GetItemContent(asset) : GetAssetContent(asset));
    }

    public void SetActive(bool active) => Object.SetActive(active);

    public AssetInfoClass GetAsset() => asset;

    public void OnClick_Cell()
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(asset, Object, ePosDirection.Auto);
    }

    CellContent GetAssetContent(AssetInfoClass asset)
    {
        string amount = asset.amount < AbbreviateFrom ? asset.amount.ToNumberFormat() : asset.amount.ToAbbFormat();
        // The amount of these assets is a time in hours, which their icons don't show.
        bool isTime = asset.assetType is eAssetType.Speed or eAssetType.Speed3X or eAssetType.GoldBuff or eAssetType.IslandShield;
        return new CellContent(Util.GetAssetAtlas(asset.assetType), Util.GetAssetSprite(asset.assetType))
        {
            Count = isTime ? Locale.Text("{0}시간", amount) : amount,
        };
    }

    static CellContent GetItemContent(AssetInfoClass asset)
    {
        ItemInfo item = asset.ToItem();
        return new CellContent(item.GetAtlas(), item.GetSprite(), item.GetQualityLetter())
        {
            UpperLeftText = asset.reinforce > 0 ? $"+{asset.reinforce}" : "",
            Count = item.HasStatLines() ? "" : asset.amount.ToString(),
        };
    }
}
