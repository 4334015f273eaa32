using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>One of the two packages for beginners, which contain jewels and a weapon of each kind.</summary>
/// <param name="Quality">The quality of the weapons.</param>
/// <param name="Reinforce">The reinforce level of the weapons.</param>
sealed record StarterPackage(eItemQuality Quality, int Reinforce, int Jewels)
{
    static readonly eItemID[] weapons = [AssassinSword, Bow, Staff];

    static readonly StarterPackage packageA = new(eItemQuality.A, Reinforce: 5, Jewels: CommonDefinition.STARTER_PACKAGE_A_JEWEL_AMOUNT);
    static readonly StarterPackage packageB = new(eItemQuality.S, Reinforce: 10, Jewels: CommonDefinition.STARTER_PACKAGE_B_JEWEL_AMOUNT);

    public static StarterPackage Find(eStoreItemID storeItemID) => storeItemID == eStoreItemID.StarterPackage1 ? packageA : packageB;

    public List<AssetInfoClass> Weapons => [.. weapons.Select(weapon =>
    {
        AssetInfoClass asset = Reward.Item(weapon, Quality);
        asset.reinforce = Reinforce;
        return asset;
    })];
}
