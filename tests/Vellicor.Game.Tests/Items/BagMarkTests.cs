namespace Vellicor.Game.Tests;

/// <summary>When the bag has a mark, and where it leads.</summary>
public sealed class BagMarkTests
{
    /// <summary>The modes of the filter for dismantling: the same qualities for all items, or other ones for each kind.</summary>
    const int SameForAllKinds = 0, DifferentForEachKind = 1;

    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    static ItemInfo? ItemProposedForFilter => InventoryManager.Instance.FindItemToAddToFilter();

    /// <summary>Once the new sword is enhanced, it is better than the worn one.</summary>
    [Fact]
    public void The_bag_scrolls_to_the_marked_sword_that_would_make_a_hero_stronger()
    {
        using var player = new Newcomer();
        MissionManager.Instance.SkipAllMissions();
        Own(eAssetType.Gold, 500_000);
        Knight.Wear(Own(eItemID.Sword, eItemQuality.A, level: 5));
        FillVisibleRowsOfBag();
        ItemInfo betterSword = Own(eItemID.Sword, eItemQuality.S);

        player.Wait(seconds: 5f);
        player.Touch(eMainMenu.Inventory);

        bool isBetterSwordInView = InventoryUI.Instance.Object.GetComponentsInChildren<ItemGrid>().Single().Find(betterSword) is not null;
        Assert.True(isBetterSwordInView);
    }

    [Fact]
    public void The_tab_of_the_bag_has_a_mark_while_the_player_can_pay_for_better_gear()
    {
        using Headless play = StartWithGearToEnhance();

        Own(eAssetType.Gold, 100_000);
        Assert.True(HasMarkWithin(seconds: 10f));

        Own(eAssetType.Gold, 0);
        OpenTab(eMainMenu.Inventory);
        Assert.False(InventoryUI.Instance.HasMark());
    }

    /// <summary>Gold comes from each battle, so a mark for each small amount would never rest.</summary>
    [Fact]
    public void When_the_player_can_pay_for_better_gear_again_the_mark_comes_back_only_after_some_minutes()
    {
        using Headless play = StartWithGearToEnhance();
        Own(eAssetType.Gold, 100_000);
        Assert.True(HasMarkWithin(seconds: 10f));
        Own(eAssetType.Gold, 0);
        OpenTab(eMainMenu.Inventory);
        OpenTab(eMainMenu.Quest);

        Own(eAssetType.Gold, 100_000);
        bool hasMarkInFirstMinute = HasMarkWithin(seconds: 60f);
        SkipSomeMinutes(play);

        Assert.False(hasMarkInFirstMinute);
        Assert.True(HasMarkWithin(seconds: 10f));
    }

    /// <summary>The player has no materials, but enough gold and jewels to buy them.</summary>
    [Theory]
    //          level  marked button
    [InlineData(0,     Captions.Reinforce)]
    [InlineData(5,     Captions.Promote)]    // the highest level of its quality
    public void An_items_button_that_can_be_used_as_soon_as_materials_are_bought_has_a_mark_and_isnt_grey(int level, string markedButton)
    {
        using Headless play = StartOnHighStage(strength: 100);
        Own(eAssetType.Gold, 1_000_000);
        Own(eAssetType.Jewel, 100_000);
        ItemInfo armour = Own(eItemID.PlateArmor, eItemQuality.B, level: level);
        Knight.Wear(armour);

        ItemDetails.Instance.Show(armour);
        Wait(seconds: 1f);

        KitButton button = Assert.Single(ItemDetails.Instance.Object.GetComponentsInChildren<KitButton>(), button => button.Object.ShowsMark());
        Assert.Equal(Locale.Text(markedButton), button.Caption!.Text);
        Assert.True(button.LooksEnabled);
    }

    /// <summary>A filter decides which items are dismantled. The player can choose the same qualities for all items, or others for each kind.</summary>
    [Theory]
    //          qualities in the filter  proposes an item
    [InlineData(SameForAllKinds,         true)]
    [InlineData(DifferentForEachKind,    false)]
    public void If_useless_items_fill_the_bag_the_game_proposes_to_dismantle_them_unless_the_player_decides_about_each_kind(int filter, bool isProposed)
    {
        using Headless play = StartOnHighStage();
        FillBag(eItemID.RingMage, eItemQuality.B);

        DataManager.SaveDismantlingMode(filter);

        Assert.Equal(isProposed, ItemProposedForFilter is not null);
    }

