using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>The offers of the store: prices, amounts, waiting times and limits.</summary>
public class StoreTests
{
    static UserData User => DataManager.Instance.userData;
    static StoreData Store => User.storeData;

    static StoreInfo GetOffer(eStoreItemID id) => Store.FindOffer(id)!;

    [Theory]
    //          server  offer                            purchases tab                   price  goods                    amount
    [InlineData(1,      HonorResetTicket,                0,        eStoreType.HonorShop, 200,   eAssetType.ResetTicket,  1)]
    [InlineData(20,     HonorResetTicket,                0,        eStoreType.HonorShop, 300,   eAssetType.ResetTicket,  1)]
    [InlineData(20,     BlessingJewel,                   9,        eStoreType.HonorShop, 100,   eAssetType.Item,         10)]
    [InlineData(20,     BlessingJewel,                   10,       eStoreType.HonorShop, 200,   eAssetType.Item,         10)]
    [InlineData(20,     BlessingJewel,                   20,       eStoreType.HonorShop, 300,   eAssetType.Item,         10)]
    [InlineData(1,      IncreaseMaxCountForPvPTicket,    2,        eStoreType.HonorShop, 200,   eAssetType.PvPTicket,    1)]
    [InlineData(20,     IncreaseMaxCountForPvPTicket,    2,        eStoreType.HonorShop, 150,   eAssetType.PvPTicket,    1)]
    [InlineData(1,      GoldBuff,                        0,        eStoreType.JewelShop, 500,   eAssetType.GoldBuff,     86_400)]
    [InlineData(20,     GoldBuff,                        0,        eStoreType.JewelShop, 300,   eAssetType.GoldBuff,     86_400)]
    [InlineData(20,     Speed3x,                         0,        eStoreType.JewelShop, 200,   eAssetType.Speed3X,      86_400)]
    [InlineData(20,     ReturnTicketJewel,               0,        eStoreType.JewelShop, 1000,  eAssetType.Item,         1)]
    [InlineData(10,     CashToJewel1,                    0,        eStoreType.CashShop,  0,     eAssetType.Jewel,        1500)]
    [InlineData(20,     CashToJewel4,                    0,        eStoreType.CashShop,  0,     eAssetType.Jewel,        17_000)]
    [InlineData(21,     CashToJewel4,                    0,        eStoreType.CashShop,  0,     eAssetType.Jewel,        3500)]
    [InlineData(20,     FreeCoin,                        0,        eStoreType.FreeShop,  0,     eAssetType.Gold,         300)]
    [InlineData(20,     AdvertisementJewel,              9,        eStoreType.FreeShop,  100,   eAssetType.Jewel,        30)]
    [InlineData(20,     AdvertisementJewel,              25,       eStoreType.FreeShop,  100,   eAssetType.Jewel,        32)]
    [InlineData(20,     AdvertisementJewel,              150,      eStoreType.FreeShop,  100,   eAssetType.Jewel,        40)]
    public void Prices_and_amounts_depend_on_the_main_server_and_earlier_purchases(int mainServer, eStoreItemID id, int purchases,
        eStoreType tab, float price, eAssetType goods, int amount)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        User.userSaveData.realMaxStageLevel = 250;
        StoreInfo offer = GetOffer(id);
        offer.purchaseCount = purchases;
        Store.UpdatePricesAndGoods();
        Assert.Equal((tab, price, goods, amount), (offer.GetStoreType(), offer.GetPriceAmount(), offer.GetSoldAsset(), offer.GetSoldAmount()));
    }

    /// <summary>The store doesn't sell these jewels. The magic cube makes them, but only on two main servers.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(19, false)]
    [InlineData(20, true)]
    [InlineData(30, false)]
    public void The_tooltip_of_reinforced_blessing_jewels_says_where_they_come_from_if_they_can_be_made(int mainServer, bool hasSource)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        Assert.Equal(hasSource, ItemData.Instance.GetItem(eItemID.ReinforcedBlessingJewel)!.tooltip.Contains("[sub]", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(1, eStageMode.IceKingdom)]
    [InlineData(2, eStageMode.Hellfire)]
    [InlineData(20, eStageMode.Hellfire)]
    public void The_tooltip_of_magic_powder_names_the_region_in_which_it_is_found(int mainServer, eStageMode region)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        GameManager.Instance.ChangeLadder(region, slidesToNewBackground: false);
        IEnumerable<ItemInfo> foundMaterials = Enumerable.Range(0, 300).Select(_ => ItemData.Instance.GetRandomMaterial(eItemQuality.A)!);
        ItemInfo magicPowder = foundMaterials.First(item => item.itemID == eItemID.MagicPowder);
        Assert.Contains(Util.GetLadderTitle(region), magicPowder.tooltip, StringComparison.Ordinal);
    }

    [Fact]
    public void Each_tab_lists_only_its_own_offers()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 1);
        User.userSaveData.realMaxStageLevel = 20_000;
        foreach (eStoreType tab in Enum.GetValues<eStoreType>())
            Assert.All(Store.GetOffers(tab), offer => Assert.Equal(tab, offer.GetStoreType()));
        Assert.Equal(21, Store.GetOffers(eStoreType.CashShop).Count);
    }

    /// <summary>
    /// Weapons can be enchanted and crystals be made only on some main servers. The material box also contains finished crystals, which are needed on the
    /// first two main servers.
    /// </summary>
    [Theory]
    //          server  sellsScrolls  sellsRawCrystals  materialsInBox
    [InlineData(1,      true,         true,             6)]
    [InlineData(2,      false,        false,            2)]
    [InlineData(19,     false,        false,            0)]
    [InlineData(20,     true,         false,            0)]
    public void Scrolls_and_crystals_are_sold_only_where_they_can_be_used(int mainServer, bool sellsScrolls, bool sellsRawCrystals, int materialsInBox)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        User.userSaveData.realMaxStageLevel = 20_000;
        List<StoreInfo> offers = Store.GetOffers(eStoreType.CashShop);
        StoreInfo? materialBox = offers.Find(offer => offer.GetStoreItemID() == RandomMaterialBoxC);
        Assert.Equal(sellsScrolls, offers.Exists(offer => offer.GetStoreItemID() == RandomScrollBox));
        Assert.Equal(sellsRawCrystals, ItemShop.Sells(ItemData.Instance.GetItem(eItemID.SmudgedCrystal, eItemQuality.A)!));
        Assert.Equal(materialsInBox, materialBox is null ? 0 : RandomBoxes.PickContents(materialBox).Count);
    }

    /// <summary>Random boxes are for players who have cleared more than 3000 stages, but the oldest main servers sell them to everybody.</summary>
    [Theory]
    [InlineData(1,  0,    true)]
    [InlineData(20, 3000, false)]
    [InlineData(20, 3001, true)]
    public void Beginners_on_newer_main_servers_find_no_random_boxes_for_money(int mainServer, int highestStage, bool isSold)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        User.userSaveData.realMaxStageLevel = highestStage;
        Assert.Equal(isSold, Store.GetOffers(eStoreType.CashShop).Contains(GetOffer(RandomBoxSWeapon30)));
    }

    [Theory]
    [InlineData(1,  HonorResetTicket, false)]
    [InlineData(20, HonorResetTicket, true)]
    [InlineData(1,  BlessingJewel,    true)]
    public void Only_the_first_main_server_sells_any_number_of_reset_tickets(int mainServer, eStoreItemID id, bool isLimited)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        Assert.Equal(isLimited, GetOffer(id).HasPurchaseLimit());
    }

    /// <summary>On this main server, the box contains 20 to 59 crystals of one kind, and 30 to 79 of another.</summary>
    [Fact]
    public void Only_the_first_box_of_materials_is_free()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 2);
        ItemInfo gearThatTakesSuchMaterials = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
        gearThatTakesSuchMaterials.reinforceLevel = ItemInfo.MaxLevelWithoutLateMaterials;
        InventoryManager.Instance.AddNewItem(gearThatTakesSuchMaterials);
        StoreInfo box = GetOffer(RandomMaterialBoxC);
        play.World.Random.QueueValues(0f, 0.999f);
        StoreUI.Instance.BuyOrUse(box);
        Assert.False(User.IsFinishedSave());    // Otherwise, the box could be opened again and again until its contents are good.
        Assert.Equal([20L, 79L], Assert.Single(User.mailData.mailList).assetList.Select(material => (long)material.amount));
        IEnumerable<ItemSlot> shownMaterials = Window.GetComponentsInChildren<ItemSlot>();
        Assert.Equal([20L, 79L], shownMaterials.Select(slot => slot.GetItem()).OfType<ItemInfo>().Select(material => (long)material.count));
        Assert.Equal(1, box.totalPurchaseCount);
        CloseWindows();
        play.Step(1.1f);
        StoreUI.Instance.BuyOrUse(box);
        Assert.Equal(1, box.totalPurchaseCount);
    }

    [Fact]
    public void A_free_offer_can_be_used_again_after_its_wait()
    {
        using var play = Headless.NewPlayer(seed: 1);
        StoreInfo offer = GetOffer(FreeCoin);
        DateTime start = TimeManager.serverTime;
        offer.DoUse(isAdvertisement: true);
        TimeManager.serverTime = start.AddSeconds(1800);
        Assert.False(offer.CanUse());
        TimeManager.serverTime = start.AddSeconds(1801);
        Assert.True(offer.CanUse());
    }

    [Theory]
    [InlineData(PaidSpeed2X, eBuffMenuType.Speed)]
    [InlineData(Speed3x, eBuffMenuType.Speed)]
    [InlineData(GoldBuff, eBuffMenuType.StageGold2x)]
    public void A_bought_buff_is_active_at_once(eStoreItemID id, eBuffMenuType buff)
    {
        using var play = Headless.NewPlayer(seed: 1);
        BoosterIcon icon = BuffManager.Instance.GetBoosterIcon(buff);
        icon.SetEnabled(isOn: false, byPlayer: true);
        GetOffer(id).DoUse(isAdvertisement: true);
        Assert.True(icon.IsEnabled() && icon.HasTimeLeft());
    }

    /// <summary>The player can own two tickets of each kind, and the guild's research adds one for PvP.</summary>
    [Fact]
    public void The_title_of_room_for_more_tickets_includes_the_effect_of_the_guilds_research()
    {
        using var play = Headless.NewPlayer(seed: 1);
        User.userGuildData.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 7 });
        User.userGuildData.OnResult(eServerAPIType.RequestGuildResearchInfo, eServerResult.OK, new UserGuildResearchInfoClass
        {
            masterResearchList = [new() { index = (int)eMasterResearchType.PvPTicketMaxHoldIncrease, level = 1 }],
        });
        Assert.EndsWith("3 → 4", GetOffer(IncreaseMaxCountForPvPTicket).GetTitle(), StringComparison.Ordinal);
        Assert.EndsWith("2 → 3", GetOffer(IncreaseMaxCountForDungeonTicket).GetTitle(), StringComparison.Ordinal);
    }

    /// <summary>The package is bought on the 5th of January at nine o'clock.</summary>
    [Theory]
    //          end before             end after
    [InlineData("",                    "2026-02-04 09:00:00")]
    [InlineData("2025-12-01 09:00:00", "2026-02-04 09:00:00")]
    [InlineData("2026-01-15 09:00:00", "2026-02-14 09:00:00")]
    public void A_daily_package_runs_for_thirty_days_or_extends_a_running_one(string endBefore, string endAfter)
    {
        using var play = Headless.NewPlayer(seed: 1);
        User.userSaveData.liteDailyJewelPackageFinishTime = endBefore;
        Delivery.Create(GetOffer(LiteDailyJewelPackage)).Grant();
        Assert.Equal(endAfter, User.userSaveData.liteDailyJewelPackageFinishTime);
    }

    [Theory]
    [InlineData(DailyJewelPackage,     0)]
    [InlineData(LiteDailyJewelPackage, 1)]
    public void The_server_learns_which_daily_package_was_bought(eStoreItemID id, int packageType)
    {
        using var play = new ServerPlay();
        Delivery.Create(GetOffer(id)).Grant();
        ServerPlay.SentRequest request = play.Requests.Single(request => request.IsFor(eServerAPIType.SetSendDailyPackage));
        Assert.Equal(packageType, Json.Read<RequestSetSendDailyPackage>(request.Data).packageType);
    }

    /// <summary>The built-in server sends the first day's reward by mail itself. Other servers leave that to the game.</summary>
    [Theory]
    [InlineData(eServerResult.OK, true, new[] { 200L, 10L })]
    [InlineData(eServerResult.OK, false, new long[0])]
    [InlineData(eServerResult.ERROR, true, new long[0])]
    public void The_first_reward_of_a_daily_package_comes_from_the_game_if_the_server_says_so(eServerResult result, bool isDue, long[] rewards)
    {
        using var play = new ServerPlay();
        User.loadingState = eLoadingDataResult.Done;
        GameManager.HasGameBegun = true;
        GetOffer(LiteDailyJewelPackage).OnResult(eServerAPIType.SetSendDailyPackage, result, new SetSendDailyPackageInfo { needToSendReward = isDue });
        Assert.Equal(rewards, User.mailData.mailList.SelectMany(mail => mail.assetList).Select(reward => (long)reward.amount));
        Assert.Equal(rewards.Length > 0, !User.IsFinishedSave());    // The server says it only once, so the reward is saved at once.
    }

    /// <summary>The save is loaded in March 2026, after two purchases.</summary>
    [Theory]
    //          lastReset  day  purchases
    [InlineData(1,         14,  2)]    // An old save contains the day alone.
    [InlineData(15,        14,  0)]
    [InlineData(20260301,  14,  2)]
    [InlineData(20260301,  15,  0)]
    [InlineData(20260315,  20,  2)]
    [InlineData(20260215,  20,  0)]    // The player hasn't come for a month.
    public void The_number_of_purchases_is_reset_each_half_month(int lastReset, int day, int purchases)
    {
        using var play = Headless.NewPlayer(seed: 1);
        eStoreItemID[] offers = [CashToJewel1, BlessingJewelPackage, StarterPackage1];
        foreach (eStoreItemID id in offers)
            for (int i = 0; i < 2; i++)
                GetOffer(id).CountPurchase();
        User.userSaveData.storeResetDay = lastReset;
        TimeManager.serverTime = new DateTime(2026, 3, day);
        Store.LoadSave(Store.ToJson());
        Assert.Equal([purchases, purchases, 2], offers.Select(id => GetOffer(id).purchaseCount));
        Assert.Equal(2, GetOffer(CashToJewel1).totalPurchaseCount);
    }

    /// <summary>Newer main servers sell only one daily package, so it needs no letter there.</summary>
    [Theory]
    [InlineData(20, "30일간 매일 보석 패키지 B")]
    [InlineData(21, "30일간 매일 보석 패키지")]
    public void The_daily_package_has_a_letter_only_beside_another_one(int mainServer, string title)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        Assert.Equal([title, "보석 A"], [GetOffer(DailyJewelPackage).GetTitle(), GetOffer(CashToJewel1).GetTitle()]);
    }

    [Fact]
    public void The_server_learns_of_bought_tickets_for_the_islands()
    {
        using var play = new ServerPlay();
        Delivery.Create(GetOffer(IslandTicket)).Grant();
        Assert.Equal(1, play.CountRequests(eServerAPIType.IncreaseIslandTicket));
    }

    [Fact]
    public void The_monthly_package_changes_with_the_month_while_the_game_is_running()
    {
        using var play = Headless.NewPlayer(seed: 1);
        StoreInfo offer = GetOffer(MonthlyPackage);
        Assert.Equal(eItemID.LegendJewel6, offer.GetPackageContents()[0].itemID);
        TimeManager.serverTime = new DateTime(2026, 2, 1);
        Store.UpdatePricesAndGoods();
        Assert.Equal(eItemID.LegendJewel98, offer.GetPackageContents()[0].itemID);
    }

    /// <summary>An event gift can promise that the next purchase of jewels counts twice. Other purchases only count within half a month.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_promised_bonus_stays_until_it_is_used(int purchasesBefore)
    {
        using var play = Headless.NewPlayer(seed: 1);
        StoreInfo offer = GetOffer(CashToJewel3);
        for (int i = 0; i < purchasesBefore; i++)
            offer.CountPurchase();
        offer.DoubleNextPurchase();

        StartNextHalfMonth();
        Assert.True(offer.IsNextPurchaseDoubled);
        StartNextHalfMonth();
        Assert.True(offer.IsNextPurchaseDoubled);
        offer.CountPurchase();
        StartNextHalfMonth();
        Assert.False(offer.IsNextPurchaseDoubled);

        offer.CountPurchase();
        Assert.True(offer.IsNextPurchaseDoubled);
        StartNextHalfMonth();
        Assert.False(offer.IsNextPurchaseDoubled);

        static void StartNextHalfMonth()
        {
            User.userSaveData.storeResetDay = 0;
            Store.ResetPurchasesOnNewHalfMonth();
        }
    }

    [Fact]
    public void A_confirmed_save_removes_only_the_purchases_that_it_contained()
    {
        using var play = Headless.NewPlayer(seed: 1);
        SaveReport report = DataManager.Instance.SaveReport;
        report.AddPurchase(1, "jewel1");
        report.NoteSentReports(User.userSaveData);
        Assert.Contains("\"billingNo\":1", report.ToJson());
        report.AddPurchase(2, "jewel2");
        report.RemoveSentReports();
        Assert.Equal("""{"restorePurchaseList":[{"billingNo":2,"productID":"jewel2"}]}""", report.ToJson());

        report.RemoveSentReports();    // No save with the second purchase has been sent yet.
        Assert.Contains("\"billingNo\":2", report.ToJson());
        report.NoteSentReports(User.userSaveData);
        report.RemoveSentReports();
        Assert.Equal("""{"restorePurchaseList":null}""", report.ToJson());
    }
}
