using Vellicor.Testing;
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>Gifts that wait for the player.</summary>
[Flags]
enum eGift { None = 0, OfDay = 1, OfThreeHours = 2, OfHour = 4 }

/// <summary>What a player has of all that can be bought and given. A deed changes it by the price list alone.</summary>
/// <param name="Weapons">That came by mail.</param>
/// <param name="Treasures">Gear of the best grade in bag and storage, which no dismantling may take.</param>
/// <param name="Gifts">In the mail box; what is in them is a matter of luck.</param>
/// <param name="Packs">Of jewels for coins, bought in this half month: every second one counts twice.</param>
/// <param name="Blessed">Packs of blessing jewels that were bought: they get dearer.</param>
sealed record Book(
    long Jewels, long Honour, long Coins, long ResetTickets, int Blessings, int Transfers, int Returns,
    int Weapons, int Treasures, int Gifts, int Packs, int Blessed, eGift Due)
{
    /// <summary>Brings what finds no room in the bag.</summary>
    const string Overflow = "보상";

    const int PriceOfPack = 45, JewelsOfPack = 500, CoinsOfDay = 30;

    static UserData User => DataManager.Instance.userData;

    /// <summary>What a player does, and what it changes: null when he can't.</summary>
    public static readonly (string Name, Action Do, Func<Book, Book?> Write)[] Deeds =
    [
        ("transfer ticket", () => Buy(JewelReinforceTicket), book => book.Pay(2000) is { } paid ? paid with { Transfers = paid.Transfers + 1 } : null),
        ("return ticket",   () => Buy(ReturnTicketJewel),    book => book.Pay(1000) is { } paid ? paid with { Returns = paid.Returns + 1 } : null),
        ("reset ticket",    () => Buy(JewelResetTicket),     book => book.Pay(500) is { } paid ? paid with { ResetTickets = paid.ResetTickets + 1 } : null),
        ("weapon",          () => Buy(RandomWeaponAS2),      book => book.Pay(1200) is { } paid ? paid with { Weapons = paid.Weapons + 1 } : null),
        ("blessings",       () => Buy(BlessingJewel),        BuyBlessings),
        ("jewels",          () => Buy(CashToJewel1),         BuyJewels),
        ("day's gift",      () => AttendanceReward.Instance.Claim(_ => { }), book => book.Take(eGift.OfDay)),
        ("three hours' gift", () => EventGift.Instance.OnClick_Gift(),       book => book.Take(eGift.OfThreeHours)),
        ("hour's gift",     () => RandomADManager.Instance.OnClick_ShowAD(), book => book.Take(eGift.OfHour)),
    ];

    /// <summary>A new day brings coins and gifts; on the 1st and the 15th purchases count anew.</summary>
    public Book On(int dayOfMonth) => this with
    {
        Coins = Coins + CoinsOfDay,
        Packs = dayOfMonth is 1 or 15 ? 0 : Packs,
        Due = eGift.OfDay | eGift.OfThreeHours | eGift.OfHour,
    };

    /// <param name="coins">By the server's books, which may be below zero: the purse is full all the same.</param>
    public static Book Read(long coins)
    {
        AssetInfoClass[] mailed = [.. User.GetMailList().Where(mail => !IsGift(mail) && mail.title != Overflow).SelectMany(mail => mail.assetList)];
        List<ItemInfo> items = [.. InventoryManager.Instance.GetItemDataList(), .. StorageManager.Instance.GetItemDataList()];
        return new(
            Have(eAssetType.Jewel), Have(eAssetType.HonorPoint), coins, Have(eAssetType.ResetTicket),
            Count(eItemID.BlessingJewel), Count(eItemID.ReinforceTransferTicket), Count(eItemID.ReturnTicket),
            mailed.Count(asset => asset.itemID != eItemID.None && ItemData.Instance.GetItem(asset.itemID)!.IsWeapon()),
            items.Count(item => item is { itemType: eItemType.Equipment, itemQuality: eItemQuality.S }),
            User.GetMailList().Count(IsGift), Offer(CashToJewel1).purchaseCount, Offer(BlessingJewel).purchaseCount,
            (AttendanceReward.Instance.CanGet ? eGift.OfDay : 0)
            | (Util.GetDiffHour(Util.Now(), EventGift.Instance.GetGiftInfo().lastGetDate) >= 3 ? eGift.OfThreeHours : 0)
            | (RandomADManager.Instance.CanShowAD() ? eGift.OfHour : 0));

        long Have(eAssetType type) => DataManager.Instance.GetAssetAmount(type) + mailed.Where(asset => asset.assetType == type).Sum(asset => asset.amount);
        int Count(eItemID id) => items.Where(item => item.itemID == id)
            .Sum(item => item.count) + (int)mailed.Where(asset => asset.itemID == id).Sum(asset => asset.amount);
    }

    /// <summary>What the battles leave in the bag, and nobody has written down.</summary>
    public static bool IsJunk(ItemInfo item) =>
        item.itemType == eItemType.Material && item.itemID is not (eItemID.BlessingJewel or eItemID.ReinforceTransferTicket or eItemID.ReturnTicket);

    static bool IsGift(MailInfo mail) => mail.title is "이벤트 선물" or "선물" || mail.title.Contains("출석", StringComparison.Ordinal);

    static StoreInfo Offer(eStoreItemID id) => User.storeData.GetStoreInfo(id)!;

    static void Buy(eStoreItemID offer)
    {
        MessageBoxManager.Instance.Show(null, eMessageBoxType.PurchaseConfirm, Offer(offer));
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
    }

    static Book? BuyBlessings(Book book)
    {
        int price = book.Blessed switch { < 10 => 100, < 20 => 200, _ => 300 };
        return book.Blessed < 30 && book.Honour >= price
            ? book with { Honour = book.Honour - price, Blessings = book.Blessings + 10, Blessed = book.Blessed + 1 }
            : null;
    }

    static Book BuyJewels(Book book) =>
        book with { Coins = book.Coins - PriceOfPack, Jewels = book.Jewels + JewelsOfPack * (1 + book.Packs % 2), Packs = book.Packs + 1 };

    Book? Pay(int jewels) => Jewels < jewels ? null : this with { Jewels = Jewels - jewels };

    Book? Take(eGift gift) => (Due & gift) == 0 ? null : this with { Due = Due & ~gift, Gifts = Gifts + 1 };
}
