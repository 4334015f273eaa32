/*
 * Checks the text and the buttons of the windows about items, by opening a window for a prepared
 * item and comparing what it writes with short notations such as "{Staff B+2}". The constructor
 * fixes the language and the player's limit, on which the expected texts and goals depend. Windows
 * that take time are watched at chosen moments before and after their halfway point and their end,
 * and chance is replaced by queued values where a success is needed. Buttons are told apart by two
 * properties: whether they look enabled and whether they react to a touch, since some look
 * disabled but still explain what is missing.
 */
using static Vellicor.Game.Tests.ItemTexts;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>
/// What the windows about items show: materials, chances, and which buttons can be used. <see cref="ScreenText"/> explains how items are written down here.
/// </summary>
public sealed class WindowTextTests : ItemWindowPlay
{
    /// <summary>
    /// Shown when the item's grade allows no higher level, whatever the player's own limit is.
    /// </summary>
    const string AtHighestLevel = "강화 레벨이 최대치입니다.";
    /// <summary>
    /// Contains the limit itself, 6, so it must change together with the limit that the constructor
    /// sets.
    /// </summary>
    const string AtPlayersLimit = "최대 아이템 강화 한계 레벨(6 레벨)에 도달했습니다.";
    /// <summary>
    /// FirstSuccess names the level that is reached. It fits the staff of AddStaffWithMaterials,
    /// which goes from level 2 to 3.
    /// </summary>
    const string EmptyLog = "로그가 없습니다.", FirstSuccess = "[성공] +3", HasSucceeded = "아이템 강화가 성공했습니다.";
    /// <summary>
    /// The window writes KeptByFilter with a colon and the number of items behind it.
    /// </summary>
    const string NothingToDismantle = "분해할 아이템이 없습니다.", KeptByFilter = "필터가 남겨 둔 아이템";

    /// <summary>What the window says that raises the level up to which the player can reinforce items.</summary>
    const string LimitCantBeRaised = "업그레이드 할 수 없습니다.", LimitIsRaised = "업그레이드되었습니다.",
        LevelsOfWornItems = "현재 아이템 강화 레벨 합계", NeededLevelsOfWornItems = "필요한 아이템 강화 레벨 합계";

    /// <summary>What the details of a bow and of the jewel in its socket say, see <see cref="AddBowWithJewel"/>.</summary>
    const string BattlePowerOfBow = "전투력 202", AttackOfBow = "공격력 202", EnchantmentOfBow = "피어싱(하급)",
        AttackOfJewel = "공격력: 920 (등급: 9.2/10)", StaminaOfJewel = "체력: 1,380 (등급: 9.2/10)";

    /// <summary>The first lines of an item's details.</summary>
    const string KindOfBow = "아이템 유형 장비-무기(활)", KindOfEssence = "아이템 유형 재료", KindOfScroll = "아이템 유형 소모품(마법 부여 양피지)",
        GradeC = "품질 등급 C 등급", Level5 = "강화 레벨 +5";

    /// <summary>Kinds of items that a synthesis can use up.</summary>
    const string Weapon = "무기", Armour = "방어구", Accessory = "장신구", Rune = "룬";

    /// <summary>Titles and rows of lists from which the player chooses an item.</summary>
    const string ChooseJewelForSocket = "소켓 장착 아이템 선택", ChooseItemForCube = "아이템 선택", AttackOfEpicJewel = "공격력 230",
        ChooseScroll = "마법 양피지 선택", NoScroll = "마법 양피지가 인벤토리에 없습니다.";

    /// <summary>Captions that occur only here.</summary>
    const string StopAttempts = "연속 강화 취소", Enchant = "마법 부여@버튼", ShowLevels = "업그레이드 정보", ReinforceJewel = "보석 강화";

    /// <summary>Headings of slots in the magic cube.</summary>
    const string SourceSlot = "이전할 아이템", TargetSlot = "대상 아이템", JewelSlot = "재료";

    /// <summary>What the magic cube says about its recipes.</summary>
    const string GivesOneCrystal = "정화된 수정 아이템을 1개 획득합니다.", SourceLosesAllLevels = "이전한 아이템의 강화 레벨은 0이 됩니다.";

    /// <summary>How a progress bar is written down.</summary>
    const string ProgressBar = "...";

    public WindowTextTests()
    {
        // The expected texts are Korean, so the game has to use this language before a window is
        // opened.
        const int korean = 1;
        GameOption.SetOptionValue(eOptionType.GameLanguage, korean);
        // This is a step and not the level itself. The next step allows level 9, see the test that
        // raises the limit.
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 1;    // up to level 6
    }

    [Fact]
    public void The_window_for_reinforcing_names_the_next_level_the_materials_and_the_chance()
    {
        // The staff goes from level 2 to 3. In the notation, x50 is what the player owns and ×7
        // what the attempt takes.
        ItemInfo staff = AddStaffWithMaterials();

        OpenReinforcing(staff);

        Window.AssertShows("{Staff B+2} {Staff B+3}", "{Essence B x50} ×7", "{Metal B x50} ×7", "76%");
        AssertEnabled(Captions.Reinforce, Captions.OpenRepeatedReinforcing);
    }

