using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The pictures behind the battles by the names of their resources.</summary>
static class BattlePictures
{
    static readonly SKRect bounds = new(0f, 0f, BattleStrip.Width, BattleStrip.Height);

    static readonly Dictionary<string, (BattleStrip Strip, int Picture)> places = new(
        from strip in DungeonStrips.All
        from picture in Enumerable.Range(0, strip.Pictures.Length)
        select KeyValuePair.Create(strip.GetName(picture), (strip, picture)));

    [Pictures("Battle")]
    public static Picture? Find(string name) => name == "r1" ? RaidArena.Picture :
        places.TryGetValue(name, out var place) ? new Picture(bounds, canvas => new BattlePainter(place.Strip).Draw(canvas, place.Picture)) : null;

    public static Scenery? FindScenery(string name) => places.TryGetValue(name, out var place) ? place.Strip.Pictures[place.Picture] : null;
}
