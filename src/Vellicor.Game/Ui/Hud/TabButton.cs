using System.Numerics;

namespace Vellicor.Game;

/// <summary>A tab of the main menu: its button on the bar, and its screen.</summary>
sealed class TabButton : Component
{
    /// <summary>The colour of the icon while the tab is open.</summary>
    static readonly Color currentTint = Util.ToColor(225, 200, 150);

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    Button button = null!;
    Sprite background = null!;
    Sprite glow = null!;
    Sprite icon = null!;
    SceneObject marks = null!;
    Mark mark = null!;

    public SceneObject ScreenObject { get; private set; } = null!;

    public iMenu Screen { get; private set; } = null!;

    public Label Caption { get; private set; } = null!;

    /// <summary>Until this time, the tab only gets a red dot if something in it is urgent.</summary>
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

    /// <summary>Whether the tab has a red dot, which says that there is something to do.</summary>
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
        const float backgroundTop = 4f, captionMargin = 6f, captionTop = 70f, captionHeight = 28f;
        background = Kit.NineSlice(Object, new Rect(0f, backgroundTop, width, height - backgroundTop), "tab bar current");
        var face = new SceneObject("face", Object);
        glow = BuildGlow(face, width);
        Rect boxSetByRefresh = default;
        icon = Kit.Icon(face, boxSetByRefresh, iconName);
        var captionBox = new Rect(captionMargin, captionTop, width - 2f * captionMargin, captionHeight);
        Caption = Kit.TranslatedLabel(face, captionBox, caption, Theme.TabCaption, TextAlign.Centre);
        AddMark(width);
        button = Object.AddComponent<Button>();
        button.Face = face;
    }

    /// <summary>Builds the golden light behind the icon of the open tab.</summary>
    static Sprite BuildGlow(SceneObject face, float tabWidth)
    {
        const float size = 88f, top = -4f, opacity = 0.4f;
        Sprite glow = Kit.Picture(face, new Rect((tabWidth - size) / 2f, top, size, size), Kit.Atlas, "soft");
        glow.Color = Theme.Gold.WithOpacity(opacity);
        return glow;
    }

    void AddMark(float tabWidth)
    {
        const float distanceFromRight = 11f, top = 14f;
        marks = new SceneObject("marks", Object);
        mark = Mark.Add(marks, corner: new Vector2(tabWidth - distanceFromRight, top), NeedsMark);
    }

    /// <summary>
    /// Whether the tab must have a red dot. During the beginner's missions, it never has one: their arrow shows the way, and the lists must not scroll away from
    /// it.
    /// </summary>
    bool NeedsMark()
    {
        if (!GameManager.HasGameBegun || IsCurrent || !MissionManager.Instance.AreAllMissionsDone())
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

        const float lockedOpacity = 0.6f;
        (float iconSize, float iconTop) = IsCurrent ? (64f, 6f) : (56f, 13f);
        Color tint = IsCurrent ? currentTint : Color.White;
        icon.Size = new Vector2(iconSize);
        icon.Object.LocalPosition = new Vector3((background.Width - iconSize) / 2f, iconTop, 0f);
        icon.IsGrey = !canOpen;
        icon.Color = tint.WithOpacity(canOpen ? 1f : lockedOpacity);

        Color captionColor = IsCurrent ? Theme.Gold : Theme.Caption;
        Caption.Style = Caption.Style with { Color = canOpen ? captionColor : Theme.Disabled };
    }
}
