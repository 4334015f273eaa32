namespace Vellicor.Game;

/// <summary>
/// Remembers the deeds whose answer from the server is missing. A deed is a request that pays, gives or starts something, so the server mustn't do it
/// twice. When the player requests the same deed again, the game sends it under its old key, and the server only repeats the lost answer.
/// </summary>
sealed class UncertainDeeds
{
    /// <summary>
    /// The keys of deeds whose answer was lost. A deed is a request that pays, gives or starts something. If it is sent again, it gets its old key.
    /// </summary>
    readonly Dictionary<(eServerAPIType ApiType, string? Data), string> keysToRepeat = [];

    /// <summary>The keys of all requests that pay, give or start something and have no answer yet: the running ones, and those whose answer was lost.</summary>
    readonly HashSet<string> unansweredKeys = [];

    /// <summary>
    /// The keys of all requests without an answer that pay, give or start something, such as a battle. Null if there are none. Each save contains these keys,
    /// and so tells the server that the results of the requests are still missing in the save. If the game ends before the answers come, the server undoes the
    /// battles that it has started.
    /// </summary>
    public string[]? UnansweredKeys => unansweredKeys.Count > 0 ? [.. unansweredKeys] : null;

    /// <summary>
    /// The key under which to send a request that pays, gives or starts something. If the answer to the same request was lost, this is its old key,
    /// so that the server doesn't do it twice. Otherwise it is a new key.
    /// </summary>
    public string GetKey(eServerAPIType apiType, string? data)
    {
        if (!keysToRepeat.Remove((apiType, data), out string? key))
            key = Guid.NewGuid().ToString("N");
        unansweredKeys.Add(key);
        return key;
    }

    /// <summary>Called at the end of a request that pays, gives or starts something.</summary>
    /// <param name="isAnswered">Whether the server has answered, also with a refusal. Otherwise the answer was lost.</param>
    public void Finish(ServerCall call, bool isAnswered)
    {
        if (isAnswered)
            unansweredKeys.Remove(call.Key!);
        else
            keysToRepeat[(call.ApiType, call.Data)] = call.Key!;
    }

    /// <summary>
    /// Forgets that the answers to some requests were lost. When the player makes such a request again, it counts as a new one and not as a repetition.
    /// </summary>
    /// <param name="isForgotten">Returns whether a request with this kind and data is forgotten.</param>
    public void Forget(Func<eServerAPIType, string?, bool> isForgotten)
    {
        foreach (var deed in keysToRepeat.Keys.Where(deed => isForgotten(deed.ApiType, deed.Data)).ToArray())
            keysToRepeat.Remove(deed);
    }

    /// <summary>Whether the server's answer to this request was lost.</summary>
    public bool Contains(eServerAPIType apiType, string? data) => keysToRepeat.ContainsKey((apiType, data));
}
