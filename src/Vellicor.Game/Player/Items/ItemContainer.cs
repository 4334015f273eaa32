namespace Vellicor.Game;

/// <summary>
/// A list of items with room for so many entries; equal items share an entry up to their largest stack. The list belongs to
/// the player's record and says all there is to show: a window draws it anew when <see cref="Version"/> has changed.
/// </summary>
public abstract partial class ItemContainer<T> : SingletonMono_Destroyable<T>, iItemContainer, iMessageBox where T : ItemContainer<T>
{
    protected const int Columns = 7;

    /// <summary>A full list is told once; then its badge shows it, until there is room again.</summary>
    bool toldFull;

    /// <summary>Counts the changes.</summary>
    public int Version { get; private set; }

    protected static UserData Player => DataManager.Instance.userData;

    public abstract List<ItemInfo> GetItemDataList();

    /// <summary>With those that were bought.</summary>
    public abstract int GetTotalRowCount();

    public int GetAllSlotCount() => GetTotalRowCount() * Columns;
    public int GetItemCount() => GetItemDataList().Count;

    /// <param name="freed">Entries that leave first. Where a save holds more than there is room for, some of them make none.</param>
    public int GetEmptySlotCount(int freed = 0) => Math.Max(0, GetAllSlotCount() - GetItemCount() + freed);

    public bool IsFullInventory() => GetEmptySlotCount() == 0;

    /// <summary>Pieces of this item and quality.</summary>
    public int GetItemCount(ItemInfo? searchItem) => searchItem is null ? 0 : GetItemDataList().Sum(item => IsSame(item, searchItem) ? item.count : 0);

    /// <summary>Pieces of any quality.</summary>
    public int GetItemCount(eItemID itemID) => GetItemDataList().Sum(item => item.itemID == itemID ? item.count : 0);

    public bool IsEnoughItem(ItemInfo item, int amount) => GetItemCount(item) >= amount;

    /// <summary>An entry to which pieces of this item can be added.</summary>
    public ItemInfo? GetStackAbleItem(ItemInfo toAddItem) => GetItemDataList().Find(item => item.CanAddToStack() && IsSame(item, toAddItem));

    /// <summary>Once the player's record has been loaded.</summary>
    public void Init()
    {
        List<ItemInfo> loaded = [.. GetItemDataList()];
        GetItemDataList().Clear();
        foreach (ItemInfo item in loaded)
        {
            if (item.IsRaidItem() && item is { randomSeed: 0, randomSeed2: 0 })
                ItemData.Instance.SetRaidItemRandomValue(item);
            // What finds no room any more stays, and is saved with the rest.
            if (!AddUpToCapacity(item))
                GetItemDataList().Add(item);
        }
        Sort();
    }

    /// <summary>Takes a reward in. What finds no room goes to the mail, so nothing is lost, but callers should look for room first.</summary>
    public void AddItem(ItemInfo? item, int count)
    {
        if (item is null)
            return;
        int before = GetItemCount(item);
        ItemInfo added = item.ShallowCopy(needToReset: false);
        added.SetItemCount(count);
        if (!AddUpToCapacity(added))
            SendToMail(added);
        AssetUI.Instance.UpdateAsset(item, before, count);
    }

    /// <summary>Fills the stacks that there are, then new entries.</summary>
    /// <returns>False when not all of it found room; the item's count then says what is left.</returns>
    public bool AddUpToCapacity(ItemInfo newItem)
    {
        int most = GetMaxPerEntry(newItem);
        while (newItem.canStack && newItem.count > 0 && GetStackAbleItem(newItem) is { } stack)
        {
            int moved = Math.Min(newItem.count, stack.GetMaxStackCount() - stack.count);
            stack.SetItemCount(stack.count + moved);
            newItem.SetItemCount(newItem.count - moved);
            MarkChanged();
        }
        while (newItem.count > most && !IsFullInventory())
        {
            ItemInfo full = newItem.ShallowCopy(needToReset: false);
            full.SetItemCount(most);
            AddNewItem(full);
            newItem.SetItemCount(newItem.count - most);
        }
        return newItem.count == 0 || AddNewItem(newItem);
    }

