/*
 * Looks up pictures of units, villagers and portraits by name in PictureBook and checks their
 * bounds, their pixels and which names exist. Tests that need pixels go through Draw, which
 * renders at half size around the picture's bounds, or DrawThumbnail, which renders at a fixed
 * size around the point (0, 0). Both use the same helper, which returns raw RGBA bytes. Many
 * pictures are drawn in parallel, so drawing must not depend on state that threads change for each
 * other.
 */
using SkiaSharp;

namespace Vellicor.Art.Tests;

public sealed class UnitPictureTests
{
    /// <summary>
    /// Sizes and drawing both use this scale, so that the bounds exactly match the canvas inside
    /// its margin. 130 units become 65 pixels.
    /// </summary>
    const float PixelsPerUnit = 0.5f;

    /// <summary>What lies outside the bounds would be cut off in the game.</summary>
    [Theory]
    [InlineData("idle/0")]
    [InlineData("walk/2")]
    [InlineData("attack/4")]
    public void Each_unit_and_villager_is_drawn_within_the_bounds_of_its_picture(string clipAndFrame)
    {
        IEnumerable<string> units = UnitLooks.Names.Select(unit => $"Unit/{unit}");
        IEnumerable<string> villagers = UnitLooks.VillagerNames.Select(villager => $"Villager/{villager}");
        IEnumerable<string> pictures = units.Concat(villagers).Select(figure => $"{figure}/{clipAndFrame}");

        // The query runs only when the assertion enumerates it, and a failure then shows the names
        // of the wrong pictures.
        IEnumerable<string> wrongPictures = pictures.AsParallel().Where(picture => !FillsItsBounds(picture));

        Assert.Empty(wrongPictures);
    }

    [Fact]
    public void Each_unit_has_a_portrait() => Assert.All(UnitLooks.Names, unit => Assert.NotNull(PictureBook.Find($"Portrait/{unit}")));

    [Fact]
    public void No_two_units_look_alike()
    {
        string[] units = [.. UnitLooks.Names];
        // AsOrdered keeps each picture at the index of its unit. Without it, the names of the
        // twins could be wrong.
        byte[][] pictures = [.. units.AsParallel().AsOrdered().Select(DrawThumbnail)];

        // The second index stays below the first, so each pair is compared once and no unit with
        // itself: three units give (1, 0), (2, 0) and (2, 1).
        IEnumerable<string> twins =
            from first in Enumerable.Range(0, units.Length)
            from second in Enumerable.Range(0, first)
            where LookAlike(pictures[first], pictures[second])
            select $"{units[first]} and {units[second]}";

        Assert.Empty(twins);
    }

    [Theory]
    [InlineData("Unit/Champion/attack/4")]
    [InlineData("Unit/Thunderbird/walk/3")]
    [InlineData("Portrait/GrandKnight")]
    public void A_picture_that_several_threads_draw_at_once_looks_the_same_each_time(string name)
    {
        // Each of the six drawings looks up the picture itself, so that the lookup is also
        // exercised by several threads.
        byte[][] drawings = [.. Enumerable.Range(0, 6).AsParallel().Select(_ => Draw(PictureBook.Find(name)!, margin: 0))];

        Assert.All(drawings, pixels => Assert.Equal(drawings[0], pixels));
    }

    /// <summary>The game places a unit's picture by the point (0, 0), on which it stands. Downwards, coordinates grow.</summary>
    [Fact]
    public void A_hero_stands_on_the_point_at_which_the_game_places_him()
    {
        SKRect bounds = PictureBook.Find("Unit/Champion/idle/0")!.Bounds;

        const float depthOfFeet = 8f;
        // The lower edge may lie up to 8 units below the point on which he stands, but not above
        // it.
        Assert.InRange(bounds.Bottom, 0f, depthOfFeet);
        Assert.InRange(0f, bounds.Left, bounds.Right);
    }

    [Fact]
    public void A_hero_is_about_130_units_tall()
    {
        SKRect bounds = PictureBook.Find("Unit/Champion/idle/0")!.Bounds;

        Assert.Equal(130f, bounds.Height, tolerance: 15f);
    }

    [Theory]
    [InlineData("Unit/HeroAssassinStart/idle/0")]    // no such unit
    [InlineData("Unit/Champion/idle/8")]             // no such frame
    [InlineData("Unit/Champion/dance/0")]            // no such clip
    [InlineData("Unit/Champion")]
    [InlineData("Portrait/Nobody")]
    public void There_is_no_picture_for_an_unknown_name(string name) => Assert.Null(PictureBook.Find(name));

