namespace Roveru77;

public class IslandStorageInfoClass : iJsonRecord
{
    public int season;
    public int islandLevel;
    public string remainTime = "";
    public AssetInfoClass[]? assets;
}
