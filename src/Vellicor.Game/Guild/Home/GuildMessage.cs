namespace Vellicor.Game;

/// <summary>The master's message to the members, in a strip over the guild's yard. The strip shows one line of it. A touch shows or hides the rest.</summary>
public sealed class GuildMessage : Component
{
    /// <summary>Height of the strip while it shows only one line of the message.</summary>
    const float FoldedHeight = 30f;

    const float PaddingX = 16f, PaddingY = 5f;

    Panel panel = null!;    // assigned by Build
    Sprite background = null!;
    Label label = null!;
    bool isOpen;

    /// <summary>The message. The strip is hidden while this is empty.</summary>
    public string Text
    {
        set
        {
            Object.SetActive(value.Length > 0);
            label.Text = value;
            UpdateHeight();
        }
    }

    public static GuildMessage Build(SceneObject parent, float x, float y, float width)
    {
        Panel panel = Kit.Panel(parent, "message", new Rect(x, y, width, FoldedHeight));
        GuildMessage message = panel.Object.AddComponent<GuildMessage>();
        message.panel = panel;
        message.background = Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, FoldedHeight), "name plate");

        var textBox = new Rect(PaddingX, 0f, width - 2f * PaddingX, FoldedHeight);
        message.label = Kit.Label(panel.Object, textBox, "", Theme.Hint with { Color = Theme.Caption }, TextAlign.Centre);
        message.label.HasMarkup = false;    // the master writes the text

        panel.Object.AddComponent<Button>().Clicked = message.OnClick;
        return message;
    }

    void OnClick()
    {
        SoundManager.PlayButtonClick();
        isOpen = !isOpen;
        UpdateHeight();
    }

    void UpdateHeight()
    {
        label.Fit = isOpen ? TextFit.Wrap : TextFit.Shrink;
        float height = isOpen ? MathF.Max(FoldedHeight, label.TextSize.Y + 2f * PaddingY) : FoldedHeight;
        panel.Height = height;
        background.Height = height;
        label.Height = height - 1f;
    }
}
