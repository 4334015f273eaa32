namespace Vellicor.Game;

/// <summary>The icons beside the main screen that carry a mark for something new.</summary>
public enum eMarkedButton
{
    Achievement = 0,
    Mail = 1,
}
