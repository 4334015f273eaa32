using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The raid's arena from above: worn flags round an old seal, and rocks where it ends.</summary>
static class RaidArena
{
    const float Width = 1000f, Height = 1088f, FlagWidth = 66f, FlagHeight = 44f;

    static readonly SKColor dark = SKColor.Parse("2A2030"), flag = SKColor.Parse("6E5C62"), light = SKColor.Parse("8E7A74"), seal = SKColor.Parse("D08A4A");

    public static Picture Picture { get; } = new(new SKRect(0f, 0f, Width, Height), Draw);

    static void Draw(SKCanvas canvas)
    {
        canvas.Clear(dark);
        var random = new SeededRandom("arena of the raid");
        using var paint = new SKPaint { IsAntialias = true };
        for (int row = 0; row * FlagHeight < Height; row++)
            for (float x = row % 2 * -FlagWidth / 2f; x < Width; x += FlagWidth)
            {
                paint.Color = Color.Mix(flag, random.NextBool(0.5f) ? light : dark, random.NextFloat(0f, 0.28f));
                canvas.DrawRoundRect(new SKRect(x + 1.5f, row * FlagHeight + 1.5f, x + FlagWidth - 1.5f, (row + 1) * FlagHeight - 1.5f), 6f, 6f, paint);
            }
        DrawSeal(canvas);
        DrawShade(canvas);
    }

    static void DrawSeal(SKCanvas canvas)
    {
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 7f, Color = seal.WithOpacity(0.45f) };
        canvas.Save();
        canvas.Translate(Width / 2f, Height / 2f);
        canvas.Scale(1f, 0.66f);
        canvas.DrawCircle(0f, 0f, 250f, line);
        canvas.DrawCircle(0f, 0f, 220f, line);
        const int points = 8, step = 3;
        for (int i = 0; i < points; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / points);
            var (sin2, cos2) = MathF.SinCos((i + step) * MathF.Tau / points);
            canvas.DrawLine(220f * cos, 220f * sin, 220f * cos2, 220f * sin2, line);
        }
        canvas.Restore();
    }

    /// <summary>Bright in the middle, lost in the dark at the edges.</summary>
    static void DrawShade(SKCanvas canvas)
    {
        using SKShader night = Pen.CreateRadialGradient(new(Width / 2f, Height / 2f), Height * 0.62f, (0f, dark.WithOpacity(0f)), (0.55f, dark.WithOpacity(0.25f)), (1f, dark.WithOpacity(0.95f)));
        using var shade = new SKPaint { Shader = night };
        canvas.DrawRect(0f, 0f, Width, Height, shade);
    }
}
