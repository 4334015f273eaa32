namespace Vellicor.Game;

/// <summary>An item that is proposed for something; the player may take it off the list.</summary>
public sealed class SelectItemInfo
{
    public required ItemInfo item;
    public bool selected = true;
}
