namespace Roveru77;

/// <summary>A place on the map where a worker can work.</summary>
public class WorldMapNPCInfoClass
{
    public int spotIndex = 1;
    public int level = 1;
    public eNPCID allocatedNPC;
}
