namespace Vellicor.Art;

/// <summary>Objects of one kind that stand side by side along the whole landscape.</summary>
/// <param name="Seed">Chooses the random details of the row.</param>
/// <param name="GetObject">What stands in this row of a scenery.</param>
/// <param name="Distance">Distance between two possible positions.</param>
/// <param name="MinFoot">The smallest height, measured from the top of the picture, at which an object stands.</param>
/// <param name="Depth">The largest distance by which an object stands in front of that height.</param>
sealed record ObjectRow(int Seed, Func<Scenery, SceneryObject> GetObject, float Distance,
    float MinFoot, float Depth, float MinScale, float MaxScale);
