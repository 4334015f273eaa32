/*
 * Tells four kinds of message apart, with fixed values 0 to 3.
 */
namespace Vellicor.Game;

public enum eToastType
{
    NormalMessage = 0,
    CenterMessage = 1,
    EventMessage = 2,
    WorldMapMessage = 3,
}
