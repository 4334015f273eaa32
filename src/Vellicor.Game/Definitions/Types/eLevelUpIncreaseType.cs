/*
 * Names the effect that a GrowthRule or LevelUpIncreaseInfo pairs with its maxValue.
 */
namespace Vellicor.Game;

/// <summary>The values that can grow with a skill's level.</summary>
public enum eLevelUpIncreaseType
{
    /// <summary>
    /// The value of an increaseType field that nobody has set.
    /// </summary>
    None = 0,
    StunDurationTimeIncrease = 1,
    DamageIncrease = 2,
    CoolTimeDecrease = 3,
    TargetCountIncrease = 4,
    SkillDurationTimeIncrease = 5,
    AttackSpeedIncrease = 6,
    MaxHPIncrease = 7,
    DamageDecrease = 8,
    AttackDamageReduce = 9,
    HealAmountIncrease = 10,
    HealAmountPercentIncrease = 11,
    EnemyHitRateReduce = 12,
    HPReduceRate = 13,
    DamageReflectRate = 14,
    HPSteelRate = 15,
    HitCriticalRateIncrease = 16,
    FixedDamage1Increase = 17,
    FixedDamage2Increase = 18,
    MagicDamageIncreaseDurationTimeIncrease = 19,
    EnemyHasteDecreaseDurationTimeIncrease = 20,
    /// <summary>
    /// This member and the next each name two effects, for which a GrowthRule has just one
    /// maxValue.
    /// </summary>
    DefenceAndCoolTimeReduce = 21,
    AttackAndDefenceIncrease = 22,
}
