namespace Vellicor.Game;

/// <summary>An item that is never dismantled automatically.</summary>
public sealed class ExcludeItemInfo
{
    public eItemID itemID;
    public eItemQuality itemQuality;
}
