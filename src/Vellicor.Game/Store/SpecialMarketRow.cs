/*
 * Shows one offer of the special market as a list row, and locks its button while the player
 * doesn't meet the requirement of the goods. Build stores the window and the offer, then AddParts
 * creates the visible parts and chooses how to show the price. Prices in Cash are text from
 * IAPManager, and OnFixedStep keeps checking whether they can be paid; other prices go to the
 * button as asset and amount. A touch on the button checks the requirement, then a refusal of
 * payment, and only then opens the confirmation.
 */
namespace Vellicor.Game;

public sealed class SpecialMarketRow : Component
{
    const int FramesBetweenUpdates = 10;

    // The method Build sets these fields when it creates the object.
    SpecialMarket marketWindow = null!;
    SpecialMarketInfo offer = null!;
    ItemCell cell = null!;
    PriceButton buyButton = null!;

    bool CostsRealMoney => offer.GetPriceAsset() == eAssetType.Cash;

    internal static SpecialMarketRow Build(SceneObject list, float width, SpecialMarket marketWindow, SpecialMarketInfo offer)
    {
        ListRow listRow = Kit.Row(list, width);
        SpecialMarketRow row = listRow.Object.AddComponent<SpecialMarketRow>();
        row.marketWindow = marketWindow;
        row.offer = offer;
        // Must come after the offer is stored, because AddParts reads it for the icon, the texts
        // and the price.
        row.AddParts(listRow);
        return row;
    }

    void AddParts(ListRow listRow)
    {
        char qualityLetter = offer.GetSoldItem()?.QualityLetter ?? 'C';
        cell = listRow.AddCell();
        cell.Show(new CellContent(offer.GetAtlas(), offer.GetSprite(), qualityLetter));
        cell.SetTouchHandler(OnClick_Icon);

        listRow.AddTitle(offer.GetTitle());
        // An unmet requirement takes the place of the purchase limit, so the row shows only one of
        // the two.
        listRow.AddLine(offer.GetRequirement() ?? Locale.Text("{0}회 한정", 1));

        buyButton = listRow.AddPriceButton("구매", offer.GetPriceAsset(), (long)offer.GetPriceAmount(), OnClick_Purchase);
        buyButton.AbbreviateFrom = StoreUI.MinAbbreviatedPrice;
        if (CostsRealMoney)
            ShowMoneyPrice();
        else
            EnableButtonWhilePayable();
    }

    void EnableButtonWhilePayable()
    {
        // Read once, when the row is built. A requirement met later doesn't change this value, but
        // OnClick_Purchase asks again.
        bool isUsable = offer.GetRequirement() is null;
        buyButton.ShowPrice(offer.GetPriceAsset(), (long)offer.GetPriceAmount(), isOffered: isUsable);
    }

    void ShowMoneyPrice()
    {
        string price = offer.GetPriceText();
        buyButton.SetPrice(price.Length > 0 ? price : StoreInfo.NoPrice);
        buyButton.KitButton.IsClickableWhenDisabled = true;    // A touch then says why the player can't pay.
        UpdateIsPayable();
    }

    /// <summary>
    /// Updates whether the player can pay a price in real money. On the built-in server he pays it with coins, and the server tells their number only after the
    /// window has opened.
    /// </summary>
    protected override void OnFixedStep()
    {
        if (CostsRealMoney && World.EveryFrames(FramesBetweenUpdates))
            UpdateIsPayable();
    }

    /// <summary>
    /// The requirement comes first: while it is unmet, the price counts as not payable and
    /// IAPManager isn't asked.
    /// </summary>
    void UpdateIsPayable() => buyButton.IsPayable = offer.GetRequirement() is null && IAPManager.Instance.CanPay(offer.GetProduct());

    public void OnClick_Icon()
    {
        SoundManager.PlayButtonClick();
        ItemInfo? soldItem = offer.GetSoldItem();
        if (soldItem is { itemType: eItemType.Equipment or eItemType.Rune })
            ToolTip.Instance.Show(soldItem, cell.Object, ePosDirection.Auto);
        else
            ToolTip.Instance.Show(cell.Object, offer.GetToolTip());
    }

    public void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        string? requirement = offer.GetRequirement();
        if (requirement is not null)
        {
            // GetRequirement returns text that is already in the player's language, unlike the
            // refusal below, which goes through Toast.Show.
            Toast.ShowTranslated(requirement);
            return;
        }
        string? refusal = CostsRealMoney ? IAPManager.Instance.GetRefusal(offer.GetProduct()) : null;
        if (refusal is not null)
            Toast.Show(refusal);
        else
            WindowManager.Instance.Show(marketWindow, eWindowType.PurchaseConfirm, offer);
    }
}
