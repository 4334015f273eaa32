namespace Vellicor.Art;

/// <summary>A kind of building on the map.</summary>
/// <param name="ClearRadius">No plants grow within this distance of the building.</param>
/// <param name="Width">Width of the area that can be touched. It covers the whole picture except for flags and chimneys.</param>
/// <param name="Height">Height of the area that can be touched.</param>
/// <param name="Draw">
/// Draws the building with the middle of its foot at the origin. The last argument is the building's index among those of its kind in the region,
/// so that each can look different.
/// </param>
sealed record Building(string Name, float ClearRadius, float Width, float Height, Action<Pen, StoneColors, int> Draw);
