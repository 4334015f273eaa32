namespace Vellicor.Desktop;

public sealed class WindowPlacementTests
{
    static readonly Sdl.Box screen = new(0, 0, 1920, 1080);
    static readonly Sdl.Box normalArea = new(300, 40, 450, 800);
    static readonly Sdl.Box maximisedArea = new(0, 0, 1920, 1043);

    readonly WindowPlacement placement = new(new Settings());

    /// <summary>What SDL reports about a window in different states. In some of them it has forgotten that the window is maximised.</summary>
    static readonly Dictionary<string, (Sdl.Box Area, Sdl.WindowState State)> reports = new()
    {
        ["normal"] = (normalArea, default),
        ["maximised"] = (maximisedArea, Sdl.WindowState.Maximised),
        ["full screen"] = (screen, default),
        ["minimised"] = (normalArea, Sdl.WindowState.Minimised),
        ["minimised from maximised"] = (maximisedArea, Sdl.WindowState.Minimised),
        ["maximised again"] = (maximisedArea, default),
    };

    [Theory]
    //          maximised, states after "normal"
    [InlineData(false, "full screen")]
    [InlineData(false, "minimised")]
    [InlineData(false, "full screen", "minimised")]
    [InlineData(true, "maximised")]
    [InlineData(true, "maximised", "full screen")]
    [InlineData(true, "maximised", "minimised from maximised")]
    [InlineData(true, "maximised", "minimised from maximised", "maximised again")]
    [InlineData(false, "maximised", "normal")]
    public void The_normal_position_is_remembered_in_whatever_state_the_window_is_closed(bool expectedMaximised, params string[] states)
    {
        foreach (string state in states.Prepend("normal"))
            placement.Remember(reports[state].Area, reports[state].State, screen);

        Assert.Equal(normalArea, placement.ChooseArea(screen));
        Assert.Equal(expectedMaximised, placement.IsMaximised);
    }

    /// <summary>While the player drags the window, the system reports a change in nearly every frame.</summary>
    [Fact]
    public void The_position_is_read_once_the_window_has_come_to_rest()
    {
        for (int frame = 0; frame < 50; frame++)
        {
            placement.HandleEvent(new SdlEvent { Type = SdlEventType.Window, WindowEvent = SdlWindowEvent.Moved });
            Assert.Equal(0, CountReadings(frames: 1));
        }

        Assert.Equal(1, CountReadings(frames: 100));
    }

    [Fact]
    public void The_position_isnt_read_while_the_window_stays_where_it_is() => Assert.Equal(0, CountReadings(frames: 100));

    int CountReadings(int frames) => Enumerable.Range(0, frames).Count(_ => placement.CountFrame());

