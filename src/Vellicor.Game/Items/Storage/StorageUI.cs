/*
 * Shows the storage's items in a grid, with buttons for sorting, dismantling and buying more room.
 * Build creates the objects once per call, Show activates them and Hide only deactivates them.
 * Show and OnFrame both go through UpdateItemsAndButtons, which reads the state from
 * StorageManager and remembers its version, so that OnFrame can skip the work while the version is
 * the same. The buttons don't change the items here: they open another window or pass the request
 * on.
 */
namespace Vellicor.Game;

/// <summary>The screen of the kingdom's storage, which covers the world map. The storage contains potions and everything that is gathered on the map.</summary>
public sealed class StorageUI : SingletonComponent<StorageUI>, iWindowListener
{
    const int Columns = 7;
    const float Left = 20f, Width = 680f, TitleHeight = 52f;

    /// <summary>The value of <see cref="StorageManager.Version"/> when the items were shown last. The storage has changed if it is different now.</summary>
    int shownVersion = -1;

    ItemGrid grid = null!;    // assigned by Build
    KitButton dismantleButton = null!;
    PriceButton expandButton = null!;

    [StartUp(StartStep.Game, StartOrder.Storage)]
    static void StartStorage() => StorageManager.Instance.Init();

    static SceneObject Build()
    {
        const float gridTop = 72f, gridHeight = 440f, insetX = 2f, insetY = 4f;
        var root = new SceneObject(nameof(StorageUI));
        StorageUI storage = root.AddComponent<StorageUI>();
        storage.BuildTitle(root);
        Kit.NineSlice(root, new Rect(Left, gridTop, Width, gridHeight), "well");
        // The width shrinks by the same insetX that moves the left edge, so the grid reaches from
        // 22 to 700 and ends flush with the well on the right.
        var gridBox = new Rect(Left + insetX, gridTop + insetY, Width - insetX, gridHeight - 2f * insetY);
        storage.grid = Kit.ItemGrid(root, gridBox, Columns, onTouched: ItemDetails.Instance.Show);
        storage.BuildButtons(root);
        return root;
    }

    void BuildTitle(SceneObject root)
    {
        const float top = 10f;
        // Leaves out one TitleHeight on both sides, though only the right one holds the close
        // button. The text, from 72 to 648, is thus centred on the full width.
        var titleBox = new Rect(Left + TitleHeight, top, Width - 2f * TitleHeight, TitleHeight);
        Kit.TranslatedLabel(root, titleBox, "왕국 창고", Theme.RegionTitle, TextAlign.Centre);
        var closeBox = new Rect(Left + Width - TitleHeight, top, TitleHeight, TitleHeight);
        Kit.SquareButton(root, closeBox, "close", OnClick_Close, "button close");
    }

    void BuildButtons(SceneObject root)
    {
        // Three buttons and two gaps fill the width exactly: (680 - 24) / 3 is about 218.7, so the
        // buttons start at 20, 250.7 and 481.3.
        const float top = 520f, height = 80f, gap = 12f, width = (Width - 2f * gap) / 3f;
        var sortBox = new Rect(Left, top, width, height);
        Kit.Button(root, sortBox, "정렬", () => OpenWindow(eWindowType.ItemSortOption));

        var dismantleBox = new Rect(Left + width + gap, top, width, height);
        dismantleButton = Kit.DangerButton(root, dismantleBox, "분해", () => OpenWindow(eWindowType.StorageDismantling));
        dismantleButton.MarkWhile(() => StorageManager.Instance.ShouldDismantleItems);

        var expandBox = new Rect(Left + 2f * (width + gap), top, width, height);
        expandButton = Kit.PriceButton(root, expandBox, "창고 확장", eAssetType.Jewel, price: 0, OnClick_ExpandStorage);
    }

    public void Show(bool reload)
    {
        AssetUI.Instance.RemoveAddedCounters();
        Object.SetActive(true);
        UpdateItemsAndButtons();
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>Updates the items while the screen is open, because workers also bring new ones then.</summary>
    protected override void OnFrame()
    {
        if (StorageManager.Instance.Version != shownVersion)
            UpdateItemsAndButtons();
    }

    void UpdateItemsAndButtons()
    {
        StorageManager storage = StorageManager.Instance;
        // Remembered before the items are read: if the storage changes during the update, the
        // versions differ in the next frame and the grid is filled again.
        shownVersion = storage.Version;
        grid.Show(storage.GetItems(), storage.GetAllSlotCount());
        dismantleButton.IsEnabled = storage.GetItemCount() > 0;
        expandButton.Object.SetActive(storage.CanExpand);
        expandButton.ShowPrice(eAssetType.Jewel, DataManager.Instance.userData.GetAmountForExpandStorageSlot());
    }

    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        WorldMap.Instance.worldMapUI.HideStorage();
    }

    void OnClick_ExpandStorage()
    {
        SoundManager.PlayButtonClick();
        StorageManager.Instance.AskToExpand();
    }

    void OpenWindow(eWindowType window)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, window);
    }
}
