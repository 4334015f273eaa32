namespace Vellicor.Game;

/// <summary>Puts items on a hero and takes them off. The bag and the hero change in the same step, so that no item is lost or doubled.</summary>
public sealed partial class Hero
{
    /// <summary>Of the worn items that the player can reinforce now, the one with the lowest quality. Null if there is none.</summary>
    public ItemInfo? EasiestItemToReinforce => GetWornItems().OfType<ItemInfo>().Where(Reinforcing.CanReinforceNow).MinBy(item => item.itemQuality);

    /// <summary>
    /// Lets the hero put on an item from the bag. If the hero already wears an item in this slot, that one takes the new item's place in the bag, so this also
    /// works with a full bag.
    /// </summary>
    public void EquipFromBag(ItemInfo item, eEquipSlotType slot)
    {
        InventoryManager bag = InventoryManager.Instance;
        if (!CanWear(item) || !bag.GetItems().Contains(item))
            return;

        ItemInfo? previousItem = GetItem(slot);
        if (previousItem is null)
            bag.RemoveItem(item);
        else
        {
            UnequipItem(previousItem);
            bag.ReplaceItem(removedItem: item, addedItem: previousItem);
        }
        EquipItem(item, slot);
    }

    /// <summary>Takes off an item, and puts it into the bag.</summary>
    /// <returns>False when the bag is full. Then the hero still wears the item.</returns>
    public bool UnequipIntoBag(ItemInfo item)
    {
        InventoryManager bag = InventoryManager.Instance;
        if (bag.IsFull() || GetItem(item.equippedSlotType) != item)
            return false;
        UnequipItem(item);
        bag.AddItem(item, 1);
        return true;
    }
}
