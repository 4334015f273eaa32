using static Vellicor.Protocol.eItemAbility;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>A magic scroll gives a weapon one of three kinds of power, in one of three grades.</summary>
public sealed partial class ItemInfo
{
    static readonly string[] enchantNames = ["스플래쉬", "빙결", "피어싱"];
    static readonly string[] enchantGrades = ["하급", "중급", "상급"];

    public eItemAbility GetItemAbility() => itemAbility;
    public bool HasAbilityItem() => itemAbility != eItemAbility.None;

    public void SetItemAbility(eItemID magicScrollID)
    {
        if (IsMagicScroll(magicScrollID))
            itemAbility = Splash + (magicScrollID - MagicScrollSplash);
    }

    /// <summary>The kind of a scroll.</summary>
    public eEnchantID GetMagicScrollID() =>
        IsMagicScroll(itemID) ? eEnchantID.Splash + (itemID - MagicScrollSplash) % 3 : eEnchantID.None;

    /// <summary>The grade of a scroll.</summary>
    public string GetMagicScrollRateText() => IsMagicScroll(itemID) ? Locale.Text(enchantGrades[(itemID - MagicScrollSplash) / 3]) : "";

    public static float GetItemAbilityValueFactor(eItemAbility ability) => GradeOf(ability) switch
    {
        0 => 0.1f,
        1 => 0.2f,
        2 => 0.3f,
        _ => 0f,
    };

    public float GetItemAbilityValueFactor() => GetItemAbilityValueFactor(itemAbility);
    public int GetItemAbilityValuePercentage() => (int)MathF.Floor(GetItemAbilityValueFactor() * 100f);

    public string GetItemAbilityName() => GradeOf(itemAbility) is >= 0 and var grade
        ? Phrase.WithNote(GetEnchantName(eEnchantID.Splash + (itemAbility - Splash) % 3), Locale.Text(enchantGrades[grade]))
        : "";

    public string GetItemAbilityColor() => GradeOf(itemAbility) is >= 0 and var grade
        ? Util.GetItemQualityColorCode(eItemQuality.B + grade)
        : "";

    public static string GetEnchantName(eEnchantID enchantID) => enchantID == eEnchantID.None ? "" : Locale.Text(enchantNames[enchantID - eEnchantID.Splash]);

    /// <summary>From 0 to 2; −1 for none.</summary>
    static int GradeOf(eItemAbility ability) => ability is >= Splash and <= Piercing3 ? (ability - Splash) / 3 : -1;

    static bool IsMagicScroll(eItemID id) => id is >= MagicScrollSplash and <= MagicScrollPiercing3;
}
