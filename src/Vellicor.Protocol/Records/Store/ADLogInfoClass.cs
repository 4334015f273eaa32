namespace Roveru77;

/// <summary>Reports that the player has watched an advertisement.</summary>
public class ADLogInfoClass : iJsonRecord
{
    /// <summary>The offer of the store that the player gets for watching.</summary>
    public eStoreItemID adType;
}
