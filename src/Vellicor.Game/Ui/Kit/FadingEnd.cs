namespace Vellicor.Game;

/// <summary>Fades out the right end of a horizontally scrolling panel while there is more content beyond it.</summary>
public sealed class FadingEnd : Component
{
    const float Width = 36f;

    Sprite fade = null!;    // assigned by Build

    public static void Build(ScrollPanel scrollPanel, Color background)
    {
        Panel view = scrollPanel.Object.GetRequiredComponent<Panel>();
        var box = new Rect(scrollPanel.Object.X + view.Width - Width, scrollPanel.Object.Y, Width, view.Height);
        FadingEnd end = scrollPanel.Object.AddComponent<FadingEnd>();
        end.fade = Kit.Picture(scrollPanel.Object.Parent!, box, Kit.Atlas, "fade right");
        end.fade.Color = background;
    }

    protected override void OnFrame()
    {
        ScrollPanel scrollPanel = Object.GetRequiredComponent<ScrollPanel>();
        bool hasMore = scrollPanel.Offset < scrollPanel.MaxOffset - 1f;
        fade.Object.SetActive(hasMore);
    }
}
