using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemQuality;
using Item = Vellicor.Protocol.eItemID;
using Product = Vellicor.Protocol.eRealStoreItemID;

namespace Vellicor.Game;

/// <summary>The price and the goods of an offer of the special market.</summary>
/// <param name="PriceAmount">The price. 0 for an offer that costs money.</param>
/// <param name="Product">The product for money, or None for an offer that costs game assets.</param>
/// <param name="LastServerGroup">The last group of main servers that has the offer, see <see cref="DataManager.GetServerGroup"/>. <see cref="FirstServer"/> if
/// only main server 1 has it.</param>
sealed record SpecialMarketDefinition(eAssetType PriceAsset, float PriceAmount, Product Product, int LastServerGroup, Func<AssetInfoClass> CreateGoods)
{
    const int All = int.MaxValue;

    /// <summary>Used as <see cref="LastServerGroup"/> for offers that only main server 1 has. The real groups of main servers are numbered from 1.</summary>
    internal const int FirstServer = 0;

    /// <summary>All offers, in the order of eSpecialMarketItemID.</summary>
    public static readonly SpecialMarketDefinition[] Offers =
    [
        Create(Gold, 30_000,   All, Item.Sword, A, 1),
        Create(Gold, 30_000,   All, Item.Staff, A, 1),
        Create(Gold, 30_000,   All, Item.Bow, A, 1),
        Create(Gold, 300_000,  All, Item.Sword, S, 1),
        Create(Gold, 300_000,  All, Item.Staff, S, 1),
        Create(Gold, 300_000,  All, Item.Bow, S, 1),
        Create(Gold, 200_000,  4, Item.BlessingJewel, A, 10),
        Create(Product.BlessingJewelPackage, 4, Item.BlessingJewel, A, 300),
        new(Gold, 100_000,  Product.None, All, () => Asset(HonorPoint, 100)),
        new(Jewel, 300,     Product.None, All, () => Asset(HonorPoint, 200)),
        new(Jewel, 800,     Product.None, All, () => Asset(ResetTicket, 2)),
        new(Cash, 0,        Product.SpecialItemA, 4, () => Asset(ResetTicket, 5)),
        Create(Jewel, 1000,    All, Item.PortionAttackStamina, C, 10),
        Create(Jewel, 500,     All, Item.PortionDefence, C, 10),
        Create(Jewel, 750,     All, Item.PortionCriticalTough, C, 10),
        Create(Jewel, 750,     All, Item.PortionHasteCriticalDamage, C, 10),
        Create(Jewel, 750,     All, Item.PortionCooltimeHit, C, 10),
        Create(Jewel, 2500,    All, Item.RarePortionAttackStamina, B, 10),
        Create(Jewel, 1500,    All, Item.RarePortionDefence, B, 10),
        Create(Jewel, 2000,    All, Item.RarePortionCriticalTough, B, 10),
        Create(Jewel, 2000,    All, Item.RarePortionHasteCriticalDamage, B, 10),
        Create(Jewel, 2000,    All, Item.RarePortionCooltimeHit, B, 10),
        Create(Jewel, 1500,    All, Item.DragonHeart, S, 20),
        Create(Jewel, 1500,    All, Item.AncientStone, S, 20),
        Create(Jewel, 1500,    All, Item.SpritDead, S, 20),
        Create(Jewel, 1000,    All, Item.OblivionBead, A, 2),
        Create(Product.SpecialItemB, 4, Item.ReinforcedMetal, S, 20),
        Create(Product.SpecialItemB, 4, Item.ReinforcedFabric, S, 30),
        Create(Product.SpecialItemB, 4, Item.ReinforcedPanel, S, 30),
        Create(Product.SpecialItemB, 4, Item.ReinforcedPowder, S, 20),
        Create(Product.SpecialItemB, 4, Item.ReinforcedJewelPiece, S, 30),
        Create(Product.SpecialItemC, 4, Item.ReinforceTransferTicket, S, 1),
        Create(Product.SpecialItemB, 4, Item.ReturnTicket, S, 1),
        Create(Jewel, 1000,    4, Item.DustOfSoul, B, 50),
        Create(Product.BlessingJewelPackage, 2, Item.ReinforcedBlessingJewel, S, 250),
        Create(Product.SpecialItemC, FirstServer, Item.MagicStone, A, 150),
        Create(Product.SpecialItemB, FirstServer, Item.MagicPowder, A, 300),
        Create(Product.SpecialItemC, 2, Item.PurifiedCrystal, S, 100),
        Create(Product.SpecialItemC, 2, Item.BrilliantIceCrystal, S, 100),
        Create(HonorPoint, 5000, FirstServer, Item.SmudgedCrystal, A, 100),
        Create(HonorPoint, 5000, FirstServer, Item.IceCrystal, A, 100),
        Create(HonorPoint, 5000, FirstServer, Item.MagicPowder, A, 200),
    ];

    static SpecialMarketDefinition Create(eAssetType priceAsset, float price, int lastServerGroup, Item item, eItemQuality quality, int count) =>
        new(priceAsset, price, Product.None, lastServerGroup, () => Reward.Item(item, quality, count));

    static SpecialMarketDefinition Create(Product product, int lastServerGroup, Item item, eItemQuality quality, int count) =>
        new(Cash, 0, product, lastServerGroup, () => Reward.Item(item, quality, count));
}
