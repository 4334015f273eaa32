namespace Vellicor.Game;

/// <summary>What an <see cref="ItemCell"/> shows.</summary>
/// <param name="Quality">The quality that colours the cell: C, B, A or S.</param>
public readonly record struct CellContent(Atlas? Atlas, string Icon, char Quality = 'C')
{
    /// <summary>Text in the lower right corner; empty for none.</summary>
    public string Count { get; init; } = "";

    /// <summary>Text in the upper left corner, as "+7"; empty for none.</summary>
    public string UpperLeftText { get; init; } = "";

    public bool IsLocked { get; init; }
    public bool HasSocket { get; init; }

    /// <summary>Picture of the jewel in the socket; empty for none.</summary>
    public string JewelPicture { get; init; } = "";

    /// <summary>Reinforce level of the jewel in the socket, as "+3"; empty for none.</summary>
    public string JewelLevelText { get; init; } = "";
}
