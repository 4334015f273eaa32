using Vellicor.Game.Tests.Battle;

namespace Vellicor.Game.Tests.Ui;

/// <summary>Tests the screen that celebrates a new hero or a promoted item for some seconds.</summary>
public sealed class GreatMomentTests : IDisposable
{
    readonly Field field = new();

    public void Dispose() => field.Dispose();

    /// <summary>Each celebration reports its end once. It makes no difference whether a touch or the time has ended it.</summary>
    [Fact]
    public void Celebrations_follow_one_another_and_end_by_themselves_or_at_a_touch()
    {
        const float celebrationSeconds = 2.2f;

        ShowMainScreen();
        var finishedCelebrations = new List<string>();
        foreach (string title in (string[])["first", "second", "third"])
            CelebrationScreen.Show(new Celebration(title) { Hero = eUnitID.Champion }, () => finishedCelebrations.Add(title));
        Assert.Empty(finishedCelebrations);

        CelebrationScreen.Instance.EndCelebration();
        Assert.Equal(["first"], finishedCelebrations);
        field.Play.Step(celebrationSeconds);
        Assert.Equal(["first", "second"], finishedCelebrations);
        field.Play.Step(celebrationSeconds);
        Assert.Equal(["first", "second", "third"], finishedCelebrations);
        Assert.False(CelebrationScreen.Instance.IsShown());
    }

    [Fact]
    public void The_back_key_ends_a_celebration_and_leaves_the_window_below_open()
    {
        ShowMainScreen();
        OpenWindow(eWindowType.HeroCatalogue);
        CelebrationScreen.Show(new Celebration("hero") { Hero = eUnitID.Champion });
        DeviceManager.Instance.HandleBackKey();
        Assert.Equal((false, true), (CelebrationScreen.Instance.IsShown(), WindowManager.Instance.IsAnyWindowOpen()));
    }

    /// <summary>
    /// While a celebration fades out, the player sees the window again, and a touch on its close button closes it. But when the pointer
    /// hasn't moved since it ended the celebration before, the touch is meant for the celebration.
    /// </summary>
    /// <param name="seconds">The time of the touch. The celebration fades out from 1.7 seconds on.</param>
    [Theory]
    [InlineData(1f, false, true)]
    [InlineData(1.8f, false, false)]
    [InlineData(1.8f, true, true)]
    public void A_touch_reaches_the_window_below_only_while_the_celebration_fades_out(float seconds, bool hasEndedAnotherCelebration, bool staysOpen)
    {
        ShowMainScreen();
        OpenWindow(eWindowType.Mission);
        field.Play.Step(1f);
        SceneObject window = Window;
        KitButton closeButton = window.GetComponentsInChildren<KitButton>().Single(button => button.BackgroundName == "button close");

        CelebrationScreen.Show(new Celebration("hero") { Hero = eUnitID.Champion });
        if (hasEndedAnotherCelebration)
        {
            CelebrationScreen.Show(new Celebration("piece"));
            TouchCloseButtonAfter(1f);
        }
        TouchCloseButtonAfter(seconds);
        Assert.Equal(staysOpen, WindowManager.Instance.IsAnyWindowOpen());

        void TouchCloseButtonAfter(float delay)
        {
            field.Play.Step(delay);
            field.Play.World.Pointer.Press(closeButton.Object.GetCanvasBounds().Centre);
            field.Play.World.Pointer.Release();
        }
    }

    /// <summary>If the window stayed below the celebration, a touch could reach what is under its disappearing buttons: the button that takes the item off.</summary>
    [Fact]
    public void The_window_of_a_promotion_is_closed_when_the_celebration_begins()
    {
        ShowMainScreen();
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.B)!;
        var promotion = new ItemProduction("아이템 승급", sword, Duration: 1f) { ItemBefore = sword, IsCelebrated = true };
        WindowManager.Instance.Show(null, eWindowType.ItemPromotionProgress, promotion);
        field.Play.StepUntil(CelebrationScreen.Instance.IsShown, seconds: 2f);
        Assert.False(WindowManager.Instance.IsAnyWindowOpen());
    }

    [Fact]
    public void Without_a_main_screen_a_celebration_reports_its_end_at_once()
    {
        bool hasEnded = false;
        CelebrationScreen.Show(new Celebration("nobody sees it"), () => hasEnded = true);
        Assert.True(hasEnded);
    }

    void ShowMainScreen()
    {
        UIManager.Instance.Init();
        field.Game.InitBG();
    }
}
