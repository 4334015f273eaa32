using System.Collections.Concurrent;

[assembly: AssemblyFixture(typeof(Vellicor.Desktop.Screen))]

namespace Vellicor.Desktop;

/// <summary>The one window for all tests. Window and graphics belong to the thread that made them, so everything runs there.</summary>
public sealed class Screen : IDisposable
{
    readonly BlockingCollection<Action<ProgramWindow>> work = [];
    readonly Thread? thread;

    public Screen()
    {
        if (!HasScreen)
            return;
        thread = new Thread(Work);
        thread.Start();
    }

    static bool HasScreen => OperatingSystem.IsWindows() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };

    /// <summary>Runs a test with the window; without a screen it is skipped.</summary>
    public async Task Show(Action<ProgramWindow> test)
    {
        Assert.SkipUnless(HasScreen, "No screen: DISPLAY is not set. ./test brings a screen of its own.");
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        work.Add(window =>
        {
            try
            {
                test(window);
                done.SetResult();
            }
            catch (Exception failure)
            {
                done.SetException(failure);
            }
        });
        await done.Task;
    }

    void Work()
    {
        using var window = new ProgramWindow();
        window.Run(1);    // now it is seen, and has heard what comes with that
        // Other programs on this screen come to the front when they like: only what a test says happens to the window.
        Sdl.EnableEvents(SdlEventType.Window, isEnabled: false);
        foreach (Action<ProgramWindow> test in work.GetConsumingEnumerable())
            test(window);
    }

    public void Dispose()
    {
        work.CompleteAdding();
        thread?.Join();
    }
}
