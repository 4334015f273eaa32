/*
 * Offers the storage's items for dismantling: StorageManager finds the items and sells the listed
 * ones for gold, and the button is marked while it is enabled and StorageManager reports that
 * something should be dismantled.
 */
namespace Vellicor.Game;

/// <summary>The window that dismantles items of the kingdom's storage into gold.</summary>
public sealed class StorageItemSell() : SellWindow(eWindowType.StorageItemSellFilter)
{
    [Window(eWindowType.StorageItemSell, Pauses = true)]
    public static SceneObject Build()
    {
        SceneObject root = Build<StorageItemSell>();
        StorageItemSell window = root.GetRequiredComponent<StorageItemSell>();
        window.DismantleButton.MarkWhile(() => window.DismantleButton.IsEnabled && StorageManager.Instance.ShouldDismantleItems);
        return root;
    }

    protected override void DismantleListedItems()
    {
        long gold = StorageManager.Instance.Sell(Items);
        this.CloseContainingWindow(eWindowResult.Confirm);
        ShowResult(gold, itemsWithoutRoom: 0);
    }

    protected override List<ItemInfo> FindItemsToDismantle() => StorageManager.Instance.GetSellItemList();

    /// <summary>
    /// Locked items are left out: of five stored items with two locked, three are counted.
    /// </summary>
    protected override int CountKeptByFilter() => StorageManager.Instance.GetItems().Count(item => !item.itemLock);
}
