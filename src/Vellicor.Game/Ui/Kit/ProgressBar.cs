namespace Vellicor.Game;

/// <summary>A bar that fills from left to right. A text can be written over its middle if the bar is high enough.</summary>
public sealed class ProgressBar : Component
{
    /// <summary>From this height on, a bar has a frame. Lower bars look like the track of a slider.</summary>
    internal const float MinHeightWithFrame = 20f;

    Sprite track = null!, fill = null!;    // assigned by Build
    Label label = null!;

    /// <summary>Distance from the bar's edges to the filled part.</summary>
    float inset;

    /// <summary>How much of the bar is filled, from 0 to 1.</summary>
    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(value, 0f, 1f);
            RefreshFill();
        }
    }

    public string Text { get => label.Text; set => label.Text = value; }

    internal float Width
    {
        set
        {
            track.Width = value;
            label.Width = value;
            RefreshFill();
        }
    }

    internal static ProgressBar Build(SceneObject parent, Rect box)
    {
        const float insetOfThinBar = 1f, insetOfFramedBar = 4f, letterSizeRatio = 0.7f;
        bool isThin = box.Height < MinHeightWithFrame;
        Panel panel = Kit.Panel(parent, "progress", box);
        ProgressBar bar = panel.Object.AddComponent<ProgressBar>();
        bar.track = Kit.NineSlice(panel.Object, panel.Box, isThin ? "slider track" : "progress track");

        bar.inset = isThin ? insetOfThinBar : insetOfFramedBar;
        var emptyFillBox = new Rect(bar.inset, bar.inset, 0f, box.Height - 2f * bar.inset);
        bar.fill = Kit.NineSlice(panel.Object, emptyFillBox, isThin ? "slider fill" : "progress fill");

        float letterSize = Math.Clamp(box.Height * letterSizeRatio, Theme.Small.Size, Theme.Progress.Size);
        bar.label = Kit.Label(panel.Object, panel.Box, "", Theme.Progress with { Size = letterSize }, TextAlign.Centre);
        return bar;
    }

    void RefreshFill() => fill.Width = Value * (track.Width - 2f * inset);
}

public static partial class Kit
{
    public static ProgressBar ProgressBar(SceneObject parent, Rect box) => Game.ProgressBar.Build(parent, box);
}
