namespace Vellicor.Game;

/// <summary>The asset bar of the main screen, with the player's portrait. Each tab adds counters of the assets that are needed there.</summary>
public sealed class AssetUI : SingletonComponent<AssetUI>, iWindowListener
{
    /// <summary>The assets whose counters are always there.</summary>
    static readonly eAssetType[] permanentAssets = [eAssetType.Jewel, eAssetType.Gold];

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    AssetBar bar = null!;
    Sprite portrait = null!;

    static SceneObject Build()
    {
        var profileButtonBox = new Rect(8f, 4f, 56f, 56f);
        var portraitBox = new Rect(5f, 5f, 46f, 46f);
        const float firstCounterX = 72f;
        var root = new SceneObject(nameof(AssetUI), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = 1 };
        AssetUI assetUI = root.AddComponent<AssetUI>();
        assetUI.bar = AssetBar.Build(root, firstCounterX, assetUI.OnClick_Bar);
        KitButton profileButton = Kit.SquareButton(assetUI.bar.Object, profileButtonBox, icon: "", () => UIManager.Instance.OnClick_UserInfo(), "portrait frame");
        assetUI.portrait = Kit.Picture(profileButton.Face, portraitBox, new Atlas("UserPortraitIcon"), name: "");
        return root;
    }

    public void Init()
    {
        RemoveAddedCounters();
        UpdatePortrait();
    }

    public void UpdatePortrait() => portrait.SpriteName = DataManager.Instance.userData.GetPortrait();

    /// <summary>Removes the counters that a tab has added. Each tab calls this before it adds its own.</summary>
    public void RemoveAddedCounters() => bar.Fill(permanentAssets);

    /// <summary>Adds counters of assets. This does nothing while the counters of another tab are still there.</summary>
    public void AddCounters(params eAssetType[] assets)
    {
        if (bar.Counters.Count <= permanentAssets.Length)
            bar.AddCountersInNextFrame(assets);
    }

    /// <summary>Adds counters of items. This does nothing while the counters of another tab are still there.</summary>
    public void AddCounters(params ItemInfo[] items)
    {
        if (bar.Counters.Count <= permanentAssets.Length)
            bar.AddCountersInNextFrame(items);
    }

    public AssetCounter? FindCounter(eAssetType asset) => bar.FindCounter(asset);
    public AssetCounter? FindCounter(ItemInfo item) => bar.FindCounter(item);

    /// <summary>Shows that an amount has changed. While a window is open, the change appears on the bar above the window instead.</summary>
    public void ShowChange(eAssetType assetType, long previousAmount, long change)
    {
        if (assetType != eAssetType.Item)
            TopAssetUI.Instance.ShowChange(assetType, previousAmount, change);
        AssetCounter? counter = FindCounter(assetType);
        if (counter is null)
            return;
        bool isCoveredByTopBar = TopAssetUI.Instance.IsShown();
        if (!isCoveredByTopBar)
            AssetUpdateEffectManager.Instance.Show(counter.IconObject.Position, assetType, change, delayToShow: 0f, container: null);
        counter.CountToCurrentAmount(previousAmount);
    }

    public void ShowChange(ItemInfo item, long previousAmount, long change)
    {
        AssetCounter? counter = FindCounter(item);
        if (counter is null)
            return;
        AssetUpdateEffectManager.Instance.Show(counter.IconObject.Position, item, change, delayToShow: 0f, container: null);
        counter.CountToCurrentAmount(previousAmount);
    }

    public void OnClick_Bar() => TopAssetUI.OpenList(this);
}
