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

    const int PlaceOfSystem = LengthSize + 9;

    /// <summary>Packs a text for the way to the server: UTF-8, compressed, its length in front, as Base64.</summary>
    public static string ToZip(this string text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        var packed = new MemoryStream();
        packed.SetLength(LengthSize);
        packed.Position = LengthSize;
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            gzip.Write(bytes);
        byte[] whole = packed.ToArray();
        BinaryPrimitives.WriteInt32LittleEndian(whole, bytes.Length);
        if (bytes.Length > 0)
            whole[PlaceOfSystem] = 0;    // the same on every system
        return Convert.ToBase64String(whole);
    }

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
