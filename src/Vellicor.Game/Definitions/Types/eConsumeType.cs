/*
 * Divides consumable items into kinds; None is the default value.
 */
namespace Vellicor.Game;

public enum eConsumeType
{
    None = 0,
    SpecialConsumeItem = 1,
    Potion = 2,
    MagicScroll = 3,
}
