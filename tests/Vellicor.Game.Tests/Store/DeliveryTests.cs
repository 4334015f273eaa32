/*
 * Tests what the player receives for offers of the store and the special market, for random boxes
 * and for event and hourly gifts. Most tests find an offer, grant it through a Delivery and then
 * look at the mail or the save data. Since goods pile up there, helpers such as BuyAndCountJewels
 * compare the amounts before and after a purchase. Tests of chances either queue the deciding
 * random number, which gives exact counts, or draw thousands of times and accept a range. All of
 * them work on the user data of DataManager.Instance, which belongs to the Headless game made for
 * each test.
 */
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>The goods that offers deliver.</summary>
public sealed class DeliveryTests : IDisposable
{
    const string Bought = "{0}를 구입했습니다.";

    /// <summary>
    /// The fixed seed makes the random draws repeatable, which matters to the tests that accept a
    /// range of counts.
    /// </summary>
    readonly Headless play = Headless.NewPlayer(seed: 1);

    public void Dispose() => play.Dispose();

    static UserData User => DataManager.Instance.userData;
    static UserSaveData Save => User.userSaveData;
    /// <summary>
    /// Evaluated anew on each use, so it reflects the mails that are there at that moment.
    /// </summary>
    static IEnumerable<AssetInfoClass> MailedAssets => User.mailData.mailList.SelectMany(mail => mail.assetList);

    [Fact]
    public void Each_offer_of_the_store_gives_as_much_as_it_promises()
    {
        // All offers are granted to the same player one after the other, so earlier goods are
        // still there when the next offer is measured.
        foreach (StoreInfo offer in GetAllOffersOfStore())
        {
            Save.finish3xSpeedTime = "";    // Otherwise bought double speed would only begin when triple speed has ended.
            int promisedAmount = offer.GetSoldAmount();
            // The unit depends on the kind of goods: seconds for speed and gold buffs, whole hours
            // for the island shield, mailed assets for a random box, and purchases for a package.
            // GetSoldAmount has to promise in the same unit.
            long amountBefore = CountOwnedGoods(offer);

            BuyOrUse(offer);

            long receivedAmount = CountOwnedGoods(offer) - amountBefore;
            Assert.True(receivedAmount == promisedAmount, $"{offer.GetStoreItemID()} gives {receivedAmount} in place of {promisedAmount}.");
        }
    }

    [Fact]
    public void The_title_of_an_offer_for_items_gold_silver_or_tickets_names_their_number()
    {
        IEnumerable<StoreInfo> offers = GetAllOffersOfStore()
            .Where(offer => offer.GetSoldAsset() is eAssetType.Item or eAssetType.Gold or eAssetType.Silver or eAssetType.ResetTicket);

        // Assert.All passes for an empty sequence, so this makes sure that the filter has found
        // something.
        Assert.NotEmpty(offers);
        Assert.All(offers, offer => Assert.Contains(offer.GetSoldAmount().ToNumberFormat(), offer.GetTitle()));
    }

    [Fact]
    public void Bought_items_come_in_a_mail_that_bears_their_name()
    {
        StoreInfo offer = FindOffer(BlessingJewel);

        BuyOrUse(offer);

        string nameOfItem = ItemData.Instance.GetItem(eItemID.BlessingJewel)!.GetItemName(needShort: false);
        Assert.Equal(nameOfItem, Assert.Single(User.mailData.mailList).GetTranslatedTitle());
    }

    [Theory]
    //          package          quality of weapons  jewels
    [InlineData(StarterPackage1, eItemQuality.A,     2000)]
    [InlineData(StarterPackage2, eItemQuality.S,     8000)]
    public void A_starter_package_contains_three_weapons_and_jewels(eStoreItemID package, eItemQuality quality, long jewels)
    {
        BuyOrUse(FindOffer(package));

        // Counts entries in the mail, while CountMailed adds up their amounts: three weapons are
        // three assets, but the jewels may be a single one.
        Assert.Equal(3, MailedAssets.Count(asset => asset.assetType == eAssetType.Item && asset.itemQuility == quality));
        Assert.Equal(jewels, CountMailed(eAssetType.Jewel));
    }

