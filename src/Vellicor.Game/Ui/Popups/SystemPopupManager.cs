namespace Vellicor.Game;

public sealed partial class SystemPopupManager
{
    sealed class PopupState
    {
        public bool isShown;
    }

    /// <summary>Whether a popup is open. The game is paused until the popup closes.</summary>
    public static bool IsShown() => World.Current.GetSharedState<PopupState>().isShown;

    /// <summary>Shows a notice from the server. Its kind decides whether it appears as a line or as a popup.</summary>
    public void Show(eSystemPopupType popup, string title, string content, string button, string startTime, string finishTime) =>
        ShowNotice(new SystemNotice(popup, title, content, button, startTime, finishTime));
}
