using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>The free gifts that the player can get again after some time.</summary>
[Flags]
enum eTimedGift { None = 0, Daily = 1, ThreeHourly = 2, Hourly = 4 }

/// <summary>
/// How much a player has of everything that can be bought or given. After a purchase, a test calculates the new amounts with the price list and compares
/// them with those in the game.
/// </summary>
/// <param name="Coins">The coins that the server counts. The number can be below zero, because the tests let the game believe that there are plenty.</param>
/// <param name="Weapons">The number of weapons in the mails.</param>
/// <param name="Treasures">The number of equipment items of the best grade in the bag and the storage. The game must never dismantle them by itself.</param>
/// <param name="Gifts">The number of mails with gifts. What they contain is random.</param>
/// <param name="JewelPacks">The jewel packs that were bought for coins in this half of the month. Every second one contains twice as many jewels.</param>
/// <param name="BlessingPacks">The packs of blessing jewels that were bought. Their price rises with this number.</param>
/// <param name="AvailableGifts">The gifts that the player can claim now.</param>
sealed record PlayerPossessions(
    long Jewels, long HonourPoints, long Coins, long ResetTickets, int Blessings, int TransferTickets, int ReturnTickets,
    int Weapons, int Treasures, int Gifts, int JewelPacks, int BlessingPacks, eTimedGift AvailableGifts)
{
    /// <summary>The title of mails with items for which the bag had no room. They aren't counted.</summary>
    const string OverflowTitle = "보상";

    const int CoinsPerJewelPack = 45;
    const int JewelsPerPack = 500;
    const int CoinsPerDay = 30;

    static UserData User => DataManager.Instance.userData;

    /// <summary>
    /// What the player can do: the name of the action, how it is done in the game, and the possessions after it. They are null when the action isn't possible.
    /// </summary>
    public static readonly (string Name, Action Do, Func<PlayerPossessions, PlayerPossessions?> GetResult)[] Actions =
    [
        ("transfer ticket",   () => Buy(JewelReinforceTicket), before => before.PayJewels(JewelReinforceTicket, paid => paid with { TransferTickets = paid.TransferTickets + 1 })),
        ("return ticket",     () => Buy(ReturnTicketJewel),    before => before.PayJewels(ReturnTicketJewel, paid => paid with { ReturnTickets = paid.ReturnTickets + 1 })),
        ("reset ticket",      () => Buy(JewelResetTicket),     before => before.PayJewels(JewelResetTicket, paid => paid with { ResetTickets = paid.ResetTickets + 1 })),
        ("weapon",            () => Buy(RandomWeaponAS2),      before => before.PayJewels(RandomWeaponAS2, paid => paid with { Weapons = paid.Weapons + 1 })),
        ("blessings",         () => Buy(BlessingJewel),        before => before.BuyBlessings()),
        ("jewels",            () => Buy(CashToJewel1),         before => before.BuyJewels()),
        ("day's gift",        () => AttendanceReward.Instance.Claim(_ => { }), before => before.ClaimGift(eTimedGift.Daily)),
        ("three hours' gift", () => EventGift.Instance.OnClick_Gift(),         before => before.ClaimGift(eTimedGift.ThreeHourly)),
        ("hour's gift",       () => HourlyGift.Instance.OnClick_Gift(), before => before.ClaimGift(eTimedGift.Hourly)),
    ];

    /// <summary>Reads the player's possessions from the running game.</summary>
    /// <param name="coins">The number of coins that the server counts.</param>
    public static PlayerPossessions ReadCurrent(long coins)
    {
        AssetInfoClass[] mailedAssets = [.. User.GetMailList().Where(IsCounted).SelectMany(mail => mail.assetList)];
        List<ItemInfo> items = [.. InventoryManager.Instance.GetItems(), .. StorageManager.Instance.GetItems()];
        return new PlayerPossessions(
            Jewels: GetAmount(eAssetType.Jewel),
            HonourPoints: GetAmount(eAssetType.HonorPoint),
            Coins: coins,
            ResetTickets: GetAmount(eAssetType.ResetTicket),
            Blessings: CountItems(eItemID.BlessingJewel),
            TransferTickets: CountItems(eItemID.ReinforceTransferTicket),
            ReturnTickets: CountItems(eItemID.ReturnTicket),
            Weapons: mailedAssets.Count(IsWeapon),
            Treasures: items.Count(item => item is { itemType: eItemType.Equipment, itemQuality: eItemQuality.S }),
            Gifts: User.GetMailList().Count(IsGift),
            JewelPacks: GetOffer(CashToJewel1).purchaseCount,
            BlessingPacks: GetOffer(BlessingJewel).purchaseCount,
            AvailableGifts: ReadAvailableGifts());

        long GetAmount(eAssetType type) =>
            CountOwned(type) + mailedAssets.Where(asset => asset.assetType == type).Sum(asset => asset.amount);

        int CountItems(eItemID id) =>
            items.Where(item => item.itemID == id).Sum(item => item.count) + (int)mailedAssets.Where(asset => asset.itemID == id).Sum(asset => asset.amount);
    }

    static eTimedGift ReadAvailableGifts()
    {
        const int hoursBetweenGifts = 3;
        eTimedGift gifts = eTimedGift.None;
        if (AttendanceReward.Instance.CanGet)
            gifts |= eTimedGift.Daily;
        if (Util.GetDiffHour(Util.Now(), EventGift.Instance.GetGiftInfo().lastGetDate) >= hoursBetweenGifts)
            gifts |= eTimedGift.ThreeHourly;
        if (HourlyGift.Instance.IsGiftReady())
            gifts |= eTimedGift.Hourly;
        return gifts;
    }

    /// <summary>
    /// The possessions on the next day: it brings coins and all gifts. A day's gift that the player hasn't claimed comes by mail. On the 1st and the 15th, the
    /// count of bought jewel packs begins again.
    /// </summary>
    public PlayerPossessions StartNewDay(int dayOfMonth) => this with
    {
        Coins = Coins + CoinsPerDay,
        Gifts = AvailableGifts.HasFlag(eTimedGift.Daily) ? Gifts + 1 : Gifts,
        JewelPacks = dayOfMonth is 1 or 15 ? 0 : JewelPacks,
        AvailableGifts = eTimedGift.Daily | eTimedGift.ThreeHourly | eTimedGift.Hourly,
    };

    /// <summary>Whether an item is a material that comes from battles. The possessions don't count these materials.</summary>
    public static bool IsMaterialFromBattle(ItemInfo item)
    {
        bool isCounted = item.itemID is eItemID.BlessingJewel or eItemID.ReinforceTransferTicket or eItemID.ReturnTicket;
        return item.itemType == eItemType.Material && !isCounted;
    }

    /// <summary>Whether the content of a mail counts as the player's possession.</summary>
    static bool IsCounted(MailInfo mail) => !IsGift(mail) && mail.title != OverflowTitle;

    static bool IsGift(MailInfo mail) => mail.title is "이벤트 선물" or "선물" || mail.title.Contains("출석", StringComparison.Ordinal);

    static bool IsWeapon(AssetInfoClass asset) => asset.itemID != eItemID.None && ItemData.Instance.GetItem(asset.itemID)!.IsWeapon();

    static StoreInfo GetOffer(eStoreItemID id) => User.storeData.FindOffer(id)!;

    static void Buy(eStoreItemID offer)
    {
        WindowManager.Instance.Show(null, eWindowType.PurchaseConfirm, GetOffer(offer));
        Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
    }

    /// <summary>The possessions after a pack of ten blessing jewels was bought, or null if that isn't possible. At most thirty packs are sold.</summary>
    PlayerPossessions? BuyBlessings()
    {
        const int maxPacks = 30;
        const int blessingsPerPack = 10;
        int price = BlessingPacks switch
        {
            < 10 => 100,
            < 20 => 200,
            _ => 300,
        };
        if (BlessingPacks >= maxPacks || HonourPoints < price)
            return null;
        return this with { HonourPoints = HonourPoints - price, Blessings = Blessings + blessingsPerPack, BlessingPacks = BlessingPacks + 1 };
    }

    PlayerPossessions BuyJewels()
    {
        bool isDoubled = JewelPacks % 2 == 1;
        int boughtJewels = isDoubled ? 2 * JewelsPerPack : JewelsPerPack;
        return this with { Coins = Coins - CoinsPerJewelPack, Jewels = Jewels + boughtJewels, JewelPacks = JewelPacks + 1 };
    }

    /// <summary>The possessions after something was bought for the price in jewels that the store names, or null if the player hasn't enough of them.</summary>
    PlayerPossessions? PayJewels(eStoreItemID offer, Func<PlayerPossessions, PlayerPossessions> addPurchase)
    {
        int price = (int)GetOffer(offer).GetPriceAmount();
        return Jewels < price ? null : addPurchase(this with { Jewels = Jewels - price });
    }

    /// <summary>The possessions after a gift was claimed, or null if it isn't available.</summary>
    PlayerPossessions? ClaimGift(eTimedGift gift)
    {
        if ((AvailableGifts & gift) == 0)
            return null;
        return this with { AvailableGifts = AvailableGifts & ~gift, Gifts = Gifts + 1 };
    }
}
