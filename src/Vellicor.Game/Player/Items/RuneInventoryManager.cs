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

    /// <summary>A rune of the bag shall be worn that is better than one of these, or for which a place is free.</summary>
    public ItemInfo? GetBetterRune() => InventoryManager.Instance.GetItemDataList().Find(item => item.IsRune() && !Advisor.Instance.IsSpare(item));

    /// <summary>A rune can be placed, exchanged or raised.</summary>
    public bool HasAnythingToDo => ShouldBePlaced(GetBetterRune()) || GetItemDataList().Exists(rune => ShouldBeReplaced(rune) || Advisor.Instance.IsMarkedForUpgrade(rune));

    public bool ShouldBePlaced(ItemInfo? rune) => !IsFullInventory() && rune is not null && rune == GetBetterRune();

    /// <summary>It has to be taken off for a better one.</summary>
    public bool ShouldBeReplaced(ItemInfo? worn) => IsFullInventory() && worn is not null && GetItemDataList().Contains(worn) && Advisor.Instance.IsSpare(worn)
        && GetBetterRune() is not null && !InventoryManager.Instance.IsFullInventory();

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
    public void DoExpand() => Payment.AskToBuy(this, eAssetType.Jewel, player.GetAmountForExpandRuneSlot(), "룬 슬롯 확장", "룬 슬롯을 1칸 확장할까요?", "슬롯 확장", () =>
    {
        player.IncreaseRuneInventoryCol();
        Version++;
    });
}
