using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>
/// The kingdom's storage, used through its screen on the world map. At first it contains wood of the grades C and B, ore of grade A, potions of grade B and flowers
/// of grade C, and the player has no gold.
/// </summary>
public sealed class StorageTests : ItemWindowPlay
{
    /// <summary>Ways to sort.</summary>
    const string Ascending = "올림차순", ByKind = "아이템 종류", ByGrade = "품질 등급", ByLock = "잠금 설정";

    /// <summary>Kinds of items, as the filter for dismantling names them.</summary>
    const string Wood = "나무", Flowers = "꽃", Ore = "광석", Potions = "포션";

    const string KeptByFilter = "필터가 남겨 둔 아이템", Dismantled = "아이템을 분해했습니다.";

    /// <summary>How <see cref="ScreenText"/> writes the button that opens the filter. With the red dot of a mark, there would be a star.</summary>
    const string ButtonOfFilter = "[필터 설정]";

    public StorageTests()
    {
        WorldMap.Instance.Init();
        OpenTab(eMainMenu.WorldMap);
        foreach (var (id, count) in (ReadOnlySpan<(eItemID, int)>)[(Lumber1, 10), (Lumber2, 4), (Ore1, 2), (RarePortionDefence, 3), (Flower1, 7)])
            Storage.AddItem(ItemData.Instance.GetItem(id), count);
        Own(eAssetType.Gold, 0);
        WorldMap.Instance.worldMapUI.ShowStorage();
        Wait(seconds: 0.1f);
    }

    static SceneObject StorageScreen => StorageUI.Instance.Object;

    [Fact]
    public void The_storage_can_be_sorted_by_grade_and_the_bag_stays_as_it_is()
    {
        AddBowEssenceAndLockedSword();

        SortBy(ByGrade);

        Assert.Equal(Ore1, Storage.GetItems()[0].itemID);    // has the highest grade there
        Assert.Equal(Bow, Bag.GetItems()[0].itemID);         // is still first, although the sword has a higher grade
    }

    [Fact]
    public void The_storage_cant_be_sorted_by_locks()
    {
        OpenWindow(eWindowType.ItemSortOption);

        Window.AssertShows(ByGrade);
        Window.AssertHides(ByLock);
    }

    [Fact]
    public void The_window_for_sorting_shows_the_players_last_choice()
    {
        const bool descending = true, byGrade = true;
        DataManager.SaveSortOptions([descending, false, false, byGrade, false, false]);

        OpenWindow(eWindowType.ItemSortOption);

        Assert.True(Window.Find<OptionSwitch>(ByGrade).IsOn);
        Assert.False(Window.Find<OptionSwitch>(ByKind).IsOn);
    }

    [Theory]
    //          option     first in the bag
    [InlineData(ByLock,    Sword)]      // It is locked.
    [InlineData(Ascending, Essence)]    // Equipment comes last now.
    public void While_the_bag_is_open_it_is_sorted_and_the_storage_stays_as_it_is(string option, eItemID firstItem)
    {
        AddBowEssenceAndLockedSword();
        OpenTab(eMainMenu.Inventory);

        SortBy(option);

        Assert.Equal(firstItem, Bag.GetItems()[0].itemID);
        Assert.Equal(Lumber1, Storage.GetItems()[0].itemID);    // as before
    }

    /// <summary>The storage contains wood of the grades C and B, ore of grade A, potions of grade B and flowers of grade C.</summary>
    [Theory]
    //          kinds                grades             dismantled stacks
    [InlineData(new[] { Wood },      new[] { C },       new[] { Lumber1 })]
    [InlineData(new[] { Wood, Ore }, new[] { C, B, A }, new[] { Lumber1, Lumber2, Ore1 })]
    [InlineData(new[] { Potions },   new[] { B },       new[] { RarePortionDefence })]
    public void The_filter_chooses_by_kind_and_grade_what_is_dismantled(string[] kinds, eItemQuality[] grades, eItemID[] dismantledStacks)
    {
        eItemID[] remainingStacks = [.. StoredItems.Except(dismantledStacks)];
        SaveFilter(kinds, grades);

        StorageScreen.Touch(Captions.Dismantle);
        Touch(Captions.DismantleItems);

        Assert.Equal(remainingStacks, StoredItems);
        Assert.StartsWith(Dismantled, ShownMessage, StringComparison.Ordinal);
    }

