using SkiaSharp;

namespace Vellicor.Art.Tests;

public sealed class UnitPictureTests
{
    const float PixelsPerUnit = 0.5f;

    [Fact]
    public void Every_unit_is_drawn_within_its_bounds_in_every_clip()
    {
        string[] frames = ["idle/0", "walk/2", "attack/4"];
        IEnumerable<string> units = UnitLooks.Names.Select(unit => $"Unit/{unit}");
        IEnumerable<string> villagers = UnitLooks.VillagerNames.Select(villager => $"Villager/{villager}");
        IEnumerable<string> pictures = units.Concat(villagers).SelectMany(unit => frames.Select(frame => $"{unit}/{frame}"));
        string[] wrongPictures = [.. pictures.AsParallel().Where(name => !FillsItsBounds(name)).Order()];
        Assert.Equal([], wrongPictures);
        Assert.All(UnitLooks.Names, unit => Assert.NotNull(PictureBook.Find($"Portrait/{unit}")));
    }

    [Fact]
    public void No_unit_looks_like_another()
    {
        const double minDifference = 2.2;    // mean difference of a colour channel; the same unit in another shade stays below
        (string Name, byte[] Pixels)[] units = [.. UnitLooks.Names.AsParallel().AsOrdered().Select(unit => (unit, DrawThumbnail(unit)))];
        var twins = new List<string>();
        for (int i = 0; i < units.Length; i++)
            for (int j = 0; j < i; j++)
                if (GetMeanDifference(units[i].Pixels, units[j].Pixels) < minDifference)
                    twins.Add($"{units[j].Name} and {units[i].Name}");
        Assert.Equal([], twins);
    }

    [Theory]
    [InlineData("Unit/Champion/attack/4")]
    [InlineData("Unit/Thunderbird/walk/3")]
    [InlineData("Portrait/GrandKnight")]
    public void A_picture_is_the_same_on_every_thread(string name)
    {
        byte[][] drawings = [.. Enumerable.Range(0, 6).AsParallel().Select(_ => Draw(PictureBook.Find(name)!, margin: 0))];
        Assert.All(drawings, pixels => Assert.Equal(drawings[0], pixels));
    }

    [Fact]
    public void A_hero_stands_on_the_ground()
    {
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

    /// <summary>Whether the picture exists, covers more than an eighth of its bounds, and leaves the margin around them empty.</summary>
    static bool FillsItsBounds(string name)
    {
        const int margin = 8;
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
                byte alpha = pixels[(y * fullWidth + x) * 4 + 3];
                if (alpha <= minAlpha)
                    continue;
                // A soft edge may reach one pixel beyond the bounds.
                bool isWithinBounds = x >= margin - 1 && x <= margin + width && y >= margin - 1 && y <= margin + height;
                if (!isWithinBounds)
                    return false;
                visiblePixels++;
            }
        return visiblePixels > width * height / 8;
    }

    static int GetWidth(Picture picture) => (int)MathF.Ceiling(picture.Bounds.Width * PixelsPerUnit);

    static int GetHeight(Picture picture) => (int)MathF.Ceiling(picture.Bounds.Height * PixelsPerUnit);

    /// <param name="margin">Pixels around the bounds of the picture.</param>
    static byte[] Draw(Picture picture, int margin) =>
        Draw(GetWidth(picture) + 2 * margin, GetHeight(picture) + 2 * margin, SKColors.Transparent, canvas =>
        {
            canvas.Translate(margin, margin);
            canvas.Scale(PixelsPerUnit);
            canvas.Translate(-picture.Bounds.Left, -picture.Bounds.Top);
            picture.Draw(canvas);
        });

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
        return pixels.GetPixelSpan().ToArray();
    }

    static double GetMeanDifference(byte[] first, byte[] second)
    {
        long sum = 0;
        for (int i = 0; i < first.Length; i++)
            sum += Math.Abs(first[i] - second[i]);
        return sum / (double)first.Length;
    }
}
