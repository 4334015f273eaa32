using static Vellicor.Game.eAtlasType;
using static Vellicor.Game.eStoreType;
using static Vellicor.Protocol.eAssetType;
using Product = Vellicor.Protocol.eRealStoreItemID;

namespace Vellicor.Game;

/// <summary>An offer of the store as the table defines it. <see cref="StoreInfo"/> adds what depends on the player and the main server.</summary>
/// <param name="PriceAmount">The price. 0 for an offer that costs money.</param>
/// <param name="Sprite">The name of the offer's icon. If it is empty, the icon of <paramref name="SoldAsset"/> is shown.</param>
sealed record StoreDefinition(eStoreType Tab, eAssetType PriceAsset, float PriceAmount,
    eAssetType SoldAsset, int SoldAmount, string Sprite = "", eAtlasType Atlas = ShopIcon)
{
    /// <summary>Minutes for which the game runs faster after a free use of the offer.</summary>
    public const int FreeSpeedMinutes = 20;

    const int Hour = Util.HourSeconds, Day = Util.DaySeconds, FreeSpeedTime = FreeSpeedMinutes * Util.MinuteSeconds;

    /// <summary>The product of an offer for money.</summary>
    public Product Product { get; init; }

    /// <summary>Seconds between two uses of a free offer.</summary>
    public int Wait { get; init; }

    /// <summary>How often a player can buy the offer, or <see cref="Unlimited"/>.</summary>
    public int Limit { get; init; } = Unlimited;

    /// <summary>The value of <see cref="Limit"/> for an offer that a player can buy as often as he wants.</summary>
    internal const int Unlimited = 0;

    /// <summary>The item that the offer gives.</summary>
    public (eItemID ID, eItemQuality Quality) Item { get; init; }

    /// <summary>Whether the offer has a button that shows its possible contents.</summary>
    public bool CanShowContents { get; init; }

    public int GoldBuffDays { get; init; }

    static readonly (eItemID, eItemQuality)
        blessingJewel = (eItemID.BlessingJewel, eItemQuality.A),
        reinforcedBlessingJewel = (eItemID.ReinforcedBlessingJewel, eItemQuality.S),
        transferTicket = (eItemID.ReinforceTransferTicket, eItemQuality.S),
        returnTicket = (eItemID.ReturnTicket, eItemQuality.S);

    /// <summary>All offers, in the order of eStoreItemID.</summary>
    public static readonly StoreDefinition[] Offers =
    [
        // Free offers, from id 0 on
        Free(Speed, FreeSpeedTime, FreeSpeedTime),
        Free(Gold, 100, 1800, "shop_gold_1"),
        Free(RandomBox, 1, Day, "chest_random_rune_b"),
        Free(RandomBox, 1, Day, "chest_random_weapon_b"),
        Free(RandomBox, 1, Day / 2, "chest_random_armor_b"),
        Free(RandomBox, 1, Day, "chest_random_acessory_b"),

        // Offers for gold, from id 6 on
        new(GoldShop, Gold, 10_000,  StageJump, 100, "stagejump"),
        new(GoldShop, Gold, 10,      Silver, 1000, "icon_silver", UIIcon),
        new(GoldShop, Gold, 100,     Silver, 10_000, "icon_silver", UIIcon),
        new(GoldShop, Gold, 1000,    Silver, 100_000, "icon_silver", UIIcon),
        new(GoldShop, Gold, 10_000,  Silver, 1_000_000, "icon_silver", UIIcon),
        new(GoldShop, Gold, 100_000, Silver, 10_000_000, "icon_silver", UIIcon),

        // Offers for honour points, from id 12 on
        new(HonorShop, HonorPoint, 100, eAssetType.Item, 10, "shop_blessing_jewel") { Item = blessingJewel, Limit = 30 },
        new(HonorShop, HonorPoint, 50,  StageJump, 100, "stagejump"),
        new(HonorShop, HonorPoint, 200, DungeonTicket, 1) { Limit = 5 },
        new(HonorShop, HonorPoint, 200, PvPTicket, 1) { Limit = 5 },
        new(HonorShop, HonorPoint, 200, RandomBox, 1, "chest_random_rune"),
        new(HonorShop, HonorPoint, 300, RandomBox, 1, "chest_random_weapon"),
        new(HonorShop, HonorPoint, 100, RandomBox, 1, "chest_random_armor"),
        new(HonorShop, HonorPoint, 200, RandomBox, 1, "chest_random_acessory"),

        // Offers for jewels, from id 20 on
        new(JewelShop, Jewel, 1000,   Speed, 3 * Day),
        new(JewelShop, Jewel, 1000,   RandomBox, 1, "chest_random_rune"),
        new(JewelShop, Jewel, 1200,   RandomBox, 1, "chest_random_weapon"),
        new(JewelShop, Jewel, 700,    RandomBox, 1, "chest_random_armor"),
        new(JewelShop, Jewel, 800,    RandomBox, 1, "chest_random_acessory"),
        new(JewelShop, Jewel, 10,     Gold, 5000, "shop_gold_2"),
        new(JewelShop, Jewel, 200,    Gold, 100_000, "shop_gold_3"),
        new(JewelShop, Jewel, 3000,   Gold, 1_500_000, "shop_gold_4"),
        new(JewelShop, Jewel, 50_000, Gold, 25_000_000, "shop_gold_5"),

        // Offers for money, from id 29 on
        Money(Product.LiteDailyJewelPackage, Package, 1, "shop_gem_everyday200"),
        Money(Product.DailyJewelPackage,     Package, 1, "shop_gem_everyday200"),
        Money(Product.StarterPackage1,       Package, 1, "beginner_package_a") with { Limit = 1 },
        Money(Product.StarterPackage2,       Package, 1, "beginner_package_b") with { Limit = 1 },
        Money(Product.BlessingJewelPackage,  eAssetType.Item, 100, "blessing_jewel_package") with { Item = blessingJewel, Limit = 20 },
        Money(Product.Jewel1,                Jewel, 100, "shop_gem_1"),
        Money(Product.Jewel2,                Jewel, 500, "shop_gem_2"),
        Money(Product.Jewel3,                Jewel, 1100, "shop_gem_3"),
        Money(Product.Jewel4,                Jewel, 3500, "shop_gem_4"),
        Money(Product.Jewel5,                Jewel, 10_000, "shop_gem_5") with { GoldBuffDays = 1 },
        Money(Product.Jewel6,                Jewel, 25_000, "shop_gem_6") with { GoldBuffDays = 3 },

        // Offers of all kinds that were added later, from id 40 on
        Advertised(Speed3X, FreeSpeedTime, FreeSpeedTime),
        Money(Product.Speed1,                Speed3X, 2 * Day, "speed2x_icon", UIIcon),
        Money(Product.Speed2,                Speed3X, 28 * Day, "speed2x_icon", UIIcon),
        new(HonorShop, HonorPoint, 100, Speed3X, Hour, "speed2x_icon", UIIcon),
        new(HonorShop, HonorPoint, 300, ResetTicket, 1, "reset_ticket", UIIcon) { Limit = 10 },
        new(JewelShop, Jewel, 500, ResetTicket, 1, "reset_ticket", UIIcon),
        Free(RandomBox, 1, 2 * Day, "chest_random_jewel_free"),
        new(HonorShop, HonorPoint, 200, RandomBox, 1, "chest_random_jewel"),
        new(JewelShop, Jewel, 1000, RandomBox, 1, "chest_random_jewel"),
        Money(Product.RandomBoxSWeapon30,    RandomBox, 1, "chest_random_weapon") with { CanShowContents = true },
        Money(Product.RandomBoxSArmor30,     RandomBox, 1, "chest_random_armor") with { CanShowContents = true },
        Money(Product.RandomBoxSAccessory30, RandomBox, 1, "chest_random_acessory") with { CanShowContents = true },
        Money(Product.ReinforceTicket,       eAssetType.Item, 3, "reinforce_ticket") with { Item = transferTicket },
        Money(Product.IslandShield,          IslandShield, 24, "shield_time"),
        Money(Product.IslandTicket,          IslandTicket, 3, "island_ticket"),
        Money(Product.IslandParticipantCancelTicket, IslandParticipantCancelTicket, 2, "island_ticket_x"),
        Money(Product.ReturnTicket,          eAssetType.Item, 3, "return_ticket") with { Item = returnTicket },
        Unused,
        Unused,
        Unused,
        Money(Product.MonthlyPackage,        Package, 1, "monthly_package"),
        Money(Product.BlessingJewelPackage,  eAssetType.Item, 250, "Reinforcedblessing_jewel_package") with { Item = reinforcedBlessingJewel, Limit = 40 },
        Free(Package, 1, Day, "chest_random_transparency"),
        Money(Product.RandomMaterialBoxB,    Package, 1, "scroll_randombox", UIIcon),
        Money(Product.RandomMaterialBoxC,    Package, 1, "scroll_randombox", UIIcon),
        Advertised(GoldBuff, 600, 1800),
        Money(Product.RandomScrollBox,       RandomBox, 1, "scroll_randombox", UIIcon) with { CanShowContents = true },
        new(JewelShop, Jewel, 2000, eAssetType.Item, 1, "reinforce_ticket") { Item = transferTicket },
        Advertised(Jewel, 30, 1500, "shop_gem_1"),
        new(JewelShop, Jewel, 300, GoldBuff, Day),
        new(JewelShop, Jewel, 200, Speed3X, Day),
        new(JewelShop, Jewel, 500, IslandShield, 24, "shield_time") { Product = Product.IslandShield },
        new(JewelShop, Jewel, 1000, eAssetType.Item, 1, "return_ticket") { Item = returnTicket, Product = Product.ReturnTicket },
        Money(Product.Speed2,                GoldBuff, 28 * Day, "x2gold_pvp", UIIcon),
        Unused,
    ];

    /// <summary>The definition of the members of eStoreItemID that no tab shows.</summary>
    static StoreDefinition Unused => new(FreeShop, Jewel, 0, Jewel, 0);

    /// <param name="wait">Seconds between two uses.</param>
    static StoreDefinition Free(eAssetType soldAsset, int amount, int wait, string sprite = "") =>
        new(FreeShop, Jewel, 0, soldAsset, amount, sprite) { Wait = wait };

    /// <summary>Creates a free offer whose use is reported to the server as a watched advertisement.</summary>
    static StoreDefinition Advertised(eAssetType soldAsset, int amount, int wait, string sprite = "") =>
        Free(soldAsset, amount, wait, sprite) with { PriceAmount = 100 };

    static StoreDefinition Money(Product product, eAssetType soldAsset, int amount, string sprite, eAtlasType atlas = ShopIcon) =>
        new(CashShop, Cash, 0, soldAsset, amount, sprite, atlas) { Product = product };
}
