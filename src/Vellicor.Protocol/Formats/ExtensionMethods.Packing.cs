using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Vellicor.Protocol;

public static partial class ExtensionMethods
{
    /// <summary>Far above any save; a longer text is refused before memory is taken for it.</summary>
    const int LongestText = 64 << 20;

    /// <summary>The length in UTF-8, four bytes from the lowest on, stands before the compressed text.</summary>
    const int LengthSize = sizeof(int);

    const int PlaceOfSystem = 9;

    /// <summary>Packs a text for the way to the server: UTF-8, compressed, its length in front, as Base64.</summary>
    public static string ToZip(this string text) => Convert.ToBase64String(text.ToZipByte());

    public static byte[] ToZipByte(this string text)
    {
        byte[] length = new byte[LengthSize];
        BinaryPrimitives.WriteInt32LittleEndian(length, Encoding.UTF8.GetByteCount(text));
        return [.. length, .. text.ToCompress()];
    }

    /// <summary>Without the length in front; nothing becomes nothing.</summary>
    public static byte[] ToCompress(this string text) => Encoding.UTF8.GetBytes(text).ToCompress();

    public static byte[] ToCompress(this byte[] bytes)
    {
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest))
            gzip.Write(bytes);
        byte[] whole = packed.ToArray();
        if (whole.Length > 0)
            whole[PlaceOfSystem] = 0;    // the same on every system
        return whole;
    }

    /// <summary>The text of what <see cref="ToCompress(string)"/> gives.</summary>
    public static string ToStringData(this byte[] compressed)
    {
        using var text = new StreamReader(new GZipStream(new MemoryStream(compressed), CompressionMode.Decompress));
        return text.ReadToEnd();
    }

    /// <summary>Letters beyond ASCII become "?".</summary>
    public static string ToDecodeFromBase64(this string text) => Encoding.ASCII.GetString(Convert.FromBase64String(text));

    /// <exception cref="FormatException">The text isn't packed, or longer than any that the game packs.</exception>
    public static string ToUnZip(this string packed)
    {
        byte[] bytes = Convert.FromBase64String(packed.Replace("\v", "").Replace("\f", ""));
        int length = bytes.Length < LengthSize ? -1 : BinaryPrimitives.ReadInt32LittleEndian(bytes);
        if (length is < 0 or > LongestText)
            throw new FormatException($"A packed text can't have the length {length}.");
        if (length == 0)
            return "";
        try
        {
            byte[] text = new byte[length];
            using var gzip = new GZipStream(new MemoryStream(bytes, LengthSize, bytes.Length - LengthSize), CompressionMode.Decompress);
            gzip.ReadAtLeast(text, length, throwOnEndOfStream: false);
            return Encoding.UTF8.GetString(text);
        }
        catch (InvalidDataException failure)
        {
            throw new FormatException("A packed text is damaged.", failure);
        }
    }
}
