namespace Vellicor.Game;

/// <summary>The kinds of things that the back key can close.</summary>
public enum eActivePopupType
{
    None = 0,
    Popup = 1,
    Window = 2,
}
