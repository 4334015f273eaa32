namespace Vellicor.Game;

/// <summary>An offer that is free or costs one of the game's assets.</summary>
public sealed class StoreItem : Component
{
    StoreUI store = null!;    // bound by Build
    StoreInfo offer = null!;
    ListRow row = null!;
    KitButton button = null!;
    PriceButton? price;

    /// <summary>For arrows.</summary>
    public SceneObject ButtonObject => button.Object;

    internal static StoreItem Build(SceneObject list, float width, StoreUI store, StoreInfo offer)
    {
        ListRow row = Kit.Row(list, width, "", "");
        StoreItem item = row.Object.AddComponent<StoreItem>();
        (item.store, item.offer, item.row) = (store, offer, row);
        row.Cell.Show(new CellContent(offer.GetAtlasForReturn(), offer.GetSpriteForReturn()));
        row.Cell.OnTouch(item.OnClick_Item);
        if (offer.IsFree())
        {
            item.button = KitButton.Build(row.Object, row.ButtonBox, "button price", item.OnClick_Purchase);
            float margin = Kit.CaptionMargin(row.ButtonBox.Width);
            item.button.Button.IsClickableWhenDisabled = true;
            item.button.MarkWhile(() => StoreUI.IsNews(offer));
            item.button.Caption = Kit.Label(item.button.Content,
                new Rect(margin, 0f, row.ButtonBox.Width - 2f * margin, row.ButtonBox.Height - 2f), "", Theme.Button, TextAlign.Centre);
            item.AddAlarm(row.ButtonBox.X - Kit.ToggleWidth - 12f);
        }
        else
        {
            item.price = Kit.PriceButton(row.Object, row.ButtonBox, "구매", offer.GetNeedAsset(), (long)offer.GetNeedAmount(), item.OnClick_Purchase);
            item.price.AbbreviateFrom = StoreUI.LongPrice;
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
        string[] title = offer.GetItemTitle(justTitle: false).Split("\r\n");
        string limit = offer.IsLimitPurchaseCount() ? Locale.Text("{0}회 한정", offer.GetRemainCanPurchaseCount()) : "";
        row.Title.Text = title[0];
        row.Line.Text = title.Length > 1 ? $"{title[1]}  ·  {limit}" : limit;
        row.Title.Object.Y = row.Line.Text.Length > 0 ? 12f : (ListRow.Height - row.Title.Height) / 2f;
        if (price is not null)
        {
            price.ShowPrice(offer.GetNeedAsset(), (long)offer.GetNeedAmount(), isOffered: offer.IsBuyableNow());
            button.Button.IsClickableWhenDisabled = true;
        }
        else
        {
            button.IsEnabled = offer.IsUsableNow();
            button.Caption!.Text = offer.GetUseText();
        }
        return false;
    }

    void AddAlarm(float x)
    {
        const float captionHeight = 26f;
        row.Title.Width = x - row.Title.Object.X - 12f;
        Kit.TranslatedLabel(Object, new Rect(x, 10f, Kit.ToggleWidth, captionHeight), "알림", Theme.Hint, TextAlign.Centre);
        Kit.Toggle(Object, x, 10f + captionHeight, isOn => StoreUI.SetWanted(offer, isOn)).IsOn = StoreUI.IsWanted(offer);
    }

    void OnClick_Purchase() => store.BuyOrUse(offer);

    void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(row.Cell.Object, offer.GetToolTip(), ePosDirection.Auto, setWorldMapLayer: false);
    }
}
