namespace Roveru77;

public class IceKingdomMineInfoClass
{
    public int mineLevel;
    public bool isOpen;
    public int exp;

    /// <summary>When the player last collected what the mine has produced.</summary>
    public string lastGetDate = "";
    public IceKingdomMinerInfoClass[] allocatedMiner = [new(), new()];
}

public class IceKingdomMinerInfoClass
{
    /// <summary>Whether the player has hired this miner, so that he works in the mine.</summary>
    public bool allocated;
}
