/*
 * Plays through the equipment window as a player would: a test gives the player heroes and items,
 * opens the window for one hero with OpenGear, touches, swipes or waits, and then reads the shown
 * hero, the icons, the texts or the state of the game. State is reached through singletons such as
 * DataManager.Instance and HeroEquipmentUI.Instance, while the play field supplies the pointer,
 * the server's requests and the cleanup. The static properties look things up at each use, so a
 * test that compares two moments has to keep the earlier value in a local. Helpers at the end
 * prepare heroes, gear and missions.
 */
using System.Numerics;
using static Vellicor.Game.Tests.HeroTexts;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>The window with a hero's equipment, and the list of all heroes below it.</summary>
public sealed class EquipmentWindowTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, and for each row of a theory, so no test sees
    /// the play of another one through this field.
    /// </summary>
    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;
    static List<Hero> Party => Player.heroData.GetAllocatedHeroList(Formation.InUse);
    static HeroEquipmentUI Equipment => HeroEquipmentUI.Instance;
    /// <summary>
    /// Asks the panel itself, not the hero whom the test has passed to it. If the panel had no
    /// hero, null would reach the assertion and fail there.
    /// </summary>
    static Hero ShownHero => Equipment.gearPanel.GetHero()!;
    /// <summary>
    /// The order of the portraits is that of the list, so an index into them is a hero's place in
    /// it. Tests in which hidden portraits mustn't count filter by IsActive themselves.
    /// </summary>
    static IEnumerable<EquipmentHeroPortrait> Portraits => Equipment.Object.GetComponentsInChildren<EquipmentHeroPortrait>();

    /// <summary>The area of the list of heroes.</summary>
    static Rect HeroList => Equipment.Object.GetComponentsInChildren<EquipmentHeroList>().Single().Object.GetCanvasBounds();

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_arrows_of_the_equipment_window_lead_to_the_neighbouring_heroes()
    {
        OpenGear(Party[0]);

        Equipment.Touch("right");
        Equipment.Touch("right");
        // Has to be read before the touch to the left changes it: from index 0 two touches lead to
        // 2, and one back leads to 1.
        Hero afterTwoToTheRight = ShownHero;
        Equipment.Touch("left");

        Assert.Same(Party[2], afterTwoToTheRight);
        Assert.Same(Party[1], ShownHero);
    }

    [Fact]
    public void The_arrows_of_the_equipment_window_end_with_the_first_and_the_last_hero()
    {
        OpenGear(Party[0]);
        Equipment.Touch("left");
        Hero beforeTheFirst = ShownHero;

        // Jumps to the other end in the window that is already open, so that one test covers both
        // ends.
        Equipment.SetHero(Party[^1]);
        Equipment.Touch("right");

        Assert.Same(Party[0], beforeTheFirst);
        Assert.Same(Party[^1], ShownHero);
    }

    [Fact]
    public void Swipes_over_a_heros_items_lead_to_the_neighbouring_heroes()
    {
        var onItems = new Vector2(360f, 200f);
        Equipment.Init();
        OpenGear(Party[1]);

        // Four frames of -30 move the pointer 120 units to the left, which leads to the next hero,
        // from index 1 to 2. The two swipes to the right then lead over 1 to 0. Vector2 is passed
        // by value, so each swipe begins at the same point.
        Swipe(onItems, movement: -30f);
        Hero afterSwipeToTheLeft = ShownHero;
        Swipe(onItems, movement: 30f);
        Swipe(onItems, movement: 30f);

        Assert.Same(Party[2], afterSwipeToTheLeft);
        Assert.Same(Party[0], ShownHero);
    }

    [Fact]
    public void A_swipe_over_the_list_of_heroes_only_scrolls_the_list()
    {
        Equipment.Init();
        OpenGear(Party[0]);

        // The same movement changes the hero when it begins over the items; only the starting
        // point differs. It goes to the left because the first hero has a neighbour only in that
        // direction, so a swipe to the right would prove nothing.
        Swipe(HeroList.Centre, movement: -30f);

        Assert.Same(Party[0], ShownHero);
    }

    [Fact]
    public void The_list_below_the_equipment_shows_who_fights_in_the_party_and_who_on_the_islands()
    {
        Hero islander = SendNewHeroToIslands();

        OpenGear(Party[0]);

        Assert.Equal([islander], FindHeroesWithIcon("island"));
        // Compared as sets, since the order doesn't matter here. The islander mustn't have this
        // icon, or the sets would differ.
        Assert.Equal(Party.ToHashSet(), FindHeroesWithIcon("check").ToHashSet());
    }

    /// <summary>He stands behind the last hero of the party.</summary>
    [Fact]
    public void The_arrows_of_the_equipment_window_dont_lead_to_a_hero_on_the_islands()
    {
        SendNewHeroToIslands();
        Hero lastOfParty = Party[^1];
        OpenGear(lastOfParty);

        // Two touches tell where the first one led. If it had gone on to the islander, the touch
        // to the left would only come back to the last hero of the party, and not reach the one
        // before him.
        Equipment.Touch("right");
        Hero heroToTheRight = ShownHero;
        Equipment.Touch("left");
        Hero heroToTheLeft = ShownHero;

        Assert.Same(lastOfParty, heroToTheRight);
        Assert.Same(Party[^2], heroToTheLeft);
    }

    [Fact]
    public void Before_the_gear_of_a_hero_on_the_islands_can_be_changed_the_player_must_leave_the_season()
    {
        Hero islander = SendNewHeroToIslands();
        OpenGear(Party[0]);

        // Goes through the portrait, because the touch on it is what the game answers with its
        // offer. The shown hero must stay the same meanwhile.
        Touch(FindPortrait(islander));

        Assert.Same(Party[0], ShownHero);
        Assert.Equal(eWindowType.NeedIslandParticipantTicket, ShownWindow);    // offers to leave the season for a ticket
    }

    [Fact]
    public void When_the_player_leaves_the_season_his_heroes_come_back_from_the_islands()
    {
        SendNewHeroToIslands();
        OpenGear(Party[0]);

        // Only the flag of the season changes here. The test leaves the hero's islandPosition at
        // A, so his icon has to vanish because of the flag alone, once UpdateWindow has run.
        Player.userSaveData.participateIsland = false;
        Equipment.UpdateWindow();

        Assert.Empty(FindHeroesWithIcon("island"));
    }

    [Fact]
    public void A_button_takes_all_items_off_at_once()
    {
        Hero hero = Party[0];
        hero.Wear(Own(PlateHat, eItemQuality.C));
        hero.Wear(Own(PlateArmor, eItemQuality.C));
        OpenGear(hero);

        Equipment.Touch(Captions.Unequip);

        // An empty slot appears as null among the worn items, so taking everything off leaves
        // nothing but nulls. That no window is open means that the bag had room for both items.
        Assert.All(hero.GetWornItems(), Assert.Null);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void If_the_bag_has_room_for_one_of_two_items_a_window_offers_more_room_for_the_other()
    {
        Hero hero = Party[0];
        hero.Wear(Own(PlateHat, eItemQuality.C));
        hero.Wear(Own(PlateArmor, eItemQuality.C));
        // The bag is filled only after both items are worn, and then loses one bow. That leaves
        // exactly one free place for two items.
        FillBag(Bow, eItemQuality.C);
        InventoryManager.Instance.RemoveItem(InventoryManager.Instance.GetItems()[0]);
        OpenGear(hero);

        Equipment.Touch(Captions.Unequip);

        // One item has found the free place and one is still worn. Which of them stays is left
        // open.
        Assert.Single(hero.GetWornItems(), item => item is not null);
        Assert.NotEqual(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void If_the_bag_contains_no_better_gear_a_message_says_so()
    {
        // Quality alone would speak for the bow, S against C. The message can appear only if the
        // search also considers what a knight is able to wear.
        Hero knight = Player.heroData.GetHero(eUnitID.GrandKnight)!;
        knight.Wear(Own(Sword, eItemQuality.C));
        Own(Bow, eItemQuality.S);    // isn't for knights
        OpenGear(knight);

        Equipment.Touch(Captions.EquipAutomatically);

        Assert.Equal(Locale.Text(NoBetterGear), ShownMessage);
    }

    [Fact]
    public void The_list_below_the_equipment_doesnt_scroll_to_a_hero_who_is_already_in_view()
    {
        const int first = 0, ninth = 8;    // Nine heroes fit into the list.
        OwnAllHeroes();
        OpenGear(Party[0]);
        // The position of the first portrait stands for that of the whole list: if the list
        // scrolled, this portrait would move with it. The values are compared without tolerance,
        // because nothing may move at all.
        float previousPosition = GetPositionInList(first);

        Show(ninth);

        Assert.Equal(previousPosition, GetPositionInList(first));
    }

    /// <summary>Nine heroes fit into the list. The tenth is only partly visible.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(21)]
    public void The_list_below_the_equipment_scrolls_until_a_hero_beyond_its_edge_is_in_the_middle(int numberOfHero)
    {
        OwnAllHeroes();
        OpenGear(Party[0]);

        // The rows count heroes from 1, while Show expects an index from 0: the tenth hero has
        // index 9, the first that doesn't fit completely, and the 21st has index 20.
        Show(numberOfHero - 1);

        Assert.Equal(HeroList.Centre.X, GetPositionInList(numberOfHero - 1), tolerance: 10f);
    }

    [Fact]
    public void For_the_last_hero_the_list_below_the_equipment_scrolls_to_its_end()
    {
        OwnAllHeroes();
        OpenGear(Party[0]);

        Show(Portraits.Count() - 1);

        // Nothing follows the last hero, so the list can't scroll far enough to bring him to the
        // middle. He only has to stand between the middle and the right edge, both included.
        Assert.InRange(GetPositionInList(Portraits.Count() - 1), HeroList.Centre.X, HeroList.Right);
    }

    [Fact]
    public void The_list_below_the_equipment_begins_with_the_party()
    {
        OwnAllHeroes();

        // Opens with the third hero, so that a list which merely put the shown hero first would
        // fail.
        OpenGear(Party[2]);

        Assert.Equal(Party, Portraits.Take(Party.Count).Select(portrait => portrait.Hero!));
    }

    [Fact]
    public void In_the_list_below_the_equipment_the_shown_hero_has_a_frame()
    {
        OpenGear(Party[2]);

        // Single also fails if no portrait or more than one is chosen, so the frame has to have
        // left the others.
        Assert.Same(Party[2], Portraits.Single(portrait => portrait.Object.GetRequiredComponent<KitButton>().IsChosen).Hero);
    }

    /// <summary>The profiles of other players show their gear in this way.</summary>
    [Fact]
    public void A_touch_on_gear_that_the_player_cant_change_only_explains_it()
    {
        ItemInfo hat = Own(PlateHat, eItemQuality.C);
        Party[0].Wear(hat);
        OpenGear(Party[0]);
        // Replaces what OpenGear has set in the panel: the hero is the same, but his gear can't be
        // changed any more.
        Equipment.gearPanel.SetHero(Party[0], canChangeGear: false, eUserInfoType.Normal);

        Touch(Equipment.gearPanel.FindItemSlot(hat)!);

        // ItemDetails has the buttons to put an item on or take it off, so it mustn't open here.
        // The tooltip takes its place.
        Assert.False(ItemDetails.Instance.IsShown());
        Assert.True(ToolTip.Instance.IsShown());
    }

    [Theory]
    [InlineData("puts a sword on")]
    [InlineData("takes the hat off")]
    [InlineData("puts on what the game proposes")]
    [InlineData("looks at the other set")]
    [InlineData("takes everything off")]
    public void The_equipment_window_shows_a_change_of_the_gear_at_once(string change)
    {
        Hero knight = Player.heroData.GetHero(eUnitID.GrandKnight)!;
        ItemInfo hat = Own(PlateHat, eItemQuality.C);
        knight.Wear(hat);
        // The sword stays in the bag while the hat is worn, which gives each of the changes
        // something to alter: an item to put on, one to take off, something to propose, and a
        // second set that differs from the first.
        ItemInfo sword = Own(Sword, eItemQuality.C);
        OpenGear(knight);
        string previousContent = DescribeWindow();

        ChangeGear(change, sword, hat);
        // Has to be taken before SetHero builds the content again. The first assertion demands
        // that the change is visible, the second that nothing is out of date, such as a button
        // that is still bright although its slot is already empty.
        string shownContent = DescribeWindow();
        Equipment.SetHero(knight);    // shows everything anew

        Assert.NotEqual(previousContent, shownContent);
        Assert.Equal(DescribeWindow(), shownContent);
    }

    [Fact]
    public void Better_gear_that_the_player_gets_while_the_equipment_window_is_open_is_soon_offered()
    {
        OpenGear(Player.heroData.GetHero(eUnitID.GrandKnight)!);
        bool wasOffered = Equipment.FindButton(Captions.EquipAutomatically).IsEnabled;

        // The item goes to the bag behind the window's back. The test calls neither UpdateWindow
        // nor SetHero, so the window has to notice the sword by itself within two seconds.
        Own(Sword, eItemQuality.S);
        Wait(seconds: 2f);

        Assert.False(wasOffered);
        Assert.True(Equipment.FindButton(Captions.EquipAutomatically).IsEnabled);
    }

    [Fact]
    public void During_the_mission_for_better_gear_the_arrow_leads_from_the_bag_to_the_proposed_gear()
    {
        StartMissionForBetterGear();

        // Each position of the arrow is kept before the next touch sends it on: from the button of
        // the bag to the automatic button, and from there away from both.
        bool beginsInBag = IsArrowAtButtonOfBag();
        TouchButtonOfBag();
        bool leadsToEquipment = IsArrowAtAutomaticButton();
        Equipment.Touch(Captions.EquipAutomatically);
        Wait(seconds: 1f);

        Assert.True(beginsInBag);
        Assert.True(leadsToEquipment);
        Assert.False(IsArrowAtAutomaticButton());    // It has gone on into the window with the proposed gear.
    }

    [Fact]
    public void During_the_mission_for_better_gear_the_arrow_returns_when_the_windows_are_closed()
    {
        StartMissionForBetterGear();
        TouchButtonOfBag();
        Equipment.Touch(Captions.EquipAutomatically);
        Wait(seconds: 1f);

        // The windows are closed in reverse order, first the one with the proposed gear, then the
        // equipment. After each step the arrow has a second to go back to the button that leads
        // there again.
        WindowManager.Instance.OnClick_Cancel();
        Wait(seconds: 1f);
        bool hasReturnedToEquipment = IsArrowAtAutomaticButton();
        Equipment.Hide();
        Wait(seconds: 1f);

        Assert.True(hasReturnedToEquipment);
        Assert.True(IsArrowAtButtonOfBag());
    }

    [Fact]
    public void A_hero_of_the_party_cant_be_deleted()
    {
        OpenGear(Party[0]);

        // The refusal is a message instead of the question whether to delete him, so no window may
        // be open afterwards.
        Equipment.Touch(Captions.Remove);

        Assert.Equal(Locale.Text(HeroIsInParty), ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void A_hero_of_the_team_for_the_islands_cant_be_deleted()
    {
        Hero islander = SendNewHeroToIslands();
        // Opens the islander directly, as a touch on his portrait would end in the offer to leave
        // the season.
        OpenGear(islander);

        Equipment.Touch(Captions.Remove);

        Assert.Equal(Locale.Text(HeroIsInIslandTeam), ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>The item would be lost. A hero has two sets of gear, of which he wears one.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_hero_with_a_ring_in_one_of_his_sets_cant_be_deleted(int setWithRing)
    {
        Hero hero = OwnNewHero();
        // Afterwards the other set is active: with the ring in set 1 the hero wears set 2, and the
        // reverse. So the ring is found only if the check looks beyond the set that he wears.
        WearInSet(setWithRing, hero, Own(RingMage, eItemQuality.S));
        OpenGear(hero);

        Equipment.Touch(Captions.Remove);

        Assert.Equal(Locale.Text(TakeOffItemsFirst, setWithRing), ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void A_deleted_hero_loses_his_levels_and_his_position_in_matches()
    {
        Hero hero = OwnNewHero();
        // Level and position are given values other than those expected after the deletion, 1 and
        // None, so that the reset can be seen.
        hero.SetLevel(70);
        hero.pvpPosition = eUnitPosition.C;
        OpenGear(hero);

        Equipment.Touch(Captions.Remove);
        // Confirms the question that the touch on Remove has opened. Until then nothing is
        // deleted.
        Touch(Captions.OK);

        Assert.False(hero.purchased);
        Assert.Equal(1, hero.level);
        Assert.Equal(eUnitPosition.None, hero.pvpPosition);
        Assert.False(Equipment.IsShown());
    }

    [Fact]
    public void A_deleted_hero_disappears_from_the_lists_below_the_equipment_and_below_the_heroes_pages()
    {
        Hero hero = OwnNewHero();
        OpenGear(hero);

        Equipment.Touch(Captions.Remove);
        Touch(Captions.OK);
        // The deletion has closed the window, so it is opened again for a hero who is still there.
        // This also fills its list anew.
        OpenGear(Party[0]);

        // Hidden portraits are left out here, since they may still hold a hero whom the player
        // can't see. In the list below the pages hidden ones count as well.
        IEnumerable<Hero?> heroesBelowEquipment = Portraits.Where(portrait => portrait.Object.IsActive).Select(portrait => portrait.Hero);
        IEnumerable<Hero> heroesBelowPages = HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStripPortrait>().Select(portrait => portrait.hero);
        Assert.DoesNotContain(hero, heroesBelowEquipment);
        Assert.DoesNotContain(hero, heroesBelowPages);
    }

    [Fact]
    public void A_hero_stays_as_he_is_if_the_player_doesnt_want_to_delete_him_after_all()
    {
        Hero hero = OwnNewHero();
        hero.SetLevel(70);
        hero.pvpPosition = eUnitPosition.C;
        OpenGear(hero);

        Equipment.Touch(Captions.Remove);
        // Takes the same way as a deletion up to the question, and differs only in this answer.
        // The window stays open, because its hero still exists.
        Touch(Captions.Cancel);

        Assert.True(hero.purchased);
        Assert.Equal(70, hero.level);
        Assert.Equal(eUnitPosition.C, hero.pvpPosition);
        Assert.True(Equipment.IsShown());
    }

    /// <summary>Only items of the best quality count.</summary>
    [Fact]
    public void On_main_server_20_two_buttons_show_how_often_the_items_of_the_hero_and_of_the_party_have_been_enhanced()
    {
        OnServer.Choose(20);
        // Both rings count for the first hero, 4 + 2 = 6, and the ring of the second hero raises
        // the sum of the party to 11. The hat of quality A is left out; with its 7 the buttons
        // would show 13 and 18. The slot Ring2 is named so that the rings are worn together.
        Party[0].Wear(Own(RingMage, eItemQuality.S, level: 4));
        Party[0].EquipFromBag(Own(RingMage, eItemQuality.S, level: 2), eEquipSlotType.Ring2);
        Party[0].Wear(Own(PlateHat, eItemQuality.A, level: 7));
        Party[1].Wear(Own(RingMage, eItemQuality.S, level: 5));

        OpenGear(Party[0]);

        Assert.Equal([Phrase.Level(4 + 2), Phrase.Level(4 + 2 + 5)], EnhancementButtons.Select(button => button.Caption!.Text));
    }

    [Fact]
    public void On_main_server_20_a_touch_on_the_number_of_enhancements_explains_it()
    {
        // Only one hero wears an enhanced item, so his sum and that of the party are both 4. The
        // two explanations must differ all the same, which the last assertion checks.
        const string fourEnhancements = ": 4";
        OnServer.Choose(20);
        Party[0].Wear(Own(RingMage, eItemQuality.S, level: 4));
        OpenGear(Party[0]);

        Touch(EnhancementButtons[0]);
        // Kept before the windows are closed, since WindowText reads what is shown at the moment.
        string aboutHero = WindowText;
        CloseWindows();
        Touch(EnhancementButtons[1]);

        string aboutParty = WindowText;
        Assert.Contains(fourEnhancements, aboutHero);
        Assert.Contains(fourEnhancements, aboutParty);
        Assert.NotEqual(aboutHero, aboutParty);
    }

    /// <summary>
    /// The rows lie on both sides of the limit: 20 is the last main server with the two buttons, 21
    /// the first with the title. Exactly one of the two may be there, so both assertions use the
    /// same flag.
    /// </summary>
    [Theory]
    [InlineData(20, false)]
    [InlineData(21, true)]
    public void From_main_server_21_on_the_equipment_window_has_a_title_instead_of_the_numbers_of_enhancements(int mainServer, bool hasTitle)
    {
        OnServer.Choose(mainServer);

        OpenGear(Party[0]);

        Assert.Equal(hasTitle, Equipment.Object.GetVisibleTexts().Contains(Locale.Text(TitleOfEquipment)));
        Assert.Equal(hasTitle, EnhancementButtons.Length == 0);
    }

    /// <summary>The option for regular saves has 30 seconds at first.</summary>
    [Fact]
    public void The_game_is_saved_regularly_while_the_equipment_window_pauses_the_battle()
    {
        Player.loadingState = eLoadingDataResult.Done;
        OpenGear(Party[0]);
        // Forgets what was sent while the game started and the window opened, so that only
        // requests from the waiting time are counted.
        play.Server.Requests.Clear();

        // One second more than the interval of 30 seconds, and well before a second save at 60.
        // The battle is paused all the while, so the timer mustn't depend on it.
        Wait(seconds: 31f);

        int begunSaves = play.Server.CountRequests(eServerAPIType.JustCheckConnect);    // Each save begins with this request.
        Assert.Equal(1, begunSaves);
    }

    [Fact]
    public void The_battle_stands_still_until_the_equipment_window_is_closed()
    {
        OpenGear(Party[0]);
        bool isPaused = GameManager.Instance.IsPause();

        Equipment.Touch("close");
        Wait(seconds: 0.5f);

        Assert.True(isPaused);
        Assert.False(GameManager.Instance.IsPause());
    }

    [Fact]
    public void Of_a_closed_equipment_window_no_button_is_left()
    {
        OpenGear(Party[0]);

        Equipment.Touch("close");
        Wait(seconds: 0.5f);

        // The components can still be found in a closed window, so what counts is whether they are
        // active.
        Assert.DoesNotContain(Equipment.Object.GetComponentsInChildren<KitButton>(), button => button.Object.IsActive);
    }

    /// <summary>The window covers the counter's place.</summary>
    [Fact]
    public void The_frame_counter_is_hidden_while_the_equipment_window_is_open()
    {
        // With the option on, the open window is the only reason left for the counter to be
        // hidden.
        GameOption.SetOptionValue(eOptionType.ShowFPS, 1);
        SceneObject frameCounter = DeviceManager.Instance.Object.GetComponentsInChildren<FPSDisplay>().Single().Object;

        OpenGear(Party[0]);
        bool isShownWithWindow = frameCounter.IsActive;
        // No waiting follows, so the counter has to be back at once.
        Equipment.Touch("close");

        Assert.False(isShownWithWindow);
        Assert.True(frameCounter.IsActive);
    }

    static void Show(Hero hero)
    {
        Equipment.SetHero(hero);
        Wait(seconds: 0.5f);    // The list scrolls.
    }

    /// <summary>
    /// The index is a place in the list below the equipment, with the party first, and not one in
    /// the player's own list of heroes. ElementAt throws if it lies beyond the end.
    /// </summary>
    static void Show(int indexInList) => Show(Portraits.ElementAt(indexInList).Hero!);

    static float GetPositionInList(int index) => Portraits.ElementAt(index).Object.GetCanvasBounds().Centre.X;

    /// <summary>
    /// Throws unless exactly one portrait has the hero.
    /// </summary>
    static EquipmentHeroPortrait FindPortrait(Hero hero) => Portraits.Single(portrait => portrait.Hero == hero);

    /// <summary>
    /// Evaluated only when the result is enumerated, so it shows the window as it is at that time.
    /// </summary>
    static IEnumerable<Hero> FindHeroesWithIcon(string icon) =>
        Portraits.Where(portrait => portrait.Object.ShowsSprite(icon)).Select(portrait => portrait.Hero!);

    /// <summary>The button for the shown hero, and that for the whole party. Later main servers have neither.</summary>
    static KitButton[] EnhancementButtons => [.. Equipment.Object.FindChild("equipment")!.FindChild("levels")!.GetComponentsInChildren<KitButton>()
        .Where(button => button.Object.IsActive)];

    /// <param name="movement">How far the pointer moves in each frame, in units of the canvas. Below 0, it moves to the left.</param>
    void Swipe(Vector2 position, float movement)
    {
        // Press, four moves and release, with a short wait after each move so that the game sees
        // them one by one. From x = 360 with a movement of -30 the pointer goes over 330, 300 and
        // 270 to 240.
        play.World.Pointer.Press(position);
        for (int frame = 0; frame < 4; frame++)
        {
            position.X += movement;
            play.World.Pointer.Move(position);
            Wait(seconds: 0.01f);
        }
        play.World.Pointer.Release();
        Wait(seconds: 0.1f);
    }

    /// <summary>Gives the player a hero who isn't in the party.</summary>
    static Hero OwnNewHero()
    {
        // Takes the first hero whom the player doesn't own yet, and throws if he owns all of them,
        // so it can't follow OwnAllHeroes.
        Hero hero = Own(Player.heroData.GetHeroList().First(hero => !hero.purchased).unitID);
        // Brings the new hero into the list below the heroes' pages too. Otherwise, his absence
        // there after a deletion would prove nothing.
        HeroInfoUI.Instance.UpdateHeroList();
        return hero;
    }

    /// <summary>Lets a hero put an item into one of his sets, and then change to the other one.</summary>
    /// <param name="set">1 or 2.</param>
    static void WearInSet(int set, Hero hero, ItemInfo item)
    {
        // Sets are counted from 1 in the tests, but from 0 by the hero. For set 2 he wears the
        // item at index 1 and ends with index 0.
        int otherSet = set == 1 ? 2 : 1;
        hero.SetActiveSlotIndex(set - 1);
        hero.Wear(item);
        hero.SetActiveSlotIndex(otherSet - 1);
    }

    /// <summary>
    /// Sets only the flags and updates no list, so the tests call it before they open the window.
    /// </summary>
    static void OwnAllHeroes() => Player.heroData.GetHeroList().ForEach(hero => hero.purchased = true);

    /// <summary>Gives the player a hero who isn't in the party, and lets him fight in the islands' season.</summary>
    static Hero SendNewHeroToIslands()
    {
        Hero hero = OwnNewHero();
        // The hero's position and the player's flag belong together: the first puts him in the
        // team, the second says that the player takes part in the season.
        hero.islandPosition = eUnitPosition.A;
        Player.userSaveData.participateIsland = true;
        return hero;
    }

    /// <summary>Does with the shown hero what the text says.</summary>
    static void ChangeGear(string change, ItemInfo sword, ItemInfo hat)
    {
        switch (change)
        {
            case "puts a sword on":
                ItemDetails.Instance.Show(sword);
                ItemDetails.Instance.Touch(Captions.Equip);
                break;
            case "takes the hat off":
                ItemDetails.Instance.Show(hat);
                ItemDetails.Instance.Touch(Captions.Unequip);
                break;
            case "puts on what the game proposes":
                Equipment.Touch(Captions.EquipAutomatically);
                // The first touch only opens the window with the proposal; this one accepts it.
                Touch(Captions.Equip);
                break;
            case "looks at the other set":
                // The button for the second set is known only by its caption. Buttons without a
                // caption are passed over, and a second one with the text "2" would make Single
                // throw.
                Touch(Equipment.Object.GetComponentsInChildren<KitButton>().Single(button => button.Caption?.Text == "2"));
                break;
            case "takes everything off":
                Equipment.Touch(Captions.Unequip);
                break;
            default:
                // A row whose text has no case fails here, instead of leaving the gear unchanged.
                throw new ArgumentException(change);
        }
    }

    /// <summary>All texts and items of the window, and which buttons are bright or chosen.</summary>
    static string DescribeWindow()
    {
        IEnumerable<string> texts = Equipment.Object.GetComponentsInChildren<Label>().Select(label => label.Text);
        // An empty slot gives null, which Join turns into an empty entry. So an item that is taken
        // off changes the description, and the places of the others stay the same.
        IEnumerable<string?> items = Equipment.Object.GetComponentsInChildren<ItemSlot>().Select(slot => slot.GetItem()?.itemID.ToString());
        IEnumerable<string> buttons = Equipment.Object.GetComponentsInChildren<KitButton>().Select(button => $"{button.IsEnabled} {button.IsChosen}");
        return string.Join(", ", [.. texts, .. items, .. buttons]);
    }

    /// <summary>Gives the player a sword, and opens the bag.</summary>
    static void StartMissionForBetterGear()
    {
        // The sword comes first, so that there is something to propose when the mission begins.
        Own(Sword, eItemQuality.C);
        MissionProgress.StartMission(eMissionID.AutoEquipItem);
        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.5f);
    }

    /// <summary>Touches the button below the bag that opens the equipment.</summary>
    static void TouchButtonOfBag()
    {
        InventoryUI.Instance.Touch(Captions.HeroEquipment);
        // Gives the equipment window time to open and the arrow time to move on.
        Wait(seconds: 1.5f);
    }

    static bool IsArrowAtButtonOfBag() => SelectArrow.Instance.IsPointingAt(InventoryUI.Instance.FindButton(Captions.HeroEquipment).Object);

    static bool IsArrowAtAutomaticButton() => SelectArrow.Instance.IsPointingAt(Equipment.FindButton(Captions.EquipAutomatically).Object);
}
