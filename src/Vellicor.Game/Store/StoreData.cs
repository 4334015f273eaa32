using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>All offers of the store, with what the player has bought of each.</summary>
public sealed class StoreData
{
    /// <summary>The day of the month on which its second half begins.</summary>
    internal const int SecondHalfDay = 15;

    public List<StoreInfo> offers { get; } = [.. Enumerable.Range(0, (int)Max).Select(id => new StoreInfo((eStoreItemID)id))];

    public StoreInfo? FindOffer(eStoreItemID itemID) => offers.ElementAtOrDefault((int)itemID);

    /// <summary>The offers on a tab of the store, in the order in which they are shown.</summary>
    public List<StoreInfo> GetOffers(eStoreType storeType) => [.. GetOfferIDs(storeType).Select(id => offers[(int)id])];

    public void UpdatePricesAndGoods()
    {
        foreach (StoreInfo offer in offers)
            offer.UpdatePriceAndGoods();
    }

    /// <summary>Makes a new player wait for his first free boxes, so that he doesn't get all of them at once.</summary>
    public void StartFirstWaits()
    {
        foreach (StoreInfo offer in GetOffers(eStoreType.FreeShop))
            offer.StartFirstWait();
    }

    public string ToJson() => Json.Write(offers);

    public void LoadSave(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        foreach (var (offer, saved) in SavePart.PairWithSavedRecords<StoreInfo, StoreInfoClass>(data, offers))
            offer.LoadSave(saved);
        ResetPurchasesOnNewHalfMonth();
        UpdatePricesAndGoods();
    }

    /// <summary>Resets the number of purchases of some offers if a new half of a month has begun since the last call.</summary>
    public void ResetPurchasesOnNewHalfMonth()
    {
        DateTime now = Util.GetNowDateTime();
        int firstDayOfHalf = now.Day < SecondHalfDay ? 1 : SecondHalfDay;
        int currentHalf = now.Year * 10_000 + now.Month * 100 + firstDayOfHalf;

        UserSaveData save = DataManager.Instance.userData.userSaveData;
        int savedHalf = save.storeResetDay;
        save.storeResetDay = currentHalf;
        bool isSameHalfSavedByOldVersion = savedHalf == firstDayOfHalf;    // Old versions saved the day alone, without year and month.
        if (savedHalf == currentHalf || isSameHalfSavedByOldVersion)
            return;
        foreach (StoreInfo offer in offers)
            offer.StartNewHalfMonth();
    }

    static IEnumerable<eStoreItemID> GetOfferIDs(eStoreType storeType) => storeType switch
    {
        eStoreType.FreeShop =>
        [
            FreeSpeed2X, AdvertisementSpeed3X, AdvertisementGoldBuff, AdvertisementJewel, FreeCoin,
            RandomJewel1, RandomRuneB, RandomWeaponB, RandomArmorB, RandomAccessoryB,
        ],
        eStoreType.GoldShop => [GoldToSilver1, GoldToSilver2, GoldToSilver3, GoldToSilver4, GoldToSilver5],
        eStoreType.HonorShop => GetHonorOffers(DataManager.Instance.userData.userSaveData),
        eStoreType.JewelShop =>
        [
            GoldBuff, Speed3x, PaidSpeed2X, JewelReinforceTicket, ReturnTicketJewel, JewelResetTicket, IslandShieldJewel, RandomJewel3,
            RandomRuneAS2, RandomWeaponAS2, RandomArmorAS2, RandomAccessoryAS2, JewelToGold1, JewelToGold2, JewelToGold3, JewelToGold4,
        ],
        eStoreType.CashShop => GetCashOffers(DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest)),
        _ => [],
    };

    static IEnumerable<eStoreItemID> GetHonorOffers(UserSaveData save) =>
    [
        BlessingJewel, HonorResetTicket,
        .. OfferIf(save.maxDungeonTicketCount < UserData.MaxRefilledTickets, IncreaseMaxCountForDungeonTicket),
        .. OfferIf(save.maxPvPTicketCount < UserData.MaxRefilledTickets, IncreaseMaxCountForPvPTicket),
        RandomJewel2, RandomRuneAS1, RandomWeaponAS1, RandomArmorAS1, RandomAccessoryAS1,
    ];

    /// <param name="highestStage">The highest stage of the forest that the player has cleared. Some offers are only for players who have come far.</param>
    static IEnumerable<eStoreItemID> GetCashOffers(long highestStage)
    {
        const int stageBeforeRandomBoxes = 3000, stageBeforeScrolls = 5000, stageBeforeBestBlessingJewels = 10_000;
        bool hasNewContent = DataManager.CanOpenNewContent();
        bool hasComeFar = highestStage > stageBeforeRandomBoxes;
        bool hasRandomBoxes = DataManager.IsMainServer1To5 || (hasComeFar && !DataManager.IsKestrineVersion());
        bool hasExtraPackages = !DataManager.IsMainServerFrom21;
        return
        [
            .. OfferIf(hasExtraPackages, MonthlyPackage, LiteDailyJewelPackage),
            DailyJewelPackage, StarterPackage1,
            .. OfferIf(hasNewContent, StarterPackage2, BlessingJewelPackage),
            .. OfferIf(hasNewContent && highestStage > stageBeforeBestBlessingJewels, ReinforcedBlessingJewelPackage),
            Speed3x2, CashGoldBuff,
            .. OfferIf(hasRandomBoxes, RandomBoxSWeapon30, RandomBoxSArmor30),
            .. OfferIf(DataManager.IsMainServer1To5 && hasComeFar, RandomMaterialBoxC),
            .. OfferIf(hasNewContent && highestStage > stageBeforeScrolls, RandomScrollBox),
            IslandTicket, IslandParticipantCancelTicket,
            CashToJewel1, CashToJewel2, CashToJewel3, CashToJewel4, CashToJewel5, CashToJewel6,
        ];
    }

    static eStoreItemID[] OfferIf(bool isOffered, params eStoreItemID[] offers) => isOffered ? offers : [];
}
