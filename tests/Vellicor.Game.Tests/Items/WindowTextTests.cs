using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>What the windows about items show: materials, chances, and which buttons can be used. <see cref="ScreenText"/> explains how a window is written down.</summary>
public sealed class WindowTextTests : ItemWindowPlay
{
    const string AtHighestLevel = "강화 레벨이 최대치입니다.";
    const string AtPlayersLimit = "최대 아이템 강화 한계 레벨(6 레벨)에 도달했습니다.";
    const string EmptyLog = "로그가 없습니다.";
    const string NothingToDismantle = "분해할 아이템이 없습니다.";

    public WindowTextTests()
    {
        const int korean = 1;
        GameOption.SetOptionValue(eOptionType.GameLanguage, korean);
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 1;    // up to level 6
    }

    [Fact]
    public void The_window_for_reinforcing_names_the_next_level_the_materials_and_the_chance()
    {
        ItemInfo staff = AddStaffWithMaterials();

        OpenReinforcing(staff);

        Window.AssertShows("{Staff B+2} {Staff B+3}", "{Essence B x50} ×7", "{Metal B x50} ×7", "76%", "[강화]", "[연속 강화]");
    }

    [Fact]
    public void Blessing_jewels_can_be_added_to_an_attempt()
    {
        Own(BlessingJewel, A, 20);

        OpenReinforcing(AddStaffWithMaterials());
        Window.AssertShows("{BlessingJewel A x20} ×0", "-minus- [plus] [최대]");

        Touch(Captions.Max);
        Window.AssertShows("[minus] -plus- -최대-");
    }

    [Fact]
    public void A_failed_attempt_makes_the_next_one_more_likely_to_succeed()
    {
        ItemInfo staff = AddStaffWithMaterials();
        staff.failedCount = 1;

        OpenReinforcing(staff);

        Window.AssertShows("80% (+4%)");
    }

    [Fact]
    public void Without_materials_the_buttons_for_reinforcing_say_what_is_missing()
    {
        OpenReinforcing(Own(Staff, A));

        Window.AssertShows("{Essence A x0} ×5", "{Metal A x0} ×3", "(강화)", "(연속 강화)");
    }

    [Fact]
    public void An_item_at_the_highest_level_of_its_grade_cant_be_reinforced()
    {
        ItemInfo bow = Own(Bow, B, level: 5);

        OpenReinforcing(bow);
        Window.AssertShows(AtHighestLevel, "-강화-", "-연속 강화-");

        OpenRepeatedReinforcing(bow);
        Window.AssertShows(AtHighestLevel, "-연속 강화 시작-");
    }

    [Fact]
    public void At_the_players_own_limit_a_button_leads_to_a_higher_one()
    {
        ItemInfo bow = Own(Bow, S, level: 6);

        OpenReinforcing(bow);
        Window.AssertShows(AtPlayersLimit, $"[{Captions.RaiseReinforceLimit}]", "-강화-", "-연속 강화-");

        OpenRepeatedReinforcing(bow);
        Window.AssertShows(AtPlayersLimit, $"[{Captions.RaiseReinforceLimit}]", "-연속 강화 시작-");
    }

    [Fact]
    public void Repeated_reinforcing_begins_with_the_highest_level_of_the_grade_as_its_goal_and_an_empty_log()
    {
        OpenRepeatedReinforcing(AddStaffWithMaterials());

        Window.AssertShows("{Staff B+2} {Staff B+3}", "{Essence B x50} ×7", "[minus] +5 -plus-", EmptyLog, "[연속 강화 시작]");
    }

    [Fact]
    public void For_an_item_that_nobody_needs_the_goal_is_the_players_limit()
    {
        DismissParty();

        OpenRepeatedReinforcing(Own(Staff, S));

        Assert.Equal(6, Window.GetComponentsInChildren<Stepper>().Single().Value);
    }

    [Fact]
    public void Without_materials_repeated_reinforcing_doesnt_start()
    {
        OpenRepeatedReinforcing(Own(Staff, A));

        Window.AssertShows("{Essence A x0} ×5", "(연속 강화 시작)");
    }

    [Fact]
    public void While_an_attempt_runs_only_the_button_that_stops_it_can_be_used()
    {
        OpenRepeatedReinforcing(AddStaffWithMaterials());

        GetWindow<RepeatedReinforcing>().StartOrStopAttempts();
        Wait(seconds: 0.4f);

        Window.AssertShows("76%", "-shop-", "-minus-", "[연속 강화 취소]");
    }

