/*
 * Throws Trouble when the heroes' gear, the stored items or the formations break a rule of the
 * game. Look reads the game's managers and changes nothing itself, so the player's data must be
 * loaded before. It checks the worn items first, then all items together, and the formations last;
 * the first breach ends the look.
 */
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>Whatever the player has done, he owns only what there can be, and each thing is in one place.</summary>
static class Belongings
{
    /// <summary>
    /// Each formation is checked by itself, so a hero may stand in several of them.
    /// </summary>
    static readonly Func<UserCharacterInfo, eUnitPosition>[] formations =
        [hero => hero.allPosition, hero => hero.stagePosition, hero => hero.pvpPosition, hero => hero.islandPosition];

    public static void Look()
    {
        List<UserCharacterInfo> heroes = DataManager.Instance.userData.userCharacterData.GetCharacterList();
        foreach (UserCharacterInfo hero in heroes)
            foreach (ItemInfo item in Worn(hero))
                if (!hero.CanEquipmentItem(item) || !item.CanEquipItemOnSlot(item.equippedSlotType))
                    throw new Trouble($"{hero.unitID} wears {item.itemID} as {item.equippedSlotType}.");
        // All places go into one array, because an item that is in two of them can only be found
        // by comparing across them.
        LookAtItems([.. InventoryManager.Instance.GetItemDataList(), .. StorageManager.Instance.GetItemDataList(),
            .. RuneInventoryManager.Instance.GetItemDataList(), .. heroes.SelectMany(Worn)]);
        // Any number of heroes may have no position, so None is left out. If a place has a single
        // hero, he must have been purchased.
        foreach (Func<UserCharacterInfo, eUnitPosition> formation in formations)
            if (heroes.Where(hero => formation(hero) != eUnitPosition.None).GroupBy(formation)
                .FirstOrDefault(place => place.Count() > 1 || !place.First().purchased) is { } wrong)
                throw new Trouble($"{string.Join(" and ", wrong.Select(hero => hero.unitID))} can't stand at {wrong.Key}.");
    }

    static void LookAtItems(ItemInfo[] items)
    {
        foreach (ItemInfo item in items)
            if (ItemData.Instance.GetItem(item.itemID, item.itemQuality) is null
                || item.reinforceLevel > item.GetReinforceMaxLevelForUpgrade(applyLimitLevel: false))
                throw new Trouble($"There is no {item.itemID} of grade {item.itemQuality} with level {item.reinforceLevel}.");
        if (items.GroupBy(item => item).FirstOrDefault(item => item.Count() > 1) is { } twin)
            throw new Trouble($"The same {twin.Key.itemID} is in two places.");
    }

    /// <summary>
    /// Empty slots are null, and OfType drops them.
    /// </summary>
    static IEnumerable<ItemInfo> Worn(UserCharacterInfo hero) => hero.characterItemList.Concat(hero.characterItemList2).OfType<ItemInfo>();
}
