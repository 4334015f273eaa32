namespace Roveru77;

/// <summary>An amount of money or tickets, or an item. The fields from itemID on only have a meaning for items.</summary>
public class AssetInfoClass
{
    public eAssetType assetType;
    public long amount = 1;
    public eItemID itemID;

    public eItemQuality itemQuility;
    public int reinforce;

    /// <summary>Decides the item's random stats, together with the second seed.</summary>
    public int randomSeed;
    public int randomSeed2;
    public eItemSpecialAbility itemSpecialAbility;

    public AssetInfoClass Clone() => (AssetInfoClass)MemberwiseClone();
}
