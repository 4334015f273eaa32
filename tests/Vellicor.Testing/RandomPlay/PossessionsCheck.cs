/*
 * Collects the items from the inventory, the storage, the runes and what the heroes wear, and
 * throws a GameFaultException at the first rule that is broken. Worn items are first checked
 * against their hero and slot, then all items together for existence and uniqueness. The
 * formations come last, each on its own, so a hero may stand in several of them.
 */
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>Checks that the player only owns items which can exist, that each item is in one place, and that the formations are possible.</summary>
static class PossessionsCheck
{
    static readonly Func<Hero, eUnitPosition>[] formations =
        [hero => hero.allPosition, hero => hero.stagePosition, hero => hero.pvpPosition, hero => hero.islandPosition];

    public static void Check()
    {
        List<Hero> heroes = DataManager.Instance.userData.heroData.GetHeroList();
        foreach (Hero hero in heroes)
            CheckWornItems(hero);

        ItemInfo[] allItems =
        [
            .. InventoryManager.Instance.GetItems(),
            .. StorageManager.Instance.GetItems(),
            .. RuneInventoryManager.Instance.GetItems(),
            .. heroes.SelectMany(GetWornItems),
        ];
        CheckThatItemsExist(allItems);
        CheckThatItemsAreUnique(allItems);

        foreach (Func<Hero, eUnitPosition> getPosition in formations)
            CheckFormation(heroes, getPosition);
    }

    static void CheckWornItems(Hero hero)
    {
        foreach (ItemInfo item in GetWornItems(hero))
        {
            if (!hero.CanWear(item) || !item.CanEquipItemOnSlot(item.equippedSlotType))
                throw new GameFaultException($"{hero.unitID} wears {item.itemID} as {item.equippedSlotType}.");
        }
    }

    static void CheckThatItemsExist(ItemInfo[] items)
    {
        foreach (ItemInfo item in items)
        {
            bool isInCatalogue = ItemData.Instance.GetItem(item.itemID, item.itemQuality) is not null;
            // A level equal to the maximum is still valid. The catalogue is asked first, so an
            // unknown item fails without its maximum being read.
            if (!isInCatalogue || item.reinforceLevel > item.GetMaxReinforceLevel(applyLimitLevel: false))
                throw new GameFaultException($"There is no {item.itemID} of grade {item.itemQuality} with level {item.reinforceLevel}.");
        }
    }

    static void CheckThatItemsAreUnique(ItemInfo[] items)
    {
        // Items are compared by reference: two separate items with the same itemID are fine, but
        // one object found twice is a fault.
        var seenItems = new HashSet<ItemInfo>(ReferenceEqualityComparer.Instance);
        foreach (ItemInfo item in items)
        {
            if (!seenItems.Add(item))
                throw new GameFaultException($"The same {item.itemID} is in two places.");
        }
    }

    /// <summary>Each position can be taken by one hero only, and only by a purchased one.</summary>
    static void CheckFormation(List<Hero> heroes, Func<Hero, eUnitPosition> getPosition)
    {
        // Heroes without a position are left out, or else they would form a group that shares
        // None.
        IEnumerable<Hero> deployedHeroes = heroes.Where(hero => getPosition(hero) != eUnitPosition.None);
        foreach (IGrouping<eUnitPosition, Hero> position in deployedHeroes.GroupBy(getPosition))
        {
            // GroupBy makes no empty groups, so First finds a hero. Two heroes at one position
            // give a count of 2 and fail.
            if (position.Count() > 1 || !position.First().purchased)
                throw new GameFaultException($"{string.Join(" and ", position.Select(hero => hero.unitID))} can't stand at {position.Key}.");
        }
    }

    /// <summary>
    /// OfType also drops null entries, so empty slots don't reach the checks.
    /// </summary>
    static IEnumerable<ItemInfo> GetWornItems(Hero hero) => hero.characterItemList.Concat(hero.characterItemList2).OfType<ItemInfo>();
}
