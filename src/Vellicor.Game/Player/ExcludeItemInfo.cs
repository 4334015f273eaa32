namespace Vellicor.Game;

/// <summary>An item that is never sold by itself.</summary>
public sealed class ExcludeItemInfo
{
    public eItemID itemID;
    public eItemQuality itemQuality;
}
