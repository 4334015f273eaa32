/*
 * Creates the title screen's objects and the fields through which the rest of StartManager reaches
 * them. Build first makes the covering panel and adds the component to it, because the methods for
 * the four views run on that component and store their labels, tabs and lists in its fields. Build
 * leaves all views hidden and the lists empty. ShowOnly later activates one view at a time, and
 * Init must connect the tab rows before OnChangedTab can react to them.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>Builds the title screen. It shows one of four views below the picture, and a status line while the game waits for something.</summary>
public sealed partial class StartManager
{
    /// <summary>
    /// The number of tabs. The list of main servers has a tab for new and one for old servers, the list of accounts one for normal players and one for
    /// beginners.
    /// </summary>
    const int TabCount = 2;

    const float Inset = 16f;

    /// <summary>The position of the status line.</summary>
    const float LineY = 1164f, LineHeight = 48f;

    static readonly Rect statusLineBounds = new(40f, LineY, Canvas.Width - 80f, LineHeight);
    /// <summary>
    /// Must stand above tabBounds and listBounds, because static fields get their values in the
    /// order of the text and both read its width. Those two are measured from the panel's corner,
    /// not the screen's: with an inset of 16 on both sides, 648 leaves 616 for tabs and rows.
    /// </summary>
    static readonly Rect panelBounds = new(36f, 856f, 648f, 296f);
    static readonly Rect tabBounds = new(Inset, 12f, panelBounds.Width - 2f * Inset, TabControl.Height);
    /// <summary>
    /// High enough for three rows at once.
    /// </summary>
    static readonly Rect listBounds = new(Inset, 78f, panelBounds.Width - 2f * Inset, 3f * TitleRow.Pitch + 4f);
    static readonly TextStyle statusStyle = Theme.WindowTitle with { Size = 30f, Outline = 5f, LetterSpacing = 2f };

    /// <summary>
    /// The index is the tab. For accounts it is also the account's server number, 0 for normal and
    /// 1 for beginners, so the order of the captions must agree with it.
    /// </summary>
    readonly ListPanel[] mainServerLists = new ListPanel[TabCount], accountLists = new ListPanel[TabCount];
    SceneObject mainServerView = null!, accountView = null!, accountListView = null!, loadingView = null!;    // assigned by Build
    /// <summary>
    /// More than decoration: OnClick_Picture starts the game only while this object is active, so
    /// hiding it also blocks the start by touch.
    /// </summary>
    SceneObject startPrompt = null!;
    TabControl mainServerTabs = null!, accountTabs = null!;
    Label accountLabel = null!, timeLimitLabel = null!, lastServerLabel = null!;
    ProgressBar loadingProgress = null!;
    StatusLine status = null!;

    static SceneObject Build()
    {
        var canvasBounds = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        var logoBounds = new Rect(40f, 170f, 640f, 140f);
        var logoLineBounds = new Rect(148f, 300f, 424f, 56f);
        var versionBounds = new Rect(500f, 1228f, 200f, 30f);
        Panel screen = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Fade), nameof(StartManager), canvasBounds);
        screen.Object.DrawOrder = 1;
        screen.BlocksTouches = true;
        StartManager title = screen.Object.AddComponent<StartManager>();
        screen.Object.AddComponent<Button>().Clicked = title.OnClick_Picture;
        Kit.Picture(screen.Object, canvasBounds, new Atlas("Title"), "dawn");
        Kit.Icon(screen.Object, logoBounds, "logotype");
        Kit.Icon(screen.Object, logoLineBounds, "logotype line");
        Kit.Label(screen.Object, versionBounds, Locale.Text("Version: {0}", Global.CLIENT_VERSION.GetVersion()), Theme.Hint, TextAlign.Right);
        title.mainServerView = title.BuildMainServerView(screen.Object);
        title.accountView = title.BuildAccountView(screen.Object);
        title.accountListView = title.BuildAccountListView(screen.Object);
        title.loadingView = title.BuildLoadingView(screen.Object);
        // A child of the screen and not of a view, so ShowOnly doesn't affect it. It has the same
        // bounds as the request to choose a server and the start prompt, so the methods that show
        // those views hide it.
        title.status = StatusLine.Build(screen.Object, statusLineBounds, statusStyle);
        // Must follow the building of all four views, since it goes through each of them and would
        // fail on one that is still null.
        title.HideAllViews();
        return screen.Object;
    }

    SceneObject BuildMainServerView(SceneObject screen)
    {
        var lastServerBounds = new Rect(20f, 1222f, 440f, 42f);
        var view = new SceneObject("main servers", screen);
        SceneObject panel = BuildPanel(view);
        // The order of the captions follows GetServerList, where tab 0 holds the new servers.
        mainServerTabs = Kit.Tabs(panel, tabBounds, "신규 서버", "구 서버");
        BuildLists(panel, mainServerLists);
        TextStyle requestStyle = statusStyle with { LetterSpacing = 0f, Size = 26f };
        Kit.TranslatedLabel(view, statusLineBounds, "메인 서버를 선택해 주세요.", requestStyle, TextAlign.Centre);
        lastServerLabel = Kit.Label(view, lastServerBounds, "", Theme.Hint);
        lastServerLabel.Object.AddComponent<Button>().Clicked = OnClick_LastServer;
        return view;
    }

    SceneObject BuildAccountView(SceneObject screen)
    {
        const float y = 1070f;
        const float backButtonSize = 60f;
        const float gap = 12f;
        const float accountRowWidth = 440f;
        var view = new SceneObject("account", screen);

        // The left edge of the button that leads back to the main servers. This button and the account's row stand side by side in the middle of the screen.
        float backButtonX = (Canvas.Width - backButtonSize - gap - accountRowWidth) / 2f;
        var backButtonBounds = new Rect(backButtonX, y, backButtonSize, backButtonSize);
        KitButton backButton = Kit.SquareButton(view, backButtonBounds, "tower", OnClick_BackToSelectMainServer);
        bool hasSeveralMainServers = !DataManager.IsKestrineVersion();
        // Hidden where there is only one main server to choose. The account's row keeps its place,
        // as its position is calculated with the button's width in any case.
        backButton.Object.SetActive(hasSeveralMainServers);

        ListRow accountRow = TitleRow.Build(view, accountRowWidth, "hero", name: "");
        accountRow.AddArrow("down");
        accountRow.Object.LocalPosition = new Vector3(backButtonX + backButtonSize + gap, y, 0f);
        accountRow.Clicked = OnClick_AccountRow;
        accountLabel = accountRow.Title;

        TextStyle startStyle = statusStyle with { Size = 32f, LetterSpacing = 3f };
        startPrompt = Kit.TranslatedLabel(view, statusLineBounds, "TOUCH TO START", startStyle, TextAlign.Centre).Object;
        startPrompt.AddComponent<SoftPulse>();
        return view;
    }

    SceneObject BuildAccountListView(SceneObject screen)
    {
        var helpBounds = new Rect(60f, 1158f, Canvas.Width - 120f, 60f);
        var view = new SceneObject("accounts", screen);
        SceneObject panel = BuildPanel(view);
        accountTabs = Kit.Tabs(panel, tabBounds, "일반 서버", "초보자 서버");
        BuildLists(panel, accountLists);

        const int days = CommonDefinition.BEGINNER_SERVER_PLAY_DAY;
        string timeLimit = Locale.Text("{0}일 동안 플레이 가능", days);
        string laterMove = Locale.Text("{0}일 이후 일반 서버로 계정 자동 이동", days);
        TextStyle helpStyle = Theme.Hint with { LineHeight = 1.5f };
        // OnChangedTab decides whether this is visible: only on the beginners' tab, and only when
        // the player has set a server address.
        timeLimitLabel = Kit.Label(view, helpBounds, $"* {timeLimit}\r\n* {laterMove}", helpStyle, TextAlign.Centre, TextFit.Wrap);
        return view;
    }

    SceneObject BuildLoadingView(SceneObject screen)
    {
        var view = new SceneObject("loading", screen);
        var progressBounds = new Rect(110f, 1112f, 500f, 36f);
        loadingProgress = Kit.ProgressBar(view, progressBounds);
        // Needs loadingProgress from the line above, and sets both the bar and its percentage.
        SetProgress(0f);
        return view;
    }

    static SceneObject BuildPanel(SceneObject view)
    {
        Panel panel = Kit.Panel(view, "panel", panelBounds);
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, panelBounds.Width, panelBounds.Height), "toast");
        return panel.Object;
    }

    /// <summary>
    /// Fills the caller's array with one list per tab. They lie on top of each other in the same
    /// bounds, and OnChangedTab leaves only the open tab's list active.
    /// </summary>
    static void BuildLists(SceneObject panel, ListPanel[] lists)
    {
        for (int tab = 0; tab < TabCount; tab++)
        {
            lists[tab] = Kit.List(panel, listBounds, new Vector2(listBounds.Width, TitleRow.Pitch), hasBackground: false);
            lists[tab].EmptyNote = Locale.Text("없음");
        }
    }
}
