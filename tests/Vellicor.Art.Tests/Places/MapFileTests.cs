namespace Vellicor.Art.Tests;

public class MapFileTests
{
    [Fact]
    public void The_game_has_the_files_that_the_map_gives()
    {
        var old = MapFiles.All().Where(file => file.Text != GameGrid.Read(file.Name)).ToList();
        foreach (var (name, text) in old)
            File.WriteAllText(Path.Combine(GameGrid.Folder, name), text);
        Assert.True(old.Count == 0, $"The map has changed, so these files of the game were written anew; run the tests again: {string.Join(", ", old.Select(file => file.Name))}");
    }
}
