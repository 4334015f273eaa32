using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>An enchantment for which the enchantress makes scrolls. The strength of a new scroll is random.</summary>
/// <param name="JewelPrice">The price of a scroll in jewels.</param>
/// <param name="Materials">The materials for one scroll.</param>
public sealed record EnchantInfo(eEnchantID enchantID, int JewelPrice, params (eItemID Item, int Amount)[] Materials)
{
    /// <summary>The chances in percent that a new scroll is a strong or a normal one. Otherwise it is a weak one.</summary>
    public const int StrongPercentage = 1, NormalPercentage = 20;

    /// <summary>The strengths that a scroll can have, from the weakest to the strongest.</summary>
    public const int Weak = 0, Normal = 1, Strong = 2;

    public static readonly EnchantInfo[] All =
    [
        new(eEnchantID.Splash,   5000, (LivingFire,  30), (DemonCrystal, 30), (DarkStone, 40), (AncientParchment, 30)),
        new(eEnchantID.Frozen,   5000, (AncientIce,  30), (DemonCrystal, 50), (DarkStone, 40), (AncientParchment, 30)),
        new(eEnchantID.Piercing, 5000, (FruitOfLife, 40), (DemonCrystal, 30), (DarkStone, 40), (AncientParchment, 30)),
    ];

    /// <summary>The chance in percent that a new scroll is a weak one.</summary>
    public static int GetWeakPercentage() => 100 - StrongPercentage - NormalPercentage;

    /// <summary>
    /// Returns the scroll with a certain strength. The ids of all scrolls follow one another: first the weak scrolls, then the normal ones, then the strong
    /// ones.
    /// </summary>
    public ItemInfo GetScroll(int strength)
    {
        const int scrollsPerStrength = 3;
        const eItemID firstScroll = MagicScrollSplash;
        int enchantmentIndex = enchantID - eEnchantID.Splash;
        int scrollIndex = scrollsPerStrength * strength + enchantmentIndex;
        return ItemData.Instance.GetItem(firstScroll + scrollIndex, eItemQuality.S)!;
    }

    public int ChooseRandomStrength() => World.Current.Random.Range(0, 100) switch
    {
        < StrongPercentage => Strong,
        < StrongPercentage + NormalPercentage => Normal,
        _ => Weak,
    };
}
