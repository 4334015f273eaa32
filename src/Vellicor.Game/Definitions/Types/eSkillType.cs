/*
 * Divides skills into active, passive and effect kinds; an unset value means Active.
 */
namespace Vellicor.Game;

public enum eSkillType
{
    Active = 0,
    ActiveDebuff = 1,
    Passive = 2,
    Buff = 3,
    Debuff = 4,
    ActiveStand = 5,
}
