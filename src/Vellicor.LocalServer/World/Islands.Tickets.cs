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
        Islands islands = UpdateCurrent(context);
        IslandPart playerPart = islands.PlayerPart;
        playerPart.boughtBattles = savedPlayer.islandTicketPurchase;
        playerPart.boughtCancels = savedPlayer.islandParticipantTicketPurchase;

        bool isLeavingMissingInSave = playerPart.HasLeftWithBoughtTicket && savedPlayer.participateIsland;
        if (isLeavingMissingInSave)
            playerPart.boughtCancels--;
        islands.Store();
    }

    /// <summary>Pays for a battle. Free tickets are used first.</summary>
    /// <returns>Whether a bought ticket was used.</returns>
    /// <exception cref="Refusal">No ticket is left.</exception>
    public bool PayForBattle()
    {
        LockHolders();
        int newestSaveId = Saves.GetNewestId(context);
        // The server may not have heard of the latest purchase, but the save knows it.
        if (PlayerPart.boughtBattles == 0 && PlayerPart.HasSavedSinceBattle(newestSaveId))
            PlayerPart.boughtBattles = context.Player.islandTicketPurchase;

        bool needsBoughtTicket = PlayerPart.freeBattles <= 0;
        if (needsBoughtTicket)
            UseBoughtTicket(ref PlayerPart.boughtBattles);
        else
            PlayerPart.freeBattles--;
        PlayerPart.NoteBattle(newestSaveId, context.IdempotencyKey, usedBoughtTicket: needsBoughtTicket);
        return needsBoughtTicket;
    }

    /// <summary>Pays for leaving the season. A free ticket is used first.</summary>
    /// <returns>Whether a bought ticket was used.</returns>
    /// <exception cref="Refusal">No ticket is left.</exception>
    public bool PayForLeaving()
    {
        int newestSaveId = Saves.GetNewestId(context);
        // The server may not have heard of the latest purchase, but the save knows it.
        if (PlayerPart.boughtCancels == 0 && PlayerPart.HasSavedSinceLeaving(newestSaveId))
            PlayerPart.boughtCancels = context.Player.islandParticipantTicketPurchase;

        bool needsBoughtTicket = PlayerPart.freeCancels <= 0;
        if (needsBoughtTicket)
            UseBoughtTicket(ref PlayerPart.boughtCancels);
        else
            PlayerPart.freeCancels--;
        PlayerPart.NoteLeaving(newestSaveId, usedBoughtTicket: needsBoughtTicket);
        return needsBoughtTicket;
    }

    /// <summary>
    /// Called when the game reports that it never got the answer to a request that started a battle. Then even the newest save doesn't contain the battle.
    /// </summary>
    /// <param name="idempotencyKey">The key of the request without an answer.</param>
    public static void MarkBattleUnsaved(RequestContext context, string idempotencyKey)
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
        Islands islands = UpdateCurrent(context);
        IslandPart playerPart = islands.PlayerPart;
        if (!playerPart.IsLastBattleUnsaved(Saves.GetNewestId(context)))
            return;

        foreach (Match match in Match.GetUnsaved(context, MatchKind.Island))
            match.Delete(context);
        playerPart.fights.Clear();
        playerPart.CloseLastBattle();
        bool wasPaidWithBoughtTicket = playerPart.paidBought;
        islands.AddTickets(eIslandTicketType.Battle, isBought: wasPaidWithBoughtTicket, count: 1);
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

    /// <exception cref="Refusal">No ticket is left.</exception>
    static void UseBoughtTicket(ref int boughtTickets)
    {
        if (boughtTickets <= 0)
            throw new Refusal("No ticket is left.");
        boughtTickets--;
    }
}
