using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>
/// Everything that the windows about items show: texts, prices, and which buttons can be used. Most windows are opened for several items, one after the other,
/// so that nothing of an earlier item may remain.
/// </summary>
public sealed class WindowTextTests : ItemWindowPlay
{
    public WindowTextTests()
    {
        const int korean = 1;
        GameOption.SetOptionValue(eOptionType.GameLanguage, korean);
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 1;    // up to level 6
    }

    /// <summary>
    /// Adds items for which the windows for reinforcing look different: one with all materials, one without, one with the highest level of its grade, and one
    /// at the player's limit.
    /// </summary>
    static (ItemInfo Ready, ItemInfo WithoutMaterials, ItemInfo AtHighestLevel, ItemInfo AtLimit) AddItemsToReinforce()
    {
        Add(Essence, B, 50);
        Add(Metal, B, 50);
        Add(BlessingJewel, A, 20);
        ItemInfo ready = Add(Staff, B, level: 2);
        ready.failedCount = 1;
        return (ready, Add(Staff, A), Add(Bow, B, level: 5), Add(Bow, S, level: 6));
    }

    [Fact]
    public void The_window_for_reinforcing_shows_what_an_attempt_takes_or_why_there_is_none()
    {
        var (ready, withoutMaterials, atHighestLevel, atLimit) = AddItemsToReinforce();
        Open(ready, """
            {Staff B+2} {Staff B+3} {Essence B x50} x7 [shop] {Metal B x50} x7 [shop] 강화 성공 확률: 80% (+4%) [현재 강화 확률 테스트]
            {BlessingJewel A x20} x0 [shop] -minus- [plus] [최대] [연속 강화] [강화] 아이템 강화 [close]
            """);
        Open(withoutMaterials, """
            {Staff A} {Staff A+1} {Essence A x0} x5 [shop] {Metal A x0} x3 [shop] 강화 성공 확률: 86% [현재 강화 확률 테스트]
            {BlessingJewel A x20} x0 [shop] -minus- [plus] [최대] (연속 강화) (강화) 아이템 강화 [close]
            """);
        Open(atHighestLevel, """
            {Bow B+5} 강화 레벨이 최대치입니다. 승급 혹은 합성을 통해 다음 등급으로 업그레이드하세요.
            -연속 강화- -강화- 아이템 강화 [close]
            """);
        Open(atLimit, """
            {Bow S+6} 최대 아이템 강화 한계 레벨(6 레벨)에 도달했습니다.  - 현재 아이템 강화 레벨 합계: 0 - 필요한 아이템 강화 레벨 합계: 120
            [최대 아이템 강화 한계 레벨 업그레이드] -연속 강화- -강화- 아이템 강화 [close]
            """);
        ready.failedCount = 0;
        Open(ready, """
            {Staff B+2} {Staff B+3} {Essence B x50} x7 [shop] {Metal B x50} x7 [shop] 강화 성공 확률: 76% [현재 강화 확률 테스트]
            {BlessingJewel A x20} x0 [shop] -minus- [plus] [최대] [연속 강화] [강화] 아이템 강화 [close]
            """);

        void Open(ItemInfo item, string expectedText)
        {
            ShellPlay.Windows.Show(play, eWindowType.ItemReinforce, item, false);
            Window.AssertShows(expectedText);
            ShellPlay.Windows.CloseAll();
        }
    }

