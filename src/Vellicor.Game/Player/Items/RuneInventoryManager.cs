namespace Vellicor.Game;

/// <summary>The places for runes. They show the active set.</summary>
public sealed class RuneInventoryManager : SingletonMono_Destroyable<RuneInventoryManager>, iMessageBox
{
    const int DEFAULT_COL_COUNT = 2;

    static UserData player => DataManager.Instance.userData;

    /// <summary>Counts the changes; a window draws the places anew when it differs.</summary>
    public int Version { get; private set; }

    public List<ItemInfo> GetItemDataList() => player.userRuneInventoryData.GetItemList();
    public int GetItemCount() => GetItemDataList().Count;
    public int GetTotalColCount() => DEFAULT_COL_COUNT + player.GetExpandedRuneInventoryColCount();
    public int GetEmptySlotCount() => Math.Max(0, GetTotalColCount() - GetItemCount());
    public bool IsFullInventory() => GetEmptySlotCount() == 0;

    /// <summary>A place is free, and a rune lies in the bag.</summary>
    public bool IsPlacingDue => !IsFullInventory() && InventoryManager.Instance.GetRune() is not null;

    /// <returns>False for anything but a rune, and when no place is free.</returns>
    public bool AddItem(ItemInfo newItem)
    {
        if (!newItem.IsRune() || IsFullInventory())
            return false;
        newItem.SetData();
        newItem.equipped = true;
        GetItemDataList().Add(newItem);
        Version++;
        return true;
    }

    public void RemoveItem(ItemInfo item)
    {
        item.SetEmpty();
        item.equipped = false;
        GetItemDataList().Remove(item);
        Version++;
    }

    /// <summary>After the player chose the other set.</summary>
    public void SwapRune() => Version++;

    /// <summary>Asks the player to buy one more place.</summary>
    public void DoExpand() => Payment.Ask(this, eAssetType.Jewel, player.GetAmountForExpandRuneSlot(), "룬 슬롯 확장", "룬 슬롯을 1칸 확장할까요?", "슬롯 확장", () =>
    {
        player.IncreaseRuneInventoryCol();
        Version++;
    });
}
