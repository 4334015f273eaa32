namespace Vellicor.Game;

/// <summary>The window that dismantles items of the kingdom's storage into gold.</summary>
public sealed class StorageDismantling() : DismantlingWindow(eWindowType.StorageDismantlingFilter)
{
    /// <summary>The storage's filter never gets a red dot: nobody but the player knows which materials he needs for potions.</summary>
    protected override bool IsFilterDue => false;

    [Window(eWindowType.StorageDismantling, PausesBattle = true)]
    public static SceneObject Build()
    {
        SceneObject root = Build<StorageDismantling>();
        StorageDismantling window = root.GetRequiredComponent<StorageDismantling>();
        window.DismantleButton.MarkWhile(() => window.DismantleButton.IsEnabled && StorageManager.Instance.ShouldDismantleItems);
        return root;
    }

    protected override void DismantleListedItems()
    {
        long gold = StorageManager.Instance.Sell(Items);
        this.CloseContainingWindow(eWindowResult.Confirm);
        ShowResult(gold, countWithoutRoom: 0);
    }

    protected override List<ItemInfo> FindItemsToDismantle() => StorageManager.Instance.GetItemsChosenByFilter();

    protected override int CountKeptByFilter() => StorageManager.Instance.GetItems().Count(item => !item.itemLock);
}
