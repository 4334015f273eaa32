namespace Vellicor.Game;

/// <summary>Buttons of the main screen that can have a red dot. <see cref="UIManager.MarkedButtons"/> contains them.</summary>
public enum eMarkedButton
{
    Achievement = 0,
    Mail = 1,
}
