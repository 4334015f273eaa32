using Vellicor.Testing;

namespace Vellicor.Gallery;

/// <summary>The store's tabs and windows, the special market, and the gifts.</summary>
static class StoreScenes
{
    const int Minute = 60, Hour = 3600;

    static UserData Player => DataManager.Instance.userData;

    /// <summary>The gold can be collected again in 19 minutes, everything else now.</summary>
    [Scene("store, free")]
    static void FreeOffers(SceneObject canvas)
    {
        ExampleGame.Start();
        GetOffer(eStoreItemID.FreeCoin).useTime = Util.GetAddTime(-10 * Minute);
        StoreUI.Open(eStoreType.FreeShop);
    }

    [Scene("store, gold")]
    static void GoldOffers(SceneObject canvas) => OpenStore(eStoreType.GoldShop);

    [Scene("store, honour")]
    static void HonourOffers(SceneObject canvas) => OpenStore(eStoreType.HonorShop);

    [Scene("store, jewels")]
    static void JewelOffers(SceneObject canvas) => OpenStore(eStoreType.JewelShop);

    /// <summary>A new player can't visit islands yet, and has no gear that he could transfer levels from.</summary>
    [Scene("store, jewels, of a new player")]
    static void JewelOffersOfNewPlayer(SceneObject canvas)
    {
        OpenStore(eStoreType.JewelShop);
        Player.missionData.missionList[0].getReward = false;
        MissionManager.Instance.UpdateCurrentMission();
        ScrollOffersTo(312f);
    }

    [Scene("store, money")]
    static void MoneyOffers(SceneObject canvas) => OpenStore(eStoreType.CashShop);

    /// <summary>The player has bought the monthly pack, and a pack that brings jewels every day.</summary>
    [Scene("store, money, running package")]
    static void RunningPackages(SceneObject canvas)
    {
        OpenStore(eStoreType.CashShop);
        EventGift.Instance.GetGiftInfo().lastPurchaseDate = Util.GetAddDayTime(-3);
        Player.userSaveData.liteDailyJewelPackageFinishTime = Util.GetAddDayTime(12);
    }

    [Scene("store, money, further down")]
    static void MoreMoneyOffers(SceneObject canvas)
    {
        OpenStore(eStoreType.CashShop);
        ScrollOffersTo(760f);
    }

    /// <summary>The end of the list, with packs of jewels that can be bought twice. The player has bought one of them once, and another one twice.</summary>
    [Scene("store, money, jewels")]
    static void JewelsForMoney(SceneObject canvas)
    {
        const float end = 9000f;
        OpenStore(eStoreType.CashShop);
        ScrollOffersTo(end);
        GetOffer(eStoreItemID.CashToJewel4).purchaseCount = 1;
        GetOffer(eStoreItemID.CashToJewel5).CountPurchase();
        GetOffer(eStoreItemID.CashToJewel5).CountPurchase();
    }

    [Scene("store, question")]
    static void PurchaseQuestion(SceneObject canvas)
    {
        OpenStore(eStoreType.JewelShop);
        WindowManager.Instance.Show(null, eWindowType.PurchaseConfirm, GetOffer(eStoreItemID.RandomWeaponAS2));
    }

    [Scene("store, question about money")]
    static void MoneyPurchaseQuestion(SceneObject canvas)
    {
        OpenStore(eStoreType.CashShop);
        WindowManager.Instance.Show(null, eWindowType.PurchaseConfirm, GetOffer(eStoreItemID.CashToJewel4));
    }

    [Scene("store, open box")]
    static void OpenBox(SceneObject canvas)
    {
        OpenStore(eStoreType.JewelShop);
        ItemInfo weapon = RandomBoxes.PickContents(GetOffer(eStoreItemID.RandomBoxSWeapon30))[0];
        WindowManager.Instance.Show(null, eWindowType.RandomBoxOpen, weapon);
    }

    [Scene("store, open box of materials")]
    static void OpenMaterialBox(SceneObject canvas)
    {
        OpenStore(eStoreType.CashShop);
        List<ItemInfo> materials = RandomBoxes.PickContents(GetOffer(eStoreItemID.RandomMaterialBoxC));
        WindowManager.Instance.Show(null, eWindowType.RandomMaterialBoxOpen, materials);
    }

    [Scene("store, odds of weapons")]
    static void WeaponOdds(SceneObject canvas) => OpenOdds(eStoreItemID.RandomBoxSWeapon30);

    [Scene("store, odds of armour")]
    static void ArmourOdds(SceneObject canvas) => OpenOdds(eStoreItemID.RandomBoxSArmor30);

    [Scene("store, odds of jewellery")]
    static void AccessoryOdds(SceneObject canvas) => OpenOdds(eStoreItemID.RandomBoxSAccessory30);

    [Scene("store, odds of scrolls")]
    static void ScrollOdds(SceneObject canvas) => OpenOdds(eStoreItemID.RandomScrollBox);

    [Scene("market")]
    static void SpecialMarket(SceneObject canvas)
    {
        StartWithCoins();
        WindowManager.Instance.Show(null, eWindowType.SpecialMarket);
    }

