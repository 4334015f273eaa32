using Vellicor.Game;

namespace Vellicor.Desktop;

public sealed class LuckTests(Screen screen)
{
    /// <summary>The finds of every night were the same.</summary>
    [Fact]
    public Task Each_start_finds_other_things() => screen.Show(window =>
    {
        string home = Directory.CreateTempSubdirectory("luck").FullName;
        var folders = new UserFolders(home, home);
        string first = Start(), second = Start();
        window.CloseRequested = null;
        Directory.Delete(home, recursive: true);
        Assert.NotEqual(first, second);

        string Start()
        {
            using World world = GameStart.StartGame(window, folders);
            window.RunUntil(StartManager.Instance.CheckBackToMainServer);
            return string.Join(' ', Enumerable.Range(0, 30).Select(_ => ItemData.Instance.GetRandomMine().itemID));
        }
    });
}
