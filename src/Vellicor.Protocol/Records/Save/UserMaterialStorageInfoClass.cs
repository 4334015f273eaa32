namespace Roveru77;

public class UserMaterialStorageInfoClass : iJsonRecord
{
    public string remainTime = "";
    public AssetInfoClass[]? assets;
}
