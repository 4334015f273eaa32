/*
 * Names the atlases and numbers them without gaps, because GetAtlas uses the values as array
 * indexes.
 */
namespace Vellicor.Game;

public enum eAtlasType
{
    None = 0,
    UIIcon = 1,
    ShopIcon = 2,
    SpellIcon1 = 3,
    SpellIcon2 = 4,
    Island = 5,
    ItemIcon = 6,
}
