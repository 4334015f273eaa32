using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Vellicor.Protocol;

// Texts are compressed on the way to the server and back. A packed text consists of its length and the compressed UTF-8, written together as Base64.
public static partial class ExtensionMethods
{
    /// <summary>The longest text that is unpacked, in bytes. No save is nearly as long, and a wrong length could otherwise fill the memory.</summary>
    const int MaxTextLength = 64 << 20;

    /// <summary>Number of bytes at the start of a packed text that contain the length of the unpacked one, with the lowest byte first.</summary>
    const int LengthSize = sizeof(int);

    /// <summary>Packs a text for the server.</summary>
    public static string ToZip(this string text) => Convert.ToBase64String(text.ToZipByte());

    /// <summary>Packs a text like <see cref="ToZip"/>, but doesn't write it as Base64.</summary>
    public static byte[] ToZipByte(this string text)
    {
        byte[] length = new byte[LengthSize];
        BinaryPrimitives.WriteInt32LittleEndian(length, Encoding.UTF8.GetByteCount(text));
        return [.. length, .. text.ToCompress()];
    }

    /// <summary>Compresses a text with GZip.</summary>
    public static byte[] ToCompress(this string text) => Encoding.UTF8.GetBytes(text).ToCompress();

    /// <summary>Compresses bytes with GZip. The result is the same on every system, and empty if there are no bytes.</summary>
    public static byte[] ToCompress(this byte[] bytes)
    {
        var stream = new MemoryStream();
        using (var gzip = new GZipStream(stream, CompressionLevel.Fastest))
            gzip.Write(bytes);
        byte[] compressed = stream.ToArray();
        if (compressed.Length > 0)
            MakeEqualOnAllSystems(compressed);
        return compressed;
    }

    /// <summary>
    /// The header of GZip contains a number for the operating system on which the data were compressed. Without it, the same text gives the same bytes on
    /// every system.
    /// </summary>
    static void MakeEqualOnAllSystems(byte[] compressed)
    {
        const int operatingSystemIndex = 9;
        const byte anyOperatingSystem = 0;
        compressed[operatingSystemIndex] = anyOperatingSystem;
    }

    /// <summary>Reads a text that <see cref="ToCompress(string)"/> has compressed.</summary>
    public static string ToStringData(this byte[] compressed)
    {
        using var reader = new StreamReader(new GZipStream(new MemoryStream(compressed), CompressionMode.Decompress));
        return reader.ReadToEnd();
    }

    /// <summary>Reads a Base64 text as ASCII. Other letters become question marks.</summary>
    public static string ToDecodeFromBase64(this string text) => Encoding.ASCII.GetString(Convert.FromBase64String(text));

    /// <summary>Unpacks a text that <see cref="ToZip"/> has packed.</summary>
    /// <exception cref="FormatException">The text isn't packed, is damaged, or is longer than any text of the game.</exception>
    public static string ToUnZip(this string packed)
    {
        // Convert.FromBase64String ignores spaces, tabs and line breaks, but fails at vertical tabs and form feeds.
        string withoutRejectedBlanks = packed.Replace("\v", "").Replace("\f", "");
        byte[] bytes = Convert.FromBase64String(withoutRejectedBlanks);
        if (bytes.Length < LengthSize)
            throw new FormatException("A packed text is too short to contain its length.");

        int textLength = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        if (textLength is < 0 or > MaxTextLength)
            throw new FormatException($"A packed text can't have the length {textLength}.");
        if (textLength == 0)
            return "";

        try
        {
            byte[] text = new byte[textLength];
            var compressedText = new MemoryStream(bytes, LengthSize, bytes.Length - LengthSize);
            using var gzip = new GZipStream(compressedText, CompressionMode.Decompress);
            gzip.ReadAtLeast(text, textLength, throwOnEndOfStream: false);
            return Encoding.UTF8.GetString(text);
        }
        catch (InvalidDataException exception)
        {
            throw new FormatException("A packed text is damaged.", exception);
        }
    }
}
