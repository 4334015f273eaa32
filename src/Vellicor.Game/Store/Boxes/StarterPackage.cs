using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>A package for beginners: one weapon of each kind, and jewels.</summary>
sealed record StarterPackage(eItemQuality Quality, int Reinforce, int Jewels)
{
    static readonly eItemID[] weapons = [AssassinSword, Bow, Staff];

    static readonly StarterPackage
        first = new(eItemQuality.A, Reinforce: 5, Jewels: CommonDefinition.STARTER_PACKAGE_A_JEWEL_AMOUNT),
        second = new(eItemQuality.S, Reinforce: 10, Jewels: CommonDefinition.STARTER_PACKAGE_B_JEWEL_AMOUNT);

    public static StarterPackage Find(eStoreItemID storeItemID) => storeItemID == eStoreItemID.StarterPackage1 ? first : second;

    public List<AssetInfoClass> Weapons => [.. weapons.Select(weapon =>
    {
        AssetInfoClass asset = Reward.Item(weapon, Quality);
        asset.reinforce = Reinforce;
        return asset;
    })];
}
