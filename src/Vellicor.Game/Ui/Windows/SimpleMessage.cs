namespace Vellicor.Game;

/// <summary>A text that the player answers. One opening gives one answer at most.</summary>
public abstract class SimpleMessage : Component, iShow<string>, iShow<string, string>
{
    MessageText message = null!;    // bound by Build
    KitButton buttonOK = null!;

    protected static SceneObject Build<T>(Action<Body>? addButtons = null) where T : SimpleMessage, new() => Kit.Window<T>("", (window, body) =>
    {
        window.message = body.Message(172f);
        addButtons?.Invoke(body);
        body.MainButton("확인", window.OnClick_OK, button => window.buttonOK = button);
    });

    /// <param name="message">Already translated.</param>
    public void Show(string message) => Show(message, Locale.Text("확인"));

    /// <param name="ok">What the button does, where "OK" doesn't say it; already translated.</param>
    public virtual void Show(string message, string ok)
    {
        this.message.Text = message;
        buttonOK.Caption!.Text = ok;
        buttonOK.IsEnabled = true;
    }

    public void OnClick_OK()
    {
        buttonOK.IsEnabled = false;
        MessageBoxManager.Instance.OnClick_Confirm();
    }
}
