using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game;

/// <summary>The asset bar that is shown above open windows.</summary>
public sealed class TopAssetUI : SingletonComponent<TopAssetUI>, iWindowListener
{
    AssetBar bar = null!;    // Build sets it.
    bool isFilled;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(TopAssetUI), CanvasLayer.Get(eCanvasLayer.Hints));
        TopAssetUI assetUI = root.AddComponent<TopAssetUI>();
        assetUI.bar = AssetBar.Build(root, firstCounterX: 8f, assetUI.OnClick_Bar);
        assetUI.Hide();
        return root;
    }

    public void Init()
    {
        bar.Fill(eAssetType.Jewel, eAssetType.Gold, eAssetType.ResetTicket, eAssetType.Silver, eAssetType.RebirthPoint, eAssetType.HonorPoint);
        isFilled = true;
    }

    /// <summary>Shows the bar, unless the open window hides it.</summary>
    public void Show()
    {
        bool isGameRunning = isFilled && GameManager.HasGameBegun && !SystemPopupManager.IsShown();
        bool isHiddenByWindow = WindowManager.Instance.GetTopWindowAttribute() is { HidesAssets: true };
        if (isGameRunning && !isHiddenByWindow)
            bar.Object.SetActive(true);
    }

    public void Hide() => bar.Object.SetActive(false);

    public bool IsShown() => bar.Object.ActiveSelf;

    public AssetCounter? FindCounter(eAssetType asset) => bar.FindCounter(asset);

    /// <summary>
    /// Updates the counter of an asset, but only if the bar is hidden. The counters of a visible bar are updated by <see cref="ShowChange"/>.
    /// </summary>
    public void UpdateHiddenCounter(eAssetType assetType)
    {
        if (!IsShown())
            FindCounter(assetType)?.ShowCurrentAmount();
    }

    /// <summary>Updates the counter of an asset. While the bar is visible, an effect shows the change.</summary>
    internal void ShowChange(eAssetType assetType, long previousAmount, long change)
    {
        AssetCounter? counter = FindCounter(assetType);
        if (counter is null)
            return;
        if (!IsShown())
        {
            counter.ShowCurrentAmount();
            return;
        }
        AssetUpdateEffectManager.Instance.Show(counter.IconObject.Position, assetType, change, delayToShow: 0f, container: null);
        counter.CountToCurrentAmount(previousAmount);
    }

    public void OnClick_Bar() => OpenList(this);

    /// <summary>Opens the list of all assets. A click on either asset bar does this.</summary>
    internal static void OpenList(iWindowListener caller)
    {
        bool isBlockingScreenOpen = WindowManager.Instance.IsTopWindow(Kind.WorldMapDungeon)
            || HeroEquipmentUI.Instance.IsShown()
            || HeroUI.Instance.IsTeamManagementShown();
        if (isBlockingScreenOpen)
            return;
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(caller, Kind.MyAssetList);
    }
}
