using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>The kingdom's storage, used through its screen on the world map. At first it contains five stacks, and the player has no gold.</summary>
public sealed class StorageTests : ItemWindowPlay
{
    public StorageTests()
    {
        WorldMap.Instance.Init();
        OpenTab(eMainMenu.WorldMap);
        foreach (var (id, count) in (ReadOnlySpan<(eItemID, int)>)[(Lumber1, 10), (Lumber2, 4), (Ore1, 2), (RarePortionDefence, 3), (Flower1, 7)])
            Storage.AddItem(ItemData.Instance.GetItem(id), count);
        SetGold(0);
        WorldMap.Instance.worldMapUI.ShowStorage();
        play.Step(0.1f);
    }

    static ItemInfo Find(eItemID id) => Storage.GetItems().Find(item => item.itemID == id)!;

    /// <summary>Touches a visible button of the top window.</summary>
    void Press(string caption) => Press(caption, Window);

    void Press(string caption, SceneObject screen)
    {
        KitButton button = screen.GetComponentsInChildren<KitButton>().Last(button => button.Object.IsActive && button.HasCaption(caption));
        play.Touch(button.Object);
        play.Step(0.3f);
    }

    /// <summary>Converts a row of ones and zeros into options that are on or off.</summary>
    static bool[] ParseFilter(string filter) => [.. filter.Select(option => option == '1')];

    /// <summary>The options are shared, but only the visible one of bag and storage is sorted at once. The storage can't be sorted by levels and locks.</summary>
    [Theory]
    [InlineData(eMainMenu.WorldMap, 3, Ore1, Bow)]       // by grade
    [InlineData(eMainMenu.WorldMap, 5, Lumber1, Bow)]    // by lock
    [InlineData(eMainMenu.Inventory, 5, Lumber1, Sword)]
    [InlineData(eMainMenu.Inventory, 1, Lumber1, Essence)]    // by kind as before, but in the other direction
    public void The_sort_options_apply_at_once_to_what_is_visible(eMainMenu menu, int option, eItemID expectedFirstInStorage, eItemID expectedFirstInBag)
    {
        Bag.AddItem(ItemData.Instance.GetItem(Bow), 1);
        Bag.AddItem(ItemData.Instance.GetItem(Essence), 1);
        Bag.AddItem(ItemData.Instance.GetItem(Sword), 1);
        Bag.GetItems()[^1].itemLock = true;
        Find(Flower1).itemLock = true;
        MainMenu.Instance.ShowMenu(menu, reload: false);
        OpenWindow(eWindowType.ItemSortOption);
        IEnumerable<OptionSwitch> options = Window.GetComponentsInChildren<OptionSwitch>().Where(option => option.Object.IsActive);
        Assert.Equal(menu == eMainMenu.WorldMap ? "1010" : "101000", string.Concat(options.Select(option => option.IsOn ? 1 : 0)));
        GetWindow<ItemSortOption>().OnClick_Option(option);
        Assert.True(Window.GetComponentsInChildren<OptionSwitch>().ElementAt(option).IsOn);
        Press(Captions.Apply);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Equal(expectedFirstInStorage, Storage.GetItems()[0].itemID);
        Assert.Equal(expectedFirstInBag, Bag.GetItems()[0].itemID);
    }

