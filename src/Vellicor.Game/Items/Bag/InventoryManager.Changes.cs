namespace Vellicor.Game;

public sealed partial class InventoryManager
{
    /// <summary>Gives the place of an item that leaves to another one. So nothing is lost when the bag is full.</summary>
    public void ReplaceItem(ItemInfo leaving, ItemInfo coming)
    {
        List<ItemInfo> items = GetItemDataList();
        int place = items.IndexOf(leaving);
        if (place < 0)
            items.Add(coming);
        else
            items[place] = coming;
        MarkChanged();
    }

    /// <summary>Takes items apart. What would give more than finds room stays as it is.</summary>
    /// <returns>The gold that came of it, and how many items stayed.</returns>
    public (long Gold, int Kept) Dismantle(IEnumerable<ItemInfo> sold)
    {
        long gold = 0;
        int kept = 0;
        foreach (ItemInfo item in sold)
        {
            int amount = item.GetAssetAmountForSell();
            if (item.GetAssetForSell() != eAssetType.Item)
            {
                RemoveItem(item);
                gold += amount;
            }
            else if (HasRoom(item.GetItemForSell(), amount, freedSlots: GetItemDataList().Contains(item) ? 1 : 0))
            {
                RemoveItem(item);
                AddItem(item.GetItemForSell(), amount);
            }
            else
                kept++;
        }
        if (gold > 0)
            DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
        return (gold, kept);
    }
}