    [Fact]
    public void After_a_success_the_window_shows_the_next_level_and_the_log_until_it_is_closed()
    {
        ItemInfo staff = AddStaffWithMaterials();
        OpenRepeatedReinforcing(staff);
        play.World.Random.QueueValues(0f);    // a success

        GetWindow<RepeatedReinforcing>().StartOrStopAttempts();
        Wait(seconds: 1.3f);
        GetWindow<RepeatedReinforcing>().StartOrStopAttempts();

        Window.AssertShows("{Staff B+3} {Staff B+4}", "{Essence B x43} ×8", "[성공] +3", "[연속 강화 시작]");
        OpenRepeatedReinforcing(staff);
        Window.AssertShows(EmptyLog);
    }

    /// <summary>While something takes its time, the player sees the progress and, as long as he can still cancel, the button for it.</summary>
    [Theory]
    //          grade  seconds
    [InlineData(B,     1f)]
    [InlineData(S,     3f)]    // A precious item keeps the player in suspense.
    public void An_attempt_can_be_cancelled_in_its_first_half_and_then_shows_how_it_ends(eItemQuality quality, float seconds)
    {
        ItemInfo staff = Own(Staff, quality);
        Own(Essence, quality, 50);
        Own(Metal, quality, 50);
        play.World.Random.QueueValues(0f);    // a success

        OpenWindow(eWindowType.ReinforceProgress, new ReinforceAttempt(staff, staff, BlessingJewelCount: 0));

        Wait(0.4f * seconds);
        Window.AssertShows("...", "[취소]");
        Wait(0.2f * seconds);
        Window.AssertShows("...", "-취소-");
        Wait(0.5f * seconds);
        Window.AssertShows("아이템 강화가 성공했습니다.", "[확인]");
    }

    [Fact]
    public void A_random_item_is_a_surprise_until_it_is_made()
    {
        Make(new ItemProduction("매직 큐브", FinishedItem: null, Duration: 1f) { Make = () => GetItem(Sword, C) });

        Wait(seconds: 0.4f);
        Window.AssertShows("{} ...", "[취소]");
        Wait(seconds: 0.2f);
        Window.AssertShows("{} ...", "-취소-");
        Wait(seconds: 0.5f);
        Window.AssertShows("{Sword C}", "[확인]");
    }

    [Fact]
    public void A_promotion_shows_from_the_beginning_what_the_item_becomes()
    {
        Make(new ItemProduction("아이템 승급", GetItem(Sword, B), Duration: 1f) { ItemBefore = GetItem(Sword, C) });

        Wait(seconds: 0.5f);
        Window.AssertShows("{Sword C} {Sword B} ...", "-확인-");
        Wait(seconds: 0.6f);
        Window.AssertShows("[확인]");
    }

    [Fact]
    public void The_button_says_when_a_finished_item_comes_by_mail()
    {
        Make(new ItemProduction("마법 부여사", GetItem(Sword, A), Duration: 1f) { IsMailed = true });

        Wait(seconds: 0.5f);
        Window.AssertShows($"-{Captions.ClaimByMail}-");
        Wait(seconds: 0.6f);
        Window.AssertShows("{Sword A}", $"[{Captions.ClaimByMail}]");
    }

    [Fact]
    public void The_players_limit_rises_only_with_enough_levels_of_worn_items()
    {
        OpenWindow(eWindowType.ReinforceLimit);
        Window.AssertShows("업그레이드 할 수 없습니다.", "현재 아이템 강화 레벨 합계: 0", "필요한 아이템 강화 레벨 합계: 120");
        CloseWindows();

        Hero hero = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0];
        ItemInfo sword = GetItem(Sword, S);
        sword.reinforceLevel = 120;
        hero.EquipItem(sword, eEquipSlotType.Weapon);
        OpenWindow(eWindowType.ReinforceLimit);
        Wait(seconds: 2.1f);

