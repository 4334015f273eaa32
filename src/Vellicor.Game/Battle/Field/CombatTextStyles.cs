using static Vellicor.Game.eCombatTextType;

namespace Vellicor.Game;

/// <summary>Colour and size tell what a number means: white for blows, blue for magic, green for heals, red for critical hits.</summary>
static class CombatTextStyles
{
    static readonly TextStyle
        number = new(28f, Color.White) { Outline = 5f, IsBold = true },
        blow = number with { BottomColor = Util.ToColor(216, 216, 216) },
        magic = number with { Color = Util.ToColor(135, 146, 255) },
        heal = number with { Color = Util.ToColor(0, 255, 23) },
        evade = number with { Size = 23f, BottomColor = Util.ToColor(255, 227, 0) },
        critical = new(32f, Util.ToColor(255, 47, 47)) { Outline = 7f, OutlineColor = Color.FromHex("2B0508"), IsBold = true };

    static readonly (TextStyle Usual, TextStyle Small)[] styles =
    [
        (blow, blow with { Size = 18f }), (magic, magic with { Size = 18f }), (heal, heal with { Size = 18f }),
        (evade, evade with { Size = 13f }), (critical, critical with { Size = 20f }),
    ];

    public static TextStyle Get(eCombatTextType type, eDamageType damage, bool isSmall)
    {
        var (usual, small) = styles[type switch { Heal => 2, Evade => 3, CriticalDamage => 4, _ => damage == eDamageType.PhysicsDamage ? 0 : 1 }];
        return isSmall ? small : usual;
    }
}
