namespace Roveru77;

public class WorldMapDungeonInfoClass
{
    public int clearedCount;
    public string lastClearedTime = "";
    public string canConvertTime = "";
}