    [Fact]
    public void The_monthly_package_contains_an_item_jewels_honour_and_hours_of_two_buffs()
    {
        BuyOrUse(FindOffer(MonthlyPackage));

        Assert.Equal(1, CountMailed(eAssetType.Item));
        Assert.Equal(80_000, CountMailed(eAssetType.Jewel));
        Assert.Equal(2000, CountMailed(eAssetType.HonorPoint));
        // The amounts of the two buffs are hours here: 72 are three days, and 120 are five.
        Assert.Equal(72, CountMailed(eAssetType.GoldBuff));
        Assert.Equal(120, CountMailed(eAssetType.Speed3X));
    }

    [Fact]
    public void The_monthly_package_cant_be_bought_twice_in_a_row()
    {
        // The game learns of the last purchase from the server, so this answer must arrive before
        // the package is asked whether it can be bought.
        var noEarlierPurchase = new LastGetGiftDate { lastGetDate = Util.Now(), lastPurchaseDate = "" };
        EventGift.Instance.OnResult(eServerAPIType.RequestLastGetGiftDate, eServerResult.OK, noEarlierPurchase);
        StoreInfo package = FindOffer(MonthlyPackage);
        // Read before the purchase, because IsBuyableNow tells the present state and is expected
        // to change.
        bool wasBuyable = package.IsBuyableNow();

        BuyOrUse(package);

        Assert.True(wasBuyable);
        Assert.False(package.IsBuyableNow());
    }

    /// <summary>The first box of these materials is free, and the second one costs money.</summary>
    [Fact]
    public void Only_a_paid_box_is_announced_as_bought()
    {
        StoreInfo box = FindOffer(RandomMaterialBoxC);

        DeliverAndAnnounce(box);
        // Has to be read between the two deliveries, as the second one puts its own message in its
        // place.
        string messageForFreeBox = ShownMessage;
        DeliverAndAnnounce(box);

        Assert.Equal("", messageForFreeBox);
        Assert.Equal(Locale.Text(Bought, box.GetTitle()), ShownMessage);
    }

    [Fact]
    public void Each_offer_of_the_special_market_sends_its_goods_by_mail()
    {
        // FindOffer returns null for an ID without an offer, and OfType drops these.
        IEnumerable<SpecialMarketInfo> offers = Enum.GetValues<eSpecialMarketItemID>().Select(User.specialMarketData.FindOffer).OfType<SpecialMarketInfo>();
        foreach (SpecialMarketInfo offer in offers)
        {
            // Without this, the mails of earlier offers would still be counted and Assert.Single
            // would fail from the second offer on.
            User.mailData.mailList.Clear();

            Delivery.Create(offer).Grant();

            AssetInfoClass goods = Assert.Single(MailedAssets);
            Assert.Equal(offer.GetSoldAsset(), goods.assetType);
            Assert.Equal(offer.GetGoods().itemID, goods.itemID);
            Assert.Equal(offer.GetSoldAmount(), goods.amount);
        }
    }

    /// <summary>A box is opened 100 times, once with each result of the game's dice. The other four items can also be found in dungeons.</summary>
    [Theory]
    [InlineData(RandomBoxSWeapon30)]
    [InlineData(RandomBoxSArmor30)]
    public void Of_100_boxes_with_the_best_gear_96_contain_an_item_of_the_raid(eStoreItemID box)
    {
        List<ItemInfo> items = OpenHundredBoxes(box);

        // 96 of the 100 results lead to an item of the raid, so an item outside it has a chance of
        // 4%.
        Assert.Equal(96, items.Count(item => item.IsRaidItem()));
        Assert.All(items, item => Assert.Equal(eItemQuality.S, item.itemQuality));
        Assert.All(items, item => Assert.Equal(30, item.reinforceLevel));
    }

