namespace Vellicor.Game;

/// <summary>Asks the player for confirmation before something is done.</summary>
public sealed class Question : iWindowListener
{
    readonly Action confirmed;

    Question(Action confirmed) => this.confirmed = confirmed;

    /// <param name="text">The question in the player's language.</param>
    /// <param name="confirmed">Called when the player agrees.</param>
    public static void Ask(string text, Action confirmed) =>
        WindowManager.Instance.Show(new Question(confirmed), eWindowType.SimpleConfirm, text);

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (result == eWindowResult.Confirm)
            confirmed();
    }
}
