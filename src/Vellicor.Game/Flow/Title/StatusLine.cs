namespace Vellicor.Game;

/// <summary>What the title screen waits for, with dots that come and go.</summary>
public sealed class StatusLine : Component
{
    const float DotTime = 0.3f;
    const int MostDots = 2;

    Label label = null!;    // bound by Build
    string message = "";
    float sumTime;
    int dots;

    internal static StatusLine Build(SceneObject parent, Rect box, TextStyle style)
    {
        Label label = Kit.Raw(parent, box, "", style, TextAlign.Centre);
        StatusLine line = label.Object.Add<StatusLine>();
        line.label = label;
        return line;
    }

    public void Show(string message)
    {
        (this.message, dots, sumTime) = (message, 0, 0f);
        label.Text = message;
        Object.SetActive(true);
    }

    public void Hide() => Object.SetActive(false);

    protected override void OnFrame()
    {
        sumTime += FrameTime;
        if (sumTime < DotTime)
            return;
        sumTime = 0f;
        dots = dots == MostDots ? 0 : dots + 1;
        label.Text = message + new string('.', dots);
    }
}
