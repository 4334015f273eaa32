namespace Vellicor.Game;

/// <summary>The icons of the stats, by their names in <see cref="Kit.Icons"/>.</summary>
public static class StatIcon
{
    /// <summary>The name of each stat's icon, in the order of <see cref="eStatType"/>.</summary>
    static readonly string[] icons =
    [
        "sword", "health", "shield", "magic shield", "heart", "dodge", "fire", "speed", "clock", "skull", "target", "helmet", "armour", "armour cloth",
    ];

    public static string GetIcon(eStatType stat) => icons[(int)stat];

    /// <summary>The icon of a stat that an item gives. If the item's attack strengthens spells, the icon is a staff instead of a sword.</summary>
    public static string GetIcon(eStatType stat, eItemID item)
    {
        bool isSpellPower = stat == eStatType.Attack && Util.GivesSpellPower(item);
        return isSpellPower ? "staff" : GetIcon(stat);
    }
}
