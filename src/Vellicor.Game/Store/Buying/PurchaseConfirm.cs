using Roveru77;

namespace Vellicor.Game;

/// <summary>
/// Asks before something is bought in the store or at the market. Assets are paid on the spot; a payment in money goes through the server's
/// books. When the window closes with Confirm, the goods are there.
/// </summary>
public sealed class PurchaseConfirm : Component, iShow<StoreInfo>, iShow<SpecialMarketInfo>, iShow<StoreInfo, GuildGiftOrder>, iStoreResult, iWWWResult, iMessageBox, iProgress
{
    const float DotTime = 0.3f;
    const int MostDots = 3;

    sealed record Offer(string Question, eAssetType Asset, long Price, eRealStoreItemID Product, Func<Delivery> Deliver, PurchaseNote Note);

    MessageText message = null!;    // bound by Build
    Label hint = null!;
    KitButton cancel = null!;
    PriceButton buttonOK = null!;
    Offer offer = null!;
    float sumTime;
    int dots;

    /// <summary>A payment in money is under way.</summary>
    public bool IsRunning
    {
        get;
        private set
        {
            if (field != value)
                LoadingManager.Instance.SetShowIndicator(value);
            field = value;
            (cancel.IsLocked, buttonOK.Button.IsLocked) = (value, value);
            ShowText();
        }
    }

    [Window(eMessageBoxType.PurchaseConfirm, IsUndisturbed = true)]
    public static SceneObject Build() => Kit.Window<PurchaseConfirm>("아이템 구입", (window, body) =>
    {
        window.message = body.Message(150f);
        window.hint = Kit.Raw(body.Object, body.Take(48f), "", Look.Hint, TextAlign.Centre, TextFit.Wrap);
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel, button => window.cancel = button);
        body.PriceButton("구매", eAssetType.Jewel, 0, window.OnClick_Purchase, button => (window.buttonOK, button.ShortFrom) = (button, StoreUI.LongPrice));
    });

    public void Show(StoreInfo item)
    {
        string question = Ask(item.GetItemTitle(justTitle: true));
        Open(new Offer(item.IsCashJewel ? $"{question}\r\n{item.GetDesc1()}" : item.GetDetail() + question,
            item.GetNeedAsset(), (long)item.GetNeedAmount(), item.GetRealStoreItemID(), () => Delivery.Of(item), PurchaseNote.For(item)));
    }

    public void Show(SpecialMarketInfo item) => Open(new Offer(Ask(item.GetItemTitle()),
        item.GetNeedAsset(), (long)item.GetNeedAmount(), item.GetRealStoreItemID(), () => Delivery.Of(item), PurchaseNote.For(item)));

    public void Show(StoreInfo item, GuildGiftOrder gift) => Open(new Offer(Ask(item.GetGuildGiftTitle()),
        item.GetNeedAsset(), (long)item.GetNeedAmount(), item.GetRealStoreItemID(), () => Delivery.Of(item, gift), PurchaseNote.For(item, gift)));

    public void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        if (IsRunning)
            return;
        if (offer.Asset == eAssetType.Cash)
        {
            IsRunning = true;
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestBilling,
                new RequestBillingInfoClass { market = IAPManager.Market, productID = IAPManager.StoreIDToProductID(offer.Product) }.ToJson());
            return;
        }
        Delivery delivery = offer.Deliver();
        if (!Payment.Buy(this, offer.Asset, offer.Price, delivery.Give))
            return;
        this.CloseWindow(eMessageBoxResult.Confirm);
        delivery.Show();
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.RequestBilling || !IsRunning)
            return;
        if (result != eServerResult.OK)
        {
            IsRunning = false;
            Toast.Tell(eToastMessage.OccurError);
            return;
        }
        IAPManager.Instance.SetBillingNo(((BillingInfoClass)data).billingNo, offer.Note);
        IAPManager.Instance.BuyConsumable(this, offer.Product);
    }

    public void OnResult(eRealStoreItemID itemID, eStorePurchaseResult result)
    {
        IsRunning = false;
        if (result == eStorePurchaseResult.Failed)
            Toast.Tell("구매를 마치지 못했습니다. 이미 결제했다면 상품이 곧 지급됩니다.");
        // A battle of another kind closes all windows.
        if (MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.PurchaseConfirm))
            MessageBoxManager.Instance.CloseMessageBox(result == eStorePurchaseResult.Purchased ? eMessageBoxResult.Confirm : eMessageBoxResult.Cancel);
    }

    protected override void OnFrame()
    {
        if (!IsRunning || (sumTime += FrameTime) < DotTime)
            return;
        (sumTime, dots) = (0f, (dots + 1) % (MostDots + 1));
        ShowText();
    }

    void Open(Offer offer)
    {
        this.offer = offer;
        (sumTime, dots) = (0f, 0);
        if (offer.Asset == eAssetType.Cash)
        {
            buttonOK.SetPrice(IAPManager.Instance.GetPriceString(offer.Product));
            buttonOK.IsPayable = true;
            IAPManager.Instance.Service.Prepare();
        }
        else
            buttonOK.Offer(offer.Asset, offer.Price);
        IsRunning = false;
    }

    void ShowText()
    {
        bool isForMoney = offer.Asset == eAssetType.Cash;
        message.Text = IsRunning ? Locale.Text("처리 중 입니다.") + new string('.', dots) : offer.Question;
        hint.Text = !isForMoney ? ""
            : IsRunning && IAPManager.Instance.Service.TakesTime ? Locale.Text("* 게임을 절대 종료하지 마시고, 처리가 완료될 때까지 기다려주시기 바랍니다.(최대 10초~3분 소요)")
            : IAPManager.Instance.Service.Note;
    }

    static string Ask(string title) => string.Format(Locale.Text("{0}을 구입할까요?"), title);
}
