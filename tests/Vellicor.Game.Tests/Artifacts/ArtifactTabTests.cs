/*
 * Plays the artifact tab through its real windows and checks both the saved data and what the
 * screen shows. A test first prepares the player's goods and artifacts with helpers such as Own,
 * Buy and BuyAndPlace, which pass by the shop, then opens the tab or the shop and touches buttons
 * as a player would. ChooseFor and ChooseInList do the way through the list of artifacts,
 * FindOffer the way into the shop. The static properties read global singletons that the ShellPlay
 * sets up, so nothing here may run before it exists. Waits let windows and buttons catch up before
 * they are read.
 */
using static Vellicor.Game.eArtifactType;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>The artifact tab and its windows: buying artifacts, putting them into slots, raising and removing them. At first there are six slots.</summary>
public sealed class ArtifactTabTests : IDisposable
{
    /// <summary>
    /// Controls are found by these texts as they stand, whereas the messages below go through
    /// Locale.Text before they are compared.
    /// </summary>
    const string Place = "배치하기", OwnedArtifacts = "내 유물 목록", BuySlot = "유물 슬롯 확장";

    /// <summary>
    /// The last of them takes a number: with four of six slots filled, {0} becomes 2.
    /// </summary>
    const string SlotIsEmpty = "유물 아이템을 배치해주세요.", ArtifactIsPlaced = "유물 아이템을 배치했습니다.", NoSlotIsEmpty = "선택한 유물을 배치할 빈 슬롯이 없습니다.",
        CountOfEmptySlots = "유물은 슬롯에 배치해야 효과가 있습니다. 빈 슬롯: {0}";

    /// <summary>The highest level of heroes without the hero's book, and one that is possible only with this artifact.</summary>
    const int UsualLimitLevel = 1000, LevelWithBook = 1100;

    /// <summary>
    /// StageJump is the member that these tests call the swift boots. The rules about 2000 jewels
    /// and the kept slot concern it alone.
    /// </summary>
    const eArtifactType SwiftBoots = StageJump;

    /// <summary>
    /// xUnit creates the test class anew for every case, so each case starts with its own play, and
    /// Dispose ends it before the next one in this class.
    /// </summary>
    readonly ShellPlay play = new();

    /// <summary>
    /// Evaluated at each access, so that it follows the user data of the current play. A static
    /// field would keep the data of an earlier one.
    /// </summary>
    static UserArtifactData Artifacts => DataManager.Instance.userData.userArtifactData;
    static List<UserArtifactInfo> PlacedArtifacts => Artifacts.GetAllocatedArtifactList();

    static SceneObject Tab => ArtifactUI.Instance.Object;
    /// <summary>
    /// Collected again at each access, because buying a slot adds to them. Indexes follow the order
    /// in which the tab holds its slots, so Slots[0] is the first one.
    /// </summary>
    static ArtifactSlot[] Slots => [.. Tab.GetComponentsInChildren<ArtifactSlot>()];

    public void Dispose() => play.Dispose();

    /// <summary>
    /// One egg short, nothing is bought and all 9 eggs remain; with exactly 10 the scroll is bought
    /// and none is left.
    /// </summary>
    [Theory]
    //          eggs  bought
    [InlineData(9,    false)]
    [InlineData(10,   true)]
    public void The_ancient_scroll_costs_ten_eggs(int eggs, bool isBought)
    {
        Own(StrangeEgg, count: eggs);
        OpenTab(eMainMenu.Artifact);

        // The click is sent in both cases, so the one with 9 eggs shows that even then neither the
        // eggs nor the scroll change.
        FindOffer(AncientScroll).FindButton(Captions.Purchase).Button.Click();

        Assert.Equal(isBought, Artifacts.GetArtifact(AncientScroll).purchased);
        Assert.Equal(isBought ? 0 : eggs, CountOwned(StrangeEgg));
    }

