using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>The store's screen, used in a whole game.</summary>
public sealed class StoreScreenTests : IDisposable
{
    readonly Headless play = Headless.NewGame(seed: 5);

    public StoreScreenTests()
    {
        play.TouchToStart();
        play.PlayUntil(() => Windows.IsTopWindow(eWindowType.AttendanceReward), seconds: 5f);
        Windows.CloseWindow(eWindowResult.Close);
    }

    public void Dispose() => play.Dispose();

    static WindowManager Windows => WindowManager.Instance;
    static SceneObject Window => Windows.GetTopWindow()!;
    static UserData User => DataManager.Instance.userData;
    static long Jewels => CountOwned(eAssetType.Jewel);
    static int VisibleRows => StoreUI.Instance.Object.GetComponentsInChildren<AssetOfferRow>().Count(row => row.Object.ActiveSelf);

    static StoreInfo GetOffer(eStoreItemID id) => User.storeData.FindOffer(id)!;

    static void TouchButtonOf(eStoreItemID id) => StoreUI.Instance.BuyOrUse(GetOffer(id));

    [Fact]
    public void A_free_box_opens_after_its_wait_and_then_waits_again()
    {
        StoreUI.Open(eStoreType.FreeShop);
        TouchButtonOf(RandomArmorB);
        Assert.Empty(User.mailData.mailList);

        GetOffer(RandomArmorB).useTime = Util.GetAddTime(-Util.DaySeconds);
        IWeb server = play.World.GetService<IWeb>();
        play.World.SetService<IWeb>(new NoServer());
        play.Step(1.1f);
        TouchButtonOf(RandomArmorB);
        play.Step(1.1f);
        Assert.Equal((Messages.CheckConnection, 0, true), (ShownMessage, User.mailData.mailList.Count, GetOffer(RandomArmorB).IsUsableNow()));

        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
        play.World.SetService(server);
        TouchButtonOf(RandomArmorB);
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
        TouchButtonOf(RandomArmorB);
        play.StepUntil(() => Windows.IsTopWindow(eWindowType.RandomBoxOpen), seconds: 2f);
        AssetInfoClass mailedItem = Assert.Single(User.mailData.mailList).assetList[0];
        Assert.Equal(mailedItem.itemID, Window.GetComponentsInChildren<ItemSlot>().Single().GetItem()?.itemID);
        Assert.False(GetOffer(RandomArmorB).IsUsableNow());
    }

