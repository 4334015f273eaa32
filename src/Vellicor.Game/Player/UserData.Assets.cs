using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>What the player holds. The record keeps twice each amount: only these methods and the data manager's know.</summary>
public sealed partial class UserData
{
    /// <summary>The highest amount that can be doubled.</summary>
    public const long MaxAssetAmount = long.MaxValue / 2;

    /// <summary>Doubled, as the record keeps it.</summary>
    const long MaxTickets = 100;

    const int MaxTicketsThatGrow = 7, MaxIslandTickets = 999;

    /// <summary>0 for what isn't held as an amount, such as an item.</summary>
    public long GetAssetAmount(eAssetType assetType) => IsStoredAsset(assetType) ? userSaveData.asset[(int)assetType] / 2 : 0;

    /// <summary>Only for <see cref="DataManager.UpdateAsset"/>.</summary>
    /// <param name="amount">Twice what is added.</param>
    internal void AddHalf(eAssetType assetType, long amount)
    {
        if (!IsStoredAsset(assetType))
            return;
        ref long held = ref userSaveData.asset[(int)assetType];
        long most = IsTicket(assetType) ? MaxTickets : long.MaxValue;
        held = Math.Clamp(SaturatingMath.Add(held, amount), 0, most);
    }

    public static bool IsStoredAsset(eAssetType assetType) => (uint)assetType < (uint)Max;

    /// <summary>Of these only so many can be held.</summary>
    internal static bool IsTicket(eAssetType assetType) => assetType is DungeonTicket or PvPTicket;

    /// <summary>So many more tickets can be held.</summary>
    internal long GetRoomForTickets(eAssetType ticket) => Math.Max(0, MaxTickets / 2 - GetAssetAmount(ticket));

    public void SetMaxDungeonTicket(int count) => userSaveData.maxDungeonTicketCount = Math.Clamp(count, 0, MaxTicketsThatGrow);
    public void SetMaxPvPTicket(int count) => userSaveData.maxPvPTicketCount = Math.Clamp(count, 0, MaxTicketsThatGrow);

    public int GetTotalIslandTicketCount(eIslandTicketType ticketType) =>
        IslandTickets(ticketType, purchased: false) + IslandTickets(ticketType, purchased: true);

    public bool IsEnoughIslandTicket(eIslandTicketType ticketType) => GetTotalIslandTicketCount(ticketType) != 0;

    /// <param name="purchasedTicket">Of battle tickets, whether a bought one goes. Of the others the free ones always go first.</param>
    public void ConsumeIslandTicket(eIslandTicketType ticketType, bool purchasedTicket)
    {
        bool purchased = ticketType == eIslandTicketType.Battle ? purchasedTicket : userSaveData.islandParticipantTicket <= 0;
        ref int held = ref IslandTickets(ticketType, purchased);
        held = Math.Clamp(held - 1, 0, MaxIslandTickets);
        WorldMapIsland.Instance.UpdateTicketLabel();
    }

    public void IncreaseIslandTicket(eIslandTicketType ticketType, bool purchased, int increaseAmount)
    {
        IslandTickets(ticketType, purchased) += increaseAmount;
        WorldMapIsland.Instance.UpdateTicketLabel();
    }

    public void IncreaseIslandPurchasedTicket(eIslandTicketType ticketType, int increaseCount) =>
        IncreaseIslandTicket(ticketType, purchased: true, increaseCount);

    public void AddShieldTime(int plusHour) => userSaveData.AddShieldTime(plusHour);

    public bool IsParticipantIslandNow() => userSaveData.participateIsland;
    public bool IsDominationIslanddNow() => islandData.HasMyIsland();

    ref int IslandTickets(eIslandTicketType ticketType, bool purchased)
    {
        if (ticketType == eIslandTicketType.Battle)
            return ref purchased ? ref userSaveData.islandTicketPurchase : ref userSaveData.islandTicket;
        return ref purchased ? ref userSaveData.islandParticipantTicketPurchase : ref userSaveData.islandParticipantTicket;
    }
}
