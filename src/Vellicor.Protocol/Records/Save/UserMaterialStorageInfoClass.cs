namespace Roveru77;

/// <summary>Materials that a dungeon has brought.</summary>
public class UserMaterialStorageInfoClass : iJsonRecord
{
    /// <summary>The time until which the player can collect the materials.</summary>
    public string remainTime = "";
    public AssetInfoClass[]? assets;
}
