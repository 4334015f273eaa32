/*
 * Sorts items by kind; without a None member, an unset value means Rune.
 */
namespace Vellicor.Game;

public enum eItemType
{
    Rune = 0,
    Equipment = 1,
    Material = 2,
    Consumable = 3,
    Artifact = 4,
    Jewel = 5,
}
