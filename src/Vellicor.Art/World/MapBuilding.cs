namespace Vellicor.Art;

/// <summary>A building at its position on the map.</summary>
/// <param name="X">The middle of the building's foot, from the left edge of its page.</param>
/// <param name="Y">The building's foot, from the top of its page.</param>
/// <param name="HasSidePath">Whether a side path leads from the building to the main path.</param>
readonly record struct MapBuilding(Building Building, float X, float Y, bool HasSidePath = true);
