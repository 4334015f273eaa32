/*
 * Starts the game twice with the same folders and compares 30 random ores from each start, so it
 * fails if both starts draw the same sequence.
 */
using Vellicor.Game;

namespace Vellicor.Desktop;

public sealed class LuckTests(Screen screen)
{
    [Fact]
    public Task The_player_finds_other_items_after_each_start() => screen.Show(window =>
    {
        const int itemCount = 30;
        string home = Directory.CreateTempSubdirectory("luck").FullName;
        var folders = new UserFolders(home, home);
        string itemsOfFirstStart = StartAndFindItems();
        string itemsOfSecondStart = StartAndFindItems();
        window.CloseRequested = null;
        Directory.Delete(home, recursive: true);
        Assert.NotEqual(itemsOfFirstStart, itemsOfSecondStart);

        // The world is disposed when this returns, so the second start begins only after the first
        // game has ended.
        string StartAndFindItems()
        {
            using World world = GameStart.StartGame(window, folders);
            window.RunUntil(StartManager.Instance.CanGoBackToMainServers);
            return string.Join(' ', Enumerable.Range(0, itemCount).Select(_ => ItemData.Instance.GetRandomOre().itemID));
        }
    });
}
