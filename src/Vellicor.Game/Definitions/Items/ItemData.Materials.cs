using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

public sealed partial class ItemData
{
    /// <summary>On which stages monsters drop a material.</summary>
    enum DropArea
    {
        Nowhere,
        Everywhere,
        /// <summary>In the ice kingdom, but only on main servers of the third and later groups.</summary>
        IceKingdomOfLaterServers,
        /// <summary>In the ice kingdom on main server 1, in Hellfire on all other servers.</summary>
        IceKingdomOfFirstServerElseHellfire,
    }

    /// <summary>Some materials that have grades, stack size and drop area in common.</summary>
    readonly record struct MaterialRow(eItemID[] Items, eItemQuality[] Grades, int StackSize, DropArea DropArea = DropArea.Nowhere);

    static readonly MaterialRow[] materials =
    [
        new([Essence, Metal, Fabric, eItemID.Panel, Powder],            allGrades, 9999, DropArea.Everywhere),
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
        new([DustOfSoul],                                               [B],       9999, DropArea.Everywhere),
        new([SynthesisMaterial, PromotionStone],                        [C, B, A], 9999, DropArea.Everywhere),
        new([Flower1, Flower2, Flower3],                                [C],        199),
        new([Flower4],                                                  [B],        199),
        new([Flower5],                                                  [A],        199),
        new([Lumber1],                                                  [C],        199),
        new([Lumber2],                                                  [B],        199),
        new([Lumber3],                                                  [A],        199),
        new([Ore1, Ore2, Ore3, Ore4, Ore5],                             [A],        199),
        new([ReinforcedMetal],                                          [S],       9999),
        new([ReinforcedFabric, ReinforcedPanel, ReinforcedPowder, ReinforcedJewelPiece], [S], 9999, DropArea.IceKingdomOfLaterServers),
        new([BlessingJewel],                                            [A],       9999),
        new([ReinforcedBlessingJewel],                                  [S],       9999),
        new([MagicStone, MagicPowder, SmudgedCrystal],                  [A],       9999, DropArea.IceKingdomOfFirstServerElseHellfire),
        new([PurifiedCrystal],                                          [S],       9999),
        new([IceCrystal],                                               [A],       9999, DropArea.IceKingdomOfFirstServerElseHellfire),
        new([BrilliantIceCrystal],                                      [S],       9999),
        new([LivingFire, AncientIce, FruitOfLife, DemonCrystal, DarkStone, AncientParchment], [S], 9999),
    ];

    void AddMaterials()
    {
        foreach (MaterialRow row in materials)
        {
            foreach (eItemQuality grade in row.Grades)
            {
                foreach (eItemID id in row.Items)
                    AddMaterial(id, grade, row);
            }
        }
    }

    void AddMaterial(eItemID id, eItemQuality grade, MaterialRow row)
    {
        bool isFirstServer = DataManager.GetMainServer() == 1;
        bool isLaterServer = DataManager.GetServerGroup() >= 3;
        bool dropsInIceKingdom = row.DropArea switch
        {
            DropArea.IceKingdomOfLaterServers => isLaterServer,
            DropArea.IceKingdomOfFirstServerElseHellfire => isFirstServer,
            _ => false,
        };
        var material = new ItemInfo
        {
            itemID = id,
            itemQuality = grade,
            itemType = eItemType.Material,
            tooltip = ItemTooltips.GetTooltip(id),
            canConvert = id is >= Essence and <= PromotionStone,
            canDrop = row.DropArea == DropArea.Everywhere,
            canDropIceKingdom = dropsInIceKingdom,
            canDropHell = row.DropArea == DropArea.IceKingdomOfFirstServerElseHellfire && !isFirstServer,
        };
        AddStackable(material, row.StackSize);
    }

    void AddStackable(ItemInfo item, int stackSize)
    {
        item.canStack = true;
        item.SetMaxStackCount(stackSize);
        Add(item);
    }
}
