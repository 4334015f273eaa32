namespace Vellicor.Game;

/// <summary>What a unit is doing, or which of its clips is playing.</summary>
public enum eUnitState
{
    NONE = 0,
    IDLE = 1,
    PAUSE = 2,
    /// <summary>The unit runs to its target.</summary>
    MOVE = 3,
    /// <summary>The unit returns to its own position.</summary>
    RETURN = 4,
    /// <summary>The unit starts an attack in its next step.</summary>
    ATTACK = 5,
    /// <summary>The clip of the attack is playing.</summary>
    ATTACKING = 6,
    /// <summary>The unit has no health left, and fades away.</summary>
    DIE = 7,
    /// <summary>The unit is leaving the battlefield.</summary>
    DEAD = 8,
    WAIT = 9,
    /// <summary>The unit starts to cast a skill in its next step.</summary>
    SKILL = 10,
    SKILL1 = 11,
    CASTING_SKILL1 = 12,
    SKILL2 = 13,
    CASTING_SKILL2 = 14,
    SKILL3 = 15,
    CASTING_SKILL3 = 16,
    MAX = 17,
}
