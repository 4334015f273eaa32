/*
 * Tells the kinds of weapon apart; None is the default value.
 */
namespace Vellicor.Game;

public enum eWeaponType
{
    None = 0,
    Sword = 1,
    Bow = 2,
    Staff = 3,
}
