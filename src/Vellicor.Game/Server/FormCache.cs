namespace Vellicor.Game;

/// <summary>
/// The forms that were posted to the server for the latest requests of each kind. If a request is repeated with the same data, its form needn't
/// be compressed again.
/// </summary>
sealed class FormCache
{
    const int MaxFormsPerKind = 5;

    readonly Dictionary<eServerAPIType, List<(string? Data, WWWForm Form)>> forms = [];

    /// <summary>The account and guild whose numbers the cached forms contain.</summary>
    (int MainServer, int Server, int Slot, int UserNo, int GuildNo) owner;

    public WWWForm? Find(eServerAPIType apiType, string? data)
    {
        ClearForOtherAccount();
        return forms.TryGetValue(apiType, out var formsOfKind) ? formsOfKind.Find(entry => entry.Data == data).Form : null;
    }

    /// <summary>Adds the form of a request. If the cache has too many forms for this kind of request, the oldest one is removed.</summary>
    public void Add(eServerAPIType apiType, string? data, WWWForm form)
    {
        if (!forms.TryGetValue(apiType, out var formsOfKind))
            forms[apiType] = formsOfKind = [];
        if (formsOfKind.Count >= MaxFormsPerKind)
            formsOfKind.RemoveAt(0);
        formsOfKind.Add((data, form));
    }

    /// <summary>
    /// Clears the cache when the player has changed the account or the guild, because most requests contain the number of the account or the guild.
    /// </summary>
    void ClearForOtherAccount()
    {
        var currentOwner = (DataManager.GetMainServer(), DataManager.GetServer(), DataManager.GetSlot(), DataManager.GetUserNo(), FormFields.GetGuildNo());
        if (owner == currentOwner)
            return;
        owner = currentOwner;
        forms.Clear();
    }
}
