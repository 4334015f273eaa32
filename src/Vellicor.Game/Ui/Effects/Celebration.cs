namespace Vellicor.Game;

/// <summary>What a great moment shows: a hero or a piece, its title, and the number that has grown.</summary>
public sealed record Celebration(string Title)
{
    /// <summary>The hero that cheers.</summary>
    public eUnitID? Hero { get; init; }

    /// <summary>Its grade; 0 shows no stars.</summary>
    public int Stars { get; init; }

    /// <summary>The piece, when it isn't a hero's moment.</summary>
    public ItemInfo? Item { get; init; }

    /// <summary>What the number counts; empty when the piece says it.</summary>
    public string Name { get; init; } = "";

    /// <summary>The number rolls from the old to the new value. No number when they are equal.</summary>
    public long From { get; init; }
    public long To { get; init; }

    /// <summary>Goods that have been given.</summary>
    public IReadOnlyList<AssetInfoClass> Rewards { get; init; } = [];
}
