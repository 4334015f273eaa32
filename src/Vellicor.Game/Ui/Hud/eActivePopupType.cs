namespace Vellicor.Game;

/// <summary>What is open above the main screen, and is closed by the back key.</summary>
public enum eActivePopupType
{
    None = 0,
    Popup = 1,
    Window = 2,
}
