namespace Vellicor.Game;

/// <summary>What is open above the main screen.</summary>
public enum eActivePopupType
{
    None = 0,
    Popup = 1,
    Window = 2,
}
