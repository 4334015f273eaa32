namespace Roveru77;

/// <summary>An amount of one kind of asset. All fields from itemID on speak of an item.</summary>
public class AssetInfoClass
{
    public eAssetType assetType;
    public long amount = 1;
    public eItemID itemID;
    public eItemQuality itemQuility;
    public int reinforce;
    public int randomSeed;
    public int randomSeed2;
    public eItemSpecialAbility itemSpecialAbility;

    public AssetInfoClass Clone() => (AssetInfoClass)MemberwiseClone();
}
