namespace Roveru77;

public class WorldMapNPCInfoClass
{
    public int spotIndex = 1;
    public int level = 1;
    public eNPCID allocatedNPC;
}
