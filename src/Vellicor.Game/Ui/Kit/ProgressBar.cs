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
