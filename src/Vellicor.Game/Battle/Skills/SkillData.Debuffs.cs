namespace Vellicor.Game;

/// <summary>Casts the skills that weaken enemies without a hit.</summary>
public sealed partial class SkillData
{
    /// <summary>Puts a debuff on random enemies.</summary>
    static void WeakenEnemies(SkillData skill, Unit caster, BulletInfo debuff)
    {
        bool isBlindness = skill.skillID == eSkillID.Blind;
        debuff.hitsNobody = true;
        // A bullet with the type Debuff ends an older one of the same kind on the same unit. So new blindness replaces older blindness. A unit can be under the effects
        // of several cries of fear at once, because these don't have the type Debuff.
        const eBuffType replacesEqualDebuff = eBuffType.Debuff;
        const eBuffType staysBesideEqualDebuffs = eBuffType.None;
        debuff.buffType = isBlindness ? replacesEqualDebuff : staysBesideEqualDebuffs;
        skill.SetSkillEffect(debuff);
        debuff.secondSkillEffectType = skill.skillEffectType2;
        debuff.secondSkillEffectValue = skill.skillEffectValue2;
        foreach (Unit enemy in UnitManager.Instance.GetRandomEnemies(caster, skill.targetCount))
        {
            AttachTo(debuff, enemy);
            float durationWithoutResistance = skill.GetDurationTime();
            bool canBeResisted = isBlindness;
            debuff.duration = canBeResisted ? enemy.GetDebuffDuration(durationWithoutResistance, isStun: false) : durationWithoutResistance;
            FireCopy(debuff);
        }
    }

    /// <summary>Puts random enemies to sleep. Units whose job is to strengthen their team (buffers) stay awake.</summary>
    static void PutEnemiesToSleep(SkillData skill, Unit caster, BulletInfo sleep)
    {
        sleep.damage = 0;
        sleep.duration = skill.GetSkillEffectValue(eSkillEffectType.Stun);
        foreach (Unit enemy in UnitManager.Instance.GetRandomEnemies(caster, skill.GetTargetCount()))
        {
            bool staysAwake = enemy.GetJob() == eUnitJob.Buffer || !enemy.CanBeStunned();
            if (staysAwake)
                continue;
            AttachTo(sleep, enemy);
            BulletInfo stun = CreateStun(enemy, sleep.duration);
            sleep.alsoFires = stun;
            FireCopy(sleep);
        }
    }
}
