using static Vellicor.Game.eDamageType;
using static Vellicor.Game.eSkillEffectType;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>This part of the class calculates the effect of hits on a unit.</summary>
public abstract partial class Unit
{
    /// <summary>The highest ratio of a target's armour that gear can ignore.</summary>
    const float MaxIgnoredArmor = 0.8f;

    /// <summary>
    /// The value of <c>ignoredArmorRatio</c> for a usual hit, which ignores none of the target's armour. This value is an exception: 0.9, for example, means
    /// that the hit ignores 90 % of the armour.
    /// </summary>
    internal const float IgnoresNoArmor = 1f;

    const float MaxEvasion = 0.8f;

    /// <summary>The part of a hero's armour that counts when the hero is hit, as a ratio. The rest is always ignored.</summary>
    internal const float HeroArmorRatio = 1f - MaxIgnoredArmor;

    /// <summary>The lowest ratio of the attacker's damage that a target takes, however strong its armour is.</summary>
    internal const float MinDamageRatio = 0.05f;

    /// <summary>A critical hit adds this multiple of the damage: 2 adds 200 %. The attacker's stat for critical damage is added to this number.</summary>
    internal const float BaseCriticalBonus = 2f;

    /// <summary>Hits or heals this unit. The hit has none of the additional effects that a skill can have, such as a heal for the attacker.</summary>
    public void ReceiveHitOrHeal(Unit? attacker, eDamageType damageType, long damage) =>
        ReceiveHitOrHeal(attacker, damageType, damage, eSkillEffectType.None, skillEffectValue: 0f, ignoredArmorRatio: IgnoresNoArmor, fixedDamageRatio: 0f);

    /// <summary>Hits or heals this unit.</summary>
    /// <param name="skillEffectType">A further effect of the hit: LastHit doubles the damage to weak targets, and HPSteel heals the attacker.</param>
    /// <param name="ignoredArmorRatio">The ratio of the target's armour that the hit ignores, or <see cref="IgnoresNoArmor"/>.</param>
    /// <param name="fixedDamageRatio">The ratio of this unit's health that is lost in addition.</param>
    public void ReceiveHitOrHeal(Unit? attacker, eDamageType damageType, long damage,
        eSkillEffectType skillEffectType, float skillEffectValue, float ignoredArmorRatio, float fixedDamageRatio)
    {
        if (attacker is null || attacker.IsDead())
            return;
        if (damageType == Heal)
            ReceiveHeal(attacker, damage);
        else if (damageType == eDamageType.None)
            ShowCombatText(attacker, eCombatTextType.NormalDamage, damageType, damage);
        else if (!IsInvincible(damageType))
            ReceiveHit(attacker, damageType, damage, skillEffectType, skillEffectValue, ignoredArmorRatio, fixedDamageRatio);
    }

