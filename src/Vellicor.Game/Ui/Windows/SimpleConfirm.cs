namespace Vellicor.Game;

/// <summary>A question with yes and no. The game waits for the answer.</summary>
public sealed class SimpleConfirm : Component, iShow<string>
{
    MessageText message = null!;    // bound by Build
    KitButton buttonOK = null!;

    [Window(eMessageBoxType.SimpleConfirm)]
    public static SceneObject Build() => Kit.Window<SimpleConfirm>("", (window, body) =>
    {
        window.message = body.Message(172f);
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
        body.MainButton("확인", window.OnClick_OK, button => window.buttonOK = button);
    });

    /// <param name="message">Already translated.</param>
    public void Show(string message)
    {
        GameManager.Instance.SetPause(ePauseReason.Window, pause: true);
        this.message.Text = message;
        buttonOK.IsEnabled = true;
    }

    public void OnClick_OK()
    {
        buttonOK.IsEnabled = false;
        MessageBoxManager.Instance.OnClick_Confirm();
    }
}