    [Fact]
    public void The_window_for_repeated_reinforcing_tells_how_the_attempts_go()
    {
        const string explanation = """
            위에서 정한 강화 레벨까지 계속 강화를 시도합니다.
            시작 시 필요 재료가 자동 소모되고, 더 이상 재료가 없을 경우 연속 강화가 중단됩니다.(축복의 보석은 사용되지 않습니다.)
            """;
        var (ready, withoutMaterials, atHighestLevel, atLimit) = AddItemsToReinforce();
        Open(withoutMaterials).AssertShows($$"""
            {Staff A} {Staff A+1} {Essence A x0} x5 [shop] {Metal A x0} x3 [shop] 최대 강화 레벨 [minus] +5 -plus- {{explanation}}
            연속 강화 불가능(재료 부족) (연속 강화 시작) 아이템 연속 강화 [close]
            """);
        Open(atHighestLevel).AssertShows("""
            {Bow B+5} 강화 레벨이 최대치입니다. 승급 혹은 합성을 통해 다음 등급으로 업그레이드하세요.
            최대 강화 레벨 도달 -연속 강화 시작- 아이템 연속 강화 [close]
            """);
        Open(atLimit).AssertShows("""
            {Bow S+6} 최대 아이템 강화 한계 레벨(6 레벨)에 도달했습니다.  - 현재 아이템 강화 레벨 합계: 0 - 필요한 아이템 강화 레벨 합계: 120
            [최대 아이템 강화 한계 레벨 업그레이드] 최대 강화 레벨 도달 -연속 강화 시작- 아이템 연속 강화 [close]
            """);

        string materials = "{Essence B x50} x7 [shop] {Metal B x50} x7 [shop]";
        Open(ready).AssertShows($$"""
            {Staff B+2} {Staff B+3} {{materials}} 최대 강화 레벨 [minus] +5 -plus- {{explanation}}
            로그가 없습니다. [연속 강화 시작] 아이템 연속 강화 [close]
            """);

        play.World.Random.QueueValues(0f);    // a success
        GetWindow<RepeatedReinforcing>().StartOrStopAttempts();
        play.Step(0.4f);
        Window.AssertShows($$"""
            {Staff B+2} {Staff B+3} {{materials.Replace("[shop]", "-shop-")}} 최대 강화 레벨 -minus- +5 -plus- {{explanation}}
            연속 강화 시작 [37%] +3 강화 시도: 성공 확률 - 80%(+4%) [연속 강화 취소] 아이템 연속 강화 [close]
            """);

        play.Step(0.9f);
        GetWindow<RepeatedReinforcing>().StartOrStopAttempts();
        materials = "{Essence B x43} x8 [shop] {Metal B x43} x9 [shop]";
        Window.AssertShows($$"""
            {Staff B+3} {Staff B+4} {{materials}} 최대 강화 레벨 [minus] +5 -plus- {{explanation}}
            연속 강화 시작 [성공] +3 강화 시도: 성공 확률 - 80%(+4%) 연속 강화 중단 [연속 강화 시작] 아이템 연속 강화 [close]
            """);
        Open(ready).AssertShows($$"""
            {Staff B+3} {Staff B+4} {{materials}} 최대 강화 레벨 [minus] +5 -plus- {{explanation}}
            로그가 없습니다. [연속 강화 시작] 아이템 연속 강화 [close]
            """);

        // Nobody needs this staff, so the goal is the player's limit.
        DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => hero.allPosition = eUnitPosition.None);
        Open(Add(Staff, S));
        Assert.Equal(6, Window.GetComponentsInChildren<Stepper>().Single().Value);

