namespace Vellicor.Art;

/// <summary>Something built that stands on a map page.</summary>
/// <param name="ClearRadius">Free ground around it: nothing grows nearer than this.</param>
/// <param name="Width">With the height: where it is drawn, but for flags and chimneys, and where a touch counts.</param>
/// <param name="Draw">Draws it standing on (0, 0). The number tells those of one kind in a region apart.</param>
sealed record Building(string Name, float ClearRadius, float Width, float Height, Action<Pen, StoneColors, int> Draw);
