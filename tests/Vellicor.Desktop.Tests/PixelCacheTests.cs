using System.Text;
using SkiaSharp;
using Vellicor.Art;

namespace Vellicor.Desktop;

public sealed class PixelCacheTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("pixels").FullName;

    public void Dispose() => Directory.Delete(root, recursive: true);

    static Raster PrintOf(string name, float size)
    {
        var picture = new Picture(new SKRect(0f, 0f, size, size), canvas => canvas.Clear(SKColors.Red));
        return new Raster(new VectorImage(name, picture, () => picture) { Bounds = new Rect(0f, 0f, size, size) }, canvasScale: 1f, level: 0);
    }

    [Fact]
    public void Each_style_of_a_letter_has_pixels_of_its_own()
    {
        var images = new ImageLibrary();
        LetterStyle[] styles = [new(20f), new(20.5f), new(20f, Outline: 4f), new(20f, Outline: 4f, IsBold: true), new(20f, IsBold: true)];
        string[] names = [.. styles.Select(style => ((VectorImage)images.GetLetter(new Rune('2'), style)).Name)];
        Assert.Distinct(names);
    }

    [Fact]
    public void Pixels_come_back_unless_the_file_is_damaged()
    {
        var store = new PixelCache(root, "build");
        Raster print = PrintOf("a", 40f);
        byte[] pixels = new byte[Rasterizer.GetByteCount(print)], read = new byte[pixels.Length];
        Rasterizer.Rasterize(print, pixels);
        store.Write(print, pixels);
        Assert.True(store.TryRead(print, read));
        Assert.Equal(pixels, read);
        Assert.False(store.TryRead(PrintOf("a", 41f), new byte[100_000]));
        Assert.False(store.TryRead(PrintOf("b", 40f), read));

        string file = Assert.Single(Directory.GetFiles(Path.Combine(root, "build")));
        byte[] whole = File.ReadAllBytes(file);
        for (int i = 0; i < whole.Length; i++)
        {
            byte[] damaged = [.. whole];
            damaged[i] ^= 0x10;
            AssertHarmless(damaged);
            AssertHarmless(whole[..i]);
        }

        void AssertHarmless(byte[] damaged)
        {
            File.WriteAllBytes(file, damaged);
            Array.Clear(read);
            Assert.True(!store.TryRead(print, read) || read.AsSpan().SequenceEqual(pixels), "wrong pixels were taken for right ones");
        }
    }
}
