using System.Numerics;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game;

/// <summary>The news line: messages about other players scroll through it, one after the other. A click opens the profile of the player.</summary>
public sealed partial class Toast
{
    /// <summary>The speed of the messages in canvas units per second.</summary>
    const float ScrollSpeed = 100f;

    /// <summary>The usual position of the news line, above the battle.</summary>
    static readonly Rect upperBox = new(75f, 194f, 570f, 32f);

    /// <summary>The news line is here, at the lower edge of the screen, while a window or the result of a battle covers <see cref="upperBox"/>.</summary>
    static readonly Rect lowerBox = new(0f, 1240f, Canvas.Width, 40f);

    /// <summary>A message about another player.</summary>
    readonly record struct NewsMessage(int UserNo, string Text);

    readonly Queue<NewsMessage> waitingNews = new();
    NewsMessage currentNews;

    /// <summary>Whether <see cref="currentNews"/> is scrolling through the line.</summary>
    bool isScrolling;

    /// <summary>Where the news line is now: <see cref="upperBox"/> or <see cref="lowerBox"/>.</summary>
    Rect currentBox;

    // The widgets of the news line, assigned by BuildNewsLine.
    SceneObject newsLine = null!;
    Panel newsView = null!;
    Sprite newsBackground = null!;
    Label newsLabel = null!;

    static bool IsUpperBoxCovered =>
        WindowManager.Instance.IsAnyWindowOpen() || ItemDetails.Instance.IsShown() || BattleResultBanner.Instance.IsShown();

    /// <summary>
    /// Whether the line must be hidden, because it would cover the guide, the title of a window, or the buttons of a page that lies over the battle.
    /// </summary>
    static bool MustHideNewsLine => GuideManager.Instance.IsShown() || MainMenu.IsBattleCovered
        || WindowManager.Instance.GetTopWindowAttribute() is { HidesNewsLine: true };

    public bool IsNewsLineShown() => newsLine.ActiveSelf;

    public void HideNewsLine() => newsLine.SetActive(false);

    public void OnClick_News()
    {
        WindowManager windows = WindowManager.Instance;
        // A click opens the profile of the player whom the news is about, from which a match can be started. This would end a dungeon on the world map, or
        // whatever is running in a window. So the click has no effect during these.
        bool isSomethingRunning = windows.IsTopWindow(Kind.WorldMapDungeon) || windows.HasBusyWindow;
        if (isSomethingRunning)
            return;
        SoundManager.PlayButtonClick();
        bool isProfileOpen = windows.IsTopWindow(Kind.PlayerProfile) || windows.IsTopWindow(Kind.NewPlayerProfile);
        if (!isProfileOpen)
            windows.Show(this, Kind.PlayerProfile, currentNews.UserNo);
    }

    /// <summary>Builds the news line, which is drawn behind tooltips.</summary>
    void BuildNewsLine()
    {
        const float widthForLongestMessage = 5000f;
        Rect boxSetLater = default;
        newsLine = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Hints), "events", boxSetLater).Object;
        newsLine.DrawOrder = 2;
        newsBackground = Kit.NineSlice(newsLine, boxSetLater, "");
        newsView = Kit.Panel(newsLine, "view", boxSetLater);
        newsView.ClipsContent = true;
        newsLabel = Kit.Label(newsView.Object, new Rect(0f, 0f, widthForLongestMessage, 0f), "", Theme.Hint with { Color = Theme.Parchment });
        newsLine.AddComponent<Button>().Clicked = OnClick_News;
        MoveNewsLineTo(upperBox, background: "name plate");
        HideNewsLine();
    }

    void MoveNewsLineTo(Rect box, string background)
    {
        const float padding = 10f;
        bool isThereAlready = currentBox == box;
        if (isThereAlready)
            return;
        currentBox = box;
        var size = new Vector2(box.Width, box.Height);
        newsLine.LocalPosition = new Vector3(box.X, box.Y, 0f);
        newsLine.GetRequiredComponent<Panel>().Size = size;
        newsBackground.Size = size;
        newsBackground.SpriteName = background;
        newsView.Object.X = padding;
        newsView.Size = new Vector2(box.Width - 2f * padding, box.Height);
        newsLabel.Height = box.Height;
    }

    /// <summary>Adds a message about another player. It is ignored during raids and while the list of all heroes is open.</summary>
    void AddNews(string text, int userNo)
    {
        bool acceptsMessages = GameManager.Instance.Kind.Has(eBattleTrait.UsualScreen)
            && !WindowManager.Instance.IsWindowVisible(Kind.HeroCatalogue);
        if (acceptsMessages)
            waitingNews.Enqueue(new NewsMessage(userNo, text));
    }

    void ScrollNews()
    {
        // While the screen is dark between two battles, the line is hidden and its message waits.
        bool isScreenDark = GameManager.Instance.IsDark;
        if (isScreenDark)
        {
            HideNewsLine();
            return;
        }
        if (!isScrolling && !TryStartNextMessage())
            return;

        newsLabel.Object.X -= ScrollSpeed * World.DeltaTime;
        bool hasLeftLine = newsLabel.Object.X <= -newsLabel.TextSize.X;
        if (hasLeftLine)
            isScrolling = false;

        if (IsUpperBoxCovered)
            MoveNewsLineTo(lowerBox, background: "tip bar");
        else
            MoveNewsLineTo(upperBox, background: "name plate");
        bool hasMoreToShow = isScrolling || waitingNews.Count > 0;
        newsLine.SetActive(hasMoreToShow && !MustHideNewsLine);
    }

    /// <summary>
    /// Puts the next waiting message at the right end of the line, from where it scrolls to the left. Returns false if no message is waiting.
    /// </summary>
    bool TryStartNextMessage()
    {
        if (!waitingNews.TryDequeue(out NewsMessage nextMessage))
            return false;
        currentNews = nextMessage;
        isScrolling = true;
        newsLabel.Text = nextMessage.Text;
        newsLabel.Object.X = newsView.Width;
        return true;
    }
}
