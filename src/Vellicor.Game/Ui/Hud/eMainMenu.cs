namespace Vellicor.Game;

/// <summary>The tabs of the main screen, from left to right.</summary>
public enum eMainMenu
{
    WorldMap = 0,
    Hero = 1,
    Quest = 2,
    Inventory = 3,
    Artifact = 4,
    PvP = 5,
    Store = 6,
    Max = 7,
}