    [Fact]
    public void Blessing_jewels_can_be_added_to_an_attempt()
    {
        // At first no jewel is added, so there is none to take away. After Max, none can be added,
        // and just the way back is open.
        Own(BlessingJewel, A, count: 20);

        OpenReinforcing(AddStaffWithMaterials());
        AssertEnabled("plus", Captions.Max);
        AssertDisabled("minus");

        Touch(Captions.Max);
        AssertEnabled("minus");
        AssertDisabled("plus", Captions.Max);
    }

    [Fact]
    public void A_failed_attempt_makes_the_next_one_more_likely_to_succeed()
    {
        ItemInfo staff = AddStaffWithMaterials();
        // One earlier failure adds 4 percentage points to the 76% of a staff of grade B at level
        // 2, which makes 80%. The window also names the bonus by itself.
        staff.failedCount = 1;

        OpenReinforcing(staff);

        Window.AssertShows("80% (+4%)");
    }

    [Fact]
    public void Without_materials_the_buttons_for_reinforcing_only_say_that_some_are_missing()
    {
        // The player gets the staff but no materials, so the window shows 0 of the 5 essences and
        // 0 of the 3 metals that grade A takes at level 0.
        OpenReinforcing(Own(Staff, A));

        Window.AssertShows("{Essence A x0} ×5", "{Metal A x0} ×3");
        AssertOnlySaysWhyNot(Captions.Reinforce);
        AssertOnlySaysWhyNot(Captions.OpenRepeatedReinforcing);
    }

    [Fact]
    public void An_item_at_the_highest_level_of_its_grade_cant_be_reinforced()
    {
        // Grade B ends at level 5, below the player's limit of 6. It is thus the grade that stops
        // the item, and no button for a higher limit is expected.
        ItemInfo bow = Own(Bow, B, level: 5);

        OpenReinforcing(bow);
        Window.AssertShows(AtHighestLevel);
        AssertDisabled(Captions.Reinforce, Captions.OpenRepeatedReinforcing);

        OpenRepeatedReinforcing(bow);
        Window.AssertShows(AtHighestLevel);
        AssertDisabled(Captions.ReinforceRepeatedly);
    }

    [Fact]
    public void At_the_players_own_limit_a_button_leads_to_a_higher_one()
    {
        // Level 6 equals the player's limit, while grade S allows more. So the text speaks of the
        // limit, and the button that raises it can be used. Both windows for reinforcing must
        // agree on that.
        ItemInfo bow = Own(Bow, S, level: 6);

        OpenReinforcing(bow);
        Window.AssertShows(AtPlayersLimit);
        AssertEnabled(Captions.RaiseReinforceLimit);
        AssertDisabled(Captions.Reinforce, Captions.OpenRepeatedReinforcing);

        OpenRepeatedReinforcing(bow);
        Window.AssertShows(AtPlayersLimit);
        AssertEnabled(Captions.RaiseReinforceLimit);
        AssertDisabled(Captions.ReinforceRepeatedly);
    }

    /// <summary>
    /// OpenReinforcing doesn't close the window in between, so the same window changes from one
    /// item to the other and back. Whatever belongs to the previous item, its materials or its
    /// reason, must vanish in both directions.
    /// </summary>
    [Fact]
    public void The_window_for_reinforcing_shows_either_materials_or_why_an_item_cant_get_a_higher_level()
    {
        ItemInfo staff = AddStaffWithMaterials();
        ItemInfo bow = Own(Bow, S, level: 6);

        OpenReinforcing(staff);
        Window.AssertShows("Essence");
        OpenReinforcing(bow);
        Window.AssertHides("Essence");
        Window.AssertShows(AtPlayersLimit);

        OpenReinforcing(staff);
        Window.AssertShows("Essence");
        Window.AssertHides(AtPlayersLimit);
    }

    [Fact]
    public void Repeated_reinforcing_begins_with_the_highest_level_of_the_grade_as_its_goal_and_an_empty_log()
    {
        OpenRepeatedReinforcing(AddStaffWithMaterials());

        // The goal is 5, where grade B ends, and not the player's limit of 6.
        Assert.Equal(5, Goal.Value);
        Window.AssertShows("{Staff B+2} {Staff B+3}", "{Essence B x50} ×7", EmptyLog);
        AssertEnabled(Captions.ReinforceRepeatedly);
    }

    [Fact]
    public void For_an_item_that_nobody_needs_the_goal_is_the_players_limit()
    {
        const int playersLimit = 6;
        // Without a party no hero could wear the staff. Its grade S allows more than level 6, so
        // the player's limit sets the goal.
        DismissParty();    // Nobody needs a staff.

        OpenRepeatedReinforcing(Own(Staff, S));

        Assert.Equal(playersLimit, Goal.Value);
    }

    /// <summary>
    /// The button must react to a touch in order to say what is missing, but no attempt may begin.
    /// </summary>
    [Fact]
    public void Without_materials_repeated_reinforcing_doesnt_start()
    {
        OpenRepeatedReinforcing(Own(Staff, A));

        Window.AssertShows("{Essence A x0} ×5");
        AssertOnlySaysWhyNot(Captions.ReinforceRepeatedly);
    }

