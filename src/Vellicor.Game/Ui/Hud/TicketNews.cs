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
                Settings.SetInt(Util.GetOwnKey(key), RunOut);
    }

    /// <summary>Those of which the player hasn't taken note.</summary>
    internal static IEnumerable<eAssetType> GetReturned() => marks.Where(IsBack).Select(mark => mark.Ticket);

    /// <summary>The player has come to where they are used.</summary>
    internal static void TakeNote()
    {
        foreach (var mark in marks.Where(IsBack))
            Settings.SetInt(Util.GetOwnKey(mark.Key), Told);
    }

    static bool IsBack((eAssetType Ticket, string Key) mark) =>
        Settings.GetInt(Util.GetOwnKey(mark.Key), Told) == RunOut && DataManager.Instance.GetAssetAmount(mark.Ticket) > 0;
}
