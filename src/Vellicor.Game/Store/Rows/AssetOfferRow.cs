namespace Vellicor.Game;

/// <summary>A row for an offer that is free or costs game assets.</summary>
public sealed class AssetOfferRow : Component
{
    // The method Build sets these fields when it creates the object.
    StoreUI store = null!;
    StoreInfo offer = null!;
    ItemCell cell = null!;
    Label titleLabel = null!, detailsLabel = null!;
    KitButton button = null!;

    /// <summary>The button with the price. Null for a free offer.</summary>
    PriceButton? priceButton;

    /// <summary>The row's button, so that the arrow of a mission can point at it.</summary>
    public SceneObject ButtonObject => button.Object;

    internal static AssetOfferRow Build(SceneObject list, float width, StoreUI store, StoreInfo offer)
    {
        ListRow listRow = Kit.Row(list, width);
        AssetOfferRow row = listRow.Object.AddComponent<AssetOfferRow>();
        row.store = store;
        row.offer = offer;

        row.cell = listRow.AddCell();
        row.cell.Show(new CellContent(offer.GetAtlas(), offer.GetSprite()));
        row.cell.SetTouchHandler(row.OnClick_Icon);
        row.titleLabel = listRow.AddTitle();
        row.detailsLabel = listRow.AddLine();

        if (offer.IsFree())
            row.AddAlarmSwitchAndFreeButton(listRow);
        else
            row.AddPriceButton(listRow);
        return row;
    }

    void AddAlarmSwitchAndFreeButton(ListRow listRow)
    {
        AddAlarmSwitch(listRow);
        button = listRow.AddButton("", OnClick_Purchase);
        button.BackgroundName = "button price";
        button.IsClickableWhenDisabled = true;
        button.MarkWhile(() => StoreUI.ShouldMark(offer));
    }

    void AddPriceButton(ListRow listRow)
    {
        priceButton = listRow.AddPriceButton("구매", offer.GetPriceAsset(), (long)offer.GetPriceAmount(), OnClick_Purchase);
        priceButton.AbbreviateFrom = StoreUI.MinAbbreviatedPrice;
        button = priceButton.KitButton;
    }

    /// <summary>Updates the row. Hides it if the player has reached the offer's limit of purchases.</summary>
    internal void RefreshOrHide()
    {
        if (!Object.ActiveSelf)
            return;
        if (!offer.IsBelowPurchaseLimit())
        {
            Object.SetActive(false);
            return;
        }

        string[] titleLines = offer.GetTitle().Split("\r\n");
        titleLabel.Text = titleLines[0];
        detailsLabel.Text = offer.GetRequirement() ?? GetDetails(remainingTitle: titleLines[1..]);
        if (priceButton is null)
            UpdateFreeButton();
        else
            UpdatePrice(priceButton);
    }

    string GetDetails(string[] remainingTitle)
    {
        string[] limit = offer.HasPurchaseLimit() ? [Locale.Text("{0}회 한정", offer.GetRemainingPurchases())] : [];
        return string.Join("  ·  ", remainingTitle.Concat(limit));
    }

    void UpdateFreeButton()
    {
        button.IsEnabled = offer.IsUsableNow();
        button.Caption!.Text = offer.GetFreeButtonCaption();
    }

    void UpdatePrice(PriceButton buttonWithPrice)
    {
        buttonWithPrice.ShowPrice(offer.GetPriceAsset(), (long)offer.GetPriceAmount(), isOffered: offer.IsBuyableNow());
        // ShowPrice disables the button while the offer can't be bought. Here, a touch on the disabled button still has an effect: it says why.
        button.IsClickableWhenDisabled = true;
    }

    /// <summary>Adds the switch with which the player chooses whether the store shows a mark when the offer is free again.</summary>
    void AddAlarmSwitch(ListRow row)
    {
        const float captionHeight = 26f;
        SceneObject parent = row.AddEmptyPart(Kit.ToggleWidth, captionHeight + Kit.ToggleHeight);
        Kit.TranslatedLabel(parent, new Rect(0f, 0f, Kit.ToggleWidth, captionHeight), "알림", Theme.Hint, TextAlign.Centre);
        Toggle alarm = Kit.Toggle(parent, 0f, captionHeight, isOn => StoreUI.SetAlarm(offer, isOn));
        alarm.IsOn = StoreUI.IsAlarmOn(offer);
    }

    void OnClick_Purchase() => store.BuyOrUse(offer);

    void OnClick_Icon()
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(cell.Object, offer.GetToolTip());
    }
}
