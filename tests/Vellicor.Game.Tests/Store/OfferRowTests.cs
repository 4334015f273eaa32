using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>What the rows of the store and of the special market say, and what a touch on them explains.</summary>
public sealed class OfferRowTests : IDisposable
{
    /// <summary>What a player on main server 20 who has cleared 12,000 stages reads: the goods, the limit and the price. Longer descriptions are cut off.</summary>
    static readonly Dictionary<eStoreType, string[]> rowsOfTabs = new()
    {
        [eStoreType.FreeShop] =
        [
            "게임 속도 2배속 20분 | 무료",
            "게임 속도 3배속 20분 | 무료",
            "골드 버프 2배 10분 | 무료",
            "보석 30 | 무료",
            "골드 12,100 | 무료",
            "랜덤 상자: 보석 A 등급 | 2일",
            "랜덤 상자: 룬 B 등급 | 1일",
            "랜덤 상자: 무기 B 등급 | 21시간",    // was opened three hours ago
            "랜덤 상자: 방어구 B 등급 | 12시간",
            "랜덤 상자: 장신구 B 등급 | 1일",
        ],
        [eStoreType.GoldShop] =
        [
            "실버 1,000 | 10",
            "실버 10,000 | 100",
            "실버 100,000 | 1,000",
            "실버 1,000,000 | 10,000",
            "실버 10,000,000 | 100,000",
        ],
        [eStoreType.HonorShop] =
        [
            "축복의 보석 10개 | 30회 한정 | 100",
            "월드맵 던전 리셋 티켓 1개 | 10회 한정 | 300",
            "던전 티켓 | 최대 보유량 증가 2 → 3  ·  5회 한정 | 50",
            "PvP 티켓 | 최대 보유량 증가 2 → 3  ·  5회 한정 | 50",
            "랜덤 상자: 보석 A~S 등급 | 200",
            "랜덤 상자: 룬 A~S 등급 | 200",
            "랜덤 상자: 무기 A~S 등급 | 300",
            "랜덤 상자: 방어구 A~S 등급 | 100",
            "랜덤 상자: 장신구 A~S 등급 | 200",
        ],
        [eStoreType.JewelShop] =
        [
            "골드 버프 2배 1일 | 300",
            "게임 속도 3배속 1일 | 200",
            "게임 속도 2배속 3일 | 1,000",
            "강화 이전권 1개 | 2,000",
            "100% 반환권 1개 | 1,000",
            "월드맵 던전 리셋 티켓 1개 | 500",
            "자원섬 쉴드 24시간 | 500",
            "랜덤 상자: 보석 A~S 등급 | 1,000",
            "랜덤 상자: 룬 A~S 등급 | 1,000",
            "랜덤 상자: 무기 A~S 등급 | 1,200",
            "랜덤 상자: 방어구 A~S 등급 | 700",
            "랜덤 상자: 장신구 A~S 등급 | 800",
            "골드 5,000 | 10",
            "골드 100,000 | 200",
            "골드 1,500,000 | 3,000",
            "골드 25,000,000 | 50,000",
        ],
        [eStoreType.CashShop] =
        [
            "월간 패키지 | 4,500 코인 | 80,000 | 2,000 | 72시간 | 120시간",
            "30일간 매일 보석 패키지 A | 30일간 매일 보석 200개 + 명예 점수 10점 | 350 코인",
            "30일간 매일 보석 패키지 B | 30일간 매일 보석 400개 + 명예 점수 20점 | 700 코인",
            "초보자 패키지 A | 구매 시 지급: 보석 2,000 + A급 무기 3종(+5 강화 레벨) | 1회 한정 | 100 코인",
            "초보자 패키지 B | 구매 시 지급: 보석 8,000 + S급 무기 3종(+10 강화 레벨) | 1회 한정 | 500 코인",
            "축복의 보석 300개 | 1강~60강 장비 강화 시 강화 성공 확률을 3% 증가시킬 수 있습니다. | 20회 한정 | 250 코인",
            "강화된 축복의 보석 250개 | 61강~80강 장비 강화 시 강화 성공 확률을 3% 증가시킬 수 있습니다. | 40회 한정 | 250 코인",
            "게임 속도 3배속 28일 | * 게임을 실행하지 않아도 시간이 소모됩니다. | 350 코인",
            "골드 버프 2배 28일 | * 게임을 실행하지 않아도 시간이 소모됩니다. | 350 코인",
            "랜덤 상자: 무기 S 등급 | 구매 시 랜덤 지급: S급 +30강화 레벨 랜덤 무기 | 400 코인",
            "랜덤 상자: 방어구 S 등급 | 구매 시 랜덤 지급: S급 +30강화 레벨 랜덤 방어구 | 400 코인",
            "전설 랜덤 마법 부여 양피지 박스 | 마법 부여 양피지를 랜덤으로 획득할 수 있습니다. | 250 코인",
            "자원섬 티켓 3개 | 자원섬에서 전투 시 사용됩니다. | 30 코인",
            "자원섬 점령전 참여 취소 티켓 2개 | 자원섬 점령전 참여 취소 시 사용됩니다. | 30 코인",
            "보석 A | 구매 시 지급: 보석 500 | 2+1 이벤트 | 45 코인",
            "보석 B | 구매 시 지급: 보석 2,500 | 2+1 이벤트 | 215 코인",
            "보석 C | 구매 시 지급: 보석 5,200 | 2+1 이벤트 | 430 코인",
            "보석 D | 구매 시 지급: 보석 17,000 | 2+1 이벤트 | 1,350 코인",
            "보석 E | 구매 시 지급: 보석 40,000 | 2+1 이벤트 | 3,000 코인",
            "보석 F | 구매 시 지급: 보석 110,000 | 2+1 이벤트 | 7,500 코인",
        ],
    };

