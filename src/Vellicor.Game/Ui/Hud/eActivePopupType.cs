namespace Vellicor.Game;

/// <summary>What the back key closes.</summary>
public enum eActivePopupType
{
    None = 0,
    Popup = 1,
    MessageBox = 2,
}
