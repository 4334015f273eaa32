namespace Vellicor.Game;

/// <summary>An item that is never sold automatically.</summary>
public sealed class ExcludeItemInfo
{
    public eItemID itemID;
    public eItemQuality itemQuality;
}
