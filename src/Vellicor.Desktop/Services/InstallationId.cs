using System.Security.Cryptography;
using System.Text;

namespace Vellicor.Desktop;

/// <summary>
/// A random number that identifies this installation to the game server. Whoever knows it can use the player's account, so the file that contains it
/// is private.
/// </summary>
static class InstallationId
{
    /// <summary>Length of the id in bytes. Each byte is written as two hexadecimal digits.</summary>
    const int ByteCount = 16;

    // How often the file is tried again if it can't be opened. If the game is started twice at once, both programs may want to create the file. The second one
    // then waits until it can read the id of the first. Otherwise the two would use different ids.
    const int MaxRetries = 20;
    const uint RetryMilliseconds = 25;

    public static string Create() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(ByteCount));

    /// <summary>Reads the id from a file, or creates a new one if the file is missing or damaged.</summary>
    public static string LoadOrCreate(string file)
    {
        string newId = Create();
        for (int attempt = 0; ; attempt++)
        {
            try
            {
                // If another running copy of the game creates the file after this line, writing fails, and the next attempt reads the id of that copy.
                bool exists = File.Exists(file);
                if (exists && TryRead(file) is { } existingId)
                    return existingId;
                Write(file, newId, exists ? FileMode.Create : FileMode.CreateNew);
                return newId;
            }
            catch (IOException) when (attempt < MaxRetries)
            {
                Sdl.Delay(RetryMilliseconds);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // The game starts all the same. Its title screen tells the player which files can't be read.
                Log.Warning($"The machine's id can't be kept: {exception.Message}");
                return newId;
            }
        }
    }

    /// <summary>Reads the id, or returns null if the file is damaged.</summary>
    static string? TryRead(string file)
    {
        string id = File.ReadAllText(file).Trim();
        bool isValid = id.Length == 2 * ByteCount && id.All(char.IsAsciiHexDigit);
        return isValid ? id : null;
    }

    static void Write(string file, string id, FileMode mode)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using FileStream stream = PrivateFile.OpenForWriting(file, mode);
        stream.Write(Encoding.ASCII.GetBytes(id));

        // Without this, the file would contain zeros after a power cut.
        stream.Flush(flushToDisk: true);
    }
}
