using System.Numerics;

namespace Vellicor.Game;

/// <summary>The asset bar of the main screen, with the player's portrait. Each tab adds the counters that it cares about.</summary>
public sealed class AssetUI : SingletonMono_Destroyable<AssetUI>, iMessageBox
{
    static readonly eAssetType[] defaultAsset = [eAssetType.Jewel, eAssetType.Gold];

    AssetBar bar = null!;    // bound by Build
    Sprite portrait = null!;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(AssetUI), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = 1 };
        AssetUI assetUI = root.AddComponent<AssetUI>();
        assetUI.bar = AssetBar.Build(root, left: 72f, assetUI.OnClick_Item);
        KitButton profile = Kit.SquareButton(assetUI.bar.Object, new Rect(8f, 4f, 56f, 56f), "", () => UIManager.Instance.OnClick_UserInfo(), "portrait frame");
        assetUI.portrait = Kit.Picture(profile.Content, new Rect(5f, 5f, 46f, 46f), new Atlas("UserPortraitIcon"), "");
        return root;
    }

    public void Init()
    {
        ClearAddedAsset();
        UpdatePortrait();
    }

    /// <summary>After the player chose another one. New players have the first.</summary>
    public void UpdatePortrait() => portrait.SpriteName = DataManager.Instance.userData.GetPortrait();

    /// <summary>A screen that opens calls this before it adds its own counters.</summary>
    public void ClearAddedAsset() => bar.Fill(defaultAsset);

    /// <summary>Does nothing when another screen's counters are still there.</summary>
    public void AddAsset(params eAssetType[] assets)
    {
        if (bar.Items.Count <= defaultAsset.Length)
            bar.AddAsset(assets);
    }

    public void AddAsset(params ItemInfo[] items)
    {
        if (bar.Items.Count <= defaultAsset.Length)
            bar.AddAsset(items);
    }

    public AssetItem? GetAssetItem(eAssetType asset) => bar.GetAssetItem(asset);
    public AssetItem? GetAssetItem(ItemInfo searchItem) => bar.GetAssetItem(searchItem);

    /// <summary>The place on the battlefield that lies behind an asset's counter; (0, 0, 0) without one.</summary>
    public Vector3 GetAssetWorldPos(eAssetType asset) =>
        GetAssetItem(asset) is { } item ? new Vector3(UIManager.Instance.GetMainCamera().ToField(item.IconObject.Position), 0f) : default;

    /// <summary>The upper bar shows the change while it covers this one.</summary>
    public void UpdateAsset(eAssetType assetType, long prevAmount, long updateAmount)
    {
        if (assetType != eAssetType.Item)
            TopAssetUI.Instance.UpdateAsset(assetType, prevAmount, updateAmount);
        if (GetAssetItem(assetType) is not { } item)
            return;
        if (!TopAssetUI.Instance.IsShow())
            AssetUpdateEffectManager.Instance.Show(item.IconObject.Position, assetType, updateAmount, delayToShow: 0f, container: null);
        item.UpdateAssetAmount(prevAmount);
    }

    public void UpdateAsset(ItemInfo updateItem, long prevAmount, long updateAmount)
    {
        if (GetAssetItem(updateItem) is not { } item)
            return;
        AssetUpdateEffectManager.Instance.Show(item.IconObject.Position, updateItem, updateAmount, delayToShow: 0f, container: null);
        item.UpdateAssetAmount(prevAmount);
    }

    public void OnClick_Item() => TopAssetUI.OpenList(this);
}
