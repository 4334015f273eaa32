using System.Collections;

namespace Vellicor.Game;

/// <summary>The game waits behind this box until the server has told its time.</summary>
public sealed class SyncToServer : SingletonMono_Destroyable<SyncToServer>, iShow
{
    const float DotTime = 0.3f, CloseDelay = 0.7f;

    Label content = null!;    // bound by Build
    string orgContent = "";

    [Window(eMessageBoxType.SyncToServer, IgnoresBackKey = true)]
    static SceneObject Build() => Kit.Window<SyncToServer>("", (window, body) =>
    {
        window.content = body.TranslatedLabel("서버와 동기화 중 입니다.");
        window.orgContent = window.content.Text;
    }, hasClose: false);

    public void Show()
    {
        GameManager.Instance.SetPause(ePauseReason.Sync, pause: true);
        StartRoutine(coShowDots());
    }

    /// <summary>The box stays a moment longer, so that it can be read.</summary>
    public void Close()
    {
        CancelDelayedCalls(DoClose);
        CallAfter(CloseDelay, DoClose);
    }

    /// <summary>However the box was closed, the game goes on.</summary>
    protected override void OnDeactivate() => GameManager.Instance.SetPause(ePauseReason.Sync, pause: false);

    /// <summary>Another window that lies above is closed by the player first.</summary>
    void DoClose()
    {
        if (MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SyncToServer))
            this.CloseContainingWindow(eMessageBoxResult.Confirm);
        else if (MessageBoxManager.Instance.IsShowInAllMessageBox(eMessageBoxType.SyncToServer))
            CallAfter(CloseDelay, DoClose);
    }

    /// <summary>Dots that aren't there yet are clear, so that the text stays in its place.</summary>
    IEnumerator coShowDots()
    {
        string[] steps = [$"{orgContent}[FFFFFF00]..[-]", $"{orgContent}.[FFFFFF00].[-]", $"{orgContent}.."];
        for (int step = 0; ; step = (step + 1) % steps.Length)
        {
            content.Text = steps[step];
            yield return Wait.Seconds(DotTime);
        }
    }
}
