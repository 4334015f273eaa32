using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>
/// The goods of one purchase, or of one use of a free offer. <see cref="Grant"/> gives them to the player, and <see cref="Announce"/> then tells him. The
/// caller takes the price, and saves in the same step. Random contents are chosen when the delivery is created.
/// </summary>
public sealed class Delivery
{
    const string SentByMailMessage = "{0}를 메일로 발송했습니다.";
    const string GiftMessage = "길드원들에게 선물을 보냈습니다.\r\n내 몫은 메일에 있습니다: {0}";

    readonly Action grant;

    /// <summary>The contents of a random box. Empty if the offer isn't a box.</summary>
    readonly List<ItemInfo> boxContents;

    /// <summary>The Korean text of the toast, in which {0} stands for the title. Empty for no toast.</summary>
    readonly string message;

    Delivery(string title, string message, List<ItemInfo> boxContents, Action grant)
    {
        Title = WriteInOneLine(title);
        this.message = message;
        this.boxContents = boxContents;
        this.grant = grant;
    }

    /// <summary>The name of what was bought, already translated.</summary>
    public string Title { get; }

    public static Delivery Create(StoreInfo offer)
    {
        List<ItemInfo> boxContents = RandomBoxes.PickContents(offer);
        return new Delivery(offer.GetTitle(), GetPurchaseMessage(offer), boxContents, grant: () =>
        {
            GiveGoods(offer, boxContents);
            offer.CountPurchase();
        });
    }

    static string GetPurchaseMessage(StoreInfo offer)
    {
        if (offer.IsFreeOnce())
            return "";
        bool isSentByMail = offer.GetSoldAsset() == eAssetType.Item || offer.IsCashJewel
            || offer.GetStoreItemID() is StarterPackage1 or StarterPackage2;
        return isSentByMail ? SentByMailMessage : "{0}를 구입했습니다.";
    }

    /// <summary>
    /// Creates the delivery for jewels that the player has bought for himself and other guild members. He gets his share by mail, and the server sends the
    /// others theirs. It doesn't count as a purchase of the offer.
    /// </summary>
    public static Delivery Create(StoreInfo offer, GuildGiftOrder gift) =>
        new(Phrase.Amount(offer.GetSoldAsset(), gift.ownShare), gift.others.Length > 0 ? GiftMessage : SentByMailMessage, boxContents: [], grant: gift.Deliver);

    public static Delivery Create(SpecialMarketInfo offer) => new(offer.GetTitle(), SentByMailMessage, boxContents: [], grant: () =>
    {
        Util.SendMail(MailInfo.NamedAfterReward, offer.GetGoods().Clone());
        offer.MarkAsBought();
    });

    /// <summary>Creates the delivery of a free offer. <see cref="Grant"/> then also starts the wait until the offer can be used again.</summary>
    public static Delivery CreateForFreeOffer(StoreInfo offer)
    {
        List<ItemInfo> boxContents = RandomBoxes.PickContents(offer);
        string message = boxContents.Count > 0 ? "" : "보상을 받았습니다.";
        return new Delivery(offer.GetTitle(), message, boxContents, grant: () =>
        {
            offer.StartWaitForNextUse();
            GiveGoods(offer, boxContents);
            bool doesJewelAmountGrowWithUses = offer.GetStoreItemID() == AdvertisementJewel;
            if (doesJewelAmountGrowWithUses)
                offer.IncreasePurchaseCount();
            offer.UpdatePriceAndGoods();
        });
    }

    public void Grant() => grant();

    /// <summary>Tells the player what he has received, with a toast or with the window of a random box.</summary>
    public void Announce()
    {
        if (message.Length > 0)
            Toast.Show(message, Title);
        if (boxContents.Count == 1)
            WindowManager.Instance.Show(caller: null, eWindowType.RandomBoxOpen, boxContents[0]);
        else if (boxContents.Count > 1)
            WindowManager.Instance.Show(caller: null, eWindowType.RandomMaterialBoxOpen, boxContents);
    }

    /// <summary>Turns the second line of a title into a note in brackets, such as "Dungeon Ticket (Capacity 2 → 3)".</summary>
    static string WriteInOneLine(string title) => title.Split("\r\n") is [string name, string note] ? Phrase.WithNote(name, note) : title;

