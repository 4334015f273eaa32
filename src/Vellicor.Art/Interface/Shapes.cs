using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Shapes that icons, marks and effects share.</summary>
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

    public static SKPath Moved(this SKPath shape, float x, float y)
    {
        var moved = new SKPath();
        shape.Transform(SKMatrix.CreateTranslation(x, y), moved);
        return moved;
    }
}
