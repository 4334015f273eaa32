namespace Vellicor.Game;

/// <summary>The line of the title screen that says what the game waits for, with animated dots.</summary>
public sealed class StatusLine : Component
{
    readonly WaitingDots dots = new(maxDots: 2);
    Label label = null!;    // assigned by Build
    string message = "";

    internal static StatusLine Build(SceneObject parent, Rect box, TextStyle style)
    {
        Label label = Kit.Label(parent, box, "", style, TextAlign.Centre);
        StatusLine line = label.Object.AddComponent<StatusLine>();
        line.label = label;
        return line;
    }

    /// <param name="koreanText">The Korean text of the message.</param>
    public void Show(string koreanText)
    {
        message = Locale.Text(koreanText);
        label.Text = message;
        dots.Restart();
        Object.SetActive(true);
    }

    public void Hide() => Object.SetActive(false);

    protected override void OnFrame()
    {
        if (dots.TryAddDot(FrameTime))
            label.Text = message + dots.Text;
    }
}
