/*
 * Numbers the regions by which WorldMapUI.ShowButtons chooses the visible buttons.
 */
namespace Vellicor.Game;

public enum eMapRegion
{
    Forest = 0,
    Island = 1,
    IceKingdom = 2,
    Hellfire = 3,
}
