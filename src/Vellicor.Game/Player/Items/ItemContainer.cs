namespace Vellicor.Game;

/// <summary>
/// The bag or the storage: a list of items with a limited number of slots. Equal items share a slot up to the size of a stack. Windows show the list,
/// and update when <see cref="Version"/> has changed.
/// </summary>
public abstract partial class ItemContainer<T> : SingletonComponent<T>, iItemContainer, iWindowListener where T : ItemContainer<T>
{
    protected const int Columns = 7;

    /// <summary>Whether the player was told that there is no room. The next message only comes after there has been room again.</summary>
    bool wasToldFull;

    /// <summary>Increases with each change of the items.</summary>
    public int Version { get; private set; }

    protected static UserData Player => DataManager.Instance.userData;

    /// <summary>The list of items in the player's record.</summary>
    public abstract List<ItemInfo> GetItems();

    /// <summary>The number of rows, including bought ones.</summary>
    public abstract int GetTotalRowCount();

    public int GetAllSlotCount() => GetTotalRowCount() * Columns;
    public int GetItemCount() => GetItems().Count;

    /// <summary>
    /// The number of empty slots. A save can contain more items than there are slots, so even after some slots become empty, the result may be 0.
    /// </summary>
    /// <param name="freedSlots">The number of slots that become empty before.</param>
    public int GetEmptySlotCount(int freedSlots = 0) => Math.Max(0, GetAllSlotCount() - GetItemCount() + freedSlots);

    public bool IsFull() => GetEmptySlotCount() == 0;

    public int GetItemCount(ItemInfo? searchItem) => searchItem is null ? 0 : GetItems().Sum(item => HasSameIdAndQuality(item, searchItem) ? item.count : 0);

    public int GetItemCount(eItemID itemID) => GetItems().Sum(item => item.itemID == itemID ? item.count : 0);

    public bool IsEnoughItem(ItemInfo item, int amount) => GetItemCount(item) >= amount;

    /// <summary>A stack that has room for more pieces of this item, or null.</summary>
    public ItemInfo? FindStackWithRoom(ItemInfo toAddItem) => GetItems().Find(item => item.CanAddToStack() && HasSameIdAndQuality(item, toAddItem));

    /// <summary>Prepares the items. Called once the player's record is loaded.</summary>
    public void Init()
    {
        List<ItemInfo> loadedItems = [.. GetItems()];
        GetItems().Clear();
        foreach (ItemInfo item in loadedItems)
        {
            bool hasSeed = item.randomSeed != 0 || item.randomSeed2 != 0;
            if (item.IsRaidItem() && !hasSeed)
                ItemData.Instance.RerollRaidValues(item);

            // A save can contain more items than there are slots. Those without a slot are kept, too, so that the player doesn't lose them.
            ItemInfo? piecesWithoutSlot = AddUpToCapacity(item);
            if (piecesWithoutSlot is not null)
                AddBeyondCapacity(piecesWithoutSlot);
        }
        Sort();
    }

    /// <summary>Adds pieces of an item. Those without room are sent by mail, so callers should ask HasRoom first.</summary>
    public void AddItem(ItemInfo? item, int count)
    {
        if (item is null)
            return;
        int previousCount = GetItemCount(item);
        ItemInfo pieces = item.Copy();
        pieces.SetItemCount(count);
        ItemInfo? piecesWithoutSlot = AddUpToCapacity(pieces);
        if (piecesWithoutSlot is not null)
            SendByMailOrAddAnyway(piecesWithoutSlot);
        AssetUI.Instance.ShowChange(item, previousCount, count);
    }

    /// <summary>Adds as many pieces as there is room for: first to present stacks, then to new slots.</summary>
    /// <returns>The pieces that had no room, or null when there was room for all.</returns>
    public ItemInfo? AddUpToCapacity(ItemInfo newItem)
    {
        FillPresentStacks(newItem);
        AddFullStacks(newItem);
        bool isEverythingAdded = newItem.count == 0 || AddNewItem(newItem);
        return isEverythingAdded ? null : newItem;
    }

    void AddBeyondCapacity(ItemInfo item) => GetItems().Add(item);

    /// <summary>Moves pieces of a new item to stacks that have room for them.</summary>
    void FillPresentStacks(ItemInfo newItem)
    {
        while (newItem.canStack && newItem.count > 0)
        {
            ItemInfo? stack = FindStackWithRoom(newItem);
            if (stack is null)
                return;
            int movedCount = Math.Min(newItem.count, stack.GetMaxStackCount() - stack.count);
            stack.SetItemCount(stack.count + movedCount);
            newItem.SetItemCount(newItem.count - movedCount);
            MarkChanged();
        }
    }

