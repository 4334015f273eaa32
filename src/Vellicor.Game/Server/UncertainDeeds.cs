namespace Vellicor.Game;

/// <summary>
/// The keys of deeds that the server may have done without the game knowing it, since the answer is still missing or was lost. When the player
/// requests the same deed again, it is sent under its old key, and the server repeats the lost answer instead of doing the deed twice.
/// </summary>
sealed class UncertainDeeds
{
    /// <summary>The keys of deeds whose answer was lost.</summary>
    readonly Dictionary<(eServerAPIType ApiType, string? Data), string> keysToRepeat = [];

    /// <summary>The keys of all deeds without an answer: running ones, and those whose answer was lost.</summary>
    readonly HashSet<string> unansweredKeys = [];

    /// <summary>
    /// The keys of all deeds without an answer, or null if there are none. Each save contains them, because the results of these deeds are still missing in it.
    /// If the game ends before the answers come, the server takes back battles that were started by these deeds.
    /// </summary>
    public string[]? UnansweredKeys => unansweredKeys.Count > 0 ? [.. unansweredKeys] : null;

    /// <summary>The key to send a deed under: that of the same deed if its answer was lost, otherwise a new one.</summary>
    public string GetKey(eServerAPIType apiType, string? data)
    {
        if (!keysToRepeat.Remove((apiType, data), out string? key))
            key = Guid.NewGuid().ToString("N");
        unansweredKeys.Add(key);
        return key;
    }

    public void Finish(ServerCall call, bool isAnswered)
    {
        if (isAnswered)
            unansweredKeys.Remove(call.Key!);
        else
            keysToRepeat[(call.ApiType, call.Data)] = call.Key!;
    }

    /// <summary>Lets the next deeds of these kinds count as new ones.</summary>
    public void Forget(Func<eServerAPIType, string?, bool> which)
    {
        foreach (var deed in keysToRepeat.Keys.Where(deed => which(deed.ApiType, deed.Data)).ToArray())
            keysToRepeat.Remove(deed);
    }

    /// <summary>Whether the answer to this deed was lost.</summary>
    public bool Contains(eServerAPIType apiType, string? data) => keysToRepeat.ContainsKey((apiType, data));
}
