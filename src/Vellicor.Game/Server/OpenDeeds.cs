namespace Vellicor.Game;

/// <summary>
/// Requests that may have been done although nobody knows it, with the keys under which they were sent. Whoever asks for the same again means the
/// same: the key goes out once more, and the server gives the answer that was lost.
/// </summary>
sealed class OpenDeeds
{
    readonly Dictionary<(eServerAPIType, string?), string> keys = [];
    readonly HashSet<string> unanswered = [];

    /// <summary>Of which a save can't know; null when there are none. Should the game end now, the server takes their battles back.</summary>
    public string[]? Unanswered => unanswered.Count > 0 ? [.. unanswered] : null;

    /// <summary>The key of a new request.</summary>
    public string GetKey(eServerAPIType apiType, string? data)
    {
        if (!keys.Remove((apiType, data), out string? key))
            key = Guid.NewGuid().ToString("N");
        unanswered.Add(key);
        return key;
    }

    public void Finish(ServerCall call, bool isAnswered)
    {
        if (isAnswered)
            unanswered.Remove(call.Key!);
        else
            keys[(call.ApiType, call.Data)] = call.Key!;
    }

    /// <summary>Whoever asks for these now means something new.</summary>
    public void Forget(Func<eServerAPIType, string?, bool> which)
    {
        foreach (var deed in keys.Keys.Where(deed => which(deed.Item1, deed.Item2)).ToArray())
            keys.Remove(deed);
    }

    public bool Has(eServerAPIType apiType, string? data) => keys.ContainsKey((apiType, data));
}
