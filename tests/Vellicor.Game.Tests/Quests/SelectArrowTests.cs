/*
 * Plays short scenes of the game and checks where the mission arrow points, when it hides, and how
 * its word and picture behave. xUnit creates a new instance of the class for each test case, so
 * each case begins with its own ShellPlay and disposes of it at the end. A typical test gives the
 * player items or currency, starts a mission, opens a tab or window, and lets game time pass
 * before it asks the arrow, which needs a moment to reach a new target. States that a later step
 * changes are stored in variables first and asserted at the end. The static helpers at the bottom
 * build the situations.
 */
using static Vellicor.Game.Tests.MissionProgress;

namespace Vellicor.Game.Tests;

/// <summary>Tests the arrow, which shows new players what to touch for the current mission.</summary>
public sealed class SelectArrowTests : IDisposable
{
    /// <summary>
    /// The tests compare the screen with Locale.Text of these two strings, so they must stay
    /// identical to the wording that the game uses. Otherwise the search for the label in the
    /// promotion window throws, and the check of the islands' message fails.
    /// </summary>
    const string ReinforceLevelStays = "영웅 승급 후 강화 레벨은 그대로 유지됩니다.";
    const string AllHeroesAreInMainTeam = "모든 영웅이 일반 팀의 진형에 배치 중입니다.";

    // The tabs on the page of a hero.
    const int SkillTab = 0, StatTab = 1;

    /// <summary>
    /// The initialiser runs before the body of each test, so that a test can use the game's
    /// singletons at once.
    /// </summary>
    readonly ShellPlay play = new();

    /// <summary>
    /// Like the properties below, this asks the singleton again at each use, so nothing is kept
    /// here from one test to the next.
    /// </summary>
    static SelectArrow Arrow => SelectArrow.Instance;

    static InventoryManager Bag => InventoryManager.Instance;

    static UserData Player => DataManager.Instance.userData;

    /// <summary>
    /// The exclamation mark only silences the compiler. Without a current mission, the first access
    /// to a member of the result would throw.
    /// </summary>
    static MissionInfo CurrentMission => Player.missionData.GetCurrentMission()!;

    /// <summary>The word "touch", which appears beside the arrow for some seconds.</summary>
    static SceneObject WordBesideArrow => Arrow.Object.FindChild("arrow")!.FindChild("touch")!;

