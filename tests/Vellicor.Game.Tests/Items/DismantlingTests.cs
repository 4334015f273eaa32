/*
 * Checks how items of the bag are dismantled: one by one, as a list, automatically when found, and
 * to make room for a purchase. The tests either call the bag directly or touch the windows, and
 * then look at the bag, the gold and the shown texts. The player's filter of kinds and grades
 * decides what is chosen. It exists in a simple and an advanced mode, and both are saved in shared
 * game data, so the order in which a test saves its choices matters. Heroes also matter, because
 * equipment that they could use is treated with more care; many tests dismiss the party to rule
 * this out.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Testing.FilterKinds;

namespace Vellicor.Game.Tests;

/// <summary>Dismantling items of the bag, and the player's filter for it.</summary>
public sealed class DismantlingTests : ItemWindowPlay
{
    /// <summary>
    /// The text about the full bag is only the beginning of its message, and the one about better
    /// gear is a part of a longer text. They are compared accordingly.
    /// </summary>
    const string Dismantled = "아이템을 분해했습니다.", BagIsFull = "인벤토리가 가득 찼습니다.", BetterThanWornGear = "영웅이 착용한 장비보다 좋은 아이템입니다.";

    /// <summary>
    /// The first text is found on a button, the second one is a message.
    /// </summary>
    const string AdvancedFilter = "고급 설정 사용", AutomaticDismantlingHasBegun = "자동 아이템 분해가 활성화되었습니다.";

    /// <summary>
    /// 1692 pieces of metal at ten gold each give 16,920. The sword of the same test gives three
    /// essences.
    /// </summary>
    const string GoldOfMetal = "골드 16,920", EssencesOfSword = "신비한 정수 3개";

    /// <summary>Names of grades, and what a tooltip says before that which the player will get.</summary>
    const string GradeC = "C 등급", GradeB = "B 등급", WhenDismantled = "아이템 분해 시: ";

    /// <summary>The player wants to improve a staff. A second one of the same level can be used up to give it the next grade.</summary>
    [Fact]
    public void Making_room_for_a_material_spares_the_staff_that_the_player_wants_to_improve_and_its_twin()
    {
        DismissParty();    // Nobody needs the other staffs.
        ItemInfo staff = Own(Staff, C, level: 5);
        ItemInfo twin = Own(Staff, C, level: 5);
        // The other staffs take the remaining slots, so that the purchase needs room.
        FillBag(Staff, C);
        // The price must be affordable, or the player is told about the missing gold instead, as
        // the next test shows.
        Own(eAssetType.Gold, 100_000);
        // The open details tell the game which staff the player is working on.
        OpenDetails(staff);

        OpenShop(Essence, C).Touch(Captions.Buy);
        Touch(Captions.DismantleItems);

        // Looks only at weapons, because the bought essence may now lie in the bag too. The order
        // of the two staffs counts as well.
        Assert.Equal([staff, twin], Bag.GetItems().FindAll(item => item.IsWeapon()));
    }

    [Fact]
    public void A_player_who_cant_pay_for_a_material_isnt_asked_to_make_room_for_it()
    {
        // The bag is full and the player was given no gold. Of the two obstacles, the missing gold
        // must be reported first.
        FillBag(Staff, C);

        OpenShop(Essence, C).Touch(Captions.Buy);

        Assert.Equal(eWindowType.NotEnoughAssetConfirm, ShownWindow);
    }

    [Fact]
    public void An_item_whose_essences_dont_fit_into_the_bag_stays_whole()
    {
        ItemInfo sword = Own(Sword, B, level: 9);
        // The bag now has one item more than slots. Even without the sword it would still be full,
        // so its essences would find no slot.
        OverfillBag();
        OpenWindow(eWindowType.SingleDismantling, sword);

        Touch(Captions.DismantleItems);

        Assert.StartsWith(BagIsFull, ShownMessage, StringComparison.Ordinal);
        Assert.Contains(sword, Bag.GetItems());
    }

    /// <summary>Metal becomes gold, which needs no slot.</summary>
    [Fact]
    public void The_essences_of_a_sword_get_the_slot_of_the_metal_that_is_dismantled_with_it()
    {
        // A piece of metal of grade C gives one gold, so 12 pieces give 12.
        const int metalPieces = 12, essencesOfSword = 30;
        ItemInfo sword = Own(Sword, B, level: 9);
        ItemInfo metal = Own(Metal, C, count: metalPieces);
        // With one item too many, two slots must become free before the essences fit. The metal's
        // slot makes the bag exactly full, and the sword's slot then takes the essences.
        OverfillBag();

        var (gold, countWithoutRoom) = Bag.Dismantle([metal, sword]);

        Assert.Equal(0, countWithoutRoom);
        Assert.Equal(metalPieces, gold);
        Assert.Equal(essencesOfSword, Count(Essence, B));
        Assert.DoesNotContain(sword, Bag.GetItems());
    }

    [Fact]
    public void The_player_reads_that_a_hero_should_wear_the_sword_which_he_wants_to_dismantle()
    {
        // The party isn't dismissed here, because a hero must exist who could wear the sword.
        ItemInfo sword = Own(Sword, C);

        OpenWindow(eWindowType.SingleDismantling, sword);

        Assert.Contains(BetterThanWornGear, WindowText, StringComparison.Ordinal);
    }

    [Fact]
    public void A_list_with_a_sword_that_a_hero_should_wear_is_dismantled_only_after_a_question()
    {
        ItemInfo sword = Own(Sword, C);
        OpenWindow(eWindowType.BagDismantling);

        Touch(Captions.DismantleItems);
        Assert.Equal(eWindowType.SimpleConfirm, ShownWindow);
        // The question alone must not remove anything.
        Assert.Equal([sword], Bag.GetItems());

        Touch(Captions.OK);
        Assert.DoesNotContain(sword, Bag.GetItems());
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(Dismantled, ShownMessage);
    }

    /// <summary>The magic cube turns four jewels of grade A into one of grade S.</summary>
    [Theory]
    //          bag              offers jewel
    [InlineData("with room",     false)]
    [InlineData("without room",  true)]
    public void A_jewel_for_the_magic_cube_is_only_offered_for_dismantling_if_the_bag_needs_its_slot(string bag, bool offersJewel)
    {
        // Without heroes nobody needs the sword. The jewel can then be spared only because of the
        // cube.
        DismissParty();
        ChooseGradesToDismantle(A);
        ChooseKindsToDismantle(SocketJewels, Weapons);
        ItemInfo jewel = Own(EpicJewel0, A);
        // Is chosen in both cases, which proves that the filter works even if the jewel is
        // missing.
        ItemInfo sword = Own(Sword, A);
        // The rings have grade S, which isn't chosen, so they never appear among the offered
        // items.
        if (bag == "without room")
            FillBag(RingMage, S);

        List<ItemInfo> offeredItems = Bag.GetItemsToDismantle();

        // The order is compared too: the sword comes before the jewel, although the jewel was
        // added first.
        Assert.Equal(offersJewel ? [sword, jewel] : [sword], offeredItems);
    }

    /// <summary>Dismantling by hand keeps the same jewels for the magic cube.</summary>
    [Theory]
    //          bag              is dismantled
    [InlineData("with room",     false)]
    [InlineData("without room",  true)]
    public void A_found_jewel_for_the_magic_cube_is_only_dismantled_automatically_if_the_bag_has_no_slot_for_it(string bag, bool isDismantled)
    {
        DismissParty();
        ChooseGradesToDismantle(A);
        ChooseKindsToDismantle(SocketJewels);
        if (bag == "without room")
            FillBag(RingMage, S);

        // The jewel is created for this call and isn't in the bag. The result tells whether it was
        // dismantled instead of being kept.
        Assert.Equal(isDismantled, Bag.TryDismantleFoundItem(GetItem(EpicJewel0, A)));
    }

    [Theory]
    //          wanted items  ends with dots
    [InlineData(4,            false)]
    [InlineData(5,            true)]
    public void The_question_whether_to_dismantle_wanted_equipment_names_at_most_four_items(int wantedItems, bool endsWithDots)
    {
        // Each item belongs to a different place on a hero, so that they don't compete with each
        // other for being wanted.
        foreach (eItemID id in ((eItemID[])[Sword, PlateHat, PlateArmor, PlatePants, PlateShoes]).Take(wantedItems))
            Own(id, C);
        OpenWindow(eWindowType.BagDismantling);

        Touch(Captions.DismantleItems);

        // The names stand in the first line, separated by commas. With five items the fifth entry
        // is three dots instead of a name.
        string[] names = WindowText.Split('\n')[0].TrimEnd().Split(", ");
        // Four names are expected in both cases. The dots are counted separately.
        Assert.Equal(4, names.Count(name => name != "..."));
        Assert.Equal(endsWithDots, names[^1] == "...");
    }

    [Fact]
    public void The_simple_filter_chooses_the_same_grades_of_all_kinds_that_are_switched_on()
    {
        AddSwordsHatsAndRing();
        // Leaves out the kind of the ring, which has grade B too and would otherwise be chosen.
        ChooseKindsToDismantle(Weapons, Armour);

        ChooseGradesToDismantle(B);

        AssertFilterChooses((ClothHat, B), (Sword, B));
    }

    [Fact]
    public void The_advanced_filter_chooses_other_grades_of_each_kind()
    {
        AddSwordsHatsAndRing();
        ChooseKindsToDismantle(Weapons, Armour);

        // Also switches the advanced mode on, so the grades are now looked up by kind.
        SaveAdvancedFilter((Weapons, C), (Armour, B));

        AssertFilterChooses((ClothHat, B), (Sword, C));
    }

    [Fact]
    public void Another_mode_of_the_filter_counts_only_after_the_player_has_applied_it()
    {
        AddSwordsHatsAndRing();
        SaveAdvancedFilter((Weapons, C), (Armour, B));
        // Must follow the advanced choices, because it makes the simple mode count again. The
        // advanced choices stay saved in the background.
        ChooseGradesToDismantle(B);
        OpenWindow(eWindowType.DismantlingFilter);

        Touch(Window.Find<Button>(AdvancedFilter));
        // The open window already shows the other mode, but the bag still follows the simple
        // filter.
        AssertFilterChooses((ClothHat, B), (Sword, B));

        Touch(Captions.Apply);
        // The saved advanced choices are used now: only the grade of the swords changes from B to
        // C.
        AssertFilterChooses((ClothHat, B), (Sword, C));
    }

    [Fact]
    public void In_the_advanced_filter_a_touch_on_a_kind_shows_its_grades_and_the_window_remembers_the_kind()
    {
        SaveAdvancedFilter((Weapons, C), (Armour, B));
        OpenFilter();

        // Selects the kind whose grades are shown. It doesn't switch the kind on or off.
        TouchName(Weapons);
        Assert.Equal([C], ShownGrades);
        TouchName(Armour);
        Assert.Equal([B], ShownGrades);

        CloseWindows();
        OpenWindow(eWindowType.DismantlingFilter);
        // Grade B belongs to armour, the kind touched last. If the window began with weapons
        // again, it would show C.
        Assert.Equal([B], ShownGrades);
    }

    [Fact]
    public void A_grade_that_the_player_switches_on_for_armour_doesnt_count_for_weapons()
    {
        AddSwordsHatsAndRing();
        SaveAdvancedFilter((Weapons, B), (Armour, B));
        OpenFilter();
        TouchName(Armour);

        // Changes only the grades of the kind that was selected just before.
        TouchSwitch(C);
        Touch(Captions.Apply);

        // The sword of grade C is missing, although the hat of the same grade is chosen now.
        AssertFilterChooses((ClothHat, C), (ClothHat, B), (Sword, B));
    }

    [Fact]
    public void Who_pays_for_automatic_dismantling_sees_his_filter_and_can_change_it()
    {
        ChooseKindsToDismantle(Weapons, Armour, Materials);
        SaveAdvancedFilter((Weapons, C), (Weapons, B), (Armour, S), (Materials, C), (Materials, B));

        OpenWindow(eWindowType.AutoDismantling);
        Wait(seconds: 0.4f);

        // Kinds with the same grades share one group. Weapons and materials both have C and B, so
        // they stand together before one pair of brackets, and armour follows with its own.
        string descriptionOfFilter = $"{Weapons}, {Materials}(C, B) {Armour}(S)";
        Touch(Window.Find<ListRow>(descriptionOfFilter));
        Assert.Equal(eWindowType.DismantlingFilter, ShownWindow);
    }

    [Fact]
    public void Whoever_pays_for_two_hours_of_dismantling_gets_them()
    {
        // Exactly the price of two hours: 2 * 15,000.
        Own(eAssetType.Gold, 30_000);
        OpenWindow(eWindowType.AutoDismantling);
        Assert.Equal(15_000, ReadPrice(Window, Captions.StartDismantling));

        // Raises the duration from one hour to two.
        Touch("plus");
        Touch(Captions.StartDismantling);

        // The remaining time is given in seconds, so two hours are 7200.
        Assert.Equal(2 * 3600, DataManager.Instance.userData.userSaveData.GetRemainSecForAutoExtract());
        Assert.Equal(0, Gold);
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(AutomaticDismantlingHasBegun, ShownMessage);
    }

    [Fact]
    public void Another_account_on_the_machine_doesnt_change_the_players_filter()
    {
        DismissParty();
        Own(Sword, B);
        ChooseGradesToDismantle(B);

        DataManager.Instance.userData.userSaveData.no++;    // Another account is used.
        // Saved while the other account number is set, so it must not overwrite the choice of
        // grade B.
        SaveAdvancedFilter();    // chooses nothing
        AssertFilterChooses();
        // Restores the first account, whose filter is then expected unchanged.
        DataManager.Instance.userData.userSaveData.no--;

        AssertFilterChooses((Sword, B));
    }

    /// <summary>A double touch must not confirm the question that the first touch has opened.</summary>
    [Theory]
    //          item               button              button that confirms it
    [InlineData(Staff,             Captions.Dismantle, Captions.DismantleItems)]
    [InlineData(Essence,           Captions.Dismantle, Captions.DismantleItems)]
    [InlineData(MagicScrollSplash, Captions.Discard,   Captions.OK)]
    public void The_button_that_removes_an_item_doesnt_lie_below_the_one_that_confirms_it(eItemID id, string removeCaption, string confirmCaption)
    {
        KitButton removeButton = OpenDetails(Own(id, S)).FindButton(removeCaption);
        Touch(removeButton);
        // The bounds are compared only after the window had time to open, since its buttons may
        // still move before.
        Wait(seconds: 0.5f);
        KitButton confirmButton = Window.FindButton(confirmCaption);
        // Both areas are measured on the same canvas, so they can be compared although the buttons
        // belong to different windows.
        Assert.False(removeButton.Object.GetCanvasBounds().Overlaps(confirmButton.Object.GetCanvasBounds()));

        Touch(confirmButton);

        Assert.Equal(0, CountOwned(id));
        // The item is gone, so its details must not stay open.
        Assert.False(ItemDetails.Instance.IsShown());
    }

    [Theory]
    //          item   count  amount
    [InlineData(Metal, 1692,  "16,920")]    // ten gold for each piece
    [InlineData(Sword, 1,     "3")]         // essences
    public void Before_an_item_is_dismantled_the_player_sees_how_much_he_gets(eItemID id, int count, string amount)
    {
        OpenWindow(eWindowType.SingleDismantling, Own(id, S, count));
        Wait(seconds: 0.5f);

        // The number is a text of its own in the window, formatted with a comma: 1692 * 10 =
        // 16,920.
        Assert.Contains(amount, Window.GetVisibleTexts());
    }

    [Theory]
    //          item   count  picture of what he gets  its explanation
    [InlineData(Metal, 1692,  "icon_gold1",            GoldOfMetal)]
    [InlineData(Sword, 1,     "essence_s",             EssencesOfSword)]
    public void A_touch_on_the_picture_of_what_a_dismantled_item_gives_explains_it(eItemID id, int count, string picture, string explanation)
    {
        OpenWindow(eWindowType.SingleDismantling, Own(id, S, count));
        Wait(seconds: 0.5f);

        // Takes the last of the sprites with this picture, in case the window contains several.
        Touch(Window.GetComponentsInChildren<Sprite>().Last(sprite => sprite.SpriteName == picture));

        // The markup is removed first, because it could stand between the words and hide the plain
        // text.
        Assert.Contains(WhenDismantled + explanation, Markup.Strip(ToolTip.Instance.Read()), StringComparison.Ordinal);
    }

    [Fact]
    public void Items_that_the_player_can_exclude_from_dismantling_are_listed_by_kind_and_grade()
    {
        OpenExclusions(Armour, A);

        // Needed because the following checks of each item would also succeed with an empty list.
        Assert.NotEmpty(ListedItems);
        Assert.All(ListedItems, item => Assert.True(item.IsArmor()));
        Assert.All(ListedItems, item => Assert.Equal(A, item.itemQuality));
    }

    [Fact]
    public void Another_grade_of_excludable_items_is_shown_from_its_first_item_on()
    {
        OpenExclusions(Armour, A);
        ScrollPanel list = Window.GetComponentsInChildren<ScrollPanel>().First();
        list.JumpTo(list.MaxOffset);
        // Makes sure that the list was really scrolled. If all items fitted on one page, the
        // offset would be zero from the start.
        Assert.True(list.Offset > 0f);

        Touch(Window.Find<Button>(Util.QualityNames[(int)B]));

        Assert.Equal(0f, list.Offset);
    }

    [Fact]
    public void The_window_for_excluded_items_always_begins_with_weapons_of_the_lowest_grade()
    {
        // Leaves the window with another kind and grade than the first ones, so that remembered
        // tabs would be noticed.
        OpenExclusions(Armour, A);

        CloseWindows();
        OpenWindow(eWindowType.ExcludeItemSetting);

        Assert.NotEmpty(ListedItems);
        Assert.All(ListedItems, item => Assert.True(item.IsWeapon()));
        Assert.All(ListedItems, item => Assert.Equal(C, item.itemQuality));
    }

    /// <summary>The player may quit the game while the window is open.</summary>
    [Fact]
    public void Excluding_an_item_from_dismantling_is_saved_at_once()
    {
        OpenWindow(eWindowType.DismantlingFilter).Touch(Captions.ExcludeItems);
        Wait(seconds: 0.4f);

        FindExclusionRow(Sword).Touch("plus");
        // Replaces the options in memory by the saved ones, so that the next line sees only what
        // was really saved.
        LoadSavedOptions();
        // Grade C, because the window begins with weapons of the lowest grade and no tab was
        // touched.
        Assert.True(Util.IsExcludeItem(Sword, C));

        FindExclusionRow(Sword).Touch("minus");
        LoadSavedOptions();
        // Taking the exclusion back must be saved at once as well.
        Assert.False(Util.IsExcludeItem(Sword, C));
    }

    [Fact]
    public void The_tabs_for_kind_and_grade_count_the_excluded_items()
    {
        OpenWindow(eWindowType.ExcludeItemSetting);
        Wait(seconds: 0.4f);

        FindExclusionRow(Sword).Touch("plus");

        // Only tabs with excluded items carry a number. The tabs for armour and for grade B have
        // none.
        Window.AssertShows($"{Weapons}(1) {Armour}", $"{GradeC}(1) {GradeB}");
    }

    /// <summary>The grades that are switched on in the open window for the filter.</summary>
    static IEnumerable<eItemQuality> ShownGrades =>
        Enum.GetValues<eItemQuality>().Take(4).Where(grade => Window.Find<OptionSwitch>(Util.QualityNames[(int)grade]).IsOn);

    /// <summary>The items in the open window for excluded ones.</summary>
    static IEnumerable<ItemInfo> ListedItems => Window.GetComponentsInChildren<ExcludeItemSettingRow>()
        .Where(row => row.Object.IsActive).Select(row => row.Object.GetComponentsInChildren<ItemSlot>().Single().GetItem()!);

    /// <summary>Asserts that the player's filter chooses exactly these items of the bag for dismantling.</summary>
    static void AssertFilterChooses(params (eItemID, eItemQuality)[] items) =>
        Assert.Equal(items.ToHashSet(), Bag.GetItemsChosenByFilter().Select(item => (item.itemID, item.itemQuality)).ToHashSet());

    /// <summary>Adds swords and hats of the grades C and B and a ring, none of which anybody needs.</summary>
    static void AddSwordsHatsAndRing()
    {
        // Heroes could need the equipment, and it might then be spared whatever the filter says.
        DismissParty();
        foreach (var (id, grade) in ((eItemID, eItemQuality)[])[(Sword, B), (Sword, C), (ClothHat, B), (ClothHat, C), (RingMage, B)])
            Own(id, grade);
    }

    /// <summary>Fills the bag with bows, and adds another one. A loaded bag may contain more items than it has slots.</summary>
    static void OverfillBag()
    {
        FillBag(Bow, S);
        // Adds to the list itself, because a full bag has no slot left for another item.
        Bag.GetItems().Add(GetItem(Bow, S));
    }

    /// <summary>Saves a filter that chooses these grades of certain kinds.</summary>
    static void SaveAdvancedFilter(params (string Kind, eItemQuality Grade)[] choices)
    {
        // The mode has to be the advanced one, or the grades of each kind that are saved next
        // wouldn't count.
        DataManager.SaveDismantlingMode(1);
        // Builds one row of switches for each kind, in the order C, B, A, S. For weapons of grade
        // C the row is true, false, false, false. A kind that isn't mentioned gets only false, so
        // a call without choices saves a filter that chooses nothing.
        DataManager.SaveDismantledQualitiesByKind(Array.ConvertAll(All, kind =>
            (bool[])[choices.Contains((kind, C)), choices.Contains((kind, B)), choices.Contains((kind, A)), choices.Contains((kind, S))]));
    }

    static void OpenFilter()
    {
        OpenWindow(eWindowType.DismantlingFilter);
        // Gives the window time to open before its switches are touched.
        Wait(seconds: 0.5f);
    }

    /// <summary>Touches the switch of a grade in the filter.</summary>
    static void TouchSwitch(eItemQuality grade) =>
        Touch(Window.Find<OptionSwitch>(Util.QualityNames[(int)grade]).Object.GetComponentsInChildren<Toggle>().Single());

    /// <summary>Touches the name of a kind in the filter, and not the switch beside it.</summary>
    static void TouchName(string kind) => Touch(Window.Find<OptionSwitch>(kind).Object.GetComponentsInChildren<Button>().First());

    /// <summary>Loads the saved options, as the next start of the game does.</summary>
    static void LoadSavedOptions() => DataManager.Instance.LoadItemOptions();

    /// <summary>
    /// Opens the list of excludable items, and touches first the tab of the kind and then that of
    /// the grade.
    /// </summary>
    static void OpenExclusions(string kind, eItemQuality grade)
    {
        OpenWindow(eWindowType.ExcludeItemSetting);
        Touch(Window.Find<Button>(kind));
        Touch(Window.Find<Button>(Util.QualityNames[(int)grade]));
    }

    /// <summary>
    /// Inactive rows are skipped before their slot is read, because they aren't shown and may hold
    /// no item. Exactly one active row must have the item, so its kind and grade have to be shown
    /// already.
    /// </summary>
    static ExcludeItemSettingRow FindExclusionRow(eItemID id) => Window.GetComponentsInChildren<ExcludeItemSettingRow>()
        .Single(row => row.Object.IsActive && row.Object.GetComponentsInChildren<ItemSlot>().Single().GetItem()!.itemID == id);
}
