/*
 * Checks the rules behind the store: prices, amounts, waits, limits, bonuses, and what the server
 * is told of purchases. Most tests work on the data of the store and not on its rows and buttons.
 * Each test first starts a game of its own, and from then on User and Store lead to the data of
 * that game, so no offer may be looked up earlier. Buy hands out the goods without a payment,
 * CountPurchases only raises the counts, and StoreUI.BuyOrUse takes the way of a player. Time
 * passes only as far as a test moves the server time or resets the half month.
 */
using static Vellicor.Game.Tests.StoreTexts;
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>The offers of the store: prices, amounts, waiting times and limits.</summary>
public class StoreTests
{
    /// <summary>
    /// In seconds, as the amounts of buffs and the waits are.
    /// </summary>
    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    /// <summary>
    /// Looked up at each use and not kept in a field, because another game brings other data.
    /// </summary>
    static UserData User => DataManager.Instance.userData;
    static StoreData Store => User.storeData;

    /// <summary>
    /// The store may not know an ID. The test then fails with a null reference at the first use of
    /// the offer.
    /// </summary>
    static StoreInfo GetOffer(eStoreItemID id) => Store.FindOffer(id)!;

    /// <summary>The price list of main server 20, for a player who has come far. Amounts of speed and gold buffs are seconds.</summary>
    [Theory]
    //          offer                             amount      price    paid with
    [InlineData(GoldToSilver1,                    1000,       10,      eAssetType.Gold)]
    [InlineData(GoldToSilver2,                    10_000,     100,     eAssetType.Gold)]
    [InlineData(GoldToSilver3,                    100_000,    1000,    eAssetType.Gold)]
    [InlineData(GoldToSilver4,                    1_000_000,  10_000,  eAssetType.Gold)]
    [InlineData(GoldToSilver5,                    10_000_000, 100_000, eAssetType.Gold)]
    [InlineData(BlessingJewel,                    10,         100,     eAssetType.HonorPoint)]
    [InlineData(HonorResetTicket,                 1,          300,     eAssetType.HonorPoint)]
    [InlineData(IncreaseMaxCountForDungeonTicket, 1,          50,      eAssetType.HonorPoint)]
    [InlineData(IncreaseMaxCountForPvPTicket,     1,          50,      eAssetType.HonorPoint)]
    [InlineData(RandomJewel2,                     1,          200,     eAssetType.HonorPoint)]
    [InlineData(RandomRuneAS1,                    1,          200,     eAssetType.HonorPoint)]
    [InlineData(RandomWeaponAS1,                  1,          300,     eAssetType.HonorPoint)]
    [InlineData(RandomArmorAS1,                   1,          100,     eAssetType.HonorPoint)]
    [InlineData(RandomAccessoryAS1,               1,          200,     eAssetType.HonorPoint)]
    [InlineData(GoldBuff,                         Day,        300,     eAssetType.Jewel)]
    [InlineData(Speed3x,                          Day,        200,     eAssetType.Jewel)]
    [InlineData(PaidSpeed2X,                      3 * Day,    1000,    eAssetType.Jewel)]
    [InlineData(JewelReinforceTicket,             1,          2000,    eAssetType.Jewel)]
    [InlineData(ReturnTicketJewel,                1,          1000,    eAssetType.Jewel)]
    [InlineData(JewelResetTicket,                 1,          500,     eAssetType.Jewel)]
    [InlineData(IslandShieldJewel,                24,         500,     eAssetType.Jewel)]
    [InlineData(RandomJewel3,                     1,          1000,    eAssetType.Jewel)]
    [InlineData(RandomRuneAS2,                    1,          1000,    eAssetType.Jewel)]
    [InlineData(RandomWeaponAS2,                  1,          1200,    eAssetType.Jewel)]
    [InlineData(RandomArmorAS2,                   1,          700,     eAssetType.Jewel)]
    [InlineData(RandomAccessoryAS2,               1,          800,     eAssetType.Jewel)]
    [InlineData(JewelToGold1,                     5000,       10,      eAssetType.Jewel)]
    [InlineData(JewelToGold2,                     100_000,    200,     eAssetType.Jewel)]
    [InlineData(JewelToGold3,                     1_500_000,  3000,    eAssetType.Jewel)]
    [InlineData(JewelToGold4,                     25_000_000, 50_000,  eAssetType.Jewel)]
    [InlineData(MonthlyPackage,                   1,          4500,    eAssetType.Cash)]
    [InlineData(LiteDailyJewelPackage,            1,          350,     eAssetType.Cash)]
    [InlineData(DailyJewelPackage,                1,          700,     eAssetType.Cash)]
    [InlineData(StarterPackage1,                  1,          100,     eAssetType.Cash)]
    [InlineData(StarterPackage2,                  1,          500,     eAssetType.Cash)]
    [InlineData(BlessingJewelPackage,             300,        250,     eAssetType.Cash)]
    [InlineData(ReinforcedBlessingJewelPackage,   250,        250,     eAssetType.Cash)]
    [InlineData(Speed3x2,                         28 * Day,   350,     eAssetType.Cash)]
    [InlineData(CashGoldBuff,                     28 * Day,   350,     eAssetType.Cash)]
    [InlineData(RandomBoxSWeapon30,               1,          400,     eAssetType.Cash)]
    [InlineData(RandomBoxSArmor30,                1,          400,     eAssetType.Cash)]
    [InlineData(RandomScrollBox,                  1,          250,     eAssetType.Cash)]
    [InlineData(IslandTicket,                     3,          30,      eAssetType.Cash)]
    [InlineData(IslandParticipantCancelTicket,    2,          30,      eAssetType.Cash)]
    [InlineData(CashToJewel1,                     500,        45,      eAssetType.Cash)]
    [InlineData(CashToJewel2,                     2500,       215,     eAssetType.Cash)]
    [InlineData(CashToJewel3,                     5200,       430,     eAssetType.Cash)]
    [InlineData(CashToJewel4,                     17_000,     1350,    eAssetType.Cash)]
    [InlineData(CashToJewel5,                     40_000,     3000,    eAssetType.Cash)]
    [InlineData(CashToJewel6,                     110_000,    7500,    eAssetType.Cash)]
    public void What_each_offer_gives_and_costs(eStoreItemID id, int amount, int price, eAssetType paidWith)
    {
        using var play = Headless.NewPlayer(seed: 1);
        // Comes before the update, because the update calculates amounts from the highest stage,
        // and the tabs hide some offers from beginners.
        User.userSaveData.realMaxStageLevel = 12_000;
        Store.UpdatePricesAndGoods();

        StoreInfo offer = GetOffer(id);

        // GetOffer finds an offer by its ID even if no tab lists it, so this checks that the
        // player can really see it.
        Assert.Contains(offer, Store.GetOffers(offer.GetStoreType()));
        Assert.Equal(amount, offer.GetSoldAmount());
        // Offers for coins take their price from the list of products, so GetPrice is asked and
        // not the offer itself.
        Assert.Equal(price, GetPrice(offer));
        Assert.Equal(paidWith, offer.GetPriceAsset());
    }

