using System.Numerics;

namespace Vellicor.Game;

public sealed partial class MainMenu
{
    const float Top = 1176f, Height = 104f, TabWidth = 102f, FirstX = 3f;

    static readonly (string Icon, string Caption)[] looks =
    [
        // in the order of eMainManu
        ("map", "월드맵"),
        ("hero", "영웅"),
        ("quest", "퀘스트"),
        ("bag", "가방"),
        ("trophy", "유물"),
        ("swords", "대전"),
        ("shop", "상점"),
    ];

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(MainMenu), CanvasLayer.Get(eCanvasLayer.Main));
        MainMenu menu = root.Add<MainMenu>();
        Kit.Plate(root, new Rect(0f, 568f, Canvas.Width, Top - 568f), "content frame");
        menu.notYet = Kit.Text(root, new Rect(40f, 840f, 640f, 64f), Toast.NotYet, Look.Hint, TextAlign.Centre).Object;
        var screens = new SceneObject("screens", root);
        Kit.Plate(root, new Rect(0f, Top, Canvas.Width, Height), "tab bar");
        for (eMainManu tab = 0; tab < eMainManu.Max; tab++)
        {
            eMainManu shown = tab;
            SceneObject? content = ScreenOf(tab)?.Build();
            content?.SetParent(screens, keepPosition: false);
            content?.SetActive(false);
            var (icon, caption) = looks[(int)tab];
            menu.tabs.Add(TabButton.Build(root, new Rect(FirstX + TabWidth * (int)tab, Top, TabWidth, Height), icon, caption, content, () => menu.OnClick_Menu(shown)));
        }
        return root;
    }
}

/// <summary>One tab: its button on the bar, and the screen behind it if there is one.</summary>
sealed class TabButton : Component
{
    /// <summary>Warm light on the icon of the current tab.</summary>
    static readonly Color currentTint = Util.ToColor(225, 200, 150);

    Button button = null!;    // bound by Build
    Sprite plate = null!, glow = null!, icon = null!;
    Label caption = null!;
    Badge newIcon = null!;

    public SceneObject? Content { get; private set; }
    public iMenu? Screen { get; private set; }

    public bool IsLocked
    {
        set
        {
            button.IsLocked = value;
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

    public void SetShowNew(bool show) => newIcon.Show(show);

    public static TabButton Build(SceneObject bar, Rect box, string icon, string caption, SceneObject? content, Action clicked)
    {
        Panel panel = Kit.Panel(bar, icon, box);
        TabButton tab = panel.Object.Add<TabButton>();
        (tab.Content, tab.Screen) = (content, content?.Need<iMenu>());
        tab.plate = Kit.Plate(panel.Object, new Rect(0f, 4f, box.Width, box.Height - 4f), "tab bar current");
        var face = new SceneObject("face", panel.Object);
        tab.glow = Kit.Picture(face, new Rect(box.Width / 2f - 44f, -4f, 88f, 88f), Kit.Atlas, "soft");
        tab.glow.Color = Look.Gold.Fade(0.4f);
        tab.icon = Kit.Icon(face, default, icon);
        tab.caption = Kit.Text(face, new Rect(3f, 70f, box.Width - 6f, 28f), caption, Look.TabCaption, TextAlign.Centre);
        tab.newIcon = Kit.Badge(panel.Object, new Vector2(box.Width - 11f, 14f));
        tab.newIcon.Show(isNew: false);
        tab.button = panel.Object.Add<Button>();
        (tab.button.Face, tab.button.Clicked, tab.button.ExplainsItself, tab.button.IsEnabled) = (face, clicked, true, content is not null);
        tab.Refresh();
        return tab;
    }

    void Refresh()
    {
        const float plain = 56f, current = 64f;
        float size = IsCurrent ? current : plain;
        bool works = button.CanClick;
        plate.Object.SetActive(IsCurrent);
        glow.Object.SetActive(IsCurrent);
        icon.Size = new Vector2(size);
        icon.Object.LocalPosition = new Vector3((plate.Width - size) / 2f, IsCurrent ? 6f : 13f, 0f);
        icon.IsGrey = !works;
        icon.Color = (IsCurrent ? currentTint : Color.White).Fade(works ? 1f : 0.6f);
        caption.Style = Look.TabCaption with { Color = !works ? Look.Disabled : IsCurrent ? Look.Gold : Look.Caption };
    }
}
