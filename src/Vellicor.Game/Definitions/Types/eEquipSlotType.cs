/*
 * Numbers the equipment slots from 0, so Max equals their count, 10.
 */
namespace Vellicor.Game;

public enum eEquipSlotType
{
    Weapon = 0,
    Helmet = 1,
    Armor = 2,
    Pants = 3,
    Boots = 4,
    Glove = 5,
    Necklace = 6,
    Trinket = 7,
    Ring1 = 8,
    Ring2 = 9,
    Max = 10,
}
