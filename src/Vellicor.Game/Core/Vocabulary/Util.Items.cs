namespace Vellicor.Game;

public static partial class Util
{
    static readonly string[] qualityFrames = ["quality_c", "quality_b", "quality_a", "quality_s"];
    static readonly string[] qualityColors = ["[FFFFFF]", "[00FF00]", "[FFDB00]", "[D070FF]"];

    /// <summary>Source texts, in the order of <see cref="eItemQuality"/>.</summary>
    internal static readonly string[] QualityNames = ["C 등급", "B 등급", "A 등급", "S 등급"];

    public static string GetItemQualityFrame(eItemQuality itemQuality) => GetOrEmpty(qualityFrames, (int)ClampQuality(itemQuality));

    /// <summary>Markup that starts the quality's colour.</summary>
    public static string GetItemQualityColorCode(eItemQuality itemQuality) => GetOrEmpty(qualityColors, (int)ClampQuality(itemQuality));

    /// <summary>"S 등급" in the quality's colour.</summary>
    /// <param name="addString">Follows in the same colour, with its own blank in front.</param>
    public static string GetItemQualityBBCode(eItemQuality itemQuality, string addString) =>
        $"{GetItemQualityColorCode(itemQuality)}{Locale.Text(GetOrEmpty(QualityNames, (int)itemQuality))}{addString}[-]";

    /// <summary>An item for mages gives spell power.</summary>
    public static string GetStatName(eStatType statType, eItemID itemID) => statType == eStatType.Attack
        ? Locale.Text(GivesSpellPower(itemID) ? SpellName : AttackName)
        : GetStatName(statType, combineAttack: true);

    public static bool GivesSpellPower(eItemID itemID) => itemID is eItemID.Staff or eItemID.SunStaff;

    /// <summary>Both words for attack: an item says what it gives to every hero.</summary>
    public static string GetStatNameInDetail(eStatType statType) =>
        statType == eStatType.Attack ? $"{Locale.Text(AttackName)}/{Locale.Text(SpellName)}" : GetStatName(statType, combineAttack: true);

    static eItemQuality ClampQuality(eItemQuality itemQuality) => itemQuality is > eItemQuality.C and < eItemQuality.Max ? itemQuality : eItemQuality.C;
}
