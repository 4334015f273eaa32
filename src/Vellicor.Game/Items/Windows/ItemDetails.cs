namespace Vellicor.Game;

/// <summary>
/// The window with all details of an item, and with buttons for everything that can be done with the item. Unlike other windows, it isn't managed by
/// <see cref="WindowManager"/>: it lies above the main screen and below the windows that it opens.
/// </summary>
public sealed partial class ItemDetails : SingletonComponent<ItemDetails>, iWindowListener
{
    /// <summary>Frames between two checks whether the player still owns the item.</summary>
    const int OwnershipCheckInterval = 10;

    /// <summary>The kind of window that asks whether to throw the item away.</summary>
    const eWindowType DiscardQuestion = eWindowType.SimpleConfirm;

    ItemInfo item = null!;    // assigned by Show

    /// <summary>Whether the window's closing animation is playing.</summary>
    bool isClosing;

    public bool IsShown() => windowWithBackdrop.ActiveSelf && !isClosing;

    /// <summary>Whether an item should be kept while the window is open: it is the shown one, or it could be used up to upgrade the shown one.</summary>
    internal bool IsShownOrNeededForUpgrade(ItemInfo candidate)
    {
        if (!IsShown())
            return false;

        bool isShownItem = candidate == item;
        return isShownItem || CanGetNextQualityNow() && InventoryManager.Instance.GetItemsForSynthesis(item).Contains(candidate);
    }

    public void Show(ItemInfo item)
    {
        this.item = item;
        SelectArrow.Instance.Hide();
        item.ComputeStatLines();
        UpdateWindow();
        isClosing = false;
        UIManager.Instance.PlayPopupAnimation(windowWithBackdrop, animatedObject: Object, PopupAnimationType.Open);
        TopAssetUI.Instance.Show();
        CallAfter(Util.MissionArrowDelay, ShowMissionArrow);
    }

    public void Hide()
    {
        if (!IsShown())
            return;

        isClosing = true;
        UIManager.Instance.PlayPopupAnimation(windowWithBackdrop, animatedObject: Object, PopupAnimationType.Close);
        bool isOtherWindowOpen = WindowManager.Instance.IsAnyWindowOpen();
        if (!isOtherWindowOpen)
            TopAssetUI.Instance.Hide();
    }

    [BackKey(eBackKeyOrder.ItemDetails)]
    static bool CloseByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.IsShown(), Instance.Close);

    /// <summary>Hides the window, and lets the mission's arrow point at the bag again.</summary>
    public void Close()
    {
        Hide();
        SelectArrow.Instance.Hide();
        InventoryUI.Instance.ShowMissionArrow();
    }

    /// <summary>Called when a window that was opened from here has closed.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        bool isConfirmed = result == eWindowResult.Confirm;
        if (isConfirmed && windowType == DiscardQuestion)
        {
            DiscardItem();
            return;
        }
        if (isConfirmed && windowType == eWindowType.SingleDismantling)
        {
            Close();
            return;
        }

        if (isConfirmed && windowType == eWindowType.ItemReinforce)
            ShowMissionArrow();
        InventoryUI.Instance.UpdateEverythingThatShowsItems();
    }

    /// <summary>Puts a jewel from the bag into the item's socket.</summary>
    public void SetSocketItem(ItemInfo jewel)
    {
        if (!Ownership.RequireStillOwned(item, jewel))
            return;

        InventoryManager.Instance.RemoveItem(jewel);
        item.SetSocketItem(jewel);
        InventoryUI.Instance.UpdateEverythingThatShowsItems();
    }

    protected override void OnFrame()
    {
        if (!IsShown())
            return;

        ShowAssetsAgainAfterOtherWindow();
        if (World.EveryFrames(OwnershipCheckInterval) && !Ownership.IsOwned(item))
            Close();
    }

    /// <summary>
    /// Shows the bar with the player's currencies again. It is hidden whenever a window closes that was opened from here, but this window still needs it.
    /// </summary>
    static void ShowAssetsAgainAfterOtherWindow()
    {
        if (!WindowManager.Instance.IsAnyWindowOpen() && !TopAssetUI.Instance.IsShown())
            TopAssetUI.Instance.Show();
    }

    /// <summary>Points at the button that the current mission asks for.</summary>
    void ShowMissionArrow()
    {
        if (!IsShown())
            return;

        eMissionID mission = MissionManager.Instance.GetCurrentMissionID();
        if (mission == eMissionID.RuneEquip && item.IsRune() && !item.equipped)
            SelectArrow.Instance.PointTo(equipButton.Object);
        else if (mission == eMissionID.ItemReinforce && item.HasStatLines())
            SelectArrow.Instance.PointTo(reinforceButton.Object);
    }

    void DiscardItem()
    {
        InventoryManager.Instance.RemoveItem(item);
        Close();
    }
}
