namespace Vellicor.Game;

/// <summary>What a workshop has made. It is the player's already; the window only shows it.</summary>
/// <param name="Title">Of the window; source text.</param>
/// <param name="Seconds">How long it looks as if it were being made.</param>
public sealed record MadeItem(string Title, ItemInfo Item, float Seconds)
{
    /// <summary>The item as it was, shown beside it. What is new stays hidden until the end.</summary>
    public ItemInfo? Before { get; init; }

    /// <summary>Worth a celebration.</summary>
    public bool IsGreat { get; init; }

    /// <summary>It lies in the mail box.</summary>
    public bool IsMailed { get; init; }
}
