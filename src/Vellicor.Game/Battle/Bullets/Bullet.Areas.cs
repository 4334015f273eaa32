namespace Vellicor.Game;

/// <summary>This part of the class lets areas on the ground hurt or heal the units that stand in them, again and again.</summary>
public sealed partial class Bullet
{
    /// <summary>The number of times that a poison cloud hurts the units in it.</summary>
    const int PoisonTicks = 3;

    /// <summary>Seconds of battle time after which an area hurts or heals the units in it again. Poison clouds have another interval.</summary>
    const float UsualTickTime = 1f;

    /// <summary>Seconds of battle time since the area last hurt or healed units.</summary>
    float timeSinceTick;

    /// <summary>The number of times that the area has hurt or healed units.</summary>
    int tickCount;

    void UpdateArea(float battleSeconds)
    {
        bool isPoison = Info.skillEffectType == eSkillEffectType.PoisonCloud;
        bool isArea = isPoison || Info.skillEffectType is eSkillEffectType.Blessing or eSkillEffectType.HellGate or eSkillEffectType.BloodArea;
        if (!isArea)
            return;
        // The number of times that an area hurts or heals units, if it isn't a poison cloud: once in each second of its duration.
        int ticksInDuration = (int)(Info.duration / UsualTickTime);
        int maxTicks = isPoison ? PoisonTicks : ticksInDuration;
        if (tickCount >= maxTicks)
            return;

        timeSinceTick += battleSeconds;
        float tickTime = isPoison ? Info.tickInterval : UsualTickTime;
        if (timeSinceTick < tickTime)
            return;
        timeSinceTick = 0f;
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
                    unit.ReceiveHitOrHeal(attacker, eDamageType.Heal, Util.ToLong(unit.GetMaxHP() * healRatio));
                    break;
                case eSkillEffectType.PoisonCloud:
                    float poisonRatio = Info.skillEffectValue;
                    unit.TakeDamageReducedByArmor(attacker, eDamageType.MagicDamage, Util.ToLong(unit.GetCurHP() * poisonRatio));
                    break;
                case eSkillEffectType.HellGate:
                    HitUnit(unit, Info.damage, fixedDamageRatio: 0f);
                    break;
                case eSkillEffectType.BloodArea:
                    float stolenPercent = Info.skillEffectValue;
                    long stolenHealth = Util.ToLong(unit.GetCurHP() * stolenPercent * 0.01f);
                    unit.TakeDamageIgnoringArmor(attacker, Info.damageType, stolenHealth);
                    attacker.HealSelf(stolenHealth);
                    break;
            }
    }

    eUnitTeam GetAffectedTeam(Unit attacker) => Info.skillEffectType switch
    {
        eSkillEffectType.Blessing => attacker.team,
        eSkillEffectType.PoisonCloud => attacker.GetEnemyTeam(),
        _ => Info.target?.team ?? attacker.GetEnemyTeam(),
    };
}
