using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>What a purchase or a use changes besides the goods, which whoever calls this hands out.</summary>
public sealed partial class StoreInfo : iWWWResult
{
    const long PackageSeconds = CommonDefinition.DAILY_PACKAGE_DAY * Util.DaySeconds;

    /// <summary>Counts the purchase and gives what lasts.</summary>
    public void DoPurchase()
    {
        if (IsCashJewel && purchaseEventDate.Length == 0)
            purchaseEventDate = Util.Now();
        purchaseCount++;
        totalPurchaseCount++;
        UpdateInfo();
        UserSaveData save = user.userSaveData;
        switch (row.ReturnAsset)
        {
            case eAssetType.DungeonTicket:
                user.SetMaxDungeonTicket(save.maxDungeonTicketCount + 1);
                break;
            case eAssetType.PvPTicket:
                user.SetMaxPvPTicket(save.maxPvPTicketCount + 1);
                break;
            case eAssetType.Package when storeItemID == LiteDailyJewelPackage:
                StartDailyPackage(ref save.liteDailyJewelPackageFinishTime, packageType: 1);
                break;
            case eAssetType.Package when storeItemID == DailyJewelPackage:
                StartDailyPackage(ref save.dailyJewelPackageFinishTime, packageType: 0);
                break;
            case eAssetType.IslandShield:
                user.AddShieldTime(returnAmount);
                break;
            case eAssetType.IslandTicket:
                IncreaseIslandTicket(eIslandTicketType.Battle);
                break;
            case eAssetType.IslandParticipantCancelTicket:
                IncreaseIslandTicket(eIslandTicketType.Participant);
                break;
        }
    }

    /// <summary>Starts the wait until the next use, and the booster if there is one.</summary>
    /// <param name="isAdvertisement">An advertisement pays its reward by itself.</param>
    public void DoUse(bool isAdvertisement)
    {
        useTime = Util.Now();
        if (isAdvertisement && storeItemID is AdvertisementSpeed3X or AdvertisementGoldBuff or AdvertisementJewel)
            return;
        switch (row.ReturnAsset)
        {
            case eAssetType.Speed:
                StartBooster(eBuffMenuType.Speed, is3xSpeed: false);
                break;
            case eAssetType.Speed3X:
                StartBooster(eBuffMenuType.Speed, is3xSpeed: true);
                break;
            case eAssetType.GoldBuff:
                StartBooster(eBuffMenuType.StageGold2x, is3xSpeed: true);
                break;
        }
    }

    /// <summary>The server says whether the first day of a daily package is still to be paid.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.SetSendDailyPackage || result != eServerResult.OK || data is not SetSendDailyPackageInfo { needToSendReward: true })
            return;
        (int jewels, int honor) = DailyReward;
        Util.SendMail("매일 보석 패키지", [Reward.Asset(eAssetType.Jewel, jewels), Reward.Asset(eAssetType.HonorPoint, honor)]);
        DataManager.Instance.SaveNow();
    }

    (int Jewels, int Honor) DailyReward => GetDailyReward(storeItemID, DataManager.GetMainServer(), DataManager.GetSystemLanguage());

    /// <summary>What a daily package pays each day. The server for playing alone asks here, too.</summary>
    public static (int Jewels, int Honor) GetDailyReward(eStoreItemID package, int mainServer, eSupportLanguage language) =>
        (package, IsExistReward(mainServer, language)) switch
        {
            (DailyJewelPackage, true) => (400, 20),
            (DailyJewelPackage, _)    => (200, 20),
            (_, true)                 => (200, 10),
            _                         => (50, 10),
        };

    /// <summary>Thirty more days: from the end on, or from now when that has passed.</summary>
    void StartDailyPackage(ref string finishTime, int packageType)
    {
        finishTime = Util.GetDiffSec(finishTime, Util.Now()) > 0 ? Util.GetAddTime(finishTime, PackageSeconds) : Util.GetAddTime(PackageSeconds);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SetSendDailyPackage,
            new RequestSetSendDailyPackage { userID = DataManager.GetUserID(), packageType = packageType }.ToJson());
    }

    void IncreaseIslandTicket(eIslandTicketType ticketType)
    {
        user.IncreaseIslandTicket(ticketType, purchased: true, returnAmount);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.IncreaseIslandTicket,
            new RequestIncreaseIslandTicket { ticketType = ticketType, purchased = true, increaseCount = returnAmount }.ToJson());
    }

    void StartBooster(eBuffMenuType booster, bool is3xSpeed)
    {
        BuffManager.Instance.AddBuff(booster, returnAmount, is3xSpeed);
        BuffManager.Instance.GetBuffItem(booster).SetEnable(enable: true, showMessage: false);
    }
}
