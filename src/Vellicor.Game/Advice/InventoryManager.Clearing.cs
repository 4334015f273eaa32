namespace Vellicor.Game;

/// <summary>
/// This part of the class decides when red dots on buttons tell the player to dismantle items because the bag is full. It also finds useless items that the
/// player's filter for dismantling doesn't choose.
/// </summary>
public sealed partial class InventoryManager
{
    /// <summary>
    /// Whether red dots tell the player to dismantle items: the bag is full, and dismantling makes at least <see cref="MinItemsToClear"/> slots free.
    /// </summary>
    public bool IsClearingDue => IsFull() && GetItemsToDismantle().Count + ItemsToAddToFilter.Count >= MinItemsToClear;

    /// <summary>The number of slots that dismantling must make free: a whole row, or only one if a mail contains a useful item.</summary>
    static int MinItemsToClear => Player.mailData.MailsWithRewards.Any(Advisor.Instance.IsMailUseful) ? 1 : Columns;

    /// <summary>
    /// The useless items that the player's filter for dismantling doesn't choose. Red dots tell the player to add them to the filter. This advice only exists
    /// for the simple filter: if the player has set the qualities for each kind of item, the list is empty.
    /// </summary>
    List<ItemInfo> ItemsToAddToFilter => Util.UsesSimpleDismantlingFilter() ? GetItemsKeptByFilter() : [];

    /// <summary>
    /// The items that the player's options offer for dismantling, without those from which he can make something better: a recommended synthesis needs them, or
    /// the magic cube.
    /// </summary>
    /// <param name="includesItemsForHeroes">Whether to include items that a hero in the party should wear.</param>
    public List<ItemInfo> GetItemsToDismantle(bool includesItemsForHeroes = false) =>
        KeepJewelsForCube([.. GetItemsChosenByFilter(includesItemsForHeroes).Except(Advisor.Instance.GetPiecesForSynthesis())]);

    /// <summary>
    /// Leaves out the jewels that the magic cube can turn into a better one. If the bag is nearly full and the other items don't make a row free, the jewels stay
    /// at the end of the list.
    /// </summary>
    List<ItemInfo> KeepJewelsForCube(List<ItemInfo> items)
    {
        List<ItemInfo> otherItems = items.FindAll(item => !IsJewelForCube(item));
        bool hasRoom = GetEmptySlotCount() >= Columns;
        bool canKeepJewels = hasRoom || otherItems.Count >= Columns;
        return canKeepJewels ? otherItems : [.. otherItems, .. items.FindAll(IsJewelForCube)];
    }

    /// <summary>
    /// Whether a found item is a jewel for the magic cube that dismantling would leave out if it were in the bag already. A jewel for which there is no slot
    /// isn't kept.
    /// </summary>
    bool ShouldKeepForCube(ItemInfo foundItem)
    {
        if (!IsJewelForCube(foundItem) || !HasRoom(foundItem, 1))
            return false;
        List<ItemInfo> itemsToDismantle = KeepJewelsForCube([.. GetItemsToDismantle(), foundItem]);
        return !itemsToDismantle.Contains(foundItem);
    }

    /// <summary>Whether the item is a socket jewel of quality A. The magic cube turns several of them into one of quality S.</summary>
    static bool IsJewelForCube(ItemInfo item) => item.IsJewel() && item.itemQuality == eItemQuality.A;

    /// <summary>The item whose kind and quality the player should add to the filter next. Null while the filter offers enough items for dismantling.</summary>
    public ItemInfo? FindItemToAddToFilter()
    {
        int minOfferedItems = IsClearingDue ? MinItemsToClear : 1;
        if (GetItemsToDismantle().Count >= minOfferedItems)
            return null;
        return ItemsToAddToFilter.MinBy(item => item.itemQuality);
    }

    /// <summary>
    /// Gear, runes and socket jewels that nobody in the party needs, and that could be dismantled if the filter chose them. Items of the highest quality aren't
    /// among them, because they are rare.
    /// </summary>
    public List<ItemInfo> GetItemsKeptByFilter()
    {
        List<ItemInfo> uselessItems = GetItems().FindAll(item =>
            item.HasStatLines() && item.itemQuality < eItemQuality.S && CanBeDismantled(item) && Advisor.Instance.IsSpare(item));
        return KeepJewelsForCube([.. uselessItems.Except(GetItemsChosenByFilter()).Except(Advisor.Instance.GetPiecesForSynthesis())]);
    }
}
