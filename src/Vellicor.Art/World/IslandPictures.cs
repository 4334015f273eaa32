/*
 * Builds a table of named pictures once, when the class is first used, and Find then looks them
 * up, giving null for an unknown name. Islands and ProductionObjects do the drawing, while this
 * class pairs each drawing with its bounds and name.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The pictures that stand on the map as objects of their own: the islands, the production boxes and the worker base.</summary>
static class IslandPictures
{
    const int MaxStacks = 4;

    static readonly SKRect boxBounds = new(-15f, -15f, 15f, 15f);
    static readonly SKRect workerBaseBounds = new(-48.5f, -31f, 48.5f, 31f);

    /// <summary>
    /// Must stay below the two bounds, which CreatePictures reads; declared earlier, it would see
    /// them as empty rectangles.
    /// </summary>
    static readonly Dictionary<string, Picture> pictures = CreatePictures();

    [Pictures("Island")]
    public static Picture? Find(string name) => pictures.GetValueOrDefault(name);

    static Dictionary<string, Picture> CreatePictures()
    {
        var created = new Dictionary<string, Picture>();
        foreach (int island in Enumerable.Range(0, Islands.Count))
            created.Add(Islands.GetName(island), new Picture(Islands.Bounds, Pen.CreateDrawing(pen => Islands.Draw(pen, island))));
        // Each kind gets five pictures, from "_00" for an empty box to "_04". Add throws if two
        // names are equal.
        foreach (var (name, drawStack) in ProductionObjects.BoxKinds)
            foreach (int stackCount in Enumerable.Range(0, MaxStacks + 1))
                created.Add($"{name}_0{stackCount}", new Picture(boxBounds, Pen.CreateDrawing(pen => ProductionObjects.DrawBox(pen, drawStack, stackCount))));
        created.Add("worker_base", new Picture(workerBaseBounds, Pen.CreateDrawing(ProductionObjects.DrawWorkerBase)));
        return created;
    }
}
