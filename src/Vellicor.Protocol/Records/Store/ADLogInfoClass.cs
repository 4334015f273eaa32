namespace Roveru77;

/// <summary>
/// Reports that the player has got a free offer of the store, or the hourly gift. In spite of the name, the game shows no advertisement for them.
/// </summary>
public class ADLogInfoClass : iJsonRecord
{
    /// <summary>The free offer that the player has got, or RandomADReward for the hourly gift.</summary>
    public eStoreItemID adType;
}
