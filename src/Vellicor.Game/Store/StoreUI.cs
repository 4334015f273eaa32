using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>The store: five tabs of offers. It does what a touch on a row asks for, so that nothing depends on the row's life.</summary>
public sealed partial class StoreUI : SingletonMono_Destroyable<StoreUI>, iMenu, iTabControl, iMessageBox
{
    const string TabKey = "StoreTabIndex";

    /// <summary>Where an offer was touched, a second touch within this time buys nothing.</summary>
    static readonly TimeSpan touchDelay = TimeSpan.FromSeconds(1);

    /// <summary>From then on a day's booster is paid without a question.</summary>
    const int Questions = 3;

    /// <summary>Prices up to here are written out.</summary>
    internal const long MinAbbreviatedPrice = 1_000_000;

    const int RefreshInterval = 20;

    readonly List<StoreItem> storeItem = [];
    readonly List<StoreCashItem> storeCashItem = [];
    eStoreType current;
    StoreInfo? opening;
    readonly Dictionary<StoreInfo, TimeSpan> restsUntil = [];

    static StoreData Store => DataManager.Instance.userData.storeData;

    public void Init()
    {
        Store.StartFirstWaits();
        Store.ResetEachHalfMonth();
    }

    public void Show(bool reload)
    {
        AssetUI.Instance.ClearAddedAsset();
        AssetUI.Instance.AddAsset(eAssetType.HonorPoint, eAssetType.ResetTicket);
        Store.ResetEachHalfMonth();
        Store.UpdateStoreData();
        ShowTab(World.Settings.GetInt(TabKey));
    }

    public void Hide() { }

    /// <summary>For screens and windows that lead here.</summary>
    public static void Open(eStoreType tab)
    {
        MainMenu.Instance.ShowMenu(eMainManu.Store, reload: false);
        Instance.ShowTab((int)tab);
    }

