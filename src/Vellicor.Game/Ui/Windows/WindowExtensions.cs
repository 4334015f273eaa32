namespace Vellicor.Game;

/// <summary>Adds a message text to a window, and changes the title and the height of a window after it was built.</summary>
static class WindowExtensions
{
    /// <summary>Adds a text whose content is set when the window opens.</summary>
    /// <param name="height">The reserved height. The window grows when a text needs more.</param>
    public static MessageText Message(this Body body, float height)
    {
        Label label = Kit.Label(body.Object, body.ReserveBox(height), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        return label.Object.AddComponent<MessageText>().Bind(body.Object, label);
    }

    /// <summary>Changes the title of a window.</summary>
    /// <param name="title">The new title in the player's language.</param>
    public static void SetTitle(this SceneObject window, string title) => window.FindChild("title")!.GetRequiredComponent<Label>().Text = title;

    /// <summary>Makes the window higher, or lower when the height is negative. Its centre stays where it is.</summary>
    public static void GrowWindow(this SceneObject window, float additionalHeight)
    {
        Sprite background = window.GetChild(0).GetRequiredComponent<Sprite>();
        window.GetRequiredComponent<Panel>().Height += additionalHeight;
        background.Height += additionalHeight;
        window.Y -= additionalHeight / 2f;
    }
}
