namespace Vellicor.Game;

/// <summary>The colours in which a unit can flash.</summary>
public enum eColor
{
    White = 0,
    Red = 1,
    Green = 2,
    Yellow = 3,
}
