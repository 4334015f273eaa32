namespace Vellicor.Game;

/// <summary>Formats amounts of assets. Tickets refill by themselves up to a maximum, which their text also contains: "3/5".</summary>
static class AssetText
{
    /// <summary>Returns the abbreviated amount, for example "12.3b".</summary>
    public static string GetShort(eAssetType asset, long amount) => GetTicketText(asset, amount) ?? amount.ToAbbFormat();

    /// <summary>Returns the amount with all its digits.</summary>
    public static string GetFull(eAssetType asset, long amount) => GetTicketText(asset, amount) ?? amount.ToNumberFormat();

    /// <summary>For a ticket, returns the amount with the highest number to which tickets refill, such as "3/10". Returns null for all other assets.</summary>
    static string? GetTicketText(eAssetType asset, long amount)
    {
        if (!UserData.IsTicket(asset))
            return null;
        return $"{amount}/{DataManager.Instance.userData.userSaveData.GetMaxTicketCount(asset)}";
    }
}
