namespace Roveru77;

public class WorldMapDungeonInfoClass
{
    public int clearedCount;
    public string lastClearedTime = "";

    /// <summary>When the player can next exchange the dungeon's rewards, or an empty text.</summary>
    public string canConvertTime = "";
}
