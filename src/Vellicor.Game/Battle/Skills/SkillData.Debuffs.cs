namespace Vellicor.Game;

/// <summary>Casts the skills that weaken enemies without a hit.</summary>
public sealed partial class SkillData
{
    /// <summary>Puts a debuff on random enemies.</summary>
    static void WeakenEnemies(SkillData skill, Unit caster, BulletInfo debuff)
    {
        bool isBlindness = skill.skillID == eSkillID.Blind;
        debuff.hitsNobody = true;
        // An effect with the type Debuff ends an equal one on the same unit. Blindness has this type, so new blindness replaces the older one. A cry of fear
        // doesn't have it, so several cries can be on a unit at once.
        const eBuffType replacesEqualDebuff = eBuffType.Debuff;
        const eBuffType staysBesideEqualDebuffs = eBuffType.None;
        debuff.buffType = isBlindness ? replacesEqualDebuff : staysBesideEqualDebuffs;
        skill.SetSkillEffect(debuff);
        debuff.secondSkillEffectType = skill.skillEffectType2;
        debuff.secondSkillEffectValue = skill.skillEffectValue2;
        foreach (Unit enemy in UnitManager.Instance.GetRandomEnemy(caster, skill.targetCount))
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
        foreach (Unit enemy in UnitManager.Instance.GetRandomEnemy(caster, skill.GetTargetCount()))
        {
            bool staysAwake = enemy.GetJob() == eUnitJob.Buffer || !enemy.CanStun();
            if (staysAwake)
                continue;
            AttachTo(sleep, enemy);
            BulletInfo stun = CreateStun(enemy, sleep.duration);
            sleep.alsoFires = stun;
            FireCopy(sleep);
        }
    }
}
