/*
 * Tests that the pixel cache returns exactly the pixels that were written, or none at all. Most
 * tests start from CacheRedSquare, which draws a red square, writes it to a cache in a temporary
 * folder and returns both for comparison. The names of letter images are tested too, because the
 * cache relies on them to tell pictures apart.
 */
using System.Text;
using SkiaSharp;
using Vellicor.Art;

namespace Vellicor.Desktop;

public sealed class PixelCacheTests : IDisposable
{
    /// <summary>The picture that is in the cache.</summary>
    const string RedSquare = "red square";
    const float RedSquareSize = 40f;

    /// <summary>
    /// Each test has a new folder, so it never finds the pixels of another one. Dispose deletes it
    /// with all its files.
    /// </summary>
    readonly string rootFolder = Directory.CreateTempSubdirectory("pixels").FullName;

    public void Dispose() => Directory.Delete(rootFolder, recursive: true);

    /// <summary>Creates the raster of a red square.</summary>
    static Raster CreateRaster(string name, float size)
    {
        var drawing = new Picture(new SKRect(0f, 0f, size, size), canvas => canvas.Clear(SKColors.Red));
        var image = new VectorImage(name, drawing, () => drawing) { Bounds = new Rect(0f, 0f, size, size) };
        return new Raster(image, canvasScale: 1f, sizeLevel: 0);
    }

    /// <summary>Pixels are cached by the name of their image, so no two images may have the same one.</summary>
    [Fact]
    public void Each_style_of_a_letter_has_a_name_of_its_own()
    {
        var images = new ImageLibrary();
        LetterStyle[] styles =
        [
            new(Size: 20f),
            new(Size: 20.5f),
            new(Size: 20f, Outline: 4f),
            new(Size: 20f, Outline: 4f, IsBold: true),
            new(Size: 20f, IsBold: true),
        ];
        // Neighbouring styles differ in one property, even in just half a unit of size, so a name
        // that leaves out or rounds one of them is found.
        Assert.Distinct(styles.Select(style => ((VectorImage)images.GetLetter(new Rune('2'), style)).Name));
    }

    [Fact]
    public void Cached_pixels_are_read_for_the_same_picture_in_the_same_size()
    {
        var (cache, raster, pixels) = CacheRedSquare();
        byte[] cachedPixels = new byte[pixels.Length];

        Assert.True(cache.TryRead(raster, cachedPixels));
        Assert.Equal(pixels, cachedPixels);
    }

    [Theory]
    //          picture         size
    [InlineData(RedSquare,      RedSquareSize + 1f)]
    [InlineData("another one",  RedSquareSize)]
    public void Cached_pixels_arent_used_for_another_picture_or_size(string picture, float size)
    {
        var (cache, _, _) = CacheRedSquare();
        Raster raster = CreateRaster(picture, size);

        // The buffer fits the requested raster, so the cache can't refuse merely because of a
        // wrong length.
        Assert.False(cache.TryRead(raster, new byte[Rasterizer.GetByteCount(raster)]));
    }

    /// <summary>Tries each changed bit and each missing end.</summary>
    [Fact]
    public void A_damaged_file_never_leads_to_wrong_pixels()
    {
        var (cache, raster, pixels) = CacheRedSquare();
        // Also ensures that writing one raster leaves exactly one file, which is the one to be
        // damaged.
        string file = Assert.Single(Directory.GetFiles(Path.Combine(rootFolder, "build")));
        byte[] originalBytes = File.ReadAllBytes(file);

        for (int i = 0; i < originalBytes.Length; i++)
        {
            byte[] changedBytes = [.. originalBytes];
            // Flips a single bit in one byte per pass, always starting from the intact bytes.
            changedBytes[i] ^= 0x10;
            AssertNoWrongPixels(changedBytes);
            // Keeps only the first i bytes, beginning with an empty file.
            AssertNoWrongPixels(originalBytes[..i]);
        }

        void AssertNoWrongPixels(byte[] damagedBytes)
        {
            byte[] cachedPixels = new byte[pixels.Length];
            File.WriteAllBytes(file, damagedBytes);
            bool isRead = cache.TryRead(raster, cachedPixels);
            // Refusing the file is fine, and so is reading it if the pixels are still right. An
            // exception from the cache would fail the test as well.
            Assert.True(!isRead || cachedPixels.AsSpan().SequenceEqual(pixels), "The cache has returned wrong pixels.");
        }
    }

    (PixelCache Cache, Raster Raster, byte[] Pixels) CacheRedSquare()
    {
        var cache = new PixelCache(rootFolder, "build");
        Raster raster = CreateRaster(RedSquare, RedSquareSize);
        byte[] pixels = new byte[Rasterizer.GetByteCount(raster)];
        Rasterizer.Rasterize(raster, pixels);
        cache.Write(raster, pixels);
        return (cache, raster, pixels);
    }
}