    [Theory]
    //          offer                  amount       wait until the next use
    [InlineData(AdvertisementSpeed3X,  20 * Minute, 20 * Minute)]
    [InlineData(AdvertisementGoldBuff, 10 * Minute, 30 * Minute)]
    [InlineData(AdvertisementJewel,    30,          25 * Minute)]
    [InlineData(FreeCoin,              100,         30 * Minute)]
    [InlineData(RandomJewel1,          1,           2 * Day)]
    [InlineData(RandomRuneB,           1,           Day)]
    [InlineData(RandomWeaponB,         1,           Day)]
    [InlineData(RandomArmorB,          1,           Day / 2)]
    [InlineData(RandomAccessoryB,      1,           Day)]
    public void A_free_offer_can_be_used_again_after_its_wait(eStoreItemID id, int amount, int secondsOfWait)
    {
        using var play = Headless.NewPlayer(seed: 1);
        StoreInfo offer = GetOffer(id);

        // Uses the offer directly, without a touch or a connection check, so that the wait begins
        // at the present server time.
        offer.DoUse(isAdvertisement: true);
        // Goes to the last second of the wait, which still counts as waiting. Free coins with
        // their 30 minutes are blocked after 1800 seconds and usable after 1801.
        TimeManager.serverTime += TimeSpan.FromSeconds(secondsOfWait);
        bool isUsableTooEarly = offer.CanUse();
        TimeManager.serverTime += TimeSpan.FromSeconds(1);

        Assert.Equal(amount, offer.GetSoldAmount());
        Assert.False(isUsableTooEarly);
        Assert.True(offer.CanUse());
    }

    [Theory]
    //          offer             price on server 1  price on server 20
    [InlineData(HonorResetTicket, 200,               300)]
    [InlineData(GoldBuff,         500,               300)]
    [InlineData(Speed3x,          500,               200)]
    public void On_the_first_main_server_some_offers_have_other_prices(eStoreItemID id, float priceOnServer1, float priceOnServer20)
    {
        using var onServer1 = Headless.NewPlayer(seed: 1, mainServer: 1);
        // Has to be read before the second game starts, because from then on GetOffer finds the
        // offers of main server 20.
        float firstPrice = GetOffer(id).GetPriceAmount();
        using var onServer20 = Headless.NewPlayer(seed: 1, mainServer: 20);
        float secondPrice = GetOffer(id).GetPriceAmount();

        Assert.Equal(priceOnServer1, firstPrice);
        Assert.Equal(priceOnServer20, secondPrice);
    }

    [Theory]
    //          earlier purchases  price
    [InlineData(9,                 100)]
    [InlineData(10,                200)]
    [InlineData(19,                200)]
    [InlineData(20,                300)]
    public void Blessing_jewels_become_dearer_after_ten_and_after_twenty_purchases(int earlierPurchases, float price)
    {
        using var play = Headless.NewPlayer(seed: 1);

        // The count includes only earlier purchases. With 9 of them, the tenth still costs 100,
        // and with 10, the eleventh costs 200.
        CountPurchases(BlessingJewel, earlierPurchases);

        Assert.Equal(price, GetOffer(BlessingJewel).GetPriceAmount());
    }

