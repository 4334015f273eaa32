namespace Vellicor.Art;

/// <summary>Something to see or to visit. (X, Y) is the middle of its foot, on its page.</summary>
readonly record struct MapBuilding(Building Building, float X, float Y, bool HasTrail = true);
