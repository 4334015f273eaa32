namespace Vellicor.Engine;

/// <summary>The size for which all screens are laid out. A window of any size shows it whole.</summary>
public static class Canvas
{
    public const float Width = 720f, Height = 1280f;
}
