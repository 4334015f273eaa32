namespace Vellicor.Game;

/// <summary>Gives a raid item new random values. A second raid item is used up for this.</summary>
/// <param name="needsSameItem">Whether the second item must be the same as the first. If false, any raid item for the same equipment slot will do.</param>
public sealed class RaidItemMerge(bool needsSameItem) : CubeRecipe
{
    const int RenewedSlot = 0, UsedUpSlot = 1;

    public override string FirstSlotHint => "아이템 A를 먼저 선택해 주세요.";

    public override bool KeepsFirstItem => true;

    public override List<ItemInfo> GetCandidates(int slot, ItemInfo?[] placedItems)
    {
        ItemInfo? renewedItem = slot == RenewedSlot ? null : placedItems[RenewedSlot];
        int otherSlot = slot == RenewedSlot ? UsedUpSlot : RenewedSlot;
        ItemInfo? itemInOtherSlot = placedItems[otherSlot];
        List<ItemInfo> fittingItems = needsSameItem ? Bag.GetSameRaidItems(renewedItem) : Bag.GetRaidItemsForSameSlot(renewedItem);
        return fittingItems.FindAll(item => item != itemInOtherSlot);
    }

    /// <summary>A preview of the renewed item. It has no random values, because the new ones aren't chosen yet.</summary>
    public override ItemInfo? GetResult(ItemInfo?[] placedItems)
    {
        ItemInfo? result = placedItems[RenewedSlot]?.Copy();
        result?.ClearRaidValues();
        return result;
    }

    /// <summary>
    /// Warns if the first item is locked, because the recipe replaces its values. Also warns if the second item, which is used up, has reinforce levels, a
    /// socket or an enchantment.
    /// </summary>
    public override string GetLossWarning(ItemInfo[] placedItems)
    {
        string valuesWarning = GetWarningIfLocked(placedItems[RenewedSlot]);
        string itemWarning = placedItems[UsedUpSlot].GetUsedUpText();
        return $"{valuesWarning}\r\n\r\n{itemWarning}".Trim();
    }

    /// <summary>Reminds the player that the recipe replaces an item's values, because a locked item was meant to stay as it is.</summary>
    string GetWarningIfLocked(ItemInfo renewedItem)
    {
        if (!renewedItem.itemLock)
            return "";

        string whatRecipeDoes = Description;
        string lockedItem = Phrase.NameAndValue(renewedItem.GetItemNameBBCode(needShort: false), Locale.Text("잠금이 설정된 아이템입니다."));
        return $"{whatRecipeDoes}\r\n{lockedItem}";
    }

    public override ItemInfo MakeResult(ItemInfo[] placedItems)
    {
        ItemInfo renewedItem = placedItems[RenewedSlot];
        renewedItem.ClearRaidValues();    // so that the special ability is chosen anew, too, and not only its strength
        ItemData.Instance.RerollRaidValues(renewedItem);
        renewedItem.ComputeStatLines();
        Bag.RemoveItem(placedItems[UsedUpSlot]);
        return renewedItem;
    }
}
