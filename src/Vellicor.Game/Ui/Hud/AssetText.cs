namespace Vellicor.Game;

/// <summary>Amounts as the player reads them.</summary>
static class AssetText
{
    /// <summary>"12.3b"; of tickets also how many can be held: "3/5".</summary>
    public static string Short(eAssetType asset, long amount) => OfTicket(asset, amount) ?? amount.ToAbbFormat();

    public static string Full(eAssetType asset, long amount) => OfTicket(asset, amount) ?? amount.ToNumberFormat();

    static string? OfTicket(eAssetType asset, long amount) => UserData.IsTicket(asset)
        ? $"{amount}/{DataManager.Instance.userData.userSaveData.GetMaxTicketCount(asset)}"
        : null;
}
