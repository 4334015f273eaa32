namespace Vellicor.Art;

/// <summary>A building at its position on the map.</summary>
/// <param name="X">The middle of the building's foot, from the left edge of its page.</param>
/// <param name="Y">The building's foot, from the top of its page.</param>
/// <param name="HasSideRoad">Whether a side road leads from the building to the main road.</param>
readonly record struct MapBuilding(Building Building, float X, float Y, bool HasSideRoad = true);
