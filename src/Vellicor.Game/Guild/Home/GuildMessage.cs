namespace Vellicor.Game;

/// <summary>What the master wrote for the members: one line over the yard, which a touch opens and closes.</summary>
public sealed class GuildMessage : Component
{
    const float Height = 30f, Padding = 16f;

    Panel panel = null!;    // bound by Build
    Sprite plate = null!;
    Label label = null!;
    bool isOpen;

    /// <summary>Nothing is seen while it is empty.</summary>
    public string Text
    {
        set
        {
            Object.SetActive(value.Length > 0);
            label.Text = value;
            Arrange();
        }
    }

    public static GuildMessage Build(SceneObject parent, float x, float y, float width)
    {
        Panel panel = Kit.Panel(parent, "message", new Rect(x, y, width, Height));
        GuildMessage message = panel.Object.AddComponent<GuildMessage>();
        message.panel = panel;
        message.plate = Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, Height), "name plate");
        message.label = Kit.Label(panel.Object, new Rect(Padding, 0f, width - 2f * Padding, Height),
            "", Theme.Hint with { Color = Theme.Caption }, TextAlign.Centre);
        message.label.HasMarkup = false;
        panel.Object.AddComponent<Button>().Clicked = message.OnClick;
        return message;
    }

    void OnClick()
    {
        SoundManager.PlayButtonClick();
        isOpen = !isOpen;
        Arrange();
    }

    void Arrange()
    {
        label.Fit = isOpen ? TextFit.Wrap : TextFit.Shrink;
        float height = isOpen ? MathF.Max(Height, label.TextSize.Y + 10f) : Height;
        (panel.Height, plate.Height, label.Height) = (height, height, height - 1f);
    }
}
