namespace Vellicor.Game;

/// <summary>Dungeon and PvP tickets come back one by one until their maximum is held.</summary>
public sealed partial class UserSaveData
{
    const int TIME_TO_CREATE_TICKET = 1800;

    static DataManager data => DataManager.Instance;

    /// <summary>Adds the tickets that have become due. After a long absence up to a whole maximum comes on top of what is held.</summary>
    public void UpdateTicket(eAssetType ticket)
    {
        // The guild may let the player hold more; the server tells it late.
        if (!GameManager.inited || guildNo != 0 && !data.userData.userGuildData.IsResearchKnown)
            return;
        if (IsTicketFull(ticket))
        {
            ResetTicketCreateTime(ticket);
            return;
        }
        long elapsed = SecondsSince(GetTicketCreateTime(ticket));
        int interval = GetTimeToCreateTicketTime();
        long added = Math.Min(Math.Max(elapsed / interval, 0), GetMaxTicketCount(ticket));
        if (added < 1)
            return;
        CreateTime(ticket) = Util.GetAddTime(added * interval - elapsed);
        data.UpdateAsset(ticket, added);
        data.ForceSaveData(passCheckPause: false, needToShowResult: false, forceSaveToServer: false);
    }

    public int GetMaxTicketCount(eAssetType ticket)
    {
        (int own, eMasterResearchType research) = ticket == eAssetType.PvPTicket
            ? (maxPvPTicketCount, eMasterResearchType.PvPTicketMaxHoldIncrease)
            : (maxDungeonTicketCount, eMasterResearchType.DungeonTicketMaxHoldIncrease);
        return own + (int)data.userData.userGuildData.GetMasterEffectValue(research);
    }

    public bool IsTicketFull(eAssetType ticket) => data.GetAssetAmount(ticket) >= GetMaxTicketCount(ticket);

    /// <summary>When the ticket on its way was begun. The first question begins it.</summary>
    public string GetTicketCreateTime(eAssetType ticket)
    {
        ref string time = ref CreateTime(ticket);
        if (time.Length == 0)
            time = Util.Now();
        return time;
    }

    public void ResetTicketCreateTime(eAssetType ticket) => CreateTime(ticket) = "";

    /// <summary>Seconds for one ticket.</summary>
    public int GetTimeToCreateTicketTime() =>
        TIME_TO_CREATE_TICKET - (int)Util.ToLong(TIME_TO_CREATE_TICKET * data.userData.userGuildData.guildInfo.GetTicketChargingDecrease());

    public float GetProgressToCreateTicket(eAssetType ticket) =>
        IsTicketFull(ticket) ? 1f : Math.Clamp((float)SecondsSince(GetTicketCreateTime(ticket)) / GetTimeToCreateTicketTime(), 0f, 1f);

    /// <summary>"Max", "28m" or "45s".</summary>
    public string GetRemainTimeToCreateTicket(eAssetType ticket) => GetRemainTimeText(ticket, (minutes, seconds) =>
        minutes > 0 ? Locale.Text("{0}m", minutes) : Locale.Text("{0}s", seconds));

    /// <summary>"Max" or "28m 5s".</summary>
    public string GetRemainTimeToCreateTicketSec(eAssetType ticket) => GetRemainTimeText(ticket, (minutes, seconds) =>
        $"{Locale.Text("{0}m", minutes)} {Locale.Text("{0}s", seconds)}");

    string GetRemainTimeText(eAssetType ticket, Func<long, long, string> text)
    {
        if (IsTicketFull(ticket))
            return Locale.Text("Max");
        long left = GetTimeToCreateTicketTime() - SecondsSince(GetTicketCreateTime(ticket));
        return left < 0 ? Locale.Text("{0}s", 0) : text(left / 60, left % 60);
    }

    ref string CreateTime(eAssetType ticket)
    {
        if (ticket == eAssetType.PvPTicket)
            return ref pvpTicketCrateTime;
        return ref dungeonTicketCrateTime;
    }
}