    /// <summary>A box is opened 100 times, once with each result of the game's dice.</summary>
    [Theory]
    [InlineData(RandomWeaponAS1)]
    [InlineData(RandomArmorAS1)]
    [InlineData(RandomAccessoryAS1)]
    [InlineData(RandomRuneAS1)]
    [InlineData(RandomJewel2)]
    public void Of_100_boxes_with_gear_of_two_qualities_30_contain_the_better_one(eStoreItemID box)
    {
        List<ItemInfo> items = OpenHundredBoxes(box);

        Assert.Equal(30, items.Count(item => item.itemQuality == eItemQuality.S));
        // 30 and 70 make up all 100 boxes, so a third quality is ruled out as well.
        Assert.Equal(70, items.Count(item => item.itemQuality == eItemQuality.A));
    }

    /// <summary>A box is opened 100 times, once with each result of the game's dice.</summary>
    [Fact]
    public void Of_100_boxes_with_scrolls_15_contain_one_of_the_highest_grade_and_35_one_of_the_middle()
    {
        List<ItemInfo> scrolls = OpenHundredBoxes(RandomScrollBox);

        Assert.Equal(15, scrolls.Count(scroll => scroll.itemID is eItemID.MagicScrollSplash3 or eItemID.MagicScrollFrozen3 or eItemID.MagicScrollPiercing3));
        Assert.Equal(35, scrolls.Count(scroll => scroll.itemID is eItemID.MagicScrollSplash2 or eItemID.MagicScrollFrozen2 or eItemID.MagicScrollPiercing2));
        // 15, 35 and 50 add up to 100, so each box holds one of these nine scrolls.
        Assert.Equal(50, scrolls.Count(scroll => scroll.itemID is eItemID.MagicScrollSplash or eItemID.MagicScrollFrozen or eItemID.MagicScrollPiercing));
    }

    [Fact]
    public void Each_kind_of_scroll_is_about_equally_frequent_in_boxes()
    {
        // No values are queued here, so the game draws freely. The array keeps the results,
        // because enumerating the query again would open 3000 new boxes for each count.
        eItemID[] scrolls = [.. Enumerable.Range(0, 3000).Select(_ => OpenBox(RandomScrollBox).itemID)];

        int splashes = scrolls.Count(scroll => scroll is eItemID.MagicScrollSplash or eItemID.MagicScrollSplash2 or eItemID.MagicScrollSplash3);
        int frozen = scrolls.Count(scroll => scroll is eItemID.MagicScrollFrozen or eItemID.MagicScrollFrozen2 or eItemID.MagicScrollFrozen3);
        int piercing = scrolls.Count(scroll => scroll is eItemID.MagicScrollPiercing or eItemID.MagicScrollPiercing2 or eItemID.MagicScrollPiercing3);
        Assert.All([splashes, frozen, piercing], count => Assert.InRange(count, 900, 1100));    // about a third of 3000
    }

    /// <summary>Some gifts promise that the next purchase of a pack brings twice as many jewels. A hundred gifts are enough for all packs but the two smallest.</summary>
    [Fact]
    public void Event_gifts_promise_the_bonus_for_a_pack_of_jewels_only_once()
    {
        // Creating a gift also activates its offer, so the gifts are created once and kept. A lazy
        // query would create new ones each time it is enumerated.
        List<EventGiftContents> gifts = [.. Enumerable.Range(0, 100).Select(_ => EventGiftContents.CreateRandomAndActivateOffer())];

        List<StoreInfo> promisedPacks = [.. gifts.Select(gift => gift.Offer).OfType<StoreInfo>()];
        // Gifts without an offer have dropped out. Comparing the sorted list with four different
        // packs shows that none was promised twice, although a hundred gifts were drawn.
        Assert.Equal([CashToJewel3, CashToJewel4, CashToJewel5, CashToJewel6], promisedPacks.Select(pack => pack.GetStoreItemID()).Order());
        Assert.All(promisedPacks, pack => Assert.True(pack.IsNextPurchaseDoubled));
    }

    [Fact]
    public void About_one_event_gift_in_three_contains_an_offer()
    {
        int offers = 0;
        for (int gift = 0; gift < 3000; gift++)
        {
            StoreInfo? offer = EventGiftContents.CreateRandomAndActivateOffer().Offer;
            offers += offer is null ? 0 : 1;
            offer?.CountPurchase();    // uses up the bonus, so that later gifts can offer the pack again
        }

        // A third of 3000 is 1000, and the range leaves 10% on either side.
        Assert.InRange(offers, 900, 1100);
    }

