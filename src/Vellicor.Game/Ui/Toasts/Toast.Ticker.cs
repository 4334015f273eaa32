using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>The line through which other players' deeds run, one after the other. A touch shows the player.</summary>
public sealed partial class Toast
{
    /// <summary>Above the battle, and at the foot of the screen while a window or a battle's banner has its head there.</summary>
    const float UsualPlace = 194f, PlaceBelowWindows = 1240f;

    const float TickerWidth = 570f, TickerHeight = 32f, Speed = 100f;

    readonly record struct EventMessage(int userNo, string message);

    readonly Queue<EventMessage> userMessageQueue = new();
    SceneObject eventMessage = null!;    // bound by BuildTicker
    Label eventLabel = null!;
    EventMessage currentMessage;
    bool startedAnimatingUserMessage;

    static bool HasWindowInPlace => MessageBoxManager.Instance.IsActiveMessageBox() || DetailItemInfo.Instance.IsShow() || DungeonInfoUI.Instance.IsShow();

    public bool IsShowEvent() => eventMessage.ActiveSelf;

    public void HideEvent() => eventMessage.SetActive(false);

    public void OnClick_EventMessage()
    {
        MessageBoxManager windows = MessageBoxManager.Instance;
        if (windows.IsShowMessageBox(Kind.WorldMapDungeon) || windows.HasRunning)
            return;    // from the profile one gets into another battle
        SoundManager.PlayButtonClick();
        if (!windows.IsShowMessageBox(Kind.ShowUserInfo) && !windows.IsShowMessageBox(Kind.ShowUserInfo2))
            windows.Show(this, Kind.ShowUserInfo, currentMessage.userNo);
    }

    void BuildTicker(SceneObject root)
    {
        Panel line = Kit.Panel(root, "events", new Rect(75f, UsualPlace, TickerWidth, TickerHeight));
        Kit.Plate(line.Object, new Rect(0f, 0f, TickerWidth, TickerHeight), "name plate");
        Panel view = Kit.Panel(line.Object, "view", new Rect(10f, 0f, TickerWidth - 20f, TickerHeight));
        view.Clips = true;
        eventLabel = Kit.Raw(view.Object, new Rect(0f, 0f, 5000f, TickerHeight), "", Look.Hint with { Color = Look.Parchment });
        line.Object.Add<Button>().Clicked = OnClick_EventMessage;
        eventMessage = line.Object;
        HideEvent();
    }

    /// <summary>Leaves a running toast alone.</summary>
    void Announce(string text, int userNo)
    {
        if (GameManager.Instance.Kind.Has(eBattleTrait.Messages) && !MessageBoxManager.Instance.IsVisibleMessageBox(Kind.AllHeroList))
            userMessageQueue.Enqueue(new EventMessage(userNo, text));
    }

    void MoveTicker()
    {
        if (!startedAnimatingUserMessage && userMessageQueue.TryDequeue(out EventMessage next))
        {
            (currentMessage, startedAnimatingUserMessage) = (next, true);
            eventLabel.Text = next.message;
            eventLabel.Object.X = TickerWidth;
        }
        if (!startedAnimatingUserMessage)
            return;
        eventLabel.Object.X -= Speed * World.DeltaTime;
        startedAnimatingUserMessage = eventLabel.Object.X > -eventLabel.TextSize.X;
        eventMessage.Y = HasWindowInPlace ? PlaceBelowWindows : UsualPlace;
        // Where a page lies over the battle, it would take the touches of the buttons there.
        eventMessage.SetActive((startedAnimatingUserMessage || userMessageQueue.Count > 0) && !MainMenu.HidesBattle
            && MessageBoxManager.Instance.GetCurrentWindow() is not { HidesTicker: true });
    }
}
