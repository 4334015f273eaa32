using static Vellicor.Game.eDamageType;
using static Vellicor.Game.eSkillEffectType;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>Every hit and every heal. Nobody dies here: a unit without health falls at its next step.</summary>
public abstract partial class Unit
{
    const float MaxIgnoredArmor = 0.8f, MaxEvasion = 0.8f;

    /// <summary>The share of a hero's armour that counts, and that of the damage which always comes through.</summary>
    internal const float HeroArmorRatio = 1f - MaxIgnoredArmor, MinDamageRatio = 0.05f;

    /// <summary>One hit on this unit, or one heal, with nothing special about it.</summary>
    public void SetDamage(Unit? attacker, eDamageType damageType, long damage) =>
        SetDamage(attacker, damageType, damage, eSkillEffectType.None, skillEffectValue: 0f, ignoreArmorRate: 1f, fixedDamageRate: 0f);

    /// <summary>One hit on this unit, or one heal.</summary>
    /// <param name="skillEffectType">What the hit does besides: the last blow counts twice, a stealing one heals the attacker.</param>
    /// <param name="ignoreArmorRate">1 leaves the armour whole.</param>
    /// <param name="fixedDamageRate">A share of this unit's health on top.</param>
    public void SetDamage(Unit? attacker, eDamageType damageType, long damage,
        eSkillEffectType skillEffectType, float skillEffectValue, float ignoreArmorRate, float fixedDamageRate)
    {
        if (attacker is not { curHP: > 0 })
            return;
        if (damageType == Heal)
            ReceiveHeal(attacker, damage);
        else if (damageType == eDamageType.None)
            ShowCombatText(attacker, eCombatTextType.NormalDamage, damageType, damage);
        else if (!IsInvincible(damageType))
            ReceiveHit(attacker, damageType, damage, skillEffectType, skillEffectValue, ignoreArmorRate, fixedDamageRate);
    }

    void ReceiveHit(Unit attacker, eDamageType damageType, long damage, eSkillEffectType skillEffectType,
        float skillEffectValue, float ignoreArmorRate, float fixedDamageRate)
    {
        if (IsRaid() && target is null && attacker.IsEnemy())
            SetTarget(attacker, force: false);
        long escalated = Escalate(attacker, damage);
        if (Evades(attacker))
        {
            ShowCombatText(attacker, eCombatTextType.Evade, damageType, escalated);
            return;
        }
        long hit = attacker.AddArtifactBonus(Math.Max(escalated, 1));
        hit = ReduceByArmor(attacker, damageType, hit, ignoreArmorRate);
        hit = Reduce(attacker, damageType, hit);
        bool isCritical = attacker.GetCriticalRate(this) > World.Random.Value;
        if (isCritical)
            hit = SaturatingMath.AddRatio(hit, attacker.GetStatFloatValue(CriticalDamage) + 2f);
        if (skillEffectType == LastHit && GetHPRatio() < skillEffectValue)
            hit = SaturatingMath.Multiply(hit, 2);

        long most = IsDummy ? long.MaxValue : curHP;    // whoever trains sees the whole blow
        hit = Math.Min(hit, most);
        if (hit <= 0)
            return;
        // Of the damage as it was dealt, before battles that drag on made it worse.
        hit = Math.Min(Math.Max(hit, Util.ToLong(damage * MinDamageRatio)), most);
        long total = SaturatingMath.Add(hit, fixedDamageRate > 0f ? Util.ToLong(curHP * fixedDamageRate) : 0);
        LoseHealth(total);
        RecoverAfterHit(attacker);
        if (damageType == PhysicsDamage)
            total = ReflectDamage(attacker, total);
        if (total == 0)
            return;
        if (skillEffectType == HPSteel)
            attacker.HealSelf(Util.ToLong(total * skillEffectValue));
        CountInDamageMeter(attacker, damageType, total);
        ShowHit();
        figure.PlayHitReaction(attacker, isCritical);
        ShowCombatText(attacker, isCritical ? eCombatTextType.CriticalDamage : eCombatTextType.NormalDamage, damageType, total);
    }

    bool IsInvincible(eDamageType damageType) => bulletList.Count > 0
        && (IsExistEffect(InvincibleAll) || IsExistEffect(damageType == PhysicsDamage ? InvinciblePhysics : InvincibleMagic));

