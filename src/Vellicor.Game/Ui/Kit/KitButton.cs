using System.Numerics;

namespace Vellicor.Game;

/// <summary>A button with the game's look. Background, caption and icon change with its state.</summary>
public sealed class KitButton : Component
{
    Sprite background = null!;    // assigned by Build

    /// <summary>Shows the button's red dot. Null unless <see cref="MarkWhile"/> was called.</summary>
    Mark? mark;

    /// <summary>The style that the caption gets back when the button is enabled again. Null while the caption isn't greyed out.</summary>
    TextStyle? enabledCaptionStyle;

    public Button Button { get; private set; } = null!;

    /// <summary>The parent of the button's visible parts. All its children shrink a little while the button is pressed.</summary>
    public SceneObject Face { get; private set; } = null!;

    public Label? Caption { get; internal set; }
    public Sprite? Icon { get; internal set; }

    /// <summary>Makes the icon as large as the room that the caption leaves. Null unless the button has both an icon and a caption.</summary>
    internal Action? ArrangeIcon { get; set; }

    /// <summary>Called after <see cref="SetWidth"/>, to arrange what the button contains besides its caption.</summary>
    internal Action? WidthChanged { get; set; }

    public Vector2 Size => background.Size;

    public Action? Clicked { set => Button.Clicked = value; }

    public bool IsPressed => Button.IsPressed;
    public bool CanClick => Button.CanClick;

    /// <summary>
    /// Whether the button looks as if it could be clicked. With a red dot it always does, also while the player first has to get some of what its click costs.
    /// </summary>
    public bool LooksEnabled => CanClick || mark is { IsShown: true };

    public bool IsEnabled { get => Button.IsEnabled; set => Button.IsEnabled = value; }

    /// <summary>Whether a request that the button has sent is still running. The button looks disabled until then.</summary>
    public bool IsLocked { get => Button.IsLocked; set => Button.IsLocked = value; }

    /// <summary>Whether clicks count although the button looks disabled. The handler then tells the player why it can't be used.</summary>
    public bool IsClickableWhenDisabled { get => Button.IsClickableWhenDisabled; set => Button.IsClickableWhenDisabled = value; }

    /// <summary>Whether each click counts, however fast they follow each other. Otherwise a double click counts as a single one.</summary>
    public bool AcceptsRapidClicks { get => Button.AcceptsRapidClicks; set => Button.AcceptsRapidClicks = value; }

    /// <summary>Highlights the button as the selected one of several.</summary>
    public bool IsChosen
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>The look of the button, by the name of its nine-slice: "button secondary", "button main", "row".</summary>
    public string BackgroundName
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = "";

    /// <summary>Shows a red dot on the button's upper right corner for as long as a click leads to something useful.</summary>
    /// <param name="isUseful">Called a few times a second while the button is visible. It must be quick and change nothing.</param>
    public void MarkWhile(Func<bool> isUseful)
    {
        const float distanceFromCorner = 5f;    // leaves the caption legible
        mark = Mark.Add(Object, Size.X, () => Button.ReactsToClick && isUseful(), distanceFromCorner);
        mark.Changed = () => Button.StateChanged?.Invoke();
    }

    internal static KitButton Build(SceneObject parent, Rect box, string background, Action? onClicked)
    {
        SceneObject root = Kit.Container(parent, "button", box);
        root.AddComponent<Panel>().Size = new Vector2(box.Width, box.Height);
        Button button = root.AddComponent<Button>();
        KitButton kitButton = root.AddComponent<KitButton>();
        kitButton.Button = button;
        kitButton.Face = new SceneObject("face", root);
        kitButton.background = Kit.NineSlice(kitButton.Face, new Rect(0f, 0f, box.Width, box.Height), background);
        kitButton.BackgroundName = background;
        button.Face = kitButton.Face;
        button.Clicked = onClicked;
        button.StateChanged = kitButton.Refresh;
        return kitButton;
    }

    /// <summary>Changes the width of a button that has a caption and no icon.</summary>
    internal void SetWidth(float width)
    {
        float widthChange = width - Size.X;
        float captionMargin = Kit.GetCaptionMargin(width);
        Caption!.Object.X = captionMargin;
        Caption.Width = width - 2f * captionMargin;
        Object.GetComponent<Mark>()?.MoveToRight(widthChange);
        Object.GetRequiredComponent<Panel>().Width = width;
        background.Width = width;
        WidthChanged?.Invoke();
    }

    internal void Refresh()
    {
        const float disabledIconOpacity = 0.6f;
        bool looksEnabled = LooksEnabled;
        background.SpriteName = GetBackground(looksEnabled);
        if (Icon is not null)
        {
            Icon.IsGrey = !looksEnabled;
            Icon.Color = looksEnabled ? Color.White : Color.White.WithOpacity(disabledIconOpacity);
        }
        if (Caption is not null)
            RefreshCaption(Caption, looksEnabled);
    }

    void RefreshCaption(Label caption, bool looksEnabled)
    {
        bool isGreyedOut = enabledCaptionStyle is not null;
        if (!looksEnabled && !isGreyedOut)
        {
            enabledCaptionStyle = caption.Style;
            caption.Style = enabledCaptionStyle with { Color = Theme.Disabled, Shadow = Color.Clear };
        }
        else if (looksEnabled && isGreyedOut)
        {
            caption.Style = enabledCaptionStyle!;
            enabledCaptionStyle = null;
        }
    }

    string GetBackground(bool looksEnabled)
    {
        bool isRow = BackgroundName.StartsWith("row", StringComparison.Ordinal);
        bool looksDisabled = !looksEnabled && !isRow;    // rows look the same when they are disabled
        string plainBackground = looksDisabled ? "button disabled" : BackgroundName;
        if (IsChosen)
            return $"{plainBackground} chosen";
        if (looksEnabled && IsPressed)
            return $"{plainBackground} pressed";
        if (looksEnabled && Button.IsHovered)
            return $"{plainBackground} hover";
        return plainBackground;
    }
}
