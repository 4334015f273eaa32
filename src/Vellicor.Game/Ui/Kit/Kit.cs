using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Builds the widgets of which every screen is made. The kit gives them their look, and translates their Korean captions and texts.
/// The box of a widget is measured from the upper left corner of its parent.
/// </summary>
public static partial class Kit
{
    /// <summary>Pictures of the widgets themselves: backgrounds, frames, badges.</summary>
    public static readonly Atlas Atlas = new("Kit");

    /// <summary>The icons on buttons and in rows, such as "close", "mail" and "sword".</summary>
    public static readonly Atlas Icons = new("Icon");

    /// <summary>An object at the upper left corner of the box. It has no size.</summary>
    public static SceneObject Container(SceneObject parent, string name, Rect box) => new(name, parent) { X = box.X, Y = box.Y };

    /// <summary>An object with a size, which can clip or tint its children.</summary>
    public static Panel Panel(SceneObject parent, string name, Rect box)
    {
        Panel panel = Container(parent, name, box).AddComponent<Panel>();
        panel.Size = new Vector2(box.Width, box.Height);
        return panel;
    }

    /// <summary>A picture that is stretched over the box.</summary>
    public static Sprite Picture(SceneObject parent, Rect box, Atlas? atlas, string name)
    {
        Sprite sprite = Container(parent, name, box).AddComponent<Sprite>();
        sprite.Size = new Vector2(box.Width, box.Height);
        sprite.SetPicture(atlas, name);
        return sprite;
    }

    /// <summary>A background whose corners keep their size when it is stretched.</summary>
    /// <param name="name">One of the kit's nine-slices: "row", "well", "toast".</param>
    public static Sprite NineSlice(SceneObject parent, Rect box, string name) => Picture(parent, box, Atlas, name);

    /// <summary>The background of a page that covers the battle. A dark edge hides the battle behind its round corners.</summary>
    public static Sprite PageBackground(SceneObject parent, Rect box)
    {
        const float edgeWidth = 4f;
        Sprite edge = Picture(parent, box.Expand(edgeWidth), Atlas, "white");
        edge.Color = Theme.AlmostBlack;
        return NineSlice(parent, box, "window");
    }

    /// <summary>A picture that is as large as fits into the box without being distorted.</summary>
    public static Sprite Icon(SceneObject parent, Rect box, Atlas? atlas, string name)
    {
        Sprite icon = Picture(parent, box, atlas, name);
        icon.KeepsAspectRatio = true;
        return icon;
    }

    /// <summary>An icon from the atlas <see cref="Icons"/>, as large as fits into the box.</summary>
    public static Sprite Icon(SceneObject parent, Rect box, string name) => Icon(parent, box, Icons, name);

    public static Label TranslatedLabel(SceneObject parent, Rect box, string koreanText, TextStyle style, TextAlign align = TextAlign.Left, TextFit fit = TextFit.Shrink) =>
        Label(parent, box, Translate(koreanText), style, align, fit);

    /// <summary>A label that shows a text as it is: a number, a name, or a text that is translated already.</summary>
    public static Label Label(SceneObject parent, Rect box, string text, TextStyle style, TextAlign align = TextAlign.Left, TextFit fit = TextFit.Shrink)
    {
        Label label = Container(parent, "text", box).AddComponent<Label>();
        label.Size = new Vector2(box.Width, box.Height);
        label.Style = style;
        label.Align = align;
        label.Fit = fit;
        label.Text = text;
        return label;
    }

    /// <summary>
    /// Gives all labels the same letter size, so small that even the longest text fits, but not too small to read. A text that is still too long then shrinks
    /// further, alone.
    /// </summary>
    public static void EqualizeSizes(params IEnumerable<Label> labels)
    {
        Label[] allLabels = [.. labels];
        float scaleOfLongestText = allLabels.Select(GetScaleAtWhichTextFits).DefaultIfEmpty(1f).Min();
        foreach (Label label in allLabels)
        {
            float minScale = MathF.Min(1f, TextLayout.MinComfortableSize / label.Style.Size);
            label.MaxScale = MathF.Max(minScale, scaleOfLongestText);
        }
    }

    static float GetScaleAtWhichTextFits(Label label)
    {
        label.MaxScale = 1f;    // removes the limit of the last call; the label then calculates its scale anew
        return label.Scale;
    }

    /// <summary>Gives the captions of all these buttons the same letter size. Icons grow where a smaller caption needs fewer lines.</summary>
    public static void EqualizeSizes(params IEnumerable<KitButton> buttons)
    {
        KitButton[] allButtons = [.. buttons];
        EqualizeSizes(allButtons.Select(button => button.Caption!));
        foreach (KitButton button in allButtons)
            button.ArrangeIcon?.Invoke();
    }

    static string Translate(string koreanText) => koreanText.Length == 0 ? koreanText : Locale.Text(koreanText);
}
