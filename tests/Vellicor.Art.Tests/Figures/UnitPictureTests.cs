/*
 * Checks the figures of units and villagers that PictureBook finds by names such as
 * "Unit/Champion/idle/0". Some tests render pictures into raw RGBA bytes through Draw and judge
 * those: IsWhole looks for ink outside the bounds, and Difference compares the thumbnails of two
 * units. The others look only at the bounds, or at whether a name is found.
 */
using SkiaSharp;
using Xunit;

namespace Vellicor.Art.Tests;

public sealed class UnitPictureTests
{
    const int Around = 8;    // pixels of air around the bounds, in which nothing may appear

    [Fact]
    public void Every_unit_is_drawn_within_its_bounds_in_every_clip()
    {
        string[] frames = ["idle/0", "walk/2", "attack/4"];
        IEnumerable<string> figures = UnitLooks.Names.Select(unit => $"Unit/{unit}").Concat(UnitLooks.VillagerNames.Select(villager => $"Villager/{villager}"));
        string[] wrong = [.. figures.AsParallel().SelectMany(figure => frames.Select(frame => $"{figure}/{frame}")).Where(name => !IsWhole(name)).Order()];
        Assert.Equal([], wrong);
        Assert.All(UnitLooks.Names, unit => Assert.NotNull(PictureBook.Find($"Portrait/{unit}")));
    }

    [Fact]
    public void No_unit_looks_like_another()
    {
        const double least = 2.2;    // mean difference of a colour channel; the same figure in another shade stays below
        (string Name, byte[] Pixels)[] units = [.. UnitLooks.Names.AsParallel().AsOrdered().Select(unit => (unit, Thumbnail(unit)))];
        var twins = new List<string>();
        for (int i = 0; i < units.Length; i++)
            for (int j = 0; j < i; j++)
                if (Difference(units[i].Pixels, units[j].Pixels) < least)
                    twins.Add($"{units[j].Name} and {units[i].Name}");
        Assert.Equal([], twins);
    }

    [Theory]
    [InlineData("Unit/Champion/attack/4")]
    [InlineData("Unit/Thunderbird/walk/3")]
    [InlineData("Portrait/GrandKnight")]
    public void A_picture_is_the_same_on_every_thread(string name)
    {
        byte[][] drawn = [.. Enumerable.Range(0, 6).AsParallel().Select(_ => Pixels(PictureBook.Find(name)!, 0))];
        Assert.All(drawn, pixels => Assert.Equal(drawn[0], pixels));
    }

    [Fact]
    public void A_hero_stands_on_the_ground()
    {
        // The origin is the spot on the ground and y grows downwards, so a figure may reach at
        // most 8 units below it.
        SKRect bounds = PictureBook.Find("Unit/Champion/idle/0")!.Bounds;
        Assert.InRange(bounds.Bottom, 0f, 8f);
        Assert.InRange(bounds.Height, 115f, 145f);
        Assert.True(bounds.Left < 0f && bounds.Right > 0f);
    }

    [Theory]
    [InlineData("Unit/HeroAssassinStart/idle/0")]
    [InlineData("Unit/Champion/idle/8")]
    [InlineData("Unit/Champion/dance/0")]
    [InlineData("Unit/Champion")]
    [InlineData("Portrait/Nobody")]
    public void Unknown_names_have_no_picture(string name) => Assert.Null(PictureBook.Find(name));

    /// <summary>
    /// False if the picture is missing, has ink beyond its bounds, or covers no more than an eighth
    /// of their area, as an empty one would.
    /// </summary>
    static bool IsWhole(string name)
    {
        if (PictureBook.Find(name) is not { } picture)
            return false;
        int width = Width(picture), height = Height(picture), inside = 0;
        byte[] pixels = Pixels(picture, Around);
        for (int y = 0; y < height + 2 * Around; y++)
            for (int x = 0; x < width + 2 * Around; x++)
            {
                bool isVisible = pixels[(y * (width + 2 * Around) + x) * 4 + 3] > 40;
                // One pixel of tolerance on each side allows for smoothed edges: a picture 50
                // pixels wide fills columns 8 to 57, and 7 to 58 are accepted.
                bool isInside = x >= Around - 1 && x <= Around + width && y >= Around - 1 && y <= Around + height;
                if (isVisible && !isInside)
                    return false;
                inside += isVisible ? 1 : 0;
            }
        return inside > width * height / 8;
    }

    const float Sharpness = 0.5f;

    static int Width(Picture picture) => (int)MathF.Ceiling(picture.Bounds.Width * Sharpness);
    static int Height(Picture picture) => (int)MathF.Ceiling(picture.Bounds.Height * Sharpness);

    static byte[] Pixels(Picture picture, int around) => Draw(Width(picture) + 2 * around, Height(picture) + 2 * around, SKColors.Transparent, canvas =>
    {
        // The canvas applies these steps to a point from the last to the first: the bounds' corner
        // moves to the origin, is scaled, and then shifted by the margin.
        canvas.Translate(around, around);
        canvas.Scale(Sharpness);
        canvas.Translate(-picture.Bounds.Left, -picture.Bounds.Top);
        picture.Draw(canvas);
    });

    static byte[] Thumbnail(string unit) => Draw(40, 40, SKColors.Gray, canvas =>
    {
        // The same origin and scale for each unit let size and stance count as differences too.
        canvas.Translate(20f, 36f);
        canvas.Scale(0.2f);
        PictureBook.Find($"Unit/{unit}/idle/0")!.Draw(canvas);
    });

    static byte[] Draw(int width, int height, SKColor ground, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(ground);
        draw(surface.Canvas);
        using SKPixmap pixels = surface.PeekPixels();
        // The span points into the surface's memory, so it must be copied before the surface is
        // disposed.
        return pixels.GetPixelSpan().ToArray();
    }

    /// <summary>
    /// Both arrays must have the same length. Alpha counts as a channel: where it is equal, a
    /// difference of 4 in red, green and blue gives a mean of 3.
    /// </summary>
    static double Difference(byte[] a, byte[] b)
    {
        long sum = 0;
        for (int i = 0; i < a.Length; i++)
            sum += Math.Abs(a[i] - b[i]);
        return sum / (double)a.Length;
    }
}
