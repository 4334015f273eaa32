using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>
/// Calculates how well heroes fight. A team needs both attack and endurance to win, so its strength is based on their product. Battle power is only their sum,
/// which is also high for a team with much armour and hardly any attack.
/// </summary>
public static class Strength
{
    /// <summary>The part of a balanced team's battle power that comes from its attack. The rest is endurance: stamina and defence.</summary>
    const float AttackRatio = 0.18f;

    /// <summary>The battle power of a balanced team that fights as well as a team with the given attack and endurance.</summary>
    /// <param name="endurance">Stamina, defence and magic defence together.</param>
    public static float GetStrength(float attack, float endurance)
    {
        float powerByAttack = attack / AttackRatio;
        float powerByEndurance = endurance / (1f - AttackRatio);
        return MathF.Sqrt(powerByAttack * powerByEndurance);
    }

    /// <summary>The strength of all heroes of a team together, at least 1.</summary>
    /// <param name="teamKind">Decides which bonuses count, because heroes get other ones on the islands.</param>
    public static long GetStrength(List<Hero> team, eUserInfoType teamKind)
    {
        float GetStat(Hero hero, eStatType stat) => hero.GetTotalStatLongValue(stat, teamKind);

        float attack = 0f;
        float endurance = 0f;
        foreach (Hero hero in team)
        {
            attack += GetStat(hero, Attack);
            endurance += GetStat(hero, Stamina) + GetStat(hero, Defence) + GetStat(hero, MagicDefence);
        }
        return Math.Max(1, Util.ToLong(GetStrength(attack, endurance)));
    }
}
