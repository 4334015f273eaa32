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

    // How often the game tries again to open the file if another program is using it. When the game is started twice at once, both programs may want to create
    // the file. The second one then waits a moment, and reads the id that the first one has written.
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
                Write(file, newId, mayReplaceFile: exists);
                return newId;
            }
            catch (IOException) when (attempt < MaxRetries)
            {
                Sdl.Delay(RetryMilliseconds);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // Without the file, this id is only used until the game ends. The title screen tells the player which files can't be read.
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

    static void Write(string file, string id, bool mayReplaceFile)
    {
        FileMode mode = mayReplaceFile ? FileMode.Create : FileMode.CreateNew;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using FileStream stream = PrivateFile.OpenForWriting(file, mode);
        stream.Write(Encoding.ASCII.GetBytes(id));

        // Writes the file to the disk at once. Otherwise it could contain zeros after a power cut.
        stream.Flush(flushToDisk: true);
    }
}