    /// <summary>The filter's options are wood, flowers, ore and potions, and after these the grades C, B, A and S.</summary>
    [Theory]
    [InlineData("", 50, 4)]               // unchanged: wood of grade C
    [InlineData("10101110", 180, 2)]      // 10 wood of grade C, 4 of grade B, 2 ore of grade A
    [InlineData("00010100", 90, 4)]       // potions are worth twice as much
    [InlineData("11110000", 0, 5)]        // without a grade, nothing is dismantled
    public void The_filter_chooses_what_is_dismantled(string filter, long expectedGold, int expectedStacks)
    {
        Press(Captions.Dismantle, StorageUI.Instance.Object);
        if (filter.Length > 0)
        {
            Press(Captions.SetFilter);
            foreach (var (toggle, isOn) in Window.GetComponentsInChildren<OptionSwitch>().Zip(ParseFilter(filter)))
                toggle.IsOn = isOn;
            Press(Captions.Apply);
        }
        Press(Captions.DismantleItems);
        Assert.Equal(expectedGold, Gold);
        Assert.Equal(expectedStacks, Storage.GetItemCount());
        Assert.Equal(expectedGold > 0, ShownMessage.StartsWith("아이템을 분해했습니다.", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("11110000", 5)]
    [InlineData("10001000", 0)]    // wood of grade C, which is there
    public void An_empty_list_says_how_many_items_the_filter_keeps_and_marks_the_filter(string filter, int keptCount)
    {
        DataManager.SaveStorageFilter(ParseFilter(filter));
        Press(Captions.Dismantle, StorageUI.Instance.Object);
        string note = Phrase.NameAndValue(Locale.Text("필터가 남겨 둔 아이템"), keptCount);
        bool isNoteShown = Window.GetComponentsInChildren<Label>().Any(label => label.Object.IsActive && label.Text.Contains(note, StringComparison.Ordinal));
        KitButton filterButton = Window.GetComponentsInChildren<KitButton>().Single(button => button.HasCaption(Captions.SetFilter));
        bool isFilterMarked = filterButton.Object.ShowsMark();
        Assert.Equal(keptCount > 0, isNoteShown);
        Assert.Equal(keptCount > 0, isFilterMarked);
    }

    /// <summary>A single stack gives as much gold as in the list.</summary>
    [Theory]
    [InlineData(RarePortionDefence, 3 * 15 * 2)]
    [InlineData(Lumber2, 4 * 15)]
    public void Each_stack_can_be_dismantled_by_itself(eItemID id, long expectedGold)
    {
        ItemDetails.Instance.Show(Find(id));
        play.Step(0.5f);
        Press(Captions.Dismantle, ItemDetails.Instance.Object);
        Press(Captions.DismantleItems);
        Assert.Equal(expectedGold, Gold);
        Assert.Equal(0, Storage.GetItemCount(id));
        Assert.Equal(4, Storage.GetItemCount());
    }

    [Fact]
    public void Items_that_are_used_up_while_the_list_is_open_are_not_paid()
    {
        DataManager.SaveStorageFilter(ParseFilter("11101111"));
        Find(Flower1).itemLock = true;
        Press(Captions.Dismantle, StorageUI.Instance.Object);
        Storage.ConsumeItem(Ore1, 2);
        Storage.ConsumeItem(Lumber1, 6);
        Press(Captions.DismantleItems);
        const int lumber1Gold = 4 * 5, lumber2Gold = 4 * 15;
        Assert.Equal(lumber1Gold + lumber2Gold, Gold);
        Assert.Equal([RarePortionDefence, Flower1], Storage.GetItems().Select(item => item.itemID).Order());
    }

    [Fact]
    public void The_storage_shows_a_new_lock_at_once()
    {
        ItemInfo flower = Find(Flower1);
        ItemDetails.Instance.Show(flower);
        Captions.FindIconButton(ItemDetails.Instance.Object, "unlock").Button.Click();
        play.Step(0.1f);
        Assert.True(flower.itemLock);
        ItemSlot cell = StorageUI.Instance.Object.GetComponentsInChildren<ItemSlot>().Single(slot => slot.GetItem() == flower);
        Assert.Contains(cell.Object.GetComponentsInChildren<Sprite>(), sprite => sprite is { SpriteName: "lock", Object.IsActive: true });
    }

    [Fact]
    public void The_cross_closes_the_storage()
    {
        SceneObject storage = StorageUI.Instance.Object;
        play.Touch(Captions.FindIconButton(storage, "close").Object);
        Assert.False(storage.IsActive || WorldMap.Instance.worldMapUI.IsStorageShown());
        WorldMap.Instance.worldMapUI.ShowStorage();
        Assert.True(storage.IsActive);
    }

    [Fact]
    public void Whoever_cant_pay_for_a_larger_storage_can_dismantle_items()
    {
        SetJewels(0);
        Storage.OfferToMakeRoom();
        Assert.Equal(eWindowType.StorageDismantling, WindowType);
    }

    [Fact]
    public void The_storage_can_be_expanded_to_nine_rows()
    {
        const int columns = 7, maxRows = 9;
        SetJewels(400 + 600 + 800 + 4 * 1000);
        Assert.Equal(400, StorageUI.Instance.Object.GetComponentsInChildren<PriceButton>().Single().Price);
        for (int rows = 3; rows <= maxRows; rows++)
        {
            Press(Captions.ExpandStorage, StorageUI.Instance.Object);
            Press(Captions.AddSlots);
            Assert.Equal(columns * rows, Storage.GetAllSlotCount());
        }
        Assert.Equal(0, Jewels);
        Assert.DoesNotContain(StorageUI.Instance.Object.GetComponentsInChildren<PriceButton>(), button => button.Object.IsActive);

        Storage.OfferToMakeRoom();
        Assert.Equal(eWindowType.StorageDismantling, WindowType);
    }
}
