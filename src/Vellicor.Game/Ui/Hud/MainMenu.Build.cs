using System.Numerics;

namespace Vellicor.Game;

public sealed partial class MainMenu
{
    const float BarTop = 1176f;
    const float BarHeight = 104f;
    const float TabWidth = 102f;
    const float FirstTabLeft = 3f;

    /// <summary>The Y position at which the battle picture ends and the screens of the tabs begin.</summary>
    const float BattleBottom = 568f;

    /// <summary>The icons and captions of the tabs, in the order of <see cref="eMainMenu"/>.</summary>
    static readonly (string Icon, string Caption)[] tabDesigns =
    [
        ("map", "월드맵"),
        ("hero", "영웅"),
        ("quest", "퀘스트"),
        ("bag", "가방"),
        ("trophy", "유물"),
        ("swords", "대전"),
        ("shop", "상점"),
    ];

    /// <summary>The parent for a screen that covers everything except the asset bar and the tab bar.</summary>
    public SceneObject ParentOfCoveringScreens { get; private set; } = null!;    // Build sets it.

    /// <summary>The parent of the tabs' screens.</summary>
    SceneObject screens = null!;    // Build sets it.

    /// <summary>
    /// Hides the screens of the tabs while another screen covers them, so that they needn't be drawn. They aren't deactivated,
    /// because that would stop their routines.
    /// </summary>
    public void SetCovered(bool isCovered) => screens.LocalScale = isCovered ? Vector3.Zero : Vector3.One;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(MainMenu), CanvasLayer.Get(eCanvasLayer.Main));
        MainMenu menu = root.AddComponent<MainMenu>();
        Kit.NineSlice(root, new Rect(0f, BattleBottom, Canvas.Width, BarTop - BattleBottom), "content frame");
        menu.screens = new SceneObject("screens", root);
        menu.ParentOfCoveringScreens = new SceneObject("cover", root);
        Kit.NineSlice(root, new Rect(0f, BarTop, Canvas.Width, BarHeight), "tab bar");
        for (eMainMenu tab = 0; tab < eMainMenu.Max; tab++)
            menu.tabs.Add(menu.BuildTab(root, tab));
        Kit.EqualizeSizes(menu.tabs.Select(tab => tab.Caption));
        return root;
    }

    /// <summary>Builds the screen and the button of a tab. The screen is built by the method that is registered for it.</summary>
    TabButton BuildTab(SceneObject root, eMainMenu menu)
    {
        SceneObject screen = FindBuildMethod(menu).BuildObjectOrGetSingleton();
        screen.SetParent(screens, keepPosition: false);
        screen.SetActive(false);

        var design = tabDesigns[(int)menu];
        var box = new Rect(FirstTabLeft + TabWidth * (int)menu, BarTop, TabWidth, BarHeight);
        return TabButton.Build(root, box, design.Icon, design.Caption, screen, () => OnClick_Menu(menu));
    }
}
