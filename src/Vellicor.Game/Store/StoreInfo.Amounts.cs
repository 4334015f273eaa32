using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>Prices, amounts and limits that depend on the main server, the guild, the player's progress or his earlier purchases.</summary>
public sealed partial class StoreInfo
{
    const int MinFreeGold = 100, StagesPerFreeGold = 100;

    static UserData user => DataManager.Instance.userData;

    /// <summary>Computes prices, amounts and limits anew. Called after each purchase and whenever the store opens.</summary>
    public void UpdatePriceAndGoods()
    {
        bonus = GetBonus();
        priceAmount = GetCurrentPrice();
        soldAmount = GetCurrentAmount();
        bool isUnlimited = storeItemID == HonorResetTicket && DataManager.IsFirstMainServer;
        maxPurchaseCount = isUnlimited ? StoreDefinition.Unlimited : definition.Limit;
        packageContents = storeItemID == MonthlyPackage ? CreateMonthlyPackage() : [];
        soldItem = definition.Item.ID == eItemID.None ? null : Reward.Item(definition.Item.ID, definition.Item.Quality, soldAmount);
    }

    float GetCurrentPrice()
    {
        bool isFirstServer = DataManager.IsFirstMainServer;

        return storeItemID switch
        {
            BlessingJewel => purchaseCount switch { < 10 => 100, < 20 => 200, _ => 300 },
            IncreaseMaxCountForDungeonTicket or IncreaseMaxCountForPvPTicket when !isFirstServer => 50 * (purchaseCount + 1),
            HonorResetTicket when isFirstServer => 200,
            GoldBuff or Speed3x when DataManager.IsMainServer1To5 => 500,
            _ => definition.PriceAmount,
        };
    }

    int GetCurrentAmount() => storeItemID switch
    {
        FreeCoin => GetFreeGold(),
        AdvertisementSpeed3X => GetSecondsOfFreeTripleSpeed(),
        AdvertisementJewel => GetFreeJewels(),
        BlessingJewelPackage when GetsMoreForMoney() => 300,
        CashToJewel1 => GetCashJewels(500),
        CashToJewel2 => GetCashJewels(2500),
        CashToJewel3 => GetCashJewels(5200),
        CashToJewel4 => GetCashJewels(17_000),
        CashToJewel5 => GetCashJewels(40_000),
        CashToJewel6 => GetCashJewels(110_000),
        _ => definition.SoldAmount,
    };

    /// <summary>The free gold, which increases with the player's highest stage and with the guild's research.</summary>
    int GetFreeGold()
    {
        if (!GameManager.HasGameBegun)
            return MinFreeGold;
        int gold = MinFreeGold * (user.GetHighestStageEver(eStageMode.Forest) / StagesPerFreeGold + 1);
        return (int)MathF.Ceiling(gold + gold * GetGuildBonus(eMasterResearchType.StoreFreeGoldAmountIncrease));
    }

    /// <summary>Gets the seconds of triple speed that the store's free offer gives. The guild's research increases them.</summary>
    int GetSecondsOfFreeTripleSpeed()
    {
        float secondsFromGuild = definition.SoldAmount * GetGuildBonus(eMasterResearchType.Game3xSpeedDurationIncrease);
        return definition.SoldAmount + (int)MathF.Ceiling(secondsFromGuild);
    }

    /// <summary>
    /// Gets the number of jewels that the store's free offer gives. It grows with the number of times that the player has used this offer, up to a limit.
    /// </summary>
    int GetFreeJewels()
    {
        const int usesPerAddedJewel = 10, maxAddedJewels = 10;
        int addedJewels = Math.Clamp(purchaseCount / usesPerAddedJewel, 0, maxAddedJewels);
        return definition.SoldAmount + addedJewels;
    }

    /// <summary>The effect of a guild research, where 0.1 is 10 % more. 0 before the game has started, because the guild isn't loaded yet.</summary>
    static float GetGuildBonus(eMasterResearchType research) => GameManager.HasGameBegun ? user.userGuildData.GetMasterResearchBonus(research) : 0f;

    /// <summary>Gets the number of jewels in a pack that is sold for real money.</summary>
    /// <param name="increasedAmount">The number for players for whom <see cref="GetsMoreForMoney()"/> is true. On the main servers 1 to 10, these players get
    /// three times as many.</param>
    int GetCashJewels(int increasedAmount)
    {
        if (!GetsMoreForMoney())
            return definition.SoldAmount;
        const int factorOnServers1To10 = 3;
        return DataManager.IsMainServer1To10 ? factorOnServers1To10 * increasedAmount : increasedAmount;
    }

    /// <summary>
    /// Half of the bonus jewels of a pack, because <see cref="GetBonusAmount"/> doubles this number. For the larger packs, the bonus grows with each purchase
    /// up to a limit.
    /// </summary>
    int GetBonus() => storeItemID switch
    {
        CashToJewel1 => 40,
        CashToJewel2 => 160,
        CashToJewel3 => 400,
        CashToJewel4 => GetGrowingBonus(firstBonus: 800, increase: totalPurchaseCount * 400f / 3f, maxIncreaseFactor: 2),
        CashToJewel5 => GetGrowingBonus(firstBonus: 1700, increase: totalPurchaseCount * 1000f * 0.5f, maxIncreaseFactor: 2),
        CashToJewel6 => GetGrowingBonus(firstBonus: 5000, increase: totalPurchaseCount * 2000f / 1.5f, maxIncreaseFactor: 3),
        _ => 0,
    };

    /// <summary>Calculates the result of <see cref="GetBonus"/> for a pack whose bonus grows with each purchase.</summary>
    /// <param name="firstBonus">The result for the first purchase.</param>
    /// <param name="increase">Twice this number is added to the first bonus.</param>
    /// <param name="maxIncreaseFactor">The highest value that counts as the increase, as a multiple of the jewels that the pack contains without a
    /// bonus.</param>
    int GetGrowingBonus(int firstBonus, float increase, int maxIncreaseFactor) =>
        firstBonus + 2 * (int)Util.Clamp(Util.ToLong(increase), 0, maxIncreaseFactor * soldAmount);
}
