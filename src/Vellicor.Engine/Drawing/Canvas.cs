namespace Vellicor.Engine;

/// <summary>The area in which all screens are laid out. The window scales it to its own size and always shows all of it.</summary>
public static class Canvas
{
    public const float Width = 720f;
    public const float Height = 1280f;
}
