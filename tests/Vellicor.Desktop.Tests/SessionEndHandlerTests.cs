using System.Runtime.InteropServices;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

public sealed partial class SessionEndHandlerTests(Screen screen)
{
    // Signals that a system sends when a session ends
    const int HangUpSignal = 1;
    const int TerminateSignal = 15;

    /// <summary>The player logs out during a fight. The system sends both signals, or ends the X server before the game.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public Task The_game_is_saved_when_the_session_ends(bool losesScreen) => screen.Show(window =>
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows reports it in another way.");
        const long earnedGold = 123_456_789;
        string home = Directory.CreateTempSubdirectory("session").FullName;
        var folders = new UserFolders(home, home);
        using (new SessionEndHandler(save: () => { }, close: window.Close, quitWithoutScreen: () => { }))
        using (GameStart.StartGame(window, folders))
        {
            StartFighting(window);
            DataManager.Instance.UpdateAsset(eAssetType.Gold, earnedGold);
            if (losesScreen)
            {
                GameStart.QuitWithoutWindow();
                Assert.True(Quitting.IsOver);
                window.Run();    // Returns at once, because the game has closed the window.
            }
            else
            {
                Assert.Equal(0, SendSignal(Environment.ProcessId, TerminateSignal));
                Assert.Equal(0, SendSignal(Environment.ProcessId, HangUpSignal));
                GameStart.RunUntilClosed(window);
            }
        }

        using (GameStart.StartGame(window, folders))
        {
            StartFighting(window);
            Assert.InRange(DataManager.Instance.GetAssetAmount(eAssetType.Gold), earnedGold, long.MaxValue);
        }
        window.CloseRequested = null;
        Directory.Delete(home, recursive: true);
    });

    static void StartFighting(ProgramWindow window)
    {
        window.RunUntil(StartManager.Instance.CanGoBackToMainServers);
        StartManager.Instance.OnClick_TouchToStart();
        window.RunUntil(() => GameManager.HasFirstBattleBegun && UnitManager.Instance.GetEnemyList().Count > 0);
    }

    /// <summary>Windows first asks all programs whether the session may end, and then tells them whether any of them has refused.</summary>
    [Fact]
    public void The_game_is_only_saved_if_another_program_prevents_the_end_of_the_session()
    {
        const uint mayEndMessage = 0x11;
        const uint endsMessage = 0x16;
        Assert.SkipUnless(OperatingSystem.IsWindows(), "Other systems don't ask.");
        string calls = "";
        SessionEndHandler handler = null!;
        handler = new SessionEndHandler(save: () => calls += "save ", close: Close, quitWithoutScreen: () => { });

        Assert.Equal(1, SendToEventWindow(mayEndMessage, 0));
        SendToEventWindow(endsMessage, 0);
        Assert.Equal("save ", calls);

        SendToEventWindow(mayEndMessage, 0);
        SendToEventWindow(endsMessage, 1);
        Assert.Equal("save save close", calls);

        void Close()
        {
            calls += "close";
            handler.Dispose();
        }
    }

    /// <summary>Sends a message to the invisible window by which .NET learns about the session.</summary>
    static nint SendToEventWindow(uint message, nint isEnding)
    {
        Span<char> className = stackalloc char[100];
        nint window = 0;
        int processId;
        do
        {
            window = FindNextWindow(0, window, null, null);
            Assert.NotEqual(0, window);
            _ = GetClassName(window, ref className[0], className.Length);
            _ = GetProcessId(window, out processId);
        }
        while (processId != Environment.ProcessId || !className.StartsWith(".NET-BroadcastEventWindow"));
        return SendMessage(window, message, isEnding, 0);
    }

    [LibraryImport("libc", EntryPoint = "kill")]
    private static partial int SendSignal(int processId, int signal);

    [LibraryImport("user32.dll", EntryPoint = "FindWindowExW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial nint FindNextWindow(nint parent, nint previousWindow, string? className, string? title);

    [LibraryImport("user32.dll", EntryPoint = "GetClassNameW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int GetClassName(nint window, ref char name, int maxLength);

    [LibraryImport("user32.dll", EntryPoint = "GetWindowThreadProcessId")]
    private static partial int GetProcessId(nint window, out int processId);

    [LibraryImport("user32.dll", EntryPoint = "SendMessageW")]
    private static partial nint SendMessage(nint window, uint message, nint firstParameter, nint secondParameter);
}
