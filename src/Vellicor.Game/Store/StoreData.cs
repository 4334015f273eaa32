using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>All that the store offers, and what this player has bought of it.</summary>
public sealed class StoreData
{
    const int SecondHalf = 15, MaxTicketsForSale = 6;

    /// <summary>By eStoreItemID.</summary>
    public List<StoreInfo> itemList { get; } = [.. Enumerable.Range(0, (int)Max).Select(id => new StoreInfo((eStoreItemID)id))];

    public StoreInfo? GetStoreInfo(eStoreItemID itemID) => itemList.ElementAtOrDefault((int)itemID);

    /// <summary>A tab's offers as they are shown.</summary>
    public List<StoreInfo> GetItemList(eStoreType storeType) => [.. Offers(storeType).Select(id => itemList[(int)id])];

    public void UpdateStoreData()
    {
        foreach (StoreInfo item in itemList)
            item.UpdateInfo();
    }

    public void StartFirstWaits()
    {
        foreach (StoreInfo item in GetItemList(eStoreType.FreeShop))
            item.StartFirstWait();
    }

    public string ToJson() => Json.Write(itemList);

    public void SetData(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        foreach (var (item, saved) in SavePart.Rows<StoreInfo, StoreInfoClass>(data, itemList))
            item.SetData(saved);
        ResetEachHalfMonth();
        UpdateStoreData();
    }

    /// <summary>Some purchases count anew from the 1st and the 15th on.</summary>
    public void ResetEachHalfMonth()
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        DateTime now = Util.GetNowDateTime();
        int day = now.Day < SecondHalf ? 1 : SecondHalf, date = now.Year * 10_000 + now.Month * 100 + day, last = save.storeResetDay;
        save.storeResetDay = date;
        if (last == date || last == day)    // older saves know the day alone
            return;
        foreach (StoreInfo item in itemList)
            item.ResetEvent();
    }

    static IEnumerable<eStoreItemID> Offers(eStoreType storeType) => storeType switch
    {
        eStoreType.FreeShop =>
        [
            FreeSpeed2X, AdvertisementSpeed3X, AdvertisementGoldBuff, AdvertisementJewel, FreeCoin,
            RandomJewel1, RandomRuneB, RandomWeaponB, RandomArmorB, RandomAccessoryB,
        ],
        eStoreType.GoldShop => [GoldToSilver1, GoldToSilver2, GoldToSilver3, GoldToSilver4, GoldToSilver5],
        eStoreType.HonorShop => HonorOffers(DataManager.Instance.userData.userSaveData),
        eStoreType.JewelShop =>
        [
            GoldBuff, Speed3x, PaidSpeed2X, JewelReinforceTicket, ReturnTicketJewel, JewelResetTicket, IslandShieldJewel, RandomJewel3,
            RandomRuneAS2, RandomWeaponAS2, RandomArmorAS2, RandomAccessoryAS2, JewelToGold1, JewelToGold2, JewelToGold3, JewelToGold4,
        ],
        eStoreType.CashShop => CashOffers(DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest)),
        _ => [],
    };

    static IEnumerable<eStoreItemID> HonorOffers(UserSaveData save) =>
    [
        BlessingJewel, HonorResetTicket,
        .. When(save.maxDungeonTicketCount <= MaxTicketsForSale, IncreaseMaxCountForDungeonTicket),
        .. When(save.maxPvPTicketCount <= MaxTicketsForSale, IncreaseMaxCountForPvPTicket),
        RandomJewel2, RandomRuneAS1, RandomWeaponAS1, RandomArmorAS1, RandomAccessoryAS1,
    ];

    /// <param name="stage">The highest stage of the Forest: some offers are for those who have come far.</param>
    static IEnumerable<eStoreItemID> CashOffers(long stage)
    {
        int group = DataManager.GetServerGroup();
        bool isNewContent = DataManager.CanOpenNewContent(), isFirstGroup = group == 1;
        return
        [
            .. When(DataManager.IsOriginalVersion() && group <= 4, MonthlyPackage, LiteDailyJewelPackage),
            DailyJewelPackage, StarterPackage1,
            .. When(isNewContent, StarterPackage2, BlessingJewelPackage),
            .. When(isNewContent && stage > 10_000, ReinforcedBlessingJewelPackage),
            Speed3x2, CashGoldBuff,
            .. When(isFirstGroup || !DataManager.IsKestrineVersion() && stage > 3000, RandomBoxSWeapon30, RandomBoxSArmor30),
            .. When(isFirstGroup && stage > 3000, RandomMaterialBoxC),
            .. When(isNewContent && stage > 5000, RandomScrollBox),
            IslandTicket, IslandParticipantCancelTicket,
            CashToJewel1, CashToJewel2, CashToJewel3, CashToJewel4, CashToJewel5, CashToJewel6,
        ];
    }

    static eStoreItemID[] When(bool isOffered, params eStoreItemID[] offers) => isOffered ? offers : [];
}
