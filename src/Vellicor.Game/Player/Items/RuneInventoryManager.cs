namespace Vellicor.Game;

/// <summary>
/// The one of the player's two sets of runes that he sees in the bag. Its runes strengthen all heroes. Only while he looks at an empty set, those of the other
/// one do.
/// </summary>
public sealed class RuneInventoryManager : SingletonComponent<RuneInventoryManager>, iWindowListener
{
    const int DEFAULT_COL_COUNT = 2;

    static UserData player => DataManager.Instance.userData;

    /// <summary>Increases with each change, so that windows know when to update.</summary>
    public int Version { get; private set; }

    public List<ItemInfo> GetItems() => player.userRuneInventoryData.GetShownItems();
    public int GetItemCount() => GetItems().Count;
    public int GetTotalColCount() => DEFAULT_COL_COUNT + player.GetExpandedRuneInventoryColCount();
    public int GetEmptySlotCount() => Math.Max(0, GetTotalColCount() - GetItemCount());
    public bool IsFull() => GetEmptySlotCount() == 0;

    /// <summary>A rune in the bag that should be used: it is better than one of the set, or there is an empty slot. Null if there is none.</summary>
    public ItemInfo? FindUsefulRuneInBag() => InventoryManager.Instance.GetItems().Find(item => item.IsRune() && !Advisor.Instance.IsSpare(item));

    /// <summary>Whether the player should insert, replace or reinforce a rune.</summary>
    public bool HasAnythingToDo =>
        ShouldBePlaced(FindUsefulRuneInBag()) || GetItems().Exists(rune => ShouldBeReplaced(rune) || Advisor.Instance.IsMarkedForUpgrade(rune));

    public bool ShouldBePlaced(ItemInfo? rune)
    {
        bool canStrengthenParty = !IsFull() && !player.userRuneInventoryData.IsEmptySetViewed;
        return canStrengthenParty && rune is not null && rune == FindUsefulRuneInBag();
    }

    /// <summary>Whether this rune should be taken out because the bag contains a better one.</summary>
    public bool ShouldBeReplaced(ItemInfo? rune)
    {
        bool isInSet = rune is not null && GetItems().Contains(rune);
        if (!isInSet || !IsFull() || !Advisor.Instance.IsSpare(rune!))
            return false;

        return FindUsefulRuneInBag() is not null && !InventoryManager.Instance.IsFull();
    }

    /// <summary>Puts a rune into an empty slot.</summary>
    /// <returns>False when the item isn't a rune or there is no empty slot.</returns>
    public bool AddItem(ItemInfo itemToEquip)
    {
        if (!itemToEquip.IsRune() || IsFull())
            return false;
        itemToEquip.ComputeStatLines();
        itemToEquip.equipped = true;
        player.userRuneInventoryData.Add(itemToEquip);
        Version++;
        return true;
    }

    public void RemoveItem(ItemInfo item)
    {
        item.SetNotEquipped();
        item.equipped = false;
        GetItems().Remove(item);
        Version++;
    }

    /// <summary>Called when the player has switched to his other set of runes. The new version shows that other runes are shown.</summary>
    public void SwapRune() => Version++;

    /// <summary>Called when the player leaves the bag. If he has only looked at an empty set of runes, the active one is shown again.</summary>
    public void StopViewingEmptySet()
    {
        if (player.userRuneInventoryData.StopViewingEmptySet())
            SwapRune();
    }

    public void AskToExpand() => Payment.AskToBuy(this, eAssetType.Jewel, player.GetAmountForExpandRuneSlot(), "룬 슬롯 확장", "룬 슬롯을 1칸 확장할까요?", "슬롯 확장", () =>
    {
        player.IncreaseRuneInventoryCol();
        Version++;
    });
}
