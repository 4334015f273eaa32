/*
 * Up to Trinket, each value is one above its eEquipSlotType slot; Ring serves two slots.
 */
namespace Vellicor.Game;

public enum eEquipmentType
{
    None = 0,
    Weapon = 1,
    Helmet = 2,
    Armor = 3,
    Pants = 4,
    Boots = 5,
    Glove = 6,
    Necklace = 7,
    Trinket = 8,
    Ring = 9,
}
