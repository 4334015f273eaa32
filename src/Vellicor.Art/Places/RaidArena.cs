/*
 * Paints the raid arena in layers, each over the one before. The canvas is filled with the dark
 * colour, which stays visible in the joints between the flagstones. The seal goes over the stones,
 * and a radial gradient finally darkens both towards the edges, so the order of calls in Draw
 * matters.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The arena of the raids, seen from above: worn flagstones, an old seal in the middle, and darkness around it.</summary>
static class RaidArena
{
    const float Width = 1000f, Height = 1088f;

    static readonly SKColor darkness = Color.FromHex("2A2030");
    static readonly SKColor stone = Color.FromHex("6E5C62");
    static readonly SKColor lightStone = Color.FromHex("8E7A74");
    static readonly SKColor sealColor = Color.FromHex("D08A4A");

    public static Picture Picture { get; } = new(new SKRect(0f, 0f, Width, Height), Draw);

    static void Draw(SKCanvas canvas)
    {
        canvas.Clear(darkness);
        DrawFlagstones(canvas);
        DrawSeal(canvas);
        DrawDarkEdges(canvas);
    }

    static void DrawFlagstones(SKCanvas canvas)
    {
        const float stoneWidth = 66f, stoneHeight = 44f, joint = 1.5f, cornerRadius = 6f;
        // The fixed seed text gives the same stones at each drawing; adding or reordering random
        // calls changes the pattern.
        var random = new SeededRandom("arena of the raid");
        using var paint = new SKPaint { IsAntialias = true };
        // Rows and stones may run past the picture: 25 rows of 44 reach 1100, beyond the height of
        // 1088.
        for (int row = 0; row * stoneHeight < Height; row++)
        {
            float y = row * stoneHeight;
            bool isShiftedRow = row % 2 == 1;
            // Odd rows start half a stone further left, at -33, so that their joints are offset
            // without a gap at the edge.
            float firstX = isShiftedRow ? -stoneWidth / 2f : 0f;
            for (float x = firstX; x < Width; x += stoneWidth)
            {
                SKColor tint = random.NextBool(0.5f) ? lightStone : darkness;
                paint.Color = Color.Mix(stone, tint, random.NextFloat(0f, 0.28f));
                var area = new SKRect(x + joint, y + joint, x + stoneWidth - joint, (row + 1) * stoneHeight - joint);
                canvas.DrawRoundRect(area, cornerRadius, cornerRadius, paint);
            }
        }
    }

    /// <summary>Draws two circles around a star with eight points. The circles are flat ovals, because the ground is seen at an angle.</summary>
    static void DrawSeal(SKCanvas canvas)
    {
        const float outerRadius = 250f, innerRadius = 220f;
        const int pointCount = 8, pointsToNextCorner = 3;
        using var stroke = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 7f, Color = sealColor.WithOpacity(0.45f) };
        canvas.Save();
        canvas.Translate(Width / 2f, Height / 2f);
        // Scaling after the move to the centre keeps the seal centred; it also flattens the
        // strokes.
        canvas.Scale(1f, 0.66f);
        canvas.DrawCircle(0f, 0f, outerRadius, stroke);
        canvas.DrawCircle(0f, 0f, innerRadius, stroke);
        // Steps of 3 among 8 points visit each one: 0, 3, 6, 1, 4, 7, 2, 5. Indexes above 7 need
        // no wrapping, because the angle repeats after a full turn.
        for (int i = 0; i < pointCount; i++)
            canvas.DrawLine(GetStarPoint(i), GetStarPoint(i + pointsToNextCorner), stroke);
        canvas.Restore();

        static SKPoint GetStarPoint(int index)
        {
            float angle = index * MathF.Tau / pointCount;
            return new SKPoint(innerRadius * MathF.Cos(angle), innerRadius * MathF.Sin(angle));
        }
    }

    /// <summary>
    /// The radius is about 675, so the middle of a side edge, 500 away, lies at 0.74 of the
    /// gradient.
    /// </summary>
    static void DrawDarkEdges(SKCanvas canvas)
    {
        using SKShader shader = Pen.CreateRadialGradient(new(Width / 2f, Height / 2f), Height * 0.62f,
            (0f, darkness.WithOpacity(0f)), (0.55f, darkness.WithOpacity(0.25f)), (1f, darkness.WithOpacity(0.95f)));
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0f, 0f, Width, Height, paint);
    }
}
