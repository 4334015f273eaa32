namespace Vellicor.Game;

/// <summary>Forms that may be posted again, so that a repeated question is packed only once.</summary>
sealed class FormCache
{
    const int Longest = 5;

    readonly Dictionary<eServerAPIType, List<(string? Data, WWWForm Form)>> forms = [];
    (int, int, int, int, int) owner;

    public WWWForm? Find(eServerAPIType apiType, string? data)
    {
        ForgetOthers();
        return forms.TryGetValue(apiType, out var kept) ? kept.Find(entry => entry.Data == data).Form : null;
    }

    /// <summary>The oldest form of the mode gives way.</summary>
    public void Add(eServerAPIType apiType, string? data, WWWForm form)
    {
        if (!forms.TryGetValue(apiType, out var kept))
            forms[apiType] = kept = [];
        if (kept.Count >= Longest)
            kept.RemoveAt(0);
        kept.Add((data, form));
    }

    /// <summary>Forms speak for one account and its guild.</summary>
    void ForgetOthers()
    {
        var now = (DataManager.GetMainServer(), DataManager.GetServer(), DataManager.GetSlot(), DataManager.GetUserNo(), FormFields.CurrentGuild());
        if (owner == now)
            return;
        owner = now;
        forms.Clear();
    }
}
