namespace Vellicor.Game;

/// <summary>Remembers from one start to the next which tickets the player has run out of, so that the main menu can tell when some are back.</summary>
static class TicketNews
{
    const int RunOut = 0, Told = -1;

    static readonly (eAssetType Ticket, string Key)[] marks = [(eAssetType.PvPTicket, "PTicket"), (eAssetType.DungeonTicket, "DTicket")];

    static Settings Settings => World.Current.Settings;

    internal static void NoteRunOut(eAssetType asset)
    {
        foreach (var (ticket, key) in marks)
            if (ticket == asset)
                Settings.SetInt(key, RunOut);
    }

    /// <summary>Each return is told once.</summary>
    internal static List<eAssetType> TakeReturned()
    {
        List<eAssetType> returned = [];
        foreach (var (ticket, key) in marks)
        {
            if (Settings.GetInt(key, Told) != RunOut || DataManager.Instance.GetAssetAmount(ticket) <= 0)
                continue;
            returned.Add(ticket);
            Settings.SetInt(key, Told);
        }
        return returned;
    }
}
