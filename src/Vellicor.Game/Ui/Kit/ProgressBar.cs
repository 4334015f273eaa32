namespace Vellicor.Game;

/// <summary>Shows a share, with a text over it if there is room.</summary>
public sealed class ProgressBar : Component
{
    Sprite fill = null!;    // bound by Bind
    Label label = null!;
    float width;

    /// <summary>0 to 1.</summary>
    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(value, 0f, 1f);
            fill.Width = field * width;
        }
    }

    public string Text { get => label.Text; set => label.Text = value; }

    internal void Bind(Sprite fill, float width, Label label)
    {
        (this.fill, this.width, this.label) = (fill, width, label);
        Value = 0f;
    }
}

/// <summary>A number or letter on a red disc; nothing when there is nothing to say.</summary>
public sealed class Badge : Component
{
    Sprite disc = null!;    // bound by Bind
    Label label = null!;
    bool isResting;

    /// <summary>Isn't seen, whatever there is to say.</summary>
    public bool IsResting
    {
        set
        {
            isResting = value;
            Show(label.Text);
        }
    }

    public void Show(string text)
    {
        Object.SetActive(text.Length > 0 && !isResting);
        label.Text = text;
        // Longer texts make the disc a pill that grows to both sides.
        float width = MathF.Max(disc.Height, label.TextSize.X + 14f);
        disc.Object.X = (disc.Height - width) / 2f;
        disc.Width = width;
    }

    public void Show(bool isNew) => Show(isNew ? "N" : "");

    internal void Bind(Sprite disc, Label label) => (this.disc, this.label) = (disc, label);
}
