namespace Vellicor.Game;

/// <summary>
/// Lets the player look at an empty set of gear or runes without losing the worn one. The empty set is shown in place of the worn one until the player stops
/// looking, unless something is put into it. It isn't saved, so a game that ends meanwhile goes on with the worn set.
/// </summary>
struct EmptySetView
{
    /// <summary>The index of the empty set at which the player looks, or null.</summary>
    int? viewedSet;

    /// <summary>
    /// Whether the player sees an empty set in place of the worn one. Nothing should lead him to put something into it then, because he would take off the worn
    /// set.
    /// </summary>
    public readonly bool IsOpen => viewedSet is not null;

    /// <summary>The index of the set that the player sees.</summary>
    /// <param name="wornSet">The saved index of the worn set.</param>
    public readonly int GetShownSet(int wornSet) => viewedSet ?? wornSet;

    /// <summary>Switches to another set. The saved index stays as it is if this set is empty and the worn one isn't.</summary>
    public void SwitchTo(int set, ref int wornSet, Predicate<int> isEmpty)
    {
        bool isOnlyLook = isEmpty(set) && !isEmpty(wornSet);
        viewedSet = isOnlyLook ? set : null;
        if (!isOnlyLook)
            wornSet = set;
    }

    /// <summary>Called when something is put into the shown set. From now on, this set is the worn one.</summary>
    public void WearShownSet(ref int wornSet)
    {
        wornSet = GetShownSet(wornSet);
        viewedSet = null;
    }

    /// <summary>Called when the player stops looking.</summary>
    /// <returns>Whether another set is shown now.</returns>
    public bool Stop()
    {
        bool hasChanged = IsOpen;
        viewedSet = null;
        return hasChanged;
    }
}
