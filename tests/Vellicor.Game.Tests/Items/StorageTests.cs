using static Vellicor.Protocol.eItemID;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>The kingdom's storage as the player uses it, on the map.</summary>
public sealed class StorageTests : IDisposable
{
    readonly ShellPlay play = new();

    static StorageManager storage => StorageManager.Instance;
    static long Gold => DataManager.Instance.GetAssetAmount(eAssetType.Gold);
    static SceneObject Window => ShellPlay.Windows.GetCurrentMessageBoxObject()!;

    public StorageTests()
    {
        WorldMap.Instance.Init();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        foreach (var (id, count) in (ReadOnlySpan<(eItemID, int)>)[(Lumber1, 10), (Lumber2, 4), (Ore1, 2), (RarePortionDefence, 3), (Flower1, 7)])
            storage.AddItem(ItemData.Instance.GetItem(id), count);
        play.Give(eAssetType.Gold, -Gold);
        WorldMap.Instance.worldMapUI.ShowStorage();
        play.Step(0.1f);
    }

    public void Dispose() => play.Dispose();

    static ItemInfo Find(eItemID id) => storage.GetItemDataList().Find(item => item.itemID == id)!;

    void Press(string caption, SceneObject? below = null)
    {
        play.Touch((below ?? Window).GetComponentsInChildren<KitButton>().Last(button => button.Object.IsActive && button.Caption?.Text == Locale.Text(caption)).Object);
        play.Step(0.3f);
    }

    /// <summary>There is one choice for both, but only what is seen is sorted. The storage knows neither levels nor locks.</summary>
    [Theory]
    [InlineData(eMainManu.WorldMap, 3, Ore1, Bow)]       // by quality
    [InlineData(eMainManu.WorldMap, 5, Lumber1, Bow)]    // by lock
    [InlineData(eMainManu.Inventory, 5, Lumber1, Sword)]
    public void The_map_sorts_the_storage_and_everything_else_the_bag(eMainManu menu, int key, eItemID inStorage, eItemID inBag)
    {
        InventoryManager bag = InventoryManager.Instance;
        foreach (eItemID id in (ReadOnlySpan<eItemID>)[Bow, Sword])
            bag.AddItem(ItemData.Instance.GetItem(id), 1);
        Find(Flower1).itemLock = bag.GetItemDataList()[^1].itemLock = true;
        MainMenu.Instance.ShowMenu(menu, reload: false);
        ShellPlay.Windows.Show(null, Kind.ItemSortOption);
        Window.GetComponentsInChildren<ItemSortOption>().Single().OnClick_Toggle(key);
        Press("적용");
        Assert.Equal((inStorage, inBag), (storage.GetItemDataList()[0].itemID, bag.GetItemDataList()[0].itemID));
    }

    /// <summary>Wood, flowers, ore, potions; then the grades C, B, A and S.</summary>
    [Theory]
    [InlineData("", 50, 4)]               // wood and C, when nobody has chosen
    [InlineData("10101110", 180, 2)]      // 10 wood of C, 4 of B, 2 ore of A
    [InlineData("00010100", 90, 4)]       // potions count double
    [InlineData("11110000", 0, 5)]        // no grade, nothing to sell
    public void The_filter_chooses_what_is_sold(string filter, long gold, int left)
    {
        Press("분해", StorageUI.Instance.Object);
        if (filter.Length > 0)
        {
            Press("필터 설정");
            foreach (var (toggle, isOn) in Window.GetComponentsInChildren<OptionSwitch>().Zip(filter))
                toggle.IsOn = isOn == '1';
            Press("적용");
        }
        Press("아이템 분해");
        Assert.Equal((gold, left), (Gold, storage.GetItemCount()));
    }

    [Theory]
    [InlineData("11110000", 5)]
    [InlineData("10001000", 0)]    // wood of grade C
    public void Whoever_finds_nothing_to_sell_is_told_how_much_the_filter_keeps_and_led_there(string filter, int kept)
    {
        DataManager.SaveStorageItemSellOption([.. filter.Select(isOn => isOn == '1')]);
        Press("분해", StorageUI.Instance.Object);
        string note = Phrase.NameAndValue(Locale.Text("필터가 남겨 둔 아이템"), kept);
        KitButton filterButton = Window.GetComponentsInChildren<KitButton>().Single(button => button.Caption?.Text == Locale.Text("필터 설정"));
        Assert.Equal(kept > 0, Window.GetComponentsInChildren<Label>().Any(label => label.Object.IsActive && label.Text.Contains(note, StringComparison.Ordinal)));
        Assert.Equal(kept > 0, filterButton.Object.GetComponentsInChildren<Badge>().Any(mark => mark.Object.IsActive));
    }

    /// <summary>As much as in the list.</summary>
    [Theory]
    [InlineData(RarePortionDefence, 3 * 15 * 2)]
    [InlineData(Lumber2, 4 * 15)]
    public void Each_entry_can_be_taken_apart_by_itself(eItemID id, long gold)
    {
        DetailItemInfo.Instance.Show(Find(id));
        play.Step(0.5f);
        Press("분해", DetailItemInfo.Instance.Object);
        Press("아이템 분해");
        Assert.Equal((gold, 0, 4), (Gold, storage.GetItemCount(id), storage.GetItemCount()));
    }

    /// <summary>The workshops and workers go on while the list is open.</summary>
    [Fact]
    public void What_is_paid_is_what_lies_there_at_the_moment_of_the_sale()
    {
        DataManager.SaveStorageItemSellOption([true, true, true, false, true, true, true, true]);
        Find(Flower1).itemLock = true;
        Press("분해", StorageUI.Instance.Object);
        storage.ConsumeItem(Ore1, 2);
        storage.ConsumeItem(Lumber1, 6);
        Press("아이템 분해");
        Assert.Equal(4 * 5 + 4 * 15, Gold);
        Assert.Equal([RarePortionDefence, Flower1], storage.GetItemDataList().Select(item => item.itemID).Order());
    }

    [Fact]
    public void A_lock_is_seen_as_soon_as_it_is_set()
    {
        ItemInfo flower = Find(Flower1);
        DetailItemInfo.Instance.Show(flower);
        DetailItemInfo.Instance.Object.GetComponentsInChildren<KitButton>().Single(button => button.Icon?.SpriteName == "unlock").Button.Click();
        play.Step(0.1f);
        ItemSlot cell = StorageUI.Instance.Object.GetComponentsInChildren<ItemSlot>().Single(cell => cell.GetItem() == flower);
        Assert.True(flower.itemLock);
        Assert.Contains(cell.Object.GetComponentsInChildren<Sprite>(), sprite => sprite is { SpriteName: "lock", Object.IsActive: true });
    }

    [Fact]
    public void One_more_row_costs_jewels_until_there_are_nine()
    {
        play.Give(eAssetType.Jewel, 400 + 600 + 800 + 4 * 1000 - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        for (int rows = 3; rows <= 9; rows++)
        {
            Press("창고 확장", StorageUI.Instance.Object);
            Press("슬롯 확장");
            Assert.Equal(7 * rows, storage.GetAllSlotCount());
        }
        Assert.Equal(0, DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        Assert.DoesNotContain(StorageUI.Instance.Object.GetComponentsInChildren<PriceButton>(), button => button.Object.IsActive);
        storage.DoExpand();    // the alchemist's way, when there is no room for a potion
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
    }
}
