using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>
/// Plays like somebody who knows nothing about the game and uses only the pointer: reads what the guide says, touches what the arrow points at,
/// collects rewards, and closes windows that are in the way. When nothing of that is left, the player spends silver on quests and heroes.
/// </summary>
sealed partial class Newcomer : IDisposable
{
    /// <summary>Seconds that the player waits after a touch, to see what has happened.</summary>
    const float TouchInterval = 0.8f;

    /// <summary>Seconds that the player waits before touching the same button again.</summary>
    const float QuickTouchInterval = 0.2f;

    const float MaxSecondsPerMission = 300f;

    /// <summary>Seconds that the player ignores the arrow after something was too expensive.</summary>
    const float SavingTime = 60f;

    readonly Headless play;

    /// <summary>The time, in seconds of play, until which the player ignores the arrow and saves.</summary>
    float savingEndTime;

    /// <summary>
    /// What the last touch that missed its control has hit. Misses are normal, because messages can appear at any time. A player who gets stuck may have missed
    /// a control that is never in view.
    /// </summary>
    string lastMiss = "";

    /// <summary>Goes on with a game that has already been started.</summary>
    public Newcomer(Headless play) => this.play = play;

    /// <summary>Starts a new game.</summary>
    public Newcomer() : this(Headless.NewPlayer(seed: 7))
    {
        DeviceManager.Instance.ApplyOptions();
        UIManager.Instance.Init();
        GameManager.Instance.InitBG();
        GameManager.Instance.StartFirstStage(0.4f);
        play.Step(1f);
    }

    public float ElapsedSeconds => (float)play.World.ElapsedTime.TotalSeconds;

    public static MissionInfo CurrentMission => DataManager.Instance.userData.missionData.missionList.First(mission => !mission.IsDone);

    /// <summary>The position to which the arrow's tip points, or null while the arrow is invisible.</summary>
    public static Vector2? ArrowPosition
    {
        get
        {
            bool isVisible = SelectArrow.Instance.Object.GetComponentsInChildren<Sprite>().Any(sprite => sprite.Object.IsActive);
            return isVisible ? SelectArrow.Instance.Object.Position : null;
        }
    }

    static WindowManager Windows => WindowManager.Instance;

    /// <summary>The window over all others, or the page of an item, or null while only the main screen is open.</summary>
    static SceneObject? TopWindow
    {
        get
        {
            if (Windows.GetTopWindow() is { } window)
                return window;
            return ItemDetails.Instance.IsShown() ? ItemDetails.Instance.Object : null;
        }
    }

    /// <summary>Whether something else than the main screen, with the party on its stages, needs the player.</summary>
    static bool IsInterrupted =>
        GuideManager.Instance.IsShown() || Windows.IsAnyWindowOpen() || GameManager.Instance.GetCurrentGameType() != eGameType.Stage;

    /// <summary>Plays until a mission is the current one. Fails when the player gets stuck in an earlier mission.</summary>
    public void PlayUntil(eMissionID goal)
    {
        eMissionID mission = goal;
        float missionStartTime = 0f;
        while (CurrentMission.missionID < goal)
        {
            if (CurrentMission.missionID != mission)
            {
                mission = CurrentMission.missionID;
                missionStartTime = ElapsedSeconds;
            }
            Assert.True(ElapsedSeconds < missionStartTime + MaxSecondsPerMission, $"The player doesn't find out what to do for {mission}. {lastMiss}");
            DoNextStep();
        }
    }

    /// <summary>Touches what the game shows next. When there is nothing of that kind, spends silver, or waits for the end of a battle.</summary>
    public void DoNextStep()
    {
        Vector2? position = FindNextTouch();
        if (position is not null)
            Touch(position.Value);
        else if (GameManager.Instance.GetCurrentGameType() == eGameType.Stage)
            SpendSilver();
        else
            play.Step(TouchInterval);
    }

    /// <param name="interval">Seconds to wait after the touch.</param>
    public void Touch(Vector2 position, float interval = TouchInterval)
    {
        play.World.Pointer.Press(position);
        play.Step(play.World.FixedStepTime);
        play.World.Pointer.Release();
        play.Step(interval);
    }

    /// <summary>Touches a button or another control. If it is in a list, scrolls there first.</summary>
    public void Touch(Component target, float interval = TouchInterval)
    {
        ScrollPanel? list = target.Object.Parent?.GetComponentInParents<ScrollPanel>();
        if (list is not null)
            ScrollTo(list, target);
        lastMiss = play.World.DescribeMiss(target.Object) ?? lastMiss;
        Touch(GetCentre(target), interval);
    }

    public void Touch(eMainMenu tab) => Touch(FindActive<TabButton>().ElementAt((int)tab));

    public void Wait(float seconds) => play.Step(seconds);

    public void Dispose() => play.Dispose();