    [Fact]
    public void If_the_filter_keeps_everything_the_game_proposes_to_dismantle_what_has_the_lowest_quality()
    {
        using Headless play = StartOnHighStage();
        ChooseGradesToDismantle();    // none

        for (int i = 0; i < 20; i++)
            Own(eItemID.RingMage, eItemQuality.B);
        FillBag(eItemID.Staff, eItemQuality.C);

        Assert.Equal(eItemQuality.C, ItemProposedForFilter?.itemQuality);
    }

    [Theory]
    //          bought rows  jewels    mark
    [InlineData(2,           3 * 400,  true)]     // The third row costs 400 jewels.
    [InlineData(3,           2 * 600,  false)]    // The fourth row costs 600.
    [InlineData(9,           3 * 1000, true)]     // From the sixth row on, each costs 1000.
    public void A_full_bag_has_a_mark_when_another_row_costs_at_most_a_third_of_the_jewels(int boughtRows, long jewels, bool hasMark)
    {
        using Headless play = StartOnHighStage();
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = boughtRows;
        FillBag(eItemID.Powder, eItemQuality.S);

        OwnSpareJewels(jewels);

        Assert.Equal(hasMark, InventoryUI.Instance.HasMark());
    }

    /// <summary>A hero without a weapon can't wait until the player has saved enough for the swift boots.</summary>
    [Fact]
    public void A_full_bag_also_has_a_mark_when_the_next_row_of_slots_makes_room_for_a_first_weapon_in_a_mail()
    {
        using Headless play = StartOnHighStage(strength: 100);
        FillBag(eItemID.Powder, eItemQuality.S);
        OwnSpareJewels(0);
        Assert.False(InventoryUI.Instance.HasMark());

        Util.SendMail("선물", Reward.Item(eItemID.Sword, eItemQuality.S, 1));
        Wait(seconds: 1f);

        Assert.True(InventoryUI.Instance.HasMark());
    }

    /// <summary>Starts a game with an empty mailbox.</summary>
    /// <param name="strength">How often each hero has been enhanced. If that is often enough, nobody needs the items of these tests.</param>
    static Headless StartOnHighStage(int strength = 1000)
    {
        Headless play = Veteran.Start(stage: 1284, strength);
        DataManager.Instance.userData.mailData.mailList.Clear();    // The first battle has left mails with weapons, which nobody in the party has.
        return play;
    }

    /// <summary>Gives the player so many jewels beside those that he saves for the swift boots.</summary>
    static void OwnSpareJewels(long jewels) => Own(eAssetType.Jewel, jewels + ArtifactUI.JewelsSavedForBoots);

    /// <summary>Skips the time in which a tab that the player has looked at doesn't call him again.</summary>
    static void SkipSomeMinutes(Headless play) => play.SleepUntilTabsCallAgain();

    /// <summary>Makes the bag longer than the screen, and fills all but two slots with staffs.</summary>
    static void FillVisibleRowsOfBag()
    {
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = 5;
        while (InventoryManager.Instance.GetEmptySlotCount() > 2)
            Own(eItemID.Staff, eItemQuality.C);
    }

    /// <summary>
    /// Starts a game without battles, in which nothing but the knight's armour can be improved. Everybody has a weapon, because gear for an empty slot gives the
    /// bag a mark at once.
    /// </summary>
    static Headless StartWithGearToEnhance()
    {
        Headless play = Veteran.Start(stage: 1284, strength: 100);
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        Wait(seconds: 5f);
        InventoryManager.Instance.GetItems().Clear();    // The first battle has left items.
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse))
            hero.EquipItem(ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.A)!, eEquipSlotType.Weapon);
        Knight.EquipItem(ItemData.Instance.GetItem(eItemID.PlateArmor, eItemQuality.A)!);
        return play;
    }

    /// <summary>Waits, and returns whether the tab of the bag has a mark then.</summary>
    static bool HasMarkWithin(float seconds)
    {
        Wait(seconds);
        return MainMenu.Instance.Object.FindChild("bag")!.ShowsMark();
    }
}
