namespace Vellicor.Game;

/// <summary>A window with a text and an "OK" button. A second click on the button does nothing.</summary>
public abstract class SimpleMessage : Component, iShow<string>, iShow<string, string>
{
    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    MessageText messageText = null!;
    KitButton okButton = null!;

    protected static SceneObject Build<T>(Action<Body>? addButtons = null) where T : SimpleMessage, new() => Kit.Window<T>("", (window, body) =>
    {
        const float reservedTextHeight = 172f;
        window.messageText = body.Message(reservedTextHeight);
        addButtons?.Invoke(body);
        window.okButton = body.MainButton("확인", window.OnClick_OK);
    });

    /// <param name="message">The text in the player's language.</param>
    public void Show(string message) => Show(message, Locale.Text("확인"));

    /// <param name="message">The text in the player's language.</param>
    /// <param name="ok">The caption of the "OK" button in the player's language.</param>
    public virtual void Show(string message, string ok)
    {
        messageText.Text = message;
        okButton.Caption!.Text = ok;
        okButton.IsEnabled = true;
    }

    public void OnClick_OK()
    {
        okButton.IsEnabled = false;
        WindowManager.Instance.OnClick_Confirm();
    }
}
