namespace Vellicor.Game;

/// <summary>This part of the class casts the skills that weaken enemies without a hit.</summary>
public sealed partial class SkillData
{
    /// <summary>Puts a debuff on random enemies.</summary>
    static void WeakenEnemies(SkillData skill, Unit caster, BulletInfo debuff)
    {
        bool isBlindness = skill.skillID == eSkillID.Blind;
        debuff.hitsNobody = true;
        // A debuff with the type Debuff ends an older one of the same kind on the same unit. Blindness has this type. Cries of fear don't have it, so a
        // unit can be under several of them at once.
        const eBuffType replacingDebuff = eBuffType.Debuff;
        const eBuffType additionalDebuff = eBuffType.None;
        debuff.buffType = isBlindness ? replacingDebuff : additionalDebuff;
        skill.SetSkillEffect(debuff);
        debuff.secondSkillEffectType = skill.skillEffectType2;
        debuff.secondSkillEffectValue = skill.skillEffectValue2;
        foreach (Unit enemy in UnitManager.Instance.GetRandomEnemies(caster, skill.targetCount))
        {
            AttachTo(debuff, enemy);
            float durationWithoutResistance = skill.GetDurationTime();
            debuff.duration = isBlindness ? enemy.GetDebuffDuration(durationWithoutResistance, isStun: false) : durationWithoutResistance;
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
