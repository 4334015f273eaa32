namespace Vellicor.Game;

/// <summary>Finds the items that the player's options offer for dismantling. New finds of these kinds are dismantled automatically.</summary>
public sealed partial class InventoryManager
{
    /// <summary>The kinds of items that can be dismantled, in the order of the player's options.</summary>
    static readonly Func<ItemInfo, bool>[] dismantlingKinds =
        [item => item.IsRune(), item => item.IsJewel(), item => item.IsWeapon(), item => item.IsArmor(), item => item.IsAccessory(), item => item.IsMaterial()];

    /// <summary>The items that the player's options offer for dismantling, from the last one in the bag to the first.</summary>
    /// <param name="includesItemsForHeroes">Whether to include items that a hero in the party should wear. The caller must ask the player before dismantling
    /// them.</param>
    public List<ItemInfo> GetItemsChosenByFilter(bool includesItemsForHeroes = false)
    {
        List<ItemInfo> offeredItems = GetItems().FindAll(CreateDismantlingFilter());
        offeredItems.Reverse();
        return includesItemsForHeroes ? offeredItems : offeredItems.FindAll(Advisor.Instance.IsSpare);
    }

    /// <summary>The index of an item's kind in the player's options, or −1 for items that can't be dismantled.</summary>
    public static int GetDismantlingKind(ItemInfo item) => Array.FindIndex(dismantlingKinds, isKind => isKind(item));

    /// <summary>
    /// Dismantles a found item before it comes into the bag, if the player's options say so. If there is no room for the essences, they are sent by mail.
    /// </summary>
    /// <returns>False when the item is kept, for example because a hero should wear it.</returns>
    public bool TryDismantleFoundItem(ItemInfo foundItem)
    {
        bool wouldJoinLockedStack = FindStackWithRoom(foundItem) is { itemLock: true };
        if (wouldJoinLockedStack)
            return false;
        Predicate<ItemInfo> isChosenByOptions = CreateDismantlingFilter();
        if (!isChosenByOptions(foundItem) || Advisor.Instance.WouldAnyoneWear(foundItem) || ShouldKeepForCube(foundItem))
            return false;

        bool lacksRoomForEssences = Dismantle([foundItem]).CountWithoutRoom > 0;
        if (lacksRoomForEssences)
            SendEssencesByMail(foundItem);
        return true;
    }

    /// <summary>Gives the player the essences of a dismantled item although there is no room for them. AddItem sends what doesn't fit by mail.</summary>
    void SendEssencesByMail(ItemInfo dismantledItem) => AddItem(dismantledItem.GetEssenceFromDismantling(), dismantledItem.GetAmountFromDismantling());

    /// <summary>For each kind of item, which of the qualities C, B, A and S the player's options choose for dismantling.</summary>
    internal static bool[][] GetDismantledQualities()
    {
        bool[] isKindDismantled = DataManager.GetDismantledKinds();
        bool haveAllKindsSameQualities = Util.UsesSimpleDismantlingFilter();
        bool[][] qualitiesByKind = haveAllKindsSameQualities
            ? [.. Enumerable.Repeat(DataManager.GetDismantledQualities(), dismantlingKinds.Length)]
            : DataManager.GetDismantledQualitiesByKind();
        return [.. qualitiesByKind.Select((qualities, kind) => isKindDismantled[kind] ? qualities : new bool[qualities.Length])];
    }

    /// <summary>The condition by which the player's options choose items for dismantling.</summary>
    static Predicate<ItemInfo> CreateDismantlingFilter()
    {
        bool[][] isQualityOfKindDismantled = GetDismantledQualities();
        return item =>
        {
            int kind = GetDismantlingKind(item);
            return kind >= 0 && isQualityOfKindDismantled[kind][(int)item.itemQuality] && CanBeDismantled(item);
        };
    }

    /// <summary>Whether an item may be dismantled at all. Locked, enchanted and excluded items and those with a socket may not.</summary>
    static bool CanBeDismantled(ItemInfo item) => !item.itemLock && item.IsDismantlable() && !item.HasSocket() && item.itemAbility == eItemAbility.None
        && !Util.IsExcludeItem(item.itemID, item.itemQuality);
}
