namespace Vellicor.Game;

/// <summary>Tells that there are too few of an item, and leads to more of them.</summary>
public sealed class NotEnoughItemConfirm : Component, iShow<ItemInfo, int>
{
    AmountRow need = null!, have = null!;    // bound by Build
    PlusFooter footer = null!;
    ItemInfo item = null!;
    int amount;

    [Window(eMessageBoxType.NotEnoughItemConfirm)]
    public static SceneObject Build() => Kit.Window<NotEnoughItemConfirm>("", (window, body) =>
    {
        body.TranslatedLabel("필요한 아이템이 부족합니다.");
        window.need = AmountRow.Build(body, "필요량:", window.ShowItem);
        window.have = AmountRow.Build(body, "보유량:", window.ShowItem);
        window.footer = PlusFooter.Build(body, window.OnClick_PurchaseItem);
    });

    public void Show(ItemInfo item, int amount)
    {
        (this.item, this.amount) = (item, amount);
        footer.HasPlus = !WorldMap.Instance.IsShow() && MaterialSource.IsAvailable(item);
        int count = iItemContainer.GetContainer(item).GetItemCount(item);
        need.Show(item.GetAtlas(), item.GetSprite(), amount);
        have.Show(item.GetAtlas(), item.GetSprite(), count, isShort: count < amount);
    }

    /// <summary>Shop or mail box opens when this window has closed. Whoever lacked the item hears when the player is back from there.</summary>
    public void OnClick_PurchaseItem()
    {
        MessageBoxManager windows = MessageBoxManager.Instance;
        iMessageBox? buyer = windows.GetCurrentCaller();
        windows.OnClick_Confirm();
        CallAfter(0.5f, () => MaterialSource.Open(buyer, item, amount));
    }

    void ShowItem(AmountRow row)
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(row.IconObject, item.GetItemTooltipWithTitle());
    }
}