    bool Evades(Unit attacker) =>
        BulletManager.Instance.GetEffectAreaValue(this, AllDamageHitRateReduce) > World.Random.Value || CanEvade(attacker);

    bool CanEvade(Unit attacker)
    {
        float evade = Math.Clamp(GetStatFloatValue(Evade) + attacker.GetEffectValue(HitRateReduce) * 0.01f, 0f, DataManager.GetLimitSkillValue(Evade));
        float hit = Math.Clamp(attacker.GetEffectValue(HitCritical) + attacker.GetStatFloatValue(Hit), 0f, DataManager.GetLimitSkillValue(Hit));
        return Math.Clamp(evade - hit, 0f, MaxEvasion) > World.Random.Value;
    }

    /// <summary>On the ladder and in training, the player's artifacts strengthen the attacks of each job.</summary>
    long AddArtifactBonus(long damage)
    {
        if (!IsAlly() || !game.Kind.Has(eBattleTrait.Ladderlike))
            return damage;
        eArtifactAbilityType ability = GetJob() switch
        {
            eUnitJob.WarriorTanker or eUnitJob.Knight or eUnitJob.WarriorDelaer or eUnitJob.Assassin => eArtifactAbilityType.MeleeAttackIncrease,
            eUnitJob.Range => eArtifactAbilityType.RangeAttackIncrease,
            _ => eArtifactAbilityType.MageAttackIncrease,
        };
        return Util.ToLong(damage + damage * DataManager.Instance.userData.userArtifactData.GetAbilityValue(ability));
    }

    long ReduceByArmor(Unit attacker, eDamageType damageType, long hit, float ignoreArmorRate)
    {
        float factor = ignoreArmorRate < 1f ? 1f - ignoreArmorRate : 1f;
        if (characterInfo is not null)
            factor *= HeroArmorRatio;
        factor *= 1f - Math.Clamp(attacker.statCache?.IgnoredArmor ?? 0f, 0f, MaxIgnoredArmor);
        hit = Util.ToLong(hit - factor * GetStatLongValue(damageType == PhysicsDamage ? Defence : MagicDefence));
        if (damageType == MagicDamage && hit > 0)
            hit = AddElectricityBonus(hit);
        return Math.Max(hit, 1);
    }

    long AddElectricityBonus(long hit) =>
        GetEffectValue(MagicDamageRateIncrease) is not 0f and var more ? SaturatingMath.Add(hit, Util.ToLong(hit * more * 0.01f)) : hit;

    long Reduce(Unit attacker, eDamageType damageType, long hit)
    {
        eStatType stat = damageType == PhysicsDamage ? DamageReduce : MagicDamageReduce;
        float less = Math.Clamp(attacker.GetEffectValue(AttackDamageReduce) + GetStatFloatValue(stat), 0f, DataManager.GetLimitSkillValue(stat));
        return less > 0f ? Math.Max(hit - Util.ToLong(hit * less), 1) : hit;
    }

    float GetCriticalRate(Unit struck) =>
        Math.Clamp(GetStatFloatValue(Critical) - struck.GetStatFloatValue(Tough), 0f, DataManager.GetLimitSkillValue(Critical));

    void CountInDamageMeter(Unit attacker, eDamageType damageType, long total)
    {
        bool counts = game.Kind.Has(eBattleTrait.Members) ? attacker.IsAlly() : attacker.IsMine();
        if (counts && attacker.characterInfo is { } hero)
            DPSManager.Instance.AddDamage(game.GetCurrentGameType(), hero, damageType, total);
    }

    void ShowHit()
    {
        SetDamagedEffect(eColor.Red);
        hpBar.UpdateHPBar();
        hpBar.ShowHPBar(true);
    }

    /// <summary>In the great battles of the world map the numbers of the allies' heroes would hide the player's own.</summary>
    void ShowCombatText(Unit attacker, eCombatTextType textType, eDamageType damageType, long amount)
    {
        if (attacker.IsAlly() && game.GetCurrentGameType() == eGameType.WorldMapDungeon && !attacker.IsMine())
            return;
        CombatTextManager.Instance.Show(textType, damageType, this, amount);
    }
}
