namespace Roveru77;

/// <summary>A miner and his mine.</summary>
public class WorldMapMinerInfoClass
{
    public int mineLevel = 1;
    public bool purchased;

    /// <summary>Level of the miner himself.</summary>
    public int level = 1;
}
