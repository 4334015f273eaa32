using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>The random contents of an event gift.</summary>
/// <param name="Rewards">The three rewards.</param>
/// <param name="Offer">A pack of jewels for real money, whose next purchase gives twice as many jewels. Null if the gift has no such offer.</param>
public sealed record EventGiftContents(AssetInfoClass[] Rewards, StoreInfo? Offer)
{
    static AssetInfoClass[] NormalAssets =>
        [Asset(Gold, 10_000), Asset(Jewel, 30), Asset(HonorPoint, 10), Asset(RebirthPoint, 100), Asset(PvPTicket, 1), Asset(DungeonTicket, 1)];

    static AssetInfoClass[] NormalItems =>
    [
        Reward.Item(SynthesisMaterial, B, 3), Reward.Item(PromotionStone, B, 3),
        Reward.Item(SynthesisMaterial, A, 2), Reward.Item(PromotionStone, A, 2),
    ];

    static AssetInfoClass[] Materials =>
        [Reward.Item(AncientStone, S, 2), Reward.Item(DragonHeart, S, 2), Reward.Item(SpritDead, S, 2), Reward.Item(ReinforcedMetal, S, 1)];

    static AssetInfoClass[] ReinforceMaterials =>
    [
        Reward.Item(ReinforcedFabric, S, 1), Reward.Item(ReinforcedJewelPiece, S, 1),
        Reward.Item(ReinforcedPanel, S, 1), Reward.Item(ReinforcedPowder, S, 1),
    ];

    static AssetInfoClass[] BestAssets => [Asset(GoldBuff, 1), Asset(Speed, 1), Asset(Speed3X, 1), Asset(ResetTicket, 1)];

    static RandomSource random => World.Current.Random;

    public static EventGiftContents CreateRandomAndActivateOffer()
    {
        AssetInfoClass firstReward = Pick(NormalAssets);
        bool isNormalItem = HappensOnceIn(2);
        AssetInfoClass secondReward = Pick(isNormalItem ? NormalItems : Materials);
        bool isBestAsset = HappensOnceIn(10);
        AssetInfoClass thirdReward = Pick(isBestAsset ? BestAssets : ReinforceMaterials);

        bool hasOffer = HappensOnceIn(3);
        return new EventGiftContents([firstReward, secondReward, thirdReward], hasOffer ? DoubleNextPurchaseOfRandomPack() : null);
    }

    /// <summary>Returns true with a chance of one in <paramref name="times"/>.</summary>
    static bool HappensOnceIn(int times) => random.Range(0, times) == 0;

    /// <summary>
    /// Picks one of the larger packs of jewels, and doubles the jewels of its next purchase. Null if the player can't buy any of them, or if the next purchase
    /// of each is doubled already.
    /// </summary>
    static StoreInfo? DoubleNextPurchaseOfRandomPack()
    {
        StoreInfo[] packs = [.. DataManager.Instance.userData.storeData.GetOffers(eStoreType.CashShop).Where(CanDoubleNextPurchase)];
        if (packs.Length == 0)
            return null;
        StoreInfo pack = Pick(packs);
        pack.DoubleNextPurchase();
        return pack;
    }

    static bool CanDoubleNextPurchase(StoreInfo offer)
    {
        bool isSmallPack = offer.GetProduct() is eRealStoreItemID.Jewel1 or eRealStoreItemID.Jewel2;
        return offer.IsCashJewel && !isSmallPack && !offer.IsNextPurchaseDoubled && offer.GetPriceText() != StoreInfo.NoPrice;
    }

    static T Pick<T>(T[] choices) => choices[random.Range(0, choices.Length)];
}
