using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>What materials and consumables cost in the shops.</summary>
public sealed partial class ItemInfo
{
    /// <summary>One purchase: so many pieces for the price of the item's grade.</summary>
    readonly record struct Offer(eItemID First, eItemID Last, eAssetType Pays, int Amount, int C, int B, int A, int S)
    {
        public Offer(eItemID item, eAssetType pays, int amount, int price) : this(item, item, pays, amount, price) { }
        public Offer(eItemID first, eItemID last, eAssetType pays, int amount, int price)
            : this(first, last, pays, amount, price, price, price, price) { }
    }

    static readonly Offer[] offers =
    [
        // items                                        pays    pieces  price (C, B, A, S)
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

    /// <summary>On main servers from 21 on, reinforced materials cost gold.</summary>
    static readonly Offer[] laterOffers =
    [
        new(ReinforcedMetal,                            Gold,   10, 2_000_000),
        new(ReinforcedFabric,                           Gold,   10,   500_000),
        new(ReinforcedPanel,                            Gold,   10, 1_000_000),
        new(ReinforcedPowder, ReinforcedJewelPiece,     Gold,   10,   300_000),
        .. offers,
    ];

    static readonly Offer notForSale = new(eItemID.None, Gold, 20, 0);

    /// <summary>An item without a price can't be bought.</summary>
    public bool IsForSale() => GetPriceForPurchase() > 0;

    public eAssetType GetNeedAssetForPurchase() => FindOffer().Pays;

    /// <summary>The pieces of one purchase.</summary>
    public int GetAmountForPurchase() => FindOffer().Amount;
    public int GetAmountForPurchase(eItemQuality quality) => GetAmountForPurchase();

    /// <summary>The price of one purchase.</summary>
    public int GetPriceForPurchase()
    {
        Offer offer = FindOffer();
        int price = itemQuality switch
        {
            eItemQuality.C => offer.C,
            eItemQuality.B => offer.B,
            eItemQuality.A => offer.A,
            eItemQuality.S => offer.S,
            _ => 0,
        };
        if (itemID is JewelPiece or (>= Essence and <= SynthesisMaterial) && IsLateServer)
            price *= 2;
        return itemID == Metal && DataManager.GetServerGroup() == 5 ? price * 4 : price;
    }

    Offer FindOffer() => (DataManager.GetMainServer() > 20 ? laterOffers : offers)
        .FirstOrDefault(offer => itemID >= offer.First && itemID <= offer.Last, notForSale);
}
