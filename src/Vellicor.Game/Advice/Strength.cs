using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>
/// How well somebody fights: whoever hits hard and stands long wins. Battle power adds both up. So it is high, too, when all is put into armour,
/// and then wins little.
/// </summary>
public static class Strength
{
    /// <summary>Of a balanced team's battle power.</summary>
    const float AttackRatio = 0.18f;

    /// <returns>The battle power of a balanced team that fights as well.</returns>
    public static float GetStrength(float attack, float life) => MathF.Sqrt(attack / AttackRatio * (life / (1f - AttackRatio)));

    public static long GetStrength(List<UserCharacterInfo> team, eUserInfoType kind)
    {
        float attack = 0f, life = 0f;
        foreach (UserCharacterInfo hero in team)
        {
            attack += Stat(hero, Attack);
            life += Stat(hero, Stamina) + Stat(hero, Defence) + Stat(hero, MagicDefence);
        }
        return Math.Max(1, Util.ToLong(GetStrength(attack, life)));

        float Stat(UserCharacterInfo hero, eStatType stat) => hero.GetTotalStatLongValue(stat, kind);
    }
}
