namespace Vellicor.Game;

/// <summary>Items go from the bag to the hero and back; none is ever in both places, or in neither.</summary>
public sealed partial class UserCharacterInfo
{
    /// <summary>The worn piece of the lowest grade among those that can be reinforced right now, or null when there is none.</summary>
    public ItemInfo? EasiestItemToReinforce => GetCharacterItemList().OfType<ItemInfo>().Where(Reinforcing.CanAttempt).MinBy(item => item.itemQuality);

    /// <summary>Puts on an item of the bag. What was worn there takes its place in the bag, however full that is.</summary>
    public void EquipFromBag(ItemInfo item, eEquipSlotType slot)
    {
        InventoryManager bag = InventoryManager.Instance;
        if (!CanEquipmentItem(item) || !bag.GetItemDataList().Contains(item))
            return;
        if (GetItem(slot) is { } worn)
        {
            UnequipItem(worn);
            bag.ReplaceItem(item, worn);
        }
        else
            bag.RemoveItem(item);
        EquipItem(item, slot);
    }

    /// <returns>False when the bag is full: then the item stays on.</returns>
    public bool UnequipIntoBag(ItemInfo item)
    {
        InventoryManager bag = InventoryManager.Instance;
        if (bag.IsFullInventory() || GetItem(item.equippedSlotType) != item)
            return false;
        UnequipItem(item);
        bag.AddItem(item, 1);
        return true;
    }
}
