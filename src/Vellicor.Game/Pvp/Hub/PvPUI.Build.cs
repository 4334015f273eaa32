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

    SceneObject top = null!, ticketBox = null!, toolBox = null!;    // bound by Build
    TabControl tabs = null!;
    Sprite ticketIcon = null!;
    Label ticketCount = null!, ticketCreateTime = null!;
    ProgressBar ticketProgress = null!;
    KitButton plus = null!;

    public SelectDungeonLevel selectDungeonLevel { get; private set; } = null!;

    [Menu(eMainManu.PvP)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(PvPUI));
        PvPUI screen = root.Add<PvPUI>();
        screen.top = new SceneObject("top", root);
        screen.tabs = Kit.Tabs(screen.top, new Rect(Left, Tabs, Width, 0f), captions);
        screen.tabs.Init(screen, 0);
        screen.BuildTickets();
        screen.BuildTools();
        for (int i = 0; i < captions.Length; i++)
        {
            SceneObject page = PageOf((ePvPMenu)i).Build();
            page.SetParent(root, keepPosition: false);
            page.SetActive(false);
            screen.pages[i] = (page, page.Need<iBattleMenu>());
        }
        screen.selectDungeonLevel = SelectDungeonLevel.Build(root);
        return root;
    }

    void BuildTickets()
    {
        const float width = 236f;
        Panel box = Kit.Panel(top, "tickets", new Rect(Left, Tools, width, ToolSize));
        ticketBox = box.Object;
        Kit.Plate(ticketBox, new Rect(0f, 0f, width, ToolSize), "well");
        box.Object.Add<Button>().Clicked = OnClick_Ticket;
        ticketIcon = Kit.Icon(ticketBox, new Rect(10f, 8f, 44f, 44f), Kit.Icons, "");
        ticketCount = Kit.Raw(ticketBox, new Rect(62f, 6f, 60f, 30f), "", Look.Amount);
        ticketCreateTime = Kit.Raw(ticketBox, new Rect(118f, 8f, 50f, 28f), "", Look.Hint, TextAlign.Right);
        ticketProgress = Kit.Progress(ticketBox, new Rect(62f, 42f, 106f, 8f));
        plus = Kit.SquareButton(ticketBox, new Rect(width - ToolSize + 2f, 2f, ToolSize - 4f, ToolSize - 4f), "plus", OnClick_PurchaseDungeonTicket, "button price");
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

    static MethodInfo PageOf(ePvPMenu tab) => World.Current.Rooms.All<BattleMenuAttribute>().First(page => page.Mark.Tab == tab).Method;
}
