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

    public void Dispose()
    {
        play.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static ItemInfo GetItem(eItemID id, eItemQuality quality) => ItemData.Instance.GetItem(id, quality)!;

    /// <summary>The number of items in the bag that have this grade.</summary>
    protected static int Count(eItemID id, eItemQuality quality) => Bag.GetItemCount(GetItem(id, quality));

    protected static T GetWindow<T>() where T : Component => Window.GetRequiredComponent<T>();

    /// <summary>Whether the game is saving the player right now.</summary>
    protected static bool IsSaving => DataManager.Instance.lastSaveResult == eServerResult.NONE;

    /// <summary>Lets the game save the player, which it doesn't do before it has loaded him.</summary>
    protected static void AllowSaving() => DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;

    /// <summary>Takes all heroes out of the party, so that nobody needs any item.</summary>
    protected static void DismissParty() => DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => hero.allPosition = eUnitPosition.None);

    /// <summary>Opens the page with an item's details.</summary>
    protected static SceneObject OpenDetails(ItemInfo item)
    {
        ItemDetails.Instance.Show(item);
        Wait(seconds: 0.4f);
        return ItemDetails.Instance.Object;
    }

    /// <summary>Opens the shop for materials, and returns the row that sells one of them.</summary>
    protected static ItemShopRow OpenShop(eItemID id, eItemQuality quality)
    {
        OpenWindow(eWindowType.ItemShop, GetItem(id, quality));
        return FindOffer(id, quality);
    }

    /// <summary>Opens the window that converts materials of grade C, and returns the row of one of them.</summary>
    protected static ConversionRow OpenConversion(eItemID material)
    {
        OpenWindow(eWindowType.ItemConvert, GetItem(material, eItemQuality.C));
        return Window.GetComponentsInChildren<ConversionRow>().Single(row => row.Object.GetComponentsInChildren<ItemSlot>().First().GetItem()!.itemID == material);
    }

    /// <summary>The price of the only visible button with a caption.</summary>
    protected static long ReadPrice(SceneObject part, string caption) => part.FindButton(caption).Object.GetRequiredComponent<PriceButton>().Price;

    /// <summary>The row of the open shop that sells an item.</summary>
    protected static ItemShopRow FindOffer(eItemID id, eItemQuality quality) =>
        Window.GetComponentsInChildren<ItemShopRow>().Single(row =>
            row.Object.GetComponentsInChildren<ItemSlot>().First().GetItem() is { } item && item.itemID == id && item.itemQuality == quality);

    /// <summary>Chooses an item in a list of possible ones.</summary>
    protected static void ChooseInList(ItemInfo item)
    {
        string name = item.GetItemNameBBCode(needShort: false);
        string level = $"+{item.reinforceLevel}";
        bool hasLevel = item.reinforceLevel > 0;
        ListRow row = Assert.Single(Window.GetComponentsInChildren<ListRow>(), row => row.Title.Text == name && row.Object.GetVisibleTexts().Contains(level) == hasLevel);
        row.Touch(Captions.Choose);
    }
}
