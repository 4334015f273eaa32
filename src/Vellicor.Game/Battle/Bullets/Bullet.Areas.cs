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
        bool isPoison = Info.skillEffectType == eSkillEffectType.PoisonCloud;
        bool isArea = isPoison || Info.skillEffectType is eSkillEffectType.Blessing or eSkillEffectType.HellGate or eSkillEffectType.BloodArea;
        if (!isArea)
            return;
        // Areas other than poison clouds hurt or heal units once in each second, so their duration in seconds is also the number of times that they do so.
        int ticksInDuration = (int)(Info.duration / UsualTickTime);
        int maxTicks = isPoison ? PoisonTicks : ticksInDuration;
        if (tickCount >= maxTicks)
            return;

        sumTimeForTick += battleSeconds;
        float tickTime = isPoison ? Info.tickTimeToDamage : UsualTickTime;
        if (sumTimeForTick < tickTime)
            return;
        sumTimeForTick = 0f;
        tickCount++;
        if (Info.attacker is not null)
            AffectUnitsInArea(Info.attacker);
    }

    void AffectUnitsInArea(Unit attacker)
    {
        foreach (Unit unit in UnitManager.Instance.GetUnitsInRange(GetCurPos(), Info.affectRange, GetAffectedTeam(attacker)))
            switch (Info.skillEffectType)
            {
                case eSkillEffectType.Blessing:
                    float healRatio = Info.skillEffectValue;
                    unit.SetDamage(attacker, eDamageType.Heal, Util.ToLong(unit.GetMaxHP() * healRatio));
                    break;
                case eSkillEffectType.PoisonCloud:
                    float poisonRatio = Info.skillEffectValue;
                    unit.TakeDamageAfterArmor(attacker, eDamageType.MagicDamage, Util.ToLong(unit.GetCurHP() * poisonRatio));
                    break;
                case eSkillEffectType.HellGate:
                    SetDamage(unit, Info.damage, fixedDamage: 0f);
                    break;
                case eSkillEffectType.BloodArea:
                    float stolenPercent = Info.skillEffectValue;
                    long stolenHealth = Util.ToLong(unit.GetCurHP() * stolenPercent * 0.01f);
                    unit.TakeDamageIgnoringArmor(attacker, Info.damageType, stolenHealth);
                    attacker.SetDamage(attacker, eDamageType.Heal, stolenHealth);
                    break;
            }
    }

    eUnitTeam GetAffectedTeam(Unit attacker) => Info.skillEffectType switch
    {
        eSkillEffectType.Blessing => attacker.GetTeam(),
        eSkillEffectType.PoisonCloud => attacker.GetEnemyTeam(),
        _ => Info.target?.GetTeam() ?? attacker.GetEnemyTeam(),
    };
}