    /// <summary>The other gifts contain a material for reinforcing.</summary>
    [Fact]
    public void About_one_event_gift_in_ten_contains_a_buff_or_a_ticket()
    {
        IEnumerable<EventGiftContents> gifts = Enumerable.Range(0, 10_000).Select(_ => EventGiftContents.CreateRandomAndActivateOffer());

        // The query is lazy, and this is its only enumeration, so exactly 10,000 gifts are
        // created.
        int giftsWithBuffOrTicket = gifts.Count(gift =>
            gift.Rewards.Any(reward => reward.assetType is eAssetType.GoldBuff or eAssetType.Speed or eAssetType.Speed3X or eAssetType.ResetTicket));

        // A tenth of 10,000 is 1000, and the range leaves 8% on either side.
        Assert.InRange(giftsWithBuffOrTicket, 920, 1080);
    }

    /// <summary>The time at which the server gives the gift decides what it contains.</summary>
    [Fact]
    public void Each_of_the_eight_kinds_of_hourly_gift_comes_about_equally_often()
    {
        const int gifts = 4000, kinds = 8;
        var firstTime = new DateTime(2026, 1, 5, 9, 0, 0);
        // An hour and 7 seconds. With exactly 3600 seconds, all times would share the same minute
        // and second. The 4000 gifts cover about 167 days.
        const int secondsBetweenGifts = 3607;    // The player is a few seconds late each hour.
        IEnumerable<string> times = Enumerable.Range(0, gifts).Select(i => firstTime.AddSeconds(i * secondsBetweenGifts).ToStringTime());

        IEnumerable<AssetInfoClass> receivedGifts = times.Select(HourlyGift.ComputeGift);

        // Gifts of the same type with different items are different kinds, while the amount plays
        // no part.
        int[] countsByKind = [.. receivedGifts.GroupBy(gift => (gift.assetType, gift.itemID)).Select(kind => kind.Count())];
        // A kind that never comes forms no group instead of a count of zero, so only the number of
        // groups reveals that it is missing.
        Assert.Equal(kinds, countsByKind.Length);
        // 4000 gifts of 8 kinds make 500 of each on average, and 250 to 1000 are accepted.
        Assert.All(countsByKind, count => Assert.InRange(count, gifts / kinds / 2, gifts / kinds * 2));
    }

    [Fact]
    public void Every_second_purchase_of_a_pack_of_jewels_gives_twice_as_many()
    {
        StoreInfo pack = FindOffer(CashToJewel3);
        int jewels = pack.GetSoldAmount();

        // The elements are evaluated from left to right, so these are the first, second and third
        // purchase. The third shows that the bonus is used up by the second.
        long[] receivedJewels = [BuyAndCountJewels(pack), BuyAndCountJewels(pack), BuyAndCountJewels(pack)];

        Assert.Equal([jewels, 2 * jewels, jewels], receivedJewels);
    }

    /// <summary>In the store, the second line of this title says how many tickets the player can own.</summary>
    [Fact]
    public void A_title_with_two_lines_becomes_one_line_in_the_message_after_the_purchase()
    {
        StoreInfo offer = FindOffer(IncreaseMaxCountForDungeonTicket);
        string[] titleLines = offer.GetTitle().Split("\r\n");

        // The title is ready as soon as the delivery is created, so nothing needs to be granted
        // here.
        string titleInMessage = Delivery.Create(offer).Title;

        Assert.Equal(2, titleLines.Length);
        Assert.Equal(Phrase.WithNote(titleLines[0], titleLines[1]), titleInMessage);
    }

    static StoreInfo FindOffer(eStoreItemID id) => User.storeData.FindOffer(id)!;

