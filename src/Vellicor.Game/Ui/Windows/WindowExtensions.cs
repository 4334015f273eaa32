namespace Vellicor.Game;

static class WindowExtensions
{
    /// <summary>Room for a text in the middle of the window.</summary>
    public static MessageText Message(this Body body, float height)
    {
        Label label = Kit.Label(body.Object, body.TakeHeight(height), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        return label.Object.AddComponent<MessageText>().Bind(body.Object, label);
    }

    /// <summary>For windows whose title depends on what they show; already translated.</summary>
    public static void SetTitle(this SceneObject window, string title) => window.FindChild("title")!.GetRequiredComponent<Label>().Text = title;

    /// <summary>Makes the window so much higher, or lower, around its middle.</summary>
    public static void GrowWindow(this SceneObject window, float more)
    {
        window.GetRequiredComponent<Panel>().Height += more;
        window.GetChild(0).GetRequiredComponent<Sprite>().Height += more;
        window.Y -= more / 2f;
    }
}