        Window.AssertShows("업그레이드되었습니다.", "6 → 9");
    }

    [Fact]
    public void The_details_of_gear_show_its_stats_its_enchantment_and_the_jewel_in_its_socket()
    {
        OpenDetails(AddBowWithJewel());

        ItemDetails.Instance.Object.AssertShows(
            "{Bow C+5}", "전투력 202", "공격력 202", "피어싱(하급)", "{LegendJewel0 S}", "공격력: 920", "체력: 1,380", "[lock]");
    }

    /// <summary>A button in brackets can be used. One in parentheses only says why it can't, and names how many materials there are.</summary>
    [Theory]
    //          item               quality  level  buttons
    [InlineData(Essence,           C,       0,     "[변환] [분해]")]
    [InlineData(Bow,               C,       0,     "(강화 4) (승급 4) (합성 1) [마법 부여] [업그레이드 정보] [분해] (장착)")]
    [InlineData(RingMage,          S,       0,     "(강화 4) (승급 -) (합성 -) (마법 부여) [업그레이드 정보] [분해] (장착)")]
    [InlineData(RareRune1,         B,       5,     "(강화 -) (승급 8) (합성 2) [업그레이드 정보] [분해] [장착 *]")]
    [InlineData(MagicScrollSplash, S,       0,     "[버리기]")]
    public void The_details_of_an_item_offer_what_can_be_done_with_it(eItemID id, eItemQuality quality, int level, string buttons)
    {
        OpenDetails(Own(id, quality, level: level));

        ItemDetails.Instance.Object.AssertShows(buttons);
    }

    [Fact]
    public void An_item_with_a_jewel_offers_to_improve_the_jewel_or_to_take_it_out()
    {
        OpenDetails(AddBowWithJewel());

        ItemDetails.Instance.Object.AssertShows("[보석 강화]", $"[{Captions.RemoveJewel}]");
    }

    [Fact]
    public void On_the_world_map_only_the_items_of_the_storage_can_be_dismantled()
    {
        ItemInfo bow = Own(Bow, C);
        WorldMap.Instance.Init();
        OpenTab(eMainMenu.WorldMap);
        Storage.AddItem(ItemData.Instance.GetItem(Flower1), 7);

        OpenDetails(bow);
        ItemDetails.Instance.Object.AssertHides(Captions.Dismantle);

        OpenDetails(Storage.GetItems()[0]);
        ItemDetails.Instance.Object.AssertShows("{Flower1 C x7}", $"[{Captions.Dismantle}]");
    }

    [Fact]
    public void The_window_for_a_promotion_shows_the_next_grade_and_whether_the_stones_suffice()
    {
        Own(PromotionStone, C, 4);

        OpenWindow(eWindowType.ItemPromotion, Own(PlateHat, C, level: 5));
        Window.AssertShows("{PlateHat C+5} {PlateHat B}", "{PromotionStone C x4} ×4", $"[{Captions.Promote}]");

        OpenWindow(eWindowType.ItemPromotion, Own(RareRune1, B, level: 5));
        Window.AssertShows("{RareRune1 B+5} {EpicRune1 A}", "{PromotionStone B x0} ×8", $"({Captions.Promote})");
    }

    [Fact]
    public void The_window_for_a_synthesis_asks_for_a_second_item()
    {
        Own(SynthesisMaterial, C);

        OpenWindow(eWindowType.ItemSynthesis, Own(PlateHat, C, level: 5));

        Window.AssertShows("{PlateHat C+5} {PlateHat B}", "방어구(+5) 선택 [plus]", "{SynthesisMaterial C x1} ×1", $"({Captions.Synthesize})");
    }

    [Fact]
    public void The_filter_for_dismantling_says_whether_its_grades_apply_to_items_or_runes()
    {
        const string items = "아이템 품질", runes = "아이템 품질(룬)";
        OpenWindow(eWindowType.DismantlingFilter);
        Window.AssertHides(runes);
        Window.AssertShows(items);

        Window.GetComponentsInChildren<TabControl>().Single().OpenTab(1);
        Wait(seconds: 0.1f);

        Window.AssertShows(runes);
    }

    [Fact]
    public void The_window_for_dismantling_lists_the_items_that_the_filter_chooses()
    {
        DismissParty();
        Own(Sword, C, level: 1);

        OpenDismantling();

        Window.AssertShows("{Sword C+1} 6", $"[{Captions.DismantleItems}]");
    }

    [Fact]
    public void Without_an_item_to_dismantle_the_window_counts_those_that_the_filter_keeps()
    {
        DismissParty();
        OpenDismantling();
        Window.AssertShows(NothingToDismantle, "[필터 설정]", $"-{Captions.DismantleItems}-");

        Own(Sword, B);
        OpenDismantling();

        Window.AssertShows(NothingToDismantle, "필터가 남겨 둔 아이템: 1", "[필터 설정 *]", $"-{Captions.DismantleItems}-");
    }

    [Fact]
    public void In_a_full_bag_a_mark_leads_to_the_filter_that_keeps_items_which_nobody_needs()
    {
        DismissParty();
        Own(Sword, C, level: 1);
        FillBag(RingMage, B);

        OpenDismantling();

        Window.AssertShows("[필터 설정 *]", $"[{Captions.DismantleItems}]");
    }

    /// <summary>The mark leads to a sword that nobody needs, and not to the one that has a socket.</summary>
    [Fact]
    public void A_mark_shows_which_item_a_synthesis_should_use_up()
    {
        Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
        GearSetup.SetParty(knight);
        Own(eAssetType.Gold, 5_000_000);
        ItemInfo wornSword = Own(Sword, B, level: 5);
        knight.Wear(wornSword);
        Own(Sword, B, level: 5);
        Own(AssassinSword, B, level: 5).MakeSocket();

        OpenWindow(eWindowType.ItemSynthesis, wornSword).Touch("plus");
        Wait(seconds: 0.3f);

        Assert.Equal([true, false], Window.GetComponentsInChildren<ListRow>().Select(row => row.Object.ShowsMark()));
    }

    [Fact]
    public void The_player_reads_for_what_he_chooses_an_item()
    {
        Own(EpicJewel0, A);
        ItemInfo sword = Own(Sword, S);
        sword.MakeSocket();
        ItemDetails.Instance.Show(sword);

        ItemDetails.Instance.InsertOrRemoveSocketJewel();
        Window.AssertShows("파워의 보석", "공격력 230 [선택]", "소켓 장착 아이템 선택");

        ItemDetails.Instance.OnClick_Enchant();
        Window.AssertShows("마법 양피지가 인벤토리에 없습니다.", "마법 양피지 선택");

        OpenWindow(eWindowType.MagicCube);
        Window.GetComponentsInChildren<CubeSlot>().First().Object.GetComponentsInChildren<Button>().First().Click();
        Window.AssertShows("공격력 230 [선택]", "아이템 선택");
    }

    [Theory]
    [InlineData("S급 정화된 수정 변환", "{SmudgedCrystal A x0} ×10", "{MagicPowder A x0} ×20", "-재료 자동 선택-", "(돌리기 100)")]
    [InlineData("강화 레벨 이전(80%)", "이전할 아이템 대상 아이템", "-재료 자동 선택-", "(돌리기 1,000)")]
    [InlineData("S급 소켓 보석 뽑기 A", "재료 재료 재료 재료", "[재료 자동 선택]", "(돌리기 200,000)")]
    public void The_cube_shows_what_the_chosen_recipe_takes(string recipe, params string[] materials)
    {
        OpenWindow(eWindowType.MagicCube);

        Touch(Window.Find<KitButton>(recipe));

        Window.AssertShows(materials);
    }

    /// <summary>Adds a staff of level 2, and materials for several attempts to reinforce it.</summary>
    static ItemInfo AddStaffWithMaterials()
    {
        Own(Essence, B, 50);
        Own(Metal, B, 50);
        return Own(Staff, B, level: 2);
    }

    /// <summary>Adds an enchanted bow that has a socket with a jewel and is locked.</summary>
    static ItemInfo AddBowWithJewel()
    {
        ItemInfo bow = Own(Bow, C, level: 5);
        bow.MakeSocket();
        bow.SetSocketItem(GetItem(LegendJewel0, S));
        bow.SetItemAbility(MagicScrollPiercing);
        bow.itemLock = true;
        return bow;
    }

    void OpenReinforcing(ItemInfo item) => ShellPlay.Windows.Show(play, eWindowType.ItemReinforce, item, false);

    void OpenRepeatedReinforcing(ItemInfo item)
    {
        CloseWindows();
        ShellPlay.Windows.Show(play, eWindowType.RepeatedReinforcing, item, false);
    }

    static void OpenDismantling()
    {
        CloseWindows();
        OpenWindow(eWindowType.BagDismantling);
        Wait(seconds: 0.3f);
    }

    static void Make(ItemProduction production) => OpenWindow(eWindowType.ProductionWindow, production);
}