    /// <summary>The offers on all tabs, for a player who has come far enough for each.</summary>
    static List<StoreInfo> GetAllOffersOfStore()
    {
        // Set before the update, so that prices and goods are worked out for this progress. The
        // tabs come from the enum, so a new one is included by itself.
        Save.realMaxStageLevel = 12_000;
        User.storeData.UpdatePricesAndGoods();
        return [.. Enum.GetValues<eStoreType>().SelectMany(User.storeData.GetOffers)];
    }

    static void BuyOrUse(StoreInfo offer)
    {
        // Asks at each call whether the offer is free, so the same offer can take the other path
        // the next time.
        Delivery delivery = offer.IsFree() ? Delivery.CreateForFreeOffer(offer) : Delivery.Create(offer);
        delivery.Grant();
    }

    static void DeliverAndAnnounce(StoreInfo offer)
    {
        // Unlike BuyOrUse, this doesn't ask whether the offer is free, so a difference between the
        // messages can't come from the test. Granting comes before announcing.
        Delivery delivery = Delivery.Create(offer);
        delivery.Grant();
        delivery.Announce();
    }

    static long BuyAndCountJewels(StoreInfo offer)
    {
        // The mail keeps the jewels of earlier purchases, so only the difference belongs to this
        // one.
        long jewelsBefore = CountMailed(eAssetType.Jewel);
        BuyOrUse(offer);
        return CountMailed(eAssetType.Jewel) - jewelsBefore;
    }

    /// <summary>
    /// Picks the contents without a Delivery, so the test gets the item itself. Assert.Single
    /// requires that the box holds exactly one.
    /// </summary>
    static ItemInfo OpenBox(eStoreItemID box) => Assert.Single(RandomBoxes.PickContents(FindOffer(box)));

    /// <summary>Opens a box 100 times. The first random number that decides about its contents has each value from 0 to 99 once.</summary>
    List<ItemInfo> OpenHundredBoxes(eStoreItemID box)
    {
        List<ItemInfo> contents = [];
        for (int percent = 0; percent < 100; percent++)
        {
            // Takes the middle of each percent, from 0.005 to 0.995, so rounding can't push a
            // value across a limit that lies at a whole percent. One value is queued for each box,
            // so it must be the first that the box draws.
            play.World.Random.QueueValues((percent + 0.5f) / 100f);
            contents.Add(OpenBox(box));
        }
        return contents;
    }

    /// <summary>
    /// Adds up amounts over all mails, and gives 0 if there is nothing of this type.
    /// </summary>
    static long CountMailed(eAssetType type) => MailedAssets.Where(asset => asset.assetType == type).Sum(asset => asset.amount);

    /// <summary>How much of the offer's goods the player owns, including the mail. For a buff, these are its remaining seconds.</summary>
    static long CountOwnedGoods(StoreInfo offer) => offer.GetSoldAsset() switch
    {
        eAssetType.Speed => GetRemainingSeconds(Save.finishSpeedTime),
        eAssetType.Speed3X => GetRemainingSeconds(Save.finish3xSpeedTime),
        eAssetType.GoldBuff => GetRemainingSeconds(Save.finishGoldBuffTime),
        eAssetType.IslandShield => GetRemainingSeconds(Save.islandShieldTime) / 3600,
        eAssetType.IslandTicket => Save.islandTicketPurchase,
        eAssetType.IslandParticipantCancelTicket => Save.islandParticipantTicketPurchase,
        eAssetType.DungeonTicket => Save.maxDungeonTicketCount,
        eAssetType.PvPTicket => Save.maxPvPTicketCount,
        eAssetType.RandomBox => MailedAssets.Count(),
        eAssetType.Item => MailedAssets.Where(asset => asset.itemID == offer.GetSoldItem()!.itemID).Sum(asset => asset.amount),
        eAssetType.Package => offer.totalPurchaseCount,
        var asset => CountOwned(asset) + CountMailed(asset),
    };

    /// <summary>
    /// An empty end time means that the buff isn't running, and it is caught here before it would
    /// have to be read as a time.
    /// </summary>
    static long GetRemainingSeconds(string endTime) => endTime.Length == 0 ? 0 : Util.GetDiffSec(endTime, Util.Now());
}
