namespace Vellicor.Protocol;

/// <summary>The stats of heroes and items. The first four are whole amounts, the others rates.</summary>
public enum eStatType
{
    Attack = 0,
    Stamina = 1,
    Defence = 2,
    MagicDefence = 3,
    Resist = 4,
    Evade = 5,
    Critical = 6,
    Haste = 7,
    Cooltime = 8,
    CriticalDamage = 9,
    Hit = 10,
    Tough = 11,
    DamageReduce = 12,
    MagicDamageReduce = 13,
    Max = 14,
}