    /// <summary>As an entry of its own.</summary>
    /// <returns>False when there is no room.</returns>
    public bool AddNewItem(ItemInfo item)
    {
        if (IsFullInventory())
            return false;
        item.SetData();
        GetItemDataList().Add(item);
        MarkChanged();
        return true;
    }

    public void RemoveItem(ItemInfo item)
    {
        item.SetEmpty();
        if (GetItemDataList().Remove(item))
            MarkChanged();
    }

    /// <summary>Takes pieces of this item, quality and reinforce level; at most what there is.</summary>
    public void ConsumeItem(ItemInfo item, int count)
    {
        int before = GetItemCount(item), left = count;
        foreach (ItemInfo entry in GetInOrderOfUse(item))
            left -= TakeFromEntry(entry, left);
        AssetUI.Instance.UpdateAsset(item, before, -count);
    }

    /// <summary>Of the quality that the catalogue names first.</summary>
    public void ConsumeItem(eItemID itemID, int count)
    {
        if (ItemData.Instance.GetItem(itemID) is { } item)
            ConsumeItem(item, count);
    }

    /// <summary>Takes pieces of this very entry.</summary>
    public void ConsumeSameItem(ItemInfo item, int count)
    {
        int before = GetItemCount(item);
        if (GetItemDataList().Contains(item))
            TakeFromEntry(item, count);
        AssetUI.Instance.UpdateAsset(item, before, -count);
    }

    /// <summary>An item has changed in itself: its lock, its level, its socket.</summary>
    public void UpdateItem() => MarkChanged();

    protected void MarkChanged()
    {
        Version++;
        toldFull &= IsFullInventory();
    }

    protected static bool IsSame(ItemInfo item, ItemInfo other) => item.itemID == other.itemID && item.itemQuality == other.itemQuality;

    /// <summary>The last entry first, and locked ones only when nothing else is left.</summary>
    IEnumerable<ItemInfo> GetInOrderOfUse(ItemInfo item) => GetItemDataList()
        .FindAll(entry => IsSame(entry, item) && entry.reinforceLevel == item.reinforceLevel).AsEnumerable().Reverse().OrderBy(entry => entry.itemLock);

    int TakeFromEntry(ItemInfo entry, int count)
    {
        int taken = Math.Min(entry.count, count);
        entry.SetItemCount(entry.count - taken);
        if (entry.count == 0)
            RemoveItem(entry);
        MarkChanged();
        return taken;
    }

    /// <summary>What overflows day after day waits in one mail for each kind; pieces of gear share theirs.</summary>
    void SendToMailThatWaits(ItemInfo item)
    {
        MailInfo? waiting = item.canStack ? Player.mailData.FindWaiting(item) : Player.mailData.FindWithRoom();
        if (waiting is null)
        {
            Util.SendMail(MailInfo.WithoutRoom, item);
            return;
        }
        if (item.canStack)
            waiting.assetList[0].amount += item.count;
        else
            waiting.assetList.Add(Util.ToReward(item));
    }

    /// <summary>A mail can't carry sockets and enchantments: such a piece rather stays beyond the room that there is.</summary>
    void SendToMail(ItemInfo item)
    {
        if (item is not { socketCount: 0, socketItem: null, itemAbility: eItemAbility.None })
        {
            GetItemDataList().Add(item);
            MarkChanged();
            return;
        }
        SendToMailThatWaits(item);
        if (toldFull)
            return;
        toldFull = true;
        Toast.Show(this is StorageManager
            ? "왕국 창고가 가득 차서 아이템이 우편함으로 발송되었습니다." : "인벤토리가 가득 차서 아이템이 우편함으로 발송되었습니다.");
    }
}
