using Vellicor.Desktop;
using Vellicor.Engine;
using Vellicor.Game;

namespace Vellicor.Gallery;

public sealed class GalleryTests(Screen screen)
{
    /// <summary>The scenes show all windows and tabs of the game. Their pictures are saved, so that people can look at them.</summary>
    [Fact]
    public Task Every_scene_has_room_for_its_texts_and_all_its_pictures_exist() => screen.Show(window =>
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "pictures");
        IReadOnlyList<string> faults = Pictures.Save(window, folder, part: "", "ko");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    });

    /// <summary>Other machines have other fonts. These languages have long words.</summary>
    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    [InlineData("fr")]
    [InlineData("ru")]
    public void Every_scene_also_has_room_for_its_texts_in_a_wider_font(string language)
    {
        IReadOnlyList<string> faults = Pictures.FindFaultsInWiderFont(language);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Whoever lengthens a text doesn't see all the places where it has to shrink now.</summary>
    [Theory, Trait("Length", "Long")]
    [MemberData(nameof(LanguageCodes))]
    public void Every_text_is_large_enough_to_read(string language)
    {
        IReadOnlyList<string> smallTexts = Pictures.FindSmallTexts(language);
        Assert.True(smallTexts.Count == 0, string.Join('\n', smallTexts));
    }

    public static TheoryData<string> LanguageCodes => [.. Language.All.Select(language => language.Codes.Split(' ')[0])];

    /// <summary>A title that doesn't fit takes a second line. With smaller letters, its row would look less important than the others.</summary>
    [Theory]
    [InlineData("guild home, battles")]
    [InlineData("window achievements")]
    [InlineData("window achievements, done")]
    [InlineData("window missions")]
    [InlineData("window my assets, large amounts")]
    [InlineData("window PvP rewards")]
    public void Titles_of_a_list_are_equally_large_in_every_language(string scene) => Assert.Empty(Pictures.FindSmallTitles(scene));

    /// <summary>In a scene whose parts hide the arrow, a touch wouldn't lead on.</summary>
    [Fact]
    public Task The_arrow_at_the_right_edge_leads_through_all_scenes_and_back_to_the_first_one() => screen.Show(window =>
    {
        var browser = new Browser(window);
        List<string> shownScenes = [];

        foreach (string _ in Gallery.Names)
        {
            shownScenes.Add(browser.SceneName);
            TouchArrowAtRightEdge();
            browser.ShowScene();
        }

        Assert.Equal(Gallery.Names, shownScenes);
        Assert.Equal(Gallery.Names[0], browser.SceneName);
    });

    [Fact]
    public Task The_left_arrow_key_leads_from_the_first_scene_to_the_last_one() => screen.Show(window =>
    {
        var browser = new Browser(window);

        Happen(new SdlEvent { Type = SdlEventType.KeyDown, Key = SdlKey.Left });
        browser.ShowScene();

        Assert.Equal(Gallery.Names[^1], browser.SceneName);
    });

    [Fact]
    public Task The_gallery_ends_when_its_window_is_closed() => screen.Show(window =>
    {
        var browser = new Browser(window);

        Happen(new SdlEvent { Type = SdlEventType.Quit });
        bool isAnotherSceneChosen = browser.ShowScene();

        Assert.False(isAnotherSceneChosen);
    });

    /// <summary>Touches the arrow, and then closes the window. Otherwise, a scene in which nothing gets the touch would stay open for ever.</summary>
    static void TouchArrowAtRightEdge() => Happen(
        new SdlEvent { Type = SdlEventType.MouseDown, Button = 1, X = (int)Canvas.Width - 20, Y = 20 },
        new SdlEvent { Type = SdlEventType.MouseUp, Button = 1 },
        new SdlEvent { Type = SdlEventType.Quit });

    static void Happen(params ReadOnlySpan<SdlEvent> events)
    {
        foreach (SdlEvent happened in events)
            Assert.Equal(1, Sdl.PushEvent(happened));
    }
}
