/*
 * Shows one offer of the special market as a list row with an icon, a title, the purchase limit
 * and a price button. Build creates the row, stores the window and the offer in it, and fills in
 * the price last. For an offer priced in Cash, the price text and whether it can be paid come from
 * IAPManager, and OnFixedStep keeps the latter up to date. A touch on the icon opens a tooltip,
 * and one on the button leads to the purchase confirmation or a refusal.
 */
namespace Vellicor.Game;

/// <summary>A row for an offer of the special market.</summary>
public sealed class SpecialMarketItem : Component
{
    const int FramesBetweenUpdates = 10;

    // Build sets these.
    SpecialMarket parent = null!;
    SpecialMarketInfo item = null!;
    ItemCell icon = null!;
    PriceButton button = null!;

    bool CostsRealMoney => item.GetNeedAsset() == eAssetType.Cash;

    internal static SpecialMarketItem Build(SceneObject list, float width, SpecialMarket parent, SpecialMarketInfo offer)
    {
        ListRow row = Kit.Row(list, width);
        SpecialMarketItem item = row.Object.AddComponent<SpecialMarketItem>();
        item.parent = parent;
        item.item = offer;
        item.icon = row.AddCell();
        // The grade is the first letter of the quality's name, so quality S gives 'S'. Goods that
        // aren't an item get 'C'.
        char grade = offer.GetReturnItem()?.itemQuality.ToString()[0] ?? 'C';
        item.icon.Show(new CellContent(offer.GetAtlasForReturn(), offer.GetSpriteForReturn(), grade));
        item.icon.SetTouchHandler(item.OnClick_Item);
        row.AddTitle(offer.GetItemTitle());
        row.AddLine(Locale.Text("{0}회 한정", 1));
        item.button = row.AddPriceButton("구매", offer.GetNeedAsset(), (long)offer.GetNeedAmount(), item.OnClick_Purchase);
        item.button.AbbreviateFrom = StoreUI.MinAbbreviatedPrice;
        // Must follow the assignments above, because ShowPrice reads both the offer and the
        // button.
        item.ShowPrice();
        return item;
    }

    void ShowPrice()
    {
        if (!CostsRealMoney)
        {
            button.ShowPrice(item.GetNeedAsset(), (long)item.GetNeedAmount());
            return;
        }
        string price = item.GetPrice();
        button.SetPrice(price.Length > 0 ? price : StoreInfo.NoPrice);
        // Without this, a touch on a disabled button wouldn't reach OnClick_Purchase, which shows
        // the reason for a refusal.
        button.Button.Button.IsClickableWhenDisabled = true;
        UpdateIsPayable();
    }

    /// <summary>Updates the colour of a price in money, because the player's coins aren't known yet when the window opens.</summary>
    protected override void OnFixedStep()
    {
        if (CostsRealMoney && World.EveryFrames(FramesBetweenUpdates))
            UpdateIsPayable();
    }

    void UpdateIsPayable() => button.IsPayable = IAPManager.Instance.CanPay(item.GetRealStoreItemID());

    public void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        ItemInfo? returnItem = item.GetReturnItem();
        if (returnItem is { itemType: eItemType.Equipment or eItemType.Rune })
            ToolTip.Instance.Show(returnItem, icon.Object, ePosDirection.Auto);
        else
            ToolTip.Instance.Show(icon.Object, item.GetToolTip());
    }

    public void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        // Only offers for money are checked here. For the others refusal stays null, so the
        // confirmation opens without a check of the player's assets.
        string? refusal = CostsRealMoney ? IAPManager.Instance.GetRefusal(item.GetRealStoreItemID()) : null;
        if (refusal is not null)
            Toast.Show(refusal);
        else
            MessageBoxManager.Instance.Show(parent, eMessageBoxType.PurchaseConfirm, item);
    }
}
