/*
 * Tells whether a stat's number is whole or fractional, like statLongValue and statFloatValue.
 */
namespace Vellicor.Game;

public enum eStatValueType
{
    Long = 0,
    Float = 1,
}
