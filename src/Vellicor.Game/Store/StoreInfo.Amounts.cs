using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>Prices, amounts and limits that follow the main server, the guild, the stage and what was bought before.</summary>
public sealed partial class StoreInfo
{
    const int MinFreeGold = 100, StagesPerFreeGold = 100;

    static UserData user => DataManager.Instance.userData;

    /// <summary>After every purchase, and whenever the store opens.</summary>
    public void UpdateInfo()
    {
        bonus = GetBonus();
        needAmount = GetCurrentPrice();
        returnAmount = GetCurrentAmount();
        maxPurchaseCount = storeItemID == HonorResetTicket && DataManager.GetMainServer() == 1 ? 0 : row.Limit;
        packageItemList = storeItemID == MonthlyPackage ? MakeMonthlyPackageItem() : [];
        returnAssetInfo = row.Item.ID == eItemID.None ? null : Reward.Item(row.Item.ID, row.Item.Quality, returnAmount);
    }

    float GetCurrentPrice()
    {
        bool isFirstServer = DataManager.GetMainServer() == 1, isFirstGroup = DataManager.GetServerGroup() == 1;
        return storeItemID switch
        {
            BlessingJewel => purchaseCount switch { < 10 => 100, < 20 => 200, _ => 300 },
            IncreaseMaxCountForDungeonTicket or IncreaseMaxCountForPvPTicket when !isFirstServer => 50 * (purchaseCount + 1),
            HonorResetTicket when isFirstServer => 200,
            GoldBuff or Speed3x when isFirstGroup => 500,
            _ => row.NeedAmount,
        };
    }

    int GetCurrentAmount() => storeItemID switch
    {
        FreeCoin => GetFreeGold(),
        AdvertisementSpeed3X => row.ReturnAmount + (int)MathF.Ceiling(row.ReturnAmount * GuildBonus(eMasterResearchType.Game3xSpeedDurationIncrease)),
        AdvertisementJewel => row.ReturnAmount + Math.Clamp(purchaseCount / 10, 0, 10),
        BlessingJewelPackage when IsExistReward() => 300,
        CashToJewel1 => CashJewels(500),
        CashToJewel2 => CashJewels(2500),
        CashToJewel3 => CashJewels(5200),
        CashToJewel4 => CashJewels(17_000),
        CashToJewel5 => CashJewels(40_000),
        CashToJewel6 => CashJewels(110_000),
        _ => row.ReturnAmount,
    };

    int GetFreeGold()
    {
        if (!GameManager.inited)
            return MinFreeGold;
        int gold = MinFreeGold * (user.GetClearedRealMaxStageLevel(eStageMode.Forest) / StagesPerFreeGold + 1);
        return (int)MathF.Ceiling(gold + gold * GuildBonus(eMasterResearchType.StoreFreeGoldAmountIncrease));
    }

    /// <summary>The guild is only known once the game runs.</summary>
    static float GuildBonus(eMasterResearchType research) => GameManager.inited ? user.userGuildData.GetMasterEffectValue(research) : 0f;

    int CashJewels(int existReward) =>
        !IsExistReward() ? row.ReturnAmount : DataManager.GetServerGroup() < 3 ? 3 * existReward : existReward;

    /// <summary>Grows with all that was ever bought, up to a share of the amount that was given so far.</summary>
    int GetBonus() => storeItemID switch
    {
        CashToJewel1 => 40,
        CashToJewel2 => 160,
        CashToJewel3 => 400,
        CashToJewel4 => GrowingBonus(800, totalPurchaseCount * 400f / 3f, 2),
        CashToJewel5 => GrowingBonus(1700, totalPurchaseCount * 1000f * 0.5f, 2),
        CashToJewel6 => GrowingBonus(5000, totalPurchaseCount * 2000f / 1.5f, 3),
        _ => 0,
    };

    int GrowingBonus(int first, float growth, int limit) => first + 2 * (int)Util.Clamp(Util.ToLong(growth), 0, limit * returnAmount);
}
