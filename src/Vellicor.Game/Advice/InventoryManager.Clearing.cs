namespace Vellicor.Game;

/// <summary>When a full bag should be cleared, and what the player's filter for dismantling keeps although nobody needs it.</summary>
public sealed partial class InventoryManager
{
    /// <summary>Whether marks lead to the dismantling of items: the bag is full, and enough of it can be taken apart to be worth the touches.</summary>
    public bool IsClearingDue => IsFullInventory() && GetSellItemList().Count + ItemsForFilter.Count >= MinItemsToClear;

    /// <summary>While something that the party waits for lies in a mail, a single free slot helps. Otherwise the next finds would fill it at once.</summary>
    static int MinItemsToClear => Player.mailData.Waiting.Any(Advisor.Instance.NeedsMail) ? 1 : Columns;

    /// <summary>The item whose kind and grade the player should add to the filter next, the lowest grade first. Null while the filter offers enough.</summary>
    public ItemInfo? FindItemForFilter()
    {
        int minOffered = IsClearingDue ? MinItemsToClear : 1;
        return GetSellItemList().Count < minOffered ? ItemsForFilter.MinBy(item => item.itemQuality) : null;
    }

    /// <summary>Gear, runes and socket jewels that could be taken apart, that nobody in the party needs, and that only the filter keeps. The best grade isn't counted.</summary>
    public List<ItemInfo> GetItemsKeptByFilter()
    {
        List<ItemInfo> useless = Items.FindAll(item => item.IsEquipmentItem() && item.itemQuality < eItemQuality.S && MayBeSold(item) && Advisor.Instance.IsSpare(item));
        return [.. useless.Except(GetSellItemList())];
    }

    /// <summary>What marks propose to add to the filter: nothing for players who have chosen the grades for each kind by themselves.</summary>
    List<ItemInfo> ItemsForFilter => Util.IsUseSimpleItemSellSettings() ? GetItemsKeptByFilter() : [];
}
