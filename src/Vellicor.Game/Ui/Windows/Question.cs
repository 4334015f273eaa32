namespace Vellicor.Game;

/// <summary>Asks the player for confirmation before something is done.</summary>
public sealed class Question : iMessageBox
{
    readonly Action confirmed;

    Question(Action confirmed) => this.confirmed = confirmed;

    /// <param name="text">The question in the player's language.</param>
    /// <param name="confirmed">Called when the player agrees.</param>
    public static void Ask(string text, Action confirmed) =>
        MessageBoxManager.Instance.Show(new Question(confirmed), eMessageBoxType.SimpleConfirm, text);

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (result == eMessageBoxResult.Confirm)
            confirmed();
    }
}
