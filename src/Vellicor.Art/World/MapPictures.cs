using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The world map's pictures: "forest 0" to "forest 5", "ice kingdom 0" and "hellfire 0" to 2 from the bottom page up, and
/// what lies over and beside them.
/// </summary>
static class MapPictures
{
    static readonly SKRect view = new(0f, 0f, MapRegion.Width, MapRegion.PageHeight), cloud = new(0f, 0f, 260f, 120f);

    static readonly Dictionary<string, Picture> pictures = new(CreatePages(ForestMap.Region).Concat(CreatePages(IceKingdomMap.Region)).Concat(CreatePages(HellfireMap.Region)))
    {
        ["shade"] = new(view, MapVignette.Draw),
        ["forest mine"] = new(view, Pen.CreateDrawing(MineHall.Draw)),
        ["guild yard"] = new(new SKRect(0f, 0f, GuildYard.Width, GuildYard.Height), Pen.CreateDrawing(GuildYard.Draw)),
        ["sea"] = new(new SKRect(0f, 0f, MapRegion.Width, Sea.Height), Pen.CreateDrawing(Sea.Draw)),
        // What moves over the land is tinted as it is needed.
        ["foam"] = new(new SKRect(-13f, -1.5f, 13f, 1.5f), Pen.CreateDrawing(pen => pen.Stroke("M-11 0H11", Color.White, 3f))),
        ["puff"] = new(new SKRect(-10f, -10f, 10f, 10f), Pen.CreateDrawing(pen => pen.FillOval(0, 0, 9.4f, 9.4f, Color.White))),
        ["butterfly"] = new(new SKRect(-10f, -10f, 10f, 10f), Pen.CreateDrawing(pen =>
        {
            pen.CelShade("M0-1Q4-10 8-7Q10-3 1 1Q8 2 6 7Q3 9 0 2Q-3 9-6 7Q-8 2-1 1Q-10-3-8-7Q-4-10 0-1z", Color.White, Color.FromHex("D8D8E4"), 1, 1.1f);
            pen.Stroke("M0-3V4", Color.Ink, 2f);
        })),
        ["bird"] = new(new SKRect(-20f, -10f, 20f, 10f), Pen.CreateDrawing(pen =>
        {
            pen.CelShade("M-18-6Q-8-8 0 0Q8-8 18-6Q9-2 4 4Q0 7-4 4Q-9-2-18-6z", Color.White, Color.FromHex("C8D0E0"), 2, 1.3f);
        })),
        ["cloud1"] = new(cloud, Pen.CreateDrawing(pen => Sea.DrawCloud(pen, 1))),
        ["cloud2"] = new(cloud, Pen.CreateDrawing(pen => Sea.DrawCloud(pen, 2))),
    };

    [Pictures("Map")]
    public static Picture? Find(string name) => pictures.GetValueOrDefault(name);

    static IEnumerable<KeyValuePair<string, Picture>> CreatePages(MapRegion region)
    {
        var painter = new RegionPainter(region);
        return Enumerable.Range(0, region.Pages.Count).Select(page =>
            KeyValuePair.Create($"{region.Name} {page}", new Picture(view, canvas => painter.DrawPage(canvas, page))));
    }
}
