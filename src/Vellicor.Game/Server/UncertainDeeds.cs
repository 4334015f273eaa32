namespace Vellicor.Game;

/// <summary>
/// Remembers the deeds whose answer from the server is missing. A deed is a request that pays, gives or starts something, so the server mustn't do it
/// twice. When the player requests the same deed again, the game sends it under its old key, and the server only repeats the lost answer.
/// A deed with which the server has opened a battle is also remembered until the battle begins.
/// </summary>
sealed class UncertainDeeds
{
    /// <summary>
    /// The keys of deeds whose answer was lost. A deed is a request that pays, gives or starts something. If it is sent again, it gets its old key.
    /// </summary>
    readonly Dictionary<(eServerAPIType ApiType, string? Data), string> keysToRepeat = [];

    /// <summary>
    /// The keys of all requests that pay, give or start something and whose result no save may contain yet: the running ones, those whose answer was lost, and
    /// the one that has opened the next battle.
    /// </summary>
    readonly HashSet<string> unfinishedKeys = [];

    /// <summary>The key of the request with which the server has opened a battle that hasn't begun yet. Null if there is none.</summary>
    string? keyOfNextBattle;

    /// <summary>
    /// The keys of all requests that pay, give or start something and aren't finished: those without an answer, and the one that has opened the next battle.
    /// Null if there are none. Each save contains these keys, and so tells the server that the results of the requests are still missing in the save. If the
    /// game ends before a battle begins, the server undoes it.
    /// </summary>
    public string[]? UnfinishedKeys => unfinishedKeys.Count > 0 ? [.. unfinishedKeys] : null;

    /// <summary>
    /// The key under which to send a request that pays, gives or starts something. If the answer to the same request was lost, this is its old key,
    /// so that the server doesn't do it twice. Otherwise it is a new key.
    /// </summary>
    public string GetKey(eServerAPIType apiType, string? data)
    {
        if (!keysToRepeat.Remove((apiType, data), out string? key))
            key = Guid.NewGuid().ToString("N");
        unfinishedKeys.Add(key);
        return key;
    }

    /// <summary>Called at the end of a request that pays, gives or starts something.</summary>
    /// <param name="isAnswered">Whether the server has answered, also with a refusal. Otherwise the answer was lost.</param>
    /// <param name="hasOpenedBattle">Whether the answer has opened a battle. The request is only finished when this battle begins.</param>
    public void Finish(ServerCall call, bool isAnswered, bool hasOpenedBattle)
    {
        if (!isAnswered)
            keysToRepeat[(call.ApiType, call.Data)] = call.Key!;
        else if (hasOpenedBattle)
            keyOfNextBattle = call.Key;
        else
            unfinishedKeys.Remove(call.Key!);
    }

    /// <summary>Called when a battle begins. From now on, saves contain it and what was paid for it.</summary>
    public void NoteBattleBegins()
    {
        if (keyOfNextBattle is not null)
            unfinishedKeys.Remove(keyOfNextBattle);
        keyOfNextBattle = null;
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
