/*
 * Scenes that a version request can name; one that sets none says Start.
 */
namespace Vellicor.Protocol;

public enum eSCENE
{
    Start = 0,
    Game = 1,
    Bridge = 2,
}
