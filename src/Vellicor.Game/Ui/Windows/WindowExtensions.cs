namespace Vellicor.Game;

static class WindowExtensions
{
    /// <summary>Room for a text in the middle of the window.</summary>
    public static MessageText Message(this Body body, float height)
    {
        Label label = Kit.Label(body.Object, body.TakeHeight(height), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        return label.Object.Add<MessageText>().Bind(body.Object, label);
    }

    /// <summary>For windows whose title depends on what they show; already translated.</summary>
    public static void SetTitle(this SceneObject window, string title) => window.Find("title")!.Need<Label>().Text = title;

    /// <summary>Makes the window so much higher, or lower, around its middle.</summary>
    public static void GrowWindow(this SceneObject window, float more)
    {
        window.Need<Panel>().Height += more;
        window.Child(0).Need<Sprite>().Height += more;
        window.Y -= more / 2f;
    }
}
