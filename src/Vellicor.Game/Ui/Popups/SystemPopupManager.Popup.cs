using static Vellicor.Protocol.eSystemPopupType;

namespace Vellicor.Game;

/// <summary>Notices of the server: a banner for what can wait, a popup above all else for what can't.</summary>
public sealed partial class SystemPopupManager
{
    SystemPopup? systemPopup;
    /// <summary>The heartbeat's last answer when the popup opened.</summary>
    CheckConnectClass? knownAnswer;

    /// <summary>Leads a notice to the banner or the popup. One popup at a time: further ones are dropped.</summary>
    void Route(SystemNotice notice)
    {
        switch (notice.Kind)
        {
            case Custom or Notice or ShallUpdate or NewDownload or PrepareServerMaintance:
                if (GameManager.inited)
                    SystemMessage.Instance.Show(notice);
                break;
            case RetryConnectToServer or CriticalError:
                break;
            case > None and < Max:
                if (!isShow)
                    ShowPopup(notice);
                break;
            default:
                Log.Warning($"The server sends a notice of an unknown kind, {(int)notice.Kind}; it is ignored.");
                break;
        }
    }

    public void ShowPopup(SystemNotice notice)
    {
        if (isShow)
            return;
        SystemUtil.Instance.DeactivePowerSavingMode();
        World.FocusedField = null;
        World.Pointer.IgnoreRepeatedTouches();
        // Nothing is saved while a popup is open.
        if (notice.Kind == ServerMaintance && GameManager.inited)
            DataManager.Instance.SaveNow();
        World.Current.GetSharedState<Shared>().isShow = true;
        knownAnswer = lastRecvData;
        GameManager.Instance.SetPause(ePauseReason.System, pause: true);
        systemPopup = SystemPopup.Build(notice);
    }

    public void ClosePopup()
    {
        finishCheck = true;
        World.Current.GetSharedState<Shared>().isShow = false;
        GameManager.Instance.SetPause(ePauseReason.System, pause: false);
        if (systemPopup.Exists())
            systemPopup.Object.Destroy();
        systemPopup = null;
    }

    /// <summary>The server has answered since the popup opened, and no longer lets the player wait.</summary>
    internal bool IsServerBack() => lastRecvData is { } answer && answer != knownAnswer && answer.systemPopup != StandbyConnect;
}
