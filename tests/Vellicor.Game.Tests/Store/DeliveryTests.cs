using Vellicor.Testing;
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>What arrives is what the offer says.</summary>
public sealed class DeliveryTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 1);

    public void Dispose() => play.Dispose();

    static UserData User => DataManager.Instance.userData;
    static UserSaveData Save => User.userSaveData;
    static IEnumerable<AssetInfoClass> Mailed => User.mailData.mailList.SelectMany(mail => mail.assetList);

    [Fact]
    public void Every_offer_of_the_store_brings_what_it_says()
    {
        Save.realMaxStageLevel = 12_000;
        User.storeData.UpdateStoreData();
        foreach (StoreInfo offer in Enum.GetValues<eStoreType>().SelectMany(User.storeData.GetItemList))
        {
            string title = offer.GetItemTitle();
            int amount = offer.GetReturnAmount();
            long before = Held(offer);
            (offer.IsFree() ? Delivery.CreateForFreeOffer(offer) : Delivery.Create(offer)).Grant();
            Assert.Equal((offer.GetStoreItemID(), before + amount), (offer.GetStoreItemID(), Held(offer)));
            if (offer.GetReturnAsset() is eAssetType.Item or eAssetType.Gold or eAssetType.Silver or eAssetType.ResetTicket)
                Assert.Contains(amount.ToNumberFormat(), title);
            if (offer.GetReturnAssetInfo() is { } goods && offer.GetReturnAsset() == eAssetType.Item)
                Assert.Equal(ItemData.Instance.GetItem(goods.itemID, goods.itemQuility)!.GetItemName(needShort: false), User.mailData.mailList[^1].title);
        }
    }

    [Fact]
    public void What_was_free_was_not_bought()
    {
        StoreInfo box = User.storeData.GetStoreInfo(RandomMaterialBoxC)!;
        Assert.True(box.IsFreeOnce());
        Assert.Equal((false, true), (IsBought(), IsBought()));

        bool IsBought()
        {
            Delivery delivery = Delivery.Create(box);
            delivery.Grant();
            delivery.Announce();
            return Toast.Instance.Object.GetComponentsInChildren<Label>().First().Text == Locale.Text("{0}를 구입했습니다.", delivery.Title);
        }
    }

    [Fact]
    public void Every_offer_of_the_market_brings_what_it_says()
    {
        User.specialMarketData.CheckReset();
        foreach (SpecialMarketInfo offer in Enum.GetValues<eSpecialMarketItemID>().Select(User.specialMarketData.GetMarketInfo).OfType<SpecialMarketInfo>())
        {
            User.mailData.mailList.Clear();
            Delivery.Create(offer).Grant();
            AssetInfoClass goods = Assert.Single(Mailed);
            Assert.Equal((offer.GetReturnAsset(), offer.GetReturnAmount(), offer.GetReturnAssetInfo().itemID), (goods.assetType, goods.amount, goods.itemID));
            Assert.DoesNotContain(offer, User.specialMarketData.GetMarketItemList());
        }
    }

    /// <summary>A roll below 96 is an item of the raids; the rolls of a scroll choose its kind and its grade.</summary>
    [Theory]
    [InlineData(RandomBoxSWeapon30, 0.955f, true, 30)]
    [InlineData(RandomBoxSWeapon30, 0.965f, false, 30)]
    [InlineData(RandomBoxSArmor30, 0.965f, false, 30)]
    public void Boxes_for_money_keep_their_odds(eStoreItemID box, float roll, bool isOfRaid, int level)
    {
        play.World.Random.QueueValues(roll);
        ItemInfo item = RandomBoxes.DrawItems(User.storeData.GetStoreInfo(box)!)[0];
        Assert.Equal((isOfRaid, level, eItemQuality.S), (item.IsRaidItem(), item.reinforceLevel, item.itemQuality));
    }

    [Fact]
    public void Every_second_pack_of_jewels_counts_twice()
    {
        StoreInfo offer = User.storeData.GetStoreInfo(CashToJewel3)!;
        int[] mails = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            User.mailData.mailList.Clear();
            Delivery.Create(offer).Grant();
            return User.mailData.mailList.Count;
        })];
        Assert.Equal([1, 2, 1], mails);
    }

    [Fact]
    public void A_larger_maximum_is_a_note_in_the_sentence_that_tells_of_it()
    {
        string[] offer = User.storeData.GetStoreInfo(IncreaseMaxCountForDungeonTicket)!.GetItemTitle().Split("\r\n");
        Assert.Equal(Phrase.WithNote(offer[0], offer[1]), Delivery.Create(User.storeData.GetStoreInfo(IncreaseMaxCountForDungeonTicket)!).Title);
    }

    /// <summary>How much the player has of what the offer gives: held, running or in the mail box.</summary>
    static long Held(StoreInfo offer) => offer.GetReturnAsset() switch
    {
        eAssetType.Speed => Left(Save.finishSpeedTime),
        eAssetType.Speed3X => Left(Save.finish3xSpeedTime),
        eAssetType.GoldBuff => Left(Save.finishGoldBuffTime),
        eAssetType.IslandShield => Left(Save.islandShieldTime) / 3600,
        eAssetType.IslandTicket => Save.islandTicketPurchase,
        eAssetType.IslandParticipantCancelTicket => Save.islandParticipantTicketPurchase,
        eAssetType.DungeonTicket => Save.maxDungeonTicketCount,
        eAssetType.PvPTicket => Save.maxPvPTicketCount,
        eAssetType.RandomBox => Mailed.Count(),
        eAssetType.Item => Mailed.Where(asset => asset.itemID == offer.GetReturnAssetInfo()!.itemID).Sum(asset => asset.amount),
        eAssetType.Package => offer.totalPurchaseCount,
        var asset => DataManager.Instance.GetAssetAmount(asset) + Mailed.Where(mailed => mailed.assetType == asset).Sum(mailed => mailed.amount),
    };

    static long Left(string end) => end.Length == 0 ? 0 : Util.GetDiffSec(end, Util.Now());
}
