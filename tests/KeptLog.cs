using System.Runtime.CompilerServices;

/// <summary>Writes the log into log.txt beside the test program instead of the console, because many tests cause warnings on purpose.</summary>
static class KeptLog
{
    [ModuleInitializer]
    internal static void Begin()
    {
        // The file is shared, because some tests start the test program a second time.
        var file = new FileStream(Path.Combine(AppContext.BaseDirectory, "log.txt"), FileMode.Create, FileAccess.Write, FileShare.ReadWrite);
        Console.SetError(TextWriter.Synchronized(new StreamWriter(file) { AutoFlush = true }));
    }
}