    public void ShowTab(int index) => tabs.SetActiveTab(Math.Clamp(index, 0, (int)eStoreType.CashShop), setActive: true, fireChangedTabEvent: true);

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        current = (eStoreType)tabIndex;
        World.Settings.SetInt(TabKey, tabIndex);
        bool isCash = current == eStoreType.CashShop;
        if (isCash)
            IAPManager.Instance.Service.UpdateInfoText();
        list.Object.SetActive(!isCash);
        cashList.Object.SetActive(isCash);
        note.Object.SetActive(isCash);
        Fill(current);
        ShowQuestArrow();
    }

    public bool HasMark() => HasMark(eStoreType.FreeShop) || HasMark(eStoreType.CashShop);

    static bool HasMark(eStoreType tab) => Store.GetItemList(tab).Exists(ShouldMark);

    /// <summary>
    /// A free offer waits, and is of a kind that the player wants to hear of. Or the coins are there for what is sold only once: it brings more for
    /// them than anything else. What to do with the others is for the player to choose.
    /// </summary>
    internal static bool ShouldMark(StoreInfo offer) => offer.IsFree() ? offer.IsUsableNow() && IsAlarmOn(offer)
        : offer.IsSoldOnce && offer.IsBuyableNow() && IAPManager.Instance.CanPay(offer.GetRealStoreItemID());

    public void ShowQuestArrow()
    {
        if (MissionManager.Instance.GetCurrentMissionID() != eMissionID.FreeGameSpeedUse)
            return;
        if (current != eStoreType.FreeShop)
            SelectArrow.Instance.DoShow(tabs.GetTab((int)eStoreType.FreeShop));
        else if (storeItem.Count > 0)
            SelectArrow.Instance.DoShow(storeItem[0].ButtonObject);
    }

    /// <summary>The player wants to see a badge when this free offer is ready. Of those that come all day only whoever asks for it hears.</summary>
    public static bool IsAlarmOn(StoreInfo offer) =>
        World.Current.Settings.GetInt(AlarmKey(offer), World.Current.Settings.GetInt(SharedAlarmKey(offer), offer.IsRare && !offer.HasOnlyUselessItems ? 1 : 0)) != 0;

    public static void SetAlarm(StoreInfo offer, bool isWanted) => World.Current.Settings.SetInt(AlarmKey(offer), isWanted ? 1 : 0);

    /// <summary>A touch on the button of an offer.</summary>
    internal void BuyOrUse(StoreInfo offer)
    {
        if (World.ElapsedTime < restsUntil.GetValueOrDefault(offer) || opening is not null || MessageBoxManager.Instance.IsActiveMessageBox())
            return;
        restsUntil[offer] = World.ElapsedTime + touchDelay;
        SoundManager.PlayButtonClick();
        if (offer.IsFree())
            Use(offer);
        else if (!offer.IsBuyableNow())
            ExplainLock(offer);
        else if (offer.IsFreeOnce() || offer.GetStoreItemID() is GoldBuff or Speed3x && offer.purchaseCount >= Questions)
            BuyAtOnce(offer);
        else if (offer.GetNeedAsset() == eAssetType.Cash && IAPManager.Instance.GetRefusal(offer.GetRealStoreItemID()) is { } reason)
            Toast.Show(reason);
        else
            MessageBoxManager.Instance.Show(this, eMessageBoxType.PurchaseConfirm, offer);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.PurchaseConfirm && result == eMessageBoxResult.Confirm)
            Refresh();
    }

    protected override void OnFixedStep()
    {
        if (!Object.IsActive || !World.EveryFrames(RefreshInterval))
            return;
        Store.ResetEachHalfMonth();    // midnight may pass while it is open
        Refresh();
    }

    /// <summary>Where the row doesn't say it.</summary>
    static void ExplainLock(StoreInfo offer)
    {
        if (offer.GetStoreItemID() == PaidSpeed2X)
            Toast.Show("게임 속도 3배속이 활성화 되었습니다.");
    }

    static void ExplainWait(StoreInfo offer)
    {
        if (offer.GetStoreItemID() != FreeSpeed2X)
            Toast.ShowTranslated(Phrase.NameAndValue(Locale.Text("남은 시간"), offer.GetRemainTime()));
        else if (DataManager.Instance.userData.userSaveData.IsRemain3xSpeedTime())
            Toast.Show("게임 속도 3배속이 활성화 되었습니다.");
        else
            Toast.Show("게임 속도 2배속이 활성화 되었습니다.");
    }

    void Use(StoreInfo offer)
    {
        if (!offer.IsUsableNow())
        {
            ExplainWait(offer);
            return;
        }
        if (offer.GetReturnAsset() is not (eAssetType.RandomBox or eAssetType.Package))
        {
            EndUse(offer);
            return;
        }
        // A box opens only while the server is there; its wait begins with its item.
        opening = offer;
        LoadingManager.Instance.SetShowIndicator(true, this);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);
    }

    void EndOpening(eServerResult result)
    {
        if (opening is not { } offer)
            return;
        opening = null;
        LoadingManager.Instance.SetShowIndicator(false, this);
        if (result == eServerResult.OK)
            EndUse(offer);
        else
            Toast.Show(eToastMessage.NeedToConnect);
    }

    void EndUse(StoreInfo offer)
    {
        Delivery delivery = Delivery.CreateForFreeOffer(offer);
        delivery.Grant();
        DataManager.Instance.SaveNow();
        if (offer.GetStoreItemID() is AdvertisementSpeed3X or AdvertisementGoldBuff or AdvertisementJewel)
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.AdLog, new ADLogInfoClass { adType = offer.GetStoreItemID() }.ToJson());
        MissionManager.Instance.CompleteIfCurrent(eMissionID.FreeGameSpeedUse);
        delivery.Announce();
        Refresh();
    }

    void BuyAtOnce(StoreInfo offer)
    {
        Delivery delivery = Delivery.Create(offer);
        if (offer.IsFreeOnce())
        {
            delivery.Grant();
            DataManager.Instance.SaveNow();
        }
        else if (!Payment.TryBuy(this, offer.GetNeedAsset(), (long)offer.GetNeedAmount(), delivery.Grant))
            return;
        delivery.Announce();
        Refresh();
    }

    static string AlarmKey(StoreInfo offer) => Util.GetOwnKey(offer.GetStoreItemID().ToString());

    /// <summary>What was chosen while a main server's accounts shared it holds until the account chooses anew.</summary>
    static string SharedAlarmKey(StoreInfo offer) => $"{DataManager.GetMainServer()}{DataManager.GetServer()}{DataManager.GetUserID()}{offer.GetStoreItemID()}";
}
