using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>The player's currencies and tickets. The record contains each amount multiplied by 2. Only the methods here know this.</summary>
public sealed partial class UserData
{
    /// <summary>
    /// Saves contain the player's currencies multiplied by this number. It must not change, because existing saves would then be read wrongly.
    /// </summary>
    const int FactorOfSaveFormat = 2;

    /// <summary>The highest amount of a currency. The record stores the doubled amount, which must fit into a long.</summary>
    public const long MaxAssetAmount = long.MaxValue / FactorOfSaveFormat;

    const long MaxTickets = 50;

    /// <summary>The highest number up to which tickets can refill by themselves.</summary>
    internal const int MaxRefilledTickets = 7;

    const int MaxIslandTickets = 999;

    /// <summary>How much the player has of a currency or ticket. 0 for other kinds of assets, such as items.</summary>
    public long GetAssetAmount(eAssetType assetType) => IsStoredAsset(assetType) ? userSaveData.asset[(int)assetType] / FactorOfSaveFormat : 0;

    /// <summary>Adds an amount to a currency, or subtracts it when it is negative. Only <see cref="DataManager.UpdateAsset"/> may call this.</summary>
    internal void ChangeAssetAmount(eAssetType assetType, long change)
    {
        if (!IsStoredAsset(assetType))
            return;
        long storedChange = FactorOfSaveFormat * Math.Clamp(change, -MaxAssetAmount, MaxAssetAmount);
        ref long storedAmount = ref userSaveData.asset[(int)assetType];
        long maxStoredAmount = IsTicket(assetType) ? FactorOfSaveFormat * MaxTickets : long.MaxValue;
        storedAmount = Math.Clamp(SaturatingMath.Add(storedAmount, storedChange), 0, maxStoredAmount);
    }

    /// <summary>Whether the player's record stores an amount of this asset.</summary>
    public static bool IsStoredAsset(eAssetType assetType) => assetType is >= 0 and < Max;

    /// <summary>Whether the player can only own a limited number of this asset.</summary>
    internal static bool IsTicket(eAssetType assetType) => assetType is DungeonTicket or PvPTicket;

    internal long GetRoomForTickets(eAssetType ticket) => Math.Max(0, MaxTickets - GetAssetAmount(ticket));

    public void SetMaxDungeonTicket(int count) => userSaveData.maxDungeonTicketCount = Math.Clamp(count, 0, MaxRefilledTickets);
    public void SetMaxPvPTicket(int count) => userSaveData.maxPvPTicketCount = Math.Clamp(count, 0, MaxRefilledTickets);

    public int GetTotalIslandTicketCount(eIslandTicketType ticketType) =>
        GetIslandTicketField(ticketType, purchased: false) + GetIslandTicketField(ticketType, purchased: true);

    public bool IsEnoughIslandTicket(eIslandTicketType ticketType) => GetTotalIslandTicketCount(ticketType) != 0;

    /// <summary>Uses up an island ticket.</summary>
    /// <param name="usesPurchasedBattleTicket">
    /// Whether to use a bought battle ticket. Ignored for participation tickets, of which free ones are always used first.
    /// </param>
    public void ConsumeIslandTicket(eIslandTicketType ticketType, bool usesPurchasedBattleTicket)
    {
        bool isFreeParticipationTicketLeft = userSaveData.islandParticipantTicket > 0;
        bool usesPurchasedTicket = ticketType == eIslandTicketType.Battle ? usesPurchasedBattleTicket : !isFreeParticipationTicketLeft;

        ref int count = ref GetIslandTicketField(ticketType, usesPurchasedTicket);
        count = Math.Clamp(count - 1, 0, MaxIslandTickets);
        WorldMapIsland.Instance.UpdateTicketLabels();
    }

    public void IncreaseIslandTicket(eIslandTicketType ticketType, bool purchased, int increaseAmount)
    {
        GetIslandTicketField(ticketType, purchased) += increaseAmount;
        WorldMapIsland.Instance.UpdateTicketLabels();
    }

    public void IncreaseIslandPurchasedTicket(eIslandTicketType ticketType, int increaseCount) =>
        IncreaseIslandTicket(ticketType, purchased: true, increaseCount);

    public void AddShieldTime(int plusHour) => userSaveData.AddShieldTime(plusHour);

    public bool IsParticipantIslandNow() => userSaveData.participateIsland;
    public bool IsDominationIslandNow() => islandData.HasMyIsland();

    /// <summary>The field that stores the number of these tickets.</summary>
    ref int GetIslandTicketField(eIslandTicketType ticketType, bool purchased)
    {
        if (ticketType == eIslandTicketType.Battle)
            return ref purchased ? ref userSaveData.islandTicketPurchase : ref userSaveData.islandTicket;
        return ref purchased ? ref userSaveData.islandParticipantTicketPurchase : ref userSaveData.islandParticipantTicket;
    }
}
