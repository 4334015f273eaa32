using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>The kingdom's storage, in the map's place: potions, and what is gathered on the map.</summary>
public sealed class StorageUI : SingletonMono_Destroyable<StorageUI>, iMessageBox
{
    const int Columns = 7;

    int shownVersion = -1;
    ItemGrid grid = null!;    // bound by Build
    KitButton sellButton = null!;
    PriceButton expandButton = null!;

    [StartUp(StartStep.Game, StartOrder.Storage)]
    static void StartStorage() => StorageManager.Instance.Init();

    static SceneObject Build()
    {
        const float left = 20f, width = 680f, titleHeight = 52f, wellY = 72f, wellHeight = 440f, buttonY = 520f, buttonHeight = 80f, gap = 12f;
        var root = new SceneObject(nameof(StorageUI));
        StorageUI storage = root.AddComponent<StorageUI>();
        Kit.TranslatedLabel(root, new Rect(left + titleHeight, 10f, width - 2f * titleHeight, titleHeight), "왕국 창고", Theme.RegionTitle, TextAlign.Centre);
        Kit.SquareButton(root, new Rect(left + width - titleHeight, 10f, titleHeight, titleHeight), "close", storage.OnClick_Close, "button close");
        Kit.NineSlice(root, new Rect(left, wellY, width, wellHeight), "well");
        storage.grid = Kit.ItemGrid(root, new Rect(left + 2f, wellY + 4f, width - 2f, wellHeight - 8f), Columns, DetailItemInfo.Instance.Show);
        float third = (width - 2f * gap) / 3f;
        Kit.Button(root, new Rect(left, buttonY, third, buttonHeight), "정렬", () => storage.Open(Kind.ItemSortOption));
        storage.sellButton = Kit.DangerButton(root, new Rect(left + third + gap, buttonY, third, buttonHeight), "분해", () => storage.Open(Kind.StorageItemSell));
        storage.sellButton.MarkWhile(() => StorageManager.Instance.IsSellingDue);
        storage.expandButton = Kit.PriceButton(root, new Rect(left + 2f * (third + gap), buttonY, third, buttonHeight),
            "창고 확장", eAssetType.Jewel, 0, storage.OnClick_InventoryRowExpand);
        return root;
    }

    public void Show(bool reload)
    {
        AssetUI.Instance.ClearAddedAsset();
        Object.SetActive(true);
        UpdateInfo();
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>Workers bring more while it is open.</summary>
    protected override void OnFrame()
    {
        if (StorageManager.Instance.Version != shownVersion)
            UpdateInfo();
    }

    void UpdateInfo()
    {
        StorageManager storage = StorageManager.Instance;
        shownVersion = storage.Version;
        grid.Show(storage.GetItemDataList(), storage.GetAllSlotCount());
        sellButton.IsEnabled = storage.GetItemCount() > 0;
        expandButton.Object.SetActive(storage.CanExpand);
        expandButton.ShowPrice(eAssetType.Jewel, DataManager.Instance.userData.GetAmountForExpandStorageSlot());
    }

    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        WorldMap.Instance.HideStorage();
    }

    /// <summary>The question that follows says when the jewels are short.</summary>
    void OnClick_InventoryRowExpand()
    {
        SoundManager.PlayButtonClick();
        StorageManager.Instance.DoExpand();
    }

    void Open(eMessageBoxType window)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, window);
    }
}
