using System.Numerics;
using Vellicor.Game.Tests.Battle;

namespace Vellicor.Game.Tests.Ui;

/// <summary>Tests the screen that celebrates a new hero or a promoted item for some seconds.</summary>
public sealed class GreatMomentTests : IDisposable
{
    /// <summary>How long a celebration takes if nobody touches it, and when it is fading out, in seconds.</summary>
    const float WholeCelebration = 2.2f, UntilItFadesOut = 1.8f;

    readonly Field field = new();

    /// <summary>The titles of the celebrations that have reported their end, in this order.</summary>
    readonly List<string> finishedCelebrations = [];

    public void Dispose() => field.Dispose();

    static bool IsCelebrating => CelebrationScreen.Instance.IsShown();

    [Fact]
    public void Several_celebrations_follow_one_another()
    {
        ShowMainScreen();
        Celebrate("new hero");
        Celebrate("promoted sword");

        Wait(WholeCelebration);
        string[] finishedFirst = [.. finishedCelebrations];
        Wait(WholeCelebration);

        Assert.Equal(["new hero"], finishedFirst);
        Assert.Equal(["new hero", "promoted sword"], finishedCelebrations);
        Assert.False(IsCelebrating);
    }

    [Fact]
    public void A_touch_ends_a_celebration_at_once_and_the_next_one_begins()
    {
        ShowMainScreen();
        Celebrate("new hero");
        Celebrate("promoted sword");
        Wait(seconds: 1f);

        Touch(Middle);

        Assert.Equal(["new hero"], finishedCelebrations);
        Assert.True(IsCelebrating);
    }

    [Fact]
    public void The_back_key_ends_a_celebration_and_leaves_the_window_below_open()
    {
        ShowMainScreen();
        OpenWindow(eWindowType.HeroCatalogue);
        Celebrate("new hero");

        DeviceManager.Instance.HandleBackKey();

        Assert.False(IsCelebrating);
        Assert.Equal(eWindowType.HeroCatalogue, ShownWindow);
    }

    [Fact]
    public void A_touch_on_a_celebration_doesnt_reach_the_window_below()
    {
        Vector2 closeButton = OpenWindowBelowCelebration();

        Wait(seconds: 1f);
        TouchAtOnce(closeButton);

        Assert.False(IsCelebrating);
        Assert.NotEqual(eWindowType.None, ShownWindow);
    }

    /// <summary>As soon as a celebration fades out, the player sees the window again.</summary>
    [Fact]
    public void While_a_celebration_fades_out_a_touch_reaches_the_window_below()
    {
        Vector2 closeButton = OpenWindowBelowCelebration();

        Wait(UntilItFadesOut);
        TouchAtOnce(closeButton);

        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>The pointer hasn't moved, so the second touch is meant for the second celebration, too.</summary>
    [Fact]
    public void Whoever_touches_one_celebration_after_the_other_doesnt_touch_the_window_below()
    {
        Vector2 closeButton = OpenWindowBelowCelebration();
        Celebrate("promoted sword");

        Wait(seconds: 1f);
        TouchAtOnce(closeButton);
        Wait(UntilItFadesOut);
        TouchAtOnce(closeButton);

        Assert.NotEqual(eWindowType.None, ShownWindow);
    }

    /// <summary>If the window stayed below the celebration, a touch could reach what is under its disappearing buttons: the button that takes the item off.</summary>
    [Fact]
    public void The_window_in_which_an_item_is_promoted_is_closed_when_the_celebration_begins()
    {
        ShowMainScreen();
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.B)!;
        OpenWindow(eWindowType.ItemPromotionProgress, new ItemProduction("아이템 승급", sword, Duration: 1f) { ItemBefore = sword, IsCelebrated = true });

        WaitUntil(() => IsCelebrating, seconds: 2f);

        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>The next celebration waits for the end of this one, and would wait forever.</summary>
    [Fact]
    public void A_celebration_that_nobody_can_see_ends_at_once()
    {
        Assert.False(GameManager.Instance.hasScreen);

        Celebrate("new hero");

        Assert.Equal(["new hero"], finishedCelebrations);
    }

    static Vector2 Middle => new(Canvas.Width / 2f, Canvas.Height / 2f);

    void ShowMainScreen()
    {
        UIManager.Instance.Init();
        field.Game.InitBG();
    }

    void Celebrate(string title) =>
        CelebrationScreen.Show(new Celebration(title) { Hero = eUnitID.Champion }, () => finishedCelebrations.Add(title));

    /// <summary>Opens a window, and begins a celebration over it.</summary>
    /// <returns>The position of the window's close button.</returns>
    Vector2 OpenWindowBelowCelebration()
    {
        ShowMainScreen();
        OpenWindow(eWindowType.Mission);
        Wait(seconds: 1f);
        Vector2 closeButton = Window.FindButton("close").Object.GetCanvasBounds().Centre;
        Celebrate("new hero");
        return closeButton;
    }
}
