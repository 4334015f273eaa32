using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The sprites that stand on the map: islands, and the production objects with 0 to 4 stacks.</summary>
static class IslandPictures
{
    static readonly SKRect box = new(-15f, -15f, 15f, 15f), shed = new(-48.5f, -31f, 48.5f, 31f);

    static readonly Dictionary<string, Picture> pictures = new(
        Enumerable.Range(0, Islands.Count).Select(i => CreateEntry(Islands.GetName(i), Islands.Bounds, pen => Islands.Draw(pen, i)))
        .Concat(from kind in ProductionObjects.Kinds
                from filled in Enumerable.Range(0, 5)
                select CreateEntry($"{kind.Name}_0{filled}", box, pen => ProductionObjects.DrawBox(pen, kind.Fill, filled)))
        .Append(CreateEntry("worker_base", shed, ProductionObjects.DrawWorkerBase)));

    [Pictures("Island")]
    public static Picture? Find(string name) => pictures.GetValueOrDefault(name);

    static KeyValuePair<string, Picture> CreateEntry(string name, SKRect bounds, Action<Pen> draw) => new(name, new Picture(bounds, Pen.CreateDrawing(draw)));
}
