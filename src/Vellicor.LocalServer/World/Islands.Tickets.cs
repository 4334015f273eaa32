namespace Vellicor.LocalServer;

/// <summary>The tickets with which the player fights for islands and leaves a season. Bought tickets lie in the player's save, free ones only here.</summary>
sealed partial class Islands
{
    /// <summary>How many free tickets for leaving a season the player gets with each season.</summary>
    public const int FreeCancelTickets = CommonDefinition.ISLAND_CANCEL_TICKET_COUNT_PER_SEASON;

    /// <summary>How many free tickets for battles the player gets each day.</summary>
    const int FreeBattleTickets = CommonDefinition.ISLAND_TICKET_COUNT_PER_DAY;

    /// <summary>
    /// Copies the numbers of bought tickets from a save that the game loads, so that no ticket is lost together with an answer. If that save doesn't know yet
    /// that the player has left the season, the bought ticket for leaving is subtracted.
    /// </summary>
    public static void CopyTicketsFromSave(RequestContext context, UserSaveDataOrgClass savedPlayer)
    {
        Islands islands = GetCurrent(context);
        IslandPart playerPart = islands.PlayerPart;
        playerPart.boughtBattles = savedPlayer.islandTicketPurchase;
        playerPart.boughtCancels = savedPlayer.islandParticipantTicketPurchase;

        bool hasLeftWithBoughtTicket = playerPart.leftAfter != 0 && !playerPart.participates;
        bool isLeavingUnsaved = hasLeftWithBoughtTicket && savedPlayer.participateIsland;
        if (isLeavingUnsaved)
            playerPart.boughtCancels--;
        islands.Store();
    }

    /// <summary>Pays for a battle. Free tickets are used first.</summary>
    /// <returns>Whether a bought ticket was used.</returns>
    /// <exception cref="Refusal">No ticket is left.</exception>
    public bool PayForBattle()
    {
        NoteParticipation();
        int newestSave = Saves.GetNewestId(context);
        bool isLastBattleSaved = PlayerPart.paidAfter != newestSave;
        // The server may not have heard of the latest purchase, but the save knows it.
        if (PlayerPart.boughtBattles == 0 && isLastBattleSaved)
            PlayerPart.boughtBattles = context.Player.islandTicketPurchase;

        bool usedBoughtTicket = UseTicket(ref PlayerPart.freeBattles, ref PlayerPart.boughtBattles);
        PlayerPart.NoteBattle(newestSave, context.IdempotencyKey, usedBoughtTicket);
        return usedBoughtTicket;
    }

    /// <summary>Pays for leaving the season. A free ticket is used first.</summary>
    /// <returns>Whether a bought ticket was used.</returns>
    /// <exception cref="Refusal">No ticket is left.</exception>
    public bool PayForLeaving()
    {
        int newestSave = Saves.GetNewestId(context);
        bool isLastLeavingSaved = PlayerPart.leftAfter != newestSave;
        // The server may not have heard of the latest purchase, but the save knows it.
        if (PlayerPart.boughtCancels == 0 && isLastLeavingSaved)
            PlayerPart.boughtCancels = context.Player.islandParticipantTicketPurchase;

        bool usedBoughtTicket = UseTicket(ref PlayerPart.freeCancels, ref PlayerPart.boughtCancels);
        PlayerPart.leftAfter = usedBoughtTicket ? newestSave : 0;
        return usedBoughtTicket;
    }

    /// <summary>
    /// Called when the game reports that it never got the answer to a request that started a battle. Then even the newest save doesn't contain the battle.
    /// </summary>
    /// <param name="idempotencyKey">The key of the request without an answer.</param>
    public static void MarkBattleUnsaved(RequestContext context, string idempotencyKey)
    {
        var playerPart = State.Read<IslandPart>(context);
        bool isLastBattle = playerPart.paidAfter != 0 && playerPart.paidKey == idempotencyKey;
        if (!isLastBattle)
            return;
        playerPart.paidAfter = Saves.GetNewestId(context);
        State.Write(context, playerPart);
    }

    /// <summary>
    /// Undoes the last battle if no save contains it, and gives its ticket back. The game saves as soon as a battle starts. So without a save, the game was
    /// closed before the battle could begin.
    /// </summary>
    public static void UndoUnsavedBattle(RequestContext context)
    {
        Islands islands = GetCurrent(context);
        IslandPart playerPart = islands.PlayerPart;
        if (!playerPart.IsLastBattleUnsaved(Saves.GetNewestId(context)))
            return;

        foreach (Match match in Match.GetUnsaved(context, MatchKind.Island))
            match.Delete(context);
        playerPart.fights.Clear();
        playerPart.CloseLastBattle();
        bool usedBoughtTicket = playerPart.paidBought;
        islands.AddTickets(eIslandTicketType.Battle, isBought: usedBoughtTicket, count: 1);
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
    static bool UseTicket(ref int freeTickets, ref int boughtTickets)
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
