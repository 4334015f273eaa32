namespace Vellicor.Game;

/// <summary>The window that says that the player has too few pieces of an item. If the shop or a mail has more, a button opens it.</summary>
public sealed class NotEnoughItemConfirm : Component, iShow<ItemInfo, int>
{
    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    AmountRow neededRow = null!;
    AmountRow ownedRow = null!;
    PlusFooter footer = null!;

    ItemInfo item = null!;    // Show sets it.
    int amount;

    [Window(eWindowType.NotEnoughItemConfirm)]
    public static SceneObject Build() => Kit.Window<NotEnoughItemConfirm>("", (window, body) =>
    {
        body.TranslatedLabel("필요한 아이템이 부족합니다.");
        window.neededRow = AmountRow.Build(body, "필요량:", window.ShowItem);
        window.ownedRow = AmountRow.Build(body, "보유량:", window.ShowItem);
        window.footer = PlusFooter.Build(body, window.OnClick_PurchaseItem);
    });

    public void Show(ItemInfo item, int amount)
    {
        this.item = item;
        this.amount = amount;
        bool canOpenShopOrMail = !WorldMap.Instance.IsShown() && MaterialSource.IsAvailable(item);
        footer.HasPlus = canOpenShopOrMail;
        int ownedCount = iItemContainer.GetContainer(item).GetItemCount(item);
        neededRow.Show(item.GetAtlas(), item.GetSprite(), amount);
        ownedRow.Show(item.GetAtlas(), item.GetSprite(), ownedCount, isShort: ownedCount < amount);
    }

    /// <summary>
    /// Closes this window, and then opens the mail box if a mail contains the item, otherwise the shop. The object that has opened this window is told when the
    /// player closes the mail box or the shop.
    /// </summary>
    public void OnClick_PurchaseItem()
    {
        WindowManager windows = WindowManager.Instance;
        iWindowListener? buyer = windows.GetCurrentCaller();
        windows.OnClick_Confirm();
        const float closingSeconds = 0.5f;
        CallAfter(closingSeconds, () => MaterialSource.Open(buyer, item, amount));
    }

    void ShowItem(AmountRow row)
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(row.IconObject, item.GetItemTooltipWithTitle());
    }
}
