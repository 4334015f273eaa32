using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>An offer of the store, as this player gets it now.</summary>
public sealed partial class StoreInfo : StoreInfoClass
{
    readonly StoreRow row;
    readonly eStoreItemID storeItemID;
    List<AssetInfoClass> packageItemList = [];
    AssetInfoClass? returnAssetInfo;
    float needAmount;
    int returnAmount, bonus, maxPurchaseCount;

    public StoreInfo(eStoreItemID storeItemID)
    {
        (this.storeItemID, row) = (storeItemID, StoreRow.Rows[(int)storeItemID]);
        UpdateInfo();
    }

    public eStoreItemID GetStoreItemID() => storeItemID;
    public eRealStoreItemID GetRealStoreItemID() => row.Product;
    public eStoreType GetStoreType() => row.Tab;
    public eAssetType GetNeedAsset() => row.NeedAsset;
    public float GetNeedAmount() => needAmount;
    public eAssetType GetReturnAsset() => row.ReturnAsset;
    public List<AssetInfoClass> GetPackageItemList() => packageItemList;
    public bool GetNeedHelp() => row.NeedHelp;
    public int GetBonusGoldBuffDay() => row.GoldBuffDays;

    /// <summary>The item that the offer gives; null when it gives none.</summary>
    public AssetInfoClass? GetReturnAssetInfo() => returnAssetInfo;

    public int GetReturnAmount() => returnAmount;

    // No bonus or event raises an amount, whatever is asked for: the bonus of every second purchase is a mail of its own.
    public int GetAmount(bool applyEventFactor) => returnAmount;
    public int GetReturnAmount(bool applyBonus) => returnAmount;
    public int GetBonusAmount() => 2 * bonus;
    public int GetEventFactor() => 2;
    public bool CanApplyEvent() => true;

    public bool IsLimitPurchaseCount() => maxPurchaseCount != 0;
    public bool IsSoldOnce => maxPurchaseCount == 1;
    public bool CanPurchase() => !IsLimitPurchaseCount() || purchaseCount < maxPurchaseCount;
    public int GetRemainCanPurchaseCount() => maxPurchaseCount - purchaseCount;

    public bool IsFree() => row.Tab == eStoreType.FreeShop;

    /// <summary>The wait since the last use is over.</summary>
    public bool CanUse() => useTime.Length == 0 || Util.GetDiffSec(Util.Now(), useTime) > row.Wait;

    public void IncreasePurchaseCount() => purchaseCount++;

    /// <summary>The next purchase counts twice, without one before it. The promise holds until it is used: by it the count is odd without a date.</summary>
    public void GrantNextBonus() => (purchaseCount, purchaseEventDate) = (purchaseCount + 1, "");

    /// <summary>Twice a month some offers for money count anew.</summary>
    public void ResetEvent()
    {
        if (IsCashJewel || storeItemID is BlessingJewelPackage or ReinforcedBlessingJewelPackage)
            (purchaseCount, purchaseEventDate) = (HasBonusNow && purchaseEventDate.Length == 0 ? 1 : 0, "");
    }

    /// <summary>Takes over what the player has bought and used.</summary>
    public void SetData(StoreInfoClass saved)
    {
        (useTime, purchaseEventDate) = (SavePart.Time(saved.useTime), SavePart.Time(saved.purchaseEventDate));
        (purchaseCount, totalPurchaseCount) = (saved.purchaseCount, saved.totalPurchaseCount);
    }

    /// <summary>Old players of the first main servers get more for their money.</summary>
    public static bool IsExistReward() => IsExistReward(DataManager.GetMainServer(), DataManager.GetSystemLanguage());

    static bool IsExistReward(int mainServer, eSupportLanguage language) => mainServer == 20 || mainServer < 20 && language == eSupportLanguage.Korean;

    /// <summary>Every second purchase in half a month counts twice.</summary>
    internal bool HasBonusNow => IsCashJewel && purchaseCount % 2 == 1;

    /// <summary>It pays every day for a month.</summary>
    internal bool IsDailyPackage => storeItemID is eStoreItemID.LiteDailyJewelPackage or eStoreItemID.DailyJewelPackage;

    /// <summary>Midnight brings another share of the daily package, which ends in the course of a day that brings none.</summary>
    internal bool PaysAgainAtMidnight => IsDailyPackage && Util.GetDiffSec(
        storeItemID == DailyJewelPackage ? user.userSaveData.dailyJewelPackageFinishTime : user.userSaveData.liteDailyJewelPackageFinishTime, Util.NowOnTime(2)) > 0;

    internal bool IsCashJewel => row is { Tab: eStoreType.CashShop, ReturnAsset: eAssetType.Jewel };
}
