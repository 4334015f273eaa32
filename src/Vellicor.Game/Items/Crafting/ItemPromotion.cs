namespace Vellicor.Game;

/// <summary>Raises a fully reinforced item by a grade, for promotion stones.</summary>
public sealed class ItemPromotion : Component, iShow<ItemInfo>, iMessageBox
{
    ItemUpgradePreview step = null!;    // bound by Build
    MaterialCell stones = null!;
    KitButton processButton = null!;
    ItemInfo item = null!;    // bound by Show

    [Window(eMessageBoxType.ItemPromotion, Pauses = true)]
    public static SceneObject Build() => Kit.Window<ItemPromotion>("아이템 승급", (window, body) =>
    {
        window.step = ItemUpgradePreview.Build(body);
        Rect box = body.TakeHeight(MaterialCell.Height);
        window.stones = MaterialCell.Build(body.Object, box.Centre.X - 90f, box.Y, window);
        body.TranslatedLabel("* 아이템 승급 후 강화 레벨은 초기화됩니다.");
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
        body.MainButton("승급", window.OnClick_Process, button => (window.processButton = button).Button.IsClickableWhenDisabled = true);
    });

    public void Show(ItemInfo item)
    {
        this.item = item;
        step.Show(item, Upgrading.GetUpgradedItem(item)!);
        UpdateCount();
    }

    /// <summary>Back from the shop.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateCount();

    void UpdateCount()
    {
        stones.Show(Upgrading.GetPromotionCost(item), () => UpgradePath.IsPromotionNext(item));
        processButton.IsEnabled = Payment.CanPay(Upgrading.GetPromotionCost(item));
    }

    void OnClick_Process()
    {
        SoundManager.PlayButtonClick();
        if (!Payment.CheckAffordable(this, Upgrading.GetPromotionCost(item)))
            return;
        ItemInfo before = item.ShallowCopy(needToReset: false);
        if (!Upgrading.TryPromote(item))
        {
            UpdateCount();
            return;
        }
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ItemPromotionProgress, new MadeItem("아이템 승급", item, Duration: 1f) { ItemBefore = before, IsCelebrated = true });
    }
}
