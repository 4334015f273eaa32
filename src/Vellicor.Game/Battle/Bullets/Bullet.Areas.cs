namespace Vellicor.Game;

/// <summary>Lets areas on the ground hurt or heal the units that stand in them, again and again.</summary>
public sealed partial class Bullet
{
    const int PoisonTicks = 3;

    /// <summary>Battle seconds between two ticks of all areas but poison.</summary>
    const float UsualTickTime = 1f;

    /// <summary>Battle seconds since the last tick.</summary>
    float sumTimeForTick;

    /// <summary>How often the area has hurt or healed units.</summary>
    int tickCount;

    void UpdateArea(float battleSeconds)
    {
        bool isPoison = bi.skillEffectType == eSkillEffectType.PoisonCloud;
        bool isArea = isPoison || bi.skillEffectType is eSkillEffectType.Blessing or eSkillEffectType.HellGate or eSkillEffectType.BloodArea;
        if (!isArea)
            return;
        int maxTicks = isPoison ? PoisonTicks : (int)bi.finishTime;
        if (tickCount >= maxTicks)
            return;

        sumTimeForTick += battleSeconds;
        float tickTime = isPoison ? bi.tickTimeToDamage : UsualTickTime;
        if (sumTimeForTick < tickTime)
            return;
        sumTimeForTick = 0f;
        tickCount++;
        if (bi.attacker is not null)
            AffectUnitsInArea(bi.attacker);
    }

    void AffectUnitsInArea(Unit attacker)
    {
        foreach (Unit unit in UnitManager.Instance.GetRangeInUnit(GetCurPos(), bi.affectRange, GetAffectedTeam(attacker)))
            switch (bi.skillEffectType)
            {
                case eSkillEffectType.Blessing:
                    unit.SetDamage(attacker, eDamageType.Heal, Util.ToLong(unit.GetMaxHP() * bi.skillEffectValue));
                    break;
                case eSkillEffectType.PoisonCloud:
                    unit.SetPureDamage(attacker, eDamageType.MagicDamage, Util.ToLong(unit.GetCurHP() * bi.skillEffectValue));
                    break;
                case eSkillEffectType.HellGate:
                    SetDamage(unit, bi.damage, fixedDamage: 0f);
                    break;
                case eSkillEffectType.BloodArea:
                    long stolenHealth = Util.ToLong(unit.GetCurHP() * bi.skillEffectValue * 0.01f);
                    unit.SetPureDamage2(attacker, bi.damageType, stolenHealth);
                    attacker.SetDamage(attacker, eDamageType.Heal, stolenHealth);
                    break;
            }
    }

    eUnitTeam GetAffectedTeam(Unit attacker) => bi.skillEffectType switch
    {
        eSkillEffectType.Blessing => attacker.GetTeam(),
        eSkillEffectType.PoisonCloud => attacker.GetEnemyTeam(),
        _ => bi.target?.GetTeam() ?? attacker.GetEnemyTeam(),
    };
}
