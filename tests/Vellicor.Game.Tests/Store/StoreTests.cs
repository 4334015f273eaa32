using Vellicor.Testing;
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

public class StoreTests
{
    static UserData User => DataManager.Instance.userData;

    /// <summary>The table in short: tab, price and goods of a few offers on each kind of main server.</summary>
    [Theory]
    [InlineData(1, HonorResetTicket, eStoreType.HonorShop, 200, eAssetType.ResetTicket, 1)]
    [InlineData(20, HonorResetTicket, eStoreType.HonorShop, 300, eAssetType.ResetTicket, 1)]
    [InlineData(1, GoldBuff, eStoreType.JewelShop, 500, eAssetType.GoldBuff, 86_400)]
    [InlineData(20, CashToJewel4, eStoreType.CashShop, 0, eAssetType.Jewel, 17_000)]
    [InlineData(21, CashToJewel4, eStoreType.CashShop, 0, eAssetType.Jewel, 3500)]
    [InlineData(20, FreeCoin, eStoreType.FreeShop, 0, eAssetType.Gold, 300)]
    [InlineData(20, ReturnTicketJewel, eStoreType.JewelShop, 1000, eAssetType.Item, 1)]
    public void Offers_follow_the_main_server(int mainServer, eStoreItemID id, eStoreType tab, float price, eAssetType gives, int amount)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        User.userSaveData.realMaxStageLevel = 250;
        User.storeData.UpdateStoreData();
        StoreInfo offer = User.storeData.GetStoreInfo(id)!;
        Assert.Equal((tab, price, gives, amount),
            (offer.GetStoreType(), offer.GetNeedAmount(), offer.GetReturnAsset(), offer.GetReturnAmount()));
    }

    /// <summary>The store doesn't sell them everywhere; where the cube makes them, it is named.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(19, false)]
    [InlineData(20, true)]
    [InlineData(30, false)]
    public void Reinforced_blessing_jewels_name_the_place_that_has_them(int mainServer, bool isNamed)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        Assert.Equal(isNamed, ItemData.Instance.GetItem(eItemID.ReinforcedBlessingJewel)!.tooltip.Contains("[sub]", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(1, eStageMode.IceKingdom)]
    [InlineData(2, eStageMode.Hellfire)]
    [InlineData(20, eStageMode.Hellfire)]
    public void Far_materials_name_the_ladder_that_drops_them(int mainServer, eStageMode ladder)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        GameManager.Instance.SetCurrentStageMode(ladder, needToChangeBG: false);
        IEnumerable<ItemInfo> found = Enumerable.Range(0, 300).Select(_ => ItemData.Instance.GetRandomMaterial(eItemQuality.A)!);
        Assert.Contains(Util.GetStageModeTitle(ladder), found.First(item => item.itemID == eItemID.MagicPowder).tooltip, StringComparison.Ordinal);
    }

    [Fact]
    public void Every_tab_lists_its_own_offers()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 1);
        User.userSaveData.realMaxStageLevel = 20_000;
        foreach (eStoreType tab in Enum.GetValues<eStoreType>())
            Assert.All(User.storeData.GetItemList(tab), offer => Assert.Equal(tab, offer.GetStoreType()));
        Assert.Equal(21, User.storeData.GetItemList(eStoreType.CashShop).Count);
    }

    /// <summary>Elsewhere no weapon can be enchanted, and no cube makes crystals. The box has finished ones, too, which the first servers ask for.</summary>
    [Theory]
    [InlineData(1, true, true, 6)]
    [InlineData(2, false, false, 2)]
    [InlineData(19, false, false, 0)]
    [InlineData(20, true, false, 0)]
    public void Scrolls_and_crystals_are_sold_where_they_can_be_used(int mainServer, bool sellsScrolls, bool sellsRawCrystals, int materialsInBox)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        User.userSaveData.realMaxStageLevel = 20_000;
        List<StoreInfo> offers = User.storeData.GetItemList(eStoreType.CashShop);
        Assert.Equal((sellsScrolls, sellsRawCrystals, materialsInBox), (offers.Exists(offer => offer.GetStoreItemID() == RandomScrollBox),
            ItemShop.Sells(ItemData.Instance.GetItem(eItemID.SmudgedCrystal, eItemQuality.A)!),
            offers.Find(offer => offer.GetStoreItemID() == RandomMaterialBoxC) is { } box ? RandomBoxes.DrawItems(box).Count : 0));
    }

    [Fact]
    public void A_free_offer_waits_after_its_use()
    {
        using var play = Headless.NewPlayer(seed: 1);
        StoreInfo offer = User.storeData.GetStoreInfo(FreeCoin)!;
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
    public void A_bought_booster_runs_at_once(eStoreItemID id, eBuffMenuType booster)
    {
        using var play = Headless.NewPlayer(seed: 1);
        User.storeData.GetStoreInfo(id)!.DoUse(isAdvertisement: true);
        BuffItem item = BuffManager.Instance.GetBuffItem(booster);
        Assert.True(item.IsEnable() && item.HasTimeLeft());
    }

    /// <summary>Two of the player's own, and one by the guild's research.</summary>
    [Fact]
    public void The_store_counts_the_tickets_that_the_guild_lets_one_hold()
    {
        using var play = Headless.NewPlayer(seed: 1);
        User.userGuildData.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 7 });
        User.userGuildData.OnResult(eServerAPIType.RequestGuildResearchInfo, eServerResult.OK, new UserGuildResearchInfoClass
        {
            masterResearchList = [new() { index = (int)eMasterResearchType.PvPTicketMaxHoldIncrease, level = 1 }],
        });
        Assert.EndsWith("3 → 4", User.storeData.GetStoreInfo(IncreaseMaxCountForPvPTicket)!.GetItemTitle(), StringComparison.Ordinal);
        Assert.EndsWith("2 → 3", User.storeData.GetStoreInfo(IncreaseMaxCountForDungeonTicket)!.GetItemTitle(), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("", "2026-02-04 09:00:00")]
    [InlineData("2025-12-01 09:00:00", "2026-02-04 09:00:00")]
    [InlineData("2026-01-15 09:00:00", "2026-02-14 09:00:00")]
    public void A_daily_package_adds_thirty_days(string end, string newEnd)
    {
        using var play = Headless.NewPlayer(seed: 1);
        User.userSaveData.liteDailyJewelPackageFinishTime = end;
        User.storeData.GetStoreInfo(LiteDailyJewelPackage)!.DoPurchase();
        Assert.Equal(newEnd, User.userSaveData.liteDailyJewelPackageFinishTime);
    }

    [Theory]
    [InlineData(1, 14, 2)]    // of a save that knows the day alone
    [InlineData(15, 14, 0)]
    [InlineData(20260301, 14, 2)]
    [InlineData(20260301, 15, 0)]
    [InlineData(20260315, 20, 2)]
    [InlineData(20260215, 20, 0)]    // a month away
    public void Purchases_count_anew_each_half_month(int lastReset, int day, int count)
    {
        using var play = Headless.NewPlayer(seed: 1);
        StoreData store = User.storeData;
        for (int i = 0; i < 2; i++)
            store.GetStoreInfo(CashToJewel1)!.DoPurchase();
        User.userSaveData.storeResetDay = lastReset;
        TimeManager.serverTime = new DateTime(2026, 3, day);
        store.SetData(store.ToJson());
        Assert.Equal((count, 2), (store.GetStoreInfo(CashToJewel1)!.purchaseCount, store.GetStoreInfo(CashToJewel1)!.totalPurchaseCount));
    }

    /// <summary>The game may run on for weeks.</summary>
    [Fact]
    public void The_package_of_the_month_changes_with_the_month()
    {
        using var play = Headless.NewPlayer(seed: 1);
        StoreInfo offer = User.storeData.GetStoreInfo(MonthlyPackage)!;
        Assert.Equal(eItemID.LegendJewel6, offer.GetPackageItemList()[0].itemID);
        TimeManager.serverTime = new DateTime(2026, 2, 1);
        User.storeData.UpdateStoreData();
        Assert.Equal(eItemID.LegendJewel98, offer.GetPackageItemList()[0].itemID);
    }

    /// <summary>The event's gift promised it, as long as it isn't used.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_promised_bonus_outlives_the_half_month(int bought)
    {
        using var play = Headless.NewPlayer(seed: 1);
        StoreInfo offer = User.storeData.GetStoreInfo(CashToJewel3)!;
        for (int i = 0; i < bought; i++)
            offer.DoPurchase();
        offer.GrantNextBonus();
        bool[] isBonus = new bool[3];
        for (int i = 0; i < isBonus.Length; i++)
        {
            User.userSaveData.storeResetDay = 0;
            User.storeData.ResetEachHalfMonth();
            isBonus[i] = offer.HasBonusNow;
            if (i > 0)
                offer.DoPurchase();
        }
        Assert.Equal([true, true, false], isBonus);
        Assert.True(offer.HasBonusNow);    // by the last purchase, which counts for this half month alone
        User.userSaveData.storeResetDay = 0;
        User.storeData.ResetEachHalfMonth();
        Assert.False(offer.HasBonusNow);
    }

    [Fact]
    public void A_confirmed_save_clears_only_the_purchases_that_it_carried()
    {
        using var play = Headless.NewPlayer(seed: 1);
        StoreUI store = StoreUI.Instance;
        store.AddRestorePurchase(1, "jewel1");
        DataManager.Instance.SaveReport.CountAsSent(DataManager.Instance.userData.userSaveData);
        Assert.Contains("\"billingNo\":1", store.GetRestorePurchaseJSON());
        store.AddRestorePurchase(2, "jewel2");
        store.ClearRestorePurchase();
        Assert.Equal("""{"restorePurchaseList":[{"billingNo":2,"productID":"jewel2"}]}""", store.GetRestorePurchaseJSON());
        store.ClearRestorePurchase();    // of an older save still: none has been sent since
        Assert.Contains("\"billingNo\":2", store.GetRestorePurchaseJSON());
        DataManager.Instance.SaveReport.CountAsSent(DataManager.Instance.userData.userSaveData);
        store.ClearRestorePurchase();
        Assert.Equal("""{"restorePurchaseList":null}""", store.GetRestorePurchaseJSON());
    }
}
