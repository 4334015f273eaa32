namespace Vellicor.Game;

/// <summary>The side on which the speaker stands.</summary>
public enum eDialogDirection
{
    LEFT = 0,
    RIGHT = 1,
}