    /// <summary>The storage contains 10 pieces of wood of grade C and 4 of grade B, and 2 pieces of ore of grade A.</summary>
    [Fact]
    public void Dismantled_pieces_are_worth_more_gold_if_their_grade_is_higher()
    {
        const int gradeC = 5, gradeB = 15, gradeA = 35;
        SaveFilter([Wood, Ore], C, B, A);

        StorageScreen.Touch(Captions.Dismantle);
        Touch(Captions.DismantleItems);

        Assert.Equal(10 * gradeC + 4 * gradeB + 2 * gradeA, Gold);
    }

    [Fact]
    public void The_list_of_items_to_dismantle_follows_a_change_of_the_filter()
    {
        SaveFilter([Wood], C);
        StorageScreen.Touch(Captions.Dismantle);
        Window.AssertHides("Flower1");

        Touch(Captions.SetFilter);
        Wait(seconds: 0.4f);
        Touch(Window.Find<OptionSwitch>(Flowers).Object.GetComponentsInChildren<Toggle>().Single());
        Touch(Captions.Apply);

        Window.AssertShows("{Lumber1 C x10}", "{Flower1 C x7}");
    }

    /// <summary>The filter has no mark then: in its window, there would be none to lead on.</summary>
    [Fact]
    public void If_the_filter_chooses_nothing_the_empty_list_counts_the_items_that_it_keeps()
    {
        SaveFilter([Wood, Flowers, Ore, Potions]);    // no grade

        StorageScreen.Touch(Captions.Dismantle);

        Window.AssertShows($"{KeptByFilter}: 5", ButtonOfFilter);
    }

    [Fact]
    public void If_the_filter_chooses_something_nothing_is_said_about_the_items_that_it_keeps()
    {
        SaveFilter([Wood], C);

        StorageScreen.Touch(Captions.Dismantle);

        Window.AssertHides(KeptByFilter);
    }

    /// <summary>Both stacks have grade B, in which a piece is worth 15 gold, and a potion twice as much.</summary>
    [Theory]
    //          stack               gold
    [InlineData(Lumber2,            4 * 15)]        // four pieces of wood
    [InlineData(RarePortionDefence, 3 * 2 * 15)]    // three potions
    public void A_single_stack_of_the_storage_can_be_dismantled_for_gold(eItemID id, long gold)
    {
        eItemID[] otherStacks = [.. StoredItems.Where(item => item != id)];

        OpenDetails(Find(id)).Touch(Captions.Dismantle);
        Touch(Captions.DismantleItems);

        Assert.Equal(gold, Gold);
        Assert.Equal(otherStacks, StoredItems);
    }

    /// <summary>The storage contains ten pieces of wood, of which each is worth 5 gold.</summary>
    [Fact]
    public void Items_that_are_used_up_while_the_list_is_open_are_not_paid()
    {
        SaveFilter([Wood], C);
        StorageScreen.Touch(Captions.Dismantle);

        Storage.ConsumeItem(Lumber1, 6);
        Touch(Captions.DismantleItems);

        Assert.Equal((10 - 6) * 5, Gold);
    }

    [Fact]
    public void For_a_stack_that_is_used_up_while_the_list_is_open_nothing_is_paid()
    {
        SaveFilter([Ore], A);
        StorageScreen.Touch(Captions.Dismantle);

        Storage.ConsumeItem(Ore1, Storage.GetItemCount(Ore1));
        Touch(Captions.DismantleItems);

        Assert.Equal(0, Gold);
    }

