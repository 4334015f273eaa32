using System.Numerics;

namespace Vellicor.Game;

/// <summary>A button of the kit: its plate, caption and icon follow its state.</summary>
public sealed class KitButton : Component
{
    string kind = "";
    Sprite plate = null!;    // bound by Build
    TextStyle? captionStyle;

    public Button Button { get; private set; } = null!;
    /// <summary>Carries all that is seen; what is added here moves with a press.</summary>
    public SceneObject Content { get; private set; } = null!;
    public Label? Caption { get; internal set; }
    public Sprite? Icon { get; internal set; }
    /// <summary>Gives the icon the room that the caption leaves.</summary>
    internal Action? ArrangeIcon { get; set; }
    public Vector2 Size => plate.Size;

    public Action? Clicked { set => Button.Clicked = value; }

    public bool IsEnabled { get => Button.IsEnabled; set => Button.IsEnabled = value; }

    /// <summary>A request is running: looks disabled until its end.</summary>
    public bool IsLocked { get => Button.IsLocked; set => Button.IsLocked = value; }

    /// <inheritdoc cref="Button.AcceptsRapidClicks"/>
    public bool AllowsRapidTouches { get => Button.AcceptsRapidClicks; set => Button.AcceptsRapidClicks = value; }

    /// <summary>A red disc says that something good waits here, for as long as the answer is yes. It is asked a few times a second while the button is seen.</summary>
    public void MarkWhile(Func<bool> isDue) => Mark.Add(Object, Size.X, isDue, off: 5f);    // leaves the caption to be read

    /// <summary>Marked as the current one of several.</summary>
    public bool IsChosen
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>The plate's name: "button secondary", "button main", "row".</summary>
    public string Kind
    {
        get => kind;
        set
        {
            kind = value;
            Refresh();
        }
    }

    internal static KitButton Build(SceneObject parent, Rect box, string kind, Action? clicked)
    {
        SceneObject place = Kit.Container(parent, "button", box);
        place.AddComponent<Panel>().Size = new Vector2(box.Width, box.Height);
        Button button = place.AddComponent<Button>();
        KitButton made = place.AddComponent<KitButton>();
        made.Content = new SceneObject("face", place);
        made.plate = Kit.NineSlice(made.Content, new Rect(0f, 0f, box.Width, box.Height), kind);
        (made.Button, made.kind) = (button, kind);
        (button.Face, button.Clicked, button.StateChanged) = (made.Content, clicked, made.Refresh);
        return made;
    }

    internal void Refresh()
    {
        bool works = Button.CanClick;
        string plain = works || kind.StartsWith("row", StringComparison.Ordinal) ? kind : "button disabled";
        plate.SpriteName = IsChosen ? $"{plain} chosen" : works && Button.IsPressed ? $"{plain} pressed" : works && Button.IsHovered ? $"{plain} hover" : plain;
        if (Icon is not null)
        {
            Icon.IsGrey = !works;
            Icon.Color = works ? Color.White : Color.White.WithOpacity(0.6f);
        }
        if (Caption is null)
            return;
        captionStyle ??= Caption.Style;
        Caption.Style = works ? captionStyle : captionStyle with { Color = Theme.Disabled, Shadow = Color.Clear };
    }
}
