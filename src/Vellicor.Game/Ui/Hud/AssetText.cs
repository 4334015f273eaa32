namespace Vellicor.Game;

/// <summary>Amounts as the player reads them.</summary>
static class AssetText
{
    /// <summary>"12.3b"; of tickets also how many can be held: "3/5".</summary>
    public static string GetShort(eAssetType asset, long amount) => GetTicketText(asset, amount) ?? amount.ToAbbFormat();

    public static string GetFull(eAssetType asset, long amount) => GetTicketText(asset, amount) ?? amount.ToNumberFormat();

    static string? GetTicketText(eAssetType asset, long amount) => UserData.IsTicket(asset)
        ? $"{amount}/{DataManager.Instance.userData.userSaveData.GetMaxTicketCount(asset)}"
        : null;
}
