using System.Numerics;

namespace Vellicor.Game;

/// <summary>A tab of the main menu: its button on the bar, and its screen.</summary>
sealed class TabButton : Component
{
    /// <summary>The colour of the icon while the tab is open.</summary>
    static readonly Color currentTint = Util.ToColor(225, 200, 150);

    // Build sets these fields.
    Button button = null!;
    Sprite background = null!;
    Sprite glow = null!;
    Sprite icon = null!;
    SceneObject marks = null!;
    Mark mark = null!;

    /// <summary>The scene object of the tab's screen.</summary>
    public SceneObject ScreenObject { get; private set; } = null!;

    /// <summary>The component of the tab's screen.</summary>
    public iMenu Screen { get; private set; } = null!;

    public Label Caption { get; private set; } = null!;

    /// <summary>The time until which the tab is only marked for something urgent.</summary>
    public TimeSpan OnlyUrgentMarksUntil { get; set; }

    public bool IsLocked
    {
        set
        {
            bool isEnabled = !value;
            if (button.IsEnabled == isEnabled)
                return;
            button.IsEnabled = isEnabled;
            Refresh();
        }
    }

    /// <summary>Whether the tab is open.</summary>
    public bool IsCurrent
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>Whether the tab has the mark which says that there is something to do.</summary>
    public bool IsMarked => !IsCurrent && mark.IsShown;

    public static TabButton Build(SceneObject bar, Rect box, string iconName, string caption, SceneObject screenObject, Action onClicked)
    {
        string objectName = iconName;
        Panel panel = Kit.Panel(bar, objectName, box);
        TabButton tab = panel.Object.AddComponent<TabButton>();
        tab.ScreenObject = screenObject;
        tab.Screen = screenObject.GetRequiredComponent<iMenu>();
        tab.BuildParts(box.Width, box.Height, iconName, caption);
        tab.button.Clicked = onClicked;
        tab.button.IsClickableWhenDisabled = true;
        tab.Refresh();
        return tab;
    }

    void BuildParts(float width, float height, string iconName, string caption)
    {
        const float backgroundTop = 4f, glowSize = 88f, glowTop = -4f, glowOpacity = 0.4f;
        var backgroundBox = new Rect(0f, backgroundTop, width, height - backgroundTop);
        var glowBox = new Rect(width / 2f - glowSize / 2f, glowTop, glowSize, glowSize);
        var captionBox = new Rect(6f, 70f, width - 12f, 28f);
        var markCorner = new Vector2(width - 11f, 14f);

        background = Kit.NineSlice(Object, backgroundBox, "tab bar current");
        var face = new SceneObject("face", Object);
        glow = Kit.Picture(face, glowBox, Kit.Atlas, "soft");
        glow.Color = Theme.Gold.WithOpacity(glowOpacity);
        Rect boxSetByRefresh = default;
        icon = Kit.Icon(face, boxSetByRefresh, iconName);
        Caption = Kit.TranslatedLabel(face, captionBox, caption, Theme.TabCaption, TextAlign.Centre);
        marks = new SceneObject("marks", Object);
        mark = Mark.Add(marks, markCorner, NeedsMark);
        button = Object.AddComponent<Button>();
        button.Face = face;
    }

    bool NeedsMark()
    {
        if (!GameManager.HasGameBegun || IsCurrent)
            return false;
        bool isOnlyMarkedForUrgentThings = World.ElapsedTime < OnlyUrgentMarksUntil;
        return isOnlyMarkedForUrgentThings ? Screen.HasUrgentMark() : Screen.HasMark();
    }

    /// <summary>Shows whether the tab is open and whether it can be opened.</summary>
    void Refresh()
    {
        bool canOpen = button.CanClick;
        marks.SetActive(canOpen);
        background.Object.SetActive(IsCurrent);
        glow.Object.SetActive(IsCurrent);

        const float largeIconSize = 64f, largeIconTop = 6f, iconSizeOfOtherTabs = 56f, iconTopOfOtherTabs = 13f, lockedOpacity = 0.6f;
        float iconSize = IsCurrent ? largeIconSize : iconSizeOfOtherTabs;
        float iconTop = IsCurrent ? largeIconTop : iconTopOfOtherTabs;
        Color tint = IsCurrent ? currentTint : Color.White;
        icon.Size = new Vector2(iconSize);
        icon.Object.LocalPosition = new Vector3((background.Width - iconSize) / 2f, iconTop, 0f);
        icon.IsGrey = !canOpen;
        icon.Color = tint.WithOpacity(canOpen ? 1f : lockedOpacity);

        Color captionColor = IsCurrent ? Theme.Gold : Theme.Caption;
        Caption.Style = Caption.Style with { Color = canOpen ? captionColor : Theme.Disabled };
    }
}
