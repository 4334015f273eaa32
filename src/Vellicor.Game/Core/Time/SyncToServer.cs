using System.Collections;

namespace Vellicor.Game;

/// <summary>The window that pauses the game until the server has answered with its time.</summary>
public sealed class SyncToServer : SingletonComponent<SyncToServer>, iShow
{
    /// <summary>Seconds after which the text gets another dot.</summary>
    const float DotTime = 0.3f;

    /// <summary>Seconds for which the window stays open after the answer, so that it can be read.</summary>
    const float CloseDelay = 0.7f;

    Label label = null!;    // assigned by Build
    string messageText = "";

    [Window(eWindowType.SyncToServer, IgnoresBackKey = true)]
    static SceneObject Build() => Kit.Window<SyncToServer>("", (window, body) =>
    {
        window.label = body.TranslatedLabel("서버와 동기화 중입니다.");
        window.messageText = window.label.Text;
    }, hasClose: false);

    public void Show()
    {
        GameManager.Instance.SetPause(ePauseReason.Sync, pause: true);
        StartRoutine(coShowDots());
    }

    /// <summary>Closes the window after a short delay.</summary>
    public void Close()
    {
        CancelDelayedCalls(CloseWhenOnTop);
        CallAfter(CloseDelay, CloseWhenOnTop);
    }

    /// <summary>Lets the game go on, however the window was closed.</summary>
    protected override void OnDeactivate() => GameManager.Instance.SetPause(ePauseReason.Sync, pause: false);

    /// <summary>Closes the window. If another window is open above it, tries again later.</summary>
    void CloseWhenOnTop()
    {
        if (WindowManager.Instance.IsTopWindow(eWindowType.SyncToServer))
            this.CloseContainingWindow(eWindowResult.Confirm);
        else if (WindowManager.Instance.IsWindowOpen(eWindowType.SyncToServer))
            CallAfter(CloseDelay, CloseWhenOnTop);
    }

    /// <summary>Shows one to three dots behind the text. Missing dots are drawn transparent, so that the centred text doesn't move.</summary>
    IEnumerator coShowDots()
    {
        const string transparent = "[FFFFFF00]";
        const string endOfColor = "[-]";
        string[] texts =
        [
            $"{messageText}{transparent}..{endOfColor}",
            $"{messageText}.{transparent}.{endOfColor}",
            $"{messageText}..",
        ];
        for (int i = 0; ; i = (i + 1) % texts.Length)
        {
            label.Text = texts[i];
            yield return Wait.Seconds(DotTime);
        }
    }
}
