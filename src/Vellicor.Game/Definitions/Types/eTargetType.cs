/*
 * Names whom something is aimed at, keeping oneself apart from allies.
 */
namespace Vellicor.Game;

public enum eTargetType
{
    None = 0,
    Enemy = 1,
    Ally = 2,
    Self = 3,
}
