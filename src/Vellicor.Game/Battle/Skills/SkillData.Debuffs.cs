namespace Vellicor.Game;

/// <summary>This part of the class casts the skills that weaken enemies without a hit.</summary>
public sealed partial class SkillData
{
    /// <summary>Puts a debuff on random enemies.</summary>
    static void WeakenEnemies(SkillData skill, Unit caster, BulletInfo debuff)
    {
        bool isBlindness = skill.skillID == eSkillID.Blind;
        debuff.hitsNobody = true;
        debuff.replacesSameEffect = isBlindness;    // A unit can be under several cries of fear at once.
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
            bool isImmuneToSleep = enemy.GetJob() == eUnitJob.Buffer || !enemy.CanBeStunned();
            if (isImmuneToSleep)
                continue;
            AttachTo(sleep, enemy);
            BulletInfo stunOfSleeper = CreateStun(enemy, sleep.duration);
            sleep.alsoFires = stunOfSleeper;
            FireCopy(sleep);
        }
    }
}
