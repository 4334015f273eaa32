/*
 * Builds the goods of an example player and shows them in the main menu's inventory. Show starts a
 * game, raises two limits in the save data, fills the bag from a table, then locks and decorates
 * some items, adds runes and equips a hero. Make creates each of these items, and BestSword finds
 * the sword again by its position in the bag.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Gallery;

/// <summary>A player's goods: a bag with something of everything, runes, and a hero who wears something.</summary>
static class Goods
{
    /// <summary>
    /// The order matters: Show and BestSword address entries by index, so the sword must stay first
    /// and the plate armour third.
    /// </summary>
    static readonly (eItemID Item, eItemQuality Quality, int Level, int Count)[] goods =
    [
        (Sword, S, 12, 1),         (PlateHat, S, 8, 1),       (PlateArmor, S, 5, 1),       (LeatherPants, B, 5, 1),  (LeatherShoes, A, 0, 1), (ChainGlove, B, 0, 1), (NecklaceTanker, B, 0, 1),
        (Staff, A, 3, 1),          (Bow, B, 0, 1),            (RingMage, B, 0, 1),         (ClothHat, B, 2, 1),      (ClothArmor, C, 0, 1),   (Sword, C, 0, 1),      (TrinketHunter, A, 1, 1),
        (Essence, C, 0, 1204),     (Essence, A, 0, 386),      (Essence, S, 0, 941),        (Metal, A, 0, 94),        (Metal, S, 0, 412),      (Fabric, B, 0, 41),    (Powder, A, 0, 700),
        (BlessingJewel, A, 0, 25), (PromotionStone, A, 0, 18), (SynthesisMaterial, A, 0, 6), (LegendJewel0, S, 4, 1), (JewelPiece, S, 0, 88),
    ];

    /// <summary>
    /// The index in this array is cast to eEquipSlotType, so each item must stand at the number of
    /// its slot.
    /// </summary>
    static readonly eItemID[] worn = [Sword, PlateHat, PlateArmor, PlatePants, PlateShoes, PlateGlove, NecklaceTanker, TrinketTanker, RingTanker];

    static List<ItemInfo> Bag => InventoryManager.Instance.GetItemDataList();

    /// <summary>Reinforced, with a jewel in its socket.</summary>
    public static ItemInfo BestSword => Bag[0];

    /// <summary>The bag's tab of a player who has something.</summary>
    public static void Show()
    {
        Play.Start();
        UserData player = DataManager.Instance.userData;
        (player.userSaveData.expandedRuneInventoryCol, player.userSaveData.limitReinforceLevel) = (3, 12);
        foreach (var (id, quality, level, count) in goods)
            InventoryManager.Instance.AddNewItem(Make(id, quality, level, count));
        (BestSword.itemLock, Bag[2].itemLock) = (true, true);
        // The socket is made before the jewel is put into it.
        BestSword.DoMakeSocket();
        BestSword.SetSocketItem(Make(LegendJewel0 + 5, S, level: 5));
        // Yields LegendRune0 and LegendRune0 + 1 of grade S at levels 9 and 7, then EpicRune0 + 2
        // and EpicRune0 + 3 of grade A at levels 5 and 3.
        for (int i = 0; i < 4; i++)
            RuneInventoryManager.Instance.AddItem(Make((i < 2 ? LegendRune0 : EpicRune0) + i, i < 2 ? S : A, 9 - 2 * i));
        UserCharacterInfo hero = player.userCharacterData.GetHero(eUnitID.GrandKnight)!;
        // Slots 0, 3 and 6 get grade A, the others B. Levels run from 0 to 5 and start again, so
        // slot 7 has level 1.
        for (int slot = 0; slot < worn.Length; slot++)
            hero.EquipItem(Make(worn[slot], slot % 3 == 0 ? A : B, level: slot % 6), (eEquipSlotType)slot);
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
    }

    public static ItemInfo Make(eItemID id, eItemQuality quality, int level = 0, int count = 1)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        item.reinforceLevel = level;
        item.SetItemCount(count);
        // Called last, when level and count are already set.
        item.SetData();
        return item;
    }
}
