/*
 * Builds three controls from the kit's panels, sprites and labels, and attaches to each panel the
 * component that holds its state. The methods connect the two with callbacks: the component
 * reports a change, and a local function or lambda adjusts the sprites and labels it has captured.
 * For the switch and the slider, changes by the player have a callback of their own, separate from
 * the one that updates the look. Children are created from back to front, because later widgets
 * are drawn over earlier ones.
 */
namespace Vellicor.Game;

/// <summary>Switches, sliders and text fields.</summary>
public static partial class Kit
{
    public const float ToggleWidth = 92f, ToggleHeight = 44f;

    /// <param name="onChanged">Called after the player has moved the switch.</param>
    public static Toggle Toggle(SceneObject parent, float x, float y, Action<bool>? onChanged)
    {
        // The path is 92 - 40 - 2 * 2 = 48, so the knob's left edge goes from 2 to 50 and keeps a
        // margin of 2 at both ends.
        const float knobSize = 40f, knobMargin = 2f, knobPath = ToggleWidth - knobSize - 2f * knobMargin;
        var onBox = new Rect(10f, 0f, 40f, ToggleHeight);
        // Starts at 43, just right of the resting knob, which covers 2 to 42 when the switch is
        // off.
        var offBox = new Rect(43f, 0f, 44f, ToggleHeight);
        Panel panel = Panel(parent, "toggle", new Rect(x, y, ToggleWidth, ToggleHeight));
        Sprite track = NineSlice(panel.Object, panel.Box, "toggle off");
        TextStyle onStyle = Theme.Badge with { Size = 16f, Color = Color.FromHex("3B2206") };
        TextStyle offStyle = Theme.Badge with { Size = 16f, Color = Theme.DimText };
        Label onLabel = TranslatedLabel(panel.Object, onBox, "ON", onStyle, TextAlign.Centre);
        Label offLabel = TranslatedLabel(panel.Object, offBox, "OFF", offStyle, TextAlign.Centre);
        Sprite knob = NineSlice(panel.Object, new Rect(knobMargin, knobMargin, knobSize, knobSize), "toggle knob");

        Toggle toggle = panel.Object.AddComponent<Toggle>();
        toggle.ChangedByPlayer = isOn =>
        {
            SoundManager.PlayButtonClick();
            onChanged?.Invoke(isOn);
        };
        // Changes only the look; sound and handler belong to ChangedByPlayer.
        toggle.KnobMoved = position =>
        {
            // Uses the position before easing. At exactly 0.5 the switch still looks off.
            bool looksOn = position > 0.5f;
            track.SpriteName = looksOn ? "toggle on" : "toggle off";
            onLabel.Object.SetActive(looksOn);
            offLabel.Object.SetActive(!looksOn);
            knob.Object.X = knobMargin + knobPath * Easings.InOut(position);
        };
        return toggle;
    }

    /// <param name="onChanged">Called with the new value, from 0 to 1, whenever the player moves the knob.</param>
    public static Slider Slider(SceneObject parent, Rect box, Action<float>? onChanged)
    {
        const float trackHeight = 8f, knobSize = 36f;
        Panel panel = Panel(parent, "slider", box);
        float middle = box.Height / 2f;
        var trackBox = new Rect(0f, middle - trackHeight / 2f, box.Width, trackHeight);
        NineSlice(panel.Object, trackBox, "slider track");
        Sprite fill = NineSlice(panel.Object, trackBox, "slider fill");
        Sprite knob = NineSlice(panel.Object, new Rect(0f, middle - knobSize / 2f, knobSize, knobSize), "slider knob");

        void PlaceKnobAndFill(float value)
        {
            // The fill never gets narrower than the track is high, so at value 0 it is still 8
            // wide.
            fill.Width = MathF.Max(trackHeight, box.Width * value);
            // Centres the knob on the value. With a width of 200, X goes from -18 to 182, so half
            // the knob sticks out at either end.
            knob.Object.X = box.Width * value - knobSize / 2f;
        }

        Slider slider = panel.Object.AddComponent<Slider>();
        slider.ChangedByPlayer = onChanged;
        slider.ValueChanged = PlaceKnobAndFill;
        PlaceKnobAndFill(value: 0f);
        return slider;
    }

    /// <param name="hint">The Korean text of the hint that is shown while the field is empty.</param>
    public static InputField Input(SceneObject parent, Rect box, string hint, int maxLetters = 200, bool isMultiline = false)
    {
        const float sideMargin = 16f, caretWidth = 2f, caretHeight = 28f, selectionOpacity = 0.35f;
        float topMargin = isMultiline ? 10f : 4f;
        Panel panel = Panel(parent, "input", box);
        Sprite background = NineSlice(panel.Object, panel.Box, "well");
        var viewBox = new Rect(sideMargin, topMargin, box.Width - 2f * sideMargin, box.Height - 2f * topMargin);
        Panel view = Panel(panel.Object, "view", viewBox);
        // Text in a single line can overflow; clipping cuts it off at the margins.
        view.ClipsContent = true;

        InputField input = panel.Object.AddComponent<InputField>();
        TextFit fit = isMultiline ? TextFit.WrapWhileTyping : TextFit.Overflow;
        input.Label = Label(view.Object, view.Box, "", Theme.Value with { Size = 21f }, fit: fit);
        // Shows typed text such as "[00FF00]" literally instead of as a colour.
        input.Label.HasMarkup = false;
        input.Label.HighlightColor = Theme.Gold.WithOpacity(selectionOpacity);
        input.Label.VerticalAlign = isMultiline ? 0f : 0.5f;
        input.Caret = Picture(view.Object, new Rect(0f, 0f, caretWidth, caretHeight), Atlas, "white");
        input.Caret.Color = Theme.Gold;
        input.Hint = Translate(hint);
        input.MaxLetters = maxLetters;
        input.IsMultiline = isMultiline;
        input.StateChanged = () => background.SpriteName = input.IsFocused ? "well active" : "well";
        return input;
    }
}
