using System.Runtime.CompilerServices;

/// <summary>Tests provoke warnings on purpose. They go into log.txt beside the test program, so that the console stays quiet.</summary>
static class KeptLog
{
    [ModuleInitializer]
    internal static void Begin()
    {
        // Some tests start their own program once more.
        var file = new FileStream(Path.Combine(AppContext.BaseDirectory, "log.txt"), FileMode.Create, FileAccess.Write, FileShare.ReadWrite);
        Console.SetError(TextWriter.Synchronized(new StreamWriter(file) { AutoFlush = true }));
    }
}