    [Fact]
    public void An_artifact_has_an_effect_only_in_a_slot()
    {
        // Bought but not placed, so the healing must still be zero when it is first read. Only the
        // choice in the list, which fills a slot, may change it.
        UserArtifactInfo scroll = Buy(AncientScroll);
        OpenTab(eMainMenu.Artifact);
        Assert.Equal(0f, GetHealingAfterStage());

        Tab.Touch(OwnedArtifacts);
        ChooseInList(scroll);

        Assert.True(GetHealingAfterStage() > 0f);
        Assert.Equal(Locale.Text(ArtifactIsPlaced), ShownMessage);

        // Asks for the value over the player's artifacts, not for that of the scroll, since the
        // total is what must leave out an artifact without a slot.
        static float GetHealingAfterStage() => Artifacts.GetAbilityValue(eArtifactAbilityType.HPRecoveryWhenStageClear);
    }

    [Theory]
    //          jewels  bought
    [InlineData(1999,   false)]
    [InlineData(2000,   true)]
    public void The_swift_boots_cost_2000_jewels(long jewels, bool isBought)
    {
        Own(eAssetType.Jewel, jewels);
        KitButton buyButton = FindOffer(SwiftBoots).FindButton(Captions.Purchase);
        // Read before the click, because the purchase takes all 2000 jewels and the button could
        // look different afterwards.
        bool looksPayable = buyButton.IsEnabled;

        buyButton.Button.Click();

        Assert.Equal(isBought, looksPayable);
        Assert.Equal(isBought, Artifacts.GetArtifact(SwiftBoots).purchased);
        Assert.Equal(isBought ? 0 : jewels, CountOwned(eAssetType.Jewel));
    }

    [Theory]
    //          jewels  scrolls
    [InlineData(1999,   false)]
    [InlineData(2000,   true)]
    public void Once_the_player_can_pay_for_the_swift_boots_the_shop_scrolls_to_them(long jewels, bool scrolls)
    {
        // The jewels must be there before FindOffer opens the shop, as the place to which it
        // scrolls depends on them.
        Own(eAssetType.Jewel, jewels);

        ListRow offer = FindOffer(SwiftBoots);

        // The row exists even when it is out of sight, so finding it proves nothing. The centre of
        // the row has to lie within the bounds of the panel that scrolls it.
        Rect view = offer.Object.GetComponentInParents<ScrollPanel>()!.Object.GetCanvasBounds();
        Assert.Equal(scrolls, view.Contains(offer.Object.GetCanvasBounds().Centre));
    }

    [Fact]
    public void No_description_in_the_shop_ends_with_an_empty_note()
    {
        OpenWindow(eWindowType.ArtifactShop);

        // A description whose note in brackets has no content would leave a bare pair of brackets
        // in the text of the window.
        Assert.DoesNotContain("()", WindowText, StringComparison.Ordinal);
    }

