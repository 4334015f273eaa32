using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>A kind of magic scroll that the enchantress makes. Its grade is drawn.</summary>
/// <param name="needAmount">Jewels.</param>
/// <param name="materialList">All of the grade in which they are found.</param>
public sealed record EnchantInfo(eEnchantID enchantID, int needAmount, params (eItemID Item, int Amount)[] materialList)
{
    public const int majorPercentage = 1, normalPercentage = 20;

    public static readonly EnchantInfo[] enchantList =
    [
        new(eEnchantID.Splash,   5000, (LivingFire,  30), (DemonCrystal, 30), (DarkStone, 40), (AncientParchment, 30)),
        new(eEnchantID.Frozen,   5000, (AncientIce,  30), (DemonCrystal, 50), (DarkStone, 40), (AncientParchment, 30)),
        new(eEnchantID.Piercing, 5000, (FruitOfLife, 40), (DemonCrystal, 30), (DarkStone, 40), (AncientParchment, 30)),
    ];

    public static int GetMinorPercentage() => 100 - majorPercentage - normalPercentage;

    /// <param name="grade">0 for minor, 2 for major.</param>
    public ItemInfo GetScroll(int grade) => ItemData.Instance.GetItem(MagicScrollSplash + 3 * grade + (enchantID - eEnchantID.Splash), eItemQuality.S)!;

    public int DrawGrade() => World.Current.Random.Range(0, 100) switch
    {
        < majorPercentage => 2,
        < majorPercentage + normalPercentage => 1,
        _ => 0,
    };
}
