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

    /// <summary>The second screen lies to the right of the main one, and is smaller.</summary>
    [Theory]
    // remembered   size         opens at     size
    [InlineData(2300, 30,   360, 640,    2300, 30,   360, 640)]     // The window was on the second screen.
    [InlineData(1800, 700,  450, 600,    1800, 700,  450, 600)]     // The player has moved a part of it off the screen.
    [InlineData(4000, 30,   360, 640,     780, 190,  360, 640)]     // Its screen no longer exists.
    [InlineData(2300, 30,   900, 1600,   2300, 20,   360, 640)]     // Its screen was larger than it is now.
    [InlineData(300, 1000,  450, 800,     735, 110,  450, 800)]     // Hardly more than its title bar would be visible.
    [InlineData(0, 0,       1920, 1043,     0, 0,    540, 960)]     // It was as large as a maximised window.
    public void The_window_opens_where_a_screen_has_room_for_it(
        int x, int y, int width, int height, int expectedX, int expectedY, int expectedWidth, int expectedHeight)
    {
        var secondScreen = new Sdl.Box(1920, 0, 1280, 720);
        var settings = new Settings();
        settings.SetInt("x", x);
        settings.SetInt("y", y);
        settings.SetInt("width", width);
        settings.SetInt("height", height);

        Sdl.Box area = new WindowPlacement(settings).ChooseArea(screen, secondScreen);

        Assert.Equal(new Sdl.Box(expectedX, expectedY, expectedWidth, expectedHeight), area);
    }

    [Fact]
    public void A_window_that_was_maximised_on_another_screen_opens_there()
    {
        var secondScreen = new Sdl.Box(1920, 0, 1280, 720);

        placement.Remember(normalArea, default, screen);
        placement.Remember(secondScreen, Sdl.WindowState.Maximised, secondScreen);

        Assert.Equal(new Sdl.Box(2380, 10, 360, 640), placement.ChooseArea(screen, secondScreen));
    }

    /// <summary>A notebook is connected to a large screen at home, but not on the way.</summary>
    [Theory]
    [InlineData(0, 0,       720, 1280)]     // The player has never changed the size.
    [InlineData(600, 1100, 600, 1100)]
    public void The_size_for_a_large_screen_is_kept_when_the_game_runs_on_a_small_one(int width, int height, int expectedWidth, int expectedHeight)
    {
        Sdl.Box notebook = new(0, 0, 1366, 728);
        Sdl.Box largeScreen = new(0, 0, 2560, 1400);
        if (width > 0)
            placement.Remember(new Sdl.Box(900, 50, width, height), default, largeScreen);

        Sdl.Box areaOnNotebook = placement.ChooseArea(notebook);
        placement.Remember(areaOnNotebook with { X = 20 }, default, notebook);
        areaOnNotebook = placement.ChooseArea(notebook);
        Assert.Equal(20, areaOnNotebook.X);
        Assert.Equal((360, 640), (areaOnNotebook.Width, areaOnNotebook.Height));

        Sdl.Box areaOnLargeScreen = placement.ChooseArea(largeScreen);
        Assert.Equal((expectedWidth, expectedHeight), (areaOnLargeScreen.Width, areaOnLargeScreen.Height));
    }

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
