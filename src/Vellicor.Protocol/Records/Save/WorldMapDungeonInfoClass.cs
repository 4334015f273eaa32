namespace Roveru77;

public class WorldMapDungeonInfoClass
{
    public int clearedCount;
    public string lastClearedTime = "";

    /// <summary>
    /// When the player can next convert one of his basic items into an item of this dungeon, or an empty text if the wait for it hasn't begun.
    /// </summary>
    public string canConvertTime = "";
}
