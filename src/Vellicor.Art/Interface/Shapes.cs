using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Regular shapes round the origin, for icons, marks and effects.</summary>
static class Shapes
{
    /// <summary>A star with its first point up. The inner corners lie at a share of the radius.</summary>
    public static SKPath Star(float radius, float inner, int points = 5)
    {
        var corners = new SKPoint[points * 2];
        for (int i = 0; i < corners.Length; i++)
        {
            float angle = MathF.PI * i / points, reach = i % 2 == 0 ? radius : radius * inner;
            corners[i] = new SKPoint(MathF.Sin(angle) * reach, -MathF.Cos(angle) * reach);
        }
        using var path = new SKPathBuilder();
        path.AddPoly(corners, close: true);
        return path.Detach();
    }

    public static SKPath Disc(float x, float y, float radius)
    {
        using var path = new SKPathBuilder();
        path.AddCircle(x, y, radius);
        return path.Detach();
    }

    public static SKPath Moved(this SKPath shape, float x, float y)
    {
        var moved = new SKPath();
        shape.Transform(SKMatrix.CreateTranslation(x, y), moved);
        return moved;
    }

    public static SKPath Round(SKRect box, float radius)
    {
        using var path = new SKPathBuilder();
        path.AddRoundRect(new SKRoundRect(box, radius));
        return path.Detach();
    }
}
