using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>
/// The store, with five tabs of offers. Purchases run here and not in the rows, because a row can disappear while the server hasn't answered yet.
/// </summary>
public sealed partial class StoreUI : SingletonComponent<StoreUI>, iMenu, iTabControl, iWindowListener
{
    const string TabKey = "StoreTabIndex";

    const int FramesBetweenUpdates = 20;

    /// <summary>The time after a touch on an offer's button during which further touches on it have no effect.</summary>
    static readonly TimeSpan touchDelay = TimeSpan.FromSeconds(1);

    /// <summary>
    /// The store asks before each of the player's first three purchases of the gold buff, and of triple speed. After that, a touch buys them at once.
    /// </summary>
    const int PurchasesWithQuestion = 3;

    /// <summary>Prices from this number on are abbreviated, such as "1M".</summary>
    internal const long MinAbbreviatedPrice = 1_000_000;

    /// <summary>The rows on the open tab. Rows for real money are in <see cref="moneyRows"/>, and all others in this list. No tab has both.</summary>
    readonly List<AssetOfferRow> assetRows = [];
    readonly List<MoneyOfferRow> moneyRows = [];

    /// <summary>For each offer, the time from which on its button reacts to touches again.</summary>
    readonly Dictionary<StoreInfo, TimeSpan> touchableFrom = [];

    eStoreType currentTab;

    /// <summary>The free box that is opened as soon as the server has answered, or null.</summary>
    StoreInfo? openingBox;

    static StoreData Store => DataManager.Instance.userData.storeData;

    public void Init()
    {
        Store.StartFirstWaits();
        Store.ResetPurchasesOnNewHalfMonth();
    }

    public void Show(bool reload)
    {
        AssetUI.Instance.RemoveAddedCounters();
        AssetUI.Instance.AddCounters(eAssetType.HonorPoint, eAssetType.ResetTicket);
        Store.ResetPurchasesOnNewHalfMonth();
        Store.UpdatePricesAndGoods();
        ShowTab(World.Settings.GetInt(TabKey));
    }

    public void Hide() { }

    /// <summary>Opens the store from another screen or window.</summary>
    public static void Open(eStoreType tab)
    {
        MainMenu.Instance.ShowMenu(eMainMenu.Store, reload: false);
        Instance.ShowTab((int)tab);
    }