    /// <summary>The game may be killed, or the screen disconnected, at any time.</summary>
    [Fact]
    public void The_position_is_saved_at_once()
    {
        string folder = Directory.CreateTempSubdirectory("place").FullName;
        string file = Path.Combine(folder, "window.json");
        var settings = new Settings(file);

        new WindowPlacement(settings).Remember(normalArea, default, screen);

        Assert.Equal(normalArea, new WindowPlacement(new Settings(file)).ChooseArea(screen));
        SpinWait.SpinUntil(() => !settings.IsWriting);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The main screen has 1920 × 1080 pixels. The second one begins to the right of it, at 1920, and has 1280 × 720.</summary>
    [Theory]
    //          remembered              opens as
    [InlineData("360x640 at 2300,30",   "360x640 at 2300,30")]     // The window was on the second screen.
    [InlineData("450x600 at 1800,700",  "450x600 at 1800,700")]    // The player has moved a part of it off the screen.
    [InlineData("360x640 at 4000,30",   "360x640 at 780,190")]     // Its screen no longer exists, so it opens in the middle of the main one.
    [InlineData("900x1600 at 2300,30",  "360x640 at 2300,20")]     // Its screen was larger than it is now.
    [InlineData("450x800 at 300,1000",  "450x800 at 735,110")]     // Hardly more than its title bar would be visible.
    [InlineData("1920x1043 at 0,0",     "540x960 at 0,0")]         // It was as large as a maximised window.
    public void The_window_opens_where_a_screen_has_room_for_it(string rememberedArea, string openedArea)
    {
        var settings = new Settings();
        Remember(rememberedArea, settings);

        Sdl.Box area = new WindowPlacement(settings).ChooseArea(screen, secondScreen);

        Assert.Equal(openedArea, $"{area.Width}x{area.Height} at {area.X},{area.Y}");
    }

    static readonly Sdl.Box secondScreen = new(1920, 0, 1280, 720);

    /// <param name="area">Width, height, left edge and upper edge, such as "360x640 at 2300,30".</param>
    static void Remember(string area, Settings settings)
    {
        int[] numbers = [.. area.Replace(" at ", ",", StringComparison.Ordinal).Split('x', ',').Select(int.Parse)];
        settings.SetInt("width", numbers[0]);
        settings.SetInt("height", numbers[1]);
        settings.SetInt("x", numbers[2]);
        settings.SetInt("y", numbers[3]);
    }

    [Fact]
    public void A_window_that_was_maximised_on_another_screen_opens_there()
    {
        placement.Remember(normalArea, default, screen);
        placement.Remember(secondScreen, Sdl.WindowState.Maximised, secondScreen);

        Sdl.Box area = placement.ChooseArea(screen, secondScreen);

        int middleOfSecondScreen = secondScreen.X + secondScreen.Width / 2;
        Assert.Equal(middleOfSecondScreen, area.X + area.Width / 2);
        Assert.InRange(area.Y, 0, secondScreen.Height - area.Height);
    }

    [Fact]
    public void On_a_smaller_screen_the_window_is_smaller_and_its_position_is_remembered()
    {
        placement.Remember(chosenArea, default, largeScreen);

        MoveWindowOnNotebook(toX: 20);

        Sdl.Box area = placement.ChooseArea(notebook);
        Assert.Equal(20, area.X);
        Assert.Equal(360, area.Width);
        Assert.Equal(640, area.Height);
    }

    /// <summary>A notebook is connected to a large screen at home, but not on the way.</summary>
    [Fact]
    public void The_size_for_a_large_screen_is_kept_when_the_game_has_run_on_a_small_one()
    {
        placement.Remember(chosenArea, default, largeScreen);

        MoveWindowOnNotebook(toX: 20);

        Sdl.Box area = placement.ChooseArea(largeScreen);
        Assert.Equal(chosenArea.Width, area.Width);
        Assert.Equal(chosenArea.Height, area.Height);
    }

    /// <summary>The player has never chosen a size.</summary>
    [Fact]
    public void On_a_large_screen_the_window_gets_its_usual_size_though_the_game_began_on_a_small_one()
    {
        MoveWindowOnNotebook(toX: 20);

        Sdl.Box area = placement.ChooseArea(largeScreen);
        Assert.Equal(720, area.Width);
        Assert.Equal(1280, area.Height);
    }

    static readonly Sdl.Box notebook = new(0, 0, 1366, 728);
    static readonly Sdl.Box largeScreen = new(0, 0, 2560, 1400);

    /// <summary>A size that only fits the large screen.</summary>
    static readonly Sdl.Box chosenArea = new(900, 50, 600, 1100);

    void MoveWindowOnNotebook(int toX) => placement.Remember(placement.ChooseArea(notebook) with { X = toX }, default, notebook);

    /// <summary>
    /// When a maximised window becomes normal again on a smaller screen, Windows makes it lower. That isn't a size that the player has chosen.
    /// </summary>
    [Fact]
    public void A_size_that_the_system_has_reduced_is_not_remembered()
    {
        ReduceSizeOnSmallScreen();

        placement.Remember(reducedArea with { X = 20 }, default, smallScreen);    // The player moves the window.

        Assert.Equal(normalArea with { X = 20 }, placement.ChooseArea(screen));
    }

    [Fact]
    public void As_soon_as_the_player_changes_a_reduced_size_it_counts()
    {
        Sdl.Box changedArea = reducedArea with { Height = 600 };
        ReduceSizeOnSmallScreen();

        placement.Remember(changedArea, default, smallScreen);

        Assert.Equal(changedArea, placement.ChooseArea(screen));
    }

    static readonly Sdl.Box smallScreen = new(0, 0, 1280, 700);
    static readonly Sdl.Box reducedArea = normalArea with { Height = 685 };

    /// <summary>Maximises the window on the large screen, moves it to the small one, and makes it normal again.</summary>
    void ReduceSizeOnSmallScreen()
    {
        placement.Remember(normalArea, default, screen);
        placement.Remember(screen, Sdl.WindowState.Maximised, screen);
        placement.Remember(smallScreen, Sdl.WindowState.Maximised, smallScreen);
        placement.Remember(reducedArea, default, smallScreen);
    }
}
