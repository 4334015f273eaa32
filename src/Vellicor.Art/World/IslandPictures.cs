using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The sprites that stand on the map: islands, and the production objects with 0 to 4 stacks.</summary>
static class IslandPictures
{
    static readonly SKRect box = new(-15f, -15f, 15f, 15f), shed = new(-48.5f, -31f, 48.5f, 31f);

    static readonly Dictionary<string, Picture> pictures = new(
        Enumerable.Range(0, Islands.Count).Select(i => Sprite(Islands.Name(i), Islands.Bounds, pen => Islands.Draw(pen, i)))
        .Concat(from kind in Boxes.Kinds
                from filled in Enumerable.Range(0, 5)
                select Sprite($"{kind.Name}_0{filled}", box, pen => Boxes.DrawBox(pen, kind.Fill, filled)))
        .Append(Sprite("worker_base", shed, Boxes.DrawWorkerBase)));

    [Pictures("Island")]
    public static Picture? Find(string name) => pictures.GetValueOrDefault(name);

    static KeyValuePair<string, Picture> Sprite(string name, SKRect bounds, Action<Pen> draw) => new(name, new Picture(bounds, Pen.CreateDrawing(draw)));
}
