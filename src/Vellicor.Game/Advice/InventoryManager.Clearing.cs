namespace Vellicor.Game;

/// <summary>Decides when a full bag should be cleared, and finds what the player's filter for dismantling keeps although nobody needs it.</summary>
public sealed partial class InventoryManager
{
    /// <summary>Whether marks lead to the dismantling of items: the bag is full, and dismantling frees enough slots to be worth the touches.</summary>
    public bool IsClearingDue => IsFullInventory() && GetSellItemList().Count + ItemsForFilter.Count >= MinItemsToClear;

    /// <summary>Usually a row of slots has to become free, because the next finds fill some of them at once. For a useful item in a mail, one is enough.</summary>
    static int MinItemsToClear => Player.mailData.FullMails.Any(Advisor.Instance.IsMailUseful) ? 1 : Columns;

    /// <summary>What marks propose to add to the filter: nothing for players who have chosen the grades for each kind of item by themselves.</summary>
    List<ItemInfo> ItemsForFilter => Util.IsUseSimpleItemSellSettings() ? GetItemsKeptByFilter() : [];

    /// <summary>The item whose kind and grade the player should add to the filter next. Null while the filter offers enough items for dismantling.</summary>
    public ItemInfo? FindItemForFilter()
    {
        int minOfferedItems = IsClearingDue ? MinItemsToClear : 1;
        if (GetSellItemList().Count >= minOfferedItems)
            return null;
        return ItemsForFilter.MinBy(item => item.itemQuality);
    }

    /// <summary>
    /// Gear, runes and socket jewels that nobody in the party needs, and that could be dismantled if the filter chose them. Items of the highest grade aren't
    /// among them, because they are rare.
    /// </summary>
    public List<ItemInfo> GetItemsKeptByFilter()
    {
        List<ItemInfo> uselessItems = Items.FindAll(item =>
            item.IsEquipmentItem() && item.itemQuality < eItemQuality.S && CanBeDismantled(item) && Advisor.Instance.IsSpare(item));
        return [.. uselessItems.Except(GetSellItemList())];
    }
}
