using static Vellicor.Game.eCombatTextType;

namespace Vellicor.Game;

/// <summary>Gives the numbers over units their colours and sizes: white for hits, blue for magic, green for heals, and red for critical hits.</summary>
static class CombatTextStyles
{
    static readonly TextStyle number = new(28f, Color.White) { Outline = 5f, IsBold = true };

    /// <summary>The style of each kind of number, and the one for players who have chosen small numbers.</summary>
    static readonly (TextStyle Usual, TextStyle Small)
        physical = WithSmall(number with { BottomColor = Util.ToColor(216, 216, 216) }, smallSize: 18f),
        magic = WithSmall(number with { Color = Util.ToColor(135, 146, 255) }, smallSize: 18f),
        heal = WithSmall(number with { Color = Util.ToColor(0, 255, 23) }, smallSize: 18f),
        evade = WithSmall(number with { Size = 23f, BottomColor = Util.ToColor(255, 227, 0) }, smallSize: 13f),
        critical = WithSmall(
            new TextStyle(32f, Util.ToColor(255, 47, 47)) { Outline = 7f, OutlineColor = Color.FromHex("2B0508"), IsBold = true }, smallSize: 20f);

    public static TextStyle Get(eCombatTextType type, eDamageType damageType, bool isSmall)
    {
        var styles = GetStyles(type, damageType);
        return isSmall ? styles.Small : styles.Usual;
    }

    static (TextStyle Usual, TextStyle Small) GetStyles(eCombatTextType type, eDamageType damageType)
    {
        switch (type)
        {
            case Heal: return heal;
            case Evade: return evade;
            case CriticalDamage: return critical;
            default: return damageType == eDamageType.PhysicsDamage ? physical : magic;
        }
    }

    static (TextStyle Usual, TextStyle Small) WithSmall(TextStyle usualStyle, float smallSize) => (usualStyle, usualStyle with { Size = smallSize });
}
