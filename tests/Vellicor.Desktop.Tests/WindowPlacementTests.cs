namespace Vellicor.Desktop;

public sealed class WindowPlacementTests
{
    static readonly Sdl.Box screen = new(0, 0, 1920, 1080), ordinary = new(300, 40, 450, 800);

    /// <summary>What SDL says of a window in these states.</summary>
    static readonly Dictionary<string, (Sdl.Box Place, Sdl.WindowState State)> told = new()
    {
        ["ordinary"] = (ordinary, default),
        ["maximised"] = (new(0, 0, 1920, 1043), Sdl.WindowState.Maximised),
        ["full screen"] = (screen, default),
        ["minimised"] = (ordinary, Sdl.WindowState.Minimised),
        ["minimised from maximised"] = (new(0, 0, 1920, 1043), Sdl.WindowState.Minimised),
        ["maximised again"] = (new(0, 0, 1920, 1043), default),
    };

    [Theory]
    [InlineData(false, "full screen")]
    [InlineData(false, "minimised")]
    [InlineData(false, "full screen", "minimised")]
    [InlineData(true, "maximised")]
    [InlineData(true, "maximised", "full screen")]
    [InlineData(true, "maximised", "minimised from maximised")]
    [InlineData(true, "maximised", "minimised from maximised", "maximised again")]
    [InlineData(false, "maximised", "ordinary")]
    public void However_it_is_closed_the_window_keeps_its_ordinary_place(bool isMaximised, params string[] states)
    {
        var place = new WindowPlacement(new Settings());
        foreach (string state in states.Prepend("ordinary"))
            place.Remember(told[state].Place, told[state].State, screen);
        Assert.Equal((ordinary, isMaximised), (place.ChooseArea(screen), place.IsMaximised));
    }

    [Fact]
    public void A_screen_that_goes_without_a_word_takes_no_place_with_it()
    {
        string folder = Directory.CreateTempSubdirectory("place").FullName, file = Path.Combine(folder, "window.json");
        var settings = new Settings(file);
        new WindowPlacement(settings).Remember(ordinary, default, screen);
        Assert.Equal(ordinary, new WindowPlacement(new Settings(file)).ChooseArea(screen));
        SpinWait.SpinUntil(() => !settings.IsWriting);
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    // was at       size          opens at     size
    [InlineData(2300, 30,   360, 640,    2300, 30,   360, 640)]     // on the second screen
    [InlineData(1800, 700,  450, 600,    1800, 700,  450, 600)]     // a part of it lies outside
    [InlineData(4000, 30,   360, 640,     780, 190,  360, 640)]     // on one that has gone
    [InlineData(2300, 30,   900, 1600,   2300, 20,   360, 640)]     // on one that was larger
    [InlineData(300, 1000,  450, 800,     735, 110,  450, 800)]     // little more than the title bar would be seen
    [InlineData(0, 0,       1920, 1043,     0, 0,    540, 960)]     // as large as a maximised one
    public void The_window_opens_where_the_screens_have_room_for_it(int x, int y, int width, int height, int newX, int newY, int newWidth, int newHeight)
    {
        var settings = new Settings();
        foreach (var (key, value) in new[] { ("x", x), ("y", y), ("width", width), ("height", height) })
            settings.SetInt(key, value);
        Assert.Equal(new Sdl.Box(newX, newY, newWidth, newHeight), new WindowPlacement(settings).ChooseArea(screen, new Sdl.Box(1920, 0, 1280, 720)));
    }

    [Fact]
    public void A_maximised_window_that_went_to_another_screen_comes_back_there()
    {
        var second = new Sdl.Box(1920, 0, 1280, 720);
        var place = new WindowPlacement(new Settings());
        place.Remember(ordinary, default, screen);
        place.Remember(second, Sdl.WindowState.Maximised, second);
        Assert.Equal(new Sdl.Box(2380, 10, 360, 640), place.ChooseArea(screen, second));
    }

    /// <summary>A notebook at home on a large screen, on the way without one.</summary>
    [Theory]
    [InlineData(0, 0,       720, 1280)]     // it never got a size of its own
    [InlineData(600, 1100, 600, 1100)]
    public void A_start_on_a_small_screen_leaves_the_size_for_a_large_one(int width, int height, int newWidth, int newHeight)
    {
        Sdl.Box small = new(0, 0, 1366, 728), large = new(0, 0, 2560, 1400);
        var place = new WindowPlacement(new Settings());
        if (width > 0)
            place.Remember(new Sdl.Box(900, 50, width, height), default, large);
        place.Remember(place.ChooseArea(small) with { X = 20 }, default, small);
        Assert.Equal((20, 360, 640), (place.ChooseArea(small).X, place.ChooseArea(small).Width, place.ChooseArea(small).Height));
        Assert.Equal((newWidth, newHeight), (place.ChooseArea(large).Width, place.ChooseArea(large).Height));
    }

    /// <summary>Windows cuts it to the height of the screen that is there when it comes back from maximised.</summary>
    [Fact]
    public void What_a_smaller_screen_leaves_of_a_maximised_window_is_not_its_size()
    {
        Sdl.Box small = new(0, 0, 1280, 700), cut = ordinary with { Height = 685 };
        var place = new WindowPlacement(new Settings());
        place.Remember(ordinary, default, screen);
        place.Remember(screen, Sdl.WindowState.Maximised, screen);
        place.Remember(small, Sdl.WindowState.Maximised, small);
        place.Remember(cut, default, small);
        place.Remember(cut with { X = 20 }, default, small);
        Assert.Equal(ordinary with { X = 20 }, place.ChooseArea(screen));
        place.Remember(cut with { Height = 600 }, default, small);
        Assert.Equal(cut with { Height = 600 }, place.ChooseArea(screen));
    }
}