    [Fact]
    public void While_an_attempt_runs_only_the_button_that_stops_it_can_be_used()
    {
        OpenRepeatedReinforcing(AddStaffWithMaterials());

        // The first call starts the attempts. After 0.4 of the second that an attempt with grade B
        // takes, the first one is still running.
        GetWindow<RepeatedReinforcing>().StartOrStopAttempts();
        Wait(seconds: 0.4f);

        AssertEnabled(StopAttempts);
        // The stepper for the goal must not change during a series, and neither may the player
        // leave through a button to a shop.
        AssertDisabled("minus", "plus");
        Assert.All(Window.GetComponentsInChildren<KitButton>().Where(button => button.Icon?.SpriteName == "shop"), shopButton => Assert.False(shopButton.IsEnabled));
    }

    [Fact]
    public void After_a_success_the_window_shows_the_next_level_and_what_it_costs()
    {
        ItemInfo staff = AddStaffWithMaterials();
        OpenRepeatedReinforcing(staff);

        // The success raises the staff from 2 to 3, so the window must now offer level 4 without
        // being opened again.
        ReinforceOnce();

        Window.AssertShows("{Staff B+3} {Staff B+4}");
        Window.AssertShows("{Essence B x43} ×8");    // Seven of fifty essences are used up, and now eight are needed.
    }

    [Fact]
    public void The_log_of_attempts_is_empty_when_the_window_is_opened_again()
    {
        ItemInfo staff = AddStaffWithMaterials();
        OpenRepeatedReinforcing(staff);
        ReinforceOnce();
        // Proves that the log had an entry, so that its being empty afterwards means something.
        Window.AssertShows(FirstSuccess);

        OpenRepeatedReinforcing(staff);

        Window.AssertShows(EmptyLog);
    }

    /// <summary>
    /// The duration depends on the grade, and the moments are fractions of it. With 1 second, the
    /// test looks after 0.4, 0.6 and 1.1 seconds; with 3 seconds, after 1.2, 1.8 and 3.3. That is
    /// before the middle, after it and after the end.
    /// </summary>
    [Theory]
    //          grade  seconds
    [InlineData(B,     1f)]
    [InlineData(S,     3f)]    // A precious item keeps the player in suspense.
    public void An_attempt_can_be_cancelled_in_its_first_half_and_then_shows_how_it_ends(eItemQuality quality, float seconds)
    {
        ItemInfo staff = Own(Staff, quality);
        // Materials must have the grade of the item, so they are chosen by the row and not taken
        // from AddStaffWithMaterials.
        Own(Essence, quality, count: 50);
        Own(Metal, quality, count: 50);
        // The value must be queued before the window opens. A draw of 0 lies below every chance
        // above zero, so the attempt succeeds.
        play.World.Random.QueueValues(0f);    // a success

        OpenWindow(eWindowType.ReinforceProgress, new ReinforceAttempt(staff, staff, BlessingJewelCount: 0));

        Wait(0.4f * seconds);
        Window.AssertShows(ProgressBar);
        AssertEnabled(Captions.Cancel);
        Wait(0.2f * seconds);
        // From the middle on the attempt can't be stopped any more, although its outcome isn't
        // shown yet.
        AssertDisabled(Captions.Cancel);
        Wait(0.5f * seconds);
        Window.AssertShows(HasSucceeded);
        AssertEnabled(Captions.OK);
    }

    [Fact]
    public void While_an_attempt_runs_the_player_sees_its_chance()
    {
        ItemInfo staff = AddStaffWithMaterials();

        OpenWindow(eWindowType.ReinforceProgress, new ReinforceAttempt(staff, staff, BlessingJewelCount: 0));

        // The same chance as in the window for reinforcing, for the same staff and without
        // blessing jewels.
        Window.AssertShows("76%");
    }

    [Fact]
    public void While_an_attempt_runs_the_outcome_of_the_last_one_isnt_shown_any_more()
    {
        ItemInfo staff = AddStaffWithMaterials();
        play.World.Random.QueueValues(0f);    // a success
        OpenWindow(eWindowType.ReinforceProgress, new ReinforceAttempt(staff, staff, BlessingJewelCount: 0));
        // An attempt with grade B ends after 1 second, so its success is on the screen now. The
        // check makes sure that there is something which could be left over.
        Wait(seconds: 1.1f);
        Window.AssertShows(HasSucceeded);

        CloseWindows();
        OpenWindow(eWindowType.ReinforceProgress, new ReinforceAttempt(staff, staff, BlessingJewelCount: 0));

        Window.AssertHides(HasSucceeded);
    }

    /// <summary>
    /// The log writes the chance and the bonus without a space between them, unlike the window for
    /// reinforcing. With no earlier failure there is no bracket at all.
    /// </summary>
    [Theory]
    //          failures  chance
    [InlineData(0,        "76%")]
    [InlineData(1,        "80%(+4%)")]
    public void The_log_of_attempts_names_their_chance_and_what_earlier_failures_add_to_it(int failures, string chance)
    {
        ItemInfo staff = AddStaffWithMaterials();
        staff.failedCount = failures;
        OpenRepeatedReinforcing(staff);

        ReinforceOnce();

        Window.AssertShows(chance);
    }

