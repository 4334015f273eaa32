using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>Limits of the stats in battle.</summary>
public sealed partial class DataManager
{
    /// <summary>Seconds between two steps of a unit's health regeneration.</summary>
    public static float GetDefaultRegenTime() => 5f;

    /// <summary>
    /// For haste, the seconds between two attacks of a unit without haste. 0 for all other stats, because they don't change the time between attacks.
    /// </summary>
    public static float GetUsualTime(eStatType stat) => stat == Haste ? 3f : 0f;

    /// <summary>
    /// The lower limit in seconds for a time that a stat shortens: for haste the time between two attacks, for Cooltime the cool-down of a skill. Skills that
    /// cool down faster at higher levels have another limit.
    /// </summary>
    public static float GetMinTime(eStatType stat) => stat switch
    {
        Haste => 0.15f,
        Cooltime or CriticalDamage => 3f,
        _ => 0f,
    };

    /// <summary>The limit of a stat's rate in battle, where 1 is 100 %. A higher rate has no further effect.</summary>
    public static float GetMaxRate(eStatType stat) => stat switch
    {
        Resist or Cooltime or DamageReduce or MagicDamageReduce => 0.8f,
        Haste => 0.95f,
        Hit or Tough => 1.6f,
        Evade or Critical => 1.7f,
        CriticalDamage => 3f,
        _ => 999f,
    };

    public static float GetMaxRateInPercent(eStatType stat) => GetMaxRate(stat) * 100f;
}