    /// <summary>Gives the player what an offer of the store sells. Each kind of goods has a case here.</summary>
    static void GiveGoods(StoreInfo offer, List<ItemInfo> boxContents)
    {
        UserData player = DataManager.Instance.userData;
        switch (offer.GetSoldAsset())
        {
            case eAssetType.Speed or eAssetType.Speed3X or eAssetType.GoldBuff:
                offer.StartBuffAndWaitForNextUse();
                break;
            case eAssetType.RandomBox:
                SendBoxContents(offer, boxContents);
                break;
            case eAssetType.Item:
                Util.SendMail(MailInfo.NamedAfterReward, offer.GetSoldItem()!.Clone());
                break;
            case eAssetType.Package:
                GivePackage(offer, boxContents);
                break;
            case eAssetType.Jewel when offer.IsCashJewel:
                SendBoughtJewels(offer);
                break;
            case eAssetType.Jewel or eAssetType.Silver or eAssetType.Gold or eAssetType.ResetTicket:
                Util.TryGiveReward(Reward.Asset(offer.GetSoldAsset(), offer.GetSoldAmount()));
                break;
            case eAssetType.DungeonTicket:    // room for one more ticket
                player.SetMaxDungeonTicket(player.userSaveData.maxDungeonTicketCount + 1);
                break;
            case eAssetType.PvPTicket:    // room for one more ticket
                player.SetMaxPvPTicket(player.userSaveData.maxPvPTicketCount + 1);
                break;
            case eAssetType.IslandShield:
                player.AddShieldTime(offer.GetSoldAmount());
                break;
            case eAssetType.IslandTicket:
                offer.IncreaseIslandTicket(eIslandTicketType.Battle);
                break;
            case eAssetType.IslandParticipantCancelTicket:
                offer.IncreaseIslandTicket(eIslandTicketType.Participant);
                break;
            default:
                throw new InvalidOperationException($"{offer.GetStoreItemID()} sells {offer.GetSoldAsset()}, which the store can't deliver.");
        }
    }

    static void GivePackage(StoreInfo offer, List<ItemInfo> boxContents)
    {
        switch (offer.GetStoreItemID())
        {
            case LiteDailyJewelPackage or DailyJewelPackage:
                offer.StartDailyPackage();
                break;
            case StarterPackage1 or StarterPackage2:
                StarterPackage package = StarterPackage.Find(offer.GetStoreItemID());
                Util.SendMail(offer.MailTitle, package.Weapons);
                Util.SendMail(offer.MailTitle, Reward.Asset(eAssetType.Jewel, package.Jewels));
                break;
            case MonthlyPackage:
                Util.SendMail(offer.MailTitle, [.. offer.GetPackageContents().Select(goods => goods.Clone())]);
                EventGift.Instance.RememberPackagePurchase();
                break;
            case RandomMaterialBoxA or RandomMaterialBoxB or RandomMaterialBoxC:
                SendBoxContents(offer, boxContents);
                break;
            default:
                throw new InvalidOperationException($"The package {offer.GetStoreItemID()} has no contents.");
        }
    }

    /// <summary>Sends bought jewels by mail. Every second purchase gives the same amount once more.</summary>
    static void SendBoughtJewels(StoreInfo offer)
    {
        int amount = offer.GetSoldAmount();
        Util.SendMail(MailInfo.NamedAfterReward, Reward.Asset(eAssetType.Jewel, amount));
        if (offer.IsNextPurchaseDoubled)
            Util.SendMail("보너스", Reward.Asset(eAssetType.Jewel, amount));
    }

    static void SendBoxContents(StoreInfo offer, List<ItemInfo> boxContents)
    {
        bool isBoxWithOneItem = boxContents.Count == 1;
        if (isBoxWithOneItem)
            Util.SendMail(MailInfo.NamedAfterReward, boxContents[0]);
        else
            Util.SendMail(offer.MailTitle, [.. boxContents.Select(material => Reward.Item(material.itemID, material.itemQuality, material.count))]);
    }
}
