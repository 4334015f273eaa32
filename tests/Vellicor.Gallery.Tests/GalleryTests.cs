using Vellicor.Desktop;
using Vellicor.Engine;

namespace Vellicor.Gallery;

public sealed class GalleryTests(Screen screen)
{
    [Fact]
    public Task Every_scene_looks_as_it_should() => screen.Show(window =>
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "pictures");
        IReadOnlyList<string> faults = Pictures.Save(window, folder, part: "", "ko");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    });

    /// <summary>In languages with long words: every machine brings other letters.</summary>
    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    [InlineData("fr")]
    [InlineData("ru")]
    public void Every_scene_has_room_for_a_wider_font(string language)
    {
        IReadOnlyList<string> faults = Pictures.FindFaultsInWiderFont(language);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>A title that doesn't fit takes a second line. With smaller letters, its row would look less important than the others.</summary>
    [Theory]
    [InlineData("guild home, battles")]
    [InlineData("window achievements")]
    [InlineData("window achievements, done")]
    [InlineData("window missions")]
    [InlineData("window my assets, large amounts")]
    [InlineData("window PvP rewards")]
    public void Titles_of_a_list_are_equally_large_in_every_language(string scene) => Assert.Empty(Pictures.FindSmallTitles(scene));

    [Fact]
    public Task Arrows_lead_to_every_scene() => screen.Show(window =>
    {
        var browser = new Browser(window);
        foreach (string name in Gallery.Names)
        {
            Assert.Equal(name, browser.SceneName);
            // An arrow that can't be touched would leave the scene open for ever.
            Happen(new SdlEvent { Type = SdlEventType.MouseDown, Button = 1, X = (int)Canvas.Width - 20, Y = 20 },
                new SdlEvent { Type = SdlEventType.MouseUp, Button = 1 }, new SdlEvent { Type = SdlEventType.Quit });
            Assert.True(browser.ShowScene());
        }
        Assert.Equal(Gallery.Names[0], browser.SceneName);
        Happen(new SdlEvent { Type = SdlEventType.KeyDown, Key = SdlKey.Left });
        Assert.True(browser.ShowScene());
        Assert.Equal(Gallery.Names[^1], browser.SceneName);
        Happen(new SdlEvent { Type = SdlEventType.Quit });
        Assert.False(browser.ShowScene());
    });

    static void Happen(params ReadOnlySpan<SdlEvent> events)
    {
        foreach (SdlEvent happened in events)
            Assert.Equal(1, Sdl.PushEvent(happened));
    }
}