    /// <summary>All heroes get better gear than the boxes contain, and then one ring is taken away from each.</summary>
    [Fact]
    public void The_alarm_of_a_free_box_is_on_only_if_a_hero_would_wear_something_from_it()
    {
        Assert.True(StoreUI.IsAlarmOn(GetOffer(RandomArmorB)));
        foreach (Hero hero in User.heroData.GetAllocatedHeroList(Formation.InUse))
        {
            Array.Fill(hero.GetWornItems(), ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.A));
            hero.GetWornItems()[(int)eEquipSlotType.Ring2] = null;
        }
        play.Step(play.World.FixedStepTime);
        Assert.False(StoreUI.IsAlarmOn(GetOffer(RandomWeaponB)));
        Assert.False(StoreUI.IsAlarmOn(GetOffer(RandomArmorB)));
        Assert.True(StoreUI.IsAlarmOn(GetOffer(RandomAccessoryB)));
        Assert.True(StoreUI.IsAlarmOn(GetOffer(RandomJewel1)));
    }

    [Theory]
    //          offer                 running speed  message
    [InlineData(FreeSpeed2X,          3,             "게임 속도 3배속이 활성화되었습니다.")]
    [InlineData(FreeSpeed2X,          2,             "게임 속도 2배속이 활성화되었습니다.")]
    [InlineData(AdvertisementSpeed3X, 3,             "남은 시간")]
    public void A_touch_on_a_free_offer_that_cannot_be_used_yet_tells_why(eStoreItemID offer, int runningSpeed, string message)
    {
        StoreUI.Open(eStoreType.FreeShop);
        GetOffer(AdvertisementSpeed3X).useTime = Util.Now();
        User.userSaveData.finishSpeedTime = Util.GetAddDayTime(runningSpeed == 2 ? 1 : -1);
        User.userSaveData.finish3xSpeedTime = Util.GetAddDayTime(runningSpeed == 3 ? 1 : -1);
        play.Step(1.1f);

        Touch(StoreUI.Instance.Object.Find<AssetOfferRow>(GetOffer(offer).GetTitle()).ButtonObject);

        Assert.StartsWith(message, ShownMessage);
    }

    [Fact]
    public void A_touch_on_a_possible_content_of_a_box_shows_its_tooltip()
    {
        MoneyOfferRow.ShowPossibleContents(GetOffer(RandomScrollBox));
        play.Step(0.5f);
        SceneObject firstItem = Window.GetComponentsInChildren<ItemCell>().First().Object;
        play.World.PressOn(firstItem);
        play.World.Pointer.Release();
        play.Step(0.1f);
        string tooltip = ItemData.Instance.GetItem(eItemID.MagicScrollSplash)!.tooltip;
        Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(),
            label => label.Object.IsActive && label.Text.Contains(tooltip, StringComparison.Ordinal));
    }

    /// <summary>After three purchases, the buff is bought without a question.</summary>
    [Fact]
    public void A_double_click_buys_only_once()
    {
        GetOffer(GoldBuff).purchaseCount = 3;
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 5000);
        long jewelsBefore = Jewels;
        StoreUI.Open(eStoreType.JewelShop);
        TouchButtonOf(GoldBuff);
        TouchButtonOf(GoldBuff);
        Assert.Equal((300, 4), (jewelsBefore - Jewels, GetOffer(GoldBuff).purchaseCount));
        Assert.Equal("골드 버프 2배 1일을 구입했습니다.", ShownMessage);
    }

    [Fact]
    public void Two_free_offers_can_be_used_one_right_after_the_other()
    {
        User.userSaveData.finish3xSpeedTime = "";
        StoreUI.Open(eStoreType.FreeShop);
        GetOffer(AdvertisementJewel).purchaseCount = 9;
        play.StepUntil(User.IsFinishedSave, seconds: 10f);
        eStoreItemID[] offers = [AdvertisementGoldBuff, AdvertisementJewel];
        foreach (eStoreItemID id in offers)
        {
            Assert.True(GetOffer(id).IsUsableNow());
            TouchButtonOf(id);
        }
        Assert.False(User.IsFinishedSave());    // What was given is saved at once.
        Assert.DoesNotContain(offers, id => GetOffer(id).IsUsableNow());
        play.Step(0.2f);
        Assert.Equal("보상을 받았습니다.", ShownMessage);
        Assert.Equal([0, 10], offers.Select(id => GetOffer(id).purchaseCount));
        Assert.Equal(31, GetOffer(AdvertisementJewel).GetSoldAmount());    // There is another jewel after each ten uses.
    }

    [Fact]
    public void The_number_of_purchases_is_reset_while_the_store_is_open()
    {
        StoreUI.Open(eStoreType.CashShop);
        GetOffer(CashToJewel1).purchaseCount = 2;
        User.userSaveData.storeResetDay = 15;
        play.Step(1f);
        GetOffer(CashToJewel1).CountPurchase();
        OpenTab(eMainMenu.Hero);
        StoreUI.Open(eStoreType.CashShop);
        Assert.Equal(1, GetOffer(CashToJewel1).purchaseCount);
    }

    [Fact]
    public void An_offer_disappears_from_the_list_when_its_limit_is_reached()
    {
        GetOffer(HonorResetTicket).purchaseCount = 9;
        DataManager.Instance.UpdateAsset(eAssetType.HonorPoint, 300);
        StoreUI.Open(eStoreType.HonorShop);
        int rowsBefore = VisibleRows;
        TouchButtonOf(HonorResetTicket);
        Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        Assert.Equal(rowsBefore - 1, VisibleRows);
        play.Step(0.2f);
        Assert.Equal("월드맵 던전 리셋 티켓 1개를 구입했습니다.", ShownMessage);
    }

    /// <summary>The monthly package was bought 27 days ago. Double speed would have no effect, because triple speed is running.</summary>
    [Theory]
    [InlineData(MonthlyPackage, eStoreType.CashShop, "")]    // The row says when it can be bought again.
    [InlineData(PaidSpeed2X, eStoreType.JewelShop, "게임 속도 3배속이 활성화되었습니다.")]
    public void An_offer_that_is_not_buyable_now_opens_no_question(eStoreItemID id, eStoreType tab, string toast)
    {
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 5000);
        FullPurse.Give(play);
        StoreUI.Open(tab);
        TouchButtonOf(id);
        Assert.True(Windows.IsTopWindow(eWindowType.PurchaseConfirm));

        CloseWindows();
        EventGift.Instance.GetGiftInfo().lastPurchaseDate = Util.GetAddDayTime(-27);
        User.userSaveData.finish3xSpeedTime = Util.GetAddDayTime(1);
        play.Step(1.1f);
        TouchButtonOf(id);
        Assert.Equal((false, toast), (Windows.IsTopWindow(eWindowType.PurchaseConfirm), ShownMessage));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_price_in_coins_is_green_and_leads_to_the_question_only_if_the_player_has_enough(bool hasEnoughCoins)
    {
        StoreUI.Open(eStoreType.CashShop);
        PriceButton storePrice = GetPriceButton(StoreUI.Instance.Object.GetComponentsInChildren<MoneyOfferRow>().First().Object);
        OpenWindow(eWindowType.SpecialMarket);
        SpecialMarketInfo marketOffer = User.specialMarketData.FindOfferOfProduct(eRealStoreItemID.SpecialItemA)!;
        PriceButton marketPrice = GetPriceButton(SpecialMarketRow.Build(Window, width: 600f, Window.GetRequiredComponent<SpecialMarket>(), marketOffer).Object);
        Windows.Show(null, eWindowType.PurchaseConfirm, GetOffer(CashToJewel6));
        PriceButton confirmedPrice = GetPriceButton(Window);
        // The server tells the number of coins after the rows and the windows have appeared.
        if (hasEnoughCoins)
            FullPurse.Give(play);
        play.Step(1f);
        Assert.Equal((hasEnoughCoins, hasEnoughCoins, hasEnoughCoins), (storePrice.IsPayable, marketPrice.IsPayable, confirmedPrice.IsPayable));

        string toast = hasEnoughCoins ? "" : "게임 코인이 부족합니다. 매일 새로 지급됩니다.";
        if (!hasEnoughCoins)
            confirmedPrice.KitButton.Button.Click();
        Assert.Equal((true, toast), (Windows.IsTopWindow(eWindowType.PurchaseConfirm), ShownMessage));
        foreach (PriceButton price in (PriceButton[])[marketPrice, storePrice])
        {
            Windows.CloseWindow(eWindowResult.Close);
            play.StepUntil(() => ShownMessage.Length == 0, seconds: 5f);
            price.KitButton.Button.Click();
            Assert.Equal((hasEnoughCoins, toast), (Windows.IsTopWindow(eWindowType.PurchaseConfirm), ShownMessage));
            CloseWindows();
        }

        static PriceButton GetPriceButton(SceneObject parent) => parent.GetComponentsInChildren<PriceButton>().Single();
    }

    [Fact]
    public void An_offer_that_stops_being_buyable_during_the_question_costs_nothing()
    {
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 5000);
        long jewelsBefore = Jewels;
        StoreUI.Open(eStoreType.JewelShop);
        TouchButtonOf(PaidSpeed2X);
        User.userSaveData.finish3xSpeedTime = Util.GetAddDayTime(1);
        Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        play.Step(0.2f);
        Assert.Equal((jewelsBefore, false, "구매할 아이템이 없습니다."), (Jewels, Windows.IsAnyWindowOpen(), ShownMessage));
    }
}
