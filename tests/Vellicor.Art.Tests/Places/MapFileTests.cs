namespace Vellicor.Art.Tests;

public class MapFileTests
{
    [Fact]
    public void The_game_has_the_files_that_the_map_gives()
    {
        foreach (var (name, text) in MapFiles.All())
            Assert.True(text == GameGrid.Read(name), $"{name} is old: run this class with \"-explicit only\", which writes the files");
    }

    [Fact(Explicit = true)]
    public void Write_the_files_of_the_game()
    {
        foreach (var (name, text) in MapFiles.All())
            File.WriteAllText(Path.Combine(GameGrid.Folder, name), text);
    }
}
