using System.Runtime.InteropServices;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

public sealed partial class SessionEndHandlerTests(Screen screen)
{
    // Signals that a system sends when a session ends
    const int HangUpSignal = 1;
    const int TerminateSignal = 15;

    /// <summary>When the player logs out, the system sends two signals to all programs.</summary>
    [Fact]
    public Task The_game_is_saved_when_the_player_logs_out_during_a_fight() => screen.Show(window =>
        AssertGoldIsSaved(window, endSession: () =>
        {
            Assert.Equal(0, SendSignal(Environment.ProcessId, TerminateSignal));
            Assert.Equal(0, SendSignal(Environment.ProcessId, HangUpSignal));
            GameStart.RunUntilClosed(window);
        }));

    /// <summary>When the player logs out, the system may end the X server, which shows all windows, before the game.</summary>
    [Fact]
    public Task The_game_is_saved_even_if_its_screen_is_gone_before_it_ends() => screen.Show(window =>
        AssertGoldIsSaved(window, endSession: () =>
        {
            GameStart.QuitWithoutWindow();
            Assert.True(Quitting.IsOver);
            window.Run();    // returns at once, because the game has closed the window
        }));

    /// <summary>Earns gold during a fight, ends the session, and checks that the gold is there after the next start.</summary>
    static void AssertGoldIsSaved(ProgramWindow window, Action endSession)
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
            endSession();
        }

        using (GameStart.StartGame(window, folders))
        {
            StartFighting(window);
            Assert.InRange(DataManager.Instance.GetAssetAmount(eAssetType.Gold), earnedGold, long.MaxValue);
        }
        window.CloseRequested = null;
        Directory.Delete(home, recursive: true);
    }

    static void StartFighting(ProgramWindow window)
    {
        window.RunUntil(StartManager.Instance.CanGoBackToMainServers);
        StartManager.Instance.OnClick_TouchToStart();
        window.RunUntil(() => GameManager.HasFirstBattleBegun && UnitManager.Instance.GetEnemyList().Count > 0);
    }

    /// <summary>Windows first asks all programs whether the session may end, and then tells them whether any of them has refused.</summary>
    [Fact]
    public void If_another_program_prevents_the_end_of_the_session_the_game_is_only_saved()
    {
        Assert.SkipUnless(OperatingSystem.IsWindows(), "Other systems don't ask.");
        List<string> deeds = ListenToWindows();

        AskWhetherSessionMayEnd();
        TellWhetherSessionEnds(false);
        string[] deedsAfterRefusal = [.. deeds];
        AskWhetherSessionMayEnd();
        TellWhetherSessionEnds(true);

        Assert.Equal(["save"], deedsAfterRefusal);
        Assert.Equal(["save", "save", "close"], deeds);
    }

    /// <returns>What the game does from now on. It stops listening when it closes.</returns>
    static List<string> ListenToWindows()
    {
        List<string> deeds = [];
        SessionEndHandler handler = null!;
        handler = new SessionEndHandler(save: () => deeds.Add("save"), close: Close, quitWithoutScreen: () => { });
        return deeds;

        void Close()
        {
            deeds.Add("close");
            handler.Dispose();
        }
    }

    static void AskWhetherSessionMayEnd()
    {
        const uint mayEndMessage = 0x11;
        const nint yes = 1;
        Assert.Equal(yes, SendToEventWindow(mayEndMessage, 0));
    }

    static void TellWhetherSessionEnds(bool isEnding)
    {
        const uint endsMessage = 0x16;
        SendToEventWindow(endsMessage, isEnding ? 1 : 0);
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