    /// <summary>Finds the position that the player touches next, or null while nothing asks for a touch. May enter a name or make room in the bag first.</summary>
    Vector2? FindNextTouch()
    {
        if (GuideManager.Instance.IsShown())
            return new Vector2(Canvas.Width, Canvas.Height) / 2f;
        if (BattleResultBanner.Instance.IsShown())
            return GetCentre(FindActive<KitButton>(BattleResultBanner.Instance.Object).Last());
        if (Windows.IsTopWindow(eWindowType.SimpleConfirm))
            return GetCentre(FindActive<KitButton>(Windows.GetTopWindow()).Last());
        if (Windows.IsTopWindow(eWindowType.SettingUserInfo))
            return EnterName();

        KitButton? giftButton = Windows.IsAnyWindowOpen() ? FindButton(Captions.ClaimByMail) : null;
        if (giftButton is { IsEnabled: true })
            return GetCentre(giftButton);

        // The reward of a mission needs room in the bag, and gear for the heroes takes it.
        if (HeroEquipmentUI.Instance.IsShown() && !MissionManager.Instance.AreAllMissionsDone() && CurrentMission.completed)
            EquipHeroes();

        MissionRow? completedMission = FindActive<MissionRow>().FirstOrDefault(mission => mission.CanGetReward());
        if (completedMission is not null)
        {
            if (Windows.IsTopWindow(eWindowType.Mission))
                return GetCentre(completedMission.Object.GetComponentsInChildren<KitButton>().Last());

            // The reward didn't fit into the bag.
            MakeRoomAsProposed();
        }
        return FindNextTouchForMission();
    }

    /// <summary>Finds the position that the player touches next to collect the reward of a mission, or to do what the current mission asks for.</summary>
    Vector2? FindNextTouchForMission()
    {
        KitButton? closeButton = FindCloseButton();
        if (MissionManager.Instance.AreAllMissionsDone())
            return closeButton is null ? null : GetCentre(closeButton);

        if (CurrentMission.completed || Windows.IsTopWindow(eWindowType.Mission))
            return GetCentre(closeButton ?? MissionManager.Instance.Object.GetComponentsInChildren<KitButton>().First());

        if (Windows.IsTopWindow(eWindowType.NotEnoughAssetConfirm))
            savingEndTime = ElapsedSeconds + SavingTime;

        SceneObject? window = Windows.GetTopWindow();
        if (window is not null && !IsArrowInside(window))
            return GetCentre(closeButton!);
        return ElapsedSeconds < savingEndTime ? null : ArrowPosition;
    }

    /// <summary>Whether the arrow points at something in a window. The arrow is a child of that window then.</summary>
    static bool IsArrowInside(SceneObject window) => ArrowPosition is not null && SelectArrow.Instance.Object.Parent == window;

    /// <summary>
    /// Finds the button that closes the top window, or a panel beside the tab. Returns null while only the main screen is open.
    /// A battle has no such button: the player waits for its end.
    /// </summary>
    static KitButton? FindCloseButton()
    {
        if (TopWindow is null && !GameManager.Instance.IsOnLadder)
            return null;

        // A close button inside a list removes something from the list.
        KitButton[] buttons = [.. FindActive<KitButton>(TopWindow).Where(button => button.IsEnabled)];
        KitButton? closeButton = buttons.LastOrDefault(button => button.BackgroundName == "button close" && button.Object.GetComponentInParents<ScrollPanel>() is null);
        if (closeButton is null && Windows.IsAnyWindowOpen())
            return buttons.LastOrDefault();
        return closeButton;
    }

    /// <summary>Types a name, unless there is one, and returns the position of the button that confirms the name.</summary>
    Vector2 EnterName()
    {
        InputField field = FindActive<InputField>().First();
        if (field.Text.Length == 0)
        {
            Touch(field);
            play.World.FocusedField!.Type("Mina");
        }
        return GetCentre(FindActive<KitButton>(Windows.GetTopWindow()).First(button => button.BackgroundName == "button main"));
    }

    /// <summary>Touches each button that costs silver once, if the player can pay. Stops when something else needs the player.</summary>
    void SpendSilver()
    {
        foreach (eMainMenu tab in (ReadOnlySpan<eMainMenu>)[eMainMenu.Quest, eMainMenu.Hero])
        {
            if (IsInterrupted)
                return;
            Touch(tab);
            foreach (PriceButton button in FindActive<PriceButton>().ToArray())
            {
                bool canBuy = button is { IsPayable: true, Asset: eAssetType.Silver, Object.IsActive: true };
                if (canBuy && !IsInterrupted)
                    Touch(button, QuickTouchInterval);
            }
        }
    }

    /// <summary>Turns the mouse wheel until a list shows the target.</summary>
    void ScrollTo(ScrollPanel list, Component target)
    {
        const int maxWheelSteps = 100;

        Rect visibleArea = list.Object.GetCanvasBounds();
        bool isMap = list.Object.GetComponent<MapScroll>() is not null;
        if (isMap)
            visibleArea = visibleArea with { Height = WorldMapUI.BottomButtonsY - visibleArea.Y };    // buttons cover the lower end of the map

        for (int wheelStep = 0; !visibleArea.Contains(GetCentre(target)); wheelStep++)
        {
            Assert.True(wheelStep < maxWheelSteps, $"The list never shows {target.Object.Name}.");
            play.World.Pointer.Move(visibleArea.Centre);
            Vector2 distance = GetCentre(target) - visibleArea.Centre;
            float distanceAlongList = list.IsHorizontal ? distance.X : distance.Y;
            play.World.Pointer.TurnWheel(distanceAlongList < 0f ? 1f : -1f);
            play.Step(QuickTouchInterval);
        }
    }

    static Vector2 GetCentre(Component target) => target.Object.GetCanvasBounds().Centre;

    /// <summary>Finds all components of a type that are on the screen, or only those inside a parent.</summary>
    static IEnumerable<T> FindActive<T>(SceneObject? parent = null) where T : Component =>
        (parent ?? World.Current.Root).GetComponentsInChildren<T>().Where(component => component.Object.IsActive);
}
