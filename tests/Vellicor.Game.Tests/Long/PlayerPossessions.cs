using Vellicor.Testing;
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>Gifts that wait for the player.</summary>
[Flags]
enum eTimedGift { None = 0, Daily = 1, ThreeHourly = 2, Hourly = 4 }

/// <summary>What a player has of all that can be bought and given. A deed changes it by the price list alone.</summary>
/// <param name="Weapons">That came by mail.</param>
/// <param name="Treasures">Gear of the best grade in bag and storage, which no dismantling may take.</param>
/// <param name="Gifts">In the mail box; what is in them is a matter of luck.</param>
/// <param name="JewelPacks">Of jewels for coins, bought in this half month: every second one counts twice.</param>
/// <param name="BlessingPacks">Packs of blessing jewels that were bought: they get dearer.</param>
sealed record PlayerPossessions(
    long Jewels, long HonourPoints, long Coins, long ResetTickets, int Blessings, int TransferTickets, int ReturnTickets,
    int Weapons, int Treasures, int Gifts, int JewelPacks, int BlessingPacks, eTimedGift AvailableGifts)
{
    /// <summary>Brings what finds no room in the bag.</summary>
    const string Overflow = "보상";

    const int PriceOfPack = 45, JewelsOfPack = 500, CoinsOfDay = 30;

    static UserData User => DataManager.Instance.userData;

    /// <summary>What a player does, and what it changes: null when he can't.</summary>
    public static readonly (string Name, Action Do, Func<PlayerPossessions, PlayerPossessions?> Write)[] Actions =
    [
        ("transfer ticket", () => Buy(JewelReinforceTicket), book => book.Pay(2000) is { } paid ? paid with { TransferTickets = paid.TransferTickets + 1 } : null),
        ("return ticket",   () => Buy(ReturnTicketJewel),    book => book.Pay(1000) is { } paid ? paid with { ReturnTickets = paid.ReturnTickets + 1 } : null),
        ("reset ticket",    () => Buy(JewelResetTicket),     book => book.Pay(500) is { } paid ? paid with { ResetTickets = paid.ResetTickets + 1 } : null),
        ("weapon",          () => Buy(RandomWeaponAS2),      book => book.Pay(1200) is { } paid ? paid with { Weapons = paid.Weapons + 1 } : null),
        ("blessings",       () => Buy(BlessingJewel),        BuyBlessings),
        ("jewels",          () => Buy(CashToJewel1),         BuyJewels),
        ("day's gift",      () => AttendanceReward.Instance.Claim(_ => { }), book => book.ClaimGift(eTimedGift.Daily)),
        ("three hours' gift", () => EventGift.Instance.OnClick_Gift(),       book => book.ClaimGift(eTimedGift.ThreeHourly)),
        ("hour's gift",     () => RandomADManager.Instance.OnClick_ShowAD(), book => book.ClaimGift(eTimedGift.Hourly)),
    ];

    /// <summary>A new day brings coins and gifts; on the 1st and the 15th purchases count anew.</summary>
    public PlayerPossessions StartNewDay(int dayOfMonth) => this with
    {
        Coins = Coins + CoinsOfDay,
        JewelPacks = dayOfMonth is 1 or 15 ? 0 : JewelPacks,
        AvailableGifts = eTimedGift.Daily | eTimedGift.ThreeHourly | eTimedGift.Hourly,
    };

    /// <param name="coins">By the server's books, which may be below zero: the purse is full all the same.</param>
    public static PlayerPossessions Read(long coins)
    {
        AssetInfoClass[] mailed = [.. User.GetMailList().Where(mail => !IsGift(mail) && mail.title != Overflow).SelectMany(mail => mail.assetList)];
        List<ItemInfo> items = [.. InventoryManager.Instance.GetItemDataList(), .. StorageManager.Instance.GetItemDataList()];
        return new(
            Have(eAssetType.Jewel), Have(eAssetType.HonorPoint), coins, Have(eAssetType.ResetTicket),
            Count(eItemID.BlessingJewel), Count(eItemID.ReinforceTransferTicket), Count(eItemID.ReturnTicket),
            mailed.Count(asset => asset.itemID != eItemID.None && ItemData.Instance.GetItem(asset.itemID)!.IsWeapon()),
            items.Count(item => item is { itemType: eItemType.Equipment, itemQuality: eItemQuality.S }),
            User.GetMailList().Count(IsGift), Offer(CashToJewel1).purchaseCount, Offer(BlessingJewel).purchaseCount,
            (AttendanceReward.Instance.CanGet ? eTimedGift.Daily : 0)
            | (Util.GetDiffHour(Util.Now(), EventGift.Instance.GetGiftInfo().lastGetDate) >= 3 ? eTimedGift.ThreeHourly : 0)
            | (RandomADManager.Instance.CanShowAD() ? eTimedGift.Hourly : 0));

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

    static PlayerPossessions? BuyBlessings(PlayerPossessions book)
    {
        int price = book.BlessingPacks switch { < 10 => 100, < 20 => 200, _ => 300 };
        return book.BlessingPacks < 30 && book.HonourPoints >= price
            ? book with { HonourPoints = book.HonourPoints - price, Blessings = book.Blessings + 10, BlessingPacks = book.BlessingPacks + 1 }
            : null;
    }

    static PlayerPossessions BuyJewels(PlayerPossessions book) =>
        book with { Coins = book.Coins - PriceOfPack, Jewels = book.Jewels + JewelsOfPack * (1 + book.JewelPacks % 2), JewelPacks = book.JewelPacks + 1 };

    PlayerPossessions? Pay(int jewels) => Jewels < jewels ? null : this with { Jewels = Jewels - jewels };

    PlayerPossessions? ClaimGift(eTimedGift gift) => (AvailableGifts & gift) == 0 ? null : this with { AvailableGifts = AvailableGifts & ~gift, Gifts = Gifts + 1 };
}
