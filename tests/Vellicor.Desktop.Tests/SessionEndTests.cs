/*
 * Tests that gold earned in a fight survives the end of the session on systems other than Windows.
 * The game is started twice with the same user folders: the first run ends by signals or without
 * its screen, and the second must find the gold.
 */
using System.Runtime.InteropServices;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

public sealed partial class SessionEndTests(Screen screen)
{
    const int hangUp = 1, terminate = 15;

    /// <summary>The player logs out during a fight. A system may send both signals at once, or take the screen away before.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public Task What_was_played_until_the_session_ended_is_there_again(bool losesScreen) => screen.Show(window =>
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows tells it in another way.");
        const long found = 123_456_789;
        string home = Directory.CreateTempSubdirectory("session").FullName;
        var folders = new UserFolders(home, home);
        // Disposed after the game, so it still listens while the game shuts down.
        using (var session = new SessionEnd(window.Close, () => { }))
        using (GameStart.Begin(window, folders))
        {
            StartFighting(window);
            DataManager.Instance.UpdateAsset(eAssetType.Gold, found);
            if (losesScreen)
            {
                GameStart.CloseUnseen();
                Assert.True(Quitting.IsOver);
                window.Run();    // closed already
            }
            else
            {
                // The signals go to the test process itself, and a result of 0 means that they
                // were sent.
                Assert.Equal(0, Kill(Environment.ProcessId, terminate));
                Assert.Equal(0, Kill(Environment.ProcessId, hangUp));
                GameStart.Run(window);
            }
        }
        using (GameStart.Begin(window, folders))
        {
            StartFighting(window);
            // The fight may have brought more gold, so only the lower limit is exact.
            Assert.InRange(DataManager.Instance.GetAssetAmount(eAssetType.Gold), found, long.MaxValue);
        }
        // The window is shared with other tests, so nothing of this game may stay attached to it.
        window.Closing = null;
        Directory.Delete(home, recursive: true);
    });

    static void StartFighting(ProgramWindow window)
    {
        window.RunUntil(StartManager.Instance.CheckBackToMainServer);
        StartManager.Instance.OnClick_TouchToStart();
        // Gold is only added once the fight has really begun, with at least one enemy.
        window.RunUntil(() => GameManager.allInited && UnitManager.Instance.GetEnemyList().Count > 0);
    }

    [LibraryImport("libc", EntryPoint = "kill")]
    private static partial int Kill(int process, int signal);
}
