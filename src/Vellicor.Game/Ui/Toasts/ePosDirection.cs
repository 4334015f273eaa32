namespace Vellicor.Game;

/// <summary>The side of an object on which its tooltip appears.</summary>
public enum ePosDirection
{
    Auto = 0,
    Center = 1,
    Left = 2,
    Right = 3,
}
