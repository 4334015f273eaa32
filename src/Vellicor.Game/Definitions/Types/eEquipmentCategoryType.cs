/*
 * Groups equipment coarsely; without a None member, an unset value means Weapon.
 */
namespace Vellicor.Game;

public enum eEquipmentCategoryType
{
    Weapon = 0,
    Armor = 1,
    Accessory = 2,
}
