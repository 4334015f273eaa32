namespace Vellicor.Game;

/// <summary>The latest forms of each mode. A request that is repeated with the same data needn't be compressed again.</summary>
sealed class FormCache
{
    const int MaxFormsPerMode = 5;

    readonly Dictionary<eServerAPIType, List<(string? Data, WWWForm Form)>> forms = [];

    /// <summary>The account and guild that the cached forms were made for.</summary>
    (int MainServer, int Server, int Slot, int UserNo, int GuildNo) owner;

    public WWWForm? Find(eServerAPIType apiType, string? data)
    {
        ClearForOtherAccount();
        return forms.TryGetValue(apiType, out var formsOfMode) ? formsOfMode.Find(entry => entry.Data == data).Form : null;
    }

    /// <summary>Adds a form, and removes the mode's oldest one when there are too many.</summary>
    public void Add(eServerAPIType apiType, string? data, WWWForm form)
    {
        if (!forms.TryGetValue(apiType, out var formsOfMode))
            forms[apiType] = formsOfMode = [];
        if (formsOfMode.Count >= MaxFormsPerMode)
            formsOfMode.RemoveAt(0);
        formsOfMode.Add((data, form));
    }

    /// <summary>Clears the cache when the player has changed the account or the guild, which most forms name.</summary>
    void ClearForOtherAccount()
    {
        var currentOwner = (DataManager.GetMainServer(), DataManager.GetServer(), DataManager.GetSlot(), DataManager.GetUserNo(), FormFields.GetGuildNo());
        if (owner == currentOwner)
            return;
        owner = currentOwner;
        forms.Clear();
    }
}