    /// <summary>Whether the picture exists, covers more than an eighth of its bounds, and leaves the margin around them empty.</summary>
    static bool FillsItsBounds(string name)
    {
        // The canvas is larger than the bounds by this many pixels on each side. Otherwise,
        // whatever sticks out would be cut off and remain unnoticed.
        const int margin = 8;
        // Fainter pixels count as empty: they neither violate the bounds nor help to cover them.
        const byte minAlpha = 40;
        Picture? picture = PictureBook.Find(name);
        if (picture is null)
            return false;

        int width = GetWidth(picture);
        int height = GetHeight(picture);
        int fullWidth = width + 2 * margin;
        int fullHeight = height + 2 * margin;
        byte[] pixels = Draw(picture, margin);
        int visiblePixels = 0;
        for (int y = 0; y < fullHeight; y++)
            for (int x = 0; x < fullWidth; x++)
            {
                // Pixels lie row by row with four bytes each, and alpha is the fourth. In a row of
                // 66 pixels, the pixel x = 2, y = 1 has its alpha at (66 + 2) * 4 + 3 = 275.
                byte alpha = pixels[(y * fullWidth + x) * 4 + 3];
                if (alpha <= minAlpha)
                    continue;
                // A soft edge may reach one pixel beyond the bounds.
                bool isWithinBounds = x >= margin - 1 && x <= margin + width && y >= margin - 1 && y <= margin + height;
                if (!isWithinBounds)
                    return false;
                visiblePixels++;
            }
        // This catches pictures that are empty or nearly so. Of 50 × 65 pixels, at least 407 must
        // be visible.
        return visiblePixels > width * height / 8;
    }

    /// <summary>
    /// Rounds up, so that a partly covered last pixel still has room: 101 units need 51 pixels.
    /// </summary>
    static int GetWidth(Picture picture) => (int)MathF.Ceiling(picture.Bounds.Width * PixelsPerUnit);

    static int GetHeight(Picture picture) => (int)MathF.Ceiling(picture.Bounds.Height * PixelsPerUnit);

    /// <param name="margin">Pixels around the bounds of the picture.</param>
    static byte[] Draw(Picture picture, int margin) =>
        Draw(GetWidth(picture) + 2 * margin, GetHeight(picture) + 2 * margin, SKColors.Transparent, canvas =>
        {
            // The canvas applies these steps to a point in reverse order: the corner of the bounds
            // moves to 0, then the scale applies, then the margin is added. If the left edge is at
            // -40, x = 0 becomes 40, then 20, then 28.
            canvas.Translate(margin, margin);
            canvas.Scale(PixelsPerUnit);
            canvas.Translate(-picture.Bounds.Left, -picture.Bounds.Top);
            picture.Draw(canvas);
        });

    /// <summary>
    /// All thumbnails have the same size, scale and standing point, which LookAlike needs to
    /// compare them byte by byte. A figure of 130 units is 26 pixels tall here and stands 4 pixels
    /// above the lower edge.
    /// </summary>
    static byte[] DrawThumbnail(string unit) => Draw(40, 40, SKColors.Gray, canvas =>
    {
        canvas.Translate(20f, 36f);
        canvas.Scale(0.2f);
        PictureBook.Find($"Unit/{unit}/idle/0")!.Draw(canvas);
    });

    /// <summary>Draws on a new canvas and returns its pixels, four bytes each.</summary>
    static byte[] Draw(int width, int height, SKColor background, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(background);
        draw(surface.Canvas);
        using SKPixmap pixels = surface.PeekPixels();
        // The span points to memory of the surface, which is released on return, so the pixels
        // must be copied first.
        return pixels.GetPixelSpan().ToArray();
    }

    /// <summary>Whether the colour channels of two pictures hardly differ on average. This also holds for the same unit in another shade.</summary>
    static bool LookAlike(byte[] firstPixels, byte[] secondPixels)
    {
        // The mean is taken over all bytes. A thumbnail has 40 * 40 * 4 = 6400 of them, so two
        // units are twins if their differences add up to less than 14080.
        const double minDifference = 2.2;
        long sum = 0;
        for (int i = 0; i < firstPixels.Length; i++)
            sum += Math.Abs(firstPixels[i] - secondPixels[i]);
        return sum / (double)firstPixels.Length < minDifference;
    }
}
