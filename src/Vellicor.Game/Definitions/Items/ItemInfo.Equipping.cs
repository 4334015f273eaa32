namespace Vellicor.Game;

/// <summary>This part of the class decides where a hero can wear the item, and manages the socket into which the player can put a jewel.</summary>
public sealed partial class ItemInfo
{
    public bool CanEquipItemOnSlot(eEquipSlotType slot) => equipmentType switch
    {
        eEquipmentType.None => false,
        eEquipmentType.Ring => slot is eEquipSlotType.Ring1 or eEquipSlotType.Ring2,
        _ => (int)slot == equipmentType - eEquipmentType.Weapon,
    };

    public void Unequip()
    {
        equipped = false;
        equippedHero = null;
    }

    /// <summary>Called when the item has been removed from the bag or from the list of runes: no hero wears it any more.</summary>
    public void SetNotEquipped() => equipped = false;

    public bool CanHaveSocket() => equipmentType is >= eEquipmentType.Weapon and <= eEquipmentType.Pants;
    public bool HasSocket() => CanHaveSocket() && socketCount != 0;
    public bool HasSocketItem() => CanHaveSocket() && socketItem is { itemID: not eItemID.None, itemType: eItemType.Jewel };

    public void MakeSocket()
    {
        if (CanHaveSocket())
            socketCount = 1;
    }

    public void SetSocketItem(ItemInfo jewel)
    {
        if (CanHaveSocket())
            socketItem = jewel.Copy();
    }

    public void EmptySocket() => socketItem = null;

    /// <summary>The reinforce level of the jewel in the socket. Call this only if <see cref="HasSocketItem"/> is true.</summary>
    public int GetSocketItemReinforceLevel() => socketItem!.reinforceLevel;
}
