namespace Vellicor.Game;

/// <summary>Dungeon and PvP tickets. They refill one by one until the player has their maximum.</summary>
public sealed partial class UserSaveData
{
    /// <summary>Seconds until the next ticket comes, without bonuses.</summary>
    public const int UsualSecondsPerTicket = 1800;

    static DataManager dataManager => DataManager.Instance;

    /// <summary>
    /// Adds the tickets that have refilled since the last call. After a long absence, this can be as many as the maximum, in addition to the present tickets.
    /// </summary>
    public void UpdateTicket(eAssetType ticket)
    {
        // The guild's research can raise the maximum. It is loaded after the player's record, so the maximum of a guild member isn't known at once.
        bool isGuildBonusKnown = guildNo == 0 || dataManager.userData.userGuildData.IsResearchLoaded;
        if (!GameManager.HasGameBegun || !isGuildBonusKnown)
            return;
        if (IsTicketFull(ticket))
        {
            ClearStartOfNextTicket(ticket);
            return;
        }

        long elapsedSeconds = GetSecondsSince(GetStartOfNextTicket(ticket));
        int secondsPerTicket = GetSecondsPerTicket();
        long ticketsByTime = Math.Max(elapsedSeconds / secondsPerTicket, 0);
        long maxNewTicketsAtOnce = GetMaxTicketCount(ticket);
        long newTickets = Math.Min(ticketsByTime, maxNewTicketsAtOnce);
        if (newTickets < 1)
            return;

        long elapsedForNextTicket = elapsedSeconds - newTickets * secondsPerTicket;
        string startOfNextTicket = Util.GetAddTime(-elapsedForNextTicket);
        SetStartOfNextTicket(ticket, startOfNextTicket);
        dataManager.UpdateAsset(ticket, newTickets);
        dataManager.StartSave(evenDuringPause: false, showsResult: false, forceSaveToServer: false);
    }

    /// <summary>The number of tickets up to which they refill by themselves, with the bonus of the guild.</summary>
    public int GetMaxTicketCount(eAssetType ticket)
    {
        bool isPvP = ticket == eAssetType.PvPTicket;
        int ownMax = isPvP ? maxPvPTicketCount : maxDungeonTicketCount;
        eMasterResearchType research = isPvP ? eMasterResearchType.PvPTicketMaxHoldIncrease : eMasterResearchType.DungeonTicketMaxHoldIncrease;
        return ownMax + (int)dataManager.userData.userGuildData.GetMasterResearchBonus(research);
    }

    public bool IsTicketFull(eAssetType ticket) => dataManager.GetAssetAmount(ticket) >= GetMaxTicketCount(ticket);

    /// <summary>The time at which the next ticket began to refill. If none is stored, stores the present time.</summary>
    public string GetStartOfNextTicket(eAssetType ticket)
    {
        ref string time = ref GetStartOfNextTicketField(ticket);
        if (time.Length == 0)
            time = Util.Now();
        return time;
    }

    void SetStartOfNextTicket(eAssetType ticket, string time) => GetStartOfNextTicketField(ticket) = time;

    public void ClearStartOfNextTicket(eAssetType ticket) => SetStartOfNextTicket(ticket, "");

    /// <summary>Seconds that a ticket takes to refill, with the bonus of the guild.</summary>
    public int GetSecondsPerTicket() =>
        UsualSecondsPerTicket - (int)Util.ToLong(UsualSecondsPerTicket * dataManager.userData.userGuildData.guildInfo.GetTicketChargingDecrease());

    /// <summary>The progress of the next ticket from 0 to 1.</summary>
    public float GetProgressToCreateTicket(eAssetType ticket) =>
        IsTicketFull(ticket) ? 1f : Math.Clamp((float)GetSecondsSince(GetStartOfNextTicket(ticket)) / GetSecondsPerTicket(), 0f, 1f);

    /// <summary>The remaining time until the next ticket: "Max", "28m" or "45s".</summary>
    public string GetRemainTimeToCreateTicket(eAssetType ticket) => GetRemainTimeText(ticket, (minutes, seconds) =>
        minutes > 0 ? Locale.Text("{0}m", minutes) : Locale.Text("{0}s", seconds));

    /// <summary>The remaining time until the next ticket: "Max" or "28m 5s".</summary>
    public string GetRemainTimeToCreateTicketSec(eAssetType ticket) => GetRemainTimeText(ticket, (minutes, seconds) =>
        $"{Locale.Text("{0}m", minutes)} {Locale.Text("{0}s", seconds)}");

    /// <param name="toText">Converts the remaining minutes and seconds to a text.</param>
    string GetRemainTimeText(eAssetType ticket, Func<long, long, string> toText)
    {
        if (IsTicketFull(ticket))
            return Locale.Text("Max");
        long seconds = GetSecondsPerTicket() - GetSecondsSince(GetStartOfNextTicket(ticket));
        return seconds < 0 ? Locale.Text("{0}s", 0) : toText(seconds / Util.MinuteSeconds, seconds % Util.MinuteSeconds);
    }

    /// <summary>The field that stores since when the next ticket is refilling. Empty while the player has the maximum.</summary>
    ref string GetStartOfNextTicketField(eAssetType ticket)
    {
        if (ticket == eAssetType.PvPTicket)
            return ref pvpTicketCrateTime;
        return ref dungeonTicketCrateTime;
    }
}
