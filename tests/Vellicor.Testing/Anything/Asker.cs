using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>A room that asks the player something, whatever else is open. However the question ends, it hears of it, and once only.</summary>
sealed class Asker : iMessageBox
{
    readonly string question;
    int heard;

    public Asker(int number)
    {
        question = $"({number})";
        Windows.Show(this, eMessageBoxType.SimpleConfirm, question);
    }

    static MessageBoxManager Windows => MessageBoxManager.Instance;

    bool IsAsking => Windows.IsShowInAllMessageBox(eMessageBoxType.SimpleConfirm)
        && CanvasLayer.Get(eCanvasLayer.Windows).GetComponentsInChildren<Label>().Any(label => label.Text == question);

    /// <returns>Whether the question is still open.</returns>
    public bool Look()
    {
        bool isAsking = IsAsking;
        if (heard != (isAsking ? 0 : 1))
            throw new Trouble($"Who has asked something hears of the end: {heard} times, while the question is {(isAsking ? "open" : "gone")}.");
        return isAsking;
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => heard++;

    public void OnNoAnswer(eMessageBoxType messageBoxType) => heard++;
}
