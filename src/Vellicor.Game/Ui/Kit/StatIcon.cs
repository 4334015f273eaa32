namespace Vellicor.Game;

/// <summary>The picture that stands beside a stat.</summary>
public static class StatIcon
{
    static readonly string[] icons =
    [
        // in the order of eStatType
        "sword", "health", "shield", "magic shield", "heart", "dodge", "fire", "speed", "clock", "skull", "target", "helmet", "armour", "armour cloth",
    ];

    /// <summary>A name in the kit's icons.</summary>
    public static string Of(eStatType stat) => icons[(int)stat];

    /// <summary>The same for what an item gives: a staff strengthens spells.</summary>
    public static string Of(eStatType stat, eItemID item) => stat == eStatType.Attack && Util.GivesSpellPower(item) ? "staff" : Of(stat);
}
