using System.Reflection;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

public sealed partial class PvPUI
{
    const float Left = 10f, Width = 700f, Tabs = 580f, Tools = 644f, ToolSize = 60f, ToolPitch = 66f;

    /// <summary>Where the tabs' contents stand.</summary>
    public static readonly Rect Page = new(Left, 712f, Width, 460f);

    /// <summary>The same for a tab that brings its own tickets and buttons.</summary>
    public static readonly Rect PageWithTools = new(Left, Tools, Width, 528f);

    /// <summary>Where the levels of a dungeon stand, in place of tabs and tickets.</summary>
    public static readonly Rect WholePage = new(Left, Tabs, Width, 592f);

    /// <summary>In the order of <see cref="ePvPMenu"/>.</summary>
    static readonly string[] captions = ["던전", "PvP", "레이드", "길드전"];

    SceneObject top = null!, toolBox = null!;    // bound by Build
    TabControl tabs = null!;
    TicketWell tickets = null!;
    KitButton plus = null!;

    public SelectDungeonLevel selectDungeonLevel { get; private set; } = null!;

    [Menu(eMainManu.PvP)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(PvPUI));
        PvPUI screen = root.AddComponent<PvPUI>();
        screen.top = new SceneObject("top", root);
        screen.tabs = Kit.Tabs(screen.top, new Rect(Left, Tabs, Width, 0f), captions);
        screen.tabs.Init(screen, 0);
        screen.tabs.CanEnter = screen.CanEnter;
        screen.tickets = TicketWell.Build(screen.top, Left, Tools, screen.OnClick_Ticket);
        screen.plus = Kit.SquareButton(screen.top, new Rect(Left + TicketWell.Width + ToolPitch - ToolSize, Tools, ToolSize, ToolSize),
            "plus", screen.OnClick_PurchaseDungeonTicket, "button price");
        screen.BuildTools();
        for (int i = 0; i < captions.Length; i++)
        {
            SceneObject page = PageOf((ePvPMenu)i).Build();
            page.SetParent(root, keepPosition: false);
            page.SetActive(false);
            iBattleMenu menu = page.GetRequiredComponent<iBattleMenu>();
            screen.pages[i] = (page, menu);
            screen.tabs.MarkWhile(i, () => !screen.Current.HasMark && menu.HasMark);    // one after the other
        }
        screen.selectDungeonLevel = SelectDungeonLevel.Build(root);
        return root;
    }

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
            var (icon, window, open) = tools[i];
            float x = Left + Width - (tools.Length - i) * ToolPitch + ToolPitch - ToolSize;
            Kit.SquareButton(toolBox, new Rect(x, Tools, ToolSize, ToolSize), icon, () => open(window), "button secondary");
        }
    }

    static MethodInfo PageOf(ePvPMenu tab) => World.Current.Registry.GetMethods<BattleMenuAttribute>().First(page => page.Attribute.Tab == tab).Method;
}
