using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>The asset bar above open windows.</summary>
public sealed class TopAssetUI : SingletonMono_Destroyable<TopAssetUI>, iMessageBox
{
    AssetBar bar = null!;    // bound by Build
    bool inited;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(TopAssetUI), CanvasLayer.Get(eCanvasLayer.Hints));
        TopAssetUI assetUI = root.AddComponent<TopAssetUI>();
        assetUI.bar = AssetBar.Build(root, left: 8f, assetUI.OnClick_Item);
        assetUI.Hide();
        return root;
    }

    public void Init()
    {
        bar.Fill(eAssetType.Jewel, eAssetType.Gold, eAssetType.ResetTicket, eAssetType.Silver, eAssetType.RebirthPoint, eAssetType.HonorPoint);
        inited = true;
    }

    public void Show()
    {
        if (inited && GameManager.inited && !SystemPopupManager.IsShow() && MessageBoxManager.Instance.GetCurrentWindow() is not { HidesAssets: true })
            bar.Object.SetActive(true);
    }

    public void Hide() => bar.Object.SetActive(false);

    public bool IsShow() => bar.Object.ActiveSelf;

    public AssetItem? GetAssetItem(eAssetType asset) => bar.GetAssetItem(asset);

    /// <summary>While the bar is hidden, its counters follow without a show.</summary>
    public void UpdateAsset(eAssetType assetType)
    {
        if (!IsShow())
            GetAssetItem(assetType)?.JustUpdate();
    }

    public void UpdateAsset(eAssetType assetType, long prevAmount, long updateAmount)
    {
        if (GetAssetItem(assetType) is not { } item)
            return;
        if (!IsShow())
        {
            item.JustUpdate();
            return;
        }
        AssetUpdateEffectManager.Instance.Show(item.IconObject.Position, assetType, updateAmount, delayToShow: 0f, container: null);
        item.UpdateAssetAmount(prevAmount);
    }

    public void OnClick_Item() => OpenList(this);

    /// <summary>A touch on either bar lists all assets.</summary>
    internal static void OpenList(iMessageBox caller)
    {
        if (MessageBoxManager.Instance.IsShowMessageBox(Kind.WorldMapDungeon)
            || CharacterInventoryUI.Instance.IsShow() || HeroUI.Instance.IsShowTeamManagementUI())
            return;
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(caller, Kind.MyAssetList);
    }
}
