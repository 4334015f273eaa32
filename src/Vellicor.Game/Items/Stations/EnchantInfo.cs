using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>An enchantment for which the enchantress makes scrolls. The strength of a new scroll, its grade, is random.</summary>
/// <param name="needAmount">The price of a scroll in jewels.</param>
/// <param name="materialList">The materials for one scroll.</param>
public sealed record EnchantInfo(eEnchantID enchantID, int needAmount, params (eItemID Item, int Amount)[] materialList)
{
    /// <summary>The chances in percent that a scroll gets the highest or the middle grade. Otherwise it gets the lowest one.</summary>
    public const int majorPercentage = 1, normalPercentage = 20;

    /// <summary>The grades of scrolls, from the weakest to the strongest.</summary>
    public const int MinorGrade = 0, NormalGrade = 1, MajorGrade = 2;

    public static readonly EnchantInfo[] enchantList =
    [
        new(eEnchantID.Splash,   5000, (LivingFire,  30), (DemonCrystal, 30), (DarkStone, 40), (AncientParchment, 30)),
        new(eEnchantID.Frozen,   5000, (AncientIce,  30), (DemonCrystal, 50), (DarkStone, 40), (AncientParchment, 30)),
        new(eEnchantID.Piercing, 5000, (FruitOfLife, 40), (DemonCrystal, 30), (DarkStone, 40), (AncientParchment, 30)),
    ];

    /// <summary>The chance in percent that a scroll gets the lowest grade.</summary>
    public static int GetMinorPercentage() => 100 - majorPercentage - normalPercentage;

    /// <summary>
    /// Returns the scroll of a grade. The ids of all scrolls follow one another: first those of the lowest grade, then those of the next grade.
    /// </summary>
    public ItemInfo GetScroll(int grade)
    {
        const int scrollsPerGrade = 3;
        const eItemID firstScroll = MagicScrollSplash;
        int enchantmentIndex = enchantID - eEnchantID.Splash;
        int scrollIndex = scrollsPerGrade * grade + enchantmentIndex;
        return ItemData.Instance.GetItem(firstScroll + scrollIndex, eItemQuality.S)!;
    }

    /// <summary>Returns a random grade for a new scroll.</summary>
    public int DrawGrade() => World.Current.Random.Range(0, 100) switch
    {
        < majorPercentage => MajorGrade,
        < majorPercentage + normalPercentage => NormalGrade,
        _ => MinorGrade,
    };
}