    readonly ShellPlay play = new();

    public OfferRowTests()
    {
        User.userSaveData.realMaxStageLevel = 12_000;
        MissionManager.Instance.SkipAllMissions();
        Own(eItemID.Sword, eItemQuality.S, level: ItemInfo.MaxLevelWithoutLateMaterials);
        var gifts = new LastGetGiftDate { lastGetDate = Util.Now() };    // also says that the player has no monthly package yet
        EventGift.Instance.OnResult(eServerAPIType.RequestLastGetGiftDate, eServerResult.OK, gifts);
    }

    public void Dispose() => play.Dispose();

    static UserData User => DataManager.Instance.userData;
    static SceneObject Window => WindowManager.Instance.GetTopWindow()!;

    /// <summary>The rows of the open tab.</summary>
    static IEnumerable<SceneObject> StoreRows
    {
        get
        {
            IEnumerable<Component> assetRows = StoreUI.Instance.Object.GetComponentsInChildren<AssetOfferRow>();
            IEnumerable<Component> moneyRows = StoreUI.Instance.Object.GetComponentsInChildren<MoneyOfferRow>();
            return assetRows.Concat(moneyRows).Select(row => row.Object).Where(row => row.IsActive);
        }
    }

    /// <summary>The texts of a row without the captions that all rows have. Of longer texts, only the first line.</summary>
    static string Describe(SceneObject row) => string.Join(" | ", row.GetVisibleTexts().Except(["구매", "알림", "ON", "OFF"]).Select(text => text.Split("\r\n")[0]));

    static void CheckPicture(SceneObject row) => Assert.NotEmpty(row.GetComponentsInChildren<ItemCell>().First().Icon.SpriteName);

    /// <summary>Opens the tab that sells an offer, and finds its row.</summary>
    static SceneObject OpenRow(eStoreItemID id)
    {
        StoreInfo offer = User.storeData.FindOffer(id)!;
        StoreUI.Open(offer.GetStoreType());
        return StoreRows.Single(row => row.GetVisibleTexts().First() == offer.GetTitle());
    }

    /// <summary>Touches the picture of an offer.</summary>
    /// <returns>The explanation that appears.</returns>
    static string TouchPicture(SceneObject row)
    {
        ToolTip.Instance.Hide();
        row.GetComponentsInChildren<ItemCell>().First().Object.GetRequiredComponent<Button>().Click();
        return string.Join('\n', ToolTip.Instance.Object.GetVisibleTexts());
    }

