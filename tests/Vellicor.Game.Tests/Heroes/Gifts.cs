namespace Vellicor.Game.Tests;

/// <summary>Gives the player things that a test needs.</summary>
static class Gifts
{
    public static void GiveAsset(eAssetType asset, long amount) => DataManager.Instance.UpdateAsset(asset, amount);

    /// <summary>Puts a new item into the bag.</summary>
    public static ItemInfo AddToBag(eItemID id, eItemQuality quality = eItemQuality.C)
    {
        InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(id, quality)!);
        return InventoryManager.Instance.GetItems()[^1];
    }

    /// <summary>Fills all empty slots of the bag with copies of an item.</summary>
    public static void FillBag(ItemInfo item) => Fill(InventoryManager.Instance.AddNewItem, item);

    /// <summary>Fills all slots for runes with copies of a rune.</summary>
    public static void FillRuneSlots(ItemInfo rune) => Fill(RuneInventoryManager.Instance.AddItem, rune);

    static void Fill(Func<ItemInfo, bool> tryAdd, ItemInfo item)
    {
        while (tryAdd(item.Copy())) { }
    }
}
