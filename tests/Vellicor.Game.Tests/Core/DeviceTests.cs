using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>Tests what concerns the game's window and the whole screen: other programs in front, the frame counter, and swipes.</summary>
public sealed class DeviceTests : IDisposable
{
    /// <summary>The values of the option whether the game waits while the player is in another program.</summary>
    const int GoOn = 0, Pause = 1;

    readonly Headless play = Headless.NewPlayer(seed: 3);
    readonly HeadlessDesktop window = new();
    readonly List<eSwipeDirection> reportedSwipes = [];

    public DeviceTests()
    {
        play.World.SetService<IWindow>(window);
        DeviceManager.Instance.ApplyOptions();
        DeviceManager.Instance.Swiped += reportedSwipes.Add;
    }

    public void Dispose() => play.Dispose();

    static Label FrameCounter => DeviceManager.Instance.Object.GetComponentsInChildren<FPSDisplay>().Single().Object.GetRequiredComponent<Label>();

    [Theory]
    //          option  minimised  waits
    [InlineData(Pause,  true,      true)]
    [InlineData(Pause,  false,     true)]    // beside the other program's window
    [InlineData(GoOn,   true,      false)]
    [InlineData(GoOn,   false,     false)]
    public void While_the_player_is_in_another_program_the_game_only_waits_if_he_has_chosen_so(int option, bool isMinimised, bool waits)
    {
        GameOption.SetOptionValue(eOptionType.SwitchAppOnPause, option);

        window.HasFocus = false;
        window.IsMinimised = isMinimised;
        Wait(seconds: 0.1f);

        Assert.Equal(waits, GameManager.Instance.IsPause());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_game_goes_on_when_the_player_comes_back_from_another_program(bool wasMinimised)
    {
        GameOption.SetOptionValue(eOptionType.SwitchAppOnPause, Pause);
        window.HasFocus = false;
        window.IsMinimised = wasMinimised;
        Wait(seconds: 0.1f);

        window.HasFocus = true;
        window.IsMinimised = false;
        WaitUntil(() => !GameManager.Instance.IsPause(), seconds: 6f);    // After a minimised time, the game asks the server for the time first.
    }

    [Fact]
    public void The_frame_counter_is_only_shown_if_the_player_wants_it()
    {
        bool isShownAtFirst = FrameCounter.Object.IsActive;

        ShowFrameCounter();

        Assert.False(isShownAtFirst);
        Assert.True(FrameCounter.Object.IsActive);
    }

    [Fact]
    public void The_frame_counter_stays_empty_on_the_title_screen()
    {
        GameManager.HasGameBegun = false;
        ShowFrameCounter();

        Wait(seconds: 1f);
        string textOnTitleScreen = FrameCounter.Text;
        GameManager.HasGameBegun = true;
        Wait(seconds: 1f);

        Assert.Empty(textOnTitleScreen);
        Assert.Equal("Cur: 30, Avg: 30 fps", FrameCounter.Text);    // A test runs 30 frames a second.
    }

    [Fact]
    public void When_the_game_becomes_slower_the_frame_counter_shows_it_at_once_and_the_average_follows_later()
    {
        ShowFrameCounter();
        Wait(seconds: 1f);

        RunFrames(count: 10, framesPerSecond: 10);

        var (current, average) = ReadFrameCounter();
        Assert.InRange(current, 10, 20);
        Assert.True(average > current);
    }

    [Fact]
    public void The_frame_counter_is_right_from_the_first_frames_on()
    {
        ShowFrameCounter();

        RunFrames(count: 10, framesPerSecond: 30);

        var (current, average) = ReadFrameCounter();
        Assert.Equal(30, current);
        Assert.Equal(30, average);
    }

    [Fact]
    public void The_average_of_the_frame_counter_begins_anew_when_options_are_changed()
    {
        ShowFrameCounter();
        RunFrames(count: 500, framesPerSecond: 10);

        DeviceManager.Instance.ApplyOptions();
        RunFrames(count: 100, framesPerSecond: 30);

        Assert.InRange(ReadFrameCounter().Average, 25, 30);    // With the slow frames, it would be 13.
    }

    /// <summary>The direction is that of the page to which the swipe turns: whoever pulls the screen to the left wants to see what is on the right.</summary>
    [Theory]
    //          movement in a frame  page
    [InlineData(-30f,  0f,           eSwipeDirection.Right)]
    [InlineData(30f,   5f,           eSwipeDirection.Left)]
    [InlineData(0f,    30f,          eSwipeDirection.Up)]
    [InlineData(5f,    -30f,         eSwipeDirection.Down)]
    public void A_swipe_turns_a_single_page_however_long_it_is(float x, float y, eSwipeDirection page)
    {
        const int manyFrames = 8;
        var position = new Vector2(360f, 900f);
        play.World.Pointer.Press(position);

        for (int frame = 0; frame < manyFrames; frame++)
        {
            position += new Vector2(x, y);
            play.World.Pointer.Move(position);
            Wait(play.World.FixedStepTime);
        }

        Assert.Equal([page], reportedSwipes);
    }

    [Fact]
    public void Quick_clicks_at_different_positions_are_no_swipe()
    {
        Click(new Vector2(200f, 900f));
        Click(new Vector2(500f, 900f));
        Click(new Vector2(200f, 600f));

        Assert.Empty(reportedSwipes);
    }

    void Click(Vector2 position)
    {
        play.World.Pointer.Move(position);
        Wait(play.World.FixedStepTime);
        play.World.Pointer.Press(position);
        Wait(play.World.FixedStepTime);
        play.World.Pointer.Release();
    }

    static void ShowFrameCounter()
    {
        GameOption.SetOptionValue(eOptionType.ShowFPS, 1);
        DeviceManager.Instance.ApplyOptions();
    }

    void RunFrames(int count, float framesPerSecond)
    {
        for (int frame = 0; frame < count; frame++)
            play.World.Step(1f / framesPerSecond);
    }

    /// <summary>The numbers in a text such as "Cur: 30, Avg: 30 fps".</summary>
    static (int Current, int Average) ReadFrameCounter()
    {
        int[] numbers = [.. FrameCounter.Text.Split(' ', ',').Where(word => word.Length > 0 && word.All(char.IsDigit)).Select(int.Parse)];
        return (numbers[0], numbers[1]);
    }
}
