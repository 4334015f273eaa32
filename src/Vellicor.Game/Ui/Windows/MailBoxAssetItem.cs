namespace Vellicor.Game;

/// <summary>A reward or a price as an icon. A touch tells what it is.</summary>
public sealed class MailBoxAssetItem : Component
{
    ItemCell cell = null!;    // bound by Build
    AssetInfoClass asset = null!;

    /// <summary>From here on an amount is written short.</summary>
    public long AbbreviateFrom { get; set; } = 100_000;

    public static MailBoxAssetItem Build(SceneObject parent, float x, float y, float size)
    {
        ItemCell cell = Kit.Cell(parent, x, y, size, hasGradeFrame: true);
        MailBoxAssetItem item = cell.Object.AddComponent<MailBoxAssetItem>();
        item.cell = cell;
        cell.OnTouch(item.OnClick_Info);
        return item;
    }

    public void Init(AssetInfoClass asset)
    {
        this.asset = asset;
        cell.Show(asset.assetType == eAssetType.Item ? ContentOfItem(asset) : ContentOf(asset));
    }

    public void SetActive(bool active) => Object.SetActive(active);

    public AssetInfoClass GetAsset() => asset;

    public void OnClick_Info()
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(asset, Object, ePosDirection.Auto);
    }

    CellContent ContentOf(AssetInfoClass asset)
    {
        string amount = asset.amount < AbbreviateFrom ? asset.amount.ToNumberFormat() : asset.amount.ToAbbFormat();
        // A cell is small: only hours are named, all else is plain from the icon.
        bool isTime = asset.assetType is eAssetType.Speed or eAssetType.Speed3X or eAssetType.GoldBuff or eAssetType.IslandShield;
        return new(Util.GetAssetAtlas(asset.assetType), Util.GetAssetSprite(asset.assetType)) { Count = isTime ? Locale.Text("{0}시간", amount) : amount };
    }

    static CellContent ContentOfItem(AssetInfoClass asset)
    {
        ItemInfo item = asset.ToItem();
        return new CellContent(item.GetAtlas(), item.GetSprite(), item.itemQuality.ToString()[0])
        {
            Reinforce = asset.reinforce > 0 ? $"+{asset.reinforce}" : "",
            Count = item.IsEquipmentItem() ? "" : asset.amount.ToString(),
        };
    }
}
