namespace Vellicor.Game;

public enum eUnitState
{
    NONE = 0,
    IDLE = 1,
    PAUSE = 2,
    MOVE = 3,
    RETURN = 4,
    ATTACK = 5,
    ATTACKING = 6,
    DIE = 7,
    DEAD = 8,
    WAIT = 9,
    SKILL = 10,
    SKILL1 = 11,
    CASTING_SKILL1 = 12,
    SKILL2 = 13,
    CASTING_SKILL2 = 14,
    SKILL3 = 15,
    CASTING_SKILL3 = 16,
    MAX = 17,
}
