using static Vellicor.Game.Tests.Gifts;

namespace Vellicor.Game.Tests;

/// <summary>When the bag has a mark, and where it leads.</summary>
public sealed class BagMarkTests
{
    const int Stage = 1284;

    static List<Hero> Party => DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    [Fact]
    public void The_bag_scrolls_to_a_marked_sword_that_must_be_reinforced_before_it_is_better_than_the_worn_one()
    {
        using var player = new Newcomer();
        MissionManager.Instance.SkipAllMissions();
        GiveAsset(eAssetType.Gold, 500_000);
        ItemInfo wornSword = AddToBag(eItemID.Sword, eItemQuality.A);
        wornSword.reinforceLevel = 5;
        Knight.EquipFromBag(wornSword, eEquipSlotType.Weapon);

        // The better sword lies below the visible part of the bag.
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = 5;
        while (InventoryManager.Instance.GetEmptySlotCount() > 2)
            AddToBag(eItemID.Staff);
        ItemInfo betterSword = AddToBag(eItemID.Sword, eItemQuality.S);
        player.Wait(seconds: 5f);
        player.Touch(eMainMenu.Inventory);
        Assert.NotNull(InventoryUI.Instance.Object.GetComponentsInChildren<ItemGrid>().Single().Find(betterSword));
    }

    /// <summary>Gold comes from each battle, so a mark for each small amount would never rest.</summary>
    [Fact]
    public void A_mark_for_gear_disappears_with_the_gold_and_comes_back_only_some_minutes_after_it()
    {
        using Headless play = Veteran.Start(Stage, 100);
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        play.Step(5f);
        InventoryManager.Instance.GetItems().Clear();    // The first battle has left items.

        // Everybody has a weapon, because gear for an empty slot gives the bag a mark at once.
        Party.ForEach(hero => hero.EquipItem(ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.A)!, eEquipSlotType.Weapon));
        Knight.EquipItem(ItemData.Instance.GetItem(eItemID.PlateArmor, eItemQuality.A)!);
        GiveAsset(eAssetType.Gold, 100_000);
        Assert.True(HasMarkAfter(seconds: 10f));

        long gold = CountOwned(eAssetType.Gold);
        GiveAsset(eAssetType.Gold, -gold);
        OpenTab(eMainMenu.Inventory);
        Assert.False(InventoryUI.Instance.HasMark());

        OpenTab(eMainMenu.Quest);
        GiveAsset(eAssetType.Gold, gold);
        Assert.False(HasMarkAfter(seconds: 60f));
        play.SleepUntilTabsCallAgain();
        Assert.True(HasMarkAfter(seconds: 10f));

        bool HasMarkAfter(float seconds)
        {
            play.Step(seconds);
            return MainMenu.Instance.Object.FindChild("bag")!.ShowsMark();
        }
    }

    /// <summary>The player has no materials, but enough gold to buy them.</summary>
    [Theory]
    [InlineData(0, "강화")]
    [InlineData(5, "승급")]
    public void A_marked_button_on_an_items_page_looks_as_if_it_can_be_touched(int reinforceLevel, string markedCaption)
    {
        using Headless play = Veteran.Start(Stage, 100);
        GiveAsset(eAssetType.Gold, 1_000_000);
        GiveAsset(eAssetType.Jewel, 100_000);
        ItemInfo armour = ItemData.Instance.GetItem(eItemID.PlateArmor, eItemQuality.B)!.CopyAtLevel(reinforceLevel);
        Knight.EquipItem(armour);

        ItemDetails.Instance.Show(armour);
        play.Step(1f);

        KitButton markedButton = Assert.Single(ItemDetails.Instance.Object.GetComponentsInChildren<KitButton>(), button => button.Object.ShowsMark());
        Assert.Equal(Locale.Text(markedCaption), markedButton.Caption!.Text);
        Assert.True(markedButton.LooksEnabled);
    }

    /// <summary>In the other mode, players choose by themselves which qualities of each kind of item are dismantled.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void A_full_bag_has_a_mark_only_in_the_simple_mode_of_the_filter(int filterMode, bool hasMark)
    {
        using Headless play = Veteran.Start(Stage, 1000);
        FillBag(eItemID.RingMage, eItemQuality.B);
        DataManager.SaveDismantlingMode(filterMode);
        Assert.Equal(hasMark, InventoryManager.Instance.FindItemToAddToFilter() is not null);
    }

    [Fact]
    public void Of_several_useless_items_the_one_of_the_lowest_quality_is_proposed_for_the_filter()
    {
        using Headless play = Veteran.Start(Stage, 1000);
        DataManager.SaveDismantlingMode(0);
        DataManager.SaveDismantledQualities([false, false, false, false]);
        for (int i = 0; i < 20; i++)
            AddToBag(eItemID.RingMage, eItemQuality.B);
        FillBag(eItemID.Staff, eItemQuality.C);
        Assert.Equal(eItemQuality.C, InventoryManager.Instance.FindItemToAddToFilter()?.itemQuality);
    }

    /// <summary>The rows cost 100, 200, 400, 600, 800 and then 1000 jewels.</summary>
    [Theory]
    [InlineData(2, 1200, true)]
    [InlineData(3, 1200, false)]
    [InlineData(9, 3000, true)]
    public void A_full_bag_has_a_mark_when_another_row_costs_at_most_a_third_of_the_jewels(int boughtRows, long jewels, bool hasMark)
    {
        using Headless play = Veteran.Start(Stage, 1000);
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = boughtRows;
        FillBag(eItemID.Powder, eItemQuality.S);
        GiveAsset(eAssetType.Jewel, jewels + ArtifactUI.JewelsSavedForBoots - CountOwned(eAssetType.Jewel));
        Assert.Equal(hasMark, InventoryUI.Instance.HasMark());
    }
}