    void ReceiveHit(Unit attacker, eDamageType damageType, long damage, eSkillEffectType skillEffectType,
        float skillEffectValue, float ignoredArmorRatio, float fixedDamageRatio)
    {
        if (IsInRaid() && target is null && attacker.IsEnemy())
            SetTarget(attacker, replacesLivingTarget: false);
        long escalatedDamage = Escalate(attacker, damage);
        if (RollsMiss(attacker))
        {
            ShowCombatText(attacker, eCombatTextType.Evade, damageType, escalatedDamage);
            return;
        }

        long hitDamage = CalculateHitDamage(attacker, damageType, escalatedDamage, ignoredArmorRatio, out bool isCritical);
        bool isLastHit = skillEffectType == LastHit && GetHPRatio() < skillEffectValue;
        if (isLastHit)
            hitDamage = SaturatingMath.Multiply(hitDamage, 2);

        // A unit can't lose more health than it has. For a training dummy there is no limit, so that the player sees the whole damage.
        long maxDamage = IsDummy ? long.MaxValue : curHP;
        hitDamage = Math.Min(hitDamage, maxDamage);
        if (hitDamage <= 0)
            return;
        // The least damage of the hit, however strong the armour is. It is a ratio of the original damage, before Escalate has increased it.
        long minDamage = Util.ToLong(damage * MinDamageRatio);
        hitDamage = Math.Min(Math.Max(hitDamage, minDamage), maxDamage);

        long fixedDamage = fixedDamageRatio > 0f ? Util.ToLong(curHP * fixedDamageRatio) : 0;
        long totalDamage = SaturatingMath.Add(hitDamage, fixedDamage);
        LoseHealth(totalDamage);

        RecoverAfterHit(attacker);
        if (damageType == PhysicsDamage)
            totalDamage = ReflectPhysicalDamage(attacker, totalDamage);
        if (totalDamage == 0)
            return;

        if (damageType == PhysicsDamage && attacker.HasEffect(RageOfBlood))
            HealRagingAttacker(attacker, totalDamage);
        if (skillEffectType == HPSteel)
            attacker.HealSelf(Util.ToLong(totalDamage * skillEffectValue));

        CountInDamageMeter(attacker, damageType, totalDamage);
        ShowHit();
        figure.PlayHitReaction(attacker, isCritical);
        eCombatTextType textType = isCritical ? eCombatTextType.CriticalDamage : eCombatTextType.NormalDamage;
        ShowCombatText(attacker, textType, damageType, totalDamage);
    }

    /// <summary>
    /// Calculates a hit on this unit from the attacker's damage: with artifacts, armour and reductions, and with the bonus of a critical hit.
    /// </summary>
    long CalculateHitDamage(Unit attacker, eDamageType damageType, long damage, float ignoredArmorRatio, out bool isCritical)
    {
        long hitDamage = attacker.AddArtifactBonus(Math.Max(damage, 1));
        hitDamage = SubtractCountedArmor(attacker, damageType, hitDamage, ignoredArmorRatio);
        bool isMagic = damageType == MagicDamage;
        if (isMagic && hitDamage > 0)
            hitDamage = AddElectricityBonus(hitDamage);
        hitDamage = SubtractDamageReduction(attacker, damageType, Math.Max(hitDamage, 1));

        isCritical = attacker.GetCriticalRate(this) > World.Random.Value;
        if (isCritical)
            hitDamage = SaturatingMath.AddRatio(hitDamage, attacker.GetStatFloatValue(CriticalDamage) + BaseCriticalBonus);
        return hitDamage;
    }

    bool IsInvincible(eDamageType damageType)
    {
        if (!HasEffects)
            return false;
        return HasEffect(InvincibleAll) || HasEffect(damageType == PhysicsDamage ? InvinciblePhysics : InvincibleMagic);
    }

    /// <summary>Decides by chance whether a hit misses this unit, because of smoke or because the unit evades it.</summary>
    bool RollsMiss(Unit attacker)
    {
        float missRateInSmoke = BulletManager.Instance.GetEffectAreaValue(this, AllDamageHitRateReduce);
        return missRateInSmoke > World.Random.Value || RollsEvasion(attacker);
    }

    /// <summary>Decides by chance whether this unit evades a hit of the attacker.</summary>
    bool RollsEvasion(Unit attacker)
    {
        float evadeRate = GetStatFloatValue(Evade) + attacker.GetEffectPercentAsRatio(HitRateReduce);
        evadeRate = Math.Clamp(evadeRate, 0f, DataManager.GetMaxRate(Evade));
        float hitRate = attacker.GetEffectValue(HitCritical) + attacker.GetStatFloatValue(Hit);
        hitRate = Math.Clamp(hitRate, 0f, DataManager.GetMaxRate(Hit));
        return Math.Clamp(evadeRate - hitRate, 0f, MaxEvasion) > World.Random.Value;
    }

