using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>This part of the class contains the prices for which the shops sell materials and consumables.</summary>
public sealed partial class ItemInfo
{
    /// <summary>
    /// An offer for all items from <paramref name="FirstItem"/> to <paramref name="LastItem"/>: one purchase gives <paramref name="PieceCount"/> pieces.
    /// </summary>
    /// <param name="Currency">The asset with which the player pays.</param>
    /// <param name="PriceC">The price of one purchase for items of quality C.</param>
    /// <param name="PriceB">The price for quality B.</param>
    /// <param name="PriceA">The price for quality A.</param>
    /// <param name="PriceS">The price for quality S.</param>
    readonly record struct Offer(eItemID FirstItem, eItemID LastItem, eAssetType Currency, int PieceCount, int PriceC, int PriceB, int PriceA, int PriceS)
    {
        /// <summary>An offer for one item.</summary>
        public Offer(eItemID item, eAssetType currency, int pieceCount, int price) : this(item, item, currency, pieceCount, price) { }

        /// <summary>An offer with the same price for all qualities.</summary>
        public Offer(eItemID firstItem, eItemID lastItem, eAssetType currency, int pieceCount, int price)
            : this(firstItem, lastItem, currency, pieceCount, price, price, price, price) { }
    }

    static readonly Offer[] offers =
    [
        // items                                     currency  pieces  one price, or those of qualities C, B, A and S
        new(OblivionBead,                               Jewel,   1,   800),
        new(BlessingJewel,                              Jewel,  10,   500),
        new(Essence, SynthesisMaterial,                 Gold,   20,   200, 2000, 6000, 40_000),
        new(PromotionStone, PromotionStone,             Jewel,  20,    10,  100,  500,      0),
        new(StrangeEgg,                                 Gold,   20,  1000),
        new(MagicFlower,                                Jewel,  20,   500),
        new(AncientStone,                               Jewel,  10,  1000),
        new(DragonTeeth,                                Gold,   20,  1000),
        new(DragonWing,                                 Jewel,  20,   500),
        new(DragonHeart,                                Jewel,  10,  1000),
        new(EvilEssence,                                Gold,   20,  1000),
        new(BlackBlood,                                 Jewel,  20,   500),
        new(SpritDead,                                  Jewel,  10,  1000),
        new(PortionAttackStamina,                       Jewel,   1,   200),
        new(PortionDefence,                             Jewel,   1,   100),
        new(PortionCriticalTough, PortionCooltimeHit,   Jewel,   1,   150),
        new(RarePortionAttackStamina,                   Jewel,   1,   500),
        new(RarePortionDefence,                         Jewel,   1,   300),
        new(RarePortionCriticalTough, RarePortionCooltimeHit, Jewel, 1, 400),
        new(JewelPiece, JewelPiece,                     Gold,   20,   200, 2000, 6000, 40_000),
        new(ReinforcedMetal, ReinforcedPanel,           Jewel,  10,  1200),
        new(ReinforcedPowder, ReinforcedJewelPiece,     Jewel,  10,  1500),
        new(MagicFish, GhostBead,                       Jewel,  10,  2000),
        new(MagicPowder,                                Jewel,  20,  3000),
        new(SmudgedCrystal,                             Jewel,  10,  3000),
        new(PurifiedCrystal,                            Jewel,  10, 20_000),
        new(IceCrystal,                                 Jewel,  10,  3000),
        new(BrilliantIceCrystal,                        Jewel,  10, 10_000),
        new(DemonCrystal,                               Jewel,  10,  2000),
        new(AncientParchment,                           Jewel,  10,  2000),
    ];

    /// <summary>The offers of main servers from 21 on, where reinforced materials cost gold. The first offer for an item counts.</summary>
    static readonly Offer[] laterOffers =
    [
        new(ReinforcedMetal,                            Gold,   10, 2_000_000),
        new(ReinforcedFabric,                           Gold,   10,   500_000),
        new(ReinforcedPanel,                            Gold,   10, 1_000_000),
        new(ReinforcedPowder, ReinforcedJewelPiece,     Gold,   10,   300_000),
        .. offers,
    ];

    static readonly Offer notForSale = new(eItemID.None, Gold, 20, 0);

    /// <summary>Whether a shop sells the item: items without a price can't be bought.</summary>
    public bool IsForSale() => GetPriceForPurchase() > 0;

    public eAssetType GetNeedAssetForPurchase() => FindOffer().Currency;

    /// <summary>The number of pieces that the player gets with one purchase.</summary>
    public int GetAmountForPurchase() => FindOffer().PieceCount;
    public int GetAmountForPurchase(eItemQuality quality) => GetAmountForPurchase();

    public int GetPriceForPurchase()
    {
        Offer offer = FindOffer();
        int price = itemQuality switch
        {
            eItemQuality.C => offer.PriceC,
            eItemQuality.B => offer.PriceB,
            eItemQuality.A => offer.PriceA,
            eItemQuality.S => offer.PriceS,
            _ => 0,
        };

        const int factorOnNewestServers = 2;
        const int factorForMetalFromServer21 = 4;
        bool isOrdinaryMaterial = itemID is JewelPiece or Essence or Metal or Fabric or eItemID.Panel or Powder or SynthesisMaterial;
        if (isOrdinaryMaterial && IsMainServer26To30)
            price *= factorOnNewestServers;
        if (itemID == Metal && DataManager.IsMainServerFrom21)
            price *= factorForMetalFromServer21;
        return price;
    }

    Offer FindOffer()
    {
        Offer[] serverOffers = DataManager.IsMainServerFrom21 ? laterOffers : offers;
        return serverOffers.FirstOrDefault(offer => itemID >= offer.FirstItem && itemID <= offer.LastItem, notForSale);
    }
}
