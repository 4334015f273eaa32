namespace Vellicor.Game;

/// <summary>This part of the class lists the products that are sold for real money. The purchase service knows them by the same ids.</summary>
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
    /// The products in the order of <see cref="eRealStoreItemID"/>, beginning with the second member of that enum: the first one is no product. On the built-in
    /// server, the player pays with coins, which the game gives away.
    /// </summary>
    public static readonly IReadOnlyList<(string ID, int Coins)> Products =
    [
        (LITE_DAILY_JEWEL_PACKAGE, 350),
        (DAILY_JEWEL_PACKAGE,      700),
        (STARTER_PACKAGE1,         100),
        (STARTER_PACKAGE2,         500),
        (BLESSING_JEWEL_PACKAGE,   250),
        (JEWEL1,                   45),
        (JEWEL2,                   215),
        (JEWEL3,                   430),
        (JEWEL4,                   1350),
        (JEWEL5,                   3000),
        (JEWEL6,                   7500),
        (SPEED1,                   30),
        (SPEED2,                   350),
        (RANDOMBOX1,               400),
        (RANDOMBOX2,               400),
        (RANDOMBOX3,               400),
        (REINFORCE_TICKET,         350),
        (ISLAND_SHIELD,            30),
        (ISLAND_TICKET,            30),
        (ISLAND_CANCEL_TICKET,     30),
        (RETURN_TICKET,            180),
        (SPECIAL_ITEM_A,           120),
        (SPECIAL_ITEM_B,           80),
        (SPECIAL_ITEM_C,           110),
        (MONTHLY_PACKAGE,          4500),
        (RANDOM_MATERIAL_B,        150),
        (RANDOM_MATERIAL_C,        300),
        (RANDOM_SCROLL,            250),
    ];

    public static IEnumerable<string> ProductIds => Products.Select(product => product.ID);
}
