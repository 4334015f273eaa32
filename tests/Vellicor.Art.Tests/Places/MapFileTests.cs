namespace Vellicor.Art.Tests;

public class MapFileTests
{
    /// <summary>
    /// The game's map files are made from the data of the map's pictures. This test creates those that are missing, but it never overwrites one
    /// that somebody may have changed by hand.
    /// </summary>
    [Fact]
    public void The_games_map_files_fit_the_drawn_map()
    {
        List<string> outdated = [], created = [];
        foreach (var (name, text) in MapFiles.CreateAll())
        {
            string file = Path.Combine(GameGrid.Folder, name);
            if (!File.Exists(file))
            {
                File.WriteAllText(file, text);
                created.Add(name);
            }
            else if (File.ReadAllText(file) != text)
                outdated.Add(name);
        }

        Assert.True(outdated.Count == 0, $"The map in src/Vellicor.Art/World says something else than the game's {string.Join(", ", outdated)}. Delete them, and this test writes them anew.");
        Assert.True(created.Count == 0, $"These files of the game were written anew, so run the tests again: {string.Join(", ", created)}.");
    }
}
