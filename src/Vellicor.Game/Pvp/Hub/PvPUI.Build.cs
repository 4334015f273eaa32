using System.Reflection;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game;

public sealed partial class PvPUI
{
    const float Left = 10f;
    const float Width = 700f;
    const float TabsTop = 580f;

    /// <summary>The upper edge of the line with the tickets and the tool buttons, which lies between the tabs and their content.</summary>
    const float ToolsTop = 644f;

    const float ToolSize = 60f;
    const float ToolGap = 6f;

    /// <summary>The area for the content of a tab.</summary>
    public static readonly Rect Page = new(Left, 712f, Width, 460f);

    /// <summary>The larger area for a tab that has its own line with tickets and buttons.</summary>
    public static readonly Rect PageWithTools = new(Left, ToolsTop, Width, 528f);

    /// <summary>The area for the levels of a dungeon or a raid. While they are open, the tabs are hidden.</summary>
    public static readonly Rect WholePage = new(Left, TabsTop, Width, 592f);

    /// <summary>The captions of the tabs, in the order of <see cref="ePvPMenu"/>.</summary>
    static readonly string[] captions = ["던전", "PvP", "레이드", "길드전"];

    /// <summary>Contains everything that is hidden while the levels of a dungeon are open.</summary>
    SceneObject top = null!;    // assigned by Build

    SceneObject toolBox = null!;
    TabControl tabs = null!;
    TicketCounter tickets = null!;
    KitButton plus = null!;

    public SelectDungeonLevel selectDungeonLevel { get; private set; } = null!;

    [Menu(eMainMenu.PvP)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(PvPUI));
        PvPUI screen = root.AddComponent<PvPUI>();
        screen.top = new SceneObject("top", root);
        screen.tabs = Kit.Tabs(screen.top, new Rect(Left, TabsTop, Width, 0f), captions);
        screen.tabs.Init(screen, tabControlIndex: 0);
        screen.tabs.CanEnter = screen.CanEnter;
        screen.tickets = TicketCounter.Build(screen.top, Left, ToolsTop, screen.OnClick_Ticket);
        var plusBox = new Rect(Left + TicketCounter.Width + ToolGap, ToolsTop, ToolSize, ToolSize);
        screen.plus = Kit.SquareButton(screen.top, plusBox, "plus", screen.OnClick_PurchaseDungeonTicket, "button price");
        screen.BuildTools();
        for (int i = 0; i < captions.Length; i++)
            screen.BuildPage(root, i);
        screen.selectDungeonLevel = SelectDungeonLevel.Build(root);
        return root;
    }

    /// <summary>Builds the content of one tab with the method that has registered itself for it.</summary>
    void BuildPage(SceneObject root, int tabIndex)
    {
        SceneObject page = FindBuildMethod((ePvPMenu)tabIndex).BuildObjectOrGetSingleton();
        page.SetParent(root, keepPosition: false);
        page.SetActive(false);
        iBattleMenu menu = page.GetRequiredComponent<iBattleMenu>();
        pages[tabIndex] = (page, menu);
        tabs.MarkWhile(tabIndex, () => ShouldMarkTab(menu));
    }

    /// <summary>
    /// Whether a tab of the battle menu has a red dot, because something useful can be done in it. While something in the open tab has such a dot, no tab has
    /// one, so that the player sees the nearest dot first.
    /// </summary>
    bool ShouldMarkTab(iBattleMenu menu)
    {
        bool isNearerMarkShown = CurrentMenu.HasMark;
        return !isNearerMarkShown && menu.HasMark;
    }

    /// <summary>Builds the small buttons on the right that open windows.</summary>
    void BuildTools()
    {
        (string Icon, Kind Window, Action<Kind> Open)[] tools =
        [
            ("book",    Kind.BattleLog,    OpenOnline),
            ("gift",    Kind.PvPReward,    Open),
            ("ranking", Kind.Ranking,      OpenOnline),
            ("hero",    Kind.ShowUserInfo, _ => UIManager.Instance.OnClick_UserInfo()),
            ("target",  Kind.Training,     Open),
        ];
        toolBox = new SceneObject("tools", top);
        for (int i = 0; i < tools.Length; i++)
        {
            var tool = tools[i];
            int toolsToTheRight = tools.Length - 1 - i;
            float x = Left + Width - ToolSize - toolsToTheRight * (ToolSize + ToolGap);
            Kit.SquareButton(toolBox, new Rect(x, ToolsTop, ToolSize, ToolSize), tool.Icon, () => tool.Open(tool.Window), "button secondary");
        }
    }

    static MethodInfo FindBuildMethod(ePvPMenu tab) =>
        World.Current.Registry.GetMethods<BattleMenuAttribute>().First(registration => registration.Attribute.Tab == tab).Method;
}