    [Fact]
    public void Each_offer_says_what_it_gives_how_often_and_for_which_price()
    {
        // The store opens with the tab that was open last, also after a new start of the game.
        play.World.Settings.SetInt("StoreTabIndex", (int)eStoreType.GoldShop);
        OpenTab(eMainMenu.Store);
        Assert.Equal(rowsOfTabs[eStoreType.GoldShop].Order(), StoreRows.Select(Describe).Order());

        User.storeData.FindOffer(RandomWeaponB)!.useTime = Util.GetAddTime(-3 * Util.HourSeconds);
        foreach (var (tab, rows) in rowsOfTabs)
        {
            StoreUI.Open(tab);
            Assert.Equal(rows.Order(), StoreRows.Select(Describe).Order());
            Assert.Distinct(StoreRows.Select(row => row.Y));
            Assert.All(StoreRows, CheckPicture);
            Assert.Equal(tab == eStoreType.CashShop, StoreUI.Instance.Object.GetVisibleTexts().Contains("실제 돈은 들지 않습니다."));
        }

        StoreUI.Open(eStoreType.FreeShop);
        OpenTab(eMainMenu.Hero);
        play.Step(0.1f);
        OpenTab(eMainMenu.Store);
        play.Step(0.1f);
        Assert.Equal([true, true, false],
            new[] { eAssetType.HonorPoint, eAssetType.ResetTicket, eAssetType.RebirthPoint }.Select(asset => AssetUI.Instance.FindCounter(asset) is not null));
        Assert.Equal(rowsOfTabs[eStoreType.FreeShop], StoreRows.Select(Describe));
    }

    [Fact]
    public void An_offer_follows_what_the_player_has_bought()
    {
        SceneObject openRow = OpenRow(BlessingJewel);
        Buy(BlessingJewel, times: 10);
        play.Step(1f);
        Assert.Equal("축복의 보석 10개 | 20회 한정 | 200", Describe(openRow));
        Buy(BlessingJewelPackage, times: 3);
        Assert.Contains("17회 한정", Describe(OpenRow(BlessingJewelPackage)), StringComparison.Ordinal);

        SceneObject starterPackage = OpenRow(StarterPackage1);
        Buy(StarterPackage1, times: 1);
        play.Step(1f);
        Assert.False(starterPackage.IsActive);    // It is sold only once.

        const string bonusNow = "이번 구매 시 2+1 혜택이 적용됩니다.", resetDays = "(매월 1일과 15일에 초기화)";
        Buy(CashToJewel3, times: 1);
        SceneObject jewelRow = OpenRow(CashToJewel3);
        Assert.Contains(jewelRow.GetVisibleTexts(), text => text.EndsWith($"{bonusNow}{resetDays}", StringComparison.Ordinal));
        IEnumerable<Sprite> pictures = jewelRow.Children.Select(child => child.GetComponent<Sprite>()).OfType<Sprite>();
        IEnumerable<Sprite> circles = pictures.Where(picture => picture.SpriteName == "badge");
        Assert.Equal([true, false], circles.Select(circle => circle.Color == Color.White));    // One of two purchases is done.
        User.storeData.FindOffer(CashToJewel4)!.DoubleNextPurchase();    // by an event gift, whose bonus stays
        Assert.Contains(OpenRow(CashToJewel4).GetVisibleTexts(), text => text.EndsWith(bonusNow, StringComparison.Ordinal));

        User.userSaveData.finishSpeedTime = Util.GetAddTime(10 * Util.MinuteSeconds + 1);
        Assert.Equal("게임 속도 2배속 20분 | 10분", Describe(OpenRow(FreeSpeed2X)));
        User.userSaveData.dailyJewelPackageFinishTime = Util.GetAddDayTime(10);
        SceneObject dailyPackage = OpenRow(DailyJewelPackage);
        Assert.Contains(dailyPackage.GetVisibleTexts(), text => text.EndsWith("남은 시간: 10일", StringComparison.Ordinal));
        Assert.Contains("11h", dailyPackage.GetVisibleTexts());    // It is shortly after noon, and the package pays again at midnight.
        User.userSaveData.dailyJewelPackageFinishTime = Util.Now();
        play.Step(1f);
        Assert.DoesNotContain("11h", dailyPackage.GetVisibleTexts());
        EventGift.Instance.GetGiftInfo().lastPurchaseDate = Util.GetAddDayTime(-3);
        Assert.Contains("재구매 남은 시간: 25일", OpenRow(MonthlyPackage).GetVisibleTexts());

        static void Buy(eStoreItemID id, int times)
        {
            for (int i = 0; i < times; i++)
                User.storeData.FindOffer(id)!.CountPurchase();
        }
    }