    /// <summary>
    /// Single demands exactly one sprite with this name below the arrow's object. Another one would
    /// make each test that measures the picture throw.
    /// </summary>
    static Sprite ArrowPicture => Arrow.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == "arrow");

    static SceneObject DismantleButton => InventoryUI.Instance.FindButton(Captions.Dismantle).Object;

    /// <summary>
    /// xUnit calls this after each test case, also after a failed one.
    /// </summary>
    public void Dispose() => play.Dispose();

    [Fact]
    public void When_an_item_moves_to_another_cell_of_the_bag_the_arrow_follows_it()
    {
        // The bow is added before the rune and so lies in front of it. When it is removed later,
        // the rune moves to another cell.
        ItemInfo bow = Own(eItemID.Bow);
        ItemInfo rune = OpenBagForMissionAboutRune();
        // FindCell returns the cell that holds the rune at the moment of the call, so the old cell
        // must be stored before the bag changes.
        SceneObject previousCell = FindCell(rune);

        Bag.RemoveItem(bow);
        WaitForArrow();

        // Checks the premise: if the rune had stayed in its cell, the next assertion would hold
        // although the arrow hadn't followed anything.
        Assert.NotSame(previousCell, FindCell(rune));
        Assert.True(Arrow.IsPointingAt(FindCell(rune)));
    }

    [Fact]
    public void The_arrow_disappears_with_the_item_at_which_it_points()
    {
        ItemInfo rune = OpenBagForMissionAboutRune();
        bool isShownBefore = Arrow.IsShown();

        Bag.RemoveItem(rune);
        WaitForArrow();

        Assert.True(isShownBefore);
        Assert.False(Arrow.IsShown());
    }

    [Fact]
    public void The_arrow_is_hidden_while_the_chat_covers_what_it_points_at()
    {
        ItemInfo rune = OpenBagForMissionAboutRune();

        ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0);
        WaitForArrow();
        // Must be read while the chat is open, because the next steps close it and bring the arrow
        // back.
        bool isShownDuringChat = Arrow.IsShown();
        ChatManager.Instance.ShowOrHide(show: false, tabIndex: 0);
        WaitForArrow();

        Assert.False(isShownDuringChat);
        Assert.True(Arrow.IsPointingAt(FindCell(rune)));
    }

    /// <summary>The guide has told the player that she shows him the way when he touches the mission.</summary>
    [Fact]
    public void A_touch_on_the_mission_makes_the_arrow_larger_for_a_moment()
    {
        StartMission(eMissionID.ArtifactPurchase);
        OpenTab(eMainMenu.Artifact);
        // The width measured next is later compared exactly, so it must be taken when the arrow
        // has settled and isn't enlarged.
        Wait(seconds: 10f);
        float usualWidth = ArrowPicture.Object.GetCanvasBounds().Width;

        Touch(MissionManager.Instance.Card);
        // The first measurement falls into the enlargement, 0.1 seconds after the touch, and the
        // last one comes 1.1 seconds after it, when the enlargement must be over. With a usual
        // width of 40, the first must exceed 60 and the last must be 40 again.
        Wait(seconds: 0.1f);
        float widthAfterTouch = ArrowPicture.Object.GetCanvasBounds().Width;
        Wait(seconds: 1f);

        Assert.True(widthAfterTouch > 1.5f * usualWidth);
        Assert.Equal(usualWidth, ArrowPicture.Object.GetCanvasBounds().Width);
    }

    [Fact]
    public void The_arrow_for_skill_levels_passes_a_skill_whose_effect_only_gets_a_little_longer()
    {
        StartMission(eMissionID.HeroSkillLevelUp);
        Own(eAssetType.Gold, 10_000);
        // The hero is chosen by his first skill, because the test needs one whose first row the
        // arrow should pass. First throws if no hero has it.
        Hero warrior = Player.heroData.GetHeroList().First(hero => hero.GetSkillList()[0].skillID == eSkillID.RageOfBlood);

        HeroUI.Instance.ShowHeroInfo(warrior);
        WaitForArrow();

        HeroSkillRow[] skills = [.. HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroSkillRow>()];
        // These two checks secure the premise. If the first skill also raised damage or healing,
        // an arrow at the second would say nothing about why the first was passed.
        Assert.False(skills[0].GrowsDamageOrHealing);
        Assert.True(skills[1].GrowsDamageOrHealing);
        Assert.True(Arrow.IsPointingAt(skills[1].LevelUpButton));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void From_a_heros_stats_the_arrow_leads_to_his_skills_for_the_mission_about_them(bool beginsWhileStatsAreOpen)
    {
        Own(eAssetType.Gold, 10_000);
        StartMission(eMissionID.HeroSkillLevelUp);
        HeroUI.Instance.ShowHeroInfo(Player.heroData.GetHeroList()[0]);
        TabControl tabs = HeroInfoUI.Instance.Object.GetComponentsInChildren<TabControl>().First();
        Touch(tabs.GetTabObject(StatTab));
        // With false, the arrow has to find the way from the touch on the tab alone. With true, it
        // is requested again while the stats are already open, which is another path to the same
        // target.
        if (beginsWhileStatsAreOpen)
            MainMenu.Instance.ShowMissionArrow(eMainMenu.Hero);    // as each new mission does

        // This also touches the tab, so the rows of skills looked up afterwards belong to the page
        // that the arrow has led to.
        FollowArrowTo(tabs.GetTabObject(SkillTab));

        // Any skill's button is accepted here. Which skill the arrow prefers is checked by the
        // test above.
        IEnumerable<HeroSkillRow> skills = HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroSkillRow>();
        Assert.Contains(skills, skill => Arrow.IsPointingAt(skill.LevelUpButton));
    }

    [Theory]
    [InlineData(eMissionID.HeroLevelUp)]
    [InlineData(eMissionID.Rebirth)]
    [InlineData(eMissionID.HeroAutoLevelUp)]
    public void The_arrow_leads_from_a_heros_page_back_to_the_list_for_what_is_done_there(eMissionID mission)
    {
        StartMission(mission);

        HeroUI.Instance.ShowHeroInfo(Player.heroData.GetHeroList()[0]);
        WaitForArrow();

        // The tab buttons come in the order of eMainMenu, so the enum's value serves as the index.
        // A tab inserted in only one of the two would make this compare with the wrong button.
        Assert.True(Arrow.IsPointingAt(MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().ElementAt((int)eMainMenu.Hero).Object));
    }

    [Fact]
    public void The_bag_scrolls_to_the_item_at_which_the_arrow_points()
    {
        // Only the last slot stays free, so the rune lands at the very end of the bag, out of view
        // while the list is at offset 0. That is why an offset other than 0 proves that the list
        // has scrolled.
        FillLargeBagWithBows();

        ItemInfo rune = OpenBagForMissionAboutRune();

        ScrollPanel list = FindCell(rune).GetComponentInParents<ScrollPanel>()!;
        Assert.NotEqual(0f, list.Offset);
        Assert.True(Arrow.IsPointingAt(FindCell(rune)));
    }

    [Fact]
    public void When_the_player_scrolls_the_bag_away_from_the_arrow_it_stays_there()
    {
        FillLargeBagWithBows();
        ItemInfo rune = OpenBagForMissionAboutRune();
        ScrollPanel list = FindCell(rune).GetComponentInParents<ScrollPanel>()!;

        list.ResetView();
        // Gives the arrow time in which it could pull the list back to the rune. Without this
        // wait, the offset would still be 0 from the reset, and the test would prove nothing.
        WaitForArrow();

        Assert.Equal(0f, list.Offset);
    }

    /// <summary>Many players have equipped everything they own. Here, two heroes can use a staff.</summary>
    [Theory]
    //          staffs  superfluous
    [InlineData(0,      false)]
    [InlineData(2,      false)]
    [InlineData(3,      true)]
    public void The_arrow_points_at_the_button_for_dismantling_only_when_an_item_is_superfluous(int staffs, bool isSuperfluous)
    {
        StartMission(eMissionID.ItemExtract);
        for (int i = 0; i < staffs; i++)
            Own(eItemID.Staff);

        OpenTab(eMainMenu.Inventory);
        WaitForArrow();

        // Both checks are needed: when nothing is superfluous, the arrow must not just avoid this
        // button but be hidden altogether. With two staffs, both expect false; with three, one
        // staff is left and both expect true.
        Assert.Equal(isSuperfluous, Arrow.IsPointingAt(DismantleButton));
        Assert.Equal(isSuperfluous, Arrow.IsShown());
    }

    /// <summary>Two heroes can use a staff, and the third staff is left.</summary>
    [Fact]
    public void The_window_for_dismantling_offers_the_superfluous_item()
    {
        StartMission(eMissionID.ItemExtract);
        for (int i = 0; i < 3; i++)
            Own(eItemID.Staff);
        OpenTab(eMainMenu.Inventory);

        Touch(DismantleButton);

        // The inner Single finds the only list in the window, and the outer one demands one item
        // in it: three staffs less the two that heroes can use.
        Assert.Single(Window.GetComponentsInChildren<DismantlingList>().Single().Items);
    }

    [Fact]
    public void Also_in_the_window_for_dismantling_no_arrow_leads_to_items_that_heroes_need()
    {
        StartMission(eMissionID.ItemExtract);
        // Two heroes could use a staff, so this one isn't superfluous and the window has nothing
        // to which the arrow may lead.
        Own(eItemID.Staff);
        OpenTab(eMainMenu.Inventory);

        // The test touches the button itself instead of following the arrow, because no arrow
        // leads there in this situation.
        Touch(DismantleButton);
        WaitForArrow();

        Assert.False(Arrow.IsShown());
    }

    /// <summary>Many players have equipped all their weapons.</summary>
    [Fact]
    public void Without_a_weapon_in_the_bag_the_arrow_leads_to_armour_that_can_be_reinforced()
    {
        ItemInfo helmet = Own(eItemID.LeatherHat);
        // The arrow leads only to items whose materials are there, so without this step the helmet
        // wouldn't be a target.
        OwnMaterialsToReinforce(helmet);
        StartMission(eMissionID.ItemReinforce);

        OpenTab(eMainMenu.Inventory);
        WaitForArrow();

        Assert.True(Arrow.IsPointingAt(FindCell(helmet)));
    }

    [Theory]
    [InlineData(eItemID.Sword)]
    [InlineData(eItemID.RingMage)]
    public void The_arrow_leads_to_a_better_item_when_materials_for_simple_ones_are_missing(eItemID id)
    {
        // The staff is the simple item that the arrow has to pass. It gets no materials of its
        // own; those added below are counted for the better item.
        Own(eItemID.Staff, eItemQuality.C);
        ItemInfo betterItem = Own(id, eItemQuality.B);
        OwnMaterialsToReinforce(betterItem);
        StartMission(eMissionID.ItemReinforce);

        OpenTab(eMainMenu.Inventory);
        WaitForArrow();

        Assert.True(Arrow.IsPointingAt(FindCell(betterItem)));
    }

    [Fact]
    public void Without_an_item_in_the_bag_the_arrow_leads_to_the_item_that_a_hero_wears()
    {
        ItemInfo hat = Own(eItemID.LeatherHat);
        // Since a hero wears the hat, the way to it leads through the heroes' equipment and not to
        // a cell of the bag.
        Player.heroData.GetHero(eUnitID.Marksman)!.Wear(hat);
        OwnMaterialsToReinforce(hat);
        StartMission(eMissionID.ItemReinforce);
        OpenTab(eMainMenu.Inventory);

        // Each step checks the arrow and then touches its target, which opens the place where the
        // next control is found. The order is therefore the player's own way: equipment, hat,
        // button to reinforce.
        FollowArrowTo(InventoryUI.Instance.FindButton(Captions.HeroEquipment).Object);
        FollowArrowTo(HeroEquipmentUI.Instance.Object.GetComponentsInChildren<ItemSlot>().First(cell => cell.GetItem() == hat).Object);
        FollowArrowTo(ItemDetails.Instance.FindButton(Captions.Reinforce).Object);

        Assert.Equal(eWindowType.ItemReinforce, ShownWindow);
    }

    [Fact]
    public void The_arrow_points_at_the_button_that_reinforces_an_item_only_if_its_materials_are_there()
    {
        // No materials are added for the rune, while the sword gets its own below. The same
        // details window then shows one after the other.
        ItemInfo rune = Own(eItemID.RareRune1, eItemQuality.B);
        ItemInfo sword = Own(eItemID.Sword);
        OwnMaterialsToReinforce(sword);
        StartMission(eMissionID.ItemReinforce);
        OpenTab(eMainMenu.Inventory);

        ItemDetails.Instance.Show(rune);
        WaitForArrow();
        bool isShownForRune = Arrow.IsShown();
        ItemDetails.Instance.Show(sword);
        WaitForArrow();

        Assert.False(isShownForRune);
        Assert.True(Arrow.IsShown());
    }

    [Fact]
    public void The_arrow_leaves_the_button_that_reinforces_an_item_when_its_materials_are_used_up()
    {
        ItemInfo sword = OpenReinforcingForMission();
        WaitForArrow();
        bool isShownBefore = Arrow.IsShown();

        // Takes away the materials for one attempt, which is just the amount that
        // OpenReinforcingForMission has added.
        UseUpMaterials(sword);
        WaitForArrow();

        Assert.True(isShownBefore);
        Assert.False(Arrow.IsShown());
    }

    [Fact]
    public void Who_has_used_up_all_materials_neednt_wait_for_new_ones_to_complete_the_mission()
    {
        ItemInfo sword = OpenReinforcingForMission();
        UseUpMaterials(sword);

        CloseWindows();
        OpenTab(eMainMenu.Inventory);

        // Makes sure that the completed flag read next belongs to this mission and not to one that
        // has followed it.
        Assert.Equal(eMissionID.ItemReinforce, CurrentMission.missionID);
        Assert.True(CurrentMission.completed);
    }

    [Fact]
    public void After_the_heroes_were_placed_automatically_the_arrow_leads_to_the_button_that_saves_the_team()
    {
        BuyHeroes(count: 5);
        StartMission(eMissionID.HeroFormation);
        OpenTeam(eTeamType.Normal);
        // Read before the automatic placement, to prove that the placement is what brings the
        // arrow to this button. OpenTeam has already waited for the arrow.
        bool pointsAtSaveBefore = Arrow.IsPointingAt(FindTeamButton(Captions.Save));

        Touch(FindTeamButton(Captions.PlaceAutomatically));
        WaitForArrow();

        Assert.False(pointsAtSaveBefore);
        Assert.True(Arrow.IsPointingAt(FindTeamButton(Captions.Save)));
    }

    [Fact]
    public void The_team_for_the_islands_says_that_all_heroes_are_in_the_main_team()
    {
        BuyHeroes(count: 5);
        OpenTeam(eTeamType.Normal);
        Touch(FindTeamButton(Captions.PlaceAutomatically));
        Touch(FindTeamButton(Captions.Save));
        Wait(seconds: 5f);    // until the message about the main team has gone

        OpenTeam(eTeamType.Island);
        Touch(FindTeamButton(Captions.PlaceAutomatically));
        // The message disappears after some seconds, so it must be read soon after the touch.
        Wait(seconds: 0.5f);

        // Only the beginning is compared, so the message may go on after this sentence.
        Assert.StartsWith(Locale.Text(AllHeroesAreInMainTeam), ShownMessage);
    }

    /// <summary>If the arrow stopped at the edge of the list, it would point at another hero.</summary>
    [Fact]
    public void The_arrow_is_hidden_while_the_player_has_scrolled_away_from_its_target()
    {
        // So many heroes make the list longer than its view, so that its end lies away from the
        // arrow's target.
        BuyHeroes(count: 25);
        StartMission(eMissionID.HeroFormation);
        OpenTeam(eTeamType.Normal);
        ScrollPanel list = HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementHeroList>().First().Object.GetComponentsInChildren<ScrollPanel>().First();
        // The list stands where the arrow is visible. The test returns to this offset later, which
        // must be enough to bring the arrow back.
        float offsetOfTarget = list.Offset;
        bool isShownBefore = Arrow.IsShown();

        list.JumpTo(list.MaxOffset);
        WaitForArrow();
        bool isShownAtEndOfList = Arrow.IsShown();
        list.JumpTo(offsetOfTarget);
        WaitForArrow();

        Assert.True(isShownBefore);
        Assert.False(isShownAtEndOfList);
        Assert.True(Arrow.IsShown());
    }

    /// <summary>
    /// Many players make the first quest automatic before the mission asks for it, so that only the second quest is left, which is still closed.
    /// </summary>
    [Fact]
    public void To_make_a_closed_quest_automatic_the_arrow_first_leads_to_the_button_that_opens_it()
    {
        QuestInfo secondQuest = StartMissionWithAutomaticFirstQuest();
        WaitForArrow();
        // No silver has been given yet, so the arrow must still be hidden. Had it been shown
        // already, its later appearance wouldn't depend on the price.
        bool isShownWithoutSilver = Arrow.IsShown();

        // Pays for both steps. The touch in FollowArrowTo spends the price of opening, and the
        // price of the automation must still be there afterwards for the arrow to go on to the
        // offer.
        Own(eAssetType.Silver, secondQuest.GetOpenPrice() + secondQuest.GetAutomationPriceInSilver());
        WaitForArrow();
        FollowArrowTo(FindRow(secondQuest).FirstButton);

        PriceButton offerOfAutomation = QuestUI.Instance.Object.FindChild("offer")!.GetComponentsInChildren<PriceButton>().First();
        Assert.False(isShownWithoutSilver);
        Assert.True(Arrow.IsPointingAt(offerOfAutomation.Object));
    }

    /// <summary>The list shows about four of the eleven quests.</summary>
    [Theory]
    //          open quests  scrolled to end
    [InlineData(8,           false)]
    [InlineData(3,           true)]
    public void The_list_scrolls_to_the_first_closed_quest_at_which_the_arrow_points(int openQuests, bool isScrolledToEnd)
    {
        Player.questData.questList[..openQuests].ForEach(quest => quest.Open());
        // The index of the first closed quest equals the number of open ones. With 8, quests 0 to
        // 7 are open and the list must scroll down from its top to quest 8; with 3, it must scroll
        // up from its end to quest 3.
        QuestInfo firstClosedQuest = Player.questData.questList[openQuests];
        Own(eAssetType.Silver, firstClosedQuest.GetOpenPrice());
        MissionManager.Instance.UpdateCurrentMission();
        ScrollPanel list = QuestUI.Instance.Object.GetComponentsInChildren<ScrollPanel>().First();
        // The position is set before the tab opens, because opening it is what should scroll the
        // list to the target.
        list.JumpTo(isScrolledToEnd ? list.MaxOffset : 0f);

        OpenTab(eMainMenu.Quest);
        WaitForArrow();

        Rect view = list.Object.GetCanvasBounds();
        Assert.True(Arrow.IsPointingAt(FindRow(firstClosedQuest).FirstButton));
        // Pointing at the right button isn't enough, since it could lie outside the visible part.
        // Y grows downwards, so the box must begin at or below the view's top and end at or above
        // its bottom.
        Assert.True(Arrow.PointedBox.Y >= view.Y);
        Assert.True(Arrow.PointedBox.Bottom <= view.Bottom);
    }

    [Fact]
    public void The_mission_to_promote_a_hero_names_the_one_for_whom_the_materials_are_there()
    {
        Hero knight = OwnMaterialsToPromote(eUnitID.GrandKnight);
        // The chosen hero lacks the materials. The card must therefore follow the materials and
        // not the choice in the list.
        HeroUI.Instance.SelectHero(Player.heroData.GetHero(eUnitID.Marksman)!, opensPageIfSelected: false);

        StartMission(eMissionID.HeroPromote);

        Assert.Contains(knight.GetHeroName(), MissionManager.Instance.Card.Read(), StringComparison.Ordinal);
    }

    /// <summary>The party's list leads to the knight, and the player looks at an archer. Both can be promoted.</summary>
    [Fact]
    public void The_mission_to_promote_a_hero_names_the_one_at_whose_promotion_the_arrow_points()
    {
        Hero knight = OwnMaterialsToPromote(eUnitID.GrandKnight);
        Hero archer = OwnMaterialsToPromote(eUnitID.Marksman);
        HeroUI.Instance.SelectHero(knight, opensPageIfSelected: false);
        StartMission(eMissionID.HeroPromote);
        // The card's text changes when the arrow moves to the archer, so the first version must be
        // kept here.
        string missionBefore = MissionManager.Instance.Card.Read();

        HeroUI.Instance.ShowHeroInfo(archer);
        WaitForArrow();

        Assert.Contains(knight.GetHeroName(), missionBefore, StringComparison.Ordinal);
        Assert.True(Arrow.IsPointingAt(HeroInfoUI.Instance.FindButton(Captions.Promote).Object));
        Assert.Contains(archer.GetHeroName(), MissionManager.Instance.Card.Read(), StringComparison.Ordinal);
    }

    /// <summary>The arrow moves to the chosen hero when a window closes. Knight and archer can be promoted.</summary>
    [Fact]
    public void In_the_list_of_heroes_the_mission_names_the_one_to_whom_the_arrow_has_moved()
    {
        OwnMaterialsToPromote(eUnitID.GrandKnight);
        Hero archer = OwnMaterialsToPromote(eUnitID.Marksman);
        StartMission(eMissionID.HeroPromote);

        HeroUI.Instance.SelectHero(archer, opensPageIfSelected: false);
        // Opens a window only to close it again, because its closing is the occasion on which the
        // arrow moves to the chosen hero.
        HeroUI.Instance.Touch(Captions.Rebirth);
        Touch("close");
        WaitForArrow();

        HeroRow archerRow = HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().First(row => row.hero == archer);
        Assert.True(Arrow.IsPointingAt(archerRow.Portrait.Object));
        Assert.Contains(archer.GetHeroName(), MissionManager.Instance.Card.Read(), StringComparison.Ordinal);
    }

    /// <summary>The player looks at an archer, who can't be promoted.</summary>
    [Fact]
    public void The_arrow_leads_from_another_heros_page_to_the_one_who_can_be_promoted()
    {
        Hero knight = OwnMaterialsToPromote(eUnitID.GrandKnight);
        // He gets no materials, so his own page offers no target and the arrow has to lead away
        // from it.
        Hero archer = Player.heroData.GetHero(eUnitID.Marksman)!;
        StartMission(eMissionID.HeroPromote);

        HeroUI.Instance.ShowHeroInfo(archer);
        WaitForArrow();
        // The touch on the portrait opens the knight's page, where the button to promote must then
        // be the next target.
        FollowArrowTo(FindPortrait(knight));

        Assert.True(Arrow.IsPointingAt(HeroInfoUI.Instance.FindButton(Captions.Promote).Object));
    }

    [Fact]
    public void The_arrow_still_points_at_the_hero_who_can_be_promoted_when_the_player_opens_the_promotion_of_another_one()
    {
        Hero knight = OwnMaterialsToPromote(eUnitID.GrandKnight);
        Hero archer = Player.heroData.GetHero(eUnitID.Marksman)!;
        StartMission(eMissionID.HeroPromote);
        HeroUI.Instance.ShowHeroInfo(archer);
        WaitForArrow();

        OpenWindow(eWindowType.HeroPromotion, archer);
        WaitForArrow();

        // The window belongs to the archer, but the target is still the knight's portrait on the
        // page below it.
        Assert.True(Arrow.IsPointingAt(FindPortrait(knight)));
    }

    [Fact]
    public void In_the_list_of_heroes_the_arrow_points_at_the_one_who_can_be_promoted_also_when_another_is_chosen()
    {
        Hero knight = OwnMaterialsToPromote(eUnitID.GrandKnight);
        Hero archer = Player.heroData.GetHero(eUnitID.Marksman)!;
        StartMission(eMissionID.HeroPromote);

        HeroUI.Instance.SelectHero(archer, opensPageIfSelected: false);
        // Requests the arrow directly, so the check can follow without WaitForArrow.
        HeroUI.Instance.ShowMissionArrow();

        HeroRow knightRow = HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().First(row => row.hero == knight);
        Assert.True(Arrow.IsPointingAt(knightRow.Portrait.Object));
    }

    /// <summary>The buttons of the bag are right above the tabs, so that an arrow to a tab could cover them.</summary>
    [Fact]
    public void The_arrow_to_a_tab_covers_no_caption()
    {
        OpenTab(eMainMenu.Inventory);
        // Hidden buttons are left out, because an arrow can't cover a caption that isn't on the
        // screen.
        IEnumerable<Label?> buttonCaptions = MainMenu.Instance.Object.GetComponentsInChildren<KitButton>()
            .Where(button => button.Object.IsActive).Select(button => button.Caption);
        IEnumerable<Label?> tabCaptions = MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().Select(tab => tab.Caption);
        // OfType drops the buttons and tabs without a caption. The spread into an array measures
        // the texts once, before the first arrow is shown.
        Rect[] captions = [.. buttonCaptions.Concat(tabCaptions).OfType<Label>().Select(GetTextBox)];

        for (eMainMenu tab = 0; tab < eMainMenu.Max; tab++)
        {
            MainMenu.Instance.ShowArrow(tab);

            // The arrow moves up and down, so a single look could miss the moment in which it
            // touches a text. Its area is checked at each step of this time.
            foreach (Rect arrow in WatchMovingArrow(seconds: 1.2f))
                Assert.DoesNotContain(captions, arrow.Overlaps);
        }

        // The label can be larger than its text, which is in the middle.
        static Rect GetTextBox(Label caption)
        {
            Rect box = caption.Object.GetCanvasBounds();
            // Centres a box of the text's size within the label. A label whose centre is at X 300,
            // with a text 80 wide, gives a box from 260 to 340, however wide the label is.
            return new(box.Centre.X - caption.TextSize.X / 2f, box.Centre.Y - caption.TextSize.Y / 2f, caption.TextSize.X, caption.TextSize.Y);
        }
    }

    [Fact]
    public void The_word_beside_the_arrow_disappears_after_some_seconds()
    {
        ShowArrowToFirstQuest();

        Wait(seconds: 1f);
        bool isShownAtFirst = WordBesideArrow.IsActive;
        // The word must be visible after one second and gone after six in total.
        Wait(seconds: 5f);

        Assert.True(isShownAtFirst);
        Assert.False(WordBesideArrow.IsActive);
    }

    [Fact]
    public void The_word_beside_the_arrow_waits_until_no_window_covers_it()
    {
        OpenWindow(eWindowType.MailBox);
        ShowArrowToFirstQuest();
        // Longer than the six seconds after which the word is gone in the test above. If its time
        // ran on below the window, it couldn't appear after the window closes.
        Wait(seconds: 10f);

        CloseWindows();
        Wait(seconds: 1f);

        Assert.True(WordBesideArrow.IsActive);
    }

    [Fact]
    public void The_word_beside_the_arrow_waits_until_the_player_has_the_silver_for_which_the_arrow_waits()
    {
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Quest);
        // The player can't pay yet, so the arrow is still waiting. These ten seconds must not use
        // up the time of the word.
        Wait(seconds: 10f);

        Own(eAssetType.Silver, 1000);
        Wait(seconds: 1f);

        Assert.True(WordBesideArrow.IsActive);
    }

    [Fact]
    public void The_word_beside_the_arrow_makes_way_for_red_dots()
    {
        ShowArrowToFirstQuest();
        Wait(seconds: 1f);
        float sideAtFirst = WordBesideArrow.X;

        // The helper puts the dot where the word is at the moment of the call. The second call
        // below therefore hits the side to which the word has moved.
        AddRedDotBelowWord();
        Wait(seconds: 0.5f);
        float sideWithRedDot = WordBesideArrow.X;
        AddRedDotBelowWord();    // now on both sides
        Wait(seconds: 0.5f);

        // X is relative to the arrow, so the other side is the same value with the opposite sign:
        // from 40, the word would go to -40.
        Assert.Equal(-sideAtFirst, sideWithRedDot);    // on the arrow's other side
        Assert.False(WordBesideArrow.IsActive);
    }

    /// <summary>The list of heroes ends right above the tabs. The texts of a row that it cuts off would lie below the word.</summary>
    [Fact]
    public void Texts_that_a_list_cuts_off_dont_hide_the_word_beside_the_arrow()
    {
        OpenTab(eMainMenu.Hero);

        // The arrow points at a tab other than the open one, so the list of heroes stays in place
        // behind the word.
        MainMenu.Instance.ShowArrow(eMainMenu.Quest);
        Wait(seconds: 1f);

        Assert.True(WordBesideArrow.IsActive);
    }

    [Fact]
    public void The_arrow_in_the_window_for_promotions_doesnt_cover_the_line_above_its_button()
    {
        Hero knight = OwnMaterialsToPromote(eUnitID.GrandKnight);
        StartMission(eMissionID.HeroPromote);

        OpenWindow(eWindowType.HeroPromotion, knight);
        WaitForArrow();

        Label lineAboveButton = Window.GetComponentsInChildren<Label>().Single(label => label.Text == Locale.Text(ReinforceLevelStays));
        // A hidden arrow would cover nothing, so the next check counts only if this one holds.
        Assert.True(Arrow.IsShown());
        Assert.False(lineAboveButton.Object.GetCanvasBounds().Overlaps(ArrowPicture.Object.GetCanvasBounds()));
    }

    /// <summary>Waits until the arrow has certainly moved to its new target, or has disappeared.</summary>
    static void WaitForArrow() => Wait(seconds: 1.5f);

    /// <summary>Touches a control at which the arrow points.</summary>
    static void FollowArrowTo(SceneObject control)
    {
        // The caller has looked up the control before this wait, so it must exist already when the
        // method is called. The wait at the end ensures that for the following step.
        WaitForArrow();
        Assert.True(Arrow.IsPointingAt(control));
        Touch(control);
        WaitForArrow();
    }

    /// <summary>The areas that the arrow covers while it moves up and down.</summary>
    static IEnumerable<Rect> WatchMovingArrow(float seconds)
    {
        const float transparentEdge = 5f;    // of the arrow's picture

        // The game goes on only while the caller asks for the next area. Each area can thus be
        // checked before the arrow moves, and without enumeration no time passes.
        for (float elapsed = 0f; elapsed < seconds; elapsed += World.Current.FixedStepTime)
        {
            yield return ArrowPicture.Object.GetCanvasBounds().Expand(-transparentEdge);
            Wait(World.Current.FixedStepTime);
        }
    }

    /// <summary>Gives the player a rune, and opens the bag while a mission asks him to use it. The arrow points at the rune.</summary>
    static ItemInfo OpenBagForMissionAboutRune()
    {
        ItemInfo rune = Own(eItemID.RareRune1, eItemQuality.B);
        StartMission(eMissionID.RuneEquip);
        OpenTab(eMainMenu.Inventory);
        WaitForArrow();
        // Confirms the starting point for the tests that use this method, so that a later change
        // of the arrow is really a change.
        Assert.True(Arrow.IsPointingAt(FindCell(rune)));
        return rune;
    }

    /// <summary>Gives the player a bag with many rows. Only its last slot is free.</summary>
    static void FillLargeBagWithBows()
    {
        for (int row = 0; row < 10; row++)
            Player.IncreaseInventoryRowCount();
        // Ends only because each bow takes a slot of its own. If bows were stacked, the count
        // would stay the same and the loop would never end.
        while (Bag.GetEmptySlotCount() > 1)
            Own(eItemID.Bow);
    }

    /// <summary>Opens the window that reinforces a sword, for which the player has the materials, while a mission asks for that.</summary>
    static ItemInfo OpenReinforcingForMission()
    {
        ItemInfo sword = Own(eItemID.Sword);
        OwnMaterialsToReinforce(sword);
        StartMission(eMissionID.ItemReinforce);
        OpenTab(eMainMenu.Inventory);
        ItemDetails.Instance.Show(sword);
        // ItemDetails is passed along with the window, and UseUpMaterials later hands its object
        // to that same window.
        WindowManager.Instance.Show(ItemDetails.Instance, eWindowType.ItemReinforce, sword, false);
        return sword;
    }

    /// <summary>Takes the materials away. The open window notices that when the shop for materials closes.</summary>
    static void UseUpMaterials(ItemInfo item)
    {
        // The payment is asserted, because a refused one would leave the materials in the bag and
        // the test would go on from a false premise.
        Assert.True(Payment.TryPay(caller: null, Reinforcing.GetMaterials(item)));
        Window.GetRequiredComponent<ItemReinforceWindow>().OnResult(eWindowType.ItemShop, eWindowResult.Close, ItemDetails.Instance.Object);
    }

    /// <summary>Adds the materials for one attempt to reinforce an item.</summary>
    static void OwnMaterialsToReinforce(ItemInfo item)
    {
        // UseUpMaterials reads the same list, so the two cancel each other out as long as the item
        // hasn't been reinforced in between.
        foreach (var (material, count) in Reinforcing.GetMaterials(item))
            Bag.AddItem(material, count);
    }

    /// <summary>
    /// Provides both the materials and the gold for one promotion. The hero must exist in the
    /// player's data, or the first use of the result throws.
    /// </summary>
    static Hero OwnMaterialsToPromote(eUnitID id)
    {
        Hero hero = Player.heroData.GetHero(id)!;
        foreach (var (material, count) in hero.GetPromotionMaterials())
            Bag.AddItem(material, count);
        Own(eAssetType.Gold, hero.GetPromotionPrice());
        return hero;
    }

    /// <summary>Finds a hero in the row of portraits on the page of another one.</summary>
    static SceneObject FindPortrait(Hero hero) =>
        HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStripPortrait>().First(portrait => portrait.hero == hero).Object;

    /// <summary>
    /// Sets the flag directly, without payment. The count is taken from the start of the list and
    /// includes heroes who were bought before, so it isn't a number of additional heroes.
    /// </summary>
    static void BuyHeroes(int count) => Player.heroData.GetAllHeroList().Take(count).ToList().ForEach(hero => hero.purchased = true);

    static void OpenTeam(eTeamType team)
    {
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)team);
        WaitForArrow();
    }

    static SceneObject FindTeamButton(string caption) => HeroUI.Instance.FindButton(caption).Object;

    /// <summary>Starts the mission to make a quest automatic, and opens the tab of quests. Returns the quest that is left for the mission.</summary>
    static QuestInfo StartMissionWithAutomaticFirstQuest()
    {
        QuestInfo firstQuest = Player.questData.questList[0];
        firstQuest.Open();
        firstQuest.SetAuto();
        StartMission(eMissionID.SetQuestAuto);
        OpenTab(eMainMenu.Quest);
        // The second quest is still closed here, and the player has been given no silver for it.
        return Player.questData.questList[1];
    }

    static void ShowArrowToFirstQuest()
    {
        // The silver is needed, because the arrow waits until the player can pay for the quest.
        Own(eAssetType.Silver, 1000);
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Quest);
    }

    static void AddRedDotBelowWord()
    {
        SceneObject screen = Arrow.Object.Parent!;
        // Subtracting the screen's position turns that of the word into an offset within the
        // screen, so that the dot lies right where the word is now.
        Kit.Badge(screen, WordBesideArrow.Position - screen.Position);
    }

    static QuestRow FindRow(QuestInfo quest) => QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().Single(row => row.GetQuest() == quest);

    /// <summary>
    /// First throws if no cell holds the item, so this can't be used to check that an item is gone.
    /// </summary>
    static SceneObject FindCell(ItemInfo item) => InventoryUI.Instance.Object.GetComponentsInChildren<ItemSlot>().First(cell => cell.GetItem() == item).Object;
}
