namespace Vellicor.Game;

/// <summary>On which side of the field the speaker stands.</summary>
public enum eDialogDirection
{
    LEFT = 0,
    RIGHT = 1,
}
