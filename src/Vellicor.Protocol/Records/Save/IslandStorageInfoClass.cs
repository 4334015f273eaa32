namespace Roveru77;

/// <summary>A resource that an island has produced.</summary>
public class IslandStorageInfoClass : iJsonRecord
{
    public int season;
    public int islandLevel;

    /// <summary>Until when the player can collect the resource.</summary>
    public string remainTime = "";
    public AssetInfoClass[]? assets;
}
