/*
 * Says how a target is picked; an unset value means the nearest enemy.
 */
namespace Vellicor.Game;

public enum eTargetingType
{
    NearestEnemy = 0,
    RandomEnemy = 1,
    MinHPRatioAlly = 2,
    Self = 3,
    RandomAlly = 4,
}
