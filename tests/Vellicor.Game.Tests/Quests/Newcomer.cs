using System.Numerics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>
/// Somebody who knows nothing of the game and has only a hand: reads what the guide says, touches what the arrow points at, takes
/// rewards, closes what is in the way. While there is nothing of that, silver goes into quests and heroes.
/// </summary>
sealed partial class Newcomer : IDisposable
{
    /// <summary>Seconds before each touch; people need a moment. The same button again is quicker.</summary>
    const float Pace = 0.8f, QuickPace = 0.2f;

    const float Patience = 300f;

    /// <summary>Seconds until something is tried again for which too little was there.</summary>
    const float Pause = 60f;

    readonly Headless play;

    float pauseEnd;

    /// <summary>Plays a game that has been started already.</summary>
    public Newcomer(Headless play) => this.play = play;

    public Newcomer() : this(Headless.NewPlayer(seed: 7))
    {
        DeviceManager.Instance.InitOption();
        UIManager.Instance.Init();
        GameManager.Instance.InitBG();
        GameManager.Instance.RunStartStage(0.4f);
        play.Step(1f);
    }

    public float ElapsedSeconds => (float)play.World.ElapsedTime.TotalSeconds;

    public static MissionInfo CurrentMission => DataManager.Instance.userData.missionData.missionList.First(mission => !mission.IsDone);

    /// <summary>Its tip, or null while it isn't seen.</summary>
    public static Vector2? ArrowPosition =>
        SelectArrow.Instance.Object.GetComponentsInChildren<Sprite>().Any(icon => icon.Object.IsActive) ? SelectArrow.Instance.Object.Position : null;

    static MessageBoxManager Windows => MessageBoxManager.Instance;

    /// <summary>Until this mission is current.</summary>
    /// <param name="patience">Seconds for each mission.</param>
    public void PlayUntil(eMissionID goal, float patience = Patience)
    {
        eMissionID current = goal;
        for (float start = 0f; CurrentMission.missionID < goal; DoNextStep())
        {
            if (CurrentMission.missionID != current)
                (current, start) = (CurrentMission.missionID, ElapsedSeconds);
            Assert.True(ElapsedSeconds < start + patience, $"{current} leaves a question open.");
        }
    }

    /// <summary>One touch, or one round of spending silver.</summary>
    public void DoNextStep()
    {
        if (Next is { } place)
            Touch(place);
        else if (GameManager.Instance.GetCurrentGameType() == eGameType.Stage)
            SpendSilver();
        else
            play.Step(Pace);
    }

    public void Touch(Vector2 place, float pace = Pace)
    {
        play.World.Pointer.Press(place);
        play.Step(play.World.FixedStepTime);
        play.World.Pointer.Release();
        play.Step(pace);
    }

    /// <summary>Touches something, wherever in its list it stands.</summary>
    public void Touch(Component target, float pace = Pace)
    {
        if (target.Object.Parent?.GetComponentInParents<ScrollPanel>() is { } list)
            Turn(list, target);
        Touch(Middle(target), pace);
    }

    public void Touch(eMainManu tab) => Touch(Active<TabButton>().ElementAt((int)tab));

    public void Wait(float seconds) => play.Step(seconds);

    public void Dispose() => play.Dispose();

