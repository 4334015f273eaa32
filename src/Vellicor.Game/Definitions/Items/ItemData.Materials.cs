/*
 * Turns a table of materials into catalogue entries, one for each pair of item and quality.
 * AddMaterials walks the rows, AddMaterial works out from the row's drop area and the current main
 * server where the material drops, and AddStackable, which the consumables use too, sets the stack
 * limit and appends the entry. The drop flags are fixed at that moment, so after a change of
 * server they stay as they were until Init rebuilds the list.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

public sealed partial class ItemData
{
    /// <summary>The stage ladders on which monsters drop a material.</summary>
    enum DropArea
    {
        /// <summary>
        /// The default for rows that name no area: all three drop flags stay false, but the
        /// material is still in the catalogue.
        /// </summary>
        Nowhere,
        Everywhere,
        /// <summary>In the ice kingdom, but only on main servers from 11 on.</summary>
        IceKingdomFromServer11,
        /// <summary>The material drops in the Ice Kingdom on main server 1, and in Hellfire on all other main servers.</summary>
        IceKingdomOfFirstServerElseHellfire,
    }

    /// <summary>Defines some materials that have the same qualities, the same stack size and the same drop area.</summary>
    readonly record struct MaterialDefinition(eItemID[] Items, eItemQuality[] Qualities, int StackSize, DropArea DropArea = DropArea.Nowhere);

    /// <summary>
    /// The first row has 5 items in 4 qualities and so gives 20 entries. Qualities stand from low
    /// to high in each row: as a search for an id finds the first entry, it finds the lowest
    /// quality of the material.
    /// </summary>
    static readonly MaterialDefinition[] materials =
    [
        new([Essence, Metal, Fabric, eItemID.Panel, Powder],            allQualities, 9999, DropArea.Everywhere),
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
        new([ReinforcedFabric, ReinforcedPanel, ReinforcedPowder, ReinforcedJewelPiece], [S], 9999, DropArea.IceKingdomFromServer11),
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
        foreach (MaterialDefinition definition in materials)
        {
            // Quality is the outer loop, so all items of a row come in one quality before the next
            // begins: Essence to Powder in C, then the same five in B.
            foreach (eItemQuality quality in definition.Qualities)
            {
                foreach (eItemID id in definition.Items)
                    AddMaterial(id, quality, definition);
            }
        }
    }

    void AddMaterial(eItemID id, eItemQuality quality, MaterialDefinition definition)
    {
        bool isFirstServer = DataManager.IsFirstMainServer;
        bool isServerFrom11 = !DataManager.IsMainServer1To10;
        // On server 1, MagicStone drops in the Ice Kingdom and ReinforcedFabric nowhere. On server
        // 5, MagicStone drops in Hellfire and ReinforcedFabric still nowhere. On server 12,
        // MagicStone drops in Hellfire and ReinforcedFabric in the Ice Kingdom.
        bool dropsInIceKingdom = definition.DropArea switch
        {
            DropArea.IceKingdomFromServer11 => isServerFrom11,
            DropArea.IceKingdomOfFirstServerElseHellfire => isFirstServer,
            _ => false,
        };
        bool dropsInHellfire = definition.DropArea == DropArea.IceKingdomOfFirstServerElseHellfire && !isFirstServer;
        // Whether a material can be converted follows from the position of its id in eItemID, not
        // from its row: a new id between Essence and PromotionStone would count as convertible.
        var material = new ItemInfo
        {
            itemID = id,
            itemQuality = quality,
            itemType = eItemType.Material,
            tooltip = ItemTooltips.GetTooltip(id),
            canBeConverted = id is >= Essence and <= PromotionStone,
            canDrop = definition.DropArea == DropArea.Everywhere,
            canDropIceKingdom = dropsInIceKingdom,
            canDropHell = dropsInHellfire,
        };
        AddStackable(material, definition.StackSize);
    }

    /// <summary>
    /// Sets the stack values before Add computes the stat lines and appends the item. Nothing here
    /// looks for an entry with the same id and quality, so adding one twice leaves both in the
    /// list.
    /// </summary>
    void AddStackable(ItemInfo item, int stackSize)
    {
        item.canStack = true;
        item.SetMaxStackCount(stackSize);
        Add(item);
    }
}
