using Vellicor.Testing;
using static Vellicor.Protocol.eStoreItemID;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>The store by touches, in a whole game.</summary>
public sealed class StoreScreenTests : IDisposable
{
    readonly Headless play = Headless.NewGame(seed: 5);

    public StoreScreenTests()
    {
        play.TouchToStart();
        play.PlayUntil(() => Windows.IsShowMessageBox(Kind.AttendanceReward), seconds: 5f);
        Windows.CloseMessageBox(eMessageBoxResult.Close);
    }

    public void Dispose() => play.Dispose();

    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static UserData User => DataManager.Instance.userData;
    static StoreInfo Offer(eStoreItemID id) => User.storeData.GetStoreInfo(id)!;

    [Fact]
    public void A_free_box_opens_after_its_wait_and_then_waits_again()
    {
        StoreUI.Open(eStoreType.FreeShop);
        Touch(RandomArmorB);
        Assert.Empty(User.mailData.mailList);
        Offer(RandomArmorB).useTime = Util.GetAddTime(-86_400);
        play.Step(1.1f);
        Touch(RandomArmorB);
        Touch(RandomArmorB);
        play.StepUntil(() => Windows.IsShowMessageBox(Kind.RandomBoxOpen), seconds: 2f);
        Assert.Single(User.mailData.mailList);
        Assert.False(Offer(RandomArmorB).IsUsableNow());
    }

