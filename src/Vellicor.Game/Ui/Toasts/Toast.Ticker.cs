using System.Numerics;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>The line through which other players' deeds run, one after the other. A touch shows the player.</summary>
public sealed partial class Toast
{
    const float Speed = 100f;

    /// <summary>Above the battle, and at the foot of the screen while a window or a battle's banner has its head there.</summary>
    static readonly Rect usualPlace = new(75f, 194f, 570f, 32f), placeBelowWindows = new(0f, 1240f, Canvas.Width, 40f);

    readonly record struct EventMessage(int userNo, string message);

    readonly Queue<EventMessage> userMessageQueue = new();
    SceneObject eventMessage = null!;    // bound by BuildTicker
    Panel eventView = null!;
    Sprite eventPlate = null!;
    Label eventLabel = null!;
    EventMessage currentMessage;
    bool startedAnimatingUserMessage;

    static bool HasWindowInPlace => MessageBoxManager.Instance.IsActiveMessageBox() || DetailItemInfo.Instance.IsShow() || DungeonInfoUI.Instance.IsShow();

    /// <summary>
    /// Whether the line would cover the guide's face or a window's head, or take touches from the buttons of a page that lies over the battle.
    /// </summary>
    static bool IsInTheWay => GuideManager.Instance.IsShow() || MainMenu.HidesBattle
        || MessageBoxManager.Instance.GetCurrentWindow() is { HidesTicker: true };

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

    /// <summary>It runs on below what a tooltip says.</summary>
    void BuildTicker()
    {
        eventMessage = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Hints), "events", default).Object;
        eventMessage.DrawOrder = 2;
        eventPlate = Kit.NineSlice(eventMessage, default, "");
        eventView = Kit.Panel(eventMessage, "view", default);
        eventView.ClipsContent = true;
        eventLabel = Kit.Label(eventView.Object, new Rect(0f, 0f, 5000f, 0f), "", Theme.Hint with { Color = Theme.Parchment });
        eventMessage.AddComponent<Button>().Clicked = OnClick_EventMessage;
        PlaceTicker(usualPlace, "name plate");
        HideEvent();
    }

    void PlaceTicker(Rect place, string plate)
    {
        if (eventMessage.Y == place.Y)
            return;
        eventMessage.LocalPosition = new Vector3(place.X, place.Y, 0f);
        eventMessage.GetRequiredComponent<Panel>().Size = eventPlate.Size = new Vector2(place.Width, place.Height);
        eventPlate.SpriteName = plate;
        eventView.Object.X = 10f;
        eventView.Size = new Vector2(place.Width - 20f, place.Height);
        eventLabel.Height = place.Height;
    }

    /// <summary>Leaves a running toast alone.</summary>
    void Announce(string text, int userNo)
    {
        if (GameManager.Instance.Kind.Has(eBattleTrait.Messages) && !MessageBoxManager.Instance.IsVisibleMessageBox(Kind.AllHeroList))
            userMessageQueue.Enqueue(new EventMessage(userNo, text));
    }

    void MoveTicker()
    {
        if (GameManager.Instance.IsDark)
        {
            HideEvent();
            return;    // it goes on where it was
        }
        if (!startedAnimatingUserMessage && userMessageQueue.TryDequeue(out EventMessage next))
        {
            (currentMessage, startedAnimatingUserMessage) = (next, true);
            eventLabel.Text = next.message;
            eventLabel.Object.X = eventView.Width;
        }
        if (!startedAnimatingUserMessage)
            return;
        eventLabel.Object.X -= Speed * World.DeltaTime;
        startedAnimatingUserMessage = eventLabel.Object.X > -eventLabel.TextSize.X;
        if (HasWindowInPlace)
            PlaceTicker(placeBelowWindows, "tip bar");    // hides the captions of the tabs
        else
            PlaceTicker(usualPlace, "name plate");
        bool hasNews = startedAnimatingUserMessage || userMessageQueue.Count > 0;
        eventMessage.SetActive(hasNews && !IsInTheWay);
    }
}
