using Vellicor.Desktop;

namespace Vellicor.Gallery;

public sealed class GalleryTests
{
    /// <summary>One test for all: a window belongs to one thread.</summary>
    [Fact]
    public void Every_scene_looks_as_it_should_in_three_languages()
    {
        Assert.SkipWhen(OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null, "There is no screen to draw on.");
        using var window = new ProgramWindow();
        string folder = Path.Combine(AppContext.BaseDirectory, "pictures");
        IReadOnlyList<string> faults = Pictures.Save(window, folder, part: "", "ko", "en", "de");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