    [Theory]
    [InlineData(RandomWeaponAS2, "A 등급 획득 확률: 70%\r\nS 등급 획득 확률: 30%\r\n\r\n랜덤 상자: 무기 A~S 등급을 구입할까요?", "1,200")]
    [InlineData(JewelToGold1,    "골드 5,000을 구입할까요?", "10")]
    [InlineData(CashToJewel1,    "보석 A를 구입할까요?\r\n구매 시 지급: 보석 500", "45 코인")]
    public void The_question_before_a_purchase_says_what_is_bought_and_for_which_price(eStoreItemID id, string question, string price)
    {
        WindowManager.Instance.Show(null, eWindowType.PurchaseConfirm, User.storeData.FindOffer(id)!);
        Assert.Contains(question, Window.GetVisibleTexts());
        Assert.Contains(price, Window.GetVisibleTexts());
    }

    /// <summary>The switch beside a free offer turns its mark off and on.</summary>
    [Fact]
    public void A_free_offer_is_marked_while_it_can_be_used_and_its_alarm_is_on()
    {
        SceneObject row = OpenRow(FreeCoin);
        Assert.False(IsMarked(row));
        play.Touch(row.GetComponentsInChildren<Toggle>().Single().Object);
        Assert.True(IsMarked(row));
        User.storeData.FindOffer(FreeCoin)!.useTime = Util.Now();
        Assert.False(IsMarked(row));

        bool IsMarked(SceneObject marked)
        {
            play.Step(1f);
            return marked.ShowsMark();
        }
    }

    /// <summary>All free offers were just used. Of the offers for coins, only those that are sold once are marked: the starter packages.</summary>
    [Fact]
    public void The_store_is_marked_for_a_free_offer_and_for_a_starter_package_that_can_be_paid()
    {
        User.storeData.GetOffers(eStoreType.FreeShop).ForEach(offer => offer.useTime = Util.Now());
        Assert.False(StoreUI.Instance.HasMark());
        StoreInfo freeBox = User.storeData.FindOffer(RandomJewel1)!;
        freeBox.useTime = "";
        Assert.True(StoreUI.Instance.HasMark());
        freeBox.useTime = Util.Now();

        play.World.SetService<IWeb>(new FullPurse(play.World.GetService<IWeb>()));
        IAPManager.Instance.Service.UpdateBalance();
        play.Step(0.2f);
        Assert.True(StoreUI.Instance.HasMark());
        User.storeData.FindOffer(StarterPackage1)!.CountPurchase();
        User.storeData.FindOffer(StarterPackage2)!.CountPurchase();
        Assert.False(StoreUI.Instance.HasMark());
    }

    /// <summary>The server gives the player coins each day. Their number must be up to date when he wants to spend them.</summary>
    [Fact]
    public void New_coins_count_as_soon_as_something_is_shown_that_costs_coins()
    {
        StoreUI.Open(eStoreType.FreeShop);
        IWeb server = play.World.GetService<IWeb>();
        Action[] waysToOffers =
        [
            () => StoreUI.Instance.ShowTab((int)eStoreType.CashShop),
            () => WindowManager.Instance.Show(null, eWindowType.SpecialMarket),
            () => WindowManager.Instance.Show(null, eWindowType.PurchaseConfirm, User.storeData.FindOffer(CashToJewel6)!),
        ];
        foreach (Action showOffers in waysToOffers)
        {
            play.World.SetService<IWeb>(new FullPurse(server, coins: "0"));
            IAPManager.Instance.Service.UpdateBalance();
            play.Step(0.2f);
            Assert.False(IAPManager.Instance.CanPay(eRealStoreItemID.Jewel6));
            play.World.SetService<IWeb>(new FullPurse(server));
            showOffers();
            play.Step(0.2f);
            Assert.True(IAPManager.Instance.CanPay(eRealStoreItemID.Jewel6));
        }
    }

    [Fact]
    public void A_touch_on_the_picture_of_an_offer_explains_it()
    {
        Assert.Equal("랜덤 상자: 무기 B 등급", TouchPicture(OpenRow(RandomWeaponB)));
        Assert.StartsWith("1강~60강 장비 강화 시 강화 성공 확률을 3% 증가", TouchPicture(OpenRow(BlessingJewel)), StringComparison.Ordinal);
        Assert.StartsWith("자원섬에서 쉴드 효과가 24시간 증가됩니다.", TouchPicture(OpenRow(IslandShieldJewel)), StringComparison.Ordinal);
        Assert.Contains("매일 보석 400개", TouchPicture(OpenRow(DailyJewelPackage)), StringComparison.Ordinal);
    }

