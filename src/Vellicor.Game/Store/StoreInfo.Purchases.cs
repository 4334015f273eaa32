using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>What changes when the player buys or uses an offer. <see cref="Delivery"/> hands out the goods.</summary>
public sealed partial class StoreInfo : iWWWResult
{
    /// <summary>Seconds for which a daily package pays.</summary>
    const long PackageSeconds = CommonDefinition.DAILY_PACKAGE_DAY * Util.DaySeconds;

    // The server's numbers for the two daily packages.
    const int DailyPackageType = 0, LiteDailyPackageType = 1;

    /// <summary>Counts a purchase. Some prices and amounts grow with each one.</summary>
    public void CountPurchase()
    {
        bool isDateMissing = purchaseEventDate.Length == 0;
        if (IsCashJewel && isDateMissing)
            purchaseEventDate = Util.Now();

        purchaseCount++;
        totalPurchaseCount++;
        UpdatePriceAndGoods();
    }

    internal void StartWaitForNextUse() => useTime = Util.Now();

    /// <summary>Starts the wait until the offer can be used again, and the speed or gold buff if the offer gives one.</summary>
    internal void StartBuffAndWaitForNextUse() => DoUse(isAdvertisement: false);

    /// <summary>Starts the wait until the offer can be used again, and starts the speed or gold buff if the offer gives one.</summary>
    /// <param name="isAdvertisement">If true, <see cref="eStoreItemID.AdvertisementSpeed3X"/> and <see cref="eStoreItemID.AdvertisementGoldBuff"/> start no
    /// buff.</param>
    public void DoUse(bool isAdvertisement)
    {
        StartWaitForNextUse();
        bool isAdvertisementOffer = storeItemID is AdvertisementSpeed3X or AdvertisementGoldBuff or AdvertisementJewel;
        bool hasWatchedAdvertisement = isAdvertisement && isAdvertisementOffer;
        if (!hasWatchedAdvertisement)
            StartBuff();
    }

    /// <summary>Starts the speed or gold buff that the offer gives. Other offers have none.</summary>
    void StartBuff()
    {
        switch (definition.SoldAsset)
        {
            case eAssetType.Speed:
                StartBooster(eBuffMenuType.Speed, is3xSpeed: false);
                break;
            case eAssetType.Speed3X:
                StartBooster(eBuffMenuType.Speed, is3xSpeed: true);
                break;
            case eAssetType.GoldBuff:
                StartBooster(eBuffMenuType.StageGold2x);
                break;
        }
    }

    /// <summary>
    /// Called with the server's answer to a purchase of a daily package. Sends the first day's reward by mail if the player hasn't got it yet.
    /// </summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.SetSendDailyPackage || result != eServerResult.OK)
            return;
        bool isFirstRewardDue = data is SetSendDailyPackageInfo { needToSendReward: true };
        if (!isFirstRewardDue)
            return;

        AssetInfoClass jewels = Reward.Asset(eAssetType.Jewel, DailyReward.Jewels);
        AssetInfoClass honor = Reward.Asset(eAssetType.HonorPoint, DailyReward.Honor);
        Util.SendMail("매일 보석 패키지", [jewels, honor]);
        DataManager.Instance.SaveNow();
    }

    (int Jewels, int Honor) DailyReward => GetDailyReward(storeItemID, DataManager.GetMainServer(), DataManager.GetSystemLanguage());

    /// <summary>The reward that a daily package pays each day. The built-in server uses this method too.</summary>
    public static (int Jewels, int Honor) GetDailyReward(eStoreItemID package, int mainServer, eSupportLanguage language)
    {
        bool getsMoreForMoney = GetsMoreForMoney(mainServer, language);
        if (package == DailyJewelPackage)
            return (Jewels: getsMoreForMoney ? 400 : 200, Honor: 20);
        return (Jewels: getsMoreForMoney ? 200 : 50, Honor: 10);
    }

    /// <summary>Starts the daily package that this offer sells, or extends it if it is still running.</summary>
    internal void StartDailyPackage()
    {
        bool isLite = storeItemID == LiteDailyJewelPackage;
        int packageType = isLite ? LiteDailyPackageType : DailyPackageType;
        ref string finishTime = ref isLite ? ref Save.liteDailyJewelPackageFinishTime : ref Save.dailyJewelPackageFinishTime;

        bool isRunning = Util.GetDiffSec(finishTime, Util.Now()) > 0;
        finishTime = isRunning ? Util.GetAddTime(finishTime, PackageSeconds) : Util.GetAddTime(PackageSeconds);
        var request = new RequestSetSendDailyPackage { userID = DataManager.GetUserID(), packageType = packageType };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SetSendDailyPackage, request.ToJson());
    }

    /// <summary>Gives the player the island tickets that this offer sells, and tells the server their number.</summary>
    internal void IncreaseIslandTicket(eIslandTicketType ticketType)
    {
        user.IncreaseIslandTicket(ticketType, purchased: true, soldAmount);
        var request = new RequestIncreaseIslandTicket { ticketType = ticketType, purchased = true, increaseCount = soldAmount };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.IncreaseIslandTicket, request.ToJson());
    }

    /// <param name="is3xSpeed">Whether to start triple speed instead of double speed. Has no effect for other boosters than the speed booster.</param>
    void StartBooster(eBuffMenuType booster, bool is3xSpeed = true)
    {
        BuffManager.Instance.AddBuff(booster, soldAmount, is3xSpeed);
        BuffManager.Instance.GetBoosterIcon(booster).SetEnabled(isOn: true, byPlayer: false);
    }
}
