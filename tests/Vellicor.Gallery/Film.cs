using System.Globalization;
using SkiaSharp;
using Vellicor.Desktop;

namespace Vellicor.Gallery;

/// <summary>Cuts a scene that goes on into pictures on one sheet, so that movements can be judged on paper.</summary>
static class Film
{
    const float Frame = 1f / 60f;
    const int Columns = 5, Width = 360;

    /// <summary>How much of the screen is seen: the battle, or all of it.</summary>
    const int BattleHeight = 286, WholeHeight = 640;

    public static void Save(ProgramWindow window, string file, string name, float seconds, float interval, bool isWhole)
    {
        using World world = Gallery.Open(name, window.Show);
        int count = (int)(seconds / interval), height = isWhole ? WholeHeight : BattleHeight;
        using SKSurface sheet = SKSurface.Create(new SKImageInfo(Columns * Width, (count + Columns - 1) / Columns * height));
        using var font = new SKFont { Size = 14f };
        using var ink = new SKPaint { Color = SKColors.White };
        string still = file + ".still";
        for (int i = 0; i < count; i++)
        {
            for (float time = 0f; time < interval - Frame / 2f; time += Frame)
                world.Step(Frame);
            window.SavePicture(still, Width, WholeHeight).GetAwaiter().GetResult();
            int x = i % Columns * Width, y = i / Columns * height;
            using SKImage picture = SKImage.FromEncodedData(still);
            sheet.Canvas.DrawImage(picture, SKRect.Create(Width, height), SKRect.Create(x, y, Width, height), new SKSamplingOptions(SKFilterMode.Linear));
            sheet.Canvas.DrawText(((i + 1) * interval).ToString("0.00", CultureInfo.InvariantCulture), x + 6f, y + height - 6f, SKTextAlign.Left, font, ink);
        }
        File.Delete(still);
        using SKImage whole = sheet.Snapshot();
        using SKData packed = whole.Encode(SKEncodedImageFormat.Png, 100);
        using FileStream stream = File.Create(file);
        packed.SaveTo(stream);
    }
}
