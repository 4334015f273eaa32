using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>The goods that offers deliver.</summary>
public sealed class DeliveryTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 1);

    public void Dispose() => play.Dispose();

    static UserData User => DataManager.Instance.userData;
    static UserSaveData Save => User.userSaveData;
    static IEnumerable<AssetInfoClass> MailedAssets => User.mailData.mailList.SelectMany(mail => mail.assetList);

    [Fact]
    public void Each_offer_of_the_store_delivers_what_its_title_says()
    {
        Save.realMaxStageLevel = 12_000;
        User.storeData.UpdatePricesAndGoods();
        foreach (StoreInfo offer in Enum.GetValues<eStoreType>().SelectMany(User.storeData.GetOffers))
        {
            string title = offer.GetTitle();
            int amount = offer.GetSoldAmount();
            long amountBefore = GetOwnedAmount(offer);
            Delivery delivery = offer.IsFree() ? Delivery.CreateForFreeOffer(offer) : Delivery.Create(offer);
            delivery.Grant();
            Assert.Equal((offer.GetStoreItemID(), amountBefore + amount), (offer.GetStoreItemID(), GetOwnedAmount(offer)));

            if (offer.GetSoldAsset() is eAssetType.Item or eAssetType.Gold or eAssetType.Silver or eAssetType.ResetTicket)
                Assert.Contains(amount.ToNumberFormat(), title);
            if (offer.GetSoldItem() is { } goods && offer.GetSoldAsset() == eAssetType.Item)
                Assert.Equal(ItemData.Instance.GetItem(goods.itemID, goods.itemQuility)!.GetItemName(needShort: false), User.mailData.mailList[^1].GetTranslatedTitle());
        }
    }

    [Theory]
    [InlineData(StarterPackage1, eItemQuality.A, 2000)]
    [InlineData(StarterPackage2, eItemQuality.S, 8000)]
    public void A_starter_package_contains_three_weapons_and_jewels(eStoreItemID id, eItemQuality quality, long jewels)
    {
        Delivery.Create(User.storeData.FindOffer(id)!).Grant();
        Assert.Equal(3, MailedAssets.Count(asset => asset.assetType == eAssetType.Item && asset.itemQuility == quality));
        Assert.Equal(jewels, MailedAssets.Single(asset => asset.assetType == eAssetType.Jewel).amount);
    }

    [Fact]
    public void The_monthly_package_is_sent_by_mail_and_then_sold_out()
    {
        EventGift.Instance.OnResult(eServerAPIType.RequestLastGetGiftDate, eServerResult.OK, new LastGetGiftDate { lastGetDate = Util.Now() });
        StoreInfo package = User.storeData.FindOffer(MonthlyPackage)!;
        Assert.True(package.IsBuyableNow());
        Delivery.Create(package).Grant();
        Assert.Equal(
            [(eAssetType.Item, 1), (eAssetType.Jewel, 80_000), (eAssetType.HonorPoint, 2000), (eAssetType.GoldBuff, 72), (eAssetType.Speed3X, 120)],
            MailedAssets.Select(asset => (asset.assetType, (int)asset.amount)));
        Assert.False(package.IsBuyableNow());
    }

    /// <summary>The first box of these materials is free, and the second one costs money.</summary>
    [Fact]
    public void Only_a_paid_box_is_announced_as_bought()
    {
        StoreInfo box = User.storeData.FindOffer(RandomMaterialBoxC)!;
        Assert.True(box.IsFreeOnce());
        Assert.False(IsAnnouncedAsBought());
        Assert.True(IsAnnouncedAsBought());

        bool IsAnnouncedAsBought()
        {
            Delivery delivery = Delivery.Create(box);
            delivery.Grant();
            delivery.Announce();
            return ShownMessage == Locale.Text("{0}를 구입했습니다.", delivery.Title);
        }
    }

    [Fact]
    public void Each_offer_of_the_market_delivers_its_goods_and_is_then_sold_out()
    {
        User.specialMarketData.StartNewDayIfDue();
        foreach (SpecialMarketInfo offer in Enum.GetValues<eSpecialMarketItemID>().Select(User.specialMarketData.FindOffer).OfType<SpecialMarketInfo>())
        {
            User.mailData.mailList.Clear();
            Delivery.Create(offer).Grant();
            AssetInfoClass goods = Assert.Single(MailedAssets);
            Assert.Equal((offer.GetSoldAsset(), offer.GetSoldAmount(), offer.GetGoods().itemID), (goods.assetType, goods.amount, goods.itemID));
            Assert.DoesNotContain(offer, User.specialMarketData.GetTodaysOffers());
        }
    }

    /// <summary>Of these boxes, 96 % contain an item of the raid.</summary>
    [Theory]
    //          box                 randomValue  isRaidItem  reinforceLevel
    [InlineData(RandomBoxSWeapon30, 0.955f,      true,       30)]
    [InlineData(RandomBoxSWeapon30, 0.965f,      false,      30)]
    [InlineData(RandomBoxSArmor30,  0.965f,      false,      30)]
    public void Random_boxes_for_money_keep_their_odds(eStoreItemID box, float randomValue, bool isRaidItem, int reinforceLevel)
    {
        play.World.Random.QueueValues(randomValue);
        ItemInfo item = RandomBoxes.PickContents(User.storeData.FindOffer(box)!)[0];
        Assert.Equal((isRaidItem, reinforceLevel, eItemQuality.S), (item.IsRaidItem(), item.reinforceLevel, item.itemQuality));
    }

    /// <summary>Other boxes contain quality S in 30 % of all cases. Of the scrolls, 15 % have the highest grade and 35 % the middle one.</summary>
    [Theory]
    //          box               randomValues             quality         item
    [InlineData(RandomWeaponAS1,  new[] { 0.295f },        eItemQuality.S, eItemID.None)]
    [InlineData(RandomWeaponAS2,  new[] { 0.305f },        eItemQuality.A, eItemID.None)]
    [InlineData(RandomScrollBox,  new[] { 0.145f, 0.1f },  eItemQuality.S, eItemID.MagicScrollSplash + 6)]
    [InlineData(RandomScrollBox,  new[] { 0.155f, 0.5f },  eItemQuality.S, eItemID.MagicScrollSplash + 4)]
    [InlineData(RandomScrollBox,  new[] { 0.495f, 0.9f },  eItemQuality.S, eItemID.MagicScrollSplash + 5)]
    [InlineData(RandomScrollBox,  new[] { 0.505f, 0.99f }, eItemQuality.S, eItemID.MagicScrollSplash + 2)]
    public void Random_boxes_keep_the_odds_that_the_player_reads(eStoreItemID box, float[] randomValues, eItemQuality quality, eItemID expectedItem)
    {
        play.World.Random.QueueValues(randomValues);
        ItemInfo item = RandomBoxes.PickContents(User.storeData.FindOffer(box)!)[0];
        Assert.Equal(quality, item.itemQuality);
        if (expectedItem != eItemID.None)
            Assert.Equal(expectedItem, item.itemID);
    }

    /// <summary>
    /// One gift in three offers this for one of the four larger packs of jewels, as long as there is one without the bonus. One gift in ten contains something
    /// better than material for reinforcing.
    /// </summary>
    [Fact]
    public void Event_gifts_double_the_next_purchase_of_each_larger_pack_once()
    {
        List<EventGiftContents> gifts = [.. Enumerable.Range(0, 100).Select(_ => EventGiftContents.CreateRandomAndActivateOffer())];
        Assert.InRange(gifts.Count(gift => gift.Rewards[2].assetType != eAssetType.Item), 3, 20);
        List<StoreInfo> offers = [.. gifts.Select(gift => gift.Offer).OfType<StoreInfo>()];
        Assert.Equal([CashToJewel3, CashToJewel4, CashToJewel5, CashToJewel6], offers.Select(offer => offer.GetStoreItemID()).Order());
        Assert.All(offers, offer => Assert.True(offer.IsNextPurchaseDoubled));
    }

    /// <summary>A random value below a tenth brings one of the best rewards, and another one below a third brings an offer.</summary>
    [Theory]
    [InlineData(0.095f, 0.325f, true)]
    [InlineData(0.105f, 0.34f,  false)]
    public void Event_gifts_keep_their_odds(float valueForBestReward, float valueForOffer, bool isLucky)
    {
        play.World.Random.QueueValues(0f, 0f, 0f, valueForBestReward, 0f, valueForOffer);
        EventGiftContents gift = EventGiftContents.CreateRandomAndActivateOffer();
        Assert.Equal((isLucky, isLucky), (gift.Rewards[2].assetType != eAssetType.Item, gift.Offer is not null));
    }

    [Fact]
    public void Each_kind_of_hourly_gift_comes_about_equally_often()
    {
        const int gifts = 4000, kinds = 8;
        var firstTime = new DateTime(2026, 1, 5, 9, 0, 0);
        const int secondsBetweenGifts = 3607;
        IEnumerable<string> times = Enumerable.Range(0, gifts).Select(i => firstTime.AddSeconds(i * secondsBetweenGifts).ToStringTime());
        IEnumerable<AssetInfoClass> receivedGifts = times.Select(HourlyGift.ComputeGift);
        int[] countsByKind = [.. receivedGifts.GroupBy(gift => (gift.assetType, gift.itemID)).Select(kind => kind.Count())];
        Assert.Equal(kinds, countsByKind.Length);
        Assert.All(countsByKind, count => Assert.InRange(count, gifts / kinds / 2, gifts / kinds * 2));
    }

    [Fact]
    public void Every_second_pack_of_jewels_comes_twice()
    {
        StoreInfo offer = User.storeData.FindOffer(CashToJewel3)!;
        List<int> mailCounts = [];
        for (int i = 0; i < 3; i++)
        {
            User.mailData.mailList.Clear();
            Delivery.Create(offer).Grant();
            mailCounts.Add(User.mailData.mailList.Count);
        }
        Assert.Equal([1, 2, 1], mailCounts);
    }

    [Fact]
    public void The_second_line_of_a_title_becomes_a_note_in_a_message()
    {
        StoreInfo offer = User.storeData.FindOffer(IncreaseMaxCountForDungeonTicket)!;
        string[] titleLines = offer.GetTitle().Split("\r\n");
        Assert.Equal(Phrase.WithNote(titleLines[0], titleLines[1]), Delivery.Create(offer).Title);
    }

    /// <summary>How much of the offer's goods the player owns, including the mail. For a buff, these are its remaining seconds.</summary>
    static long GetOwnedAmount(StoreInfo offer) => offer.GetSoldAsset() switch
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
        var asset => CountOwned(asset) + MailedAssets.Where(mailed => mailed.assetType == asset).Sum(mailed => mailed.amount),
    };

    static long GetRemainingSeconds(string endTime) => endTime.Length == 0 ? 0 : Util.GetDiffSec(endTime, Util.Now());
}
