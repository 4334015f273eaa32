namespace Vellicor.Game;

/// <summary>The window that dismantles items of the kingdom's storage into gold.</summary>
public sealed class StorageItemSell() : SellWindow(eMessageBoxType.StorageItemSellFilter)
{
    [Window(eMessageBoxType.StorageItemSell, Pauses = true)]
    public static SceneObject Build()
    {
        SceneObject root = Build<StorageItemSell>();
        StorageItemSell window = root.GetRequiredComponent<StorageItemSell>();
        window.SellButton.MarkWhile(() => window.SellButton.IsEnabled && StorageManager.Instance.IsSellingDue);
        return root;
    }

    public override void OnClick_Sell()
    {
        SoundManager.PlayButtonClick();
        long gold = StorageManager.Instance.Sell(Items);
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
        ShowResult(gold, keptCount: 0);
    }

    protected override List<ItemInfo> FindItemsToDismantle() => StorageManager.Instance.GetSellItemList();

    protected override int CountKeptByFilter() => StorageManager.Instance.GetItemDataList().Count(item => !item.itemLock);
}
