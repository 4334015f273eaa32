namespace Vellicor.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>Where the log of a world goes.</summary>
public interface ILog
{
    void Write(LogLevel level, string text);
}

/// <summary>What a person would need to know: what, which, and what was done about it. Nothing each frame, nothing private.</summary>
public static class Log
{
    /// <summary>Keeps what is said, whoever says it: after a double click nobody sees the console. The log of a world has its own place.</summary>
    public static ILog? File { get; set; }

    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    static void Write(LogLevel level, string text)
    {
        if (World.HasCurrent && World.Current.GetSlot<ILog>() is { } log)
        {
            log.Write(level, text);
            return;
        }
        File?.Write(level, text);
        try
        {
            Console.Error.WriteLine($"{level}: {text}");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // Desktops keep what programs say in a file. Where it can't be written, the game goes on without it.
        }
    }
}
