using System.Runtime.CompilerServices;

/// <summary>Tests provoke warnings on purpose. They go into log.txt beside the test program, so that the console stays quiet.</summary>
static class KeptLog
{
    [ModuleInitializer]
    internal static void Begin() =>
        Console.SetError(TextWriter.Synchronized(new StreamWriter(Path.Combine(AppContext.BaseDirectory, "log.txt")) { AutoFlush = true }));
}
