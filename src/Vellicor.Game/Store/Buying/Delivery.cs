using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>
/// What one purchase or one free use of an offer brings. It is drawn when this is made; <see cref="Grant"/> hands it over together with the
/// count, so that price, goods and save are one step; <see cref="Announce"/> tells the player. No row and no window is needed for it.
/// </summary>
public sealed class Delivery
{
    /// <summary>Materials of a box travel in mails of so many.</summary>
    const int ItemsInMail = 3;

    readonly Action give;
    readonly List<ItemInfo> box;
    readonly string message;

    Delivery(string title, string message, List<ItemInfo> box, Action give) =>
        (Title, this.message, this.box, this.give) = (InOneLine(title), message, box, give);

    /// <summary>What was bought, translated.</summary>
    public string Title { get; }

    public static Delivery Create(StoreInfo offer)
    {
        List<ItemInfo> box = RandomBoxes.DrawItems(offer);
        bool comesByMail = offer.GetReturnAsset() == eAssetType.Item || offer.IsCashJewel || offer.GetStoreItemID() is StarterPackage1 or StarterPackage2;
        // The first box of materials is free.
        string message = offer.IsFreeOnce() ? "" : comesByMail ? "{0}를 메일로 발송했습니다." : "{0}를 구입했습니다.";
        return new(offer.GetItemTitle(), message, box, () =>
        {
            GiveGoods(offer, box);
            offer.DoPurchase();
        });
    }

    /// <summary>Jewels that the player shares with members of the guild. They don't count among those bought for oneself.</summary>
    public static Delivery Create(StoreInfo offer, GuildGiftOrder gift) => new(offer.GetGuildGiftTitle(), "{0}를 메일로 발송했습니다.", [], gift.Deliver);

    public static Delivery Create(SpecialMarketInfo offer) => new(offer.GetItemTitle(), "{0}를 메일로 발송했습니다.", [], () =>
    {
        Util.SendMail(offer.GetReturnItem()?.GetItemName(needShort: false) ?? offer.GetItemTitle(), offer.GetReturnAssetInfo().Clone());
        offer.DoPurchased();
    });

    /// <summary>A free offer: its next wait begins with it.</summary>
    public static Delivery CreateForFreeOffer(StoreInfo offer)
    {
        List<ItemInfo> box = RandomBoxes.DrawItems(offer);
        return new(offer.GetItemTitle(), box.Count > 0 ? "" : "보상을 받았습니다.", box, () =>
        {
            offer.DoUse(isAdvertisement: false);
            if (offer.GetReturnAsset() < eAssetType.Max)
                DataManager.Instance.UpdateAsset(offer.GetReturnAsset(), offer.GetReturnAmount());
            else
                SendBox(offer, box);
            // The jewels grow with their uses.
            if (offer.GetStoreItemID() == AdvertisementJewel)
                offer.IncreasePurchaseCount();
            offer.UpdateInfo();
        });
    }

    public void Grant() => give();

    public void Announce()
    {
        if (message.Length > 0)
            Toast.Show(message, Title);
        if (box.Count == 1)
            MessageBoxManager.Instance.Show(null, eMessageBoxType.RandomBoxOpen, box[0]);
        else if (box.Count > 1)
            MessageBoxManager.Instance.Show(null, eMessageBoxType.RandomMaterialBoxOpen, box);
    }

    /// <summary>"Dungeon Ticket (Capacity 2 → 3)": what an offer says in its second line becomes a note within a sentence.</summary>
    static string InOneLine(string title) => title.Split("\r\n") is [string name, string note] ? Phrase.WithNote(name, note) : title;

    static void GiveGoods(StoreInfo offer, List<ItemInfo> box)
    {
        switch (offer.GetReturnAsset())
        {
            case eAssetType.Speed or eAssetType.Speed3X or eAssetType.GoldBuff:
                offer.DoUse(isAdvertisement: false);
                break;
            case eAssetType.RandomBox:
                SendBox(offer, box);
                break;
            case eAssetType.Item:
                AssetInfoClass goods = offer.GetReturnAssetInfo()!.Clone();
                Util.SendMail(ItemData.Instance.GetItem(goods.itemID, goods.itemQuility)!.GetItemName(needShort: false), goods);
                break;
            case eAssetType.Package:
                GivePackage(offer, box);
                break;
            case eAssetType.Jewel:
                GiveJewels(offer);
                break;
            case eAssetType.Silver or eAssetType.Gold or eAssetType.ResetTicket:
                DataManager.Instance.UpdateAsset(offer.GetReturnAsset(), offer.GetReturnAmount());
                break;
        }
    }

    static void GivePackage(StoreInfo offer, List<ItemInfo> box)
    {
        string title = offer.GetItemTitle();
        switch (offer.GetStoreItemID())
        {
            case StarterPackage1 or StarterPackage2:
                StarterPackage package = StarterPackage.Find(offer.GetStoreItemID());
                Util.SendMail(title, package.Weapons);
                Util.SendMail(title, Reward.Asset(eAssetType.Jewel, package.Jewels));
                break;
            case MonthlyPackage:
                foreach (AssetInfoClass[] goods in offer.GetPackageItemList().Select(goods => goods.Clone()).Chunk(ItemsInMail))
                    Util.SendMail(title, [.. goods]);
                EventGift.Instance.GetGiftInfo().lastPurchaseDate = Util.Now();
                break;
            default:
                SendBox(offer, box);
                break;
        }
    }

    /// <summary>Every second purchase in half a month counts twice.</summary>
    static void GiveJewels(StoreInfo offer)
    {
        string title = offer.GetCashJewelItemTitle();
        int amount = offer.GetReturnAmount();
        Util.SendMail(title, Reward.Asset(eAssetType.Jewel, amount));
        if (offer.HasBonusNow)
            Util.SendMail(Phrase.WithNote(title, Locale.Text("보너스")), Reward.Asset(eAssetType.Jewel, amount));
    }

    static void SendBox(StoreInfo offer, List<ItemInfo> box)
    {
        if (box.Count == 1)
            Util.SendMail(box[0].GetItemName(needShort: false), box[0]);
        else
            foreach (ItemInfo[] items in box.Chunk(ItemsInMail))
                Util.SendMail(offer.GetItemTitle(), [.. items.Select(item => Reward.Item(item.itemID, item.itemQuality, item.count))]);
    }
}
