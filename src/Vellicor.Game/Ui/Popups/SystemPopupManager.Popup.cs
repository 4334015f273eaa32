using static Vellicor.Protocol.eSystemPopupType;

namespace Vellicor.Game;

/// <summary>Shows notices from the server: urgent ones in a popup above all windows, the others as a line on the main screen.</summary>
public sealed partial class SystemPopupManager
{
    SystemPopup? systemPopup;

    /// <summary>The server's latest answer when the popup opened. As soon as there is another one, the server has answered again.</summary>
    CheckConnectClass? outdatedAnswer;

    /// <summary>
    /// Shows a notice from the server. Its kind decides whether it appears as a line or as a popup. While a popup is open, notices that need a popup are
    /// ignored.
    /// </summary>
    void ShowNotice(SystemNotice notice)
    {
        bool isKnownKind = notice.Kind is > None and < Max;
        if (!isKnownKind)
        {
            Log.Warning($"The server sends a notice of an unknown kind, {(int)notice.Kind}; it is ignored.");
            return;
        }

        bool isNeverShown = notice.Kind is RetryConnectToServer or CriticalError;
        if (isNeverShown)
            return;

        bool canPlayerGoOn = notice.Kind is Custom or Notice or ShallUpdate or NewDownload or PrepareServerMaintance;
        if (!canPlayerGoOn)
            ShowPopup(notice);
        else if (GameManager.HasGameBegun)
            SystemMessage.Instance.Show(notice);
    }

    public void ShowPopup(SystemNotice notice)
    {
        if (IsShown())
            return;
        PowerSavingManager.Instance.StopPowerSaving();
        World.FocusedField = null;
        World.Pointer.IgnoreRepeatedTouches();

        // Before a maintenance the game is saved now, because it can't be saved while the popup is open.
        if (notice.Kind == ServerMaintance && GameManager.HasGameBegun)
            DataManager.Instance.SaveNow();

        World.Current.GetSharedState<PopupState>().isShown = true;
        outdatedAnswer = latestAnswer;
        GameManager.Instance.SetPause(ePauseReason.System, pause: true);
        systemPopup = SystemPopup.Build(notice);
    }

    public void ClosePopup()
    {
        IsPlayingAllowed = true;
        World.Current.GetSharedState<PopupState>().isShown = false;
        GameManager.Instance.SetPause(ePauseReason.System, pause: false);
        if (systemPopup.Exists())
            systemPopup.Object.Destroy();
        systemPopup = null;
    }

    /// <summary>Whether the server has answered since the popup opened, and its answer doesn't put the player into a queue.</summary>
    internal bool IsServerBack()
    {
        bool hasAnswered = latestAnswer is not null && latestAnswer != outdatedAnswer;
        return hasAnswered && latestAnswer!.systemPopup != StandbyConnect;
    }
}
