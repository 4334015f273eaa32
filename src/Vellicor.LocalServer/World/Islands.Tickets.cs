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
        Islands islands = LoadAndUpdate(context);
        IslandPart playerPart = islands.PlayerPart;
        int ticketsForBattles = savedPlayer.islandTicketPurchase;
        int ticketsForLeaving = savedPlayer.islandParticipantTicketPurchase;
        bool wasTicketUsedSinceSave = playerPart.HasLeftWithBoughtTicket && savedPlayer.participateIsland;
        if (wasTicketUsedSinceSave)
            ticketsForLeaving--;

        playerPart.boughtBattles = ticketsForBattles;
        playerPart.boughtCancels = ticketsForLeaving;
        islands.Store();
    }

    /// <summary>
    /// Pays for a battle. Free tickets are used first. If the server knows of no bought ticket, it looks for one in the newest save, because it may not have
    /// heard of the latest purchase.
    /// </summary>
    /// <returns>Whether a bought ticket was used.</returns>
    /// <exception cref="Refusal">No ticket is left.</exception>
    public bool PayForBattle()
    {
        LockHoldersAndStore();
        int newestSaveId = Saves.GetNewestId(context);
        ref int boughtTickets = ref PlayerPart.boughtBattles;
        ref int freeTickets = ref PlayerPart.freeBattles;
        bool mayHaveMissedPurchase = boughtTickets == 0 && PlayerPart.HasSavedSinceBattle(newestSaveId);
        if (mayHaveMissedPurchase)
            boughtTickets = context.Player.islandTicketPurchase;

        bool needsBoughtTicket = freeTickets <= 0;
        if (needsBoughtTicket)
            UseBoughtTicket(ref boughtTickets);
        else
            freeTickets--;
        PlayerPart.NoteBattle(newestSaveId, context.IdempotencyKey, usedBoughtTicket: needsBoughtTicket);
        return needsBoughtTicket;
    }

    /// <summary>Pays for leaving the season, in the same way as <see cref="PayForBattle"/> does for a battle.</summary>
    /// <returns>Whether a bought ticket was used.</returns>
    /// <exception cref="Refusal">No ticket is left.</exception>
    public bool PayForLeaving()
    {
        int newestSaveId = Saves.GetNewestId(context);
        ref int boughtTickets = ref PlayerPart.boughtCancels;
        ref int freeTickets = ref PlayerPart.freeCancels;
        bool mayHaveMissedPurchase = boughtTickets == 0 && PlayerPart.HasSavedSinceLeaving(newestSaveId);
        if (mayHaveMissedPurchase)
            boughtTickets = context.Player.islandParticipantTicketPurchase;

        bool needsBoughtTicket = freeTickets <= 0;
        if (needsBoughtTicket)
            UseBoughtTicket(ref boughtTickets);
        else
            freeTickets--;
        PlayerPart.NoteLeaving(newestSaveId, usedBoughtTicket: needsBoughtTicket);
        return needsBoughtTicket;
    }

    /// <summary>
    /// Called when the game reports that it never got the answer to a request that started a battle. Then even the newest save doesn't contain the battle.
    /// </summary>
    /// <param name="idempotencyKey">The key of the request without an answer.</param>
    public static void MarkBattleUnsavedIfStartedBy(RequestContext context, string idempotencyKey)
    {
        var playerPart = State.Read<IslandPart>(context);
        if (!playerPart.IsLastBattleStartedBy(idempotencyKey))
            return;
        playerPart.MarkLastBattleUnsaved(Saves.GetNewestId(context));
        State.Write(context, playerPart);
    }

    /// <summary>
    /// Undoes the last battle if no save contains it, and gives its ticket back. The game saves as soon as a battle starts. So without a save, the game was
    /// closed before the battle could begin.
    /// </summary>
    public static void UndoUnsavedBattle(RequestContext context)
    {
        Islands islands = LoadAndUpdate(context);
        IslandPart playerPart = islands.PlayerPart;
        if (!playerPart.IsLastBattleUnsaved(Saves.GetNewestId(context)))
            return;

        foreach (Match match in Match.GetUnsavedWithoutWin(context, MatchKind.Island))
            match.Delete(context);
        playerPart.fights.Clear();
        bool wasPaidWithBoughtTicket = playerPart.paidBought;
        playerPart.CloseLastBattle();
        islands.AddTickets(eIslandTicketType.Battle, isBought: wasPaidWithBoughtTicket, count: 1);
    }

    /// <summary>Adds tickets that were bought, or that were given back for a battle that didn't take place.</summary>
    public void AddTickets(eIslandTicketType ticketType, bool isBought, int count)
    {
        bool isForBattles = ticketType == eIslandTicketType.Battle;
        if (isForBattles && isBought)
            PlayerPart.boughtBattles += count;
        else if (isForBattles)
            PlayerPart.freeBattles += count;
        else if (isBought)
            PlayerPart.boughtCancels += count;
        else
            PlayerPart.freeCancels += count;
        Store();
    }

    /// <exception cref="Refusal">No ticket is left.</exception>
    static void UseBoughtTicket(ref int boughtTickets)
    {
        if (boughtTickets <= 0)
            throw new Refusal("No ticket is left.");
        boughtTickets--;
    }
}