    [Fact]
    public void Boxes_of_simple_gear_call_while_somebody_would_wear_something_of_that_kind()
    {
        Assert.True(StoreUI.IsAlarmOn(Offer(RandomArmorB)));
        foreach (UserCharacterInfo hero in User.userCharacterData.GetAllocatedCharacterList(Formation.InUse))
        {
            Array.Fill(hero.GetCharacterItemList(), ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.A));
            hero.GetCharacterItemList()[(int)eEquipSlotType.Ring2] = null;
        }
        play.Step(play.World.FixedStepTime);
        Assert.Equal((false, false, true), (StoreUI.IsAlarmOn(Offer(RandomWeaponB)), StoreUI.IsAlarmOn(Offer(RandomArmorB)), StoreUI.IsAlarmOn(Offer(RandomAccessoryB))));
        Assert.True(StoreUI.IsAlarmOn(Offer(RandomJewel1)));
    }

    [Theory]
    [InlineData(0, "게임 속도 3배속이 활성화 되었습니다.")]
    [InlineData(1, "남은 시간")]
    public void A_free_offer_that_waits_says_why(int row, string reason)
    {
        StoreUI.Open(eStoreType.FreeShop);
        Offer(AdvertisementSpeed3X).useTime = Util.Now();
        User.userSaveData.finish3xSpeedTime = Util.GetAddDayTime(1);
        play.Step(1.1f);
        StoreUI.Instance.Object.GetComponentsInChildren<StoreItem>().ElementAt(row).ButtonObject.GetRequiredComponent<Button>().Click();
        play.Step(0.2f);
        Assert.StartsWith(Locale.Text(reason), Toast.Instance.Object.GetComponentsInChildren<Label>().First().Text);
    }

    [Fact]
    public void What_a_box_can_hold_explains_itself()
    {
        StoreCashItem.ShowPossibleContents(Offer(RandomScrollBox));
        play.Step(0.5f);
        SceneObject row = Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ItemCell>().First().Object;
        play.World.Pointer.Press(row.GetCanvasBounds().Centre);
        play.World.Pointer.Release();
        play.Step(0.1f);
        string text = ItemData.Instance.GetItem(eItemID.MagicScrollSplash)!.tooltip;
        Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(), label => label.Object.IsActive && label.Text.Contains(text, StringComparison.Ordinal));
    }

    [Fact]
    public void A_second_touch_buys_nothing()
    {
        Offer(GoldBuff).purchaseCount = 3;
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 5000);
        long before = DataManager.Instance.GetAssetAmount(eAssetType.Jewel);
        StoreUI.Open(eStoreType.JewelShop);
        Touch(GoldBuff);
        Touch(GoldBuff);
        Assert.Equal((300, 4), (before - DataManager.Instance.GetAssetAmount(eAssetType.Jewel), Offer(GoldBuff).purchaseCount));
    }

    [Fact]
    public void Two_offers_are_taken_one_right_after_the_other()
    {
        User.userSaveData.finish3xSpeedTime = "";
        StoreUI.Open(eStoreType.FreeShop);
        eStoreItemID[] both = [AdvertisementGoldBuff, AdvertisementJewel];
        foreach (eStoreItemID id in both)
        {
            Assert.True(Offer(id).IsUsableNow());
            Touch(id);
        }
        Assert.DoesNotContain(both, id => Offer(id).IsUsableNow());
    }

    /// <summary>The first pack after midnight makes the second one count twice.</summary>
    [Fact]
    public void Purchases_count_anew_while_the_store_is_open()
    {
        StoreUI.Open(eStoreType.CashShop);
        (Offer(CashToJewel1).purchaseCount, User.userSaveData.storeResetDay) = (2, 15);
        play.Step(1f);
        Offer(CashToJewel1).DoPurchase();
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        StoreUI.Open(eStoreType.CashShop);
        Assert.Equal(1, Offer(CashToJewel1).purchaseCount);
    }

    [Fact]
    public void The_last_of_a_limited_offer_leaves_the_list()
    {
        Offer(HonorResetTicket).purchaseCount = 9;
        DataManager.Instance.UpdateAsset(eAssetType.HonorPoint, 300);
        StoreUI.Open(eStoreType.HonorShop);
        int rows = Rows;
        Touch(HonorResetTicket);
        Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        Assert.Equal(rows - 1, Rows);
    }

    /// <summary>The package of the month comes back after four weeks; double speed does nothing beside triple speed.</summary>
    [Theory]
    [InlineData(MonthlyPackage, eStoreType.CashShop)]
    [InlineData(PaidSpeed2X, eStoreType.JewelShop)]
    public void A_locked_offer_sells_nothing(eStoreItemID id, eStoreType tab)
    {
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 5000);
        FullPurse.Give(play);
        StoreUI.Open(tab);
        bool[] isOpen = new bool[2];
        for (int i = 0; i < isOpen.Length; i++)
        {
            Touch(id);
            isOpen[i] = Windows.IsShowMessageBox(Kind.PurchaseConfirm);
            Windows.CloseAll();
            EventGift.Instance.GetGiftInfo().lastPurchaseDate = Util.GetAddDayTime(-12);
            User.userSaveData.finish3xSpeedTime = Util.GetAddDayTime(1);
            play.Step(1.1f);
        }
        Assert.Equal([true, false], isOpen);
    }

    [Fact]
    public void A_price_in_coins_is_green_once_there_are_so_many()
    {
        foreach (bool isRich in (ReadOnlySpan<bool>)[false, true])
        {
            if (isRich)
                FullPurse.Give(play);
            StoreUI.Open(eStoreType.CashShop);
            Windows.Show(null, Kind.SpecialMarket);
            SpecialMarketItem row = SpecialMarketItem.Build(Windows.GetCurrentMessageBoxObject()!, 600f, Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<SpecialMarket>(),
                User.specialMarketData.Find(eRealStoreItemID.SpecialItemA)!);
            PriceButton[] prices = [row.Object.GetComponentsInChildren<PriceButton>().Single(), StoreUI.Instance.Object.GetComponentsInChildren<StoreCashItem>().First().Object.GetComponentsInChildren<PriceButton>().Single()];
            play.Step(1f);
            Assert.All(prices, price => Assert.Equal(isRich, price.IsPayable));
        }
    }

    [Fact]
    public void An_offer_that_is_locked_during_the_question_costs_nothing()
    {
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 5000);
        long before = DataManager.Instance.GetAssetAmount(eAssetType.Jewel);
        StoreUI.Open(eStoreType.JewelShop);
        Touch(PaidSpeed2X);
        User.userSaveData.finish3xSpeedTime = Util.GetAddDayTime(1);
        Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        Assert.Equal((before, false), (DataManager.Instance.GetAssetAmount(eAssetType.Jewel), Windows.IsActiveMessageBox()));
    }

    static int Rows => StoreUI.Instance.Object.GetComponentsInChildren<StoreItem>().Count(row => row.Object.ActiveSelf);

    static void Touch(eStoreItemID id) => StoreUI.Instance.BuyOrUse(Offer(id));
}