    [Fact]
    public void A_random_item_is_a_surprise_until_it_is_made()
    {
        // The production has no finished item at first, so the window can't show one. The checks
        // come after 0.4, 0.6 and 1.1 seconds of the one second that it takes: before the middle,
        // after it and after the end.
        MakeRandomItemInOneSecond(result: Sword);

        Wait(seconds: 0.4f);
        Window.AssertHides("Sword");
        AssertEnabled(Captions.Cancel);
        Wait(seconds: 0.2f);
        // The item stays secret in the second half too, when the player can no longer cancel.
        Window.AssertHides("Sword");
        AssertDisabled(Captions.Cancel);
        Wait(seconds: 0.5f);
        Window.AssertShows("{Sword C}", GetItem(Sword, C).GetItemName(needShort: false));
        AssertEnabled(Captions.OK);
    }

    [Fact]
    public void While_an_item_is_made_the_last_one_isnt_shown_any_more()
    {
        // The first item must really be shown before the second production begins; otherwise its
        // absence would prove nothing.
        MakeRandomItemInOneSecond(result: Sword);
        Wait(seconds: 1.1f);
        Window.AssertShows("{Sword C}");

        MakeRandomItemInOneSecond(result: Bow);
        Wait(seconds: 0.1f);

        Window.AssertHides("Sword");
    }

    [Fact]
    public void A_random_item_is_made_without_the_items_of_the_last_promotion_on_the_screen()
    {
        // A promotion fills two cells, the item before and after. A random item uses neither of
        // them in the same way, so the staff must be gone when the next production begins.
        PromoteInOneSecond(GetItem(Staff, C), result: GetItem(Staff, B));
        Wait(seconds: 1.1f);

        MakeRandomItemInOneSecond(result: Sword);
        Wait(seconds: 0.1f);

        Window.AssertHides("Staff");
    }

    [Fact]
    public void A_promotion_shows_from_the_beginning_what_the_item_becomes()
    {
        // The result is known beforehand, so both cells are filled from the start, in contrast to
        // a random item. Just the button has to wait until the second is over.
        PromoteInOneSecond(GetItem(Sword, C), result: GetItem(Sword, B));

        Wait(seconds: 0.5f);
        Window.AssertShows("{Sword C} {Sword B}", ProgressBar);
        Window.AssertHides("{}");    // the cell for a random item
        AssertDisabled(Captions.OK);

        Wait(seconds: 0.6f);
        AssertEnabled(Captions.OK);
    }

    [Fact]
    public void The_button_says_when_a_finished_item_comes_by_mail()
    {
        // A production that is sent by mail has another caption on its last button. It is there
        // from the beginning, but reacts after the end of the second.
        MakeForMailInOneSecond(GetItem(Sword, A));

        Wait(seconds: 0.5f);
        AssertDisabled(Captions.ClaimByMail);

        Wait(seconds: 0.6f);
        AssertEnabled(Captions.ClaimByMail);
        Window.AssertShows("{Sword A}");
    }

    [Fact]
    public void If_the_party_wears_too_weak_items_to_raise_the_players_limit_the_window_says_how_strong_they_must_be()
    {
        // Nobody wears a reinforced item, so the sum is 0 of the 120 levels that the first raise
        // requires.
        OpenWindow(eWindowType.ReinforceLimit);

        Window.AssertShows(LimitCantBeRaised, $"{LevelsOfWornItems}: 0", $"{NeededLevelsOfWornItems}: 120");
    }

    [Fact]
    public void Once_the_party_wears_strong_items_the_window_raises_the_players_limit()
    {
        // One sword of level 120 alone reaches the needed sum. It is worn by the first hero of the
        // formation in use, since the levels of items in the bag don't count.
        Hero hero = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0];
        hero.Wear(Own(Sword, S, level: 120));

        OpenWindow(eWindowType.ReinforceLimit);
        // Raising the limit takes about two seconds. After one of them the bar still runs and
        // there is no button yet; after 2.1 the new limit and OK appear.
        Wait(seconds: 1f);
        Window.AssertShows(ProgressBar);
        Window.AssertHides(Captions.OK);

