namespace Vellicor.Game;

/// <summary>Names and colours of item qualities, and the names of stats on items.</summary>
public static partial class Util
{
    static readonly string[] qualityFrames = ["quality_c", "quality_b", "quality_a", "quality_s"];
    static readonly string[] qualityColors = ["[FFFFFF]", "[00FF00]", "[FFDB00]", "[D070FF]"];

    /// <summary>The Korean names of the qualities, in the order of <see cref="eItemQuality"/>.</summary>
    internal static readonly string[] QualityNames = ["C 등급", "B 등급", "A 등급", "S 등급"];

    public static string GetItemQualityFrame(eItemQuality itemQuality) => GetOrEmpty(qualityFrames, (int)ClampQuality(itemQuality));

    /// <summary>The markup that begins a text in the quality's colour.</summary>
    public static string GetItemQualityColorCode(eItemQuality itemQuality) => GetOrEmpty(qualityColors, (int)ClampQuality(itemQuality));

    /// <summary>"S 등급" in the quality's colour.</summary>
    /// <param name="addString">A text that follows in the same colour. It must begin with a space.</param>
    public static string GetColoredQualityName(eItemQuality itemQuality, string addString) =>
        $"{GetItemQualityColorCode(itemQuality)}{Locale.Text(GetOrEmpty(QualityNames, (int)itemQuality))}{addString}[-]";

    /// <summary>The name of a stat on an item. The attack of staffs is called spell power.</summary>
    public static string GetStatName(eStatType statType, eItemID itemID) => statType == eStatType.Attack
        ? Locale.Text(GivesSpellPower(itemID) ? SpellName : AttackName)
        : GetStatName(statType, combineAttack: true);

    public static bool GivesSpellPower(eItemID itemID) => itemID is eItemID.Staff or eItemID.SunStaff;

    /// <summary>
    /// The name of a stat on a rune or jewel. Its attack is called "attack/spell power", because it can strengthen both fighters and spellcasters.
    /// </summary>
    public static string GetStatNameInDetail(eStatType statType) =>
        statType == eStatType.Attack ? $"{Locale.Text(AttackName)}/{Locale.Text(SpellName)}" : GetStatName(statType, combineAttack: true);

    /// <summary>Returns a quality as it is, or C when the value isn't a quality.</summary>
    static eItemQuality ClampQuality(eItemQuality itemQuality)
    {
        bool isQuality = itemQuality is >= eItemQuality.C and < eItemQuality.Max;
        return isQuality ? itemQuality : eItemQuality.C;
    }
}
