using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>How far stats reach in battle.</summary>
public sealed partial class DataManager
{
    /// <summary>Seconds between two steps of a unit's recovery.</summary>
    public static float GetDefaultRegenTime() => 5f;

    /// <summary>Seconds from one attack to the next, before any haste.</summary>
    public static float GetDefaultValue(eStatType stat) => stat == Haste ? 3f : 0f;

    /// <summary>What a stat can shorten its time to, in seconds.</summary>
    public static float GetLimitValue(eStatType stat) => stat switch
    {
        Haste => 0.15f,
        Cooltime or CriticalDamage => 3f,
        _ => 0f,
    };

    /// <summary>The highest share that counts of a rate.</summary>
    public static float GetLimitSkillValue(eStatType stat) => stat switch
    {
        Resist or Cooltime or DamageReduce or MagicDamageReduce => 0.8f,
        Haste => 0.95f,
        Hit or Tough => 1.6f,
        Evade or Critical => 1.7f,
        CriticalDamage => 3f,
        _ => 999f,
    };

    public static float GetLimitSkillValuePercent(eStatType stat) => GetLimitSkillValue(stat) * 100f;
}
