using System.Numerics;

namespace Vellicor.Game;

public static partial class Kit
{
    public const float ToggleWidth = 92f, ToggleHeight = 44f;

    public static Toggle Toggle(SceneObject parent, float x, float y, Action<bool>? changed)
    {
        const float width = ToggleWidth, height = ToggleHeight, knob = 40f, edge = 2f;
        Panel panel = Panel(parent, "toggle", new Rect(x, y, width, height));
        Sprite track = NineSlice(panel.Object, new Rect(0f, 0f, width, height), "toggle off");
        Label on = TranslatedLabel(panel.Object, new Rect(10f, 0f, 40f, height), "ON", Theme.Badge with { Size = 16f, Color = Color.FromHex("3B2206") }, TextAlign.Centre);
        Label off = TranslatedLabel(panel.Object, new Rect(43f, 0f, 44f, height), "OFF", Theme.Badge with { Size = 16f, Color = Theme.DimText }, TextAlign.Centre);
        Sprite handle = NineSlice(panel.Object, new Rect(edge, edge, knob, knob), "toggle knob");
        Toggle toggle = panel.Object.AddComponent<Toggle>();
        toggle.ChangedByPlayer = isOn =>
        {
            SoundManager.PlayButtonClick();
            changed?.Invoke(isOn);
        };
        toggle.KnobMoved = place =>
        {
            track.SpriteName = place > 0.5f ? "toggle on" : "toggle off";
            on.Object.SetActive(place > 0.5f);
            off.Object.SetActive(place <= 0.5f);
            handle.Object.X = edge + (width - knob - 2f * edge) * Easings.InOut(place);
        };
        return toggle;
    }

    public static Slider Slider(SceneObject parent, Rect box, Action<float>? changed)
    {
        const float track = 8f, knob = 36f;
        Panel panel = Panel(parent, "slider", box);
        float middle = box.Height / 2f;
        NineSlice(panel.Object, new Rect(0f, middle - track / 2f, box.Width, track), "slider track");
        Sprite fill = NineSlice(panel.Object, new Rect(0f, middle - track / 2f, box.Width, track), "slider fill");
        Sprite handle = NineSlice(panel.Object, new Rect(0f, middle - knob / 2f, knob, knob), "slider knob");
        Slider slider = panel.Object.AddComponent<Slider>();
        slider.ChangedByPlayer = changed;
        slider.ValueChanged = value =>
        {
            fill.Width = MathF.Max(track, box.Width * value);
            handle.Object.X = box.Width * value - knob / 2f;
        };
        slider.Value = 0f;
        return slider;
    }

    public static InputField Input(SceneObject parent, Rect box, string hint, int mostLetters = 200, bool hasLines = false)
    {
        const float padding = 16f, caretHeight = 28f;
        float above = hasLines ? 10f : 4f;
        Panel panel = Panel(parent, "input", box);
        Sprite well = NineSlice(panel.Object, new Rect(0f, 0f, box.Width, box.Height), "well");
        Panel view = Panel(panel.Object, "view", new Rect(padding, above, box.Width - 2f * padding, box.Height - 2f * above));
        view.ClipsContent = true;
        InputField input = panel.Object.AddComponent<InputField>();
        input.Label = Label(view.Object, new Rect(0f, 0f, view.Width, view.Height), "",
            Theme.Value with { Size = 21f }, fit: hasLines ? TextFit.WrapWhileTyping : TextFit.Overflow);
        input.Label.HasMarkup = false;
        input.Label.HighlightColor = Theme.Gold.WithOpacity(0.35f);
        input.Label.VerticalAlign = hasLines ? 0f : 0.5f;
        Sprite caret = Picture(view.Object, new Rect(0f, 0f, 2f, caretHeight), Atlas, "white");
        caret.Color = Theme.Gold;
        input.Caret = caret;
        (input.Hint, input.MaxLetters, input.IsMultiline) = (Translate(hint), mostLetters, hasLines);
        input.StateChanged = () => well.SpriteName = input.IsFocused ? "well active" : "well";
        return input;
    }

    /// <summary>The red disc that says that something is new.</summary>
    public static Badge Badge(SceneObject parent, Vector2 corner)
    {
        const float size = 26f, inside = 8f;
        Panel panel = Panel(parent, "badge", new Rect(corner.X - inside - size / 2f, corner.Y + inside - size / 2f, size, size));
        NineSlice(panel.Object, new Rect(0f, 0f, size, size), "badge");
        Label(panel.Object, new Rect(0f, 0f, size, size - 1f), "N", Theme.Badge, TextAlign.Centre, TextFit.Overflow);
        return panel.Object.AddComponent<Badge>();
    }
}