    [Fact]
    public void The_question_mark_of_an_offer_tells_what_it_can_bring()
    {
        foreach (var (id, content) in ((eStoreItemID, string[])[])
            [
                (RandomBoxSWeapon30, ["96% 확률", "[D070FF]드래곤 슬레이어[-] +30", "4% 확률", "[D070FF]엑스칼리버[-] +30"]),
                (RandomBoxSArmor30,  ["96% 확률", "[D070FF]드래곤 갑옷[-] +30", "4% 확률"]),
                (RandomScrollBox,    ["50% 확률", "35% 확률", "15% 확률", "[D070FF]무기(검) 마법 부여-스플래쉬(상급)[-]"]),
                (DailyJewelPackage,  ["해당 아이템은 매일 메일로 지급되며, 첫 지급은 구매 후 바로 이루어집니다."]),
            ])
        {
            string[] firstTexts = OpenHelp(id);
            Assert.Equal(content, firstTexts.Intersect(content));
            Assert.Equal(firstTexts, OpenHelp(id));
        }
    }

    /// <returns>The texts of the window that the question mark of an offer opens.</returns>
    static string[] OpenHelp(eStoreItemID id)
    {
        OpenRow(id).GetComponentsInChildren<KitButton>().Single(button => button.Icon?.SpriteName == "question").Button.Click();
        string[] texts = [.. Window.GetVisibleTexts()];
        CloseWindows();
        return texts;
    }

    [Fact]
    public void The_special_market_explains_its_offers_and_changes_them_at_midnight()
    {
        TimeManager.serverTime = new DateTime(2026, 1, 5, 9, 0, 0);
        OpenWindow(eWindowType.SpecialMarket);
        SceneObject[] rows = [.. Window.GetComponentsInChildren<SpecialMarketRow>().Select(row => row.Object)];
        Assert.Equal(
            ["성기사의 검 | 1회 한정 | 30,000", "월드맵 던전 리셋 티켓 5개 | 1회 한정 | 120 코인", "축복의 보석 10개 | 1회 한정 | 200,000", "현자의 포션(하급) 10개 | 1회 한정 | 750"],
            rows.Select(Describe).Order());
        Assert.Distinct(rows.Select(row => row.Y));
        Assert.All(rows, CheckPicture);
        Assert.Contains("새로 고침 남은 시간: 15시간 0분", Window.GetVisibleTexts());
        Assert.Contains("공격력", TouchPicture(Window.Find<SpecialMarketRow>("성기사의 검").Object), StringComparison.Ordinal);
        Assert.Contains("강화 성공 확률을 3% 증가", TouchPicture(Window.Find<SpecialMarketRow>("축복의 보석 10개").Object), StringComparison.Ordinal);

        foreach (var (time, remainingTime) in ((string, string)[])[("09:30:01", "14시간 29분"), ("23:30:01", "29분"), ("23:59:51", "초")])
        {
            TimeManager.serverTime = $"2026-01-05 {time}".ToDateTime();
            play.Step(2.1f);
            Assert.Contains(Window.GetVisibleTexts(), text => text.StartsWith("새로 고침 남은 시간: ", StringComparison.Ordinal) && text.EndsWith(remainingTime, StringComparison.Ordinal));
        }

        SceneObject potions = Window.Find<SpecialMarketRow>("현자의 포션(하급) 10개").Object;
        Assert.False(potions.GetComponentsInChildren<PriceButton>().Single().IsPayable);
        play.GiveAsset(eAssetType.Jewel, 750);
        play.Step(1f);
        Assert.True(potions.GetComponentsInChildren<PriceButton>().Single().IsPayable);
        potions.GetRequiredComponent<SpecialMarketRow>().OnClick_Purchase();
        Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        Assert.Equal(3, Window.GetComponentsInChildren<SpecialMarketRow>().Count(row => !row.Object.IsDestroyed));

        play.Step(9f);
        Assert.StartsWith("일격의 포션(중급) 10개", Describe(Window.GetComponentsInChildren<SpecialMarketRow>().First().Object), StringComparison.Ordinal);
    }
}
