namespace Vellicor.Art.Tests;

public class MapFileTests
{
    /// <summary>They are made from what the map is drawn from. What somebody has changed by hand stays until he deletes it.</summary>
    [Fact]
    public void The_game_has_the_files_that_the_map_gives()
    {
        List<string> changed = [], written = [];
        foreach (var (name, text) in MapFiles.CreateAll())
        {
            string file = Path.Combine(GameGrid.Folder, name);
            if (!File.Exists(file))
            {
                File.WriteAllText(file, text);
                written.Add(name);
            }
            else if (File.ReadAllText(file) != text)
                changed.Add(name);
        }
        Assert.True(changed.Count == 0, $"The map in src/Vellicor.Art/World says something else than the game's {string.Join(", ", changed)}. Delete them, and this test writes them anew.");
        Assert.True(written.Count == 0, $"These files of the game were written anew, so run the tests again: {string.Join(", ", written)}.");
    }
}