        Wait(seconds: 1.1f);
        Window.AssertShows(LimitIsRaised, "6 → 9");
        AssertEnabled(Captions.OK);
    }

    [Fact]
    public void The_details_of_gear_show_its_stats_its_enchantment_and_the_jewel_in_its_socket()
    {
        // The bow combines grade, level, enchantment and socket, so a single window must show all
        // parts next to each other.
        SceneObject details = OpenDetails(AddBowWithJewel());

        details.AssertShows("{Bow C+5}", BattlePowerOfBow, AttackOfBow);
        details.AssertShows(EnchantmentOfBow);
        details.AssertShows("{LegendJewel0 S}", AttackOfJewel, StaminaOfJewel);
    }

    /// <summary>
    /// Facts that an item doesn't have are left out of its row: a material has no level, and the
    /// scroll is checked by its kind alone.
    /// </summary>
    [Theory]
    //          item               grade  level  facts
    [InlineData(Bow,               C,     5,     KindOfBow, GradeC, Level5)]
    [InlineData(Essence,           C,     0,     KindOfEssence, GradeC)]
    [InlineData(MagicScrollSplash, S,     0,     KindOfScroll)]
    public void The_details_of_an_item_begin_with_its_kind_its_grade_and_its_level(eItemID id, eItemQuality grade, int level, params string[] facts) =>
        OpenDetails(Own(id, grade, level: level)).AssertShows(facts);

    [Theory]
    [InlineData(Essence,           C)]
    [InlineData(MagicScrollSplash, S)]
    public void The_details_of_a_material_or_a_scroll_say_what_it_is_good_for(eItemID id, eItemQuality grade)
    {
        ItemInfo item = Own(id, grade);

        SceneObject details = OpenDetails(item);

        // The expected text comes from the item itself, so a changed description doesn't break the
        // test.
        Assert.Contains(item.tooltip, details.Read());
    }

    [Fact]
    public void The_details_of_a_locked_item_show_a_lock()
    {
        ItemInfo sword = Own(Sword, C);
        // The lock is set directly on the item, before its details are opened.
        sword.itemLock = true;

        SceneObject details = OpenDetails(sword);

        Assert.True(details.ShowsSprite("lock"));
    }

    /// <summary>
    /// A row names the complete set: a missing button fails the test, and so does one of the list
    /// below that shouldn't be there.
    /// </summary>
    [Theory]
    //          item               grade  buttons
    [InlineData(Essence,           C,     new[] { Captions.Convert, Captions.Dismantle })]
    [InlineData(Bow,               C,     new[] { Captions.Reinforce, Captions.Promote, Captions.Synthesize, Enchant, ShowLevels, Captions.Dismantle, Captions.Equip })]
    [InlineData(RareRune1,         B,     new[] { Captions.Reinforce, Captions.Promote, Captions.Synthesize, ShowLevels, Captions.Dismantle, Captions.Equip })]
    [InlineData(MagicScrollSplash, S,     new[] { Captions.Discard })]
    public void The_details_of_an_item_offer_what_can_be_done_with_it(eItemID id, eItemQuality grade, string[] buttons)
    {
        SceneObject details = OpenDetails(Own(id, grade));

        // Every caption that a row may expect must be in this list. A new button has to be added
        // here, or it isn't compared.
        string[] allButtons =
        [
            Captions.Convert, Captions.Reinforce, Captions.Promote, Captions.Synthesize, Enchant, ShowLevels, Captions.Dismantle, Captions.Discard, Captions.Equip,
        ];
        // Buttons that exist but are inactive don't count as offered. Both sides are sorted, so
        // the order on the screen doesn't matter.
        Assert.Equal(buttons.Order(), allButtons.Where(button => details.GetComponentsInChildren<KitButton>().Any(shown => shown.Object.IsActive && shown.HasCaption(button))).Order());
    }

    /// <summary>
    /// A hyphen stands in place of a number where the step is impossible. The ring has no higher
    /// grade, so promotion and synthesis have none, but it can still gain levels. The rune is at
    /// level 5, where grade B ends, so it is the other way round.
    /// </summary>
    [Theory]
    //          item       grade  level  reinforcing  promotion  synthesis
    [InlineData(Bow,       C,     0,     "4",         "4",       "1")]
    [InlineData(RingMage,  S,     0,     "4",         "-",       "-")]    // the highest grade
    [InlineData(RareRune1, B,     5,     "-",         "8",       "2")]    // the highest level of its grade
    public void The_buttons_for_an_item_name_how_many_materials_they_take(eItemID id, eItemQuality grade, int level, string reinforcing, string promotion, string synthesis)
    {
        SceneObject details = OpenDetails(Own(id, grade, level: level));

        Assert.Contains(reinforcing, details.FindButton(Captions.Reinforce).Object.GetVisibleTexts());
        Assert.Contains(promotion, details.FindButton(Captions.Promote).Object.GetVisibleTexts());
        Assert.Contains(synthesis, details.FindButton(Captions.Synthesize).Object.GetVisibleTexts());
    }

    [Fact]
    public void Only_weapons_can_be_enchanted()
    {
        Assert.True(OpenDetails(Own(Bow, C)).FindButton(Enchant).IsEnabled);
        // The ring's button is present but disabled. For sockets it is different: their button
        // isn't shown on a ring at all.
        Assert.False(OpenDetails(Own(RingMage, S)).FindButton(Enchant).IsEnabled);
    }

    [Fact]
    public void Only_weapons_and_armour_can_get_a_socket()
    {
        OpenDetails(Own(Bow, C)).AssertShows(Captions.CreateSocket);
        OpenDetails(Own(RingMage, S)).AssertHides(Captions.CreateSocket);
    }

    [Fact]
    public void A_rune_for_an_empty_slot_has_a_mark_on_the_button_that_puts_it_there()
    {
        // No hero has a rune in that slot, so putting this one there is an improvement, which the
        // mark points out.
        KitButton button = OpenDetails(Own(RareRune1, B)).FindButton(Captions.Equip);

        Assert.True(button.IsEnabled);
        Assert.True(button.Object.ShowsMark());
    }

    [Fact]
    public void An_item_with_a_jewel_offers_to_improve_the_jewel_or_to_take_it_out()
    {
        // The socket is occupied, so the details offer its jewel's buttons.
        SceneObject details = OpenDetails(AddBowWithJewel());

        Assert.True(details.FindButton(ReinforceJewel).IsEnabled);
        Assert.True(details.FindButton(Captions.RemoveJewel).IsEnabled);
    }

    [Fact]
    public void On_the_world_map_only_the_items_of_the_storage_can_be_dismantled()
    {
        // The bow is in the bag and the flowers are in the storage. While the map is open, the
        // button depends on where the item lies and not on what it is.
        ItemInfo bow = Own(Bow, C);
        WorldMap.Instance.Init();
        OpenTab(eMainMenu.WorldMap);
        Storage.AddItem(ItemData.Instance.GetItem(Flower1), 7);

        OpenDetails(bow).AssertHides(Captions.Dismantle);

        // The flowers are the only stack in the storage, so they are at index 0.
        SceneObject details = OpenDetails(Storage.GetItems()[0]);
        details.AssertShows("{Flower1 C x7}");
        Assert.True(details.FindButton(Captions.Dismantle).IsEnabled);
    }

    [Fact]
    public void The_window_for_a_promotion_shows_the_next_grade_and_whether_the_stones_suffice()
    {
        // Four stones of grade C are exactly what the hat needs. The new item is written without a
        // level, so the +5 isn't carried over.
        Own(PromotionStone, C, count: 4);

        OpenWindow(eWindowType.ItemPromotion, Own(PlateHat, C, level: 5));
        Window.AssertShows("{PlateHat C+5} {PlateHat B}", "{PromotionStone C x4} ×4");
        AssertEnabled(Captions.Promote);

        // A rune becomes another item with its grade, RareRune1 turns into EpicRune1. The stones
        // of grade C don't count for it: it takes 8 of grade B, of which there are 0.
        OpenWindow(eWindowType.ItemPromotion, Own(RareRune1, B, level: 5));
        Window.AssertShows("{RareRune1 B+5} {EpicRune1 A}", "{PromotionStone B x0} ×8");
        AssertOnlySaysWhyNot(Captions.Promote);
    }

    [Fact]
    public void The_window_for_a_synthesis_asks_for_a_second_item()
    {
        // The material suffices (1 of 1), so the missing second item is the only reason why the
        // synthesis can't begin. The plus button leads to the choice of that item.
        Own(SynthesisMaterial, C);

        OpenWindow(eWindowType.ItemSynthesis, Own(PlateHat, C, level: 5));

        Window.AssertShows("{PlateHat C+5} {PlateHat B}", "{SynthesisMaterial C x1} ×1");
        AssertEnabled("plus");
        AssertOnlySaysWhyNot(Captions.Synthesize);
    }

    [Theory]
    [InlineData(Sword,     Weapon)]
    [InlineData(PlateHat,  Armour)]
    [InlineData(RingMage,  Accessory)]
    [InlineData(RareRune1, Rune)]
    public void The_window_for_a_synthesis_says_of_which_kind_and_level_the_second_item_must_be(eItemID id, string kind)
    {
        // The required level is that of the first item, hence the +5 behind the kind.
        OpenWindow(eWindowType.ItemSynthesis, Own(id, B, level: 5));

        Window.AssertShows($"{kind}(+5)");
    }

    [Fact]
    public void The_filter_for_dismantling_says_whether_its_grades_apply_to_all_items_or_to_runes()
    {
        // The first text is also the beginning of the second. What tells the two states apart is
        // therefore whether the text about runes is shown.
        const string gradesOfItems = "아이템 품질", gradesOfRunes = "아이템 품질(룬)", advancedFilter = "고급 설정 사용";
        OpenWindow(eWindowType.DismantlingFilter);
        Window.AssertShows(gradesOfItems);
        Window.AssertHides(gradesOfRunes);

        Touch(Window.Find<Button>(advancedFilter));

        Window.AssertShows(gradesOfRunes);
    }

    [Fact]
    public void The_window_for_dismantling_lists_the_items_that_the_filter_chooses_with_what_they_give()
    {
        // Without a party the sword is of no use to anyone, which lets the filter choose it. Grade
        // C is among the grades that it dismantles at first.
        DismissParty();
        Own(Sword, C, level: 1);

        OpenDismantling();

        Window.AssertShows("{Sword C+1} 6");    // six essences
        AssertEnabled(Captions.DismantleItems);
    }

    [Fact]
    public void Without_an_item_to_dismantle_the_window_says_so()
    {
        DismissParty();

        OpenDismantling();

        Window.AssertShows(NothingToDismantle);
        AssertDisabled(Captions.DismantleItems);
        // The bag has nothing that another filter could release, so a mark would lead the player
        // astray.
        Assert.False(IsFilterMarked);
    }

    [Fact]
    public void If_the_filter_keeps_all_items_the_window_for_dismantling_counts_them_and_a_mark_leads_to_the_filter()
    {
        DismissParty();
        // Grade B is one that the filter keeps at first, so the list is empty although the bag
        // isn't. The number and the mark tell the player why.
        Own(Sword, B);

        OpenDismantling();

        Window.AssertShows(NothingToDismantle, $"{KeptByFilter}: 1");
        AssertDisabled(Captions.DismantleItems);
        Assert.True(IsFilterMarked);
    }

    [Fact]
    public void If_the_filter_keeps_the_useless_rings_that_fill_the_bag_a_mark_leads_to_the_filter()
    {
        DismissParty();    // Nobody needs a ring.
        // The sword has to be added before the rings fill the bag. It gives the list one entry, so
        // the mark isn't caused by an empty list but by the many rings of grade B that the filter
        // keeps.
        Own(Sword, C, level: 1);
        FillBag(RingMage, B);

        OpenDismantling();

        AssertEnabled(Captions.DismantleItems);
        Assert.True(IsFilterMarked);
    }

    [Fact]
    public void A_mark_shows_that_a_synthesis_should_use_up_the_sword_without_a_socket()
    {
        ItemInfo wornSword = LetOnlyKnightWearSword();
        // Both candidates are weapons of the same grade and level as the worn sword, so both may
        // be used up. The socket makes the second one too valuable to be recommended. Their
        // different names let FindRow tell them apart.
        ItemInfo swordWithoutSocket = Own(Sword, B, level: 5);
        ItemInfo swordWithSocket = Own(AssassinSword, B, level: 5);
        swordWithSocket.MakeSocket();

        OpenWindow(eWindowType.ItemSynthesis, wornSword).Touch("plus");    // opens the list of swords that can be used up
        Wait(seconds: 0.3f);

        Assert.True(FindRow(swordWithoutSocket).Object.ShowsMark());
        Assert.False(FindRow(swordWithSocket).Object.ShowsMark());
    }

    [Fact]
    public void The_list_of_jewels_for_a_socket_says_what_they_are_for_and_how_good_they_are()
    {
        Own(EpicJewel0, A);
        ItemInfo sword = Own(Sword, S);
        sword.MakeSocket();
        // The next call works on the item whose details are open, so they must be opened first,
        // and the socket must exist before that.
        OpenDetails(sword);

        ItemDetails.Instance.InsertOrRemoveSocketJewel();

        Window.AssertShows(ChooseJewelForSocket, AttackOfEpicJewel);
    }

    [Fact]
    public void The_list_of_jewels_for_the_magic_cube_says_how_good_they_are()
    {
        Own(EpicJewel0, A);
        OpenWindow(eWindowType.MagicCube);
        Wait(seconds: 0.4f);
        // The recipe has to be chosen before a slot is touched, since it decides which slots there
        // are and what they take.
        Touch(Window.Find<KitButton>(ExchangeJewels));

        Touch(Window.GetComponentsInChildren<CubeSlot>().First());

        Window.AssertShows(ChooseItemForCube, AttackOfEpicJewel);
    }

    [Fact]
    public void An_empty_list_of_scrolls_for_a_weapon_says_that_the_bag_contains_none()
    {
        // The bag contains no scroll, so the list opens with its title and the explanation instead
        // of rows.
        OpenDetails(Own(Sword, S));

        ItemDetails.Instance.OnClick_Enchant();

        Window.AssertShows(ChooseScroll, NoScroll);
    }

    /// <summary>
    /// The player owns nothing that the recipes need. So materials are shown with x0, slots with
    /// their headings alone, and the button says why it doesn't work.
    /// </summary>
    [Theory]
    //          recipe          slots or materials                                               price
    [InlineData(MakeCrystals,   new[] { "{SmudgedCrystal A x0} ×10", "{MagicPowder A x0} ×20" }, 100)]
    [InlineData(TransferLevels, new[] { $"{SourceSlot} {TargetSlot}" },                          1000)]
    [InlineData(ExchangeJewels, new[] { $"{JewelSlot} {JewelSlot} {JewelSlot} {JewelSlot}" },    200_000)]
    public void The_cube_shows_what_the_chosen_recipe_takes(string recipe, string[] slotsAndMaterials, long price)
    {
        OpenWindow(eWindowType.MagicCube);
        Wait(seconds: 0.4f);

        Touch(Window.Find<KitButton>(recipe));

        Window.AssertShows(slotsAndMaterials);
        Assert.Equal(price, ReadPrice(Window, Captions.Spin));
        AssertOnlySaysWhyNot(Captions.Spin);
    }

    [Fact]
    public void The_cube_shows_nothing_of_the_recipe_that_was_chosen_before()
    {
        OpenWindow(eWindowType.MagicCube);
        Wait(seconds: 0.4f);

        // The recipe with slots is chosen first, then the one with materials, then the first
        // again, so that each kind of content has something to leave behind.
        Touch(Window.Find<KitButton>(TransferLevels));
        Touch(Window.Find<KitButton>(MakeCrystals));
        Window.AssertHides(TargetSlot);

        Touch(Window.Find<KitButton>(TransferLevels));
        Window.AssertHides("SmudgedCrystal");
    }

    [Theory]
    [InlineData(MakeCrystals,   GivesOneCrystal)]
    [InlineData(TransferLevels, SourceLosesAllLevels)]
    public void The_cube_explains_the_chosen_recipe(string recipe, string explanation)
    {
        OpenWindow(eWindowType.MagicCube);
        Wait(seconds: 0.4f);

        Touch(Window.Find<KitButton>(recipe));

        Window.AssertShows(explanation);
    }

    /// <summary>Only for the jewel exchange, all slots take the same items.</summary>
    [Theory]
    [InlineData(ExchangeJewels, true)]
    [InlineData(TransferLevels, false)]
    public void The_cube_selects_materials_automatically_if_any_order_will_do(string recipe, bool selectsAutomatically)
    {
        OpenWindow(eWindowType.MagicCube);
        Wait(seconds: 0.4f);

        Touch(Window.Find<KitButton>(recipe));

        // To transfer levels, the player must decide which item loses them and which one gets
        // them, so the choice can't be made for him.
        Assert.Equal(selectsAutomatically, Window.FindButton(Captions.SelectMaterialsAutomatically).IsEnabled);
    }

    /// <summary>The stepper with the level at which repeated attempts end.</summary>
    static Stepper Goal => Window.GetComponentsInChildren<Stepper>().Single();

    /// <summary>
    /// Needs a window that has the button for setting the filter, that is the one for dismantling.
    /// </summary>
    static bool IsFilterMarked => Window.FindButton(Captions.SetFilter).Object.ShowsMark();

    /// <summary>
    /// Checks how the buttons look and not whether they react, in contrast to AssertDisabled.
    /// </summary>
    static void AssertEnabled(params string[] buttons) => Assert.All(buttons, button => Assert.True(Window.FindButton(button).IsEnabled));

    /// <summary>Asserts that a touch on these buttons does nothing.</summary>
    static void AssertDisabled(params string[] buttons) => Assert.All(buttons, button => Assert.False(Window.FindButton(button).Button.ReactsToClick));

    /// <summary>Asserts that a button looks disabled, but tells the player why when he touches it.</summary>
    static void AssertOnlySaysWhyNot(string button)
    {
        // The two assertions describe the state between AssertEnabled and AssertDisabled: the
        // button looks disabled, and yet a touch reaches it.
        Assert.False(Window.FindButton(button).IsEnabled);
        Assert.True(Window.FindButton(button).Button.ReactsToClick);
    }

    /// <summary>Adds a staff of level 2, and materials for several attempts to reinforce it.</summary>
    static ItemInfo AddStaffWithMaterials()
    {
        // The first attempt takes 7 of each and the second one 8, so 50 last for several. Level 2
        // leaves room up to level 5, where grade B ends.
        Own(Essence, B, count: 50);
        Own(Metal, B, count: 50);
        return Own(Staff, B, level: 2);
    }

    /// <summary>Adds an enchanted bow that has a socket with a jewel and is locked.</summary>
    static ItemInfo AddBowWithJewel()
    {
        // The socket has to be made before a jewel can be set into it. The numbers in the
        // constants about the bow and its jewel belong to exactly this grade, level, jewel and
        // scroll.
        ItemInfo bow = Own(Bow, C, level: 5);
        bow.MakeSocket();
        bow.SetSocketItem(GetItem(LegendJewel0, S));
        bow.SetItemAbility(MagicScrollPiercing);
        bow.itemLock = true;
        return bow;
    }

    /// <summary>
    /// Shows the window without closing an open one first. The test about changing from one item to
    /// another depends on that.
    /// </summary>
    void OpenReinforcing(ItemInfo item) => ShellPlay.Windows.Show(play, eWindowType.ItemReinforce, item, false);

    void OpenRepeatedReinforcing(ItemInfo item)
    {
        // Closes the old window, so that the new one begins afresh, with an empty log and its
        // first goal.
        CloseWindows();
        ShellPlay.Windows.Show(play, eWindowType.RepeatedReinforcing, item, false);
    }

    static void OpenDismantling()
    {
        OpenWindow(eWindowType.BagDismantling);
        Wait(seconds: 0.3f);
    }

    /// <summary>Makes a single attempt with the item of the open window, which succeeds.</summary>
    void ReinforceOnce()
    {
        // The value must be queued before the start, because the attempt draws it. An attempt with
        // grade B takes 1 second, so after 1.3 it is over. The second call then ends the series,
        // which would otherwise go on towards the goal.
        play.World.Random.QueueValues(0f);    // a success
        GetWindow<RepeatedReinforcing>().StartOrStopAttempts();
        Wait(seconds: 1.3f);
        GetWindow<RepeatedReinforcing>().StartOrStopAttempts();
    }

    /// <summary>Makes the knight the whole party, so that only his sword can be improved.</summary>
    /// <returns>The sword. An equal one can be used up to give it the next grade, which the player can pay for.</returns>
    static ItemInfo LetOnlyKnightWearSword()
    {
        // The party is reduced before the sword is worn. With other heroes, the marks could also
        // depend on their gear.
        Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
        GearSetup.SetParty(knight);
        Own(eAssetType.Gold, 5_000_000);
        ItemInfo sword = Own(Sword, B, level: 5);
        knight.Wear(sword);
        return sword;
    }

    /// <summary>
    /// Looks for the name alone, so the items in the list must have different names.
    /// </summary>
    static ListRow FindRow(ItemInfo item) => Window.Find<ListRow>(item.GetItemNameBBCode(needShort: false));

    /// <summary>Lets the magic cube make an item that nobody knows before.</summary>
    static void MakeRandomItemInOneSecond(eItemID result) =>
        Make(new ItemProduction("매직 큐브", FinishedItem: null, Duration: 1f) { Make = () => GetItem(result, C) });

    /// <summary>
    /// Passes the result as the finished item, in contrast to the random item, which is made by a
    /// function at the end. ItemBefore fills the cell to the left of it.
    /// </summary>
    static void PromoteInOneSecond(ItemInfo item, ItemInfo result) => Make(new ItemProduction("아이템 승급", result, Duration: 1f) { ItemBefore = item });

    /// <summary>Lets the enchantress make an item that she sends by mail.</summary>
    static void MakeForMailInOneSecond(ItemInfo item) => Make(new ItemProduction("마법 부여사", item, Duration: 1f) { IsMailed = true });

    /// <summary>
    /// The production is the window's argument, and its time starts to run when the window opens.
    /// </summary>
    static void Make(ItemProduction production) => OpenWindow(eWindowType.ProductionWindow, production);
}
