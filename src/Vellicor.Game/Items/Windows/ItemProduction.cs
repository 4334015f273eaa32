namespace Vellicor.Game;

/// <summary>An item that a workshop or an upgrade makes, and how its window presents it. See <see cref="ProductionWindow"/>.</summary>
/// <param name="Title">The window's title in Korean.</param>
/// <param name="FinishedItem">The finished item, which the player already owns. Null if <see cref="Make"/> has to make it first.</param>
/// <param name="Duration">Seconds for which the progress bar is shown before the item.</param>
public sealed record ItemProduction(string Title, ItemInfo? FinishedItem, float Duration)
{
    /// <summary>
    /// Makes the item, or returns null if something is missing. Called while the progress bar is filling, when the player can't cancel any more.
    /// </summary>
    public Func<ItemInfo?>? Make { get; init; }

    /// <summary>A copy of an upgraded item as it was before. The window shows the old and the new item side by side.</summary>
    public ItemInfo? ItemBefore { get; init; }

    /// <summary>Whether the new item is celebrated on the whole screen.</summary>
    public bool IsCelebrated { get; init; }

    /// <summary>Whether the player gets the item by mail.</summary>
    public bool IsMailed { get; init; }
}
