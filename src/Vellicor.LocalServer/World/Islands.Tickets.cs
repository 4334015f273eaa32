namespace Vellicor.LocalServer;

/// <summary>The tickets with which the player fights for islands and leaves a season. Bought tickets lie in the player's save, free ones only here.</summary>
sealed partial class Islands
{
    /// <summary>How many free tickets for leaving a season the player gets with each season.</summary>
    public const int FreeCancelTickets = CommonDefinition.ISLAND_CANCEL_TICKET_COUNT_PER_SEASON;

    /// <summary>How many free tickets for battles the player gets each day.</summary>
    const int FreeBattleTickets = CommonDefinition.ISLAND_TICKET_COUNT_PER_DAY;

    /// <summary>
    /// Takes over the bought tickets from a save that the game loads, so that no ticket is lost together with an answer. If that save doesn't know yet that
    /// the player has left the season, the bought ticket for it is taken off.
    /// </summary>
    public static void TakeTicketsFromSave(RequestContext context, UserSaveDataOrgClass player)
    {
        Islands islands = GetCurrent(context);
        IslandPart playerPart = islands.PlayerPart;
        playerPart.boughtBattles = player.islandTicketPurchase;
        playerPart.boughtCancels = player.islandParticipantTicketPurchase;
        bool hasLeftWithBoughtTicket = playerPart.leftAfter != 0 && !playerPart.participates;
        if (hasLeftWithBoughtTicket && player.participateIsland)
            playerPart.boughtCancels--;
        islands.Store();
    }

    /// <summary>Pays for a battle. Free tickets are used first.</summary>
    /// <returns>Whether a bought ticket was used.</returns>
    /// <exception cref="Refusal">No ticket is left.</exception>
    public bool PayForBattle()
    {
        FixHolders(takesPart: true);
        int newestSave = Saves.GetNewestId(context);
        // The server may not have heard of the latest purchase, but the save knows it.
        if (PlayerPart.boughtBattles == 0 && PlayerPart.paidAfter != newestSave)
            PlayerPart.boughtBattles = context.Player.islandTicketPurchase;
        PlayerPart.paidAfter = newestSave;
        PlayerPart.paidKey = context.IdempotencyKey;
        PlayerPart.paidBought = Pay(ref PlayerPart.freeBattles, ref PlayerPart.boughtBattles);
        return PlayerPart.paidBought;
    }

    /// <summary>Pays for leaving the season. A free ticket is used first.</summary>
    /// <returns>Whether a bought ticket was used.</returns>
    /// <exception cref="Refusal">No ticket is left.</exception>
    public bool PayForLeaving()
    {
        int newestSave = Saves.GetNewestId(context);
        // The server may not have heard of the latest purchase, but the save knows it.
        if (PlayerPart.boughtCancels == 0 && PlayerPart.leftAfter != newestSave)
            PlayerPart.boughtCancels = context.Player.islandParticipantTicketPurchase;
        bool isBought = Pay(ref PlayerPart.freeCancels, ref PlayerPart.boughtCancels);
        PlayerPart.leftAfter = isBought ? newestSave : 0;
        return isBought;
    }

    /// <summary>
    /// Notes that even the newest save doesn't know of the last battle, because the answer to the request that started it got lost.
    /// </summary>
    /// <param name="idempotencyKey">The key of that request.</param>
    public static void MarkBattleUnsaved(RequestContext context, string idempotencyKey)
    {
        var playerPart = State.Read<IslandPart>(context);
        if (playerPart.paidAfter == 0 || playerPart.paidKey != idempotencyKey)
            return;
        playerPart.paidAfter = Saves.GetNewestId(context);
        State.Write(context, playerPart);
    }

    /// <summary>
    /// Undoes a battle of which no save knows, and gives its ticket back. The game saves as soon as a battle starts, so it must have ended before the battle
    /// could begin.
    /// </summary>
    public static void UndoUnsavedBattle(RequestContext context)
    {
        Islands islands = GetCurrent(context);
        IslandPart playerPart = islands.PlayerPart;
        if (playerPart.paidAfter == 0 || playerPart.paidAfter != Saves.GetNewestId(context))
            return;
        foreach (Match match in Match.GetUnsaved(context, MatchKind.Island))
            match.Delete(context);
        playerPart.fights.Clear();
        playerPart.paidAfter = 0;
        islands.AddTickets(eIslandTicketType.Battle, playerPart.paidBought, count: 1);
    }

    /// <summary>Adds tickets that were bought, or that were given back for a battle that didn't take place.</summary>
    public void AddTickets(eIslandTicketType ticketType, bool isBought, int count)
    {
        bool isForBattle = ticketType == eIslandTicketType.Battle;
        if (isForBattle && isBought)
            PlayerPart.boughtBattles += count;
        else if (isForBattle)
            PlayerPart.freeBattles += count;
        else if (isBought)
            PlayerPart.boughtCancels += count;
        else
            PlayerPart.freeCancels += count;
        Store();
    }

    /// <returns>Whether a bought ticket was used.</returns>
    static bool Pay(ref int freeTickets, ref int boughtTickets)
    {
        if (freeTickets > 0)
        {
            freeTickets--;
            return false;
        }
        if (boughtTickets <= 0)
            throw new Refusal("No ticket is left.");
        boughtTickets--;
        return true;
    }
}
