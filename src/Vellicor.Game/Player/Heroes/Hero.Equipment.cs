namespace Vellicor.Game;

/// <summary>This part of the class contains a hero's equipment. Each hero has two sets with ten slots; only the active set is worn.</summary>
public sealed partial class Hero
{
    EmptySetView emptySetView;

    /// <summary>Whether the hero has only taken his gear off because the player looks at an empty set.</summary>
    public bool IsEmptySetViewed => emptySetView.IsOpen;

    public int GetActiveSlotIndex() => emptySetView.GetShownSet(activeSlotIndex);

    /// <summary>
    /// Lets the hero wear another set. If that set is empty and the present one isn't, the hero only takes his gear off until
    /// <see cref="StopViewingEmptySet"/>.
    /// </summary>
    public void SetActiveSlotIndex(int slot)
    {
        emptySetView.SwitchTo(slot, ref activeSlotIndex, IsSetEmpty);
        UpdateUnitStats();
    }

    /// <summary>Called when the player leaves the hero's equipment. If he has only looked at an empty set, the hero wears the other one again.</summary>
    public void StopViewingEmptySet()
    {
        if (emptySetView.Stop())
            UpdateUnitStats();
    }

    /// <summary>The items of the active set by their slots. Empty slots are null.</summary>
    public ItemInfoClass?[] GetWornItems() => GetSet(GetActiveSlotIndex());

    public bool IsSetEmpty(int set) => Array.TrueForAll(GetSet(set), item => item is null);

    /// <summary>The battle power of all items in a set.</summary>
    public long GetPowerOfSet(int set) => GetSet(set).OfType<ItemInfo>().Sum(item => item.GetItemBattlePower());

    ItemInfoClass?[] GetSet(int set) => set == 0 ? characterItemList : characterItemList2;

    public ItemInfo? GetItem(eEquipSlotType slot) => (ItemInfo?)GetWornItems()[(int)slot];

    /// <summary>Whether the hero can wear an item. Weapons and armour depend on the job; jewellery fits every hero.</summary>
    public bool CanWear(ItemInfo item)
    {
        if (item.itemType != eItemType.Equipment)
            return false;
        if (item.IsWeapon())
            return item.weaponType == Util.GetWeaponType(GetJob());
        if (item.IsArmor())
        {
            eArmorType heaviestArmor = Util.GetArmorType(GetJob());
            return item.armorType <= heaviestArmor;
        }
        return true;
    }

    /// <summary>The slot for an item. A ring gets the first empty ring slot, or that of the weaker ring.</summary>
    public eEquipSlotType GetEquipmentSlotType(ItemInfo item) => item.equipmentType switch
    {
        eEquipmentType.Ring => new[] { eEquipSlotType.Ring1, eEquipSlotType.Ring2 }.MinBy(slot => GetItem(slot)?.GetItemBattlePower() ?? -1),
        > eEquipmentType.Weapon and < eEquipmentType.Ring => (eEquipSlotType)(item.equipmentType - eEquipmentType.Weapon),
        _ => eEquipSlotType.Weapon,
    };

    public void EquipItem(ItemInfo item) => EquipItem(item, GetEquipmentSlotType(item));

    /// <summary>Puts an item into a slot. The caller must have taken off the previous one.</summary>
    public void EquipItem(ItemInfo item, eEquipSlotType slot)
    {
        if (!CanWear(item))
            return;
        emptySetView.WearShownSet(ref activeSlotIndex);
        MarkAsWorn(item, slot);
        GetWornItems()[(int)slot] = item;
        UpdateUnitStats();
    }

    public void UnequipItem(ItemInfo item)
    {
        item.equipped = false;
        item.equippedHero = null;
        GetWornItems()[(int)item.equippedSlotType] = null;
        UpdateUnitStats();
    }

    /// <summary>Updates the hero's unit on the battlefield after a change of equipment. The ratio of its health to the maximum doesn't change.</summary>
    public void UpdateUnitStats() => UnitManager.Instance.GetUnitOf(this)?.UpdateStatsFromGear();

    /// <summary>Replaces the stored records of both sets by complete items. Called after loading.</summary>
    public void ReadWornItems()
    {
        characterItemList = ReadItems(characterItemList);
        characterItemList2 = ReadItems(characterItemList2);
    }

    ItemInfoClass?[] ReadItems(ItemInfoClass?[] savedItems)
    {
        var completeItems = new ItemInfoClass?[(int)eEquipSlotType.Max];
        for (int slot = 0; slot < Math.Min(savedItems.Length, completeItems.Length); slot++)
        {
            ItemInfo? item = SavedItems.CreateItem(savedItems[slot]);
            if (item is null)
                continue;

            // Saves of older versions contain raid items that lack some of their random values. These items get new ones.
            if (item.IsRaidItem() && ItemStats.LacksSomeRaidValue(item))
                ItemData.Instance.RerollRaidValues(item);
            MarkAsWorn(item, (eEquipSlotType)slot);
            completeItems[slot] = item;
        }
        return completeItems;
    }

    void MarkAsWorn(ItemInfo item, eEquipSlotType slot)
    {
        item.equipped = true;
        item.equippedHero = this;
        item.equippedSlotType = slot;
    }

    /// <summary>The hero's health at the start of a battle.</summary>
    internal long MaxHP => GetTotalStatLongValue(eStatType.Stamina, eUserInfoType.Normal);
}
