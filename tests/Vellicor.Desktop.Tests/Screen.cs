using System.Collections.Concurrent;

[assembly: AssemblyFixture(typeof(Vellicor.Desktop.Screen))]

namespace Vellicor.Desktop;

/// <summary>
/// Provides all tests with the same window. A window can only be used by the thread that has created it, so the tests that need it run on that
/// thread, one after the other.
/// </summary>
public sealed class Screen : IDisposable
{
    readonly BlockingCollection<Action<ProgramWindow>> tests = [];

    /// <summary>The thread of the window, or null if there is no screen.</summary>
    readonly Thread? windowThread;

    public Screen()
    {
        if (!HasScreen)
            return;
        windowThread = new Thread(RunTests);
        windowThread.Start();
    }

    static bool HasScreen => OperatingSystem.IsWindows() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"));

    /// <summary>Runs a test with the window. Without a screen the test is skipped.</summary>
    public async Task Show(Action<ProgramWindow> test)
    {
        Assert.SkipUnless(HasScreen, "No screen: DISPLAY is not set. ./test brings a screen of its own.");
        var completion = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        tests.Add(window =>
        {
            try
            {
                test(window);
                completion.SetResult();
            }
            catch (Exception exception)
            {
                completion.SetException(exception);
            }
        });
        await completion.Task;
    }

    void RunTests()
    {
        using var window = new ProgramWindow();
        window.Open();

        // After its first frame the window is visible, and has got the events that belong to that.
        window.Run(frames: 1);

        // Other programs on this screen may take the focus at any time. From now on, only the tests themselves cause window events.
        Sdl.EnableEvents(SdlEventType.Window, isEnabled: false);
        foreach (Action<ProgramWindow> test in tests.GetConsumingEnumerable())
            test(window);
    }

    public void Dispose()
    {
        tests.CompleteAdding();
        windowThread?.Join();
    }
}
