namespace Vellicor.LocalServer;

/// <summary>The tickets with which the player fights for islands and leaves a season. Bought tickets lie in the player's save, free ones only here.</summary>
sealed partial class Islands
{
    public const int FreeTicketsForLeavingPerSeason = CommonDefinition.ISLAND_CANCEL_TICKET_COUNT_PER_SEASON;

    const int FreeBattleTickets = CommonDefinition.ISLAND_TICKET_COUNT_PER_DAY;

    /// <summary>
    /// Called when the game loads a save. The server takes over the numbers of bought tickets from it. If the player has used a bought ticket to leave the
    /// season after that save, this ticket is subtracted.
    /// </summary>
    public static void CopyTicketsFromSave(RequestContext context, UserSaveDataOrgClass savedPlayer)
    {
        Islands islands = LoadAndUpdate(context);
        IslandPart playerPart = islands.PlayerPart;
        int ticketsForBattles = savedPlayer.islandTicketPurchase;
        int ticketsForLeaving = savedPlayer.islandParticipantTicketPurchase;
        bool participatesInSave = savedPlayer.participateIsland;
        bool wasTicketUsedSinceSave = playerPart.HasLeftWithBoughtTicket && participatesInSave;
        if (wasTicketUsedSinceSave)
            ticketsForLeaving--;

        playerPart.SetBoughtTickets(ticketsForBattles, ticketsForLeaving);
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
        bool mayHaveMissedPurchase = PlayerPart.boughtBattles == 0 && PlayerPart.HasSavedSinceBattle(newestSaveId);
        if (mayHaveMissedPurchase)
            PlayerPart.boughtBattles = context.Player.islandTicketPurchase;

        bool usedBoughtTicket = UseTicket(ref PlayerPart.freeBattles, ref PlayerPart.boughtBattles);
        PlayerPart.NoteBattle(newestSaveId, context.IdempotencyKey, usedBoughtTicket);
        return usedBoughtTicket;
    }

    /// <summary>Pays for leaving the season, in the same way as <see cref="PayForBattle"/> does for a battle.</summary>
    /// <returns>Whether a bought ticket was used.</returns>
    /// <exception cref="Refusal">No ticket is left.</exception>
    public bool PayForLeaving()
    {
        int newestSaveId = Saves.GetNewestId(context);
        bool mayHaveMissedPurchase = PlayerPart.boughtCancels == 0 && PlayerPart.HasSavedSinceLeaving(newestSaveId);
        if (mayHaveMissedPurchase)
            PlayerPart.boughtCancels = context.Player.islandParticipantTicketPurchase;

        bool usedBoughtTicket = UseTicket(ref PlayerPart.freeCancels, ref PlayerPart.boughtCancels);
        PlayerPart.NoteLeaving(newestSaveId, usedBoughtTicket);
        return usedBoughtTicket;
    }

    /// <summary>
    /// Called when the game reports that it never got the answer to a request that started a battle. Then even the newest save doesn't contain the battle.
    /// </summary>
    /// <param name="startedBy">The key of the request without an answer. Does nothing if that request hasn't started the last battle.</param>
    public static void MarkBattleMissingInSave(RequestContext context, string startedBy)
    {
        var playerPart = State.Read<IslandPart>(context);
        if (!playerPart.IsLastBattleStartedBy(startedBy))
            return;
        playerPart.MarkLastBattleMissingInSave(Saves.GetNewestId(context));
        State.Write(context, playerPart);
    }

    /// <summary>
    /// Undoes the last battle if no save contains it, and gives its ticket back. The game saves as soon as a battle starts. So without a save, the game was
    /// closed before the battle could begin.
    /// </summary>
    public static void UndoBattleMissingInSave(RequestContext context)
    {
        Islands islands = LoadAndUpdate(context);
        IslandPart playerPart = islands.PlayerPart;
        if (!playerPart.IsLastBattleMissingInSave(Saves.GetNewestId(context)))
            return;

        foreach (Match match in Match.GetUnwonMissingInSave(context, MatchKind.Island))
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
        if (isForBattles)
            PlayerPart.AddTicketsForBattles(isBought, count);
        else
            PlayerPart.AddTicketsForLeaving(isBought, count);
        Store();
    }

    /// <summary>Takes away one free ticket, or a bought one if no free ticket is left.</summary>
    /// <returns>Whether a bought ticket was used.</returns>
    /// <exception cref="Refusal">No ticket is left.</exception>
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
