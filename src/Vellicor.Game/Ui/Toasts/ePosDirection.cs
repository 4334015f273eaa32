namespace Vellicor.Game;

/// <summary>On which side of a thing its explanation stands.</summary>
public enum ePosDirection
{
    Auto = 0,
    Center = 1,
    Left = 2,
    Right = 3,
}
