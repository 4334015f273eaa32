using System.Buffers.Binary;
using System.Text;
using SkiaSharp;
using Vellicor.Art;

namespace Vellicor.Gallery;

/// <summary>Writes the program's icon in the file formats of Windows and macOS. Both contain the same picture in several sizes, as PNG files.</summary>
static class ProgramIcon
{
    /// <summary>The sizes in pixels, and the name of each size in the macOS format. Windows has no icons above 256 pixels.</summary>
    static readonly (int Size, string Name)[] sizes = [(16, "icp4"), (32, "icp5"), (64, "icp6"), (128, "ic07"), (256, "ic08"), (512, "ic09")];

    public static void Save(string folder)
    {
        byte[][] pictures = [.. sizes.Select(entry => DrawPng(entry.Size))];
        File.WriteAllBytes(Path.Combine(folder, "Vellicor.ico"), CreateWindowsIcon(pictures[..^1]));
        File.WriteAllBytes(Path.Combine(folder, "Vellicor.icns"), CreateMacIcon(pictures));
    }

    static byte[] DrawPng(int size)
    {
        Picture picture = PictureBook.Find("Icon/hero")!;
        using SKImage image = picture.Render(size / picture.Bounds.Width);
        using SKData png = image.Encode(SKEncodedImageFormat.Png, quality: 100);
        return png.ToArray();
    }

    /// <summary>The file begins with a header and a table, which gives the position of each picture.</summary>
    static byte[] CreateWindowsIcon(byte[][] pictures)
    {
        const int headerLength = 6;
        const int tableRowLength = 16;

        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);

        // The second number, 1, says that the file contains icons. All numbers have two bytes.
        writer.Write([0, 0, 1, 0, (byte)pictures.Length, 0]);
        int position = headerLength + tableRowLength * pictures.Length;
        for (int i = 0; i < pictures.Length; i++)
        {
            // The format writes 256 as 0, which is what the conversion to a byte gives.
            byte size = (byte)sizes[i].Size;

            // Width and height, no palette, one colour plane, and 32 bits for each pixel.
            writer.Write([size, size, 0, 0, 1, 0, 32, 0]);
            writer.Write(pictures[i].Length);
            writer.Write(position);
            position += pictures[i].Length;
        }
        foreach (byte[] picture in pictures)
            writer.Write(picture);
        return file.ToArray();
    }

    /// <summary>The file and each picture in it begin with a header: a name of four letters, and the length including the header.</summary>
    static byte[] CreateMacIcon(byte[][] pictures)
    {
        const int headerLength = 8;

        using var file = new MemoryStream();
        WriteHeader("icns", headerLength + pictures.Sum(picture => headerLength + picture.Length));
        for (int i = 0; i < pictures.Length; i++)
        {
            WriteHeader(sizes[i].Name, headerLength + pictures[i].Length);
            file.Write(pictures[i]);
        }
        return file.ToArray();

        void WriteHeader(string name, int length)
        {
            Span<byte> header = stackalloc byte[headerLength];
            Encoding.ASCII.GetBytes(name, header);
            BinaryPrimitives.WriteInt32BigEndian(header[4..], length);
            file.Write(header);
        }
    }
}
