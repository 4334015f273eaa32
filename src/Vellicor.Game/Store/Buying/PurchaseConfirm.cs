namespace Vellicor.Game;

/// <summary>
/// Asks before something is bought in the store or at the market. Assets are paid on the spot; a payment in money goes through the server's
/// books. When the window closes with Confirm, the goods are there.
/// </summary>
public sealed class PurchaseConfirm : Component, iShow<StoreInfo>, iShow<SpecialMarketInfo>,
    iShow<StoreInfo, GuildGiftOrder>, iStoreResult, iWWWResult, iMessageBox, iProgress
{
    const int RefreshInterval = 10;

    /// <param name="IsOffered">Asked anew when the player agrees: another day may have begun.</param>
    sealed record Offer(string Question, eAssetType Asset, long Price, eRealStoreItemID Product,
        Func<bool> IsOffered, Func<Delivery> PrepareDelivery, PurchaseNote Note)
    {
        /// <summary>A mark has led here.</summary>
        public Func<bool> IsNews { get; init; } = () => false;
    }

    readonly WaitingDots dots = new(maxDots: 3);
    MessageText message = null!;    // bound by Build
    Label hint = null!;
    KitButton cancel = null!;
    PriceButton buttonOK = null!;
    Offer offer = null!;

    bool CostsRealMoney => offer.Asset == eAssetType.Cash;

    /// <summary>A payment in money is under way.</summary>
    public bool IsBusy
    {
        get;
        private set
        {
            if (field != value)
                LoadingManager.Instance.SetShowIndicator(value, this);
            field = value;
            (cancel.IsLocked, buttonOK.Button.IsLocked) = (value, value);
            ShowText();
        }
    }

    [Window(eMessageBoxType.PurchaseConfirm, IsUndisturbed = true)]
    public static SceneObject Build() => Kit.Window<PurchaseConfirm>("아이템 구입", (window, body) =>
    {
        window.message = body.Message(150f);
        window.hint = Kit.Label(body.Object, body.TakeHeight(48f), "", Theme.Hint, TextAlign.Centre, TextFit.Wrap);
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel, button => window.cancel = button);
        body.PriceButton("구매", eAssetType.Jewel, 0, window.OnClick_Purchase, button =>
        {
            (window.buttonOK, button.AbbreviateFrom) = (button, StoreUI.MinAbbreviatedPrice);
            button.Button.MarkWhile(() => !window.IsBusy && window.offer.IsNews());
        });
    });

    public void Show(StoreInfo item)
    {
        string question = Ask(item.GetItemTitle());
        Open(new Offer(item.IsCashJewel ? $"{question}\r\n{item.GetDesc1()}" : item.GetDetail() + question,
            item.GetNeedAsset(), (long)item.GetNeedAmount(), item.GetRealStoreItemID(), item.IsBuyableNow, () => Delivery.Create(item), PurchaseNote.Create(item))
        {
            IsNews = () => StoreUI.ShouldMark(item),
        });
    }

    public void Show(SpecialMarketInfo item) => Open(new Offer(Ask(item.GetItemTitle()),
        item.GetNeedAsset(), (long)item.GetNeedAmount(), item.GetRealStoreItemID(), item.IsOffered, () => Delivery.Create(item), PurchaseNote.Create(item)));

    public void Show(StoreInfo item, GuildGiftOrder gift) =>
        Open(new Offer(Ask(item.GetGuildGiftTitle()), item.GetNeedAsset(), (long)item.GetNeedAmount(), item.GetRealStoreItemID(),
            item.IsBuyableNow, () => Delivery.Create(item, gift), PurchaseNote.Create(item, gift)));

    public void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        if (IsBusy)
            return;
        if (!offer.IsOffered())
        {
            this.CloseContainingWindow(eMessageBoxResult.Cancel);
            Toast.Show("구매할 아이템이 없습니다.");
            return;
        }
        if (CostsRealMoney)
            BuyWithRealMoney();
        else if (offer.PrepareDelivery() is var delivery && Payment.TryBuy(this, offer.Asset, offer.Price, delivery.Grant))
        {
            this.CloseContainingWindow(eMessageBoxResult.Confirm);
            delivery.Announce();
        }
    }

    void BuyWithRealMoney()
    {
        if (IAPManager.Instance.GetRefusal(offer.Product) is { } reason)
        {
            Toast.Show(reason);
            return;
        }
        IsBusy = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestBilling,
            new RequestBillingInfoClass { market = IAPManager.Market, productID = IAPManager.StoreIDToProductID(offer.Product) }.ToJson());
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.RequestBilling || !IsBusy)
            return;
        if (result != eServerResult.OK)
        {
            IsBusy = false;
            Toast.Show(eToastMessage.OccurError);
            return;
        }
        IAPManager.Instance.SetBillingNo(((BillingInfoClass)data).billingNo, offer.Note);
        IAPManager.Instance.BuyConsumable(this, offer.Product);
    }

    public void OnResult(eRealStoreItemID itemID, eStorePurchaseResult result)
    {
        IsBusy = false;
        if (result == eStorePurchaseResult.Failed && IAPManager.Instance.IsPaymentUnclear(offer.Note))
            Toast.Show(IAPManager.UnclearPaymentText);
        else if (result == eStorePurchaseResult.Failed)
            Toast.Show(eToastMessage.OccurError);
        this.CloseContainingWindow(result == eStorePurchaseResult.Purchased ? eMessageBoxResult.Confirm : eMessageBoxResult.Cancel);
    }

    /// <summary>How much the player has left is only known after a moment.</summary>
    protected override void OnFixedStep()
    {
        if (CostsRealMoney && !IsBusy && World.EveryFrames(RefreshInterval))
            ShowText();
    }

    protected override void OnFrame()
    {
        if (IsBusy && dots.Step(FrameTime))
            ShowText();
    }

    void Open(Offer offer)
    {
        this.offer = offer;
        dots.Restart();
        if (CostsRealMoney)
        {
            buttonOK.SetPrice(IAPManager.Instance.GetPriceString(offer.Product));
            buttonOK.Button.Button.IsClickableWhenDisabled = true;
            IAPManager.Instance.Service.UpdateInfoText();
        }
        else
            buttonOK.ShowPrice(offer.Asset, offer.Price);
        IsBusy = false;
    }

    void ShowText()
    {
        message.Text = IsBusy ? Locale.Text("처리 중 입니다.") + dots.Text : offer.Question;
        if (CostsRealMoney)
            buttonOK.IsPayable = IAPManager.Instance.CanPay(offer.Product);
        hint.Text = !CostsRealMoney ? ""
            : IsBusy && IAPManager.Instance.Service.CanTakeMinutes ? Locale.Text("* 게임을 절대 종료하지 마시고, 처리가 완료될 때까지 기다려주시기 바랍니다.(최대 10초~3분 소요)")
            : IAPManager.Instance.Service.InfoText;
    }

    static string Ask(string title) => Locale.Text("{0}을 구입할까요?", title);
}
