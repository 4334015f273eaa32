using System.Globalization;
using SkiaSharp;
using Vellicor.Desktop;

namespace Vellicor.Gallery;

/// <summary>Saves a moving scene as a sheet of pictures that were taken one after the other. Each picture shows its time in seconds.</summary>
static class Film
{
    const float FrameTime = 1f / 60f;
    const int Columns = 5;

    // Sizes in pixels.
    const int PictureWidth = 360;
    const int ScreenHeight = 640;
    const int BattleHeight = 286;
    const float TextMargin = 6f;

    /// <param name="interval">Seconds between two pictures.</param>
    /// <param name="isWhole">Whether the pictures show the whole screen. Otherwise they show only the battle, at the top.</param>
    public static void Save(ProgramWindow window, string file, string name, float seconds, float interval, bool isWhole)
    {
        using World world = Gallery.Open(name, window.Show);
        int pictureCount = (int)(seconds / interval);
        int pictureHeight = isWhole ? ScreenHeight : BattleHeight;
        int rows = (pictureCount + Columns - 1) / Columns;
        using SKSurface sheet = SKSurface.Create(new SKImageInfo(Columns * PictureWidth, rows * pictureHeight));
        using var font = new SKFont { Size = 14f };
        using var textPaint = new SKPaint { Color = SKColors.White };

        string temporaryFile = file + ".still";
        for (int i = 0; i < pictureCount; i++)
        {
            for (float elapsed = 0f; elapsed < interval - FrameTime / 2f; elapsed += FrameTime)
                world.Step(FrameTime);
            window.SavePicture(temporaryFile, PictureWidth, ScreenHeight).GetAwaiter().GetResult();

            int x = i % Columns * PictureWidth;
            int y = i / Columns * pictureHeight;
            using SKImage picture = SKImage.FromEncodedData(temporaryFile);
            SKRect visiblePart = SKRect.Create(PictureWidth, pictureHeight);
            SKRect box = SKRect.Create(x, y, PictureWidth, pictureHeight);
            sheet.Canvas.DrawImage(picture, visiblePart, box, new SKSamplingOptions(SKFilterMode.Linear));

            string time = ((i + 1) * interval).ToString("0.00", CultureInfo.InvariantCulture);
            sheet.Canvas.DrawText(time, x + TextMargin, y + pictureHeight - TextMargin, SKTextAlign.Left, font, textPaint);
        }
        File.Delete(temporaryFile);
        SaveSheet(sheet, file);
    }

    static void SaveSheet(SKSurface sheet, string file)
    {
        using SKImage image = sheet.Snapshot();
        using SKData png = image.Encode(SKEncodedImageFormat.Png, quality: 100);
        using FileStream stream = File.Create(file);
        png.SaveTo(stream);
    }
}
