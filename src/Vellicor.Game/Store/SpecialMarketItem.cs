namespace Vellicor.Game;

/// <summary>One of the market's offers.</summary>
public sealed class SpecialMarketItem : Component
{
    const int RefreshInterval = 10;

    SpecialMarket parent = null!;    // bound by Build
    SpecialMarketInfo item = null!;
    ItemCell icon = null!;
    PriceButton button = null!;

    internal static SpecialMarketItem Build(SceneObject list, float width, SpecialMarket parent, SpecialMarketInfo offer)
    {
        ListRow row = Kit.Row(list, width);
        SpecialMarketItem item = row.Object.AddComponent<SpecialMarketItem>();
        item.parent = parent;
        item.item = offer;
        item.icon = row.AddCell();
        item.icon.Show(new CellContent(offer.GetAtlasForReturn(), offer.GetSpriteForReturn(), offer.GetReturnItem()?.itemQuality.ToString()[0] ?? 'C'));
        item.icon.OnTouch(item.OnClick_Item);
        row.AddTitle(offer.GetItemTitle());
        row.AddLine(Locale.Text("{0}회 한정", 1));
        PriceButton button = row.AddPriceButton("구매", offer.GetNeedAsset(), (long)offer.GetNeedAmount(), item.OnClick_Purchase);
        item.button = button;
        button.AbbreviateFrom = StoreUI.MinAbbreviatedPrice;
        if (offer.GetNeedAsset() == eAssetType.Cash)
        {
            button.SetPrice(offer.GetPrice() is { Length: > 0 } price ? price : StoreInfo.NoPrice);
            button.Button.Button.IsClickableWhenDisabled = true;
            item.ShowCoins();
        }
        else
            button.ShowPrice(offer.GetNeedAsset(), (long)offer.GetNeedAmount());
        return item;
    }

    /// <summary>How much the player has left is only known after a moment.</summary>
    protected override void OnFixedStep()
    {
        if (item.GetNeedAsset() == eAssetType.Cash && World.EveryFrames(RefreshInterval))
            ShowCoins();
    }

    void ShowCoins() => button.IsPayable = IAPManager.Instance.CanPay(item.GetRealStoreItemID());

    public void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        if (item.GetReturnItem() is { itemType: eItemType.Equipment or eItemType.Rune } piece)
            ToolTip.Instance.Show(piece, icon.Object, ePosDirection.Auto);
        else
            ToolTip.Instance.Show(icon.Object, item.GetToolTip());
    }

    public void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        if (item.GetNeedAsset() == eAssetType.Cash && IAPManager.Instance.GetRefusal(item.GetRealStoreItemID()) is { } reason)
            Toast.Show(reason);
        else
            MessageBoxManager.Instance.Show(parent, eMessageBoxType.PurchaseConfirm, item);
    }
}
