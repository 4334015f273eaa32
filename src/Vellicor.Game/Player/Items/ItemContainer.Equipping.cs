namespace Vellicor.Game;

/// <summary>What would serve a hero better than what it wears.</summary>
public abstract partial class ItemContainer<T>
{
    const eEquipSlotType LastOfFirstPass = eEquipSlotType.Ring1;

    public bool ExistAutoEquipItem(UserCharacterInfo character)
    {
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            foreach (ItemInfo item in GetItemDataList())
                if (IsBetter(character, slot, item))
                    return true;
        return false;
    }

    /// <summary>The best item for each slot that can be filled better, in the order of the slots. A locked piece is never replaced.</summary>
    public List<SelectItemInfo> GetEquipAbleItemInfoList(UserCharacterInfo character)
    {
        List<SelectItemInfo> best = [];
        ItemInfo? firstRing = null;
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
        {
            ItemInfo? pick = GetItemDataList().Where(item => item != firstRing && IsBetter(character, slot, item)).MaxBy(item => item.GetItemBattlePower());
            if (slot == LastOfFirstPass)
                firstRing = pick;
            if (pick is null)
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

    static bool IsBetter(UserCharacterInfo character, eEquipSlotType slot, ItemInfo item) =>
        item.equipmentable && item.CanEquipItemOnSlot(slot) && character.CanEquipmentItem(item)
        && (character.GetItem(slot) is not { } worn || !worn.itemLock && worn.GetItemBattlePower() < item.GetItemBattlePower());
}
