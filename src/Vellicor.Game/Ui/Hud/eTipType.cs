/*
 * Separates tips into two kinds whose numbers are fixed explicitly.
 */
namespace Vellicor.Game;

public enum eTipType
{
    Normal = 0,
    IslandHelp = 1,
}