    /// <summary>Moves pieces of a new item to empty slots, until the remaining ones fit into a single slot.</summary>
    void AddFullStacks(ItemInfo newItem)
    {
        int maxPerSlot = GetMaxPerSlot(newItem);
        while (newItem.count > maxPerSlot && !IsFull())
        {
            ItemInfo fullStack = newItem.Copy();
            fullStack.SetItemCount(maxPerSlot);
            AddNewItem(fullStack);
            newItem.SetItemCount(newItem.count - maxPerSlot);
        }
    }

    /// <summary>Adds an item in a slot of its own.</summary>
    /// <returns>False when there is no empty slot.</returns>
    public bool AddNewItem(ItemInfo item)
    {
        if (IsFull())
            return false;
        item.ComputeStatLines();
        GetItems().Add(item);
        MarkChanged();
        return true;
    }

    public void RemoveItem(ItemInfo item)
    {
        item.SetNotEquipped();
        if (GetItems().Remove(item))
            MarkChanged();
    }

    /// <summary>Removes pieces of an item with the same quality and reinforcement. If there are fewer, removes all of them.</summary>
    public void ConsumeItem(ItemInfo item, int count)
    {
        int previousCount = GetItemCount(item);
        int remainingCount = count;
        foreach (ItemInfo stack in GetStacksInOrderOfUse(item))
            remainingCount -= RemoveFromStack(stack, remainingCount);
        AssetUI.Instance.ShowChange(item, previousCount, -count);
    }

    /// <summary>Removes pieces of an item in its usual quality.</summary>
    public void ConsumeItem(eItemID itemID, int count)
    {
        ItemInfo? item = ItemData.Instance.GetItem(itemID);
        if (item is not null)
            ConsumeItem(item, count);
    }

    /// <summary>Removes pieces from this stack, even if there are other stacks of the same item.</summary>
    public void ConsumeFromStack(ItemInfo item, int count)
    {
        int previousCount = GetItemCount(item);
        if (GetItems().Contains(item))
            RemoveFromStack(item, count);
        AssetUI.Instance.ShowChange(item, previousCount, -count);
    }

    /// <summary>Tells the container that the lock, level or socket of one of its items has changed.</summary>
    public void MarkChanged()
    {
        Version++;
        if (!IsFull())
            wasToldFull = false;
    }

    protected static bool HasSameIdAndQuality(ItemInfo item, ItemInfo other) => item.itemID == other.itemID && item.itemQuality == other.itemQuality;

    /// <summary>
    /// All stacks of an item in the order in which they are used up: from the last to the first. Locked stacks follow after the unlocked ones.
    /// </summary>
    IEnumerable<ItemInfo> GetStacksInOrderOfUse(ItemInfo item) => GetItems()
        .FindAll(stack => HasSameIdAndQuality(stack, item) && stack.reinforceLevel == item.reinforceLevel)
        .AsEnumerable()
        .Reverse()
        .OrderBy(stack => stack.itemLock);

    /// <returns>The number of removed pieces.</returns>
    int RemoveFromStack(ItemInfo stack, int count)
    {
        int removedCount = Math.Min(stack.count, count);
        stack.SetItemCount(stack.count - removedCount);
        if (stack.count == 0)
            RemoveItem(stack);
        MarkChanged();
        return removedCount;
    }

    /// <summary>
    /// Adds an item to an unopened mail, or sends a new mail if there is none. With a new mail for each item, a full bag would fill the mailbox within days.
    /// </summary>
    void SendByMail(ItemInfo item)
    {
        MailInfo? unopenedMail = item.canStack ? Player.mailData.FindMailWithOnly(item) : Player.mailData.FindMailForGear();
        if (unopenedMail is null)
        {
            Util.SendMail(MailInfo.NoRoomTitle, item);
            return;
        }
        if (item.canStack)
            unopenedMail.assetList[0].amount += item.count;
        else
            unopenedMail.assetList.Add(Util.ToReward(item));
    }

    /// <summary>
    /// Sends an item by mail because there is no slot for it. Mails can't contain a socket or an enchantment, so an item that has one is added to the container
    /// although all slots are taken.
    /// </summary>
    void SendByMailOrAddAnyway(ItemInfo item)
    {
        bool wouldLosePartsInMail = item is not { socketCount: 0, socketItem: null, itemAbility: eItemAbility.None };
        if (wouldLosePartsInMail)
        {
            AddBeyondCapacity(item);
            MarkChanged();
            return;
        }

        SendByMail(item);
        TellOnceThatItemsAreMailed();
    }

    /// <summary>
    /// Tells the player that items are sent by mail, because there is no free slot. The message isn't repeated until there has been a free slot again.
    /// </summary>
    void TellOnceThatItemsAreMailed()
    {
        if (wasToldFull)
            return;
        wasToldFull = true;
        string message = Locale.Text(this is StorageManager
            ? "왕국 창고가 가득 차서 아이템이 우편함으로 발송되었습니다." : "인벤토리가 가득 차서 아이템이 우편함으로 발송되었습니다.");
        ShowWithAdvice(message, FindWayToMakeRoom());
    }
}
