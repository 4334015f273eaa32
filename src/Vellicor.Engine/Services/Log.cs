namespace Vellicor.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>Receives the messages of <see cref="Log"/>, for example to write them to a file.</summary>
public interface ILog
{
    void Write(LogLevel level, string text);
}

/// <summary>
/// Writes log messages for whoever looks for the reason of a problem: what happened, to what, and what the game did about it. Don't log anything in
/// each frame, nor anything private.
/// </summary>
public static class Log
{
    /// <summary>The log file of the program, or null. Worlds that have an <see cref="ILog"/> of their own don't write into it.</summary>
    public static ILog? LogFile { get; set; }

    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    static void Write(LogLevel level, string text)
    {
        // The log that belongs only to the current world, or null. Worlds of tests and benchmarks have one, so that their messages don't get into the log file.
        ILog? separateLogOfWorld = World.HasCurrent ? World.Current.FindObject<ILog>() : null;
        if (separateLogOfWorld is not null)
        {
            separateLogOfWorld.Write(level, text);
            return;
        }
        LogFile?.Write(level, text);
        WriteToConsole(level, text);
    }

    static void WriteToConsole(LogLevel level, string text)
    {
        try
        {
            Console.Error.WriteLine($"{level}: {text}");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The desktop may redirect the console to a file that can't be written. The game goes on without it.
        }
    }
}