    /// <summary>Increases the damage of this hero by the player's artifacts. They only help on the stage ladder and in training.</summary>
    long AddArtifactBonus(long damage)
    {
        if (!IsAlly() || !game.Kind.Has(eBattleTrait.FollowsLadderRules))
            return damage;
        eArtifactAbilityType ability = GetJob() switch
        {
            eUnitJob.WarriorTanker or eUnitJob.Knight or eUnitJob.WarriorDealer or eUnitJob.Assassin => eArtifactAbilityType.MeleeAttackIncrease,
            eUnitJob.Range => eArtifactAbilityType.RangeAttackIncrease,
            _ => eArtifactAbilityType.MageAttackIncrease,
        };
        float bonusRatio = DataManager.Instance.userData.userArtifactData.GetAbilityValue(ability);
        return Util.ToLong(damage + damage * bonusRatio);
    }

    /// <summary>Subtracts the part of this unit's armour that the hit doesn't ignore. The result can be negative.</summary>
    long SubtractCountedArmor(Unit attacker, eDamageType damageType, long hitDamage, float ignoredArmorRatio)
    {
        float countedArmorRatio = ignoredArmorRatio == IgnoresNoArmor ? 1f : 1f - ignoredArmorRatio;
        if (hero is not null)
            countedArmorRatio *= HeroArmorRatio;
        float ignoredByGear = attacker.statCache?.IgnoredArmor ?? 0f;
        countedArmorRatio *= 1f - Math.Clamp(ignoredByGear, 0f, MaxIgnoredArmor);

        long armor = GetStatLongValue(damageType == PhysicsDamage ? Defence : MagicDefence);
        return Util.ToLong(hitDamage - countedArmorRatio * armor);
    }

    /// <summary>Increases a magic hit while this unit is charged with electricity.</summary>
    long AddElectricityBonus(long hitDamage)
    {
        float percent = GetEffectValue(MagicDamageRateIncrease);
        return percent != 0f ? SaturatingMath.Add(hitDamage, Util.ToLong(hitDamage * percent * 0.01f)) : hitDamage;
    }

    /// <summary>Reduces the damage by this unit's rate of damage reduction, and by the debuffs of the attacker.</summary>
    long SubtractDamageReduction(Unit attacker, eDamageType damageType, long hitDamage)
    {
        eStatType stat = damageType == PhysicsDamage ? DamageReduce : MagicDamageReduce;
        float reduction = attacker.GetEffectValue(AttackDamageReduce) + GetStatFloatValue(stat);
        reduction = Math.Clamp(reduction, 0f, DataManager.GetMaxRate(stat));
        return reduction > 0f ? Math.Max(hitDamage - Util.ToLong(hitDamage * reduction), 1) : hitDamage;
    }

    float GetCriticalRate(Unit target) =>
        Math.Clamp(GetStatFloatValue(Critical) - target.GetStatFloatValue(Tough), 0f, DataManager.GetMaxRate(Critical));

    void CountInDamageMeter(Unit attacker, eDamageType damageType, long damage)
    {
        bool isCounted = game.Kind.Has(eBattleTrait.WithGuildMembers) ? attacker.IsAlly() : attacker.IsMine();
        if (isCounted && attacker.hero is not null)
            DPSManager.Instance.AddDamage(game.GetCurrentGameType(), attacker.hero, damageType, damage);
    }

    void ShowHit()
    {
        Flash(eColor.Red);
        hpBar.UpdateHPBar();
        hpBar.ShowHPBar(true);
    }

    /// <summary>
    /// Shows the amount of a hit or a heal over this unit. In the dungeons of the world map, it isn't shown for hits of friends' heroes, because so many
    /// numbers couldn't be read.
    /// </summary>
    void ShowCombatText(Unit attacker, eCombatTextType textType, eDamageType damageType, long amount)
    {
        bool isHeroOfFriend = attacker.IsAlly() && !attacker.IsMine();
        if (isHeroOfFriend && game.GetCurrentGameType() == eGameType.WorldMapDungeon)
            return;
        CombatTextManager.Instance.Show(textType, damageType, this, amount);
    }
}