    public void ShowTab(int index) => tabs.OpenTab(Math.Clamp(index, 0, (int)eStoreType.CashShop));

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        currentTab = (eStoreType)tabIndex;
        World.Settings.SetInt(TabKey, tabIndex);
        bool isRealMoneyTab = currentTab == eStoreType.CashShop;
        if (isRealMoneyTab)
            IAPManager.Instance.Service.UpdateBalance();
        assetList.Object.SetActive(!isRealMoneyTab);
        moneyList.Object.SetActive(isRealMoneyTab);
        balanceLabel.Object.SetActive(isRealMoneyTab);
        ListOffers(currentTab);
        ShowMissionArrow();
    }

    public bool HasMark() => HasMark(eStoreType.FreeShop) || HasMark(eStoreType.CashShop);

    static bool HasMark(eStoreType tab) => Store.GetOffers(tab).Exists(ShouldMark);

    /// <summary>
    /// Whether an offer has a red dot. A free offer has one while it can be used, if <see cref="IsAlarmOn"/> is true for it. An offer with a price has one only
    /// if it is sold once and the player can pay it, because these offers give the most for the money.
    /// </summary>
    internal static bool ShouldMark(StoreInfo offer)
    {
        if (offer.IsFree())
            return offer.IsUsableNow() && IsAlarmOn(offer);
        return offer.IsSoldOnce && offer.IsBuyableNow() && IAPManager.Instance.CanPay(offer.GetProduct());
    }

    public void ShowMissionArrow()
    {
        if (MissionManager.Instance.GetCurrentMissionID() != eMissionID.FreeGameSpeedUse)
            return;
        if (currentTab != eStoreType.FreeShop)
            SelectArrow.Instance.PointTo(tabs.GetTabObject((int)eStoreType.FreeShop));
        else if (assetRows.Count > 0)
            SelectArrow.Instance.PointTo(assetRows[0].ButtonObject);
    }

    /// <summary>
    /// Whether the player wants to see a mark when this free offer can be used. Until he has chosen, the alarm is on for offers that can be used at most
    /// twice a day, unless they only give useless items.
    /// </summary>
    public static bool IsAlarmOn(StoreInfo offer)
    {
        Settings settings = World.Current.Settings;
        int defaultValue = offer.IsRare && !offer.HasOnlyUselessItems ? 1 : 0;
        int sharedValue = settings.GetInt(GetSharedAlarmKey(offer), defaultValue);
        return settings.GetInt(GetAlarmKey(offer), sharedValue) != 0;
    }

    public static void SetAlarm(StoreInfo offer, bool isOn) => World.Current.Settings.SetInt(GetAlarmKey(offer), isOn ? 1 : 0);

    /// <summary>Called when the player has touched the button of an offer.</summary>
    internal void BuyOrUse(StoreInfo offer)
    {
        bool wasJustTouched = World.ElapsedTime < touchableFrom.GetValueOrDefault(offer);
        bool isAnythingOpen = openingBox is not null || WindowManager.Instance.IsAnyWindowOpen();
        if (wasJustTouched || isAnythingOpen)
            return;
        touchableFrom[offer] = World.ElapsedTime + touchDelay;
        SoundManager.PlayButtonClick();
        if (offer.IsFree())
            Use(offer);
        else if (!offer.IsBuyableNow())
            ShowWhyNotBuyable(offer);
        else if (offer.IsFreeOnce() || IsBoughtWithoutQuestion(offer))
            BuyAtOnce(offer);
        else
            AskToBuy(offer);
    }

    static bool IsBoughtWithoutQuestion(StoreInfo offer) => offer.GetStoreItemID() is GoldBuff or Speed3x && offer.purchaseCount >= PurchasesWithQuestion;

    void AskToBuy(StoreInfo offer)
    {
        bool costsRealMoney = offer.GetPriceAsset() == eAssetType.Cash;
        string? refusal = costsRealMoney ? IAPManager.Instance.GetRefusal(offer.GetProduct()) : null;
        if (refusal is not null)
            Toast.Show(refusal);
        else
            WindowManager.Instance.Show(this, eWindowType.PurchaseConfirm, offer);
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.PurchaseConfirm && result == eWindowResult.Confirm)
            Refresh();
    }

    protected override void OnFixedStep()
    {
        if (!Object.IsActive || !World.EveryFrames(FramesBetweenUpdates))
            return;
        Store.ResetPurchasesOnNewHalfMonth();    // Midnight can pass while the store is open.
        Refresh();
    }

    /// <summary>Tells why an offer can't be bought now, unless its row says so already.</summary>
    static void ShowWhyNotBuyable(StoreInfo offer)
    {
        string? requirement = offer.GetRequirement();
        if (requirement is not null)
            Toast.ShowTranslated(requirement);
        else if (offer.GetStoreItemID() == PaidSpeed2X)
            Toast.Show("게임 속도 3배속이 활성화되었습니다.");
    }

    static void ShowWhyNotUsable(StoreInfo offer)
    {
        if (offer.GetStoreItemID() != FreeSpeed2X)
            Toast.ShowTranslated(Phrase.NameAndValue(Locale.Text("남은 시간"), offer.GetWaitText()));
        else if (DataManager.Instance.userData.userSaveData.IsTripleSpeedRunning())
            Toast.Show("게임 속도 3배속이 활성화되었습니다.");
        else
            Toast.Show("게임 속도 2배속이 활성화되었습니다.");
    }

    /// <summary>
    /// Gives the player the goods of a free offer, or says why it can't be used yet. Goods in a box are only given if the server can be reached.
    /// </summary>
    void Use(StoreInfo offer)
    {
        if (!offer.IsUsableNow())
        {
            ShowWhyNotUsable(offer);
            return;
        }
        bool isBox = offer.GetSoldAsset() is eAssetType.RandomBox or eAssetType.Package;
        if (isBox)
            OpenBoxIfConnected(offer);
        else
            GiveFreeGoods(offer);
    }

    /// <summary>Checks the connection to the server. <see cref="FinishOpeningBox"/> gets the result.</summary>
    void OpenBoxIfConnected(StoreInfo box)
    {
        openingBox = box;
        LoadingManager.Instance.SetShowIndicator(show: true, this);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);
    }

    /// <summary>Called with the result of the connection check. Opens the free box if there is a connection.</summary>
    void FinishOpeningBox(eServerResult result)
    {
        StoreInfo? box = openingBox;
        if (box is null)
            return;
        openingBox = null;
        LoadingManager.Instance.SetShowIndicator(show: false, this);
        if (result == eServerResult.OK)
            GiveFreeGoods(box);
        else
            Toast.Show(eToastMessage.NeedToConnect);
    }

    void GiveFreeGoods(StoreInfo offer)
    {
        Delivery delivery = Delivery.CreateForFreeOffer(offer);
        delivery.Grant();
        DataManager.Instance.SaveNow();
        if (offer.GetStoreItemID() is AdvertisementSpeed3X or AdvertisementGoldBuff or AdvertisementJewel)
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.AdLog, new ADLogInfoClass { adType = offer.GetStoreItemID() }.ToJson());
        const eMissionID missionToUseAnyFreeOffer = eMissionID.FreeGameSpeedUse;
        MissionManager.Instance.CompleteIfCurrent(missionToUseAnyFreeOffer);
        delivery.Announce();
        Refresh();
    }

    /// <summary>Buys an offer without asking the player.</summary>
    void BuyAtOnce(StoreInfo offer)
    {
        Delivery delivery = Delivery.Create(offer);
        if (offer.IsFreeOnce())
        {
            delivery.Grant();
            DataManager.Instance.SaveNow();
        }
        else
        {
            bool isBought = Payment.TryBuy(this, offer.GetPriceAsset(), (long)offer.GetPriceAmount(), delivery.Grant);
            if (!isBought)
                return;
        }
        delivery.Announce();
        Refresh();
    }

    static string GetAlarmKey(StoreInfo offer) => Util.GetOwnKey(offer.GetStoreItemID().ToString());

    /// <summary>
    /// The key under which older versions stored the choice of <see cref="IsAlarmOn"/> for all accounts on a main server together. It still counts for accounts
    /// without a choice of their own.
    /// </summary>
    static string GetSharedAlarmKey(StoreInfo offer) => $"{DataManager.GetMainServer()}{DataManager.GetServer()}{DataManager.GetUserID()}{offer.GetStoreItemID()}";
}
