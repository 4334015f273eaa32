namespace Vellicor.Game;

/// <summary>
/// Lets the player look at an empty set of gear or runes without losing the worn one. The empty set replaces the worn one only until the player stops looking,
/// unless something is put into it. It isn't saved, so a game that ends meanwhile goes on with the worn set.
/// </summary>
struct EmptySetView
{
    /// <summary>The index of the empty set at which the player looks, or null.</summary>
    int? viewedSet;

    /// <summary>The index of the set that has an effect now.</summary>
    /// <param name="wornSet">The saved index of the worn set.</param>
    public readonly int GetActiveSet(int wornSet) => viewedSet ?? wornSet;

    /// <summary>Switches to another set. The saved index stays as it is if this set is empty and the worn one isn't.</summary>
    public void SwitchTo(int set, ref int wornSet, Predicate<int> isEmpty)
    {
        bool isOnlyLook = isEmpty(set) && !isEmpty(wornSet);
        viewedSet = isOnlyLook ? set : null;
        if (!isOnlyLook)
            wornSet = set;
    }

    /// <summary>Called when something is put into the active set. From now on, this set is the worn one.</summary>
    public void KeepActiveSet(ref int wornSet)
    {
        wornSet = GetActiveSet(wornSet);
        viewedSet = null;
    }

    /// <summary>Called when the player stops looking.</summary>
    /// <returns>Whether another set is active now.</returns>
    public bool Stop()
    {
        bool hasChanged = viewedSet is not null;
        viewedSet = null;
        return hasChanged;
    }
}
