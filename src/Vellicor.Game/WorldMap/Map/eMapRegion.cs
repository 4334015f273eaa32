namespace Vellicor.Game;

/// <summary>The regions of the world map.</summary>
public enum eMapRegion
{
    Forest = 0,
    Island = 1,
    IceKingdom = 2,
    Hellfire = 3,
}
