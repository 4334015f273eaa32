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

    /// <summary>By eRealStoreItemID less 1: its first member is no product.</summary>
    public static readonly IReadOnlyList<string> ProductIds =
    [
        LITE_DAILY_JEWEL_PACKAGE, DAILY_JEWEL_PACKAGE, STARTER_PACKAGE1, STARTER_PACKAGE2, BLESSING_JEWEL_PACKAGE, JEWEL1, JEWEL2, JEWEL3,
        JEWEL4, JEWEL5, JEWEL6, SPEED1, SPEED2, RANDOMBOX1, RANDOMBOX2, RANDOMBOX3, REINFORCE_TICKET, ISLAND_SHIELD, ISLAND_TICKET,
        ISLAND_CANCEL_TICKET, RETURN_TICKET, SPECIAL_ITEM_A, SPECIAL_ITEM_B, SPECIAL_ITEM_C, MONTHLY_PACKAGE, RANDOM_MATERIAL_B,
        RANDOM_MATERIAL_C, RANDOM_SCROLL,
    ];
}
