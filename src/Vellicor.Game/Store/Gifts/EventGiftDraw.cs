/*
 * Draws a gift's contents: three rewards, each from its own group, and in one draw of three a
 * jewel pack from the cash shop. Make picks the rewards, then may call MakeOffer, which also calls
 * GrantNextBonus on the chosen pack. A draw therefore acts on the store offer even if the caller
 * drops the result. The rewards are only returned here, not given to the player.
 */
using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>Three rewards by chance, and sometimes jewels for money of which the next purchase counts twice.</summary>
public sealed record EventGiftDraw(AssetInfoClass[] Rewards, StoreInfo? Offer)
{
    static AssetInfoClass[] NormalAssets =>
        [Asset(Gold, 10_000), Asset(Jewel, 30), Asset(HonorPoint, 10), Asset(RebirthPoint, 100), Asset(PvPTicket, 1), Asset(DungeonTicket, 1)];
    static AssetInfoClass[] NormalItems => [Reward.Item(SynthesisMaterial, B, 3),
        Reward.Item(PromotionStone, B, 3), Reward.Item(SynthesisMaterial, A, 2), Reward.Item(PromotionStone, A, 2)];
    static AssetInfoClass[] Materials =>
        [Reward.Item(AncientStone, S, 2), Reward.Item(DragonHeart, S, 2), Reward.Item(SpritDead, S, 2), Reward.Item(ReinforcedMetal, S, 1)];
    static AssetInfoClass[] ReinforceMaterials => [Reward.Item(ReinforcedFabric, S, 1),
        Reward.Item(ReinforcedJewelPiece, S, 1), Reward.Item(ReinforcedPanel, S, 1), Reward.Item(ReinforcedPowder, S, 1)];
    static AssetInfoClass[] BestAssets => [Asset(GoldBuff, 1), Asset(Speed, 1), Asset(Speed3X, 1), Asset(ResetTicket, 1)];

    static RandomSource Chance => World.Current.Random;

    public static EventGiftDraw Make()
    {
        // Range excludes its upper bound, so the third reward comes from BestAssets when 0 of 0 to
        // 9 is drawn: each of those four has a chance of 1/10 × 1/4 = 1/40.
        AssetInfoClass[] rewards =
        [
            Pick(NormalAssets),
            Pick(Chance.Range(0, 2) == 1 ? Materials : NormalItems),
            Pick(Chance.Range(0, 10) != 0 ? ReinforceMaterials : BestAssets),
        ];
        return new(rewards, Chance.Range(0, 3) == 0 ? MakeOffer() : null);
    }

    /// <summary>Jewels of the larger packs whose bonus isn't due anyway; null when there are none.</summary>
    static StoreInfo? MakeOffer()
    {
        StoreInfo[] offers = [.. DataManager.Instance.userData.storeData.GetItemList(eStoreType.CashShop).Where(offer =>
            offer is { IsCashJewel: true, HasBonusNow: false } && offer.GetPrice() != StoreInfo.NoPrice
                && offer.GetRealStoreItemID() is not (eRealStoreItemID.Jewel1 or eRealStoreItemID.Jewel2))];
        if (offers.Length == 0)
            return null;
        StoreInfo chosen = Pick(offers);
        // Runs only after the empty check, so a null result leaves every pack unchanged.
        chosen.GrantNextBonus();
        return chosen;
    }

    /// <summary>
    /// Needs at least one element, because an empty array has no valid index.
    /// </summary>
    static T Pick<T>(T[] of) => of[Chance.Range(0, of.Length)];
}