        SceneObject Open(ItemInfo item)
        {
            ShellPlay.Windows.CloseAll();
            ShellPlay.Windows.Show(play, eWindowType.RepeatedReinforcing, item, false);
            return Window;
        }
    }

    /// <summary>While something takes its time, the player sees nothing but the progress and, as long as he can still cancel, the button for it.</summary>
    [Fact]
    public void A_window_with_a_progress_bar_shows_the_outcome_only_at_the_end()
    {
        ItemInfo staff = AddItemsToReinforce().Ready;
        play.World.Random.QueueValues(0f);    // a success
        for (int attempt = 0; attempt < 2; attempt++)
        {
            int chance = attempt == 0 ? 80 : 68;
            ShellPlay.Windows.Show(play, eWindowType.ReinforceProgress, new ReinforceAttempt(staff, staff, BlessingJewelCount: 0));
            AssertShowsAfter(0.4f, $"강화 성공 확률: {chance}% ... [취소]");
            AssertShowsAfter(0.2f, $"강화 성공 확률: {chance}% ... -취소-");
            if (attempt == 0)
                AssertShowsAfter(0.5f, "아이템 강화가 성공했습니다. [확인]");
            ShellPlay.Windows.CloseAll();
        }

        // A precious item takes three seconds.
        ItemInfo bow = Add(Bow, S);
        Add(Essence, S, 10);
        Add(Metal, S, 10);
        ShellPlay.Windows.Show(play, eWindowType.ReinforceProgress, new ReinforceAttempt(bow, bow, BlessingJewelCount: 0));
        AssertShowsAfter(1.4f, "강화 성공 확률: 98% ... [취소]");
        AssertShowsAfter(0.2f, "강화 성공 확률: 98% ... -취소-");

        Make(new ItemProduction("매직 큐브", FinishedItem: null, Duration: 1f) { Make = () => GetItem(Sword, C) });
        AssertShowsAfter(0.5f, "{} ... 매직 큐브 [취소]");
        AssertShowsAfter(0.2f, "{} ... 매직 큐브 -취소-");
        AssertShowsAfter(0.4f, "{Sword C} 성기사의 검 [확인] 매직 큐브");
        Make(new ItemProduction("아이템 승급", GetItem(Sword, B), Duration: 1f) { ItemBefore = GetItem(Sword, C) });
        AssertShowsAfter(0.5f, "{Sword C} {Sword B} ... -확인- 아이템 승급");
        AssertShowsAfter(0.6f, "{Sword C} {Sword B} 성기사의 검 [확인] 아이템 승급");
        Make(new ItemProduction("마법 부여사", GetItem(Sword, A), Duration: 1f) { IsMailed = true });
        AssertShowsAfter(0.5f, "{} ... -메일로 받기- 마법 부여사");
        AssertShowsAfter(0.6f, "{Sword A} 성기사의 검 [메일로 받기] 마법 부여사");

        static void Make(ItemProduction production)
        {
            ShellPlay.Windows.CloseAll();
            ShellPlay.Windows.Show(caller: null, eWindowType.ProductionWindow, production);
        }
    }

    void AssertShowsAfter(float seconds, string expectedText)
    {
        play.Step(seconds);
        Window.AssertShows(expectedText);
    }

    [Fact]
    public void The_window_that_raises_the_players_limit_says_what_has_changed_or_what_is_missing()
    {
        const string title = "최대 아이템 강화 한계 레벨", note = "* 스테이지 배치 중인 영웅들의 S급 장비 아이템 강화 레벨 합계만 적용됩니다.";
        ShellPlay.Windows.Show(play, eWindowType.ReinforceLimit);
        Window.AssertShows($"""
            최대 아이템 강화 한계 레벨을 업그레이드 할 수 없습니다.  - 현재 아이템 강화 레벨 합계: 0 - 필요한 아이템 강화 레벨 합계: 120
            {" "}{note} [확인] {title} [close]
            """);
        ShellPlay.Windows.CloseAll();

        ItemInfo wornSword = GetItem(Sword, S);
        wornSword.reinforceLevel = 120;
        DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0].EquipItem(wornSword, eEquipSlotType.Weapon);
        ShellPlay.Windows.Show(play, eWindowType.ReinforceLimit);
        AssertShowsAfter(1.9f, $"... {title} [close]");
        AssertShowsAfter(0.2f, $"최대 아이템 강화 한계 레벨이 업그레이드 되었습니다.  - {title}: 6 → 9  {note} [확인] {title} [close]");
    }

    [Fact]
    public void The_details_of_an_item_show_its_values_and_what_can_be_done_with_it()
    {
        ItemInfo bow = Add(Bow, C, level: 5);
        bow.MakeSocket();
        bow.SetSocketItem(GetItem(LegendJewel0, S));
        bow.SetItemAbility(MagicScrollPiercing);
        bow.itemLock = true;
        const string bowWithJewel = """
            {Bow C+5} 아이템 유형 장비-무기(활) 품질 등급 C 등급 강화 레벨 +5 전투력 202 [lock] 공격력 202 마법 부여 피어싱(하급)
            {LegendJewel0 S} 소켓: 상급 파워의 보석 공격력: 920 (등급: 9.2/10) 체력: 1,380 (등급: 9.2/10) [보석 장착 해제]
            """;
        AssertShows(Add(Essence, C, 20), "{Essence C x20} 아이템 유형 재료 품질 등급 C 등급 [unlock] 영웅 승급 및 장비 강화 재료 입니다. [변환] [분해] 정수 20개 [close]");
        AssertShows(bow, $"{bowWithJewel} (강화 -) (승급 4) (합성 1) [마법 부여] [보석 강화] [업그레이드 정보] [분해] (장착) 사냥꾼의 활 [close]");
        AssertShows(Add(Bow, C), """
            {Bow C} 아이템 유형 장비-무기(활) 품질 등급 C 등급 강화 레벨 +0 전투력 33 [unlock] 공격력 33 {} 소켓 [소켓 생성]
            (강화 4) (승급 4) (합성 1) [마법 부여] [업그레이드 정보] [분해] (장착) 사냥꾼의 활 [close]
            """);
        AssertShows(Add(RingMage, S), """
            {RingMage S} 아이템 유형 장비-반지 품질 등급 S 등급 강화 레벨 +0 전투력 1,598 [unlock]
            마법 방어력 938 크리티컬율 0.36% 쿨타임 -0.18% 크리티컬 데미지 1.20%
            (강화 4) (승급 -) (합성 -) (마법 부여) [업그레이드 정보] [분해] (장착) 대마법사의 반지 [close]
            """);
        AssertShows(Add(RareRune1, B, level: 5), """
            {RareRune1 B+5} 아이템 유형 룬 품질 등급 B 등급 강화 레벨 +5 [unlock] 체력 300
            (강화 -) (승급 8) (합성 2) [업그레이드 정보] [분해] [장착 *] 룬 [close]
            """);
        AssertShows(Add(MagicScrollSplash, S), """
            {MagicScrollSplash S x1} 아이템 유형 소모품(마법 부여 양피지) [unlock]
            단일 타겟 공격 시 10% 확률로 대상의 1.5 반경 스플래쉬 데미지(데미지의 10%), 데미지 증가 10% [버리기] 무기(검) 마법 부여-스플래쉬(하급) 1개 [close]
            """);

        // On the world map, only the storage's items can be dismantled.
        WorldMap.Instance.Init();
        MainMenu.Instance.ShowMenu(eMainMenu.WorldMap, reload: false);
        Storage.AddItem(ItemData.Instance.GetItem(Flower1), 7);
        AssertShows(bow, $"{bowWithJewel} [마법 부여] [보석 강화] [업그레이드 정보] (장착) 사냥꾼의 활 [close]");
        AssertShows(Storage.GetItems()[0], "{Flower1 C x7} 아이템 유형 재료 품질 등급 C 등급 [unlock] 연금술등의 재료로 사용됩니다. [분해] 보라꽃 7개 [close]");

        void AssertShows(ItemInfo item, string expectedText)
        {
            ItemDetails.Instance.Show(item);
            play.Step(0.3f);
            ItemDetails.Instance.Object.AssertShows(expectedText);
        }
    }

    [Fact]
    public void The_windows_for_the_next_grade_show_the_item_its_price_and_whether_it_can_be_paid()
    {
        ItemInfo hat = Add(PlateHat, C, level: 5);
        Add(PromotionStone, C, 4);
        Add(SynthesisMaterial, C);
        AssertShows(eWindowType.ItemPromotion, hat, """
            {PlateHat C+5} {PlateHat B} 체력: 720 → 600 물리 방어력: 0 → 112 {PromotionStone C x4} x4 [shop]
            * 아이템 승급 후 강화 레벨은 초기화됩니다. [취소] [승급] 아이템 승급 [close]
            """);
        AssertShows(eWindowType.ItemPromotion, Add(RareRune1, B, level: 5), """
            {RareRune1 B+5} {EpicRune1 A} 체력: 300 → 250 물리 방어력: 0 → 125 {PromotionStone B x0} x8 [shop]
            * 아이템 승급 후 강화 레벨은 초기화됩니다. [취소] (승급) 아이템 승급 [close]
            """);
        AssertShows(eWindowType.ItemSynthesis, hat, """
            {PlateHat C+5} {PlateHat B} 체력: 720 → 600 물리 방어력: 0 → 112 {} 방어구(+5) 선택 [plus] {SynthesisMaterial C x1} x1 [shop]
            * 아이템 합성 후 강화 레벨은 초기화됩니다. [취소] (합성) 아이템 합성 [close]
            """);

        static void AssertShows(eWindowType window, ItemInfo item, string expectedText)
        {
            ShellPlay.Windows.Show(caller: null, window, item);
            Window.AssertShows(expectedText);
            ShellPlay.Windows.CloseAll();
        }
    }

    [Fact]
    public void The_filter_for_dismantling_says_to_what_its_grades_apply()
    {
        const string kinds = "간단 설정 사용 고급 설정 사용 아이템 종류 룬 OFF 소켓 보석 OFF 무기 ON 방어구 ON 장신구 OFF 재료 OFF";
        const string grades = "C 등급 ON B 등급 OFF A 등급 OFF S 등급 OFF [판매 제외 아이템 설정] [적용] 아이템 분해 필터 설정 [close]";
        ShellPlay.Windows.Show(play, eWindowType.DismantlingFilter);
        AssertShowsAfter(0.1f, $"{kinds} 아이템 품질 {grades}");
        Window.GetComponentsInChildren<TabControl>().Single().OpenTab(1);
        AssertShowsAfter(0.1f, $"{kinds} 아이템 품질(룬) {grades}");
    }

    /// <summary>The filter has a mark while it keeps items that nobody needs: when it chooses nothing at all, and when the bag is full.</summary>
    [Fact]
    public void The_window_for_dismantling_shows_what_the_filter_chooses()
    {
        DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => hero.allPosition = eUnitPosition.None);
        AssertShows("분해할 아이템이 없습니다. [필터 설정] -아이템 분해- 아이템 분해 [close]");
        Add(Sword, B);
        AssertShows("분해할 아이템이 없습니다. 필터가 남겨 둔 아이템: 1 [필터 설정 *] -아이템 분해- 아이템 분해 [close]");
        Add(Sword, C, level: 1);
        AssertShows("{Sword C+1} 6 [필터 설정] [아이템 분해] 아이템 분해 [close]");
        FillBag(RingMage, B);
        AssertShows("{Sword C+1} 6 [필터 설정 *] [아이템 분해] 아이템 분해 [close]");

        void AssertShows(string expectedText)
        {
            ShellPlay.Windows.Show(play, eWindowType.BagDismantling);
            AssertShowsAfter(0.3f, expectedText);
            ShellPlay.Windows.CloseAll();
        }
    }

    /// <summary>The mark leads to a sword that nobody needs, and not to the one that has a socket.</summary>
    [Fact]
    public void A_mark_shows_which_item_a_synthesis_should_use_up()
    {
        Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
        GearSetup.SetParty(knight);
        SetGold(5_000_000);
        ItemInfo wornSword = Add(Sword, B, level: 5);
        knight.EquipFromBag(wornSword, eEquipSlotType.Weapon);
        Add(Sword, B, level: 5);
        Add(AssassinSword, B, level: 5).MakeSocket();
        ShellPlay.Windows.Show(play, eWindowType.ItemSynthesis, wornSword);
        Captions.FindIconButton(Window, "plus").Button.Click();
        play.Step(0.3f);
        Assert.Equal([true, false],
            Window.GetComponentsInChildren<ListRow>().Select(row => row.Object.ShowsMark()));
    }

    [Fact]
    public void The_player_reads_for_what_he_chooses_an_item()
    {
        Add(EpicJewel0, A);
        ItemInfo sword = Add(Sword, S);
        sword.MakeSocket();
        ItemDetails.Instance.Show(sword);
        ItemDetails.Instance.InsertOrRemoveSocketJewel();
        Window.AssertShows("파워의 보석 공격력 230 [선택] 소켓 장착 아이템 선택 [question] [close]");
        ItemDetails.Instance.OnClick_Enchant();
        Window.AssertShows("해당 장비에 사용 가능한 마법 양피지가 인벤토리에 없습니다. 마법 부여사(풍요의 숲 7,000 스테이지 클리어 후)에서 획득 가능 "
            + "마법 양피지 선택 [question] [close]");

        ShellPlay.Windows.Show(play, eWindowType.MagicCube);
        Window.GetComponentsInChildren<CubeSlot>().First().Object.GetComponentsInChildren<Button>().First().Click();
        Window.AssertShows("파워의 보석 공격력 230 [선택] 아이템 선택 [close]");
    }

    [Fact]
    public void The_cube_shows_what_the_chosen_recipe_takes()
    {
        const string recipes = """
            [S급 소켓 보석 뽑기 A] [S급 소켓 보석 뽑기 B] [영혼의 가루 변환] [강화 레벨 이전(80%)] [강화 레벨 이전(100%)] [S급 정화된 수정 변환] [빛나는 흑요석]
            [S급 강화된 축복의 보석] [레이드 아이템 합성(같은 아이템)] [레이드 아이템 합성(같은 장비 종류)]
            """;
        const int crystals = 5, levelTransfer = 3, jewelExchange = 0;
        ShellPlay.Windows.Show(play, eWindowType.MagicCube);
        AssertShows(crystals, """
            변환을 통해 정화된 수정 아이템을 1개 획득합니다. 결과 0 {SmudgedCrystal A x0} x10 더럽혀진 수정 {MagicPowder A x0} x20 마력 가루
            -재료 자동 선택- (돌리기 100)
            """);
        AssertShows(levelTransfer, """
            S급 장비 아이템(10 강화 레벨 이상)의 강화도의 80%만큼 이전 합니다.(동일 아이템 부위만 가능) 이전한 아이템의 강화 레벨은 0이 됩니다.
            이전할 아이템 대상 아이템 결과 -재료 자동 선택- (돌리기 1,000)
            """);
        AssertShows(jewelExchange, """
            A급 소켓 보석 아이템 4개로 S급 소켓 보석 1개를 랜덤하게 획득합니다. 재료 재료 재료 재료 결과 [재료 자동 선택] (돌리기 200,000)
            """);

        static void AssertShows(int recipe, string expectedText)
        {
            Window.GetComponentsInChildren<RecipeList>().First().ChooseRow(recipe);
            Window.AssertShows($"{recipes} {expectedText} 매직 큐브 [close]");
        }
    }
}