    [Fact]
    public void A_locked_stack_is_not_dismantled()
    {
        SaveFilter([Wood, Flowers], C);
        Find(Flower1).itemLock = true;

        StorageScreen.Touch(Captions.Dismantle);
        Touch(Captions.DismantleItems);

        Assert.Equal(0, Storage.GetItemCount(Lumber1));
        Assert.Equal(7, Storage.GetItemCount(Flower1));
    }

    [Fact]
    public void The_storage_shows_at_once_that_a_stack_is_locked()
    {
        ItemInfo flowers = Find(Flower1);

        OpenDetails(flowers).Touch("unlock");
        Wait(seconds: 0.1f);

        Assert.True(flowers.itemLock);
        Assert.True(StorageScreen.GetComponentsInChildren<ItemSlot>().Single(slot => slot.GetItem() == flowers).Object.ShowsSprite("lock"));
    }

    [Fact]
    public void The_cross_closes_the_storage_and_it_can_be_opened_again()
    {
        StorageScreen.Touch("close");
        Assert.False(StorageScreen.IsActive);
        Assert.False(WorldMap.Instance.worldMapUI.IsStorageShown());

        WorldMap.Instance.worldMapUI.ShowStorage();
        Assert.True(StorageScreen.IsActive);
    }

    [Fact]
    public void Whoever_cant_pay_for_a_larger_storage_can_dismantle_items()
    {
        Own(eAssetType.Jewel, 0);

        Storage.OfferToMakeRoom();

        Assert.Equal(eWindowType.StorageDismantling, ShownWindow);
    }

    [Fact]
    public void The_storage_can_be_expanded_from_two_to_nine_rows()
    {
        const int columns = 7;
        long[] prices = [400, 600, 800, 1000, 1000, 1000, 1000];
        Own(eAssetType.Jewel, prices.Sum());

        for (int i = 0; i < prices.Length; i++)
        {
            Assert.Equal((2 + i) * columns, Storage.GetAllSlotCount());
            Assert.Equal(prices[i], ReadPrice(StorageScreen, Captions.ExpandStorage));
            StorageScreen.Touch(Captions.ExpandStorage);
            Touch(Captions.AddSlots);
            Wait(seconds: 0.3f);
        }

        Assert.Equal(9 * columns, Storage.GetAllSlotCount());
        Assert.Equal(0, Jewels);
        StorageScreen.AssertHides(Captions.ExpandStorage);
    }

    [Fact]
    public void When_the_largest_storage_is_full_the_player_can_only_dismantle_items()
    {
        Own(eAssetType.Jewel, 100_000);
        while (Storage.CanExpand)
        {
            StorageScreen.Touch(Captions.ExpandStorage);
            Touch(Captions.AddSlots);
            Wait(seconds: 0.3f);
        }

        Storage.OfferToMakeRoom();

        Assert.Equal(eWindowType.StorageDismantling, ShownWindow);
    }

    static IEnumerable<eItemID> StoredItems => Storage.GetItems().Select(item => item.itemID);

    static ItemInfo Find(eItemID id) => Storage.GetItems().Find(item => item.itemID == id)!;

    /// <summary>Puts three items into the bag. The sword has the highest grade.</summary>
    static void AddBowEssenceAndLockedSword()
    {
        Own(Bow, C);
        Own(Essence, C);
        Own(Sword, B).itemLock = true;
    }

    /// <summary>Switches on an option for sorting, and applies it to what is open, the bag or the storage.</summary>
    static void SortBy(string option)
    {
        OpenWindow(eWindowType.ItemSortOption);
        Wait(seconds: 0.4f);
        Touch(Window.Find<OptionSwitch>(option).Object.GetComponentsInChildren<Toggle>().Single());
        Touch(Captions.Apply);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    static void SaveFilter(string[] kinds, params eItemQuality[] grades)
    {
        IEnumerable<bool> kindOptions = ((string[])[Wood, Flowers, Ore, Potions]).Select(kinds.Contains);
        IEnumerable<bool> gradeOptions = ((eItemQuality[])[C, B, A, S]).Select(grades.Contains);
        DataManager.SaveStorageFilter([.. kindOptions, .. gradeOptions]);
    }
}
