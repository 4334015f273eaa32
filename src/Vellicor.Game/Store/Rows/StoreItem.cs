/*
 * Builds and updates one shop row for an offer that is free or paid with an asset of the game.
 * Build decides by IsFree between a plain button with an alarm switch and a price button, and
 * Refresh later tells the two apart by whether price is null. Refresh has to follow Build, as it
 * fills in the title, the line below it and the button's state. Clicks on either button end in the
 * store's BuyOrUse.
 */
namespace Vellicor.Game;

/// <summary>An offer that is free or costs one of the game's assets.</summary>
public sealed class StoreItem : Component
{
    StoreUI store = null!;    // bound by Build
    StoreInfo offer = null!;
    ItemCell cell = null!;
    Label title = null!, line = null!;
    KitButton button = null!;
    /// <summary>
    /// Null for a free offer. Set once in Build, so a row doesn't change its kind of button later.
    /// </summary>
    PriceButton? price;

    /// <summary>For arrows.</summary>
    public SceneObject ButtonObject => button.Object;

    internal static StoreItem Build(SceneObject list, float width, StoreUI store, StoreInfo offer)
    {
        ListRow row = Kit.Row(list, width);
        StoreItem item = row.Object.AddComponent<StoreItem>();
        item.store = store;
        item.offer = offer;
        item.cell = row.AddCell();
        item.cell.Show(new CellContent(offer.GetAtlasForReturn(), offer.GetSpriteForReturn()));
        item.cell.OnTouch(item.OnClick_Item);
        item.title = row.AddTitle();
        item.line = row.AddLine();
        if (offer.IsFree())
        {
            item.AddAlarm(row);
            item.button = row.AddButton("", item.OnClick_Purchase);
            item.button.Kind = "button price";
            // Lets a click reach OnClick_Purchase even while Refresh has disabled the button
            // because the offer isn't usable yet.
            item.button.Button.IsClickableWhenDisabled = true;
            item.button.MarkWhile(() => StoreUI.ShouldMark(offer));
        }
        else
        {
            item.price = row.AddPriceButton("구매", offer.GetNeedAsset(), (long)offer.GetNeedAmount(), item.OnClick_Purchase);
            item.price.AbbreviateFrom = StoreUI.MinAbbreviatedPrice;
            // Points to the button inside the price button, so ButtonObject works for both kinds
            // of row.
            item.button = item.price.Button;
        }
        return item;
    }

    /// <returns>True: it has just been bought for the last time, and is hidden.</returns>
    internal bool Refresh()
    {
        if (!Object.ActiveSelf)
            return false;
        if (!offer.CanPurchase())
        {
            Object.SetActive(false);
            return true;
        }
        // The title may hold two lines. With a limit of 3, "A\r\nB" puts A in the title and B with
        // the limit text in the line below; a title of one line leaves the limit alone there.
        // Split returns at least one element, so index 0 exists.
        string[] titleLines = offer.GetItemTitle().Split("\r\n");
        string limit = offer.IsLimitPurchaseCount() ? Locale.Text("{0}회 한정", offer.GetRemainCanPurchaseCount()) : "";
        title.Text = titleLines[0];
        line.Text = titleLines.Length > 1 ? $"{titleLines[1]}  ·  {limit}" : limit;
        if (price is not null)
        {
            price.ShowPrice(offer.GetNeedAsset(), (long)offer.GetNeedAmount(), isOffered: offer.IsBuyableNow());
            button.Button.IsClickableWhenDisabled = true;
        }
        else
        {
            button.IsEnabled = offer.IsUsableNow();
            // Relies on the button from AddButton having a caption, since the ! checks nothing at
            // run time.
            button.Caption!.Text = offer.GetUseText();
        }
        return false;
    }

    /// <summary>A switch with its name above it: whether the player wants to be told when the offer is free again.</summary>
    void AddAlarm(ListRow row)
    {
        const float captionHeight = 26f;
        SceneObject place = row.AddPlace(Kit.ToggleWidth, captionHeight + Kit.ToggleHeight);
        Kit.TranslatedLabel(place, new Rect(0f, 0f, Kit.ToggleWidth, captionHeight), "알림", Theme.Hint, TextAlign.Centre);
        Toggle alarm = Kit.Toggle(place, 0f, captionHeight, isOn => StoreUI.SetAlarm(offer, isOn));
        // The saved choice is read from StoreUI once, when the row is built; Refresh doesn't
        // update the switch.
        alarm.IsOn = StoreUI.IsAlarmOn(offer);
    }

    void OnClick_Purchase() => store.BuyOrUse(offer);

    void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(cell.Object, offer.GetToolTip());
    }
}
