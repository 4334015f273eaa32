namespace Vellicor.Game;

/// <summary>Tells that there are too few of an item, and leads to where they are sold.</summary>
public sealed class NotEnoughItemConfirm : Component, iShow<ItemInfo, int>, iMessageBox
{
    AmountRow need = null!, have = null!;    // bound by Build
    PlusFooter footer = null!;
    ItemInfo item = null!;
    int amount;

    [Window(eMessageBoxType.NotEnoughItemConfirm)]
    public static SceneObject Build() => Kit.Window<NotEnoughItemConfirm>("", (window, body) =>
    {
        body.Text("필요한 아이템이 부족합니다.");
        window.need = AmountRow.Build(body, "필요량:", window.ShowItem);
        window.have = AmountRow.Build(body, "보유량:", window.ShowItem);
        window.footer = PlusFooter.Build(body, window.OnClick_PurchaseItem);
    });

    public void Show(ItemInfo item, int amount)
    {
        (this.item, this.amount) = (item, amount);
        footer.HasPlus = !WorldMap.Instance.IsShow() && ItemShop.Sells(item);
        UpdateInfo();
    }

    /// <summary>The shop opens when this window has closed.</summary>
    public void OnClick_PurchaseItem()
    {
        MessageBoxManager.Instance.OnClick_Confirm();
        Delay(0.5f, OpenShop);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateInfo();

    void OpenShop() => MessageBoxManager.Instance.Show(this, eMessageBoxType.ItemShop, item);

    void UpdateInfo()
    {
        int count = iItemContainer.Of(item).GetItemCount(item);
        need.Show(item.GetAtlas(), item.GetSprite(), amount);
        have.Show(item.GetAtlas(), item.GetSprite(), count, isShort: count < amount);
    }

    void ShowItem(AmountRow row)
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(row.IconObject, item.GetItemTooltipWithTitle(), ePosDirection.Auto, setWorldMapLayer: false);
    }
}
