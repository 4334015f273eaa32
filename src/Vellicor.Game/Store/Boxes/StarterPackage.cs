using Roveru77;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>A package for beginners: one weapon of each kind, and jewels.</summary>
sealed record StarterPackage(eItemQuality Quality, int Reinforce, int Jewels)
{
    static readonly StarterPackage
        first = new(eItemQuality.A, Reinforce: 5, Jewels: 2000),
        second = new(eItemQuality.S, Reinforce: 10, Jewels: 8000);

    public static StarterPackage Of(eStoreItemID storeItemID) => storeItemID == eStoreItemID.StarterPackage1 ? first : second;

    public List<AssetInfoClass> Weapons => [.. ((ReadOnlySpan<eItemID>)[AssassinSword, Bow, Staff]).ToArray().Select(weapon =>
    {
        AssetInfoClass asset = Reward.Item(weapon, Quality);
        asset.reinforce = Reinforce;
        return asset;
    })];
}
