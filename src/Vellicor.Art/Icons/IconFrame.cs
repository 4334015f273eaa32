using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The square that icons of items, skills, goods and the interface fill. Its middle is the origin of the picture.</summary>
static class IconFrame
{
    public const float HalfSize = 32f;
    public const float Size = 2f * HalfSize;

    public static readonly SKRect Bounds = new(-HalfSize, -HalfSize, HalfSize, HalfSize);
}
