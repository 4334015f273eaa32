namespace Vellicor.Game;

/// <summary>Asks for a yes before something is done.</summary>
public sealed class Question : iMessageBox
{
    readonly Action yes;

    Question(Action yes) => this.yes = yes;

    /// <param name="text">Already translated.</param>
    public static void Ask(string text, Action yes) => MessageBoxManager.Instance.Show(new Question(yes), eMessageBoxType.SimpleConfirm, text);

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (result == eMessageBoxResult.Confirm)
            yes();
    }
}
