namespace Vellicor.Game;

/// <summary>What a workshop makes.</summary>
/// <param name="Title">Of the window; source text.</param>
/// <param name="Item">The player's already, and only shown. Null as long as it has still to be made.</param>
/// <param name="Duration">How long it looks as if it were being made.</param>
public sealed record MadeItem(string Title, ItemInfo? Item, float Duration)
{
    /// <summary>Makes the item when most of the time has passed; shortly before, it can still be called off. Null when something is missing by then.</summary>
    public Func<ItemInfo?>? Make { get; init; }

    /// <summary>The item as it was, shown beside it. What is new stays hidden until the end.</summary>
    public ItemInfo? ItemBefore { get; init; }

    /// <summary>Worth a celebration.</summary>
    public bool IsCelebrated { get; init; }

    /// <summary>It lies in the mail box.</summary>
    public bool IsMailed { get; init; }
}
