using System.Buffers.Binary;
using System.Text;
using SkiaSharp;
using Vellicor.Art;

namespace Vellicor.Gallery;

/// <summary>Writes the program's icon as Windows and macOS want it: small files that hold the picture in several sizes.</summary>
static class ProgramIcon
{
    /// <summary>Sizes in pixels, with the names that macOS gives them; Windows knows none beyond 256.</summary>
    static readonly (int Size, string Name)[] sizes = [(16, "icp4"), (32, "icp5"), (64, "icp6"), (128, "ic07"), (256, "ic08"), (512, "ic09")];

    public static void Save(string folder)
    {
        byte[][] pictures = [.. sizes.Select(entry => Draw(entry.Size))];
        File.WriteAllBytes(Path.Combine(folder, "Vellicor.ico"), ForWindows(pictures[..^1]));
        File.WriteAllBytes(Path.Combine(folder, "Vellicor.icns"), ForMac(pictures));
    }

    static byte[] Draw(int size)
    {
        Picture picture = PictureBook.Find("Icon/hero")!;
        using SKImage drawn = picture.Render(size / picture.Bounds.Width);
        using SKData png = drawn.Encode(SKEncodedImageFormat.Png, quality: 100);
        return png.ToArray();
    }

    static byte[] ForWindows(byte[][] pictures)
    {
        const int headLength = 6, entryLength = 16;
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write([0, 0, 1, 0, (byte)pictures.Length, 0]);
        int place = headLength + entryLength * pictures.Length;
        for (int i = 0; i < pictures.Length; i++)
        {
            byte size = (byte)sizes[i].Size;    // 256 is written as 0
            writer.Write([size, size, 0, 0, 1, 0, 32, 0]);
            writer.Write(pictures[i].Length);
            writer.Write(place);
            place += pictures[i].Length;
        }
        foreach (byte[] picture in pictures)
            writer.Write(picture);
        return file.ToArray();
    }

    static byte[] ForMac(byte[][] pictures)
    {
        const int headLength = 8;
        using var file = new MemoryStream();
        WriteHead("icns", headLength + pictures.Sum(picture => headLength + picture.Length));
        for (int i = 0; i < pictures.Length; i++)
        {
            WriteHead(sizes[i].Name, headLength + pictures[i].Length);
            file.Write(pictures[i]);
        }
        return file.ToArray();

        void WriteHead(string name, int length)
        {
            Span<byte> head = stackalloc byte[headLength];
            Encoding.ASCII.GetBytes(name, head);
            BinaryPrimitives.WriteInt32BigEndian(head[4..], length);
            file.Write(head);
        }
    }
}
