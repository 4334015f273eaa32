namespace Vellicor.Game;

/// <summary>What would serve a hero better than what it wears.</summary>
public abstract partial class ItemContainer<T>
{
    public bool ExistAutoEquipItem(UserCharacterInfo character)
    {
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            foreach (ItemInfo item in GetItemDataList())
                if (IsBetter(character, slot, item))
                    return true;
        return false;
    }

    /// <summary>The best item for each slot that can be filled better. A locked piece is never replaced.</summary>
    public List<SelectItemInfo> GetEquipAbleItemInfoList(UserCharacterInfo character)
    {
        List<SelectItemInfo> best = [];
        foreach (eEquipSlotType slot in SlotsToFill(character))
        {
            if (GetItemDataList().Where(item => !best.Exists(taken => taken.item == item) && IsBetter(character, slot, item))
                .MaxBy(item => item.GetItemBattlePower()) is not { } pick)
                continue;
            pick.toEquipSlotType = slot;
            best.Add(new SelectItemInfo { item = pick });
        }
        return best;
    }

    /// <summary>Those that would serve a placed hero better than what it wears.</summary>
    public List<ItemInfo> GetBetterThanWorn(List<ItemInfo> items)
    {
        HashSet<ItemInfo> wanted = [.. from hero in Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse)
                                       from proposal in GetEquipAbleItemInfoList(hero)
                                       select proposal.item];
        return items.FindAll(wanted.Contains);
    }

    /// <summary>Of the two fingers, the one with the weaker ring comes first: so the two best rings are worn in the end.</summary>
    static IEnumerable<eEquipSlotType> SlotsToFill(UserCharacterInfo character) => Enumerable.Range(0, (int)eEquipSlotType.Max)
        .Select(slot => (eEquipSlotType)slot)
        .OrderBy(slot => slot < eEquipSlotType.Ring1 ? -1 : character.GetItem(slot)?.GetItemBattlePower() ?? 0);

    static bool IsBetter(UserCharacterInfo character, eEquipSlotType slot, ItemInfo item) =>
        item.equipmentable && item.CanEquipItemOnSlot(slot) && character.CanEquipmentItem(item)
        && (character.GetItem(slot) is not { } worn || !worn.itemLock && worn.GetItemBattlePower() < item.GetItemBattlePower());
}
