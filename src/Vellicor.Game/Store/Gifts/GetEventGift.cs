namespace Vellicor.Game;

/// <summary>Shows the gift that lies in the mail box, and the offer that may have come with it.</summary>
public sealed class GetEventGift : Component, iShow<EventGiftDraw>
{
    const float CellSize = 104f, CellPitch = 128f, OfferHeight = 112f, RowGap = 8f;

    readonly MailBoxAssetItem[] assetItem = new MailBoxAssetItem[3];
    SceneObject storeGiftContainer = null!;    // bound by Build
    ItemCell jewelIcon = null!;
    Label jewelTitle = null!;
    bool isDouble;

    [Window(eMessageBoxType.GetEventGift)]
    public static SceneObject Build() => Kit.Window<GetEventGift>("이벤트 선물", (window, body) =>
    {
        Rect box = body.Take(CellSize);
        float left = box.X + (box.Width - 2f * CellPitch - CellSize) / 2f;
        for (int i = 0; i < window.assetItem.Length; i++)
            window.assetItem[i] = MailBoxAssetItem.Build(body.Object, left + i * CellPitch, box.Y, CellSize);
        Rect place = body.Take(OfferHeight);
        Panel offer = Kit.Panel(body.Object, "offer", place);
        window.storeGiftContainer = offer.Object;
        Kit.Plate(offer.Object, new Rect(0f, 0f, place.Width, OfferHeight), "well");
        window.jewelIcon = Kit.Cell(offer.Object, 12f, 12f, 88f);
        window.jewelTitle = Kit.Raw(offer.Object, new Rect(112f, 12f, place.Width - 124f, 36f), "", Look.RowTitle);
        Kit.Text(offer.Object, new Rect(112f, 50f, place.Width - 124f, 50f), "이번 구매 시 2+1 혜택이 적용 됩니다.", Look.Hint, fit: TextFit.Wrap);
        body.MainButton("메일로 받기", window.OnClick_Get);
    });

    public void Show(EventGiftDraw gift)
    {
        for (int i = 0; i < assetItem.Length; i++)
            assetItem[i].Init(gift.Rewards[i]);
        isDouble = gift.Offer is not null;
        storeGiftContainer.SetActive(isDouble);
        // Alone, the rewards stand in the middle.
        foreach (MailBoxAssetItem item in assetItem)
            item.Object.Y = storeGiftContainer.Y - RowGap - CellSize + (isDouble ? 0f : (RowGap + OfferHeight) / 2f);
        if (gift.Offer is not { } offer)
            return;
        string amount = offer.GetReturnAmount(applyBonus: true).ToNumberFormat();
        jewelIcon.Show(new CellContent(offer.GetAtlasForReturn(), offer.GetSpriteForReturn()));
        jewelTitle.Text = Phrase.WithNote(offer.GetItemTitle(justTitle: true), $"{amount}+{amount}");
    }

    public void OnClick_Get()
    {
        SoundManager.PlayButtonClick();
        this.CloseWindow(eMessageBoxResult.Close);
        if (isDouble)
            StoreUI.Open(eStoreType.CashShop);
    }
}
