using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>A question to the player that appears whatever else is open. However it ends, the one who has asked must be told exactly once.</summary>
sealed class OpenQuestion : iWindowListener
{
    readonly string text;
    int notificationCount;

    /// <param name="number">A number that distinguishes this question from others.</param>
    public OpenQuestion(int number)
    {
        text = $"({number})";
        WindowManager.Instance.Show(this, eWindowType.SimpleConfirm, text);
    }

    /// <summary>Fails when the question has closed without a notification, or when there were too many notifications.</summary>
    /// <returns>Whether the question is still open.</returns>
    public bool Check()
    {
        bool isOpen = IsOpen();
        int expectedCount = isOpen ? 0 : 1;
        if (notificationCount != expectedCount)
            throw new GameFaultException($"Who has asked a question was told {notificationCount} times of its end: it is {(isOpen ? "open" : "closed")}.");
        return isOpen;
    }

    bool IsOpen()
    {
        if (!WindowManager.Instance.IsWindowOpen(eWindowType.SimpleConfirm))
            return false;
        IEnumerable<Label> labels = CanvasLayer.Get(eCanvasLayer.Windows).GetComponentsInChildren<Label>();
        return labels.Any(label => label.Text == text);
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => notificationCount++;

    public void OnNoAnswer(eWindowType windowType) => notificationCount++;
}
