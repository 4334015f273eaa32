using Vellicor.Engine;

namespace Vellicor.Gallery;

public sealed class CoverageTests(SceneTour tour) : IClassFixture<SceneTour>
{
    /// <summary>Of two scenes with the same name, only the first can be opened.</summary>
    [Fact]
    public void Every_scene_has_a_name_of_its_own() => Assert.Distinct(Gallery.Names);

    /// <summary>What no scene shows, nobody looks at and no layout check sees. One scene is enough for windows that look the same.</summary>
    [Fact]
    public void Every_window_and_tab_has_a_scene()
    {
        using World world = Gallery.Open(Gallery.Names[0], _ => { });
        Assert.Empty(Room.FindAll(world).Where(room => !tour.ShownRooms.Contains(room.Builder)).Select(room => room.Name).Order());
    }

    [Fact]
    public void Every_button_does_something() => Assert.True(tour.IdleButtons.Count == 0, string.Join('\n', tour.IdleButtons));
}
