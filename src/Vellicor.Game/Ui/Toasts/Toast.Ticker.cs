using System.Numerics;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>The news line: messages about other players scroll through it, one after the other. A click opens the profile of the player.</summary>
public sealed partial class Toast
{
    /// <summary>The speed of the messages in canvas units per second.</summary>
    const float ScrollSpeed = 100f;

    /// <summary>The usual position of the line, above the battle.</summary>
    static readonly Rect upperBox = new(75f, 194f, 570f, 32f);

    /// <summary>The position at the lower edge of the screen, which is used while a window or the result of a battle covers the usual one.</summary>
    static readonly Rect lowerBox = new(0f, 1240f, Canvas.Width, 40f);

    /// <summary>A message about another player.</summary>
    readonly record struct EventMessage(int userNo, string message);

    readonly Queue<EventMessage> userMessageQueue = new();
    EventMessage currentEvent;

    /// <summary>Whether <see cref="currentEvent"/> is scrolling through the line.</summary>
    bool startedAnimatingUserMessage;

    // BuildTicker sets these fields.
    SceneObject eventMessage = null!;
    Panel eventView = null!;
    Sprite eventBackground = null!;
    Label eventLabel = null!;

    static bool IsUpperBoxCovered =>
        MessageBoxManager.Instance.IsActiveMessageBox() || DetailItemInfo.Instance.IsShow() || DungeonInfoUI.Instance.IsShow();

    /// <summary>
    /// Whether the line must be hidden, because it would cover the guide, the title of a window, or the buttons of a page that lies over the battle.
    /// </summary>
    static bool MustHideTicker => GuideManager.Instance.IsShow() || MainMenu.HidesBattle
        || MessageBoxManager.Instance.GetCurrentWindow() is { HidesTicker: true };

    public bool IsShowEvent() => eventMessage.ActiveSelf;

    public void HideEvent() => eventMessage.SetActive(false);

    public void OnClick_EventMessage()
    {
        MessageBoxManager windows = MessageBoxManager.Instance;
        // From a profile the player could start a match. This would end the dungeon, or whatever is running in a window.
        bool isSomethingRunning = windows.IsShowMessageBox(Kind.WorldMapDungeon) || windows.HasBusyWindow;
        if (isSomethingRunning)
            return;
        SoundManager.PlayButtonClick();
        bool isProfileOpen = windows.IsShowMessageBox(Kind.ShowUserInfo) || windows.IsShowMessageBox(Kind.ShowUserInfo2);
        if (!isProfileOpen)
            windows.Show(this, Kind.ShowUserInfo, currentEvent.userNo);
    }

    /// <summary>Builds the news line, which is drawn behind tooltips.</summary>
    void BuildTicker()
    {
        const float widthForLongestMessage = 5000f;
        eventMessage = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Hints), "events", default).Object;
        eventMessage.DrawOrder = 2;
        eventBackground = Kit.NineSlice(eventMessage, default, "");
        eventView = Kit.Panel(eventMessage, "view", default);
        eventView.ClipsContent = true;
        eventLabel = Kit.Label(eventView.Object, new Rect(0f, 0f, widthForLongestMessage, 0f), "", Theme.Hint with { Color = Theme.Parchment });
        eventMessage.AddComponent<Button>().Clicked = OnClick_EventMessage;
        MoveTickerTo(upperBox, "name plate");
        HideEvent();
    }

    void MoveTickerTo(Rect box, string background)
    {
        const float padding = 10f;
        bool isThereAlready = eventMessage.Y == box.Y;
        if (isThereAlready)
            return;
        var size = new Vector2(box.Width, box.Height);
        eventMessage.LocalPosition = new Vector3(box.X, box.Y, 0f);
        eventMessage.GetRequiredComponent<Panel>().Size = size;
        eventBackground.Size = size;
        eventBackground.SpriteName = background;
        eventView.Object.X = padding;
        eventView.Size = new Vector2(box.Width - 2f * padding, box.Height);
        eventLabel.Height = box.Height;
    }

    /// <summary>Adds a message about another player. It is ignored during raids and while the list of all heroes is open.</summary>
    void AddEventMessage(string text, int userNo)
    {
        bool acceptsMessages = GameManager.Instance.Kind.Has(eBattleTrait.UsualScreen)
            && !MessageBoxManager.Instance.IsVisibleMessageBox(Kind.AllHeroList);
        if (acceptsMessages)
            userMessageQueue.Enqueue(new EventMessage(userNo, text));
    }

    void ScrollTicker()
    {
        // While the screen is dark between two battles, the line is hidden and its message waits.
        bool isScreenDark = GameManager.Instance.IsDark;
        if (isScreenDark)
        {
            HideEvent();
            return;
        }
        bool isMessageScrolling = startedAnimatingUserMessage || TryStartNextMessage();
        if (!isMessageScrolling)
            return;

        eventLabel.Object.X -= ScrollSpeed * World.DeltaTime;
        bool hasLeftLine = eventLabel.Object.X <= -eventLabel.TextSize.X;
        if (hasLeftLine)
            startedAnimatingUserMessage = false;

        if (IsUpperBoxCovered)
            MoveTickerTo(lowerBox, "tip bar");
        else
            MoveTickerTo(upperBox, "name plate");
        bool hasMoreToShow = startedAnimatingUserMessage || userMessageQueue.Count > 0;
        eventMessage.SetActive(hasMoreToShow && !MustHideTicker);
    }

    /// <summary>Puts the next waiting message at the right end of the line, from where it scrolls to the left. Returns false if no message is waiting.</summary>
    bool TryStartNextMessage()
    {
        if (!userMessageQueue.TryDequeue(out EventMessage nextMessage))
            return false;
        currentEvent = nextMessage;
        startedAnimatingUserMessage = true;
        eventLabel.Text = nextMessage.message;
        eventLabel.Object.X = eventView.Width;
        return true;
    }
}
