/*
 * Numbers the special abilities of items, from higher rates, skill levels and gold to health
 * recovery and ignored armour, with None as the enum's default value.
 */
namespace Vellicor.Protocol;

public enum eItemSpecialAbility
{
    None = 0,
    AllSkillLevelIncrease = 1,
    HPRecoveryWhenDamaged = 2,
    GoldIncreaseWhenStageClear = 3,
    StaminaRateIncrease = 4,
    PhysicsDefenceRateIncrease = 5,
    MagicDefenceRateIncrease = 6,
    EvadeRateIncrease = 7,
    ResistRateIncrease = 8,
    HitRateIncrease = 9,
    ToughRateIncrease = 10,
    PhysicsDamageReduceRateIncrease = 11,
    MagicDamageReduceRateIncrease = 12,
    IgnoreTargetArmor = 13,
    HPRecoveryWhenAttack = 14,
    AttackRateIncrease = 15,
    CriticalRateIncrease = 16,
}
