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

    /// <summary>For a screen that lies over all but asset bar and tab bar.</summary>
    public SceneObject Cover { get; private set; } = null!;    // bound by Build

    SceneObject screens = null!;

    /// <summary>What is covered needn't be drawn. It isn't switched off: what runs there goes on.</summary>
    public void SetCovered(bool isCovered) => screens.LocalScale = isCovered ? Vector3.Zero : Vector3.One;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(MainMenu), CanvasLayer.Get(eCanvasLayer.Main));
        MainMenu menu = root.AddComponent<MainMenu>();
        Kit.NineSlice(root, new Rect(0f, 568f, Canvas.Width, Top - 568f), "content frame");
        SceneObject screens = menu.screens = new SceneObject("screens", root);
        menu.Cover = new SceneObject("cover", root);
        Kit.NineSlice(root, new Rect(0f, Top, Canvas.Width, Height), "tab bar");
        for (eMainManu tab = 0; tab < eMainManu.Max; tab++)
        {
            eMainManu shown = tab;
            SceneObject content = ScreenOf(tab).Build();
            content.SetParent(screens, keepPosition: false);
            content.SetActive(false);
            var (icon, caption) = looks[(int)tab];
            menu.tabs.Add(TabButton.Build(root, new Rect(FirstX + TabWidth * (int)tab, Top, TabWidth, Height), icon, caption, content, () => menu.OnClick_Menu(shown)));
        }
        Kit.EqualizeSizes(menu.tabs.Select(tab => tab.Caption));
        return root;
    }
}
