using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Gallery;

/// <summary>The items of an example player: a bag with all kinds of items, some runes, and a hero with equipment.</summary>
static class ExampleBag
{
    static readonly (eItemID Item, eItemQuality Quality, int Level, int Count)[] content =
    [
        // weapons, armour and accessories
        (Sword, S, 12, 1), (PlateHat, S, 8, 1), (PlateArmor, S, 5, 1), (LeatherPants, B, 5, 1), (LeatherShoes, A, 0, 1),
        (ChainGlove, B, 0, 1), (NecklaceTanker, B, 0, 1), (eItemID.Staff, A, 3, 1), (Bow, B, 0, 1), (RingMage, B, 0, 1),
        (ClothHat, B, 2, 1), (ClothArmor, C, 0, 1), (Sword, C, 0, 1), (TrinketHunter, A, 1, 1),

        // materials, and a jewel for a socket
        (Essence, C, 0, 1204), (Essence, A, 0, 386), (Essence, S, 0, 941), (Metal, A, 0, 94), (Metal, S, 0, 412),
        (Fabric, B, 0, 41), (Powder, A, 0, 700), (BlessingJewel, A, 0, 25), (PromotionStone, A, 0, 18), (SynthesisMaterial, A, 0, 6),
        (LegendJewel0, S, 4, 1), (JewelPiece, S, 0, 88),
    ];

    /// <summary>What the hero wears, in the order of the equipment slots.</summary>
    static readonly eItemID[] wornItems = [Sword, PlateHat, PlateArmor, PlatePants, PlateShoes, PlateGlove, NecklaceTanker, TrinketTanker, RingTanker];

    public static List<ItemInfo> Items => InventoryManager.Instance.GetItems();

    /// <summary>A sword with a high level and a jewel in its socket.</summary>
    public static ItemInfo BestSword => Items[0];

    /// <summary>A staff of grade A, which can still be reinforced and promoted.</summary>
    public static ItemInfo Staff => Items.First(item => item.itemID == eItemID.Staff);

    /// <summary>Starts a game in which the player has these items, and shows the bag.</summary>
    public static void Show()
    {
        ExampleGame.Start();
        UserData player = DataManager.Instance.userData;
        player.userSaveData.expandedRuneInventoryCol = 3;
        player.userSaveData.limitReinforceLevel = 12;
        foreach (var (id, quality, level, count) in content)
            InventoryManager.Instance.AddNewItem(CreateItem(id, quality, level, count));

        ItemInfo plateArmor = Items[2];
        plateArmor.itemLock = true;
        BestSword.itemLock = true;
        BestSword.MakeSocket();
        BestSword.SetSocketItem(CreateItem(LegendJewel0 + 5, S, level: 5));
        AddRunes();
        EquipHero(player.heroData.GetHero(eUnitID.GrandKnight)!);
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
    }

    static void AddRunes()
    {
        RuneInventoryManager runes = RuneInventoryManager.Instance;
        runes.AddItem(CreateItem(LegendRune0, S, level: 9));
        runes.AddItem(CreateItem(LegendRune0 + 1, S, level: 7));
        runes.AddItem(CreateItem(EpicRune0 + 2, A, level: 5));
        runes.AddItem(CreateItem(EpicRune0 + 3, A, level: 3));
    }

    static void EquipHero(Hero hero)
    {
        for (int slot = 0; slot < wornItems.Length; slot++)
        {
            eItemQuality quality = slot % 3 == 0 ? A : B;
            hero.EquipItem(CreateItem(wornItems[slot], quality, level: slot % 6), (eEquipSlotType)slot);
        }
    }

    /// <summary>Creates the effects of two potions, which a party takes into a dungeon.</summary>
    public static ActivePotions CreateActivePotions() => new([CreateItem(RarePortionAttackStamina, B), CreateItem(PortionDefence, C)]);

    public static ItemInfo CreateItem(eItemID id, eItemQuality quality, int level = 0, int count = 1)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        item.reinforceLevel = level;
        item.SetItemCount(count);
        item.ComputeStatLines();
        return item;
    }
}
