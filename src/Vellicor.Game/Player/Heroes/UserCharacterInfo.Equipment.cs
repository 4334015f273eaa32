namespace Vellicor.Game;

/// <summary>Two sets of ten pieces, of which one is worn.</summary>
public sealed partial class UserCharacterInfo
{
    public int GetActiveSlotIndex() => activeSlotIndex;

    public void SetActiveSlotIndex(int slot)
    {
        activeSlotIndex = slot;
        UpdateHP();
    }

    public ItemInfoClass?[] GetCharacterItemList() => activeSlotIndex == 0 ? characterItemList : characterItemList2;

    public ItemInfo? GetItem(eEquipSlotType slot) => (ItemInfo?)GetCharacterItemList()[(int)slot];

    /// <summary>Jewellery fits everyone, weapons and armour go by the job.</summary>
    public bool CanEquipmentItem(ItemInfo item) => item.itemType == eItemType.Equipment
        && (!item.IsWeapon() || item.weaponType == Util.GetWeaponType(GetJob()))
        && (!item.IsArmor() || item.armorType <= Util.GetArmorType(GetJob()));

    /// <summary>A ring goes to the first free finger, else to the one with the weaker ring.</summary>
    public eEquipSlotType GetEquipmentSlotType(ItemInfo item) => item.equipmentType switch
    {
        eEquipmentType.Ring => new[] { eEquipSlotType.Ring1, eEquipSlotType.Ring2 }.MinBy(finger => GetItem(finger)?.GetItemBattlePower() ?? -1),
        > eEquipmentType.Weapon and < eEquipmentType.Ring => (eEquipSlotType)(item.equipmentType - eEquipmentType.Weapon),
        _ => eEquipSlotType.Weapon,
    };

    public void EquipItem(ItemInfo item) => EquipItem(item, GetEquipmentSlotType(item));

    /// <summary>What was in the slot has been taken off before.</summary>
    public void EquipItem(ItemInfo item, eEquipSlotType slot)
    {
        if (!CanEquipmentItem(item))
            return;
        Wear(item, slot);
        GetCharacterItemList()[(int)slot] = item;
        UpdateHP();
    }

    public void UnequipItem(ItemInfo item)
    {
        item.equipped = false;
        item.equippedCharacter = null;
        GetCharacterItemList()[(int)item.equippedSlotType] = null;
        UpdateHP();
    }

    /// <summary>A unit on the field keeps its share of health when the maximum changes.</summary>
    public void UpdateHP() => UnitManager.Instance.GetHero(this)?.UpdateStatsFromGear();

    /// <summary>Makes items of what the save holds; the catalogue knows the rest of them.</summary>
    public void SetEquipmentItemData()
    {
        characterItemList = Worn(characterItemList);
        characterItemList2 = Worn(characterItemList2);
    }

    ItemInfoClass?[] Worn(ItemInfoClass?[] saved)
    {
        var worn = new ItemInfoClass?[(int)eEquipSlotType.Max];
        for (int slot = 0; slot < Math.Min(saved.Length, worn.Length); slot++)
        {
            if (ItemRows.Item(saved[slot]) is not { } item)
                continue;
            if (item.IsRaidItem() && item is { randomSeed: 0, randomSeed2: 0 } or { itemSpecialAbility: eItemSpecialAbility.None })
                ItemData.Instance.SetRaidItemRandomValue(item);
            Wear(item, (eEquipSlotType)slot);
            worn[slot] = item;
        }
        return worn;
    }

    void Wear(ItemInfo item, eEquipSlotType slot)
    {
        item.equipped = true;
        item.equippedCharacter = this;
        item.equippedSlotType = slot;
    }

    internal long MaxHP => GetTotalStatLongValue(eStatType.Stamina, eUserInfoType.Normal);
}
