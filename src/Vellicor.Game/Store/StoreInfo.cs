using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>
/// An offer of the store, with the price and the amount that hold for this player now. "Sold" in the names of its members means what the player gets.
/// </summary>
public sealed partial class StoreInfo : StoreInfoClass
{
    readonly StoreDefinition definition;
    readonly eStoreItemID storeItemID;
    List<AssetInfoClass> packageContents = [];
    AssetInfoClass? soldItem;
    float priceAmount;
    int soldAmount;
    int bonus;

    /// <summary>How often the player can buy the offer, or <see cref="StoreDefinition.Unlimited"/>.</summary>
    int maxPurchaseCount;

    public StoreInfo(eStoreItemID storeItemID)
    {
        this.storeItemID = storeItemID;
        definition = StoreDefinition.Offers[(int)storeItemID];
        UpdatePriceAndGoods();
    }

    public eStoreItemID GetStoreItemID() => storeItemID;
    public eRealStoreItemID GetProduct() => definition.Product;
    public eStoreType GetStoreType() => definition.Tab;
    public eAssetType GetPriceAsset() => definition.PriceAsset;
    public float GetPriceAmount() => priceAmount;
    public eAssetType GetSoldAsset() => definition.SoldAsset;
    public List<AssetInfoClass> GetPackageContents() => packageContents;
    public bool CanShowContents() => definition.CanShowContents;
    public int GetBonusGoldBuffDay() => definition.GoldBuffDays;

    /// <summary>The item that the player gets, with its number of pieces. Null if the offer gives a currency, a ticket or a random item.</summary>
    public AssetInfoClass? GetSoldItem() => soldItem;

    public int GetSoldAmount() => soldAmount;

    public int GetSoldAmount(bool applyBonus) => soldAmount;
    public int GetBonusAmount() => 2 * bonus;
    public int GetEventFactor() => 2;
    public bool CanApplyEvent() => true;

    public bool HasPurchaseLimit() => maxPurchaseCount != StoreDefinition.Unlimited;
    public bool IsSoldOnce => maxPurchaseCount == 1;

    public bool IsBelowPurchaseLimit() => !HasPurchaseLimit() || purchaseCount < maxPurchaseCount;
    public int GetRemainingPurchases() => maxPurchaseCount - purchaseCount;

    public bool IsFree() => definition.Tab == eStoreType.FreeShop;

    /// <summary>Whether the wait since the last use of a free offer is over.</summary>
    public bool CanUse() => useTime.Length == 0 || Util.GetDiffSec(Util.Now(), useTime) > definition.Wait;

    public void IncreasePurchaseCount() => purchaseCount++;

    /// <summary>
    /// Makes the next purchase of this offer give twice as many jewels. Every second purchase does so, and this method counts one more purchase. The purchase
    /// date is cleared, so that <see cref="StartNewHalfMonth"/> recognises this bonus and keeps it.
    /// </summary>
    public void DoubleNextPurchase()
    {
        purchaseCount++;
        purchaseEventDate = "";
    }

    /// <summary>
    /// Called when a new half of a month begins. Resets the number of purchases if the offer sells jewels for money or a package of blessing jewels.
    /// </summary>
    public void StartNewHalfMonth()
    {
        bool startsAnewEachHalfMonth = IsCashJewel || storeItemID is BlessingJewelPackage or ReinforcedBlessingJewelPackage;
        if (!startsAnewEachHalfMonth)
            return;

        bool hadBonusFromEventGift = IsNextBonusFromEventGift;
        purchaseCount = 0;
        purchaseEventDate = "";
        if (hadBonusFromEventGift)
            DoubleNextPurchase();
    }

    /// <summary>Whether the bonus for the next purchase comes from <see cref="DoubleNextPurchase"/>, and not from an earlier purchase.</summary>
    internal bool IsNextBonusFromEventGift => IsNextPurchaseDoubled && purchaseEventDate.Length == 0;

    /// <summary>Copies from a save what the player has bought and used.</summary>
    public void LoadSave(StoreInfoClass saved)
    {
        useTime = SavePart.GetValidTime(saved.useTime);
        purchaseEventDate = SavePart.GetValidTime(saved.purchaseEventDate);
        purchaseCount = saved.purchaseCount;
        totalPurchaseCount = saved.totalPurchaseCount;
    }

    /// <summary>Whether the player gets more for money than others. This depends on the main server and, on most of them, on the language.</summary>
    public static bool GetsMoreForMoney() => GetsMoreForMoney(DataManager.GetMainServer(), DataManager.GetSystemLanguage());

    static bool GetsMoreForMoney(int mainServer, eSupportLanguage language) => mainServer == 20 || mainServer < 20 && language == eSupportLanguage.Korean;

    /// <summary>Whether the next purchase gives twice as many jewels. This is the case for every second purchase of the offer within half a month.</summary>
    internal bool IsNextPurchaseDoubled => IsCashJewel && purchaseCount % 2 == 1;

    /// <summary>Whether the offer is a package that pays a reward on each day of a month.</summary>
    internal bool IsDailyPackage => storeItemID is LiteDailyJewelPackage or DailyJewelPackage;

    /// <summary>Whether the player has this daily package and gets another reward at midnight. The day on which the package ends pays nothing.</summary>
    internal bool PaysAgainAtMidnight
    {
        get
        {
            if (!IsDailyPackage)
                return false;
            string finishTime = storeItemID == DailyJewelPackage ? Save.dailyJewelPackageFinishTime : Save.liteDailyJewelPackageFinishTime;
            string endOfTomorrow = Util.GetStartOfDay(daysFromToday: 2);
            return Util.GetDiffSec(finishTime, endOfTomorrow) > 0;
        }
    }

    internal bool IsCashJewel => definition is { Tab: eStoreType.CashShop, SoldAsset: eAssetType.Jewel };
}
