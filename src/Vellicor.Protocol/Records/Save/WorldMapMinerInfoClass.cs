namespace Roveru77;

public class WorldMapMinerInfoClass
{
    public int mineLevel = 1;
    public bool purchased;
    public int level = 1;
}
