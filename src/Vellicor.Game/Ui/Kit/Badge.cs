namespace Vellicor.Game;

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

    /// <summary>At the upper right corner of something. It is built when it is first seen.</summary>
    /// <param name="x">The corner's place.</param>
    /// <param name="off">So far beyond the corner.</param>
    internal static void Mark(ref Badge? mark, bool isMarked, SceneObject place, float x, float off = 0f)
    {
        if (isMarked || mark is not null)
            (mark ??= Kit.Badge(place, new System.Numerics.Vector2(x + off, -off))).Show(isMarked);
    }

    internal void Bind(Sprite disc, Label label) => (this.disc, this.label) = (disc, label);
}
