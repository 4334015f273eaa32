using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The parts of which every screen is made. The kit owns their sizes and colours and translates the source texts
/// that it is given. Boxes are in units of the parent.
/// </summary>
public static partial class Kit
{
    /// <summary>Plates, frames and other pictures of the widgets themselves.</summary>
    public static readonly Atlas Atlas = new("Kit");

    /// <summary>The interface's own icons.</summary>
    public static readonly Atlas Icons = new("Icon");

    public static SceneObject Container(SceneObject parent, string name, Rect box) => new(name, parent) { X = box.X, Y = box.Y };

    /// <summary>An object with a box that holds others.</summary>
    public static Panel Panel(SceneObject parent, string name, Rect box)
    {
        Panel panel = Container(parent, name, box).AddComponent<Panel>();
        panel.Size = new Vector2(box.Width, box.Height);
        return panel;
    }

    public static Sprite Picture(SceneObject parent, Rect box, Atlas? atlas, string name)
    {
        Sprite sprite = Container(parent, name, box).AddComponent<Sprite>();
        sprite.Size = new Vector2(box.Width, box.Height);
        sprite.SetPicture(atlas, name);
        return sprite;
    }

    /// <summary>One of the kit's plates: "row", "well", "toast".</summary>
    public static Sprite NineSlice(SceneObject parent, Rect box, string name) => Picture(parent, box, Atlas, name);

    /// <summary>For a page over the battle. Nothing of it looks out from behind the round corners.</summary>
    public static Sprite PageBackground(SceneObject parent, Rect box)
    {
        const float around = 4f;
        Picture(parent, box.Expand(around), Atlas, "white").Color = Theme.TextColor;
        return NineSlice(parent, box, "window");
    }

    /// <summary>An icon that keeps its shape inside the box.</summary>
    public static Sprite Icon(SceneObject parent, Rect box, Atlas? atlas, string name)
    {
        Sprite sprite = Picture(parent, box, atlas, name);
        sprite.KeepsAspectRatio = true;
        return sprite;
    }

    public static Sprite Icon(SceneObject parent, Rect box, string name) => Icon(parent, box, Icons, name);

    /// <summary>A source text, translated.</summary>
    public static Label TranslatedLabel(SceneObject parent, Rect box, string source, TextStyle style, TextAlign align = TextAlign.Left, TextFit fit = TextFit.Shrink) =>
        Label(parent, box, Translate(source), style, align, fit);

    /// <summary>A text that is shown as it is: numbers, names, texts that are translated already.</summary>
    public static Label Label(SceneObject parent, Rect box, string text, TextStyle style, TextAlign align = TextAlign.Left, TextFit fit = TextFit.Shrink)
    {
        Label label = Container(parent, "text", box).AddComponent<Label>();
        (label.Size, label.Style, label.Align, label.Fit, label.Text) = (new Vector2(box.Width, box.Height), style, align, fit, text);
        return label;
    }

    /// <summary>Texts side by side are as small as the smallest of them, unless that one is much too long.</summary>
    public static void EqualizeSizes(params IEnumerable<Label> texts)
    {
        const float least = 0.75f;
        Label[] all = [.. texts];
        foreach (Label text in all)
            text.MaxScale = 1f;
        float scale = MathF.Max(least, all.Select(text => text.Scale).DefaultIfEmpty(1f).Min());
        foreach (Label text in all)
            text.MaxScale = scale;
    }

    /// <summary>Smaller captions may need fewer lines, and the icons above them grow.</summary>
    public static void EqualizeSizes(params IEnumerable<KitButton> buttons)
    {
        KitButton[] all = [.. buttons];
        EqualizeSizes(all.Select(button => button.Caption!));
        foreach (KitButton button in all)
            button.ArrangeIcon?.Invoke();
    }

    static string Translate(string source) => source.Length == 0 ? source : Locale.Text(source);
}
