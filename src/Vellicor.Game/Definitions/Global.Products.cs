namespace Vellicor.Game;

// The goods for real money, as the purchase service knows them.
public static partial class Global
{
    public const string
        LITE_DAILY_JEWEL_PACKAGE = "litedailyjewelpackage",
        DAILY_JEWEL_PACKAGE = "dailyjewelpackage",
        STARTER_PACKAGE1 = "starterpackage1",
        STARTER_PACKAGE2 = "starterpackage2",
        BLESSING_JEWEL_PACKAGE = "blessingjewel1",
        JEWEL1 = "jewel1",
        JEWEL2 = "jewel2",
        JEWEL3 = "jewel3",
        JEWEL4 = "jewel4",
        JEWEL5 = "jewel5",
        JEWEL6 = "jewel6",
        SPEED1 = "speed1",
        SPEED2 = "speed2",
        RANDOMBOX1 = "randomboxsweapon30",
        RANDOMBOX2 = "randomboxsarmor30",
        RANDOMBOX3 = "randomboxsaccessory30",
        REINFORCE_TICKET = "reinforceticket",
        ISLAND_SHIELD = "islandshield",
        ISLAND_TICKET = "resourceislandticket",
        ISLAND_CANCEL_TICKET = "islandparticipantcancelticket",
        RETURN_TICKET = "returnticket",
        SPECIAL_ITEM_A = "specialitema",
        SPECIAL_ITEM_B = "specialitemb",
        SPECIAL_ITEM_C = "specialitemc",
        MONTHLY_PACKAGE = "monthlypackage",
        RANDOM_MATERIAL_B = "randommaterialb",
        RANDOM_MATERIAL_C = "randommaterialc",
        RANDOM_SCROLL = "randomscroll";

    /// <summary>
    /// By eRealStoreItemID less 1: its first member is no product. The prices are those of whoever plays alone, in coins that the game gives
    /// away: each product can be tried within days, and choosing still matters.
    /// </summary>
    public static readonly IReadOnlyList<(string ID, int Coins)> Products =
    [
        (LITE_DAILY_JEWEL_PACKAGE, 50),
        (DAILY_JEWEL_PACKAGE,      100),
        (STARTER_PACKAGE1,         30),
        (STARTER_PACKAGE2,         100),
        (BLESSING_JEWEL_PACKAGE,   60),
        (JEWEL1,                   10),
        (JEWEL2,                   40),
        (JEWEL3,                   80),
        (JEWEL4,                   250),
        (JEWEL5,                   500),
        (JEWEL6,                   1000),
        (SPEED1,                   20),
        (SPEED2,                   120),
        (RANDOMBOX1,               60),
        (RANDOMBOX2,               60),
        (RANDOMBOX3,               60),
        (REINFORCE_TICKET,         60),
        (ISLAND_SHIELD,            20),
        (ISLAND_TICKET,            20),
        (ISLAND_CANCEL_TICKET,     20),
        (RETURN_TICKET,            60),
        (SPECIAL_ITEM_A,           30),
        (SPECIAL_ITEM_B,           40),
        (SPECIAL_ITEM_C,           60),
        (MONTHLY_PACKAGE,          300),
        (RANDOM_MATERIAL_B,        40),
        (RANDOM_MATERIAL_C,        80),
        (RANDOM_SCROLL,            60),
    ];

    public static IEnumerable<string> ProductIds => Products.Select(product => product.ID);
}
