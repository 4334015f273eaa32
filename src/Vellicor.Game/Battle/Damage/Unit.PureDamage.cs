using static Vellicor.Game.eDamageType;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>
/// Hits of areas that already are a share of the unit's health: nothing evades, escalates or criticises them, and the damage meter leaves
/// them out.
/// </summary>
public abstract partial class Unit
{
    /// <summary>Armour takes off its whole amount; more armour than damage means no harm.</summary>
    public void SetPureDamage(Unit? attacker, eDamageType damageType, long damage)
    {
        if (attacker is { curHP: > 0 } && unitTeam != attacker.unitTeam)
        {
            if (damageType == PhysicsDamage)
                damage = Math.Max(damage - GetStatLongValue(Defence), 0);
            else if (damageType == MagicDamage)
                damage = AddElectricityBonus(Math.Max(damage - GetStatLongValue(MagicDefence), 0));
        }
        SetPureDamage2(attacker, damageType, damage);
    }

    public void SetPureDamage2(Unit? attacker, eDamageType damageType, long damage)
    {
        if (attacker is not { curHP: > 0 })
            return;
        if (damageType is PhysicsDamage or MagicDamage)
        {
            if (IsInvincible(damageType))
                return;
            if (unitTeam != attacker.unitTeam)
            {
                damage = Math.Min(damage, curHP);
                if (damage <= 0)
                    return;
                LoseHealth(damage);
                ShowHit();
            }
        }
        ShowCombatText(attacker, eCombatTextType.NormalDamage, damageType, damage);
    }
}
