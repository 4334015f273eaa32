/*
 * Fills a window with three reward cells and, if the draw has one, a shop offer below them. Build
 * creates the cells and the offer panel once, and Show fills them from an EventGiftDraw, so Build
 * has to run first. Either button closes the window with the result Close, and the shop button
 * then opens the cash shop.
 */
namespace Vellicor.Game;

/// <summary>Shows the gift that lies in the mail box, and what the shop may offer besides.</summary>
public sealed class GetEventGift : Component, iShow<EventGiftDraw>
{
    const float CellSize = 104f, CellPitch = 128f, OfferHeight = 112f, PriceWidth = 160f, RowGap = 8f;

    readonly MailBoxAssetItem[] assetItem = new MailBoxAssetItem[3];
    SceneObject storeGiftContainer = null!;    // bound by Build
    ItemCell jewelIcon = null!;
    Label jewelTitle = null!, jewelContent = null!;
    PriceButton shopButton = null!;

    [Window(eMessageBoxType.GetEventGift)]
    public static SceneObject Build() => Kit.Window<GetEventGift>("이벤트 선물", (window, body) =>
    {
        Rect box = body.TakeHeight(CellSize);
        // Centres the three cells as one block: two pitches and one cell make 2 * 128 + 104 = 360.
        float left = box.X + (box.Width - 2f * CellPitch - CellSize) / 2f;
        for (int i = 0; i < window.assetItem.Length; i++)
            window.assetItem[i] = MailBoxAssetItem.Build(body.Object, left + i * CellPitch, box.Y, CellSize);
        Rect place = body.TakeHeight(OfferHeight);
        Panel offer = Kit.Panel(body.Object, "offer", place);
        window.storeGiftContainer = offer.Object;
        Kit.NineSlice(offer.Object, new Rect(0f, 0f, place.Width, OfferHeight), "well");
        window.jewelIcon = Kit.Cell(offer.Object, 12f, 12f, 88f);
        // The texts start at 112 and are right - 120 wide, so they end 8 before the button.
        float right = place.Width - PriceWidth - 12f;
        window.jewelTitle = Kit.Label(offer.Object, new Rect(112f, 8f, right - 120f, 32f), "", Theme.RowTitle);
        window.jewelContent = Kit.Label(offer.Object, new Rect(112f, 40f, right - 120f, 64f), "", Theme.Hint, fit: TextFit.WrapAndShrink);
        // The price 0 only holds until Show sets the offer's own price.
        window.shopButton = Kit.PriceButton(offer.Object, new Rect(right, 18f, PriceWidth, 76f), "상점", eAssetType.Cash, 0, window.OnClick_Shop);
        body.MainButton("메일로 받기", window.OnClick_Get);
    });

    public void Show(EventGiftDraw gift)
    {
        // Rewards must hold at least as many entries as there are cells, which is three.
        for (int i = 0; i < assetItem.Length; i++)
            assetItem[i].Init(gift.Rewards[i]);
        storeGiftContainer.SetActive(gift.Offer is not null);
        // Alone, the rewards stand in the middle.
        foreach (MailBoxAssetItem item in assetItem)
            item.Object.Y = storeGiftContainer.Y - RowGap - CellSize + (gift.Offer is null ? (RowGap + OfferHeight) / 2f : 0f);
        if (gift.Offer is not { } offer)
            return;
        jewelIcon.Show(new CellContent(offer.GetAtlasForReturn(), offer.GetSpriteForReturn()));
        jewelTitle.Text = offer.GetItemTitle();
        jewelContent.Text = $"{offer.GetDesc1()}\r\n{Locale.Text("이번 구매 시 2+1 혜택이 적용 됩니다.")}";
        shopButton.SetPrice(offer.GetPrice());
    }

    public void OnClick_Get()
    {
        SoundManager.PlayButtonClick();
        this.CloseContainingWindow(eMessageBoxResult.Close);
    }

    void OnClick_Shop()
    {
        // Closes this window before the shop opens, and plays the click sound for both buttons.
        OnClick_Get();
        StoreUI.Open(eStoreType.CashShop);
    }
}
