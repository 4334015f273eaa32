namespace Vellicor.Game;

/// <summary>The content of the screen that celebrates a success: a title with a hero or an item, a number that has grown, and rewards.</summary>
public sealed record Celebration(string Title)
{
    /// <summary>The hero who is shown cheering, or null.</summary>
    public eUnitID? Hero { get; init; }

    /// <summary>The hero's grade, which is shown as stars; 0 for no stars.</summary>
    public int Stars { get; init; }

    public ItemInfo? Item { get; init; }

    /// <summary>The name of the value that has grown. It is empty for the reinforce level of an item, which is shown as "+7".</summary>
    public string ValueName { get; init; } = "";

    public bool IsForReinforceLevel => ValueName.Length == 0;

    /// <summary>What the value called <see cref="ValueName"/> was before it has grown. If it is equal to <see cref="NewValue"/>, no number is shown.</summary>
    public long OldValue { get; init; }

    /// <summary>What the value called <see cref="ValueName"/> is now, after it has grown.</summary>
    public long NewValue { get; init; }

    /// <summary>The rewards that the player has got.</summary>
    public IReadOnlyList<AssetInfoClass> Rewards { get; init; } = [];
}
