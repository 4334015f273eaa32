using static Vellicor.Game.eDamageType;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>
/// This part of the class calculates the hits of areas on the ground whose damage is a ratio of the unit's health. Such hits can't be evaded or critical, and
/// the damage meter doesn't count them.
/// </summary>
public abstract partial class Unit
{
    /// <summary>Subtracts the unit's whole armour from the damage, and hits the unit with the rest.</summary>
    public void TakeDamageReducedByArmor(Unit? attacker, eDamageType damageType, long damage)
    {
        bool isHitByEnemy = attacker is not null && attacker.IsAlive() && team != attacker.team;
        long damageAfterArmor = isHitByEnemy ? SubtractArmor(damageType, damage) : damage;
        TakeDamageIgnoringArmor(attacker, damageType, damageAfterArmor);
    }

    long SubtractArmor(eDamageType damageType, long damage) => damageType switch
    {
        PhysicsDamage => Math.Max(damage - GetStatLongValue(Defence), 0),
        MagicDamage => AddElectricityBonus(Math.Max(damage - GetStatLongValue(MagicDefence), 0)),
        _ => damage,
    };

    /// <summary>Hits this unit with the whole damage, whatever armour it has. Units of the attacker's own team lose nothing.</summary>
    public void TakeDamageIgnoringArmor(Unit? attacker, eDamageType damageType, long damage)
    {
        if (attacker is null || attacker.IsDead())
            return;
        bool isHit = damageType is PhysicsDamage or MagicDamage;
        if (isHit && IsInvincible(damageType))
            return;

        bool isOnlyShown = !isHit || team == attacker.team;
        if (isOnlyShown)
        {
            ShowCombatText(attacker, eCombatTextType.NormalDamage, damageType, damage);
            return;
        }
        damage = Math.Min(damage, curHP);
        if (damage <= 0)
            return;
        LoseHealth(damage);
        ShowHit();
        ShowCombatText(attacker, eCombatTextType.NormalDamage, damageType, damage);
    }
}
