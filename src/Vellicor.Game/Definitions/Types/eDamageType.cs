/*
 * Separates physical from magic damage, and counts healing as a kind too.
 */
namespace Vellicor.Game;

public enum eDamageType
{
    None = 0,
    PhysicsDamage = 1,
    MagicDamage = 2,
    Heal = 3,
}