    /// <summary>Where to touch next.</summary>
    Vector2? Next
    {
        get
        {
            if (GuideManager.Instance.IsShow())
                return new Vector2(Canvas.Width, Canvas.Height) / 2f;
            if (DungeonInfoUI.Instance.IsShow())
                return Middle(Active<KitButton>(DungeonInfoUI.Instance.Object).Last());
            if (Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm))
                return Middle(Active<KitButton>(Windows.GetCurrentMessageBoxObject()).Last());
            if (Windows.IsShowMessageBox(eMessageBoxType.SettingUserInfo))
                return EnterName();
            if (Windows.IsActiveMessageBox() && Find("메일로 받기") is { IsEnabled: true } gift)
                return Middle(gift);
            if (Active<MissionItem>().FirstOrDefault(item => item.CanGetReward()) is { } item)
            {
                if (InventoryManager.Instance.IsFullInventory())
                    MakeRoom();
                else
                    return Middle(item.Object.GetComponentsInChildren<KitButton>().Last());
            }
            if (MissionManager.Instance.CompletedAllMission())
                return WayOut is { } way ? Middle(way) : null;    // from here on the player spends silver
            if (CurrentMission.completed || Windows.IsShowMessageBox(eMessageBoxType.Mission))
                return Middle(WayOut ?? MissionManager.Instance.Object.GetComponentsInChildren<KitButton>().First());
            if (Windows.IsShowMessageBox(eMessageBoxType.NotEnoughAssetConfirm))
                pauseEnd = ElapsedSeconds + Pause;
            if (Windows.GetCurrentMessageBoxObject() is { } window && !IsPointedAt(window))
                return Middle(WayOut!);
            return ElapsedSeconds < pauseEnd ? null : ArrowPosition;
        }
    }

    /// <summary>The arrow hangs on the window that it points into.</summary>
    static bool IsPointedAt(SceneObject window) => ArrowPosition is not null && SelectArrow.Instance.Object.Parent == window;

    static SceneObject? TopWindow => Windows.GetCurrentMessageBoxObject() ?? (DetailItemInfo.Instance.IsShow() ? DetailItemInfo.Instance.Object : null);

    /// <summary>Closes the top window, or a box beside the tab; null when nothing lies over the main screen. A fight is fought to its end.</summary>
    static KitButton? WayOut
    {
        get
        {
            if (TopWindow is null && !GameManager.Instance.IsOnLadder)
                return null;
            KitButton[] buttons = [.. Active<KitButton>(TopWindow).Where(button => button.IsEnabled)];
            // In a row of a list, such a button takes the row's thing away.
            return buttons.LastOrDefault(button => button.Kind == "button close"
                && button.Object.GetComponentInParents<ScrollPanel>() is null) ?? (Windows.IsActiveMessageBox() ? buttons.LastOrDefault() : null);
        }
    }

    Vector2 EnterName()
    {
        InputField field = Active<InputField>().First();
        if (field.Text.Length == 0)
        {
            Touch(field);
            play.World.FocusedField!.Type("Mina");
        }
        return Middle(Active<KitButton>(Windows.GetCurrentMessageBoxObject()).First(button => button.Kind == "button main"));
    }

    /// <summary>A full bag takes no rewards, and says so: the bag's hammer is the cure, and marks lead on from there.</summary>
    void MakeRoom()
    {
        Leave();
        while (CelebrationScreen.Instance.IsShow())
            play.Step(Pace);
        Touch(eMainManu.Inventory);
        Press("분해");
        while (Marks.FirstOrDefault() is { } mark)
            Follow(mark);
        Touch(Active<KitButton>().Last(button => button.Kind == "button danger"));
        Agree();
        Leave();
    }

    /// <summary>One touch for each button that can be paid, until something else comes up.</summary>
    void SpendSilver()
    {
        foreach (eMainManu tab in (ReadOnlySpan<eMainManu>)[eMainManu.Quest, eMainManu.Hero])
        {
            if (IsDisturbed)
                return;
            Touch(tab);
            foreach (PriceButton button in Active<PriceButton>().ToArray())
                if (button is { IsPayable: true, Asset: eAssetType.Silver, Object.IsActive: true } && !IsDisturbed)
                    Touch(button, QuickPace);
        }
    }

    static bool IsDisturbed => GuideManager.Instance.IsShow() || Windows.IsActiveMessageBox() || GameManager.Instance.GetCurrentGameType() != eGameType.Stage;

    /// <summary>Turns the wheel until a list shows the target.</summary>
    void Turn(ScrollPanel list, Component target)
    {
        const int most = 100;
        Rect view = list.Object.GetCanvasBounds();
        if (list.Object.GetComponent<MapScroll>() is not null)
            view = view with { Height = WorldMapUI.BottomButtonsY - view.Y };    // buttons lie over the map's foot
        for (int i = 0; !view.Contains(Middle(target)); i++)
        {
            Assert.True(i < most, $"The list never shows {target.Object.Name}.");
            play.World.Pointer.Move(view.Centre);
            Vector2 way = Middle(target) - view.Centre;
            play.World.Pointer.Wheel((list.IsHorizontal ? way.X : way.Y) < 0f ? 1f : -1f);
            play.Step(QuickPace);
        }
    }

    static Vector2 Middle(Component target) => target.Object.GetCanvasBounds().Centre;

    static IEnumerable<T> Active<T>(SceneObject? below = null) where T : Component =>
        (below ?? World.Current.Root).GetComponentsInChildren<T>().Where(thing => thing.Object.IsActive);
}
