namespace Vellicor.Art;

/// <summary>A mark of the walk grid: '2' production object, '3' dungeon, '4' worker's spot.</summary>
readonly record struct MapSpot(char Kind, float X, float Y, string Name, bool HasTrail = false);
