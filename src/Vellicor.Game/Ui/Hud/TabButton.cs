using System.Numerics;

namespace Vellicor.Game;

/// <summary>A tab of the main menu: its button on the bar, and its screen.</summary>
sealed class TabButton : Component
{
    /// <summary>The colour of the icon while the tab is open.</summary>
    static readonly Color currentTint = Util.ToColor(225, 200, 150);

    // Build sets all these.
    Button button = null!;
    Sprite background = null!;
    Sprite glow = null!;
    Sprite icon = null!;
    SceneObject marks = null!;
    Mark mark = null!;

    /// <summary>The scene object of the tab's screen.</summary>
    public SceneObject Content { get; private set; } = null!;

    /// <summary>The component of the tab's screen.</summary>
    public iMenu Screen { get; private set; } = null!;

    public Label Caption { get; private set; } = null!;

    /// <summary>The time until which the tab is only marked for something urgent.</summary>
    public TimeSpan MarkPauseEnd { get; set; }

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

    public static TabButton Build(SceneObject bar, Rect box, string icon, string caption, SceneObject content, Action clicked)
    {
        Panel panel = Kit.Panel(bar, icon, box);
        TabButton tab = panel.Object.AddComponent<TabButton>();
        tab.Content = content;
        tab.Screen = content.GetRequiredComponent<iMenu>();
        tab.background = Kit.NineSlice(panel.Object, new Rect(0f, 4f, box.Width, box.Height - 4f), "tab bar current");
        var face = new SceneObject("face", panel.Object);
        tab.glow = Kit.Picture(face, new Rect(box.Width / 2f - 44f, -4f, 88f, 88f), Kit.Atlas, "soft");
        tab.glow.Color = Theme.Gold.WithOpacity(0.4f);
        tab.icon = Kit.Icon(face, default, icon);
        tab.Caption = Kit.TranslatedLabel(face, new Rect(6f, 70f, box.Width - 12f, 28f), caption, Theme.TabCaption, TextAlign.Centre);
        tab.marks = new SceneObject("marks", panel.Object);
        tab.mark = Mark.Add(tab.marks, new Vector2(box.Width - 11f, 14f), tab.NeedsMark);
        tab.button = panel.Object.AddComponent<Button>();
        tab.button.Face = face;
        tab.button.Clicked = clicked;
        tab.button.IsClickableWhenDisabled = true;
        tab.Refresh();
        return tab;
    }

    bool NeedsMark()
    {
        if (!GameManager.inited || IsCurrent)
            return false;
        bool isPaused = World.ElapsedTime < MarkPauseEnd;
        return isPaused ? Screen.HasUrgentMark() : Screen.HasMark();
    }

    /// <summary>Shows whether the tab is open and whether it can be opened.</summary>
    void Refresh()
    {
        bool canOpen = button.CanClick;
        marks.SetActive(canOpen);
        background.Object.SetActive(IsCurrent);
        glow.Object.SetActive(IsCurrent);

        float iconSize = IsCurrent ? 64f : 56f;
        float iconTop = IsCurrent ? 6f : 13f;
        Color tint = IsCurrent ? currentTint : Color.White;
        icon.Size = new Vector2(iconSize);
        icon.Object.LocalPosition = new Vector3((background.Width - iconSize) / 2f, iconTop, 0f);
        icon.IsGrey = !canOpen;
        icon.Color = tint.WithOpacity(canOpen ? 1f : 0.6f);

        Color captionColor = IsCurrent ? Theme.Gold : Theme.Caption;
        Caption.Style = Caption.Style with { Color = canOpen ? captionColor : Theme.Disabled };
    }
}
