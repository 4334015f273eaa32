namespace Vellicor.Art;

/// <summary>Objects of one kind that stand side by side along the whole landscape.</summary>
/// <param name="Seed">Seed of the random sources that vary the objects.</param>
/// <param name="GetObject">Returns the kind of object that stands in this row of a scenery.</param>
/// <param name="Distance">Distance between two possible positions.</param>
/// <param name="MinFoot">The smallest y coordinate at which an object stands.</param>
/// <param name="Depth">The largest distance by which an object stands below <paramref name="MinFoot"/>, and therefore nearer to the viewer.</param>
sealed record ObjectRow(int Seed, Func<Scenery, SceneryObject> GetObject, float Distance,
    float MinFoot, float Depth, float MinScale, float MaxScale);
