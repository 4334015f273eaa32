using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

public sealed partial class ItemData
{
    /// <summary>Where stages may drop a material.</summary>
    enum Drops
    {
        Nowhere,
        Everywhere,
        /// <summary>In the ice kingdom, on servers of the third group and later.</summary>
        IceOnLaterServers,
        /// <summary>In the ice kingdom on main server 1, in hellfire on all others.</summary>
        IceOrHell,
    }

    /// <summary>Of each grade in turn, all the items.</summary>
    readonly record struct MaterialRow(eItemID[] Items, eItemQuality[] Grades, int Stack, Drops Drops = Drops.Nowhere);

    static readonly MaterialRow[] materials =
    [
        new([Essence, Metal, Fabric, eItemID.Panel, Powder],            allGrades, 9999, Drops.Everywhere),
        new([JewelPiece],                                               [A, S],    9999),
        new([StrangeEgg],                                               [B],       9999),
        new([MagicFlower],                                              [A],       9999),
        new([AncientStone, MagicFish],                                  [S],       9999),
        new([DragonTeeth],                                              [B],       9999),
        new([DragonWing],                                               [A],       9999),
        new([DragonHeart, DragonsEye],                                  [S],       9999),
        new([EvilEssence],                                              [B],       9999),
        new([BlackBlood],                                               [A],       9999),
        new([SpritDead, GhostBead],                                     [S],       9999),
        new([DustOfSoul],                                               [B],       9999, Drops.Everywhere),
        new([SynthesisMaterial, PromotionStone],                        [C, B, A], 9999, Drops.Everywhere),
        new([Flower1, Flower2, Flower3],                                [C],        199),
        new([Flower4],                                                  [B],        199),
        new([Flower5],                                                  [A],        199),
        new([Lumber1],                                                  [C],        199),
        new([Lumber2],                                                  [B],        199),
        new([Lumber3],                                                  [A],        199),
        new([Ore1, Ore2, Ore3, Ore4, Ore5],                             [A],        199),
        new([ReinforcedMetal],                                          [S],       9999),
        new([ReinforcedFabric, ReinforcedPanel, ReinforcedPowder, ReinforcedJewelPiece], [S], 9999, Drops.IceOnLaterServers),
        new([BlessingJewel],                                            [A],       9999),
        new([ReinforcedBlessingJewel],                                  [S],       9999),
        new([MagicStone, MagicPowder, SmudgedCrystal],                  [A],       9999, Drops.IceOrHell),
        new([PurifiedCrystal],                                          [S],       9999),
        new([IceCrystal],                                               [A],       9999, Drops.IceOrHell),
        new([BrilliantIceCrystal],                                      [S],       9999),
        new([LivingFire, AncientIce, FruitOfLife, DemonCrystal, DarkStone, AncientParchment], [S], 9999),
    ];

    void AddMaterials()
    {
        bool isFirstServer = DataManager.GetMainServer() == 1;
        foreach (MaterialRow row in materials)
            foreach (eItemQuality grade in row.Grades)
                foreach (eItemID id in row.Items)
                    AddStackable(new ItemInfo
                    {
                        itemID = id,
                        itemQuality = grade,
                        itemType = eItemType.Material,
                        tooltip = ItemTooltips.GetTooltip(id),
                        canConvert = id is >= Essence and <= PromotionStone,
                        canDrop = row.Drops == Drops.Everywhere,
                        canDropIceKingdom = row.Drops == Drops.IceOnLaterServers && DataManager.GetServerGroup() >= 3
                            || row.Drops == Drops.IceOrHell && isFirstServer,
                        canDropHell = row.Drops == Drops.IceOrHell && !isFirstServer,
                    }, row.Stack);
    }

    void AddStackable(ItemInfo row, int stack)
    {
        row.canStack = true;
        row.SetMaxStackCount(stack);
        Add(row);
    }
}
