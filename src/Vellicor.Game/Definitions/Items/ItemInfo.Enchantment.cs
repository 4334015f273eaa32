using static Vellicor.Protocol.eItemAbility;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>
/// This part of the class deals with magic scrolls, which give abilities to weapons. There are three abilities (splash, freezing and piercing) in three tiers
/// each. The ids of the scrolls and of the abilities are sorted by tier first.
/// </summary>
public sealed partial class ItemInfo
{
    /// <summary>The number of different abilities that magic scrolls can give to weapons: splash, freezing and piercing.</summary>
    const int AbilityCount = 3;

    static readonly string[] abilityKindNames = ["스플래쉬", "빙결", "피어싱"];
    static readonly string[] tierNames = ["하급", "중급", "상급"];

    public bool HasAbility() => itemAbility != eItemAbility.None;

    /// <summary>Gives the weapon the ability of this scroll. Other items than scrolls change nothing.</summary>
    public void SetItemAbility(eItemID magicScrollID)
    {
        if (IsMagicScroll(magicScrollID))
            itemAbility = Splash + (magicScrollID - MagicScrollSplash);
    }

    /// <summary>The ability that this scroll gives to a weapon; <see cref="eEnchantID.None"/> when this item isn't a scroll.</summary>
    public eEnchantID GetScrollEnchantment()
    {
        if (!IsMagicScroll(itemID))
            return eEnchantID.None;
        return eEnchantID.Splash + (itemID - MagicScrollSplash) % AbilityCount;
    }

    /// <summary>The tier of this scroll as a word; empty when this item isn't a scroll.</summary>
    public string GetScrollTierName()
    {
        if (!IsMagicScroll(itemID))
            return "";
        int tier = (itemID - MagicScrollSplash) / AbilityCount;
        return Locale.Text(tierNames[tier]);
    }

    /// <summary>The chance that the ability takes effect with a hit, from 0 to 1. The same ratio is added to the weapon's damage.</summary>
    public static float GetItemAbilityRatio(eItemAbility ability) => GetAbilityTier(ability) switch
    {
        0 => 0.1f,
        1 => 0.2f,
        2 => 0.3f,
        _ => 0f,
    };

    public float GetItemAbilityRatio() => GetItemAbilityRatio(itemAbility);
    public int GetItemAbilityPercentage() => (int)MathF.Floor(GetItemAbilityRatio() * 100f);

    /// <summary>The name of the weapon's ability and its tier in parentheses; empty without an ability.</summary>
    public string GetItemAbilityName()
    {
        int tier = GetAbilityTier(itemAbility);
        if (tier < 0)
            return "";
        string abilityName = GetAbilityKindName(GetAbilityKind(itemAbility));
        string tierName = Locale.Text(tierNames[tier]);
        return Phrase.WithNote(abilityName, tierName);
    }

    /// <summary>The markup with the colour of the ability's tier; empty without an ability.</summary>
    public string GetItemAbilityColor()
    {
        int tier = GetAbilityTier(itemAbility);
        return tier < 0 ? "" : Util.GetItemQualityColorCode(eItemQuality.B + tier);
    }

    public static string GetAbilityKindName(eEnchantID enchantID) => enchantID == eEnchantID.None ? "" : Locale.Text(abilityKindNames[enchantID - eEnchantID.Splash]);

    /// <summary>The kind of the ability, which is the same in all tiers: splash, freezing or piercing.</summary>
    static eEnchantID GetAbilityKind(eItemAbility ability) => eEnchantID.Splash + (ability - Splash) % AbilityCount;

    /// <summary>The ability's tier from 0 (lowest) to 2 (highest); −1 for <see cref="eItemAbility.None"/>.</summary>
    static int GetAbilityTier(eItemAbility ability) => ability is >= Splash and <= Piercing3 ? (ability - Splash) / AbilityCount : -1;

    static bool IsMagicScroll(eItemID id) => id is >= MagicScrollSplash and <= MagicScrollPiercing3;
}