    /// <summary>The knight wears a sword of a lower grade, which has been enhanced often.</summary>
    [Scene("market, question about a sword")]
    static void GearQuestion(SceneObject canvas)
    {
        StartWithCoins();
        ItemInfo wornSword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.A)!.CopyAtLevel(5);
        DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!.EquipItem(wornSword);
        var sword = new SpecialMarketInfo(DataManager.Instance.userData.specialMarketData, eSpecialMarketItemID.Sword2);
        WindowManager.Instance.Show(null, eWindowType.PurchaseConfirm, sword);
    }

    /// <summary>The gift that the player can get every few hours, together with an offer of the store.</summary>
    [Scene("gift, event")]
    static void GiftWithOffer(SceneObject canvas)
    {
        ExampleGame.Start();
        EventGiftContents gift = EventGiftContents.CreateRandomAndActivateOffer() with { Offer = GetOffer(eStoreItemID.CashToJewel4) };
        WindowManager.Instance.Show(null, eWindowType.GetEventGift, gift);
    }

    [Scene("gift, hourly")]
    static void GiftOfHour(SceneObject canvas)
    {
        ExampleGame.Start();
        AssetInfoClass gift = HourlyGift.ComputeGift(timeOfGift: "2026-01-05 09:00:00");
        WindowManager.Instance.Show(null, eWindowType.HourlyGift, gift);
    }

    /// <summary>The daily gift for players who come every day. The player's guild adds gold to it.</summary>
    [Scene("gift, attendance")]
    static void AttendanceGift(SceneObject canvas)
    {
        ExampleGame.Start();
        Player.userGuildData.guildInfo.guildExperience = 5200;
        var attendance = new CheckAttendanceResult { canGetReward = true, attendanceCount = 4 };
        AttendanceReward.Instance.OnResult(eServerAPIType.CheckAttendance, eServerResult.OK, attendance);
    }

    /// <summary>The main screen's buttons for gifts. The event gift can be collected now, and the hourly gift in a few minutes.</summary>
    [Scene("gifts that are ready")]
    static void GiftButtons(SceneObject canvas)
    {
        ExampleGame.Start();
        var lastEventGift = new LastGetGiftDate { lastGetDate = Util.GetAddTime(-4 * Hour) };
        var lastHourlyGift = new RandomADInfoClass { date = Util.GetAddTime(-55 * Minute) };
        EventGift.Instance.OnResult(eServerAPIType.RequestLastGetGiftDate, eServerResult.OK, lastEventGift);
        HourlyGift.Instance.OnResult(eServerAPIType.GetADLastRequestDate, eServerResult.OK, lastHourlyGift);
        AttendanceNotice.Instance.Show();
    }

    /// <summary>The window that asks the player for a review of the game.</summary>
    [Scene("review")]
    static void Review(SceneObject canvas)
    {
        ExampleGame.Start();
        WindowManager.Instance.Show(null, eWindowType.Review);
    }

    [Scene("sale")]
    static void Sale(SceneObject canvas)
    {
        ExampleGame.Start();
        WindowManager.Instance.Show(null, eWindowType.Banner);
    }

    static StoreInfo GetOffer(eStoreItemID id) => Player.storeData.FindOffer(id)!;

    /// <summary>Opens a tab of the store for a player who has come so far that all offers are shown.</summary>
    static void OpenStore(eStoreType tab)
    {
        const int highestStage = 12_000;
        StartWithCoins();
        Player.userSaveData.realMaxStageLevel = highestStage;

        // Without this time, the monthly pack couldn't be bought.
        EventGift.Instance.GetGiftInfo().lastGetDate = Util.Now();
        StoreUI.Open(tab);
    }

    static void ScrollOffersTo(float offset)
    {
        foreach (ScrollPanel list in StoreUI.Instance.Object.GetComponentsInChildren<ScrollPanel>())
        {
            bool isInOpenTab = list.Object.IsActive;
            if (isInOpenTab)
                list.JumpTo(offset);
        }
    }

    /// <summary>Opens the window with everything that a box can contain, and the chance of each item.</summary>
    static void OpenOdds(eStoreItemID box)
    {
        OpenStore(eStoreType.CashShop);
        MoneyOfferRow.ShowPossibleContents(GetOffer(box));
    }

    static void StartWithCoins()
    {
        ExampleGame.Start();
        World.Current.SetService<IWeb>(new CoinServer());
    }

    /// <summary>Stands in for a server that only tells how many coins the player has. All other requests fail.</summary>
    sealed class CoinServer : IWeb
    {
        readonly NoServer noServer = new();

        public WebCall Get(Uri address)
        {
            bool isForCoins = address.AbsolutePath.EndsWith("/Coins.htm", StringComparison.Ordinal);
            if (!isForCoins)
                return noServer.Get(address);
            var call = new WebCall();
            call.Complete(error: null, "1240");
            return call;
        }

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) => noServer.Post(address, form, key);
    }
}
