using System.Reflection;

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
    public static readonly Rect TabArea = new(Left, 712f, Width, 460f);

    /// <summary>The larger area for a tab that has its own line with tickets and buttons.</summary>
    public static readonly Rect TabAreaWithTools = new(Left, ToolsTop, Width, 528f);

    /// <summary>The area for the levels of a dungeon or a raid. While they are open, the tabs are hidden.</summary>
    public static readonly Rect LevelsArea = new(Left, TabsTop, Width, 592f);

    /// <summary>The captions of the tabs, in the order of <see cref="ePvPMenu"/>.</summary>
    static readonly string[] captions = ["던전", "PvP", "레이드", "길드전"];

    /// <summary>Contains everything that is hidden while the levels of a dungeon are open.</summary>
    SceneObject tabsAndTools = null!;    // assigned by Build

    SceneObject toolContainer = null!;
    TabControl tabs = null!;
    TicketCounter ticketCounter = null!;
    KitButton buyTicketsButton = null!;

    public SelectDungeonLevel selectDungeonLevel { get; private set; } = null!;

    [Menu(eMainMenu.PvP)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(PvPUI));
        PvPUI screen = root.AddComponent<PvPUI>();
        screen.tabsAndTools = new SceneObject("top", root);
        screen.tabs = Kit.Tabs(screen.tabsAndTools, new Rect(Left, TabsTop, Width, 0f), captions);
        screen.tabs.Init(screen, tabControlIndex: 0);
        screen.tabs.CanEnter = screen.RequireCanOpen;
        screen.ticketCounter = TicketCounter.Build(screen.tabsAndTools, Left, ToolsTop, screen.OnClick_Ticket);
        var plusBox = new Rect(Left + TicketCounter.Width + ToolGap, ToolsTop, ToolSize, ToolSize);
        screen.buyTicketsButton = Kit.SquareButton(screen.tabsAndTools, plusBox, "plus", screen.OnClick_PurchaseDungeonTicket, "button price");
        screen.BuildTools();
        for (int i = 0; i < captions.Length; i++)
            screen.BuildTab(root, i);
        screen.selectDungeonLevel = SelectDungeonLevel.Build(root);
        return root;
    }

    /// <summary>Builds the content of one tab with the method that has a <see cref="BattleMenuAttribute"/> for this tab.</summary>
    void BuildTab(SceneObject root, int tabIndex)
    {
        SceneObject content = FindBuildMethod((ePvPMenu)tabIndex).BuildObjectOrGetSingleton();
        content.SetParent(root, keepPosition: false);
        content.SetActive(false);
        iBattleMenu menu = content.GetRequiredComponent<iBattleMenu>();
        tabContents[tabIndex] = (content, menu);
        tabs.MarkWhile(tabIndex, () => ShouldMarkTab(menu));
    }

    /// <summary>
    /// Whether a tab of the battle menu has a red dot, because something useful can be done in it. Who is here already is also reminded of tickets that he has
    /// left before. While the open tab should call the player, no other tab has a dot, so that he sees the nearest one first.
    /// </summary>
    bool ShouldMarkTab(iBattleMenu menu)
    {
        bool isNearerMarkShown = IsTabDue(CurrentMenu);
        return !isNearerMarkShown && menu != CurrentMenu && menu.HasMark;
    }

    /// <summary>Builds the small buttons on the right that open windows.</summary>
    void BuildTools()
    {
        (string Icon, eWindowType Window, Action<eWindowType> Open)[] tools =
        [
            ("book",    eWindowType.BattleLog,    OpenOnlineWindow),
            ("gift",    eWindowType.PvPReward,    OpenWindow),
            ("ranking", eWindowType.Ranking,      OpenOnlineWindow),
            ("hero",    eWindowType.PlayerProfile, _ => UIManager.Instance.OnClick_UserInfo()),
            ("target",  eWindowType.Training,     OpenWindow),
        ];
        toolContainer = new SceneObject("tools", tabsAndTools);
        for (int i = 0; i < tools.Length; i++)
        {
            var tool = tools[i];
            int toolsToTheRight = tools.Length - 1 - i;
            float x = Left + Width - ToolSize - toolsToTheRight * (ToolSize + ToolGap);
            Kit.SquareButton(toolContainer, new Rect(x, ToolsTop, ToolSize, ToolSize), tool.Icon, () => tool.Open(tool.Window), "button secondary");
        }
    }

    static MethodInfo FindBuildMethod(ePvPMenu tab) =>
        World.Current.Registry.GetMethods<BattleMenuAttribute>().First(registration => registration.Attribute.Tab == tab).Method;
}
