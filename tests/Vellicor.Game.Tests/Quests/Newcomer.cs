using System.Numerics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>
/// Somebody who knows nothing of the game: reads what the guide says, touches what the arrow points at, takes rewards, closes
/// what is in the way. While there is nothing of that, silver goes into quests and heroes.
/// </summary>
sealed class Newcomer : IDisposable
{
    /// <summary>Seconds before each touch; people need a moment.</summary>
    const float Pace = 0.8f;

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

    public float Seconds => (float)play.World.RunTime.TotalSeconds;

    public static MissionInfo Mission => DataManager.Instance.userData.missionData.missionList.First(mission => !mission.IsDone);

    /// <summary>Its tip, or null while it isn't seen.</summary>
    public static Vector2? Arrow =>
        SelectArrow.Instance.Object.GetBelow<Sprite>().Any(icon => icon.Object.IsActive) ? SelectArrow.Instance.Object.Position : null;

    /// <summary>Until this mission is current.</summary>
    /// <param name="patience">Seconds for each mission.</param>
    public void PlayTo(eMissionID goal, float patience = Patience)
    {
        eMissionID current = goal;
        for (float start = 0f; Mission.missionID < goal; DoNext())
        {
            if (Mission.missionID != current)
                (current, start) = (Mission.missionID, Seconds);
            Assert.True(Seconds < start + patience, $"{current} leaves a question open.");
        }
    }

    /// <summary>One touch, or one round of spending silver.</summary>
    public void DoNext()
    {
        if (Next is { } place)
            Touch(place);
        else if (GameManager.Instance.GetCurrentGameType() == eGameType.Stage)
            SpendSilver();
        play.Step(Pace);
    }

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
            if (MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SimpleConfirm))
                return Middle(Active<KitButton>(MessageBoxManager.Instance.GetCurrentMessageBoxObject()).Last());
            if (MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SettingUserInfo))
            {
                Active<Input>().First().Text = "Mina";
                return Middle(Active<KitButton>(MessageBoxManager.Instance.GetCurrentMessageBoxObject()).First(button => button.Kind == "button main"));
            }
            if (Active<MissionItem>().FirstOrDefault(item => item.CanGetReward()) is { } item)
                return Middle(InventoryManager.Instance.IsFullInventory() ? MakeRoom() : item.Object.GetBelow<KitButton>().Last());
            if (MissionManager.Instance.CompletedAllMission())
                return WayOut is { } way ? Middle(way) : null;    // from here on the player spends silver
            if (Mission.completed || MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.Mission))
                return Middle(WayOut ?? MissionManager.Instance.Object.GetBelow<KitButton>().First());
            if (MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.NotEnoughAssetConfirm))
                pauseEnd = Seconds + Pause;
            if (MessageBoxManager.Instance.GetCurrentMessageBoxObject() is { } window && !IsPointedAt(window))
                return Middle(WayOut!);
            return Seconds < pauseEnd ? null : Arrow;
        }
    }

    /// <summary>The arrow hangs on the window that it points into.</summary>
    static bool IsPointedAt(SceneObject window) => Arrow is not null && SelectArrow.Instance.Object.Parent == window;

    /// <summary>Closes the top window, or a box beside the tab; null when nothing lies over the main screen.</summary>
    static KitButton? WayOut
    {
        get
        {
            KitButton[] buttons = [.. Active<KitButton>(MessageBoxManager.Instance.GetCurrentMessageBoxObject()).Where(button => button.IsEnabled)];
            return buttons.LastOrDefault(button => button.Kind == "button close") ?? (MessageBoxManager.Instance.IsActiveMessageBox() ? buttons.LastOrDefault() : null);
        }
    }

    /// <summary>A full bag takes no rewards, and says so: its window for dismantling is the cure.</summary>
    KitButton MakeRoom()
    {
        MessageBoxManager.Instance.CloseAll();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ItemSell);
        play.Step(Pace);
        return Active<KitButton>().Last(button => button.Kind == "button danger");
    }

    /// <summary>One touch for each button that can be paid.</summary>
    void SpendSilver()
    {
        foreach (eMainManu tab in (ReadOnlySpan<eMainManu>)[eMainManu.Quest, eMainManu.Hero])
        {
            MainMenu.Instance.ShowMenu(tab, reload: false);
            play.Step(Pace);
            foreach (PriceButton button in Active<PriceButton>().ToArray())
                if (button is { IsPayable: true, Asset: eAssetType.Silver })
                    button.Button.Button.Click();
        }
    }

    void Touch(Vector2 place)
    {
        play.World.Pointer.Press(place);
        play.Step(play.World.FixedStep);
        play.World.Pointer.Release();
    }

    static Vector2 Middle(KitButton button) => button.Object.BoxOnCanvas().Centre;

    static IEnumerable<T> Active<T>(SceneObject? below = null) where T : Component =>
        (below ?? World.Current.Root).GetBelow<T>().Where(thing => thing.Object.IsActive);
}
