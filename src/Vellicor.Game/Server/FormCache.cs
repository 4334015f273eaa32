namespace Vellicor.Game;

/// <summary>
/// The forms that were posted to the server for the latest requests of each kind. If a request is repeated with the same data, its form needn't
/// be compressed again.
/// </summary>
sealed class FormCache
{
    const int MaxFormsPerMode = 5;

    readonly Dictionary<eServerAPIType, List<(string? Data, WWWForm Form)>> forms = [];

    /// <summary>The account and guild whose numbers the cached forms contain.</summary>
    (int MainServer, int Server, int Slot, int UserNo, int GuildNo) owner;

    public WWWForm? Find(eServerAPIType apiType, string? data)
    {
        ClearForOtherAccount();
        return forms.TryGetValue(apiType, out var formsOfMode) ? formsOfMode.Find(entry => entry.Data == data).Form : null;
    }

    /// <summary>Adds the form of a request. If the cache has too many forms for this kind of request, the oldest one is removed.</summary>
    public void Add(eServerAPIType apiType, string? data, WWWForm form)
    {
        if (!forms.TryGetValue(apiType, out var formsOfMode))
            forms[apiType] = formsOfMode = [];
        if (formsOfMode.Count >= MaxFormsPerMode)
            formsOfMode.RemoveAt(0);
        formsOfMode.Add((data, form));
    }

    /// <summary>Clears the cache when the player has changed the account or the guild, because most forms contain their numbers.</summary>
    void ClearForOtherAccount()
    {
        var currentOwner = (DataManager.GetMainServer(), DataManager.GetServer(), DataManager.GetSlot(), DataManager.GetUserNo(), FormFields.GetGuildNo());
        if (owner == currentOwner)
            return;
        owner = currentOwner;
        forms.Clear();
    }
}
