namespace Vellicor.Game;

/// <summary>Changes to several items of the bag at once: a swap with worn gear, and dismantling.</summary>
public sealed partial class InventoryManager
{
    /// <summary>Puts an item into the slot of another one that leaves the bag. Unlike removing and adding, this works with a full bag.</summary>
    public void ReplaceItem(ItemInfo removedItem, ItemInfo addedItem)
    {
        List<ItemInfo> items = GetItems();
        int index = items.IndexOf(removedItem);
        if (index < 0)
            items.Add(addedItem);
        else
            items[index] = addedItem;
        MarkChanged();
    }

    /// <summary>Dismantles items into gold or materials. Leaves out items whose materials don't fit into the bag.</summary>
    /// <returns>The gold that the player got, and the number of items that were left out.</returns>
    public (long Gold, int CountWithoutRoom) Dismantle(IEnumerable<ItemInfo> items)
    {
        long gold = 0;
        int countWithoutRoom = 0;
        foreach (ItemInfo item in items)
        {
            int amount = item.GetAmountFromDismantling();
            bool becomesGold = item.GetAssetFromDismantling() != eAssetType.Item;
            if (becomesGold)
            {
                RemoveItem(item);
                gold += amount;
                continue;
            }

            ItemInfo material = item.GetEssenceFromDismantling();
            int freedSlots = GetItems().Contains(item) ? 1 : 0;
            if (HasRoom(material, amount, freedSlots))
            {
                RemoveItem(item);
                AddItem(material, amount);
            }
            else
            {
                countWithoutRoom++;
            }
        }

        if (gold > 0)
            DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
        return (gold, countWithoutRoom);
    }
}
