namespace Vellicor.Game;

/// <param name="Host">The item that the player looks at.</param>
/// <param name="Item">What is reinforced: the same, or the jewel in its socket.</param>
/// <param name="Jewels">Blessing jewels that are added.</param>
public sealed record ReinforceAttempt(ItemInfo Host, ItemInfo Item, int Jewels)
{
    /// <summary>The outcome is shown: what can be seen of the item may follow.</summary>
    public Action? Ended { get; init; }
}
