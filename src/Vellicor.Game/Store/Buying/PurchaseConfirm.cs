namespace Vellicor.Game;

/// <summary>
/// The window that asks the player before a purchase in the store or at the special market. Prices in game assets are paid at once. A purchase for money is
/// first registered by the server. When the window closes with Confirm, the player has the goods.
/// </summary>
public sealed class PurchaseConfirm : Component, iShow<StoreInfo>, iShow<SpecialMarketInfo>,
    iShow<StoreInfo, GuildGiftOrder>, iStoreResult, iWWWResult, iWindowListener, iProgress
{
    const int FramesBetweenUpdates = 10;
    const float MessageHeight = 150f, HintHeight = 48f;

    /// <summary>What the player is asked to buy.</summary>
    /// <param name="Product">The product for money, or None for an offer that costs game assets.</param>
    /// <param name="IsOffered">Returns whether the offer can still be bought. A new day may have begun since the window was opened.</param>
    /// <param name="Note">Stored during a payment in money, so that the goods can be delivered after a restart.</param>
    sealed record Offer(string Question, eAssetType Asset, long Price, eRealStoreItemID Product,
        Func<bool> IsOffered, Func<Delivery> PrepareDelivery, PurchaseNote Note)
    {
        /// <summary>Returns whether the store marks the offer with a red dot. If so, the button in this window has a red dot, too.</summary>
        public Func<bool> HasMark { get; init; } = () => false;
    }

    readonly WaitingDots waitingDots = new(maxDots: 3);

    // The method Build sets these fields when it creates the object.
    MessageText message = null!;
    Label hintLabel = null!;
    KitButton cancelButton = null!;
    PriceButton buyButton = null!;

    Offer offer = null!;

    bool CostsRealMoney => offer.Asset == eAssetType.Cash;

    /// <summary>Whether a payment in money is running. Until it ends, the window can't be closed.</summary>
    public bool IsBusy { get; private set; }

    [Window(eWindowType.PurchaseConfirm, IsUndisturbed = true)]
    public static SceneObject Build() => Kit.Window<PurchaseConfirm>("아이템 구입", (window, body) =>
    {
        window.message = body.Message(MessageHeight);
        window.hintLabel = Kit.Label(body.Object, body.ReserveBox(HintHeight), "", Theme.Hint, TextAlign.Centre, TextFit.Wrap);
        window.cancelButton = body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        window.buyButton = body.PriceButton("구매", eAssetType.Jewel, 0, window.OnClick_Purchase);
        window.buyButton.AbbreviateFrom = StoreUI.MinAbbreviatedPrice;
        window.buyButton.KitButton.MarkWhile(() => !window.IsBusy && window.offer.HasMark());
    });

    public void Show(StoreInfo storeOffer)
    {
        string question = GetQuestion(storeOffer.GetTitle());
        string questionWithDetails = storeOffer.IsCashJewel ? $"{question}\r\n{storeOffer.GetDescription()}" : storeOffer.GetOddsText() + question;
        Offer newOffer = CreateOffer(storeOffer, questionWithDetails, () => Delivery.Create(storeOffer), PurchaseNote.Create(storeOffer));
        Open(newOffer with { HasMark = () => StoreUI.ShouldMark(storeOffer) });
    }

    public void Show(SpecialMarketInfo marketOffer) =>
        Open(new Offer(marketOffer.GetQuestion(), marketOffer.GetPriceAsset(), (long)marketOffer.GetPriceAmount(),
            marketOffer.GetProduct(), marketOffer.IsOffered, () => Delivery.Create(marketOffer), PurchaseNote.Create(marketOffer)));

    public void Show(StoreInfo jewelOffer, GuildGiftOrder gift) =>
        Open(CreateOffer(jewelOffer, gift.GetQuestion(jewelOffer), () => Delivery.Create(jewelOffer, gift), PurchaseNote.Create(jewelOffer, gift)));

    static Offer CreateOffer(StoreInfo storeOffer, string question, Func<Delivery> prepareDelivery, PurchaseNote note) =>
        new(question, storeOffer.GetPriceAsset(), (long)storeOffer.GetPriceAmount(), storeOffer.GetProduct(), storeOffer.IsBuyableNow, prepareDelivery, note);

    public void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        if (IsBusy)
            return;
        if (!offer.IsOffered())
        {
            this.CloseContainingWindow(eWindowResult.Cancel);
            Toast.Show("구매할 아이템이 없습니다.");
            return;
        }
        if (CostsRealMoney)
            BuyWithRealMoney();
        else
            BuyWithAsset();
    }

    void BuyWithAsset()
    {
        Delivery delivery = offer.PrepareDelivery();
        if (!Payment.TryBuy(this, offer.Asset, offer.Price, delivery.Grant))
            return;
        this.CloseContainingWindow(eWindowResult.Confirm);
        delivery.Announce();
    }

    /// <summary>Lets the server register the purchase. The payment starts when the server has answered.</summary>
    void BuyWithRealMoney()
    {
        string? refusal = IAPManager.Instance.GetRefusal(offer.Product);
        if (refusal is not null)
        {
            Toast.Show(refusal);
            return;
        }
        SetBusyAndUpdateTexts(isBusy: true);
        var request = new RequestBillingInfoClass { market = IAPManager.Market, productID = IAPManager.StoreIDToProductID(offer.Product) };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestBilling, request.ToJson());
    }

    /// <summary>Called when the server has registered the purchase. Starts the payment.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.RequestBilling || !IsBusy)
            return;
        if (result != eServerResult.OK)
        {
            SetBusyAndUpdateTexts(isBusy: false);
            Toast.Show(eToastMessage.OccurError);
            return;
        }
        IAPManager.Instance.SetBillingNo(((BillingInfoClass)data).billingNo, offer.Note);
        IAPManager.Instance.BuyConsumable(this, offer.Product);
    }

    /// <summary>Called when the payment has ended.</summary>
    public void OnResult(eRealStoreItemID itemID, eStorePurchaseResult result)
    {
        SetBusyAndUpdateTexts(isBusy: false);
        bool hasFailed = result == eStorePurchaseResult.Failed;
        if (hasFailed && IAPManager.Instance.IsPaymentUnclear(offer.Note))
            Toast.Show(IAPManager.UnclearPaymentText);
        else if (hasFailed)
            Toast.Show(eToastMessage.OccurError);

        bool isBought = result == eStorePurchaseResult.Purchased;
        this.CloseContainingWindow(isBought ? eWindowResult.Confirm : eWindowResult.Cancel);
    }

    /// <summary>
    /// Updates the texts of an offer for real money. On the built-in server the player pays such offers with coins, and the server tells their number only
    /// after the window has opened.
    /// </summary>
    protected override void OnFixedStep()
    {
        if (CostsRealMoney && !IsBusy && World.EveryFrames(FramesBetweenUpdates))
            UpdateTexts();
    }

    protected override void OnFrame()
    {
        if (IsBusy && waitingDots.TryAddDot(FrameTime))
            UpdateTexts();
    }

    void Open(Offer offer)
    {
        this.offer = offer;
        waitingDots.Restart();
        if (CostsRealMoney)
            ShowMoneyPrice();
        else
            buyButton.ShowPrice(offer.Asset, offer.Price);
        SetBusyAndUpdateTexts(isBusy: false);
    }

    void ShowMoneyPrice()
    {
        IAPManager purchases = IAPManager.Instance;
        buyButton.SetPrice(purchases.GetPriceString(offer.Product));
        buyButton.KitButton.IsClickableWhenDisabled = true;    // A touch then says why the player can't pay.
        purchases.Service.UpdateBalance();
    }

    /// <summary>Locks the buttons and shows the loading indicator while a payment in money is running.</summary>
    void SetBusyAndUpdateTexts(bool isBusy)
    {
        if (IsBusy != isBusy)
            LoadingManager.Instance.SetShowIndicator(isBusy, this);

        IsBusy = isBusy;
        cancelButton.IsLocked = isBusy;
        buyButton.KitButton.IsLocked = isBusy;
        UpdateTexts();
    }

    void UpdateTexts()
    {
        message.Text = IsBusy ? Locale.Text("처리 중입니다.") + waitingDots.Text : offer.Question;
        if (!CostsRealMoney)
        {
            hintLabel.Text = "";
            return;
        }

        IAPManager purchases = IAPManager.Instance;
        buyButton.IsPayable = purchases.CanPay(offer.Product);
        if (IsBusy && purchases.Service.CanTakeMinutes)
            hintLabel.Text = Locale.Text("* 게임을 절대 종료하지 마시고, 처리가 완료될 때까지 기다려주시기 바랍니다.(최대 10초~3분 소요)");
        else
            hintLabel.Text = purchases.Service.BalanceText;
    }

    internal static string GetQuestion(string title) => Locale.Text("{0}을 구입할까요?", title);
}
