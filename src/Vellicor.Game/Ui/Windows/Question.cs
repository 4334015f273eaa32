namespace Vellicor.Game;

/// <summary>Asks the player for confirmation before something is done.</summary>
public sealed class Question : iWindowListener
{
    readonly Action onConfirmed;

    Question(Action onConfirmed) => this.onConfirmed = onConfirmed;

    /// <param name="text">The question in the player's language.</param>
    /// <param name="onConfirmed">Called when the player agrees.</param>
    public static void Ask(string text, Action onConfirmed) =>
        WindowManager.Instance.Show(new Question(onConfirmed), eWindowType.SimpleConfirm, text);

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (result == eWindowResult.Confirm)
            onConfirmed();
    }
}
