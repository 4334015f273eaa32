namespace Vellicor.Game.Tests;

/// <summary>A base for tests of the windows about items. The bag is empty at first.</summary>
public abstract class ItemWindowPlay : IDisposable
{
    private protected readonly ShellPlay play = new();

    protected static InventoryManager Bag => InventoryManager.Instance;
    protected static StorageManager Storage => StorageManager.Instance;
    protected static List<MailInfo> Mails => DataManager.Instance.userData.mailData.mailList;
    protected static long Gold => CountOwned(eAssetType.Gold);
    protected static long Jewels => CountOwned(eAssetType.Jewel);

    /// <summary>The window on top of all others.</summary>
    protected static SceneObject Window => ShellPlay.Windows.GetTopWindow()!;

    protected static eWindowType WindowType => ShownWindow;

    public void Dispose()
    {
        play.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static ItemInfo GetItem(eItemID id, eItemQuality quality) => ItemData.Instance.GetItem(id, quality)!;

    /// <summary>Puts an item or a stack into an empty slot of the bag.</summary>
    protected static ItemInfo Add(eItemID id, eItemQuality quality, int count = 1, int level = 0)
    {
        ItemInfo item = GetItem(id, quality);
        item.count = count;
        item.reinforceLevel = level;
        Assert.True(Bag.AddNewItem(item));
        return item;
    }

    /// <summary>Fills all empty slots of the bag with an item.</summary>
    protected static void FillBag(eItemID id, eItemQuality quality)
    {
        while (!Bag.IsFull())
            Add(id, quality);
    }

    /// <summary>The number of items in the bag that have this grade.</summary>
    protected static int Count(eItemID id, eItemQuality quality) => Bag.GetItemCount(GetItem(id, quality));

    protected void SetGold(long amount) => play.GiveAsset(eAssetType.Gold, amount - Gold);
    protected void SetJewels(long amount) => play.GiveAsset(eAssetType.Jewel, amount - Jewels);

    protected static T GetWindow<T>() where T : Component => Window.GetRequiredComponent<T>();

    /// <summary>The row of the open shop that sells an item.</summary>
    protected static ItemShopRow FindOffer(eItemID id, eItemQuality quality) =>
        Window.GetComponentsInChildren<ItemShopRow>().Single(row =>
            row.Object.GetComponentsInChildren<ItemSlot>().First().GetItem() is { } item && item.itemID == id && item.itemQuality == quality);

    /// <summary>Presses the last button of a row, which chooses the row's item.</summary>
    protected static void ChooseRow(ListRow row) => row.Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
}
