namespace Roveru77;

public class IceKingdomMineInfoClass
{
    public int mineLevel;
    public bool isOpen;
    public int exp;
    public string lastGetDate = "";
    public IceKingdomMinerInfoClass[] allocatedMiner = [new(), new()];
}

public class IceKingdomMinerInfoClass
{
    public bool allocated;
}
