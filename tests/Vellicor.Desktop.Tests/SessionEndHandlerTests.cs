using System.Runtime.InteropServices;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

public sealed partial class SessionEndHandlerTests(Screen screen)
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
        using (var session = new SessionEndHandler(() => { }, window.Close, () => { }))
        using (GameStart.StartGame(window, folders))
        {
            StartFighting(window);
            DataManager.Instance.UpdateAsset(eAssetType.Gold, found);
            if (losesScreen)
            {
                GameStart.QuitWithoutWindow();
                Assert.True(Quitting.IsOver);
                window.Run();    // closed already
            }
            else
            {
                Assert.Equal(0, Kill(Environment.ProcessId, terminate));
                Assert.Equal(0, Kill(Environment.ProcessId, hangUp));
                GameStart.RunUntilClosed(window);
            }
        }
        using (GameStart.StartGame(window, folders))
        {
            StartFighting(window);
            Assert.InRange(DataManager.Instance.GetAssetAmount(eAssetType.Gold), found, long.MaxValue);
        }
        window.CloseRequested = null;
        Directory.Delete(home, recursive: true);
    });

    /// <summary>Windows asks all programs first, and tells them then whether one has said no.</summary>
    [Fact]
    public void A_session_that_goes_on_after_all_is_saved_and_not_closed()
    {
        const uint question = 0x11, answer = 0x16;
        Assert.SkipUnless(OperatingSystem.IsWindows(), "Other systems don't ask.");
        string told = "";
        SessionEndHandler session = null!;
        session = new SessionEndHandler(() => told += "save ", () =>
        {
            told += "close";
            session.Dispose();
        }, () => { });
        Assert.Equal(1, Tell(question, 0));
        Tell(answer, 0);
        Assert.Equal("save ", told);
        Tell(question, 0);
        Tell(answer, 1);
        Assert.Equal("save save close", told);
    }

    /// <summary>To the window in which .NET hears of the system.</summary>
    static nint Tell(uint message, nint isEnding)
    {
        Span<char> kind = stackalloc char[100];
        nint window = 0;
        int owner;
        do
        {
            window = FindWindow(0, window, null, null);
            Assert.NotEqual(0, window);
            _ = GetKind(window, ref kind[0], kind.Length);
            _ = GetOwner(window, out owner);
        }
        while (owner != Environment.ProcessId || !kind.StartsWith(".NET-BroadcastEventWindow"));
        return SendMessage(window, message, isEnding, 0);
    }

    static void StartFighting(ProgramWindow window)
    {
        window.RunUntil(StartManager.Instance.CheckBackToMainServer);
        StartManager.Instance.OnClick_TouchToStart();
        window.RunUntil(() => GameManager.allInited && UnitManager.Instance.GetEnemyList().Count > 0);
    }

    [LibraryImport("libc", EntryPoint = "kill")]
    private static partial int Kill(int process, int signal);

    [LibraryImport("user32.dll", EntryPoint = "FindWindowExW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial nint FindWindow(nint parent, nint previous, string? kind, string? title);

    [LibraryImport("user32.dll", EntryPoint = "GetClassNameW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int GetKind(nint window, ref char name, int room);

    [LibraryImport("user32.dll", EntryPoint = "GetWindowThreadProcessId")]
    private static partial int GetOwner(nint window, out int process);

    [LibraryImport("user32.dll", EntryPoint = "SendMessageW")]
    private static partial nint SendMessage(nint window, uint message, nint first, nint second);
}