    /// <summary>The next levels of the ancient scroll cost 10, 20 and 40 eggs, and then 50.</summary>
    [Fact]
    public void A_button_that_is_held_down_raises_an_artifact_until_the_eggs_are_short_and_opens_no_window_then()
    {
        // Of these 100 eggs, 70 pay for three levels, from 1 to 4. The 30 that remain are fewer
        // than the 50 for the next one.
        Own(StrangeEgg, count: 10 + 20 + 40 + 30);
        UserArtifactInfo scroll = BuyAndPlace(AncientScroll);
        OpenTab(eMainMenu.Artifact);
        Wait(seconds: 0.5f);

        play.World.PressOn(Slots[0].FindButton(Captions.LevelUp).Object);
        // Long enough to go on pressing after the eggs have run short, which is when a window
        // could open by mistake.
        Wait(seconds: 5f);
        play.World.Pointer.Release();
        Wait(seconds: 0.1f);

        Assert.Equal(4, scroll.level);
        Assert.Equal(30, CountOwned(StrangeEgg));
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>
    /// Both ways out of the slot have to ask the same question, the close button as well as a
    /// choice of another artifact for the slot.
    /// </summary>
    [Theory]
    [InlineData("removed")]
    [InlineData("replaced")]
    public void Before_the_heros_book_leaves_its_slot_the_player_agrees_that_heroes_lose_levels(string change)
    {
        UserArtifactInfo book = BuyAndPlace(HerosBook);
        Hero hero = RaiseHeroWithBook();

        TakeOutFirstArtifact(change);
        Assert.Contains(Phrase.ShortLevel(LevelWithBook), WindowText, StringComparison.Ordinal);
        // The question alone must not change anything yet: the hero keeps level 1100 until the
        // player agrees, and only then falls to 1000.
        Assert.Equal(LevelWithBook, hero.level);

        Touch(Captions.OK);
        Assert.Equal(UsualLimitLevel, hero.level);
        Assert.False(book.allocated);
    }

    /// <summary>
    /// The counterpart of the test above: after Cancel, the hero is still at 1100 and the book
    /// still in use, even if another artifact had been chosen for its slot.
    /// </summary>
    [Theory]
    [InlineData("removed")]
    [InlineData("replaced")]
    public void The_heros_book_stays_in_its_slot_if_the_player_doesnt_want_to_lose_levels(string change)
    {
        UserArtifactInfo book = BuyAndPlace(HerosBook);
        Hero hero = RaiseHeroWithBook();

        TakeOutFirstArtifact(change);
        Touch(Captions.Cancel);

        Assert.Equal(LevelWithBook, hero.level);
        Assert.True(book.allocated);
    }

    /// <summary>Heroes outside the party lose their levels only when their formation is used again, but the player must know it before.</summary>
    [Fact]
    public void The_question_about_lost_levels_also_counts_heroes_of_other_formations()
    {
        BuyAndPlace(HerosBook);
        Hero hero = Own(eUnitID.Archmagef);
        // Without a place in allPosition, but with one in stagePosition, the hero is found only if
        // the question looks at more than the formation in use.
        hero.allPosition = eUnitPosition.None;
        hero.stagePosition = eUnitPosition.A;
        // The book has to be in use by now, because this level lies above the usual limit of 1000.
        hero.SetLevel(LevelWithBook);
        OpenTab(eMainMenu.Artifact);

        Slots[0].Touch("close");

        Assert.Contains(Phrase.ShortLevel(LevelWithBook), WindowText, StringComparison.Ordinal);
    }

    [Fact]
    public void During_the_mission_to_buy_an_artifact_an_arrow_leads_into_the_shop_and_again_whenever_the_player_has_left_it()
    {
        // The arrow belongs to this mission, so the ones before it must be finished before the tab
        // opens.
        MissionProgress.FinishMissionsBefore(eMissionID.ArtifactPurchase);
        Own(StrangeEgg, count: 10);
        OpenTab(eMainMenu.Artifact);

        // The second round shows that the arrow returns after the first visit, although nothing
        // has been bought.
        for (int visit = 0; visit < 2; visit++)
        {
            OpenShopAndFollowArrow();
            ShellPlay.Windows.CloseWindow();
            Wait(seconds: 1f);

            // Once the shop is closed, the arrow must have moved from the window back to the
            // button that opens it.
            Assert.True(SelectArrow.Instance.IsPointingAt(Tab.FindButton(Captions.ArtifactShop).Object));
        }
    }

    [Fact]
    public void An_artifact_gets_the_slot_for_which_the_player_has_chosen_it()
    {
        BuyAndPlace(ReviveBook);
        BuyAndPlace(PiggyBank);
        UserArtifactInfo scroll = Buy(AncientScroll);
        UserArtifactInfo timer = Buy(MagicTimer);
        OpenTab(eMainMenu.Artifact);

        ChooseFor(Slots[3], scroll);
        // The scroll stands in the fourth slot although the third is empty, so the choice of the
        // slot counts and not the first gap.
        Assert.Equal([ReviveBook, PiggyBank, null, AncientScroll], ArtifactsInFirstSlots);

        ChooseFor(Slots[0], timer);
        // The timer takes the place of the revive book. The gap in the third slot stays, which
        // shows that nothing moves up.
        Assert.Equal([MagicTimer, PiggyBank, null, AncientScroll], ArtifactsInFirstSlots);
    }

    [Fact]
    public void An_artifact_without_a_chosen_slot_gets_the_first_empty_one_and_the_others_stay()
    {
        BuyAndPlace(ReviveBook);
        BuyAndPlace(PiggyBank);
        UserArtifactInfo timer = Buy(MagicTimer);
        OpenTab(eMainMenu.Artifact);
        // Makes a gap before the piggy bank. The timer must fill it, while the piggy bank stays in
        // the second slot instead of moving to the first.
        Slots[0].Touch("close");

        Tab.Touch(OwnedArtifacts);
        ChooseInList(timer);

        Assert.Equal([MagicTimer, PiggyBank, null, null], ArtifactsInFirstSlots);
    }

    [Fact]
    public void Artifacts_that_a_save_has_placed_without_a_slot_are_removed_because_nobody_would_see_that_they_work()
    {
        // Two more than there are slots. They are marked as placed in the data only, as a save
        // could have them.
        PlaceArtifacts(count: 8);

        ArtifactUI.Instance.Init();    // as each start of the game does

        Assert.Equal(6, PlacedArtifacts.Count);
        // The two surplus artifacts still belong to the player; they are only no longer in use.
        Assert.Equal(2, Artifacts.GetUnAllocatedArtifactList().Count);
    }

    /// <summary>The next level of the scroll costs ten eggs.</summary>
    [Fact]
    public void The_count_of_a_material_is_red_and_the_button_dark_only_while_the_player_has_too_little_of_it()
    {
        const string darkButton = "button secondary", goldenButton = "button price";
        BuyAndPlace(AncientScroll);
        OpenTab(eMainMenu.Artifact);
        // Label and button are kept from here on, so that the same objects have to change their
        // looks when the eggs arrive. Single fails if no label or more than one shows this count.
        Label neededEggs = Slots[0].Object.GetComponentsInChildren<Label>().Single(label => label.Text == "×10");
        KitButton levelUpButton = Slots[0].FindButton(Captions.LevelUp);
        Assert.Equal(Theme.ShortageColor, neededEggs.Style.Color);
        Assert.Equal(darkButton, levelUpButton.BackgroundName);

        Own(StrangeEgg, count: 10);
        Wait(seconds: 0.1f);

        Assert.Equal(Color.White, neededEggs.Style.Color);
        Assert.Equal(goldenButton, levelUpButton.BackgroundName);
    }

    [Fact]
    public void The_tooltip_of_a_material_names_the_needed_count_in_full()
    {
        // The level is set directly, without paying, to reach a cost with four digits: 1,360 eggs.
        BuyAndPlace(AncientScroll).level = 60;
        OpenTab(eMainMenu.Artifact);
        Wait(seconds: 0.1f);
        Assert.DoesNotContain("×1,360", Slots[0].Object.GetVisibleTexts());    // It is abbreviated there.

        // The first cell of a slot is the artifact itself, which ChooseFor touches to open the
        // list. The second is the material.
        Touch(Slots[0].Object.GetComponentsInChildren<ItemCell>().ElementAt(1));

        Assert.Contains("×1,360", ToolTip.Instance.Read(), StringComparison.Ordinal);
    }

    /// <summary>
    /// Five of six slots leave one empty. The mark needs both this gap and an artifact to fill it,
    /// so each of the other cases lacks one of the two.
    /// </summary>
    [Theory]
    //          filled slots  owns another one  mark
    [InlineData(5,            true,             true)]
    [InlineData(6,            true,             false)]
    [InlineData(5,            false,            false)]
    public void The_tab_has_a_mark_while_the_player_can_put_an_artifact_into_an_empty_slot(int filledSlots, bool ownsAnotherArtifact, bool hasMark)
    {
        PlaceArtifacts(filledSlots);
        if (ownsAnotherArtifact)
            Buy(HerosBook);

        Assert.Equal(hasMark, ArtifactUI.Instance.HasMark());
    }

    /// <summary>The swift boots cost 2000 jewels, and are the only artifact that is worth its price to everybody.</summary>
    [Theory]
    //          jewels  filled slots  mark
    [InlineData(1999,   0,            false)]
    [InlineData(2000,   0,            true)]
    [InlineData(2000,   6,            false)]
    public void The_tab_has_a_mark_while_the_player_can_buy_the_swift_boots_for_an_empty_slot(long jewels, int filledSlots, bool hasMark)
    {
        // The slots are filled before the jewels come. With 2000 jewels and six filled slots, the
        // price could be paid, but there is no mark.
        PlaceArtifacts(filledSlots);

        Own(eAssetType.Jewel, jewels);

        Assert.Equal(hasMark, ArtifactUI.Instance.HasMark());
    }

    /// <summary>The ancient scroll costs ten eggs. There are six slots, of which one is kept for the swift boots.</summary>
    [Theory]
    //          eggs  other artifacts in slots  boots in a slot  red dot
    [InlineData(9,    0,                        false,           false)]
    [InlineData(10,   0,                        false,           true)]
    [InlineData(10,   4,                        false,           true)]
    [InlineData(10,   5,                        false,           false)]    // The last slot is kept.
    [InlineData(10,   4,                        true,            true)]
    [InlineData(10,   5,                        true,            false)]    // No slot is left.
    public void A_red_dot_leads_to_an_artifact_that_costs_only_materials_while_it_finds_a_slot(int eggs, int otherArtifacts, bool hasBoots, bool hasDot)
    {
        // With four others, two slots are empty: one is kept for the boots, one is left for the
        // scroll. With five others only the kept one remains. Once the boots are placed nothing is
        // kept, so four others and the boots leave the last slot to the scroll.
        PlaceArtifactsOtherThanScroll(otherArtifacts);
        if (hasBoots)
            BuyAndPlace(SwiftBoots);

        Own(StrangeEgg, count: eggs);
        // Read before FindOffer opens the shop, so that the visit can't influence the mark. Tab
        // and purchase button must agree, or the mark would lead to nothing.
        bool isTabMarked = ArtifactUI.Instance.HasMark();
        KitButton buyButton = FindOffer(AncientScroll).FindButton(Captions.Purchase);
        Wait(seconds: 0.5f);

        Assert.Equal(hasDot, isTabMarked);
        Assert.Equal(hasDot, buyButton.Object.ShowsMark());
    }

    [Fact]
    public void The_swift_boots_are_recommended_for_an_empty_slot_before_all_other_artifacts()
    {
        // The scroll is bought first and also waits for a slot, so the boots can't be recommended
        // merely for being the first or only one.
        Buy(AncientScroll);

        UserArtifactInfo boots = Buy(SwiftBoots);

        Assert.Same(boots, ArtifactUI.ArtifactToPlace);
    }

    [Fact]
    public void Six_more_slots_are_sold_each_after_a_question()
    {
        OpenTab(eMainMenu.Artifact);

        for (int ownedSlots = 6; ownedSlots < 12; ownedSlots++)
        {
            Assert.Equal(ownedSlots, Slots.Length);
            KitButton buyButton = Tab.FindButton(BuySlot);
            // The price is read from the button in each round and the player gets just that much,
            // so the test needs no list of prices and must end with zero jewels.
            Own(eAssetType.Jewel, buyButton.Object.GetRequiredComponent<PriceButton>().Price);
            Touch(buyButton);
            Touch(Captions.AddSlots);
            Wait(seconds: 0.5f);
        }

        // Twelve different heights mean that no two slots lie side by side or on top of each
        // other.
        Assert.Equal(12, Slots.DistinctBy(slot => slot.Object.Y).Count());
        Assert.Equal(0, CountOwned(eAssetType.Jewel));
        Tab.AssertHides(BuySlot);
    }

    [Fact]
    public void A_slot_shows_the_level_of_its_artifact_and_its_effect_now_and_at_the_next_level()
    {
        // At level 1 the scroll heals 3 percent, at level 2 it would heal 3.1.
        const string healedPercentNowAndNext = "3 → 3.1";
        UserArtifactInfo scroll = BuyAndPlace(AncientScroll);

        OpenTab(eMainMenu.Artifact);

        Slots[0].Object.AssertShows($"{scroll.GetName()} {Phrase.ShortLevel(1)}", healedPercentNowAndNext, $"[{Captions.LevelUp}]");
        Assert.True(Slots[0].Object.ShowsSprite(scroll.GetIcon()));
        Assert.False(Slots[0].Object.ShowsSprite("plus"));
        Assert.DoesNotContain(Locale.Text(SlotIsEmpty), Slots[0].Object.GetVisibleTexts());
    }

    [Fact]
    public void A_slot_whose_artifact_is_removed_only_asks_for_another_one()
    {
        UserArtifactInfo scroll = BuyAndPlace(AncientScroll);
        OpenTab(eMainMenu.Artifact);

        Slots[0].Touch("close");

        // Compares the whole list of visible texts, so a name, level or effect left over from the
        // scroll makes the test fail.
        Assert.Equal([Locale.Text(SlotIsEmpty)], Slots[0].Object.GetVisibleTexts());
        Assert.True(Slots[0].Object.ShowsSprite("plus"));
        Assert.False(Slots[0].Object.ShowsSprite(scroll.GetIcon()));
        // Not even the close button may remain, since the slot has nothing to close or raise.
        Assert.DoesNotContain(Slots[0].Object.GetComponentsInChildren<KitButton>(), button => button.Object.IsActive);
    }

    [Fact]
    public void Without_an_empty_slot_an_artifact_cant_be_placed_from_the_list_of_all_artifacts()
    {
        PlaceArtifacts(count: 6);
        // The hero's book isn't among the six that PlaceArtifacts has used, so it is the one
        // artifact that waits for a slot.
        UserArtifactInfo book = Buy(HerosBook);
        OpenTab(eMainMenu.Artifact);

        Tab.Touch(OwnedArtifacts);
        ChooseInList(book);

        Assert.Equal(Locale.Text(NoSlotIsEmpty), ShownMessage);
        Assert.False(book.allocated);
    }

    [Fact]
    public void Without_an_empty_slot_an_artifact_can_still_replace_another_one()
    {
        PlaceArtifacts(count: 6);
        UserArtifactInfo book = Buy(HerosBook);
        OpenTab(eMainMenu.Artifact);

        ChooseFor(Slots[2], book);

        Assert.Same(book, Slots[2].artifact);
        // Still six: the artifact that was in the third slot has been taken out of use, not kept
        // as a seventh without a slot.
        Assert.Equal(6, PlacedArtifacts.Count);
    }

    [Fact]
    public void The_shop_says_how_many_slots_are_empty()
    {
        PlaceArtifacts(count: 4);

        OpenWindow(eWindowType.ArtifactShop);

        Assert.Contains(Locale.Text(CountOfEmptySlots, 2), Window.GetVisibleTexts());
    }

    /// <summary>
    /// An empty slot counts as null, so a comparison also checks where the gaps are.
    /// </summary>
    static IEnumerable<eArtifactType?> ArtifactsInFirstSlots => Slots.Take(4).Select(slot => slot.artifact?.artifactType);

    /// <summary>
    /// Marks the artifact as the player's own without the shop, so no eggs or jewels are needed or
    /// taken.
    /// </summary>
    static UserArtifactInfo Buy(eArtifactType type)
    {
        UserArtifactInfo artifact = Artifacts.GetArtifact(type);
        artifact.MarkAsPurchased();
        return artifact;
    }

    /// <summary>
    /// No slot is named here. Artifacts placed this way fill the tab from its first slot on, in the
    /// order of the calls.
    /// </summary>
    static UserArtifactInfo BuyAndPlace(eArtifactType type)
    {
        UserArtifactInfo artifact = Buy(type);
        artifact.SetAllocated(true);
        return artifact;
    }

    /// <summary>Gives the player some artifacts and uses them. The swift boots and the hero's book aren't among the first eight.</summary>
    static void PlaceArtifacts(int count)
    {
        // Takes only from artifacts that aren't bought yet, so one that a test has bought before
        // isn't counted among them.
        foreach (UserArtifactInfo artifact in Artifacts.GetUnPurchasedArtifactList().Take(count))
            BuyAndPlace(artifact.artifactType);
    }

    /// <summary>Uses some artifacts, but neither the ancient scroll nor the swift boots.</summary>
    static void PlaceArtifactsOtherThanScroll(int count)
    {
        // Five at most: a larger count would place no more than these.
        eArtifactType[] others = [PiggyBank, SilverDrop, AncientSword, AncientBow, AncientStaff];
        foreach (eArtifactType type in others.Take(count))
            BuyAndPlace(type);
    }

    /// <summary>Opens the shop, and returns the row that sells an artifact.</summary>
    static ListRow FindOffer(eArtifactType type)
    {
        // Opens the shop anew, so whatever it should react to has to be given to the player before
        // the call.
        OpenWindow(eWindowType.ArtifactShop);
        return Window.Find<ListRow>(Artifacts.GetArtifact(type).GetName());
    }

    /// <summary>Raises a hero of the party to a level that is possible only with the hero's book, and opens the artifact tab.</summary>
    static Hero RaiseHeroWithBook()
    {
        // The callers place the book first. The hero comes from the formation in use, so the loss
        // of levels reaches him at once.
        Hero hero = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0];
        hero.SetLevel(LevelWithBook);
        OpenTab(eMainMenu.Artifact);
        Wait(seconds: 0.5f);
        return hero;
    }

