using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>
/// One item in full, and the way to all that can be done with it. It lies over the main screen; the windows that it opens lie
/// above it and tell it how they were closed.
/// </summary>
public sealed partial class DetailItemInfo : SingletonMono_Destroyable<DetailItemInfo>, iMessageBox
{
    ItemInfo item = null!;    // bound by Show

    public bool IsShow() => root.ActiveSelf && !isClosing;

    /// <summary>It is shown, or could be used up for what is shown.</summary>
    internal bool IsNeededForShownItem(ItemInfo other) => IsShow() && (other == item || item.CanPromote() && item.CanItemPromotion()
        && InventoryManager.Instance.GetSynthesisItemList(item).Contains(other));

    public void Show(ItemInfo item)
    {
        this.item = item;
        SelectArrow.Instance.DoHide();
        item.SetData();
        UpdateInfo();
        isClosing = false;
        UIManager.Instance.PopupAnimation(root, Object, PopupAnimationType.Open);
        TopAssetUI.Instance.Show();
        CallAfter(0.5f, ShowQuestArrow);
    }

    public void Hide()
    {
        if (!IsShow())
            return;
        isClosing = true;
        UIManager.Instance.PopupAnimation(root, Object, PopupAnimationType.Close);
        if (!MessageBoxManager.Instance.IsActiveMessageBox())
            TopAssetUI.Instance.Hide();
    }

    [BackKey(eBackKeyOrder.ItemDetails)]
    static bool CloseByBackKey() => BackKeyAttribute.Close(Instance.IsShow(), Instance.Close);

    public void Close()
    {
        Hide();
        SelectArrow.Instance.DoHide();
        InventoryUI.Instance.ShowQuestArrow();
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (result == eMessageBoxResult.Confirm)
            switch (messageBoxType)
            {
                case Kind.SimpleConfirm:
                    Discard();
                    return;
                case Kind.SingleItemSell:
                    Close();
                    return;
                case Kind.ItemReinforce:
                    ShowQuestArrow();
                    break;
            }
        InventoryUI.Instance.UpdateItemInfo();
    }

    /// <summary>Puts a jewel from the bag into the item's socket.</summary>
    public void SetSocketItem(ItemInfo jewel)
    {
        if (!Ownership.CheckStillOwned(item, jewel))
            return;
        InventoryManager.Instance.RemoveItem(jewel);
        item.SetSocketItem(jewel);
        InventoryUI.Instance.UpdateItemInfo();
    }

    protected override void OnFrame()
    {
        if (!IsShow())
            return;
        // The bar above windows leaves with the last of them, but this one is still open.
        if (!MessageBoxManager.Instance.IsActiveMessageBox() && !TopAssetUI.Instance.IsShow())
            TopAssetUI.Instance.Show();
        if (World.EveryFrames(10) && !Ownership.IsOwned(item))
            Close();
    }

    void ShowQuestArrow()
    {
        if (!IsShow())
            return;
        eMissionID mission = MissionManager.Instance.GetCurrentMissionID();
        if (mission == eMissionID.RuneEquip && item.IsRune() && !item.equipped)
            SelectArrow.Instance.DoShow(button2.Object);
        else if (mission == eMissionID.ItemReinforce && item.IsEquipmentItem())
            SelectArrow.Instance.DoShow(reinforceButton.Object);
    }

    void Discard()
    {
        InventoryManager.Instance.RemoveItem(item);
        Close();
    }
}
