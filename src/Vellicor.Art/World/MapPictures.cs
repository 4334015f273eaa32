using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The world map's pictures: "forest 0" to "forest 5", "ice kingdom 0" and "hellfire 0" to 2 from the bottom page up, and
/// what lies over and beside them.
/// </summary>
static class MapPictures
{
    static readonly SKRect view = new(0f, 0f, MapRegion.Width, MapRegion.PageHeight), cloud = new(0f, 0f, 260f, 120f);

    static readonly Dictionary<string, Picture> pictures = new(Pages(ForestMap.Region).Concat(Pages(IceKingdomMap.Region)).Concat(Pages(HellfireMap.Region)))
    {
        ["shade"] = new(view, MapShade.Draw),
        ["forest mine"] = new(view, Pen.Hold(MineHall.Draw)),
        ["guild yard"] = new(new SKRect(0f, 0f, GuildYard.Width, GuildYard.Height), Pen.Hold(GuildYard.Draw)),
        ["sea"] = new(new SKRect(0f, 0f, MapRegion.Width, Sea.Height), Pen.Hold(Sea.Draw)),
        ["cloud1"] = new(cloud, Pen.Hold(pen => Sea.Cloud(pen, 1))),
        ["cloud2"] = new(cloud, Pen.Hold(pen => Sea.Cloud(pen, 2))),
    };

    [Pictures("Map")]
    public static Picture? Find(string name) => pictures.GetValueOrDefault(name);

    static IEnumerable<KeyValuePair<string, Picture>> Pages(MapRegion region)
    {
        var painter = new RegionPainter(region);
        return Enumerable.Range(0, region.Pages.Count).Select(page =>
            KeyValuePair.Create($"{region.Name} {page}", new Picture(view, canvas => painter.DrawPage(canvas, page))));
    }
}