    /// <summary>Removes the artifact in the first slot, or replaces it with another one.</summary>
    static void TakeOutFirstArtifact(string change)
    {
        // The scroll is bought only for a replacement. In both cases the slot keeps its artifact
        // until the player has answered the question, if there is one.
        if (change == "removed")
            Slots[0].Touch("close");
        else
            ChooseFor(Slots[0], Buy(AncientScroll));
    }

    /// <summary>Opens the shop, in which the arrow of the mission must point at something.</summary>
    static void OpenShopAndFollowArrow()
    {
        Tab.Touch(Captions.ArtifactShop);
        Wait(seconds: 1f);
        Assert.True(SelectArrow.Instance.IsShown());
        // An arrow that is shown could still be the one on the tab. Its parent tells that it is
        // now in the shop window.
        Assert.Same(Window, SelectArrow.Instance.Object.Parent);
    }

    /// <summary>Opens the list of artifacts for a slot, and chooses one.</summary>
    static void ChooseFor(ArtifactSlot slot, UserArtifactInfo artifact)
    {
        // The first cell opens the list whether the slot is empty or filled, so this serves to
        // fill a slot as well as to replace its artifact.
        Touch(slot.Object.GetComponentsInChildren<ItemCell>().First());
        ChooseInList(artifact);
    }

    /// <summary>Chooses one of the artifacts that aren't in a slot.</summary>
    static void ChooseInList(UserArtifactInfo artifact)
    {
        // The list needs time to open before its row can be found, and the slots need time
        // afterwards, because callers read them immediately.
        Wait(seconds: 0.6f);
        Window.Find<ListRow>($"{artifact.GetName()} {Phrase.ShortLevel(artifact.level)}").Touch(Place);
        Wait(seconds: 0.5f);
    }
}
