using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Dismantling items of the bag, and the player's filter for it.</summary>
public sealed class DismantlingTests : ItemWindowPlay
{
    /// <summary>Makes sure that no hero needs any of the items.</summary>
    static void EmptyParty()
    {
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetHeroList())
            hero.allPosition = eUnitPosition.None;
    }

    /// <summary>A purchase that doesn't fit into the bag opens the window for dismantling, but only if the player can pay.</summary>
    [Fact]
    public void Making_room_for_a_material_doesnt_dismantle_what_an_upgrade_needs()
    {
        EmptyParty();
        ItemInfo staff = Add(Staff, C, level: 5);
        ItemInfo staffForSynthesis = Add(Staff, C, level: 5);
        FillBag(Staff, C);
        ItemDetails.Instance.Show(staff);
        ItemInfo material = Reinforcing.GetMaterials(staff)[0].Item;
        ShellPlay.Windows.Show(play, eWindowType.ItemShop, material, 10);
        ItemShopRow offer = FindOffer(material.itemID, material.itemQuality);
        offer.OnClick_Purchase();
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.NotEnoughAssetConfirm));

        ShellPlay.Windows.CloseWindow();
        play.GiveAsset(eAssetType.Gold, 100_000);
        offer.OnClick_Purchase();
        GetWindow<BagDismantling>().OnClick_Dismantle();
        Assert.Equal([staff, staffForSynthesis], Bag.GetItems().FindAll(item => item.IsWeapon()));
    }

    [Fact]
    public void An_item_whose_essences_dont_fit_into_the_bag_stays_whole()
    {
        ItemInfo sword = Add(Sword, B, level: 9);
        ItemInfo metal = Add(Metal, C, 30);
        FillBag(Bow, S);
        Bag.GetItems().Add(GetItem(Bow, S));    // a loaded bag may contain more items than it has slots

        ShellPlay.Windows.Show(play, eWindowType.SingleDismantling, sword);
        Captions.FindVisibleButton(Window, Captions.DismantleItems).Button.Click();
        Assert.StartsWith("인벤토리가 가득 찼습니다.", ShownMessage, StringComparison.Ordinal);
        Assert.Contains(sword, Bag.GetItems());

        // The metal leaves a slot for the sword's essences.
        var (gold, keptCount) = Bag.Dismantle([metal, sword]);
        Assert.Equal(30, gold);
        Assert.Equal(0, keptCount);
        Assert.Equal(30, Count(Essence, B));
        Assert.DoesNotContain(sword, Bag.GetItems());
    }

    [Fact]
    public void Equipment_that_a_hero_should_wear_is_dismantled_only_after_a_question()
    {
        const string warning = "영웅이 착용한 장비보다 좋은 아이템입니다.";
        ItemInfo sword = Add(Sword, C);
        ShellPlay.Windows.Show(play, eWindowType.SingleDismantling, sword);
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text.StartsWith(warning, StringComparison.Ordinal));
        CloseWindows();

        ShellPlay.Windows.Show(play, eWindowType.BagDismantling);
        Captions.FindButton(Window, Captions.DismantleItems).Button.Click();
        Assert.Equal(eWindowType.SimpleConfirm, WindowType);
        Assert.Equal([sword], Bag.GetItems());
        ShellPlay.Windows.OnClick_Confirm();
        Assert.DoesNotContain(sword, Bag.GetItems());
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Equal("아이템을 분해했습니다.", ShownMessage);
    }

    [Theory]
    [InlineData(4)]
    [InlineData(5)]
    public void The_question_whether_to_dismantle_wanted_equipment_names_at_most_four_items(int itemCount)
    {
        foreach (eItemID id in ((eItemID[])[Sword, PlateHat, PlateArmor, PlatePants, PlateShoes]).Take(itemCount))
            Add(id, C);
        ShellPlay.Windows.Show(play, eWindowType.BagDismantling);
        Captions.FindButton(Window, Captions.DismantleItems).Button.Click();
        string[] names = Window.GetComponentsInChildren<Label>().First().Text.Split("\r\n")[0].Split(", ");
        Assert.Equal(itemCount > 4, names[^1] == "...");
        Assert.Equal(4, names.Count(name => name != "..."));
    }

    /// <summary>With the simple settings, the grades apply to all kinds of items. With the advanced ones, each kind has its own grades.</summary>
    [Fact]
    public void The_filter_chooses_by_kind_and_grade()
    {
        const int weapons = 2, armour = 3, kindCount = 6;
        EmptyParty();
        foreach (var (id, quality) in ((eItemID, eItemQuality)[])[(Sword, B), (Sword, C), (ClothHat, B), (ClothHat, C), (RingMage, B)])
            Add(id, quality);

        // Simple: grade B of all kinds. Advanced: grade C of weapons, and grade B of armour.
        DataManager.SaveDismantledQualities([false, true, false, false]);
        DataManager.SaveDismantledQualitiesByKind([.. Enumerable.Range(0, kindCount).Select(kind => (bool[])[kind == weapons, kind == armour, false, false])]);
        ShellPlay.Windows.Show(play, eWindowType.DismantlingFilter);
        DismantlingFilter filter = GetWindow<DismantlingFilter>();
        Assert.Equal([(ClothHat, B), (Sword, B)], GetOfferedItems());

        filter.OnChangedTab(0, tabIndex: 1);
        Assert.Equal([(ClothHat, B), (Sword, B)], GetOfferedItems());    // the change isn't saved yet
        filter.OnClick_Save();
        Assert.Equal([(ClothHat, B), (Sword, C)], GetOfferedItems());

        // A touch on the name of a kind shows its grades. They are still shown when the window is opened again.
        ShellPlay.Windows.Show(play, eWindowType.DismantlingFilter);
        Assert.Equal("0000", GetShownGrades());
        Window.GetComponentsInChildren<OptionSwitch>().ElementAt(armour).Object.GetComponentsInChildren<Button>().First().Click();
        Assert.Equal("0100", GetShownGrades());
        Window.GetComponentsInChildren<TabControl>().Single().OpenTab(0);    // The player looks at the simple settings, but doesn't save them.
        ShellPlay.Windows.CloseWindow();
        ShellPlay.Windows.Show(play, eWindowType.DismantlingFilter);
        Assert.Equal("0100", GetShownGrades());
        play.Step(0.5f);
        play.Touch(Window.GetComponentsInChildren<Toggle>().ElementAt(kindCount).Object);
        Captions.FindButton(Window, Captions.Apply).Button.Click();
        Assert.Equal([(ClothHat, C), (ClothHat, B), (Sword, C)], GetOfferedItems());

        static string GetShownGrades() => string.Concat(Window.GetComponentsInChildren<OptionSwitch>().Skip(kindCount).Select(option => option.IsOn ? 1 : 0));
        static IEnumerable<(eItemID, eItemQuality)> GetOfferedItems() => Bag.GetItemsChosenByFilter().Select(item => (item.itemID, item.itemQuality));
    }

    [Theory]
    [InlineData(false, "무기, 방어구(C)")]
    [InlineData(true, "무기, 재료(C, B) 방어구(S)")]
    public void Who_pays_for_automatic_dismantling_sees_his_filter(bool hasOwnGrades, string expectedFilter)
    {
        if (hasOwnGrades)
        {
            bool[] none = [false, false, false, false], low = [true, true, false, false], high = [false, false, false, true];
            DataManager.SaveDismantledKinds([false, false, true, true, false, true]);
            DataManager.SaveDismantledQualitiesByKind([none, none, low, high, low, low]);
            DataManager.SaveDismantlingMode(1);
        }
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1);
        ShellPlay.Windows.Show(play, eWindowType.AutoDismantling);
        ListRow filterRow = Window.GetComponentsInChildren<ListRow>().First();
        Assert.Contains(expectedFilter, filterRow.Object.GetVisibleTexts());
        Assert.Equal(15_000, Window.GetComponentsInChildren<PriceButton>().Single().Price);    // for an hour
        play.Step(1f);
        play.Touch(filterRow.Object);
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.DismantlingFilter));
    }

    [Fact]
    public void Whoever_pays_for_two_hours_of_dismantling_gets_them()
    {
        SetGold(30_000);
        ShellPlay.Windows.Show(play, eWindowType.AutoDismantling);
        Window.GetComponentsInChildren<Stepper>().Single().Object.GetComponentsInChildren<KitButton>().Last().Button.Clicked!();
        Captions.FindButton(Window, Captions.StartDismantling).Button.Click();
        Assert.Equal((0L, false), (Gold, ShellPlay.Windows.IsAnyWindowOpen()));
        Assert.Equal("자동 아이템 분해가 활성화되었습니다.", ShownMessage);
        Assert.Equal(2 * 3600, DataManager.Instance.userData.userSaveData.GetRemainSecForAutoExtract());
    }

    /// <summary>The simple settings would dismantle the bow, the advanced ones keep it.</summary>
    [Fact]
    public void Each_account_on_the_machine_has_its_own_settings()
    {
        const int simpleMode = 0, advancedMode = 1;
        Add(Bow, S);
        DataManager.SaveDismantledQualities([true, true, true, true]);
        DataManager.SaveDismantlingMode(advancedMode);

        // Another account chooses the simple settings.
        DataManager.Instance.userData.userSaveData.no++;
        DataManager.SaveDismantlingMode(simpleMode);
        DataManager.Instance.userData.userSaveData.no--;
        Assert.Empty(Bag.GetItemsChosenByFilter());
    }

    /// <summary>Otherwise a double touch would confirm the question that it has just opened.</summary>
    [Theory]
    [InlineData(Staff, Captions.Dismantle, Captions.DismantleItems)]
    [InlineData(Essence, Captions.Dismantle, Captions.DismantleItems)]
    [InlineData(MagicScrollSplash, Captions.Discard, Captions.OK)]
    public void The_button_that_removes_an_item_doesnt_lie_below_the_one_that_confirms_it(eItemID id, string removeCaption, string confirmCaption)
    {
        ItemDetails.Instance.Show(Add(id, S));
        play.Step(0.5f);
        KitButton removeButton = FindOnlyVisibleButton(ItemDetails.Instance.Object, removeCaption);
        removeButton.Button.Click();
        play.Step(0.5f);
        KitButton confirmButton = FindOnlyVisibleButton(Window, confirmCaption);
        Assert.False(removeButton.Object.GetCanvasBounds().Overlaps(confirmButton.Object.GetCanvasBounds()));
        confirmButton.Button.Click();
        Assert.Equal((0, false), (Bag.GetItemCount(id), ItemDetails.Instance.IsShown()));

        static KitButton FindOnlyVisibleButton(SceneObject parent, string caption) =>
            parent.GetComponentsInChildren<KitButton>().Single(button => button.Object.IsActive && button.HasCaption(caption));
    }

    [Theory]
    [InlineData(Metal, 1692, "16,920", "icon_gold1", "골드 16,920")]
    [InlineData(Sword, 1, "3", "essence_s", "신비한 정수 3개")]
    public void Before_an_item_is_dismantled_the_player_sees_what_he_gets(eItemID id, int count, string expectedAmount, string expectedPicture, string expectedTooltip)
    {
        ShellPlay.Windows.Show(play, eWindowType.SingleDismantling, Add(id, S, count));
        Assert.Contains(expectedAmount, Window.GetVisibleTexts());
        Sprite picture = Window.GetComponentsInChildren<Sprite>().Last(sprite => sprite.SpriteName == expectedPicture);
        play.Step(0.5f);
        play.Touch(picture.Object);
        Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(), label => Markup.Strip(label.Text) == $"아이템 분해 시: {expectedTooltip}");

        Captions.FindVisibleButton(Window, Captions.DismantleItems).Button.Click();
        Assert.StartsWith("아이템을 분해했습니다.", ShownMessage, StringComparison.Ordinal);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
    }

    [Fact]
    public void The_items_to_exclude_are_listed_by_kind_and_grade()
    {
        const int armorTab = 1, gradeATab = 2;
        ShellPlay.Windows.Show(play, eWindowType.ExcludeItemSetting);
        TabControl[] tabs = [.. Window.GetComponentsInChildren<TabControl>()];
        tabs[0].OpenTab(armorTab);
        tabs[1].OpenTab(gradeATab);
        IEnumerable<ItemInfo> listedItems = Window.GetComponentsInChildren<ExcludeItemSettingRow>()
            .Where(row => row.Object.IsActive).Select(row => row.Object.GetComponentsInChildren<ItemSlot>().Single().GetItem()!);
        Assert.NotEmpty(listedItems);
        Assert.All(listedItems, item => Assert.Equal((eEquipmentCategoryType.Armor, A), (item.GetEquipmentCategoryType(), item.itemQuality)));

        // Another grade is shown from its first item on, and the window always begins with the first tabs.
        ScrollPanel list = Window.GetComponentsInChildren<ScrollPanel>().First();
        list.JumpTo(list.MaxOffset);
        Assert.True(list.Offset > 0f);
        tabs[1].OpenTab((int)B);
        Assert.Equal(0f, list.Offset);
        CloseWindows();
        ShellPlay.Windows.Show(play, eWindowType.ExcludeItemSetting);
        Assert.Equal([0, 0], tabs.Select(tab => tab.GetActiveIndex()));
        Assert.NotEmpty(listedItems);
        Assert.All(listedItems, item => Assert.Equal((true, C), (item.IsWeapon(), item.itemQuality)));
    }

    /// <summary>The player may quit the game while the window is open.</summary>
    [Fact]
    public void Excluding_an_item_from_dismantling_is_saved_at_once()
    {
        ShellPlay.Windows.Show(play, eWindowType.DismantlingFilter);
        Captions.FindButton(Window, Captions.ExcludeItems).Button.Click();
        TouchSwordButton();
        Assert.True(Util.IsExcludeItem(Sword, C));
        IEnumerable<string> tabs = Window.GetComponentsInChildren<TabControl>().SelectMany(row => row.Object.GetComponentsInChildren<Label>()).Select(tab => tab.Text);
        Assert.Equal(["무기(1)", "방어구", "장신구", "재료", "C 등급(1)", "B 등급", "A 등급", "S 등급"], tabs);
        TouchSwordButton();
        Assert.False(Util.IsExcludeItem(Sword, C));

        static void TouchSwordButton()
        {
            ExcludeItemSettingRow swordRow = Window.GetComponentsInChildren<ExcludeItemSettingRow>()
                .First(row => row.Object.IsActive && row.Object.GetComponentsInChildren<ItemSlot>().Single().GetItem()?.itemID == Sword);
            swordRow.Object.GetComponentsInChildren<KitButton>().Single().Button.Click();
            DataManager.Instance.LoadItemOptions();    // loads the saved options, as the next start of the game does
        }
    }
}
