using System.Numerics;

namespace Vellicor.Game;

/// <summary>One tab: its button on the bar, and the screen behind it.</summary>
sealed class TabButton : Component
{
    /// <summary>Warm light on the icon of the current tab.</summary>
    static readonly Color currentTint = Util.ToColor(225, 200, 150);

    Button button = null!;    // bound by Build
    Sprite plate = null!, glow = null!, icon = null!;
    SceneObject marks = null!;
    Mark mark = null!;

    public SceneObject Content { get; private set; } = null!;
    public iMenu Screen { get; private set; } = null!;
    public Label Caption { get; private set; } = null!;

    /// <summary>Until then only what is urgent calls to it.</summary>
    public TimeSpan UnmarkedUntil { get; set; }

    public bool IsLocked
    {
        set
        {
            if (button.IsEnabled == !value)
                return;
            button.IsEnabled = !value;
            Refresh();
        }
    }

    public bool IsCurrent
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>The player is called here.</summary>
    public bool IsMarked => !IsCurrent && mark.IsShown;

    public static TabButton Build(SceneObject bar, Rect box, string icon, string caption, SceneObject content, Action clicked)
    {
        Panel panel = Kit.Panel(bar, icon, box);
        TabButton tab = panel.Object.AddComponent<TabButton>();
        (tab.Content, tab.Screen) = (content, content.GetRequiredComponent<iMenu>());
        tab.plate = Kit.NineSlice(panel.Object, new Rect(0f, 4f, box.Width, box.Height - 4f), "tab bar current");
        var face = new SceneObject("face", panel.Object);
        tab.glow = Kit.Picture(face, new Rect(box.Width / 2f - 44f, -4f, 88f, 88f), Kit.Atlas, "soft");
        tab.glow.Color = Theme.Gold.WithOpacity(0.4f);
        tab.icon = Kit.Icon(face, default, icon);
        tab.Caption = Kit.TranslatedLabel(face, new Rect(6f, 70f, box.Width - 12f, 28f), caption, Theme.TabCaption, TextAlign.Centre);
        tab.marks = new SceneObject("marks", panel.Object);
        tab.mark = Mark.Add(tab.marks, new Vector2(box.Width - 11f, 14f), () =>
            GameManager.inited && !tab.IsCurrent && (World.Current.ElapsedTime >= tab.UnmarkedUntil ? tab.Screen.HasMark() : tab.Screen.HasUrgentMark()));
        tab.button = panel.Object.AddComponent<Button>();
        (tab.button.Face, tab.button.Clicked, tab.button.IsClickableWhenDisabled) = (face, clicked, true);
        tab.Refresh();
        return tab;
    }

    void Refresh()
    {
        const float plain = 56f, current = 64f;
        float size = IsCurrent ? current : plain;
        bool works = button.CanClick;
        marks.SetActive(works);    // nobody is called to where one can't go
        plate.Object.SetActive(IsCurrent);
        glow.Object.SetActive(IsCurrent);
        icon.Size = new Vector2(size);
        icon.Object.LocalPosition = new Vector3((plate.Width - size) / 2f, IsCurrent ? 6f : 13f, 0f);
        icon.IsGrey = !works;
        icon.Color = (IsCurrent ? currentTint : Color.White).WithOpacity(works ? 1f : 0.6f);
        Caption.Style = Caption.Style with { Color = !works ? Theme.Disabled : IsCurrent ? Theme.Gold : Theme.Caption };
    }
}
