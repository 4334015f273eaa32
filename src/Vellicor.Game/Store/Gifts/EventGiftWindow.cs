namespace Vellicor.Game;

/// <summary>
/// The window that shows an event gift. When it opens, the rewards are in the mail already. If the gift has an offer, the window shows it below the
/// rewards, with a button that opens the store.
/// </summary>
public sealed class EventGiftWindow : Component, iShow<EventGiftContents>
{
    const int RewardCount = 3;
    const float CellSize = 104f, CellPitch = 128f, RowGap = 8f;
    const float OfferHeight = 112f, OfferPadding = 12f, JewelIconSize = 88f, OfferTextLeft = 112f;
    const float ShopButtonWidth = 160f, ShopButtonHeight = 76f;

    readonly RewardCell[] rewardCells = new RewardCell[RewardCount];

    // The method Build sets these fields when it creates the object.
    SceneObject offerPanel = null!;
    ItemCell offerIcon = null!;
    Label titleLabel = null!, contentLabel = null!;
    PriceButton shopButton = null!;

    [Window(eWindowType.GetEventGift)]
    public static SceneObject Build() => Kit.Window<EventGiftWindow>("이벤트 선물", (window, body) =>
    {
        const float rewardsWidth = (RewardCount - 1) * CellPitch + CellSize;
        Rect rewardsBox = body.ReserveBox(CellSize);
        float left = rewardsBox.X + (rewardsBox.Width - rewardsWidth) / 2f;
        for (int i = 0; i < RewardCount; i++)
            window.rewardCells[i] = RewardCell.Build(body.Object, left + i * CellPitch, rewardsBox.Y, CellSize);
        window.BuildOffer(body.Object, body.ReserveBox(OfferHeight));
        body.MainButton("메일로 받기", window.OnClick_Get);
    });

    void BuildOffer(SceneObject parent, Rect box)
    {
        offerPanel = Kit.Panel(parent, "offer", box).Object;
        Kit.NineSlice(offerPanel, new Rect(0f, 0f, box.Width, OfferHeight), "well");
        offerIcon = Kit.Cell(offerPanel, OfferPadding, OfferPadding, JewelIconSize);

        const float textMargin = 8f;
        const float titleHeight = 32f;
        const float contentTop = textMargin + titleHeight;
        const float contentHeight = OfferHeight - contentTop - textMargin;
        float buttonLeft = box.Width - ShopButtonWidth - OfferPadding;
        float textWidth = buttonLeft - OfferTextLeft - textMargin;
        var titleBox = new Rect(OfferTextLeft, textMargin, textWidth, titleHeight);
        var contentBox = new Rect(OfferTextLeft, contentTop, textWidth, contentHeight);
        titleLabel = Kit.Label(offerPanel, titleBox, "", Theme.RowTitle);
        contentLabel = Kit.Label(offerPanel, contentBox, "", Theme.Hint, fit: TextFit.WrapAndShrink);

        var buttonBox = new Rect(buttonLeft, (OfferHeight - ShopButtonHeight) / 2f, ShopButtonWidth, ShopButtonHeight);
        shopButton = Kit.PriceButton(offerPanel, buttonBox, "상점", eAssetType.Cash, 0, OnClick_Shop);
    }

    public void Show(EventGiftContents gift)
    {
        float rewardsTop = GetRewardsTop(hasOffer: gift.Offer is not null);
        for (int i = 0; i < rewardCells.Length; i++)
        {
            rewardCells[i].Init(gift.Rewards[i]);
            rewardCells[i].Object.Y = rewardsTop;
        }

        offerPanel.SetActive(gift.Offer is not null);
        if (gift.Offer is not null)
            ShowOffer(gift.Offer);
    }

    /// <summary>The upper edge of the rewards. They stand above the offer. Without an offer they are placed lower, in the middle of the window.</summary>
    float GetRewardsTop(bool hasOffer)
    {
        float topAboveOffer = offerPanel.Y - RowGap - CellSize;
        return hasOffer ? topAboveOffer : topAboveOffer + (RowGap + OfferHeight) / 2f;
    }

    void ShowOffer(StoreInfo offer)
    {
        offerIcon.Show(new CellContent(offer.GetAtlas(), offer.GetSprite()));
        titleLabel.Text = offer.GetTitle();
        contentLabel.Text = $"{offer.GetDescription()}\r\n{Locale.Text("이번 구매 시 2+1 혜택이 적용됩니다.")}";
        shopButton.SetPrice(offer.GetPriceText());
    }

    public void OnClick_Get()
    {
        SoundManager.PlayButtonClick();
        this.CloseContainingWindow(eWindowResult.Close);
    }

    void OnClick_Shop()
    {
        OnClick_Get();
        StoreUI.Open(eStoreType.CashShop);
    }
}
