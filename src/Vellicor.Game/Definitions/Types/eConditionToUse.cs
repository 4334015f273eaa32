/*
 * Says whether use requires a value below some limit, or nothing.
 */
namespace Vellicor.Game;

public enum eConditionToUse
{
    None = 0,
    BelowValue = 1,
}
