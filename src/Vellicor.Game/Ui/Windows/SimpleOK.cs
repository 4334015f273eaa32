namespace Vellicor.Game;

/// <summary>Something to read.</summary>
public sealed class SimpleOK : Component, iShow<string>
{
    MessageText message = null!;    // bound by Build
    KitButton buttonOK = null!;

    [Window(eMessageBoxType.SimpleOK)]
    public static SceneObject Build() => Kit.Window<SimpleOK>("", (window, body) =>
    {
        window.message = body.Message(172f);
        body.MainButton("확인", window.OnClick_OK, button => window.buttonOK = button);
    });

    /// <param name="message">Already translated.</param>
    public void Show(string message)
    {
        this.message.Text = message;
        buttonOK.IsEnabled = true;
    }

    public void OnClick_OK()
    {
        buttonOK.IsEnabled = false;
        MessageBoxManager.Instance.OnClick_Confirm();
    }
}
