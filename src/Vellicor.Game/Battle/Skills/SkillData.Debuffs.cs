namespace Vellicor.Game;

/// <summary>Skills that weaken enemies without a blow.</summary>
public sealed partial class SkillData
{
    static void WeakenEnemies(SkillData skill, Unit caster, BulletInfo bi)
    {
        bi.justEffect = true;
        // Cries of several casters lie on each other; blindness takes the place of an older one.
        bi.buffType = skill.skillID == eSkillID.Blind ? eBuffType.Debuff : eBuffType.None;
        skill.SetSkillEffect(bi);
        (bi.skillEffectType2, bi.skillEffectValue2) = (skill.skillEffectType2, skill.skillEffectValue2);
        foreach (Unit enemy in UnitManager.Instance.GetRandomEnemy(caster, skill.targetCount))
        {
            AttachTo(bi, enemy);
            bi.finishTime = skill.skillID == eSkillID.Blind ? enemy.GetDebuffDuration(skill.GetDurationTime(), isStun: false) : skill.GetDurationTime();
            Fire(bi);
        }
    }

    /// <summary>Buffers don't fall asleep.</summary>
    static void PutEnemiesToSleep(SkillData skill, Unit caster, BulletInfo bi)
    {
        bi.damage = 0;
        bi.finishTime = skill.GetSkillEffectValue(eSkillEffectType.Stun);
        foreach (Unit enemy in UnitManager.Instance.GetRandomEnemy(caster, skill.GetTargetCount()))
        {
            if (enemy.GetJob() == eUnitJob.Buffer || !enemy.CanStun())
                continue;
            AttachTo(bi, enemy);
            bi.multiBulletInfo = CreateStun(enemy, bi.finishTime);
            Fire(bi);
        }
    }
}