    [Theory]
    //          main server  prices of the first, second and third purchase
    [InlineData(1,           new[] { 200f, 200f, 200f })]
    [InlineData(20,          new[] { 50f,  100f, 150f })]
    public void Room_for_another_ticket_becomes_dearer_with_each_purchase_but_not_on_the_first_main_server(int mainServer, float[] prices)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);

        List<float> paidPrices = [];
        for (int purchase = 0; purchase < prices.Length; purchase++)
        {
            // Read before the purchase is counted, so the first price is the one without earlier
            // purchases. On main server 20, each purchase then adds 50: 50, 100, 150.
            paidPrices.Add(GetOffer(IncreaseMaxCountForPvPTicket).GetPriceAmount());
            CountPurchases(IncreaseMaxCountForPvPTicket, 1);
        }

        Assert.Equal(prices, paidPrices);
    }

    /// <summary>
    /// The main servers lie on both sides of two borders: the amount falls from 1500 to 500 between
    /// 10 and 11, and from 500 to 100 between 20 and 21.
    /// </summary>
    [Theory]
    //          main server  jewels
    [InlineData(10,          3 * 500)]
    [InlineData(11,          500)]
    [InlineData(20,          500)]
    [InlineData(21,          100)]
    public void The_older_a_main_server_is_the_more_jewels_are_in_a_pack(int mainServer, int jewels)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);

        Assert.Equal(jewels, GetOffer(CashToJewel1).GetSoldAmount());
    }

    [Theory]
    //          highest stage  gold
    [InlineData(99,            100)]
    [InlineData(100,           200)]
    [InlineData(250,           300)]
    public void The_free_gold_grows_with_each_hundred_stages_that_the_player_has_cleared(int highestStage, int gold)
    {
        using var play = Headless.NewPlayer(seed: 1);

        User.userSaveData.realMaxStageLevel = highestStage;
        // The amount of gold is calculated here and not when it is read, so a new highest stage
        // needs this call. Only full hundreds count: 99 stages give 100, and 250 stages give 100 +
        // 2 * 100 = 300.
        Store.UpdatePricesAndGoods();

        Assert.Equal(gold, GetOffer(FreeCoin).GetSoldAmount());
    }

    [Theory]
    //          earlier uses  jewels
    [InlineData(9,            30)]
    [InlineData(10,           31)]
    [InlineData(100,          40)]
    [InlineData(150,          40)]
    public void The_free_jewels_grow_with_each_ten_uses_up_to_40(int earlierUses, int jewels)
    {
        using var play = Headless.NewPlayer(seed: 1);

        // Uses of a free offer are counted like purchases. Each full ten adds a jewel to the first
        // 30, so 100 uses reach 40, and 150 uses would give 45 without the upper limit.
        CountPurchases(AdvertisementJewel, earlierUses);

        Assert.Equal(jewels, GetOffer(AdvertisementJewel).GetSoldAmount());
    }

    /// <summary>The store doesn't sell these jewels. The magic cube makes them, but only on two main servers.</summary>
    [Theory]
    //          main server  can be made
    [InlineData(1,           true)]
    [InlineData(2,           false)]
    [InlineData(19,          false)]
    [InlineData(20,          true)]
    [InlineData(30,          false)]
    public void The_tooltip_of_reinforced_blessing_jewels_says_where_they_come_from_if_they_can_be_made(int mainServer, bool canBeMade)
    {
        // Begins the part of the tooltip that tells the source. Only its presence is checked, so
        // the wording below it may change.
        const string headingOfSource = "[sub]";
        using var play = Headless.NewPlayer(seed: 1, mainServer);

        // Has to be read after the game has started, because the text depends on the main server.
        string tooltip = ItemData.Instance.GetItem(eItemID.ReinforcedBlessingJewel)!.tooltip;

        Assert.Equal(canBeMade, tooltip.Contains(headingOfSource, StringComparison.Ordinal));
    }

    [Theory]
    //          main server  region
    [InlineData(1,           eStageMode.IceKingdom)]
    [InlineData(2,           eStageMode.Hellfire)]
    [InlineData(20,          eStageMode.Hellfire)]
    public void The_tooltip_of_magic_powder_names_the_region_in_which_it_is_found(int mainServer, eStageMode region)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);

        // Comes before the materials are drawn, because they have to be found in this region.
        GameManager.Instance.ChangeLadder(region, slidesToNewBackground: false);
        // Nothing is drawn yet. The search below draws one material after the other and stops at
        // the first magic powder. If 300 draws bring none, First throws and the test fails.
        IEnumerable<ItemInfo> foundMaterials = Enumerable.Range(0, 300).Select(_ => ItemData.Instance.GetRandomMaterial(eItemQuality.A)!);

        ItemInfo magicPowder = foundMaterials.First(item => item.itemID == eItemID.MagicPowder);
        Assert.Contains(Util.GetLadderTitle(region), magicPowder.tooltip);
    }

    [Fact]
    public void Each_tab_lists_only_its_own_offers()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 1);
        // High enough for the offers that are hidden from beginners, so that they are checked,
        // too.
        User.userSaveData.realMaxStageLevel = 20_000;

        // A tab without any offers passes, since there is nothing in it that could be wrong.
        foreach (eStoreType tab in Enum.GetValues<eStoreType>())
            Assert.All(Store.GetOffers(tab), offer => Assert.Equal(tab, offer.GetStoreType()));
    }

    /// <summary>Only on some main servers, weapons can be enchanted with scrolls and crystals be made out of raw ones.</summary>
    [Theory]
    //          main server  scrolls  raw crystals
    [InlineData(1,           true,    true)]
    [InlineData(2,           false,   false)]
    [InlineData(19,          false,   false)]
    [InlineData(20,          true,    false)]
    public void Scrolls_and_raw_crystals_are_sold_only_where_they_can_be_used(int mainServer, bool sellsScrolls, bool sellsRawCrystals)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        // Far above the 3000 stages that random boxes demand, so only the main server can be the
        // reason why the box is missing.
        User.userSaveData.realMaxStageLevel = 20_000;

        Assert.Equal(sellsScrolls, Store.GetOffers(eStoreType.CashShop).Contains(GetOffer(RandomScrollBox)));
        // Raw crystals are sold by another shop than the scrolls, and by a rule of their own: main
        // server 20 has scrolls but no raw crystals.
        Assert.Equal(sellsRawCrystals, ItemShop.Sells(ItemData.Instance.GetItem(eItemID.SmudgedCrystal, eItemQuality.A)!));
    }

    /// <summary>The second main server needs only finished crystals, and the later ones need no material of this box.</summary>
    [Theory]
    //          main server  kinds of material
    [InlineData(1,           6)]
    [InlineData(2,           2)]
    [InlineData(19,          0)]
    [InlineData(20,          0)]
    public void A_box_with_materials_for_the_highest_levels_is_sold_only_on_the_first_main_servers(int mainServer, int kindsOfMaterial)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        User.userSaveData.realMaxStageLevel = 20_000;

        // Zero kinds in the table mean that the box must be missing from the tab. Its contents are
        // then not asked for.
        bool isSold = Store.GetOffers(eStoreType.CashShop).Contains(GetOffer(RandomMaterialBoxC));

        Assert.Equal(kindsOfMaterial > 0, isSold);
        if (isSold)
            Assert.Equal(kindsOfMaterial, RandomBoxes.PickContents(GetOffer(RandomMaterialBoxC)).Count);
    }

    /// <summary>Random boxes are for players who have cleared more than 3000 stages, but the oldest main servers sell them to everybody.</summary>
    [Theory]
    //          main server  highest stage  is sold
    [InlineData(1,           0,             true)]
    [InlineData(20,          3000,          false)]
    [InlineData(20,          3001,          true)]
    public void Beginners_on_newer_main_servers_find_no_random_boxes_for_money(int mainServer, int highestStage, bool isSold)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);

        // Needs no update of the prices afterwards, because the tab looks at the highest stage
        // whenever its offers are listed. Exactly 3000 stages are not yet enough.
        User.userSaveData.realMaxStageLevel = highestStage;

        Assert.Equal(isSold, Store.GetOffers(eStoreType.CashShop).Contains(GetOffer(RandomBoxSWeapon30)));
    }

    /// <summary>
    /// The third case shows that the first main server does have limits, and that only some offers
    /// are free of them.
    /// </summary>
    [Theory]
    //          main server  offer             has a limit
    [InlineData(1,           HonorResetTicket, false)]
    [InlineData(20,          HonorResetTicket, true)]
    [InlineData(1,           BlessingJewel,    true)]
    public void Only_the_first_main_server_sells_any_number_of_reset_tickets(int mainServer, eStoreItemID id, bool hasLimit)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);

        Assert.Equal(hasLimit, GetOffer(id).HasPurchaseLimit());
    }

    [Fact]
    public void A_box_of_materials_shows_what_it_sends_by_mail()
    {
        using Headless play = StartWithGearThatTakesLateMaterials();

        // The first box is free, so it is opened at once, without a question or a payment.
        StoreUI.Instance.BuyOrUse(GetOffer(RandomMaterialBoxC));

        List<AssetInfoClass> mailedMaterials = Assert.Single(User.mailData.mailList).assetList;
        // Slots without an item give null, and OfType leaves them out.
        IEnumerable<ItemInfo> shownMaterials = Window.GetComponentsInChildren<ItemSlot>().Select(slot => slot.GetItem()).OfType<ItemInfo>();
        // Compares kinds and amounts in the same order, so the window must show the materials as
        // the mail lists them. The casts give both sides the same type.
        Assert.Equal(mailedMaterials.Select(material => (material.itemID, (long)material.amount)), shownMaterials.Select(item => (item.itemID, (long)item.count)));
    }

    /// <summary>On this main server, the box contains two kinds of crystals: 20 to 59 of the first, and 30 to 79 of the second.</summary>
    [Theory]
    //          luck    crystals
    [InlineData(0f,     20, 30)]
    [InlineData(0.999f, 59, 79)]
    public void How_many_materials_are_in_a_box_is_a_matter_of_luck(float luck, int firstCrystals, int secondCrystals)
    {
        using Headless play = StartWithGearThatTakesLateMaterials();

        // Queued after the start of the game, so that the start can't use them up. Each kind takes
        // one value: 0.999 gives 20 + 39 = 59 of the first, since 0.999 * 40 is cut to 39, and 30
        // + 49 = 79 of the second.
        play.World.Random.QueueValues(luck, luck);
        List<ItemInfo> crystals = RandomBoxes.PickContents(GetOffer(RandomMaterialBoxC));

        Assert.Equal([firstCrystals, secondCrystals], crystals.Select(crystal => (int)crystal.count));
    }

    [Fact]
    public void Only_the_first_box_of_materials_is_free()
    {
        using Headless play = StartWithGearThatTakesLateMaterials();
        StoreInfo box = GetOffer(RandomMaterialBoxC);

        StoreUI.Instance.BuyOrUse(box);
        CloseWindows();
        // Without this pause, the second attempt could be ignored as a hasty repetition, and the
        // test would pass even if the box were still free.
        Wait(seconds: 1.1f);
        StoreUI.Instance.BuyOrUse(box);

        // The second attempt must neither count as a purchase nor send another mail.
        Assert.Equal(1, box.totalPurchaseCount);
        Assert.Single(User.mailData.mailList);
    }

    /// <summary>The player must not be able to close the game and open the box again until its contents are good.</summary>
    [Fact]
    public void A_free_box_of_materials_is_saved_at_once()
    {
        using Headless play = StartWithGearThatTakesLateMaterials();
        // Shows that nothing was waiting to be saved before, so the save that is running at the
        // end comes from the box.
        bool wasSaved = User.IsFinishedSave();

        StoreUI.Instance.BuyOrUse(GetOffer(RandomMaterialBoxC));

        Assert.True(wasSaved);
        Assert.False(User.IsFinishedSave());    // is being saved
    }

    [Theory]
    //          offer        buff
    [InlineData(PaidSpeed2X, eBuffMenuType.Speed)]
    [InlineData(Speed3x,     eBuffMenuType.Speed)]
    [InlineData(GoldBuff,    eBuffMenuType.StageGold2x)]
    public void A_bought_buff_is_active_at_once_even_if_the_player_had_switched_it_off(eStoreItemID id, eBuffMenuType buff)
    {
        using var play = Headless.NewPlayer(seed: 1);
        BoosterIcon icon = BuffManager.Instance.GetBoosterIcon(buff);
        // Switched off as if by the player himself, which is the choice that the purchase has to
        // override.
        icon.SetEnabled(isOn: false, byPlayer: true);

        Buy(id);

        // Both are needed: a buff that is switched on but has no time left does nothing, and
        // neither does one with time left that is switched off.
        Assert.True(icon.IsEnabled());
        Assert.True(icon.HasTimeLeft());
    }

    /// <summary>The player can own two tickets of each kind, and his guild has researched room for another PvP ticket.</summary>
    [Fact]
    public void The_title_of_room_for_more_tickets_includes_the_effect_of_the_guilds_research()
    {
        using var play = Headless.NewPlayer(seed: 1);

        JoinGuildWithResearch(eMasterResearchType.PvPTicketMaxHoldIncrease);

        // The player's two tickets and the one from the research make 3. The dungeon ticket stays
        // at 2, because the research applies to PvP tickets only.
        Assert.EndsWith("3 → 4", GetOffer(IncreaseMaxCountForPvPTicket).GetTitle());
        Assert.EndsWith("2 → 3", GetOffer(IncreaseMaxCountForDungeonTicket).GetTitle());
    }

    /// <summary>
    /// Hands the answers of the server directly to the guild data, without a request. The guild
    /// comes first, and then its research, whose index is the number of the research type.
    /// </summary>
    static void JoinGuildWithResearch(eMasterResearchType type)
    {
        var research = new UserGuildResearchMasterInfoClass { index = (int)type, level = 1 };
        User.userGuildData.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 7 });
        User.userGuildData.OnResult(eServerAPIType.RequestGuildResearchInfo, eServerResult.OK, new UserGuildResearchInfoClass { masterResearchList = [research] });
    }

    [Theory]
    //          days left before  days left after
    [InlineData(0,                30)]
    [InlineData(-35,              30)]    // An earlier package has long ended.
    [InlineData(10,               40)]
    public void A_daily_package_runs_for_thirty_days_or_extends_a_running_one(int daysLeftBefore, int daysLeftAfter)
    {
        using var play = Headless.NewPlayer(seed: 1);
        // Zero means that there was no package at all, so the field keeps the value that it has
        // for a new player.
        if (daysLeftBefore != 0)
            User.userSaveData.liteDailyJewelPackageFinishTime = Util.GetAddTime(daysLeftBefore * (long)Day);

        Buy(LiteDailyJewelPackage);

        // Thirty days are added to the later of now and the old end: 10 days left become 40, but
        // an end 35 days ago still gives 30. The times must be equal, so the clock must not move
        // between the purchase and this line.
        Assert.Equal(Util.GetAddTime(daysLeftAfter * (long)Day), User.userSaveData.liteDailyJewelPackageFinishTime);
    }

    [Theory]
    //          package                number by which the server knows it
    [InlineData(DailyJewelPackage,     0)]
    [InlineData(LiteDailyJewelPackage, 1)]
    public void The_server_learns_which_daily_package_was_bought(eStoreItemID package, int numberOnServer)
    {
        using var play = new ServerPlay();

        Buy(package);

        // Single also fails if the package is reported twice.
        ServerPlay.SentRequest request = play.Requests.Single(request => request.IsFor(eServerAPIType.SetSendDailyPackage));
        Assert.Equal(numberOnServer, Json.Read<RequestSetSendDailyPackage>(request.Data).packageType);
    }

    /// <summary>The server leaves a reward to the game only once, so it is saved at once.</summary>
    [Fact]
    public void The_first_reward_of_a_daily_package_is_given_and_saved_if_the_server_leaves_it_to_the_game()
    {
        using ServerPlay play = BuyDailyPackage();

        // The reward depends on this answer and not on the purchase, which has already been made.
        play.Answer(eServerAPIType.SetSendDailyPackage, new SetSendDailyPackageInfo { needToSendReward = true });

        List<AssetInfoClass> reward = Assert.Single(User.mailData.mailList).assetList;
        Assert.Equal([eAssetType.Jewel, eAssetType.HonorPoint], reward.Select(asset => asset.assetType));
        Assert.Equal([200, 10], reward.Select(asset => (int)asset.amount));
        Assert.False(User.IsFinishedSave());    // is being saved
    }

    [Theory]
    [InlineData("sends it by mail itself")]    // as the built-in server does
    [InlineData("can't be reached")]
    public void The_game_doesnt_give_the_first_reward_of_a_daily_package_if_the_server(string answer)
    {
        using ServerPlay play = BuyDailyPackage();

        // The text completes the name of the test. A lost answer has to count like a refusal,
        // because the server may have sent the reward although the game never heard of it.
        if (answer == "can't be reached")
            play.LoseAnswer(eServerAPIType.SetSendDailyPackage);
        else
            play.Answer(eServerAPIType.SetSendDailyPackage, new SetSendDailyPackageInfo { needToSendReward = false });

        // Only the missing mail is checked. The package itself was already granted by the
        // purchase.
        Assert.Empty(User.mailData.mailList);
    }

    /// <summary>The save contains two purchases. The last reset was on the 1st or the 15th of a month.</summary>
    [Theory]
    //          last reset    loaded on     purchases
    [InlineData("2026-03-01", "2026-03-14", 2)]
    [InlineData("2026-03-01", "2026-03-15", 0)]
    [InlineData("2026-03-15", "2026-03-20", 2)]
    [InlineData("2026-02-15", "2026-03-20", 0)]
    public void The_number_of_purchases_is_reset_on_the_1st_and_the_15th_of_each_month(string lastReset, string loadedOn, int purchases)
    {
        using var play = Headless.NewPlayer(seed: 1);
        // The save keeps the day of the last reset as one number, for example 20260301 for the 1st
        // of March 2026.
        int savedDate = int.Parse(lastReset.Replace("-", "", StringComparison.Ordinal));

        LoadSaveWithTwoPurchases(savedDate, loadedOn);

        // The count is kept only if the last reset belongs to the half month of loading. On the
        // 14th of March, that half began on the 1st, so 20260301 is recent enough. On the 15th, a
        // new half begins, and the same reset is too old.
        Assert.Equal(purchases, GetOffer(CashToJewel1).purchaseCount);
        Assert.Equal(purchases, GetOffer(BlessingJewelPackage).purchaseCount);
        Assert.Equal(2, GetOffer(CashToJewel1).totalPurchaseCount);    // of all time
    }

    /// <summary>The save contains two purchases, and of the last reset only the day.</summary>
    [Theory]
    //          day of reset  loaded on     purchases
    [InlineData(1,            "2026-03-14", 2)]
    [InlineData(15,           "2026-03-14", 0)]
    public void For_an_old_save_the_day_of_the_month_decides_whether_purchases_are_reset(int dayOfReset, string loadedOn, int purchases)
    {
        using var play = Headless.NewPlayer(seed: 1);

        // On the 14th of March, the current half began on the 1st. A saved 1 fits it and keeps the
        // purchases, while a saved 15 must come from an earlier half and leads to a reset.
        LoadSaveWithTwoPurchases(dayOfReset, loadedOn);

        Assert.Equal(purchases, GetOffer(CashToJewel1).purchaseCount);
        Assert.Equal(purchases, GetOffer(BlessingJewelPackage).purchaseCount);
    }

    [Fact]
    public void What_is_sold_once_stays_sold_out_in_the_next_half_of_the_month()
    {
        using var play = Headless.NewPlayer(seed: 1);
        CountPurchases(StarterPackage1, 1);

        StartNextHalfMonth();

        // The limit of such an offer holds for all time, so the new half month must not make it
        // buyable again.
        Assert.False(GetOffer(StarterPackage1).IsBelowPurchaseLimit());
    }

    /// <summary>Newer main servers sell only one daily package, so it needs no letter there.</summary>
    [Theory]
    //          main server  title
    [InlineData(20,          DailyPackageB)]
    [InlineData(21,          DailyPackage)]
    public void The_daily_package_has_a_letter_only_beside_another_one(int mainServer, string title)
    {
        // The two cases are the last main server with both daily packages and the first with only
        // one.
        using var play = Headless.NewPlayer(seed: 1, mainServer);

        Assert.Equal(Locale.Text(title, 30), GetOffer(DailyJewelPackage).GetTitle());
    }

    [Fact]
    public void The_server_learns_of_bought_tickets_for_the_islands()
    {
        using var play = new ServerPlay();

        Buy(IslandTicket);

        // One request for the whole purchase, although it contains three tickets.
        Assert.Equal(1, play.CountRequests(eServerAPIType.IncreaseIslandTicket));
    }

    [Fact]
    public void The_monthly_package_changes_with_the_month_while_the_game_is_running()
    {
        using var play = Headless.NewPlayer(seed: 1);
        // Read before the clock is moved, because the same offer changes its contents later.
        eItemID itemOfJanuary = GetOffer(MonthlyPackage).GetPackageContents()[0].itemID;

        TimeManager.serverTime = new DateTime(2026, 2, 1);
        // Renews the contents without a new start of the game. This has to work from the first
        // moment of the new month.
        Store.UpdatePricesAndGoods();

        Assert.Equal(eItemID.LegendJewel6, itemOfJanuary);
        Assert.Equal(eItemID.LegendJewel98, GetOffer(MonthlyPackage).GetPackageContents()[0].itemID);
    }

    /// <summary>An event gift can promise that the next purchase of a pack counts twice.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_bonus_that_a_gift_has_promised_stays_until_it_is_used(int earlierPurchases)
    {
        using var play = Headless.NewPlayer(seed: 1);
        // Both cases are even numbers, after which the next pack has no bonus of its own. So only
        // the promise can double it.
        CountPurchases(CashToJewel3, earlierPurchases);
        GetOffer(CashToJewel3).DoubleNextPurchase();

        // Sets the count back twice, which ends the ordinary bonus but must leave the promise
        // alone.
        StartNextHalfMonth();
        StartNextHalfMonth();
        bool isStillPromised = GetOffer(CashToJewel3).IsNextPurchaseDoubled;
        CountPurchases(CashToJewel3, 1);
        // The purchase above was the first of its half month, so the next one would be doubled as
        // a second pack. This reset removes that bonus, and only a promise that wasn't used up
        // could still remain.
        StartNextHalfMonth();

        Assert.True(isStillPromised);
        Assert.False(GetOffer(CashToJewel3).IsNextPurchaseDoubled);
    }

    [Fact]
    public void The_bonus_for_every_second_pack_is_lost_if_it_isnt_used_in_the_same_half_of_the_month()
    {
        using var play = Headless.NewPlayer(seed: 1);
        // After one purchase, the next is the second and therefore doubled.
        CountPurchases(CashToJewel3, 1);
        bool hasBonus = GetOffer(CashToJewel3).IsNextPurchaseDoubled;

        // Sets the count back to zero, so the next purchase is a first one again.
        StartNextHalfMonth();

        Assert.True(hasBonus);
        Assert.False(GetOffer(CashToJewel3).IsNextPurchaseDoubled);
    }

    /// <summary>Each save reports the new purchases, until the server has confirmed it. The second purchase is made while the first one is being saved.</summary>
    [Fact]
    public void A_confirmed_save_removes_only_the_purchases_that_it_contained()
    {
        using var play = Headless.NewPlayer(seed: 1);
        ReportPurchase(1);
        SendSave();
        // Comes after the save was sent, so the confirmation of that save must not remove it.
        ReportPurchase(2);

        ConfirmSave();
        // Read before the next save is sent and confirmed, because that one contains purchase 2
        // and removes it.
        int[] purchasesAfterFirstSave = ReadReportedPurchases();
        SendSave();
        ConfirmSave();

        Assert.Equal([2], purchasesAfterFirstSave);
        Assert.Empty(ReadReportedPurchases());
    }

    /// <summary>Each save reports the new purchases, until the server has confirmed it.</summary>
    [Fact]
    public void A_confirmation_that_comes_twice_removes_no_later_purchase()
    {
        using var play = Headless.NewPlayer(seed: 1);
        ReportPurchase(1);
        SendSave();
        ReportPurchase(2);

        ConfirmSave();
        // No save was sent since the first confirmation, so there is nothing left to confirm.
        // Purchase 2 was never part of a sent save and has to stay, or the server would never
        // learn of it.
        ConfirmSave();

        Assert.Equal([2], ReadReportedPurchases());
    }

    /// <summary>The price in coins for what is sold for money, and otherwise in the asset that the offer costs.</summary>
    static long GetPrice(StoreInfo offer)
    {
        if (offer.GetPriceAsset() != eAssetType.Cash)
            return (long)offer.GetPriceAmount();
        // The list of products has IDs of its own, so the product of the offer is translated
        // first. Single fails if the list doesn't contain the product, or contains it twice.
        string product = IAPManager.StoreIDToProductID(offer.GetProduct());
        return (long)IAPManager.Instance.Service.Products.Single(candidate => candidate.ID == product).Price;
    }

    /// <summary>
    /// Only hands out the goods. It asks no question, takes no payment and doesn't check whether
    /// the player could buy the offer.
    /// </summary>
    static void Buy(eStoreItemID id) => Delivery.Create(GetOffer(id)).Grant();

    /// <summary>Pretends that the player has bought an offer a number of times, without a payment and without the goods.</summary>
    static void CountPurchases(eStoreItemID id, int purchases)
    {
        // Counts one purchase at a time, as real purchases do, so that prices and bonuses that
        // depend on the count follow. Zero changes nothing.
        for (int i = 0; i < purchases; i++)
            GetOffer(id).CountPurchase();
    }

    /// <summary>
    /// Makes a reset due without moving the clock. The saved day 0 fits no half month, so each call
    /// counts as the beginning of a new one, even several in a row.
    /// </summary>
    static void StartNextHalfMonth()
    {
        User.userSaveData.storeResetDay = 0;
        Store.ResetPurchasesOnNewHalfMonth();
    }

    /// <summary>Starts on main server 2 with a sword that can only be reinforced with the materials of the best box.</summary>
    static Headless StartWithGearThatTakesLateMaterials()
    {
        // Main server 2 sells the box and fills it with two kinds of crystals, on which the tests
        // of the amounts rely. The caller has to dispose of the game.
        Headless play = Headless.NewPlayer(seed: 1, mainServer: 2);
        Own(eItemID.Sword, eItemQuality.S, level: ItemInfo.MaxLevelWithoutLateMaterials);
        return play;
    }

    /// <summary>Buys a daily package. The server hasn't answered yet.</summary>
    static ServerPlay BuyDailyPackage()
    {
        var play = new ServerPlay();
        // Both values say that the game is loaded and running. They are set before the purchase,
        // so that it happens as in a running game. The caller gives the answer of the server, and
        // disposes of the game.
        User.loadingState = eLoadingDataResult.Done;
        GameManager.HasGameBegun = true;
        Buy(LiteDailyJewelPackage);
        return play;
    }

    static void LoadSaveWithTwoPurchases(int savedReset, string date)
    {
        // The purchases and the day of the reset have to be set before the store is written as
        // JSON, and the clock before it is read again, because loading compares the saved day with
        // the server time.
        CountPurchases(CashToJewel1, 2);
        CountPurchases(BlessingJewelPackage, 2);
        User.userSaveData.storeResetDay = savedReset;
        TimeManager.serverTime = $"{date} 00:00:00".ToDateTime();
        // Writes the store and reads it back into itself, which is enough to run the check that
        // belongs to loading.
        Store.LoadSave(Store.ToJson());
    }

    /// <summary>
    /// The tests tell purchases apart by the billing number alone, so the product is the same for
    /// each.
    /// </summary>
    static void ReportPurchase(int billingNo) => DataManager.Instance.SaveReport.AddPurchase(billingNo, "jewel1");

    /// <summary>
    /// Stands for a save that goes out: the report remembers which purchases it contains at this
    /// moment. Purchases that are added later belong to the next save.
    /// </summary>
    static void SendSave() => DataManager.Instance.SaveReport.NoteSentReports(User.userSaveData);

    /// <summary>
    /// Stands for the server's confirmation, and removes only what the last SendSave has noted.
    /// </summary>
    static void ConfirmSave() => DataManager.Instance.SaveReport.RemoveSentReports();

    /// <summary>The billing numbers of the purchases that the next save reports to the server.</summary>
    static int[] ReadReportedPurchases()
    {
        // Read from the JSON that a save would contain. The list may be missing there if there is
        // nothing to report, and then counts as empty.
        RestorePurchaseInfo[]? purchases = Json.Read<SavedGoodsClass>(DataManager.Instance.SaveReport.ToJson()).restorePurchaseList;
        return [.. (purchases ?? []).Select(purchase => purchase.billingNo)];
    }
}
